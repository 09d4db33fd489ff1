/*
 * Builds the duel window as one band across the screen, with a half for each of the two. duellist
 * makes the parts of one half and returns them in groups, because the default export has to weave
 * both halves into a single drawing order. Each DuelSide sits on its card node and reaches the
 * god, name and value, which hang elsewhere in the field, through the parts it is given.
 * DuelCardWin on the root gets the left half as src and the right one as tar.
 */
import { timeBar } from '#battle/hand/cards/ownHand.pieces'
import { CardComp } from '#battle/table/card/CardComp'
import newCard from '#battle/table/card/card.layout'
import { GameCore } from '#core/GameCore'
import { Clips, clip, label, node, richText, sprite, track } from '#engine'
import { across } from '#ui/look/higher'
import { gilded, layer } from '#ui/look/look'
import { DuelCardWin } from './DuelCardWin'
import { DuelSide } from './DuelSide'

const edge = { picture: 'duel/edge', w: 2200, h: 10 }

/** Drawn in three layers: the god behind the lower edge, his name on it, his card before everything. */
function duellist(side: 'left' | 'right') {
  // Mirrors a half by the sign of its x: the god stands at -590 on the left and at 590 on the
  // right.
  const outwards = side === 'left' ? -1 : 1
  const god = sprite('god', { x: 590 * outwards, y: 41 })
  const value = label('value', { ...gilded, size: 118, outline: 6, outlineColor: 0x3a1808, x: 326 * outwards, y: 10 })
  const nameText = richText('words', { font: 'serif', bold: true, size: 25, outline: 2.5 })
  const plate = sprite('name', { picture: `duel/name_${side}`, w: 240, h: 48, x: 590 * outwards, y: -128 }, nameText)
  const glow = sprite('won', { picture: 'duel/won', active: false }).node
  const cracks = sprite('lost', { picture: 'duel/lost', active: false }).node
  const place = sprite('place', { picture: 'duel/place' }).node
  const card = newCard()
  // Until DuelSide.putDown turns the card on, the mark of its place is seen instead.
  card.active = false
  const pose = { x: 92 * outwards, y: 22, angle: 4 * outwards, scale: 0.85 }
  // Children are drawn in this order, so the glow shines from behind the card. The cracks lie on
  // top only at first: showResult moves them into the card's body, below the seal.
  const cardNode = node('card', pose, glow, place, card, cracks)
  const clouds = sprite('clouds', { picture: `duel/clouds_${side}`, x: 480 * outwards, y: -84 })
  const parts = { god, nameText, place, cardNode, card: card.need(CardComp), value, glow, cracks }
  return { behind: [god, clouds, value], plate, cardNode, parts: { ...parts, isRight: side === 'right' } }
}

export default () => {
  const left = duellist('left')
  const right = duellist('right')
  const clash = sprite('clash', { picture: 'duel/clash', active: false }).node
  const desc = richText('desc', { size: 20, bold: true })
  const descPlate = sprite('waiting', { picture: 'kit/toast', w: 620, h: 40, y: -98 }, desc).node
  const timebar = timeBar('timebar', 420)
  timebar.node.active = false
  // The order of the children decides what covers what. The lower edge comes after the gods and
  // hides their feet, the left card lies over the right one where they meet, and the clash, the
  // waiting text and the time bar come over both.
  const field = node(
    'field',
    // On phones the question below is larger, and has two lines.
    { y: GameCore.isNative ? 86 : 68 },
    across(sprite('shade', { picture: 'duel/shade', w: 2200, h: 400, y: 44 })),
    sprite('leftGround', { picture: 'duel/left', x: -480 }),
    sprite('rightGround', { picture: 'duel/right', x: 480 }),
    across(sprite('top', { ...edge, y: 129 })),
    sprite('light', { picture: 'duel/light' }),
    ...left.behind,
    ...right.behind,
    across(sprite('bottom', { ...edge, y: -129 })),
    left.plate,
    right.plate,
    right.cardNode,
    left.cardNode,
    clash,
    descPlate,
    timebar,
  )
  const root = layer('duelCardWin', field)
  // Just the height of the field is animated: it unfolds from 0 to 1 in 0.22 seconds and folds up
  // again in 0.14, while the root keeps its size.
  root.add(Clips, {
    clips: {
      enter: clip(track(field, 'scaleY', [0, 0], [0.22, 1, 'backOut'])),
      exit: clip(track(field, 'scaleY', [0, 1], [0.14, 0])),
    },
    first: 'enter',
    auto: true,
  })
  root.add(DuelCardWin, {
    src: left.cardNode.add(DuelSide, left.parts),
    tar: right.cardNode.add(DuelSide, right.parts),
    clash,
    desc,
    descPlate,
    timebar,
  })
  return root
}
