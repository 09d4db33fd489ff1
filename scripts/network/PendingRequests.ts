import { ProtoBufId } from './ProtoBufId'
import { waitAwake } from './waitAwake'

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

  /** Whether the same still waits for its answer. That is then what was asked last. */
  isRepeated(id: number, message: unknown): boolean {
    const what = written(message)
    const same = this.open.find(question => question.answer === answers.get(id) && question.what === what)
    if (same) this.last = same
    return !!same
  }

  ask(id: number, message: unknown): void {
    const answer = answers.get(id)
    this.last = null
    if (answer === undefined) return
    const stopWaiting = () => {}
    const what = written(message)
    const question = { number: ++this.count, answer, what, isOpen: true, hasArrived: false, stopWaiting }
    this.wait(question)
    this.last = question
    this.open.push(question)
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
const written = (message: unknown) =>
  JSON.stringify(message ?? {}, (_, value: unknown) => (typeof value === 'bigint' ? String(value) : value))
