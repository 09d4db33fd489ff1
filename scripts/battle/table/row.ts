import type { Card } from '#battle/state/cards/Card'
import type { Node } from '#engine'
import { createCard } from '#ui/prefabs/widgetFactories'
import { CardComp } from './card/CardComp'

/** Where things stand that share a row: side by side, and over each other if they must. */
export interface Row {
  first: number
  gap: number
}

/** Around the middle; `most` is the widest gap. */
export function rowOf(count: number, width: number, room: number, most = 0): Row {
  const free = count > 1 ? (room - width * count) / (count - 1) : 0
  return { first: Math.max((width - width * count) >> 1, (width - room) >> 1), gap: Math.min(free, most) }
}

const cardScale = 0.85

/** A card that will lie in the row; where it comes from is set on its node. */
export function addToRow(row: Node, card: Card | null, listen = true): CardComp | null {
  const view = createCard()?.need(CardComp)
  if (!view) return null
  view.init(card, listen)
  row.addChild(view.node)
  view.tarScale = cardScale
  view.cardName.seenAt = cardScale
  // No place of its own yet, so that the first layout moves it also when it stands there already.
  view.tarX = row.width >> 1
  return view
}

/** Sends cards to their places in such a row. */
export function layOutCards(cards: readonly CardComp[], room: number, most = 0): void {
  const width = cards[0]?.finalWidth ?? 0
  const { first, gap } = rowOf(cards.length, width, room, most)
  for (const [i, card] of cards.entries()) card.setLayout(first + i * (width + gap), 0)
}

/** The same for cards that are looked through: one that is rolled over takes all of its width. */
export function spreadCards(
  views: readonly CardComp[],
  room: number,
  heightOf: (view: CardComp) => number = () => 0,
  left: CardComp | null = null,
): void {
  const width = views[0]?.width ?? 0
  const { first, gap } = rowOf(views.length, width, room)
  let x = first
  for (const view of views) {
    if (view === left) continue
    view.setLayout(x, heightOf(view))
    x += view.rollovered ? width : width + gap
  }
}
