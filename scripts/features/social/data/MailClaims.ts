import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { answerTimeoutSeconds } from '#network/PendingRequests'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'

/** On a slow line a full box would take minutes one by one. */
const maxAsked = 20

/** Takes what lies in many letters, as fast as the server gives it, and shows the sum. */
export class MailClaims {
  private rest: number[] = []
  /** Asked for and not answered yet. */
  private open = 0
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
    this.askedAt = GameCore.serverTimeStamp
    for (const id of this.rest.splice(0, maxAsked - this.open)) {
      this.open++
      WebSocketMgr.instance.ReqMailGetReward(id)
    }
    if (this.open <= 0) this.end()
  }

  /** Answers whether the things wait to be shown with the others. */
  keep(notice: cmsg.CNotifyGetItems): boolean {
    if (!this.isRunning) return false
    this.received.push(notice)
    this.open--
    this.next()
    return true
  }

  /** The next ones would be refused, too; those that are on their way may still bring something. */
  refuse(): void {
    if (!this.isRunning) return
    this.rest = []
    this.open--
    this.next()
  }

  onTick(): void {
    if (this.askedAt === null || WebSocketMgr.instance.isSilent) return
    if (GameCore.serverTimeStamp > this.askedAt + answerTimeoutSeconds) this.end()
  }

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
    this.open = 0
    this.received = []
    this.askedAt = null
  }
}
