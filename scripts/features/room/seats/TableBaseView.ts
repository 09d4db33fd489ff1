import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Node } from '#engine'
import type { cmsg } from '#schema/messages'
import type { TablePlayerItem } from './TablePlayerItem'

/** The seats of a room, in the order of their numbers. The room window passes on what the server tells. */
export abstract class TableBaseView extends Component {
  /** Bubbles lie above every seat. */
  bubbNode!: Node
  itemPlayer: TablePlayerItem[] = []
  private isDrawn = false

  override onLoad(): void {
    for (const [i, item] of this.itemPlayer.entries()) {
      item.seat = i + 1
      item.setBubbViewParent(this.bubbNode)
    }
  }

  override start(): void {
    this.updateView()
    this.isDrawn = true
  }

  protected seat(seat: number): TablePlayerItem | undefined {
    return this.itemPlayer[seat - 1]
  }

  /** The host's time to start; -1 ends it. */
  onWait(seconds: number): void {
    this.itemPlayer.find(item => item.isHost)?.updateTick(seconds)
  }

  onUpdateLock(seat: number, isClosed: boolean): void {
    const item = this.seat(seat)
    if (item) item.isLock = isClosed
  }

  onReady(): void {
    for (const item of this.itemPlayer) item.updateReady()
  }

  onTableLeave(seat: number): void {
    this.seat(seat)?.leave()
  }

  onTableInfoJoin({ table_id, user_info }: cmsg.CNotifyTableOtherJoin): void {
    if (user_info && table_id === TableDataMgr.instance.tableId) this.seat(user_info.seat)?.initData(user_info)
  }

  onNotifyTableHost({ host_user_id }: cmsg.CNotifyTableHost): void {
    const host = TableDataMgr.instance.getTableUserInfo(host_user_id)
    const item = host && this.seat(host.seat)
    if (item) item.isHost = true
  }

  onSetting(): void {}

  updateView(): void {
    for (const user of TableDataMgr.instance.tableInfo?.user_info ?? []) this.seat(user.seat)?.initData(user)
  }

  resetView(): void {
    for (const item of this.itemPlayer) item.initView()
  }

  /** The player of this seat is the last one who is not ready; all others need no reminder. */
  readyTimeOut(seat: number, isCancelled: boolean): void {
    if (!this.isDrawn) {
      this.nextFrame(() => this.readyTimeOut(seat, isCancelled))
      return
    }
    for (const item of this.itemPlayer) {
      if (item.seat === seat && !isCancelled) item.start_ScheduleOnce()
      else item.end_ScheduleOnce()
    }
  }
}
