import type { SpiritCard } from '#battle/hand/OperateArea'
import type { Spell } from '#battle/spells/Spell'
import type { Card } from '#battle/state/cards/Card'
import type { RecordData } from '#battle/state/RecordData'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { Node } from '#engine'
import type { gameconf, logicmsg } from '#schema/messages'

// What the notices tell the views of the table. The scene wires the views themselves.

type Targets = readonly logicmsg.TargetData[]
type Done = () => void

/** The draw pile, the clock and the round. */
export interface GameInfo {
  startTime: number
  /** The battle is over, or waits for its player: its clock stands. */
  stop(): void
  goOn(): void
  turn: number
  pileCount: number
  updatePileCount(change: number): void
}

/** Banners over the table, explanations and the record. */
export interface InfoPanel {
  readonly node: Node
  addRecord(roleId: number, text: string, cause?: string, otherId?: number): void
  addRecordSpell(sourceId: number, targets: Targets, spell: Spell, effect: number, text: string): void
  addRecordUseCard(sourceId: number, targets: Targets, card: Card, text: string): void
  addRecordUpdateHp(sourceId: number, targetId: number, text: string, cause?: string): void
  addRecordMoveCard(line: RecordData): void
  addRecordJudgeCard(role: RoleData, card: Card, spell: Spell, verdict?: string): void
  addRecordPhaseBegin(role: RoleData): void
  showRecord(): void
  hideRecord(): void
  /** `done` comes at once while a battle is told again. */
  playGameStart(done: Done): void
  /** `hold`: seconds until it leaves. */
  playPhaseInfo(text: string, hold?: number, isOwnTurn?: boolean): void
  playWinners(text: string, hold: number): void
  /** Something comes where the banner stands. */
  endPhaseInfo(): void
  playEnd(result: gameconf.GameResultType): void
  playMyDuelResult(result: number, done: Done): void
  /** `told`: in words, how others fared; `hold`: seconds until it leaves. */
  playPKResult(kind: number, done: Done, thisArg?: unknown, told?: string, hold?: number): void
  showComboInfo(count: number, duelResult: number): void
  clearComboInfo(): void
  updateComboView(): void
  hideComboPrompt(): void
  initAttriView(role: RoleData): void
  updateDamageView(): void
  hideDamageView(): void
}

/** The cards in the middle of the table. */
export interface CentreStack {
  initZoneEvent(discardZone: number, stackZone: number, removeZone: number): void
  addVirtualCard(successes: number, templateId: number): void
  addCardIds(cardIds: readonly number[]): void
  getCardById(cardId: number): Node | null
  getCardByTmplId(templateId: number): Node | null
  updateEnzeMoveCardInfo(notice: logicmsg.CNotifyMoveCard): void
  clearCards(): void
}

/** It shows the role from now on. */
interface Follower {
  readonly node: Node
  follow(role: RoleData): void
}

/** The player's own cards, with everything that he plays from. */
export interface OwnHand {
  readonly buttonbarArea: { readonly timebar: Follower }
  spiritComp: SpiritCard | null
  isTrusteeShip: boolean
  readonly cardComps: readonly { readonly cardId: number; isTeamRequested: boolean }[]
  initEvent(role: RoleData): void
  removeCardByIds(cardIds: readonly number[]): void
  /** Folds back the card that was unfolded last. */
  clearRollCard(): void
  /** Nothing is chosen any more, unless it is decided; answers whether something was. */
  takeBack(): boolean
}
