import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Node } from '#engine'
import type { cmsg } from '#schema/messages'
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

  // One piece of news at a time, for whoever does not wait until the whole view is drawn anew

  private item(seat: number): TablePlayerItem | undefined {
    return this.itemPlayer[seat - 1]
  }

  /** The host has so many seconds to start; -1 takes them back. */
  onWait(seconds: number): void {
    this.itemPlayer.find(({ isHost }) => isHost)?.updateTick(seconds)
  }

  onUpdateLock(seat: number, isClosed: boolean): void {
    const item = this.item(seat)
    if (item) item.isLock = isClosed
  }

  onReady(): void {
    for (const item of this.itemPlayer) item.updateReady()
  }

  onTableLeave(seat: number): void {
    this.item(seat)?.leave()
  }

  onTableInfoJoin({ table_id, user_info }: Pick<cmsg.CNotifyTableOtherJoin, 'table_id' | 'user_info'>): void {
    if (user_info && table_id === TableDataMgr.instance.tableId) this.item(user_info.seat)?.initData(user_info)
  }

  onNotifyTableHost({ host_user_id }: Pick<cmsg.CNotifyTableHost, 'host_user_id'>): void {
    const item = this.item(TableDataMgr.instance.getTableUserInfo(host_user_id)?.seat ?? 0)
    if (item) item.isHost = true
  }

  onSetting(): void {}

  resetView(): void {
    for (const item of this.itemPlayer) item.initView()
  }

  /** Reminds whoever sits there, unless he need not hurry any more, and nobody else. */
  readyTimeOut(seat: number, isOver = false): void {
    for (const item of this.itemPlayer) {
      if (item.seat === seat && !isOver) item.start_ScheduleOnce()
      else item.end_ScheduleOnce()
    }
  }
}
