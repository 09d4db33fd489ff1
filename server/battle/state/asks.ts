import type { Role } from './Role'

/** What a seat decides. Each question reads the fields that it needs. */
export interface Choice {
  /** The skill or card spell that is used. */
  spell?: number
  /** The card that is played, or the equipment whose power is used. */
  card?: number
  /** Cards chosen with it. */
  cards?: readonly number[]
  /** Cards chosen without seeing them. */
  hidden?: readonly { zone: number; count: number }[]
  targets?: readonly number[]
  numbers?: readonly number[]
  /** One of several effects or offers. */
  index?: number
  /** Turns the own hero face up. */
  isFaceUp?: boolean
  hero?: number
  deck?: number
}

/** A question to one or more seats. The battle stands still until it is answered. */
export interface Ask {
  readonly roles: readonly Role[]
  readonly seconds: number
  /** Nobody else may know that they are asked. */
  readonly isSecret?: boolean
  /** What a choice means; undefined if it is not possible. Declining is null. */
  read(role: Role, choice: Choice | null): unknown
  /** What a computer would answer, and what counts when the time is up. */
  idea(role: Role): Choice | null
  /**
   * The seat has nothing to answer with, and declines after a moment. It is asked all the same: whom nobody asks would
   * give away what he does not hold.
   */
  lacks?(role: Role): boolean
  /** Shows the question, to everybody or only to some seats. */
  tell(to?: readonly Role[]): void
  /** Follows each answer at once, while others still think. */
  answered?(role: Role, answer: unknown): void
  /** What a seat lets its friends know before it answers. */
  lean?(role: Role, choice: Choice): void
  advise?(role: Role, other: Role, hero: number): void
  /** What a computer lets them know. */
  muse?(role: Role): void
  /** An answer after which the same seat is asked again. */
  asksOn?(role: Role, answer: unknown): boolean
  /** An answer after which the others need not answer any more. */
  settles?(answer: unknown): boolean
}

export type Answers = ReadonlyMap<Role, unknown>

/** Something that happens step by step, with questions in between. */
export type Steps<T = void> = Generator<Ask, T, Answers>

/** Asks one seat. */
export function* ask<T>(question: Ask & { read(role: Role, choice: Choice | null): T | undefined }): Steps<T> {
  const answers = yield question
  return answers.get(question.roles[0]!) as T
}

/** Thrown when the battle is decided, whatever was going on. */
export class Decided extends Error {
  constructor(readonly winners: readonly Role[]) {
    super('the battle is decided')
  }
}
