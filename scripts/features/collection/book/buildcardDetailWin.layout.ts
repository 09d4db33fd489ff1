/*
 * Builds the page of one build card: the card with its light, its facts at the upper left, its
 * attributes in a panel at the right and the buttons beneath. The helpers make the pieces and
 * return those that the window needs, and the default function puts them into one frame and passes
 * them to BuildCardDetailWin by name. The clicks are tied last, because their handlers belong to
 * the window, which framed has to put on the root first.
 */
import { Effect, label, layout, type Node, node, Sprite, sprite } from '#engine'
import { composeView } from '#features/collection/composeView.pieces'
import { ExpiryLabel } from '#features/collection/ExpiryLabel'
import { barTabs, framed, fullScreen, hold } from '#ui/look/frames'
import { color, commonButton, namedButton, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import buildBigCard from '#ui/tiles/cards/buildbigcardview.layout'
import { BuildCardDetailWin } from './BuildCardDetailWin'

const cardX = -82
const cardY = 62

/** The card, between its halo and its light; `cardImg` is its plain picture, which burns when it is taken apart. */
function shownCard() {
  const halo = sprite('halo', { x: cardX, y: cardY })
  const card = buildBigCard().need(BuildBigCardComp)
  card.enableTip = false
  Object.assign(card.node, { x: cardX, y: cardY, scale: 1.15 })
  card.scale = 1.15
  // The light is made for a card of 257 by 350.
  const glow = node('glow', { x: cardX, y: cardY, scale: 354 / 257 })
  // At 354 / 257 a glow of 257 by 350 becomes 354 by about 482, so this picture and the glow cover
  // the same area. It starts inactive.
  const plain = sprite('plain', { w: 354, h: 483, x: cardX, y: cardY, active: false }).node
  // RuntimeImg and Effect sit on one node, so the burning works on the very picture that cardImg
  // shows.
  return { halo, card, glow, cardImg: plain.add(RuntimeImg), cardFadeOut: plain.add(Effect, { kind: 'burn' }) }
}

/** At the upper left: its kind, its quality, and how long it is lent. */
function facts() {
  // With anchorX 0 the text begins at x -740 and runs to the right, so the three lines share a
  // left edge.
  const cardTypeName = tileName('type', { w: 240, size: 40, align: 'left', anchorX: 0, x: -740, y: 300 })
  const line = { size: 24, bold: true, outline: 2, anchorX: 0, x: -740 } as const
  const qualityLabel = label('quality', { ...line, color: color.gold, y: 246 })
  const time = label('time', { ...line, color: color.good, y: 204, active: false })
  const kids = [cardTypeName, qualityLabel, time].map(part => hold('left', part))
  return { kids, parts: { cardTypeName, qualityLabel, countdownLabel: time.node.add(ExpiryLabel) } }
}

function notOwned(): Node {
  return sprite(
    'notOwned',
    { picture: 'kit/chip', w: 132, h: 40, x: cardX, y: cardY - 240 },
    sprite('lock', { picture: 'kit/glyph_padlock', w: 26, h: 26, x: -42 }),
    label('text', { text: '未拥有', size: 19, bold: true, color: color.gold, x: 14 }),
  ).node
}

export default () => {
  const shown = shownCard()
  const { kids: lines, parts: said } = facts()
  const notownNode = notOwned()
  const preview = namedButton('preview', '动态预览', 'third-eye', { w: 72, x: -700, y: 110 })
  const depose = commonButton('decompose', { text: '分解静态', kind: 'second', w: 240, h: 68, x: cardX, y: -336 }).node
  // Anchored at its upper left corner, so more lines lengthen the panel downward from the same
  // place.
  const attriContainer = layout('texts', { dir: 'column', gapY: 18, pad: 28, anchorX: 0, anchorY: 1 }).node
  attriContainer.add(Sprite, { picture: 'kit/panel' })
  // Shares its place with the decompose button and starts inactive; showing both would lay one
  // over the other.
  const composeComp = composeView({ x: cardX, y: -336, active: false })
  const { root: bar, tabGroup } = barTabs('tabs')
  const frame = fullScreen(
    'buildcardDetailWin',
    '构筑卡',
    shown.halo,
    ...lines,
    hold('left', preview),
    shown.card,
    shown.glow,
    shown.cardImg,
    notownNode,
    hold('right', node('column', { x: 224, y: 336 }, attriContainer)),
    depose,
    composeComp,
    bar,
  )
  const root = framed(frame, BuildCardDetailWin, {
    tabGroup,
    ...shown,
    ...said,
    composeComp,
    attriContainer,
    notownNode,
    dynamicNode: preview,
    deposeNode: depose,
  })
  const window = root.need(BuildCardDetailWin)
  preview.on('click', window.clickAnimate, window)
  depose.on('click', window.clickDepose, window)
  return root
}
