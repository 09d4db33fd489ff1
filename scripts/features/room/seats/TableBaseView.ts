import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Node } from '#engine'
import { lastUnreadySeat } from './lastUnreadySeat'
import type { TablePlayerItem } from './TablePlayerItem'

/** The seats of a room, in the order of their numbers. */
export abstract class TableBaseView extends Component {
  /** Bubbles lie above every seat. */
  bubbNode!: Node
  itemPlayer: TablePlayerItem[] = []

  override onLoad(): void {
    for (const [i, item] of this.itemPlayer.entries()) {
      item.seat = i + 1
      item.setBubbViewParent(this.bubbNode)
    }
  }

  /** Before that the seats do not know their numbers. */
  override start(): void {
    this.updateView()
  }

  updateView(): void {
    const table = TableDataMgr.instance
    const last = lastUnreadySeat(table)
    for (const item of this.itemPlayer) {
      item.initData(table.tableInfo?.user_info.find(({ seat }) => seat === item.seat) ?? null)
      item.startBy = item.isHost ? table.startBy : 0
      // All others need no reminder.
      item.isWaitedFor = item.seat === last
    }
  }
}
