/*
 * Lists the entries of `seatMenu` with their `pcText` in a mouse menu that is shown as a tip.
 */
import { MouseMenu } from '#features/social/pc/MouseMenu'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { type SeatMenuRequest, seatMenu } from './seatMenu'

/** The menu of a seat as a list at the mouse. */
export class TableMenuView extends MouseMenu {
  show(request: SeatMenuRequest): void {
    const entries = seatMenu(request)
    this.updateView(entries.map(({ pcText, run }) => [pcText, run]))
    // Only a taken seat can offer nothing, such as a robot's to anyone but the host.
    if (request.userid && !entries.length) TipsMgr.hideTip()
  }

  hide(): void {
    this.ndParent.destroyChildren()
    TipsMgr.hideTip(this.node)
  }
}

declare module '#ui/tips/TipsMgr' {
  interface MenuData {
    tableMenuView: SeatMenuRequest
  }
}
