import { TableDataMgr } from '#core/TableDataMgr'
import { loop } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { late, messageHold } from './messageHold'

/** What is to be seen, from the first to the last: somebody acts, it hits, and everybody reads what that meant. */
type Step = 'cause' | 'blow'
type Verdict = (done: () => void) => void

/** What a message begins. All others only change what is on the table, and are never late. */
const begins = new Map<number, Step | 'fall' | 'next' | 'end'>([
  [ProtoBufId.LOGICMSG_CNOTIFYUPDATEHP, 'blow'],
  [ProtoBufId.LOGICMSG_CNOTIFYCARDEFFECTRESOLVESTEP, 'blow'],
  [ProtoBufId.LOGICMSG_CNOTIFYDUELRESULT, 'blow'],
  [ProtoBufId.LOGICMSG_CNOTIFYJUDGERESULT, 'blow'],
  [ProtoBufId.LOGICMSG_CNOTIFYDEAD, 'fall'],
  [ProtoBufId.LOGICMSG_CNOTIFYUSECARD, 'next'],
  [ProtoBufId.LOGICMSG_CNOTIFYUSESPELL, 'next'],
  [ProtoBufId.LOGICMSG_CNOTIFYTURN, 'next'],
  [ProtoBufId.LOGICMSG_CNOTIFYSUBPHASE, 'next'],
  [ProtoBufId.LOGICMSG_CNOTIFYPHASEWAIT, 'next'],
  [ProtoBufId.LOGICMSG_CASKOPERATE, 'next'],
  [ProtoBufId.LOGICMSG_CASKCHOOSEUSECARD, 'next'],
  [ProtoBufId.LOGICMSG_CASKCHOOSECARD, 'next'],
  [ProtoBufId.LOGICMSG_CNOTIFYTRIGGERSPELL, 'next'],
  [ProtoBufId.LOGICMSG_CASKDYINGHELP, 'next'],
  [ProtoBufId.LOGICMSG_CASKCANCELCARDEFFECT, 'next'],
  [ProtoBufId.CMSG_CNOTIFYGAMEOVER, 'end'],
])

/** In milliseconds: so long a moment of battle may take, and from then on steps are as quick as can be followed. */
const calm = 2000
const hasty = 6000
const quickest = 0.25
/** Nobody sees less. */
const moment = 0.02
/** In seconds: the blows that a verdict is about come right behind it. */
const gathering = 0.1

/**
 * The one queue that tells a battle. The server's messages are its steps: each waits for what those before it have
 * still to show. The steps get shorter when the player is behind, and take no time while a battle is told again.
 */
class Tale {
  private readonly until: Record<Step, number> = { cause: 0, blow: 0 }
  private verdicts: Verdict[] = []

  begin(): void {
    this.forget()
    WebSocketMgr.instance.gate = id => this.wait(id)
  }

  end(): void {
    this.forget()
    WebSocketMgr.instance.gate = null
  }

  private forget(): void {
    Object.assign(this.until, { cause: 0, blow: 0 })
    this.verdicts = []
  }

  /** How much of its time a step gets. */
  private get pace(): number {
    const { lag } = WebSocketMgr.instance
    if (TableDataMgr.gameIsReconnect || lag > late) return 0
    return Math.min(1, Math.max(quickest, (hasty - lag) / (hasty - calm)))
  }

  /** What has just begun takes so long, from now on. */
  takes(step: Step, seconds: number): void {
    this.until[step] = Math.max(this.until[step], loop.time + seconds * this.pace)
  }

  /** Told when all blows that it is about have landed. It reports its end, and until then the messages wait. */
  conclude(verdict: Verdict): void {
    this.verdicts.push(verdict)
    const release = this.pace > 0 ? messageHold.take() : () => {}
    loop.after(Math.max(gathering, this.until.cause - loop.time), () => {
      release()
      this.tellAfterBlows(verdict)
    })
  }

  /** Unless another message has made it do so before. */
  private tellAfterBlows(verdict: Verdict): void {
    if (!this.verdicts.includes(verdict)) return
    const left = Math.max(this.until.cause, this.until.blow) - loop.time
    if (left > moment) loop.after(left, () => this.tellAfterBlows(verdict))
    else if (!WebSocketMgr.instance.isCaching) this.tellVerdict()
  }

  private wait(id: number): void {
    const step = begins.get(id)
    if (!step) return
    const { cause, blow } = this.until
    const end = step === 'blow' ? cause : Math.max(cause, blow)
    if (end - loop.time > moment && this.pace > 0) {
      const release = messageHold.take()
      loop.after(end - loop.time, release)
    } else if (step === 'end' || this.pace === 0) this.verdicts = []
    else if (step === 'next' && this.verdicts.length > 0) this.tellVerdict()
  }

  private tellVerdict(): void {
    const verdict = this.verdicts.shift()
    if (verdict) verdict(messageHold.take())
  }
}

export const tale = new Tale()
