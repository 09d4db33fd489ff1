import { ProtoBufId } from './ProtoBufId'

/** What can be taken only once, and the answers. */
const answers = new Map<number, number>([
  [ProtoBufId.CMSG_CREQQUESTREWARD, ProtoBufId.CMSG_CRESPQUESTREWARD],
  [ProtoBufId.CMSG_CREQSIGNIN, ProtoBufId.CMSG_CRESPSIGNIN],
  [ProtoBufId.CMSG_CREQSIGNINCOUNTREWARD, ProtoBufId.CMSG_CRESPSIGNINCOUNTREWARD],
  [ProtoBufId.CMSG_CREQGETGIFT, ProtoBufId.CMSG_CRESPGETGIFT],
  [ProtoBufId.CMSG_CREQMAILGETATTACHMENT, ProtoBufId.CMSG_CRESPMAILGETATTACHMENT],
  [ProtoBufId.CMSG_CREQBATTLEPASSGETREWARD, ProtoBufId.CMSG_CRESPBATTLEPASSGETREWARD],
  [ProtoBufId.CMSG_CREQGETVIPREWARD, ProtoBufId.CMSG_CRESPGETVIPREWARD],
  [ProtoBufId.CMSG_CREQGETWEEKCARDREWARD, ProtoBufId.CMSG_CRESPGETWEEKCARDREWARD],
  [ProtoBufId.CMSG_CREQGETMONTHCARDREWARD, ProtoBufId.CMSG_CRESPGETMONTHCARDREWARD],
  [ProtoBufId.CMSG_CREQLADDERRANKREWARD, ProtoBufId.CMSG_CRESPLADDERRANKREWARD],
  [ProtoBufId.CMSG_CREQLADDERHERODAILYQUESTREWARD, ProtoBufId.CMSG_CRESPLADDERHERODAILYQUESTREWARD],
  [ProtoBufId.CMSG_CREQARENAREWARD, ProtoBufId.CMSG_CRESPARENAREWARD],
  [ProtoBufId.CMSG_CREQHEROJOURNEYGETREWARD, ProtoBufId.CMSG_CRESPHEROJOURNEYGETREWARD],
  [ProtoBufId.CMSG_CREQHEROSPIRITQUESTREWARD, ProtoBufId.CMSG_CRESPHEROSPIRITQUESTREWARD],
  [ProtoBufId.CMSG_CREQHEROSPIRITTREASURYREWARD, ProtoBufId.CMSG_CRESPHEROSPIRITTREASURYREWARD],
])

/** Milliseconds after which an answer counts as lost. */
const PATIENCE = 15_000

interface Claim {
  what: string
  since: number
}

/** A second tap on a slow line would bring an error although the first one worked: claims wait for their answer. */
export class Claims {
  /** On their way, the oldest first, by the answer that they wait for. */
  private readonly open = new Map<number, Claim[]>()

  /** Whether it may go out. */
  begin(id: number, message: unknown): boolean {
    const answer = answers.get(id)
    if (answer === undefined) return true
    const now = performance.now()
    const what = JSON.stringify(message)
    const open = this.open.get(answer)?.filter(({ since }) => now - since < PATIENCE) ?? []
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
