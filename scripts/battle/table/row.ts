import type { CardComp } from './card/CardComp'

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

/** Sends cards to their places in such a row. */
export function layOutCards(cards: readonly CardComp[], room: number, most = 0): void {
  const width = cards[0]?.finalWidth ?? 0
  const { first, gap } = rowOf(cards.length, width, room, most)
  for (const [i, card] of cards.entries()) card.setLayout(first + i * (width + gap), 0)
}
