import { WSQZDataMgr } from '../data/WSQZDataMgr'

interface Size {
  width: number
  height: number
}

/** The content's middle must leave no more free at either edge than the table says. */
function within(at: number, view: number, content: number, low: number, high: number): number {
  // Rounded down, also below zero
  const spare = (view - content) >> 1
  const fromLow = Math.min(at, low - spare)
  return Math.max(fromLow, spare - high)
}

/** The nearest place to which the map of a zone may be moved. */
export function clampPlace({ x, y }: { x: number; y: number }, view: Size, content: Size): { x: number; y: number } {
  const { zoneLeftPadding, zoneRightPadding, zoneTopPadding, zoneBottomPadding } = WSQZDataMgr
  return {
    x: within(x, view.width, content.width, zoneLeftPadding, zoneRightPadding),
    y: within(y, view.height, content.height, zoneTopPadding, zoneBottomPadding),
  }
}
