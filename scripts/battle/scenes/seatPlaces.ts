import { DirectionType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { type Align, designHeight, type Fields, type Point, view } from '#engine'

/** Where a seat stands at the table. */
export interface SeatPlace extends Point {
  /** None keeps the side that the card has by itself. */
  direction?: DirectionType
  isTop: boolean
  buffToRight?: boolean
}

const seatMargin = 30
const leftMargin = () => (GameCore.isNative ? 100 : seatMargin)

/** How far a camera or round corners push the seats inwards. */
const pushed = {
  left: () => Math.max(0, view.coveredLeft + seatMargin - leftMargin()),
  right: () => view.coveredRight,
}

/** Places that hold on to the edges of the table. */
export const edgePlaces = {
  top: (): Fields<Align> => ({ top: 22, centerX: 0 }),
  right: (): Fields<Align> => ({ right: seatMargin + pushed.right(), centerY: 40 }),
  left: (): Fields<Align> => ({ left: leftMargin() + pushed.left(), centerY: 40 }),
}

/** Where notices stand, and how long they may be: neither seats nor cards in play are written over. */
type NoticePlace = Point & { width: number }

const maxNoticeWidth = 640
const noticeGap = 24

/** Two players have the table's upper edge for it, right of the opposite seat. */
export const besideOpponent: NoticePlace = { x: 110 + noticeGap + maxNoticeWidth / 2, y: 6, width: maxNoticeWidth }

/** Up to two seats over the table leave the sky on their right free; longer rows only what lies below their middle. */
export function noticePlace(tableWidth: number, cardWidth: number, row: readonly Point[]): NoticePlace {
  const higher = (view.height - designHeight) / 2
  const ends = row.map(({ x }) => x)
  if (row.length > 2) {
    const inner = Math.min(Math.max(...ends), -Math.min(...ends)) - cardWidth / 2
    return { x: 0, y: 0.2 * higher - 19, width: 2 * inner - noticeGap }
  }
  const left = Math.max(0, ...ends) + cardWidth / 2 + noticeGap
  const width = Math.min(maxNoticeWidth, tableWidth / 2 - noticeGap - left)
  return { x: left + width / 2, y: higher + 130, width }
}

const rowHeight = 300
const endHeight = 252

/** So many cards over the table, from right to left; the ends stand lower, as the table's edge does. */
export function topRow(tableWidth: number, cardWidth: number, count: number): SeatPlace[] {
  const right = tableWidth / 2 - 220 - pushed.right()
  const left = -tableWidth / 2 + (GameCore.isNative ? 260 : 220) + pushed.left()
  const gap = Math.trunc((right - left - count * cardWidth) / (count + 1))
  return Array.from({ length: count }, (_, i) => ({
    x: right - cardWidth / 2 - gap - i * (cardWidth + gap),
    y: i === 0 || i === count - 1 ? endHeight : rowHeight,
    direction: i > Math.floor(count / 2) ? DirectionType.left : DirectionType.right,
    isTop: true,
  }))
}

/** In higher windows the middle of the row makes room for the cards in play and for notices; its ends stand beside the goal. */
export function pointOf({ x, y }: SeatPlace): Point {
  return { x, y: y === rowHeight ? y + (view.height - designHeight) / 5 : y }
}

/** Places of the seats after the player's own, round the table; adventures fill them in any order. */
export function fixedPlaces(tableWidth: number, cardWidth: number): SeatPlace[] {
  const both = GameCore.isNative ? 140 : 60
  return [
    { x: ((tableWidth - 60 - cardWidth) >> 1) - pushed.right(), y: 40, isTop: false },
    ...topRow(tableWidth, cardWidth, 5),
    {
      x: ((-tableWidth + cardWidth + both) >> 1) + Math.max(0, view.coveredLeft + seatMargin - both / 2),
      y: 40,
      direction: DirectionType.left,
      isTop: false,
      buffToRight: true,
    },
  ]
}
