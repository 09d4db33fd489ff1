/*
 * Connects the notices of a battle with what the table shows. `initEvents` subscribes the keeper
 * of the current question, then the handlers from `battleNotices`, then the events of `BattleMgr`;
 * the handlers work on this scene through the `BattleTable` interface. Changes of roles are passed
 * on to `results`. Subclasses supply seats and animations and override the methods left empty
 * here. The views must be assigned before events arrive, because most uses do not check for them.
 */
import type { SpiritCard } from '#battle/hand/OperateArea'
import type { BattleTable } from '#battle/notices/BattleTable'
import { HeroBirths } from '#battle/notices/HeroBirths'
import { battleNotices } from '#battle/notices/notices'
import { Results } from '#battle/notices/Results'
import { type SceneMethods, sceneMethods } from '#battle/notices/sceneMethods'
import type { CentreStack, GameInfo, InfoPanel, OwnHand } from '#battle/notices/tableViews'
import type { GameAnimateMgr } from '#battle/playback/GameAnimateMgr'
import { seatOf } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { ReadableLines } from '#battle/table/info/ReadableLines'
import { hearNotices } from '#core/server/Notices'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gameconf, logicmsg } from '#schema/messages'
import { SceneBase } from '#ui/scene/SceneBase'

/**
 * The messages that carry a `question` number. `onQuestion` stores it for these ids alone.
 */
const questions = [
  ProtoBufId.LOGICMSG_CNOTIFYPHASEWAIT,
  ProtoBufId.LOGICMSG_CNOTIFYTRIGGERSPELL,
  ProtoBufId.LOGICMSG_CASKCANCELCARDEFFECT,
  ProtoBufId.LOGICMSG_CASKDYINGHELP,
  ProtoBufId.LOGICMSG_CASKCHOOSEUSECARD,
  ProtoBufId.LOGICMSG_CASKCHOOSECARD,
  ProtoBufId.LOGICMSG_CASKOPERATE,
  ProtoBufId.LOGICMSG_CASKSELECTHERO,
  ProtoBufId.LOGICMSG_CASKBANHERO,
] as const

/**
 * The cast adds the names of `SceneMethods` to the type only; at run time this is still plain
 * `SceneBase`.
 */
const ListeningScene = SceneBase as unknown as abstract new () => SceneBase & SceneMethods

/** What both kinds of table do for the handlers of notices, which `battleNotices` names. */
export abstract class BattleTableScene extends ListeningScene implements BattleTable {
  cardMove!: Node
  gameInfo!: GameInfo
  battleInfo!: InfoPanel
  stackCardArea!: CentreStack
  operateArea!: OwnHand
  abstract readonly seatNodes: readonly Node[]
  spirit: SpiritCard | null = null
  animate!: GameAnimateMgr

  private readonly lines = new ReadableLines()
  /**
   * Both helpers receive the scene while its fields are still being initialised, so they can keep
   * it but not yet rely on its views.
   */
  protected readonly births = new HeroBirths(this)
  private readonly results = new Results(this)

  abstract playSpellAnimate(...use: Parameters<BattleTable['playSpellAnimate']>): void
  abstract playDirectLine(caster: number, targets: readonly logicmsg.TargetData[]): void
  abstract playHurt(role: RoleData, change: number, type: gameconf.DamageType, cause?: string): void

  /**
   * Without `about` a line counts as the player's own. An empty list is different: with more than
   * two roles it concerns nobody, so the line is not the player's.
   */
  prompt(text: string, about?: readonly number[], isLight = false): void {
    if (!this._actionInfo) return
    // Where only two play, everything concerns the player.
    const isOwn = !about || BattleMgr.roles.length <= 2 || about.some(id => BattleMgr.isSelf(id))
    this.lines.add(this._actionInfo, text, isOwn, isLight)
  }

  /**
   * By default the clearing goes through `lines`, which also added the prompts; with false every
   * bubble is removed directly.
   */
  clearPrompts(isUnreadLeft = true): void {
    if (!this._actionInfo) return
    if (isUnreadLeft) this.lines.clear(this._actionInfo)
    else this._actionInfo.clearAllBubble()
  }

  /**
   * Sets the flag on every role, so the previous one loses it; an id that matches no role clears
   * them all.
   */
  setActioning(roleId: number): void {
    for (const role of BattleMgr.roles) role.isActioning = role.id === roleId
  }

  /**
   * Team mates are the roles with the same figure as the player, so figures must be known before
   * this is called.
   */
  updateTeamView(): void {
    if (!TableDataMgr.isWSQZ) return
    const figure = BattleMgr.selfRole?.figure
    for (const role of BattleMgr.roles) if (!role.isSelf && role.figure === figure) seatOf(role.id)?.showTeamFigure(10)
  }

  // Where the two kinds of table differ

  addSpiritSpell(_spellId: number): void {}
  /**
   * Empty so that handlers can call these on either kind of table without asking which it is.
   */
  handleTurnBegin(_roleId: number): void {}
  handleRolePhaseBegin(_role: RoleData): void {}
  onNotifyfigureCount(_notice: logicmsg.CNotifyFigureCount): void {}
  onFigureCount(_notice: logicmsg.CNotifyFigureCount): void {}
  /** Now everybody knows what the avenger is. */
  handleRevenge({ revenge_data }: logicmsg.CNotifyOperateResult): void {
    // Without revenge data the id falls back to 0, and the check below keeps any figure from being
    // changed.
    const role = BattleMgr.getRoleById(revenge_data?.role_id ?? 0)
    if (role && revenge_data) role.figure = revenge_data.figure
  }
  handleSetHeroFinish(): void {
    BattleMgr.emit('NOTIFY_SETHEROFinished')
  }

  protected initEvents(): void {
    // Stands before the handlers are registered, so that the question's number is stored when one
    // of them answers at once.
    for (const id of questions) WebSocketMgr.instance.on(id, this.onQuestion, this)
    hearNotices(battleNotices(this, this.births, this.results), this, sceneMethods)
    BattleMgr.on('ROLE_COMBODATA_CHANGED', this.onComboChanged, this)
    BattleMgr.on('ROLE_ATTRICHANGED', this.onAttriChanged, this)
    BattleMgr.on('DAMAGE_UPDATE', this.onDamageUpdate, this)
  }

  /** Before the question is shown: some are answered at once. */
  private onQuestion({ question }: { question: number }): void {
    BattleMgr.question = question
  }

  onComboChanged(role: RoleData): void {
    this.results.onComboChanged(role)
  }

  onAttriChanged(role: RoleData, stat: number, change: number, isAttack = false): void {
    this.results.onAttriChanged(role, stat, change, isAttack)
  }

  onDamageUpdate(): void {
    this.battleInfo.updateDamageView()
  }
}
