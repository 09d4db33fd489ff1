import { ProtoBufId } from './ProtoBufId'
import { waitAwake } from './waitAwake'

/**
 * Requests that are not idempotent: they pay for something, take what is given only once, or begin what can only begin
 * once. A second tap does not ask again, and what was tapped rests until the answer.
 */
const names = [
  'QUESTREWARD',
  'MULTIQUESTREWARD',
  'SIGNIN',
  'SIGNINCOUNTREWARD',
  'GETGIFT',
  'BATTLEPASSGETREWARD',
  'GETVIPREWARD',
  'GETWEEKCARDREWARD',
  'GETMONTHCARDREWARD',
  'LADDERRANKREWARD',
  'LADDERHERODAILYQUESTREWARD',
  'ARENAREWARD',
  'HEROJOURNEYGETREWARD',
  'HEROSPIRITQUESTREWARD',
  'HEROSPIRITTREASURYREWARD',
  'BUYSHOPITEM',
  'SELLITEM',
  'MAILSEND',
  'GUILDCREATE',
  'WORKSHOPHEROVOTE',
  'RECRUIT',
  'USEITEM',
  'COMPOSEHEROCARD',
  'COMPOSEHEROSKIN',
  'COMPOSEBUILDCARD',
  'DECOMPOSEBUILDCARD',
  'UPGRADEBUILDCARD',
  'REFINEHEROCARD',
  'REFINEHEROSAVE',
  'MODIFYNICKNAME',
  'HEROSPIRITADDEXP',
  'HEROSPIRITQUESTSPEEDUP',
  'HEROSPIRITRESHAPE',
  'HEROSPIRITQUESTREFRESH',
  'LADDERHERODAILYQUESTREFRESH',
  'PERSONALSHOPREFRESH',
  'QUESTREFRESHGUILDDAILY',
  'ARENAREFRESHHEROLIST',
  'OGEXPELREFRESHSHOP',
  'STARTMATCH',
  'MATCHCONFIRM',
  'CREATETEAM',
  'TEAMSENDINVITE',
  'TABLESENDINVITE',
  'TEAMJOIN',
  'TABLECREATE',
  'TABLEJOIN',
  'TABLEQUICKJOIN',
  'ARENAJOIN',
  'BEGINNERCHALLENGESTART',
  'OGEXPELMAPSTART',
  'OGEXPELSTARTEVENT',
  'OGEXPELSTARTBATTLE',
  'HEROSPIRITQUESTSTART',
  'HEROSPIRITDISBAND',
  'WORKSHOPDESIGNHERO',
  'FRIENDREQUESTREPLY',
  'GUILDJOINAPPLYREPLY',
  'CREATEDECK',
  'CHANGEDECKNAME',
  'COMPLETEUSERINFO',
  'SETREALNAME',
  'CHANGEACCOUNTPWD',
  'ARENASELECT',
  'OGEXPELSETHERO',
  'OGEXPELSETHEROSPIRIT',
  'GUILDINVITE',
  'GUILDSETROLETYPE',
  'GUILDJOINAPPLY',
  'QUICKJOINGUILD',
  'GUILDLEAVE',
  'MAILGETATTACHMENT',
  'HEROJOURNEYSETHERO',
  'HEROSPIRITTREASURYGUARD',
  'OPENLADDERSCOREPROTECT',
  'OGEXPELMAPEND',
  'ARENAGIVEUP',
  'SETHEROSKIN',
  'TEAMPREPARE',
  'TABLEREADY',
  'TABLESTART',
  'WORKSHOPAPPLYDESIGNPERMISSION',
] as const

/** What the player decides at the table. */
export const decisions = [
  ProtoBufId.LOGICMSG_CREQUSECARD,
  ProtoBufId.LOGICMSG_CREQUSESPELL,
  ProtoBufId.LOGICMSG_CREQCHOOSETRIGGERSPELL,
  ProtoBufId.LOGICMSG_CREQCHOOSECARD,
  ProtoBufId.LOGICMSG_CREQOPERATE,
  ProtoBufId.LOGICMSG_CREQCANCEL,
] as const

