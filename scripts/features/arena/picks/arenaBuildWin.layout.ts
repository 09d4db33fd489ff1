/*
 * Builds the picking window: the offers on the stage, the deck row and god along the bottom, and
 * the confirm and refresh buttons. A hidden copy of the deck, made by gathering, stands at the
 * place of the real row and carries the closing animation. All parts go to ArenaBuildWin, and the
 * clicks are connected once that component exists.
 */
import { Clips, clip, label, layout, node, sprite, track } from '#engine'
import { heroTile } from '#features/arena/heroTile.pieces'
import { floor, fullScreen, hang, hold, middle } from '#ui/look/frames'
import { backdrop, color, commonButton, gilded } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ArenaBuildWin } from './ArenaBuildWin'
import { ArenaDeckRow } from './ArenaDeckRow'
import { ArenaOffers } from './ArenaOffers'
import { deskAnimation } from './deskAnimation'

const card = { w: 154, h: 210 }
/**
 * The animation has this many cards. A deck with fewer leaves the rest without a picture, and
 * cards beyond it would not be shown.
 */
const deckSize = 8
const deckPlace = { x: -66, y: -342 }

/** The cards of the finished deck close up, rise and are gone. */
function gathering() {
  const cards = Array.from({ length: deckSize }, (_, i) => {
    // Spreads the cards evenly around 0 with the same gap of 6 as the deck row: steps of 160 take
    // index 0 to -3.5 * 160 = -560 and index 7 to 560.
    const x = (i - (deckSize - 1) / 2) * (card.w + 6)
    const art = sprite('card', { ...card, x })
    return { art, x }
  })
  const stack = node('stack', {}, ...cards.map(({ art }) => art))
  const root = node('gathering', { ...deckPlace, active: false }, stack)
  // Up to 0.2 seconds the cards lie as in the row, then they slide together until 0.8.
  const closeUp = cards.map(({ art, x }) => track(art.node, 'x', [0.2, x], [0.8, 0, 'sineIn']))
  const rise = track(stack, 'y', [0.8, 0], [1.2, 330, 'sineOut'])
  // Grows along with the rise, holds 1.5 until 1.5 seconds and shrinks to nothing at 1.67, when
  // the window closes.
  const grow = track(stack, 'scale', [0.8, 1], [1.2, 1.5, 'sineOut'], [1.5, 1.5], [1.67, 0, 'sineIn'])
  root.add(Clips, { clips: { gather: clip(...closeUp, rise, grow) } })
  return root.add(deskAnimation, { cardNodeArr: cards.map(({ art }) => art.node) })
}

export default () => {
  const bg = backdrop('background')
  const selectContent = layout('offered')
  // cardOffer.layout.ts divides by this 1.4 to keep the beam, stone and text at their own size, so
  // both numbers must change together.
  const offers = node('offers', { scale: 1.4 }, selectContent).add(ArenaOffers, { selectContent })
  const deckContent = layout('slots', { gapX: 6 })
  const deck = node('deck', deckPlace, deckContent).add(ArenaDeckRow, { deckContent })
  const { root: god, hero } = heroTile('god', { x: -712, y: -342, scale: 0.68 })
  const titleLabel = label('title', { ...gilded, size: 33, outline: 2.5, y: 16 })
  const promptLabel = label('prompt', { size: 17, color: color.ice, y: -22 })
  const confirmBtn = commonButton('confirm', { text: '确定', w: 230, h: 92, size: 34, x: 656, y: -342 })
  const refresh = commonButton('refresh', { text: '更换神灵', kind: 'second', w: 260, h: 80, size: 28, y: -342 })
  const deskAniNode = gathering()
  const frame = fullScreen(
    'arenaBuildWin',
    '竞技场',
    middle(node('stage', { y: 62 }, offers), 1.25),
    floor(214),
    hold('left', god),
    deck,
    deskAniNode,
    refresh,
    hold('right', confirmBtn),
    sprite('headline', { picture: 'kit/ribbon', w: 480, h: 100, y: 312 }, titleLabel, promptLabel),
  )
  hang(frame)
  // Index 0 puts the backdrop behind everything already in the frame.
  frame.root.addChild(bg, 0)
  const window = frame.root.add(ArenaBuildWin, {
    bgImg: bg.add(RuntimeImg),
    backNode: frame.close.node,
    titleLabel,
    promptLabel,
    offers,
    deck,
    selectedHero: hero,
    confirmBtn,
    deskAniNode,
    iconRefresh: refresh.node,
  })
  frame.close.node.on('click', window.clickBack, window)
  confirmBtn.node.on('click', window.onConfirmClick, window)
  refresh.node.on('click', window.onClickArenaChange, window)
  hero.node.on('touch-end', window.showHeroInfo, window)
  return frame.root
}
