import { ProtoBufId } from './ProtoBufId'

/** What pays for something, takes what is given only once, or begins what can only begin once. */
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
  'SENDCHATMESSAGE',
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
] as const

const claims = new Set<number>(names.map(name => ProtoBufId[`CMSG_CREQ${name}`]))

/** The number of each question's answer. */
const answers = new Map<number, number>(
  Object.entries(ProtoBufId).flatMap(([name, id]) => {
    const answer = /_CREQ/.test(name) && ProtoBufId[name.replace('_CREQ', '_CRESP') as 'CMSG_CRESPLOGIN']
    return answer ? [[id as number, answer]] : []
  }),
)

/** Seconds after which an answer counts as lost. In a train each one takes some. */
export const patience = 15

/** Something that was asked of the server. */
export interface Question {
  readonly what: string
  readonly since: number
  isOpen: boolean
}

/** Knows what the server has not answered yet. */
export class Claims {
  /** What was asked last. */
  last: Question | null = null
  /** On their way, the oldest first, by the answer that they wait for. */
  private readonly open = new Map<number, Question[]>()

  /**
   * Whether it may go out. What is a claim may not while the same waits for its answer: a second tap would pay
   * again.
   */
  begin(id: number, message: unknown): boolean {
    const answer = answers.get(id)
    if (answer === undefined) return true
    const what = claims.has(id) ? JSON.stringify(message, plain) : ''
    const open = this.open.get(answer)?.filter(isAwaited) ?? []
    const same = claims.has(id) ? open.find(question => question.what === what) : undefined
    this.last = same ?? { what, since: performance.now(), isOpen: true }
    if (!same) this.open.set(answer, [...open, this.last])
    return !same
  }

  /** What the server answers with it: answers come in the order of the questions. */
  answered(id: number): Question | undefined {
    const question = this.open.get(id)?.shift()
    if (question) question.isOpen = false
    return question
  }

  /** Nothing of it will be answered any more. */
  clear(): void {
    for (const question of [...this.open.values()].flat()) question.isOpen = false
    this.open.clear()
  }
}

/** Some ids are larger than JSON knows. */
const plain = (_: string, value: unknown) => (typeof value === 'bigint' ? String(value) : value)

/** Whether its answer may still come. */
export function isAwaited({ isOpen, since }: Question): boolean {
  return isOpen && performance.now() - since < patience * 1000
}
