import type { Node } from '#engine'
import { WinMgr } from '#ui/windows/WinMgr'

/** What the information window of a card is told. */
export interface CardInfoParam {
  tmplId: number
  isDynamic?: boolean
  /** The god whose deck it may go into; 0 for a deck of all gods. */
  deckHero?: number
  /** The window may say that the card is not owned, and offer to compose it. */
  enableOwnStatu?: boolean
  /** A card of the running battle, which may be forbidden for some turns. */
  instanceCardId?: number
}

/** The large picture starts on top of the tile that was tapped. In an arena the window offers to pick the card. */
export function openCardInfo(tile: Node, card: CardInfoParam, ...arenaType: [number?]): void {
  const { x, y, parent, width, scale } = tile
  WinMgr.showWin(WinMgr.CARDINFO, WinMgr.None, card, null, false, { x, y }, parent, width * scale, ...arenaType)
}
