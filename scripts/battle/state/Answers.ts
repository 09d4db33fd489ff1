import type { Init, logicmsg } from '#schema/messages'

/** What the player decides at the table. The server's battles send it; a scripted one takes it itself. */
export interface Answers {
  useCard(cardId: number, spellId: number, targetIds?: readonly number[], effect?: number): void
  useSpell(spellId: number, cardIds: readonly number[], targetIds: readonly number[], equipCardId?: number): void
  /** One of the skills that were offered, by its place among them. */
  chooseSpell(spellId: number, index: number): void
  /** What else a question asks for: numbers that it knows, and perhaps a seat. */
  operate(datas?: readonly number[], targetId?: number): void
  chooseCards(zones: readonly Init<logicmsg.CReqChooseCard.ZoneData>[]): void
  /** Declines, or ends the turn. */
  cancel(): void
  /** The hidden hero shows himself. */
  faceUp(): void
  /** He will, as soon as the skill can be used; or no longer. */
  faceUpWith(spellId: number, isCancelled: boolean): void
  /** What he decided last is on its way: until it is answered, nothing can be changed about it. */
  readonly isPending?: boolean
  /** He reads a lesson, or has read it. A script has time anyway. */
  read?(isReading: boolean): void
}
