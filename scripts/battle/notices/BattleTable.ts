import type { GameAnimateMgr } from '#battle/playback/GameAnimateMgr'
import type { Spell } from '#battle/spells/Spell'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { Done } from '#common/HandlerData'
import type { Node, Timer } from '#engine'
import type { gameconf, logicmsg } from '#schema/messages'
import type { CentreStack, GameInfo, InfoPanel, OwnHand } from './tableViews'

/** What the server's notices need of the running scene. */
export interface BattleTable {
  readonly node: Node
  /** Cards fly over it, and effects play on it. */
  readonly cardMove: Node
  readonly animate: GameAnimateMgr
  readonly gameInfo: GameInfo
  readonly battleInfo: InfoPanel
  readonly stackCardArea: CentreStack
  readonly operateArea: OwnHand
  /** Everything that belongs to seats, hidden until a boss has entered. */
  readonly seatNodes: readonly Node[]
  /** The player's hero spirit. */
  readonly spirit: { readonly node: Node } | null

  /** Ends with the scene. */
  after(seconds: number, fn: () => void): Timer
  /** A line that is read for a moment. What concerns everybody names nobody; what is light takes no line's place. */
  prompt(text: string, about?: readonly number[], isLight?: boolean): void
  /** What somebody still reads stays, unless windows come. */
  clearPrompts(isUnreadLeft?: boolean): void
  /** Marks the seat that acts now. */
  setActioning(roleId: number): void
  /** In adventures, marks those who fight for the player's side. */
  updateTeamView(): void
  /**
   * What the card does at this moment of its use, or else the spell; `done` comes when it is over, at once when there is
   * nothing to see.
   */
  playSpellAnimate(
    type: gameconf.ClientAnimationType,
    caster: number,
    targets: readonly number[],
    spell?: Spell | null,
    cardId?: number,
    done?: Done,
  ): void
  /** A line to everybody else who is meant. */
  playDirectLine(caster: number, targets: readonly logicmsg.TargetData[]): void
  /** `cause` is named beside the number. */
  playHurt(role: RoleData, change: number, type: gameconf.DamageType, cause?: string): void

  // Where the two kinds of table differ
  addSpiritSpell(spellId: number): void
  handleTurnBegin(roleId: number): void
  handleRolePhaseBegin(role: RoleData): void
  handleRevenge(notice: logicmsg.CNotifyOperateResult): void
  handleSetHeroFinish(): void
  onNotifyfigureCount(notice: logicmsg.CNotifyFigureCount): void
  onFigureCount(notice: logicmsg.CNotifyFigureCount): void
}