const claims = new Set<number>([...names.map(name => ProtoBufId[`CMSG_CREQ${name}`]), ...decisions])
/** Nobody says a line twice, but everybody may say the next one meanwhile. */
const once = new Set([...claims, ProtoBufId.CMSG_CREQSENDCHATMESSAGE])

/** The number of each question's answer. */
const answers = new Map<number, number>(
  Object.entries(ProtoBufId).flatMap(([name, id]) => {
    const answer = /_CREQ/.test(name) && ProtoBufId[name.replace('_CREQ', '_CRESP') as 'CMSG_CRESPLOGIN']
    return answer ? [[id as number, answer]] : []
  }),
).set(ProtoBufId.CMSG_CREQMULTIQUESTREWARD, ProtoBufId.CMSG_CRESPQUESTREWARD)

/** In a train each answer takes some. */
export const answerTimeoutSeconds = 15

/** Something that was asked of the server. */
export interface Question {
  readonly number: number
  /** The number of the message that answers it. */
  readonly answer: number
  readonly what: string
  readonly isClaim: boolean
  /** Its answer may still come, or waits to be handled. */
  isOpen: boolean
  hasArrived: boolean
  stopWaiting(): void
}

/** The pending requests: what the server has not answered yet. */
export class PendingRequests {
  /** What was asked last. */
  last: Question | null = null
  /** The oldest first. */
  private open: Question[] = []
  private count = 0
  /** How many messages have come. */
  private heard = 0

  /** `ended` hears of each question whose answer was handled, or will not come any more. */
  constructor(private readonly ended: (question: Question) => void) {}

  /** Whether it may go out: not while the same waits for its answer, if that would pay again. */
  ask(id: number, message: unknown): boolean {
    const answer = answers.get(id)
    this.last = null
    if (answer === undefined) return true
    const isOnce = once.has(id)
    const what = isOnce ? JSON.stringify(message, plain) : ''
    const same = isOnce && this.open.find(question => question.answer === answer && question.what === what)
    if (same) {
      this.last = same
      return false
    }
    const isClaim = claims.has(id)
    const stopWaiting = () => {}
    const question = { number: ++this.count, answer, what, isClaim, isOpen: true, hasArrived: false, stopWaiting }
    this.wait(question)
    this.last = question
    this.open.push(question)
    return true
  }

  /** On a line that says nothing at all no answer is lost: it may still come, or the line ends. */
  private wait(question: Question): void {
    const { heard } = this
    question.stopWaiting = waitAwake(answerTimeoutSeconds * 1000, () => {
      if (this.heard === heard) this.wait(question)
      else this.end(question)
    })
  }

  /** Whether an answer is still to come. */
  get areOpen(): boolean {
    return this.open.some(({ hasArrived }) => !hasArrived)
  }

  /** Whether one of that kind waits for its answer. */
  isAsking(id: number): boolean {
    return this.open.some(({ answer }) => answer === answers.get(id))
  }

  /** What the server answers with the message that has come: answers come in the order of the questions. */
  arrived(id: number): Question | undefined {
    this.heard++
    const question = this.open.find(({ answer, hasArrived }) => answer === id && !hasArrived)
    if (!question) return undefined
    question.hasArrived = true
    question.stopWaiting()
    return question
  }

  end(question: Question): void {
    if (!question.isOpen) return
    question.isOpen = false
    question.stopWaiting()
    this.open = this.open.filter(each => each !== question)
    this.ended(question)
  }

  /** Nothing of it will be answered any more. */
  clear(): void {
    for (const question of this.open) this.end(question)
  }
}

/** Some ids are larger than JSON knows. */
const plain = (_: string, value: unknown) => (typeof value === 'bigint' ? String(value) : value)
