import { BattleMgr } from '#battle/state/BattleMgr'
import { messageHold } from '#battle/state/messageHold'
import { type Moment, momentOf, type Step, shareOf } from '#common/time/showTimes'
import { TableDataMgr } from '#core/TableDataMgr'
import { clamp, loop } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { Message } from '#schema/messages'

type Verdict = (done: () => void) => void

/** Up to this lag behind the server a step takes all of its time. */
const calmLagMs = 5000
/** From this lag on it takes only the smallest share. */
const hastyLagMs = 8000
const minPace = 0.25
const minVisibleSeconds = 0.02
/** A verdict waits for its blows, which the server tells right after it. */
const gatheringSeconds = 0.1
/** So long before its time is over a card has hit the table. */
const settlingSeconds = 0.1

/**
 * The one queue that tells a battle. The server's messages are its steps: each waits for what those before it have
 * still to show. The steps get shorter when the player is behind, and take no time while a battle is told again.
 */
class Tale {
  private readonly until: Record<Step, number> = { cause: 0, blow: 0 }
  private verdicts: Verdict[] = []
  /** How much of its time the last message gets, by whom it is about. */
  private share = 1

  begin(): void {
    this.forget()
    WebSocketMgr.instance.queue.gate = message => this.wait(message)
  }

  end(): void {
    this.forget()
    WebSocketMgr.instance.queue.gate = null
  }

  private forget(): void {
    Object.assign(this.until, { cause: 0, blow: 0 })
    this.verdicts = []
  }

  /** How much of its time a step gets. */
  private get pace(): number {
    if (TableDataMgr.gameIsReconnect || messageHold.isSkipped) return 0
    const { lag } = WebSocketMgr.instance.queue
    return clamp((hastyLagMs - lag) / (hastyLagMs - calmLagMs), minPace, 1)
  }

  /** The share of its time that the animation of the last message gets. */
  get tempo(): number {
    return this.share * this.pace
  }

  /**
   * Shows the verdict when all blows that it is about have landed, or with the card that has averted them. The
   * messages wait until it reports its end.
   */
  conclude(verdict: Verdict, hasBlows = true): void {
    if (this.pace === 0) {
      verdict(() => {})
      return
    }
    this.verdicts.push(verdict)
    const left = this.until.cause - loop.time
    const release = messageHold.take()
    loop.after(hasBlows ? Math.max(gatheringSeconds, left) : Math.max(0, left - settlingSeconds), () => {
      release()
      if (hasBlows) this.tellAfterBlows(verdict)
      else if (this.verdicts[0] === verdict) this.tellVerdict()
    })
  }

  /** Does nothing when another message has had the verdict shown already. */
  private tellAfterBlows(verdict: Verdict): void {
    if (!this.verdicts.includes(verdict)) return
    const left = Math.max(this.until.cause, this.until.blow) - loop.time
    if (left > minVisibleSeconds) loop.after(left, () => this.tellAfterBlows(verdict))
    else if (!WebSocketMgr.instance.isCaching) this.tellVerdict()
  }

  private wait(message: Message): void {
    const moment = momentOf(message.constructor, message)
    if (!moment) return
    const { begins } = moment
    const { cause, blow } = this.until
    const end = !begins ? 0 : begins === 'blow' ? cause : Math.max(cause, blow)
    if (end - loop.time > minVisibleSeconds && this.pace > 0) {
      const release = messageHold.take()
      loop.after(end - loop.time, release)
      return
    }
    if (begins === 'end' || this.pace === 0) this.verdicts = []
    else if (begins === 'next') this.tellVerdict()
    if (!WebSocketMgr.instance.isCaching) this.follow(message, moment)
  }

  private follow(message: Message, moment: Moment): void {
    this.share = shareOf(moment, message, BattleMgr.selfRoleId, BattleMgr.roles.length)
    if (!moment.takes) return
    const [step, seconds] = moment.takes
    this.until[step] = Math.max(this.until[step], loop.time + seconds * this.tempo)
  }

  private tellVerdict(): void {
    const verdict = this.verdicts.shift()
    if (verdict) verdict(messageHold.take())
  }
}

export const tale = new Tale()
