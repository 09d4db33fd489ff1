import { ProtoBufId } from './ProtoBufId'

/** What pays for something, or takes what is given only once. */
const names = [
  'QUESTREWARD',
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
] as const

const answers = new Map<number, number>(
  names.map(name => [ProtoBufId[`CMSG_CREQ${name}`], ProtoBufId[`CMSG_CRESP${name}`]]),
)

/** Milliseconds after which an answer counts as lost. */
const patience = 15_000

interface Claim {
  what: string
  since: number
}

/** Holds back a request that pays or claims while the same one waits for its answer: a second tap would pay again. */
export class Claims {
  /** On their way, the oldest first, by the answer that they wait for. */
  private readonly open = new Map<number, Claim[]>()

  /** Whether it may go out. */
  begin(id: number, message: unknown): boolean {
    const answer = answers.get(id)
    if (answer === undefined) return true
    const now = performance.now()
    const what = JSON.stringify(message)
    const open = this.open.get(answer)?.filter(({ since }) => now - since < patience) ?? []
    if (open.some(claim => claim.what === what)) return false
    this.open.set(answer, [...open, { what, since: now }])
    return true
  }

  answered(id: number): void {
    this.open.get(id)?.shift()
  }

  /** Nothing of it will be answered any more. */
  clear(): void {
    this.open.clear()
  }
}
