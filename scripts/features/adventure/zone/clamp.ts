import { WSQZDataMgr } from '../data/WSQZDataMgr'

/** The content's middle must leave no more free at either edge than the table says. */
function within(at: number, view: number, content: number, low: number, high: number): number {
  // Rounded down, also below zero
  const spare = (view - content) >> 1
  return Math.max(Math.min(at, low - spare), spare - high)
}

/** The nearest place to which the map of a zone may be moved sideways. */
export function checkXPosIsInRect(x: number, view: number, content: number): number {
  return within(x, view, content, WSQZDataMgr.zoneLeftPadding, WSQZDataMgr.zoneRightPadding)
}

/** The nearest place to which it may be moved up and down. */
export function checkYPosIsInRect(y: number, view: number, content: number): number {
  return within(y, view, content, WSQZDataMgr.zoneTopPadding, WSQZDataMgr.zoneBottomPadding)
}
