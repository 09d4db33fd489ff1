import { Component, type Node, register } from '#engine'
import { MouseItemPC } from '#features/social/pc/MouseItemPC'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { type SeatMenuRequest, seatMenu } from './seatMenu'

/** The menu of a seat as a list at the mouse. */
export class TableMenuView extends Component {
  ndParent!: Node

  show(request: SeatMenuRequest): void {
    const entries = seatMenu(request)
    this.ndParent.destroyChildren()
    if (request.userid && !entries.length) {
      TipsMgr.hideTip()
      return
    }
    for (const { pcText, run } of entries) {
      const node = createPrefabNode('prefabs/win/social/pc/mouseItemPC')
      if (!node) continue
      const item = node.need(MouseItemPC)
      item.init(pcText)
      item.setThisArg(this)
      item.setCallback(run)
      node.on('mouse-enter', () => this.mark(node), this)
      this.ndParent.addChild(node)
    }
    this.node.width = this.ndParent.width
    this.node.height = this.ndParent.height
  }

  private mark(hovered: Node): void {
    for (const node of this.ndParent.children) {
      const mark = node.child('Checkmark')
      if (mark) mark.active = node === hovered
    }
  }

  hide(): void {
    this.ndParent.destroyChildren()
    TipsMgr.hideTip(this.node)
  }
}
register('TableMenuView', TableMenuView)

declare module '#ui/tips/TipsMgr' {
  interface TipData {
    tableMenuView: SeatMenuRequest
  }
}
