import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'

/** Seconds after which the server will not answer any more. */
const PATIENCE = 3

/** Takes what lies in many letters at once, and shows the sum when the last one is emptied. */
export class MailClaims {
  private awaited = 0
  private received: cmsg.CNotifyGetItems[] = []
  private heardAt = 0

  get isRunning(): boolean {
    return this.awaited > 0
  }

  start(mailIds: readonly number[]): void {
    this.awaited = mailIds.length
    this.heardAt = GameCore.serverTimeStamp
    for (const id of mailIds) WebSocketMgr.instance.ReqMailGetReward(id)
  }

  /** Answers whether the things wait to be shown with the others. */
  keep(notice: cmsg.CNotifyGetItems): boolean {
    if (!this.isRunning) return false
    this.received.push(notice)
    this.settle()
    return true
  }

  /** One letter is emptied, or was refused. */
  settle(): void {
    if (!this.isRunning) return
    this.heardAt = GameCore.serverTimeStamp
    if (this.awaited === 1) this.end()
    else this.awaited--
  }

  onTick(): void {
    if (GameCore.serverTimeStamp > this.heardAt + PATIENCE) this.end()
  }

  private end(): void {
    if (!this.isRunning) return
    const { received } = this
    this.clear()
    GameCore.emit(GameCore.NOTIFY_UPDATEMAIL, 0)
    if (received.length === 0) return
    const [get_items, replace_items] = [
      received.flatMap(each => each.get_items),
      received.flatMap(each => each.replace_items),
    ]
    UserDataMgr.itemData.prepareShowItemData(new cmsg.CNotifyGetItems({ get_items, replace_items }))
  }

  clear(): void {
    this.awaited = 0
    this.received = []
  }
}
