/*
 * Assembles a card as a tree of nodes and then adds the view component, handing it the parts it
 * will fill. The art lies at the bottom as a child of its own; everything else is gathered in
 * `over`, which the view also receives and can therefore treat as one. Parts that show a state,
 * such as the dark cover or the sign for used cards, start inactive.
 */
import { label, type Node, node, sprite, type Type } from '#engine'
import { CountdownLabel } from '#ui/controls/labels/CountdownLabel'
import countdown from '#ui/controls/labels/countdownLabel.layout'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { BuildCardView } from '#ui/tiles/cards/BuildCardView'
import { chosenGlow, digits, tileName } from './look'

const width = 154
const height = 210

/** A build card's view without the marks that only one kind of view has; `k` times as large as in lists. */
export function buildCard<C extends BuildCardView>(name: string, type: Type<C>, k = 1, ...marks: Node[]): C {
  // With `k` = 2 the card is 308 by 420 and its name sits at y = -124. Parts with a `scale` take
  // `k` there, and their offsets are multiplied separately.
  const size = { w: width * k, h: height * k }
  const art = sprite('art', size).node
  const frame = sprite('frame', size)
  const cardName = tileName('name', { w: 138 * k, size: 20 * k, y: -62 * k })
  const buildComp = node('requirements', { x: -42 * k, scale: k })
  const blackBg = sprite('dark', { picture: 'battle/select2v2/mask', ...size, active: false }).node
  // What it turned into stands below its name and leaves the art free.
  const item = sprite('item', { w: 24 * k, h: 24 * k, x: -16 * k, y: -86 * k }).node
  const countLabel = label('count', { size: 19 * k, bold: true, outline: 2, x: 16 * k, y: -86 * k })
  const time = countdown()
  time.y = -86 * k
  const number = digits('number', 24, -4, { x: 52 * k, y: 88 * k, scale: k })
  const ownLabelNode = node('owned')
  const usedNode = sprite('used', { picture: 'battle/hero/used_inladder', scale: k, active: false }).node
  const selectedNode = chosenGlow('selected', size)
  const icon_new = sprite('new', {
    picture: 'battle/hero/icon_new',
    scale: k,
    x: 60 * k,
    y: 98 * k,
    active: false,
  }).node
  // Later kids lie over earlier ones: `blackBg` darkens the frame, name and number, while the
  // item, its count, the marks and the glow stay above it.
  const over = node(
    'over',
    {},
    frame,
    cardName,
    buildComp,
    number,
    time,
    blackBg,
    item,
    countLabel,
    usedNode,
    ...marks,
    selectedNode,
    icon_new,
    ownLabelNode,
  )
  // The cast is needed because the compiler cannot check these fields against a `C` that is still
  // open; a renamed field in the view will not be reported here.
  return node(name, size, art, over).add(type, {
    cardImg: art.add(RuntimeImg),
    over,
    frame,
    cardName,
    buildComp,
    numLabel: number,
    countdownLabel: time.need(CountdownLabel),
    itemIcon: item.add(RuntimeImg),
    countLabel,
    ownLabelNode,
    usedNode,
    selectedNode,
    blackBg,
    icon_new,
  } as object)
}
