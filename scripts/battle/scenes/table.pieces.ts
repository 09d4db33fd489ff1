// The board between the players, with what lies on it for the whole battle.

import { CardComp } from '#battle/table/card/CardComp'
import card from '#battle/table/card/card.layout'
import { DiscardPile } from '#battle/table/DiscardPile'
import { GameCore } from '#core/GameCore'
import { Align, type Kid, label, type Node, node, sprite } from '#engine'
import { color, layer } from '#ui/look/look'

const counted = { size: 20, bold: true, outline: 2, color: color.gold }
const caption = { size: 15, bold: true, outline: 2, color: color.label, y: -102 }

/** The piles stand at both ends of the board. */
const plateOf = (count: Kid) => sprite('count', { picture: 'kit/chip', w: 62, h: 28, y: -76 }, count).node

function pile(name: string, text: string, plate: Node, ...cards: Kid[]): Node {
  return node(name, { w: 100, h: 200 }, ...cards, plate, label('name', { ...caption, text }))
}

function back(y: number) {
  return sprite('back', { picture: 'card/card_0_1', w: 88, h: 120, y })
}

/** From the edges of the screen to the board, and on to the piles: those are free of explanations, or of the seats above. */
const distances = (isLong: boolean) => (isLong ? { side: 96, fromSide: 88 } : { side: 176, fromSide: 134 })

/** What board and pile take up at each end. */
export function pileWidth(isLong: boolean): number {
  const { side, fromSide } = distances(isLong)
  return side + fromSide + 100
}

export function board(isLong: boolean) {
  // Its rim is painted within the picture.
  const picture = isLong ? 'battle/table/long' : 'battle/table/round'
  const { side, fromSide } = distances(isLong)
  const pileHeight = isLong ? -42 : 18
  const slab = sprite('slab', { picture }).node
  slab.add(Align, { left: side, right: side, top: 222, bottom: 190 })
  const pileCountLabel = label('left', counted)
  const drawn = pile('pile', '牌堆', plateOf(pileCountLabel), ...[-6, -3, 0, 3, 6].map(back))
  drawn.add(Align, { left: side + fromSide, centerY: pileHeight })
  const last = card()
  last.scale = 88 / 154
  const top = last.need(CardComp)
  top.fixedScale = true
  // So small a name could not be read on phones.
  top.cardName.node.active = !GameCore.isNative
  last.active = false
  const count = label('gone', { ...counted, text: '0' })
  const slot = sprite('slot', { picture: 'battle/table/slot', w: 96, h: 128 })
  const gone = pile('discarded', '弃牌', plateOf(count), slot, last)
  gone.add(Align, { right: side + fromSide, centerY: pileHeight })
  const sun = sprite('sun', { picture: 'battle/table/sun', h: 380 }).node
  sun.add(Align, { left: 280, right: 280, centerY: 0 })
  const root = layer(
    'table',
    slab,
    sprite('light', { picture: 'battle/table/light', w: 1150, h: 460 }),
    sun,
    drawn,
    gone,
  )
  return { root, pileCountLabel, discarded: gone.add(DiscardPile, { top, count }) }
}
