import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { patience } from '#network/Claims'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'

/** Takes what lies in many letters, one after the other as fast as the server gives it, and shows the sum. */
export class MailClaims {
  private rest: number[] = []
  private received: cmsg.CNotifyGetItems[] = []
  private askedAt: number | null = null

  get isRunning(): boolean {
    return this.askedAt !== null
  }

  start(mailIds: readonly number[]): void {
    this.rest = [...mailIds]
    this.next()
  }

  private next(): void {
    const id = this.rest.shift()
    if (id === undefined) {
      this.end()
      return
    }
    this.askedAt = GameCore.serverTimeStamp
    WebSocketMgr.instance.ReqMailGetReward(id)
  }

  /** Answers whether the things wait to be shown with the others. */
  keep(notice: cmsg.CNotifyGetItems): boolean {
    if (!this.isRunning) return false
    this.received.push(notice)
    this.next()
    return true
  }

  onTick(): void {
    if (this.askedAt !== null && GameCore.serverTimeStamp > this.askedAt + patience) this.end()
  }

  /** Also when a letter was refused: the next ones would be, too. */
  end(): void {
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
    this.rest = []
    this.received = []
    this.askedAt = null
  }
}
