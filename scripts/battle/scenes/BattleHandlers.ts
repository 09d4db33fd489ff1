/*
 * Receives what the server tells about a battle and passes it to the helper that deals with that
 * kind of notice. initEvents ties message ids to the handlers, most of which are a single call to
 * a helper or to a function of seats. The helpers get this scene as their table and show things
 * through its views and its play methods, which the concrete scenes fill in. Changes that
 * BattleMgr itself reports come in by the same way. A question first leaves its number in
 * BattleMgr and then goes to its own handler.
 */
import type { SpiritCard } from '#battle/hand/OperateArea'
import { Asks } from '#battle/notices/Asks'
import type { BattleTable } from '#battle/notices/BattleTable'
import { CardMoves } from '#battle/notices/CardMoves'
import { GameOver } from '#battle/notices/GameOver'
import { updateGameCard } from '#battle/notices/gameCards'
import { HeroBirths } from '#battle/notices/HeroBirths'
import { HeroPicks } from '#battle/notices/HeroPicks'
import { Results } from '#battle/notices/Results'
import * as seats from '#battle/notices/seats'
import { Turns } from '#battle/notices/Turns'
import type { CentreStack, GameInfo, InfoPanel, OwnHand } from '#battle/notices/tableViews'
import { Uses } from '#battle/notices/Uses'
import type { GameAnimateMgr } from '#battle/playback/GameAnimateMgr'
import { seatOf } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { ReadableLines } from '#battle/table/info/ReadableLines'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gameconf, logicmsg } from '#schema/messages'
import { SceneBase } from '#ui/scene/SceneBase'

/**
 * Messages that expect an answer and carry the number of their question. A new kind of question
 * needs an entry here besides its own listener, or BattleMgr.question would keep the number of the
 * one before. The ids stay exact through as const, where a plain array would widen them to the
 * whole enum.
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
 * Every notice of the server has a handler of its own here, which passes it on to the notices of its kind. The two
 * kinds of table add to some of them.
 */
export abstract class BattleHandlers extends SceneBase implements BattleTable {
  /**
   * The views marked with an exclamation mark are not set in this class, and the compiler does not
   * check that they are. The animate field gets its value in onLoad of BattleSceneBase, before
   * initEvents is called there.
   */
  cardMove!: Node
  gameInfo!: GameInfo
  battleInfo!: InfoPanel
  stackCardArea!: CentreStack
  operateArea!: OwnHand
  /**
   * BattleSceneBase answers this with a getter that builds a new array at each reading, so a list
   * kept from earlier is not the same object.
   */
  abstract readonly seatNodes: readonly Node[]
  spirit: SpiritCard | null = null
  animate!: GameAnimateMgr

  /**
   * The helpers are made while the scene is being constructed, which is before onLoad has set
   * animate. Their constructors may keep the table they are given, but have to leave its views for
   * later, when notices arrive.
   */
  private readonly lines = new ReadableLines()
  /**
   * Open to subclasses, unlike the other helpers: the scene asks it whether the births are
   * complete before it shows a spectator the window of the match's start.
   */
  protected readonly births = new HeroBirths(this)
  private readonly moves = new CardMoves(this)
  private readonly turns = new Turns(this)
  private readonly asks = new Asks(this)
  private readonly uses = new Uses(this)
  private readonly results = new Results(this)
  private readonly picks = new HeroPicks(this)
  private readonly gameOver = new GameOver(this)

  /**
   * The parameters are taken from BattleTable, so a change to the interface reaches this
   * declaration by itself and shows up as a type error in the scene that implements it.
   */
  abstract playSpellAnimate(...use: Parameters<BattleTable['playSpellAnimate']>): void
  abstract playDirectLine(caster: number, targets: readonly logicmsg.TargetData[]): void
  abstract playHurt(role: RoleData, change: number, type: gameconf.DamageType, cause?: string): void

  /**
   * Without about the text concerns everybody and counts as the player's own. With three seats,
   * the player in seat 2 and about [4, 5], it is not his own; with two seats the same list makes
   * it his. An empty list with more than two seats is nobody's. The text is dropped while there is
   * no view for it.
   */
  prompt(text: string, about?: readonly number[], isLight = false): void {
    if (!this._actionInfo) return
    // Where only two play, everything concerns the player.
    const isOwn = !about || BattleMgr.roles.length <= 2 || about.some(id => BattleMgr.isSelf(id))
    this.lines.add(this._actionInfo, text, isOwn, isLight)
  }

  /**
   * By default ReadableLines does the clearing, as it is the one that was given the lines in
   * prompt. With false the view is emptied directly, past that helper.
   */
  clearPrompts(isUnreadLeft = true): void {
    if (!this._actionInfo) return
    if (isUnreadLeft) this.lines.clear(this._actionInfo)
    else this._actionInfo.clearAllBubble()
  }

  /**
   * Sets the flag on all roles in one pass, so that the role that acted before loses it in the
   * same call. An id that no role has switches it off for everybody.
   */
  setActioning(roleId: number): void {
    for (const role of BattleMgr.roles) role.isActioning = role.id === roleId
  }

  /**
   * Does something in one mode only. Those of the player's figure are marked, except himself; a
   * role without a seat on the table is passed over.
   */
  updateTeamView(): void {
    if (!TableDataMgr.isWSQZ) return
    const figure = BattleMgr.selfRole?.figure
    for (const role of BattleMgr.roles) if (!role.isSelf && role.figure === figure) seatOf(role.id)?.showTeamFigure(10)
  }

  // Where the two kinds of table differ

  addSpiritSpell(_spellId: number): void {}
  /**
   * These hooks have empty bodies instead of being abstract, so a kind of table overrides just
   * those that it has a use for.
   */
  handleTurnBegin(_roleId: number): void {}
  handleRolePhaseBegin(_role: RoleData): void {}
  onNotifyfigureCount(_notice: logicmsg.CNotifyFigureCount): void {}
  onFigureCount(_notice: logicmsg.CNotifyFigureCount): void {}
  /** Now everybody knows what the avenger is. */
  handleRevenge({ revenge_data }: logicmsg.CNotifyOperateResult): void {
    // A result without revenge_data looks up role 0, and the check below then keeps the figure
    // from being touched, whatever that lookup finds.
    const role = BattleMgr.getRoleById(revenge_data?.role_id ?? 0)
    if (role && revenge_data) role.figure = revenge_data.figure
  }
  /**
   * An override has to call this one too, as the 1V1 table does, or those who listen for the event
   * would not hear that the heroes are set.
   */
  handleSetHeroFinish(): void {
    BattleMgr.emit('NOTIFY_SETHEROFinished')
  }

  /**
   * Called once from onLoad of BattleSceneBase, when BattleMgr is initialised and animate exists,
   * since a handler may need both. A table with listeners of its own overrides this and calls
   * super first, so that its listeners are added after these. The scene is passed along as the
   * this of the handlers, which are plain methods and would lose it otherwise.
   */
  protected initEvents(): void {
    const socket = WebSocketMgr.instance
    // Has to stay above the other listeners. It relies on the socket calling them in the order in
    // which they were added, so that the number is stored before the handler of the same message
    // shows the question.
    for (const id of questions) socket.on(id, this.onQuestion, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYGAMEDATA, this.onNotifyGameData, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYROLES, this.onNotifyRoles, this)
    socket.on(ProtoBufId.LOGICMSG_CASKSELECTHERO, this.onAskSelectHero, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYSETHERO, this.onNotifySetHero, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYUPDATEROLETAGS, this.onNotifyUpdateRoleTags, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYUPDATEROLETAG, this.onNotifyUpdateRoleTag, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYREMOVETIMEBAR, this.onRemoveTimebar, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYMOVECARD, this.onNotifyMovecard, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYREMOVECARDZONE, this.onNotifyRemoveCardzone, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYCREATECARDZONE, this.onCreateCardzone, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYUSESPELL, this.onNotifyUseSpell, this)
    socket.on(ProtoBufId.LOGICMSG_CASKOPERATE, this.onAskOperate, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYPHASE, this.onNotifyphase, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYPHASEWAIT, this.onNotifyphasewait, this)
    socket.on(ProtoBufId.LOGICMSG_CASKCHOOSEUSECARD, this.onAskChooseUseCard, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYROLEBUFFEFFECT, this.onNotifyRoleBuff, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYTRIGGERSPELL, this.onNotifyTriggerSpell, this)
    socket.on(ProtoBufId.LOGICMSG_CASKCHOOSECARD, this.onAskChooseCard, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYUSECARD, this.onNotifyUseCard, this)
    socket.on(ProtoBufId.LOGICMSG_CASKDYINGHELP, this.onDyinghelp, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYUPDATESPELLDATA, this.onUpdateSpellData, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYGAMEOVER, this.onGameover, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYSUBPHASE, this.onNotifySubPhase, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYDUELRESULT, this.onShowResult, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYSURRENDER, this.onNotifySurrender, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYDEAD, this.onNotifyDead, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYCANCELDYINGHELP, this.onNotifyCancelHelp, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYJUDGECARD, this.onNotifyJudgecard, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYJUDGERESULT, this.onNotifyJudgeResult, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYCARDZONEINFO, this.onCardZoneInfo, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYGAMEROUND, this.onNotifyGameRound, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYUPDATEPKRESULTDATA, this.onNotifyPkResult, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYUPDATEHP, this.onUpdateHp, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYPREVIEWSPELL, this.onNotifyPreviewSpell, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYREMOVEPREVIEWSPELL, this.onNotifyRemovePreviewSpell, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYOPERATERESULT, this.onNotifyOperateResult, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYTURN, this.onNofityTurn, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYFIRSTTURN, this.onNotifyFirstTurn, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYUPDATENEEDCARD, this.onNeedCard, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYPLAYERSTATE, this.onNotifyPlayerState, this)
    // The same message has a second listener, onFigureCount, which is added two lines further on.
    // Both are empty hooks here, and a table that overrides both gets the notice in each.
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYFIGURECOUNT, this.onNotifyfigureCount, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYROLEFIGURE, this.onNotifyRoleFigure, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYFIGURECOUNT, this.onFigureCount, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYSETSPELL, this.onSetSpell, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYADDSPELL, this.onAddSpell, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYREMOVESPELL, this.onRemoveSpell, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYREMOVEROLE, this.onRemoveRole, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYCREATEROLE, this.onCreateRole, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYROLEHEROSPIRIT, this.onNotifySpirit, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYALIVESTATE, this.onAliveState, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLESTATE, this.onCNotifyBestOfN1v1BattleState, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLERESULT, this.onCNotifyBestOfN1v1BattleResult, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYSHOWCARD, this.onShowCard, this)
    socket.on(ProtoBufId.LOGICMSG_CASKCANCELCARDEFFECT, this.onAskCancelCardEffect, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYUSERPERSONALGAMEREWARD, this.onGameOverReward, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYCARDEFFECTRESOLVESTEP, this.onCardEffectResolve, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYROLESELECTHEROLIST, this.onRoleSelectHeroList, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYBANHEROLIST, this.onRoleBanHeroList, this)
    socket.on(ProtoBufId.LOGICMSG_CASKBANHERO, this.onAskBan, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYBANHERORESULT, this.onNotifyBanResult, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYBANHERORESULTLIST, this.onNotifyBanResultList, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO, this.onPreSelectHero, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYPAUSEORCONTINUEGAME, this.onNotifyPause, this)
    // From here on it is the model that speaks and not the server: these three events come from
    // BattleMgr.
    BattleMgr.on('ROLE_COMBODATA_CHANGED', this.onComboChanged, this)
    BattleMgr.on('ROLE_ATTRICHANGED', this.onAttriChanged, this)
    BattleMgr.on('DAMAGE_UPDATE', this.onDamageUpdate, this)
  }

  /** Before the question is shown: some are answered at once. */
  private onQuestion({ question }: { question: number }): void {
    BattleMgr.question = question
  }

  // Seats and zones

  onNotifyGameData(notice: logicmsg.CNotifyGameData): void {
    // The 1V1 table hears this notice as well, through a listener added after this one, and then
    // looks up the zone of its duels.
    seats.gameData(this, notice)
  }

  onNotifyRoles(notice: logicmsg.CNotifyRoles): void {
    // Goes through the same initRole as a role that is created later, so a seat is set up alike in
    // both cases. The 1V1 table binds its seats in a second listener to this notice.
    for (const role of notice.role) seats.initRole(role)
  }

  onCreateRole(notice: logicmsg.CNotifyCreateRole): void {
    // The role is a nested message and may be absent, in which case nothing is created.
    if (notice.role) seats.initRole(notice.role)
  }

  onRemoveRole(notice: logicmsg.CNotifyRemoveRole): void {
    BattleMgr.deleteRole(notice.id)
  }

  onCreateCardzone(notice: logicmsg.CNotifyCreateCardZone): void {
    seats.createZone(notice)
  }

  onNotifyRemoveCardzone(notice: logicmsg.CNotifyRemoveCardZone): void {
    BattleMgr.cardZoneData.delete(notice.id)
  }

  onNotifyFirstTurn(notice: logicmsg.CNotifyFirstTurn): void {
    seats.firstTurn(notice)
  }

  onAliveState(notice: logicmsg.CNotifyAliveState): void {
    seats.aliveState(notice)
  }

  onNotifyPlayerState(notice: logicmsg.CNotifyPlayerState): void {
    seats.playerState(this, notice)
  }

  onNotifySpirit(notice: logicmsg.CNotifyRoleHeroSpirit): void {
    // A notice about a role that is not known here is dropped without a word.
    BattleMgr.getRoleById(notice.role_id)?.updateSpirit(notice)
  }

  onSetSpell(notice: logicmsg.CNotifySetSpell): void {
    // Setting and adding share one function, and the last argument is what tells them apart: true
    // here, false in onAddSpell.
    seats.addSpells(this, notice, true)
  }

  onAddSpell(notice: logicmsg.CNotifyAddSpell): void {
    seats.addSpells(this, notice, false)
  }

  onRemoveSpell(notice: logicmsg.CNotifyRemoveSpell): void {
    seats.removeSpells(notice)
  }

  onUpdateSpellData(notice: logicmsg.CNotifyUpdateSpellData): void {
    seats.spellData(notice)
  }

  onNotifyPreviewSpell(notice: logicmsg.CNotifyPreviewSpell): void {
    seats.previewSpells(notice)
  }

  onNotifyRemovePreviewSpell(notice: logicmsg.CNotifyRemovePreviewSpell): void {
    seats.removePreviews(notice)
  }

  onNotifyRoleBuff(notice: logicmsg.CNotifyRoleBuffEffect): void {
    // Results hears of the buff first, while the role has not yet taken in this notice. The other
    // way round it could no longer see the state from before.
    this.results.buff(notice)
    BattleMgr.getRoleById(notice.role_id)?.updateBuff(notice)
  }

  onNotifyUpdateRoleTag(notice: logicmsg.CNotifyUpdateRoleTag): void {
    seats.tag(notice)
  }

  onNotifyUpdateRoleTags(notice: logicmsg.CNotifyUpdateRoleTags): void {
    seats.tags(notice)
  }

  onRemoveTimebar(notice: logicmsg.CNotifyRemoveTimeBar): void {
    seats.removeTimeBars(notice)
  }

  onNeedCard(notice: logicmsg.CNotifyUpdateNeedCard): void {
    seats.neededCards(this, notice)
  }

  // Heroes

  onAskSelectHero(notice: logicmsg.CAskSelectHero): void {
    // Choosing, banning and the state of a series go to the same HeroPicks object, so what one of
    // these notices leaves there is at hand for the next.
    this.picks.ask(notice)
  }

  onAskBan(notice: logicmsg.CAskBanHero): void {
    this.picks.askBan(notice)
  }

  onRoleSelectHeroList(notice: logicmsg.CNotifyRoleSelectHeroList): void {
    this.picks.lists(notice)
  }

  onPreSelectHero(notice: logicmsg.CNotifyPreSelectHero): void {
    this.picks.preSelected(notice)
  }

  onRoleBanHeroList(notice: logicmsg.CNotifyBanHeroList): void {
    this.picks.banLists(notice)
  }

  onNotifyBanResult(notice: logicmsg.CNotifyBanHeroResult): void {
    this.picks.banned(notice)
  }

  onNotifyBanResultList(notice: logicmsg.CNotifyBanHeroResultList): void {
    this.picks.allBanned(notice)
  }

  onCNotifyBestOfN1v1BattleState(notice: logicmsg.CNotifyBestOfN1v1BattleState): void {
    this.picks.seriesState(notice)
  }

  onCNotifyBestOfN1v1BattleResult(notice: logicmsg.CNotifyBestOfN1v1BattleResult): void {
    this.picks.seriesResult(notice)
  }

  onNotifySetHero(notice: logicmsg.CNotifySetHero): void {
    // From here it is no longer about choosing: a hero that is set and a figure that becomes known
    // both go to the births.
    this.births.set(notice)
  }

  onNotifyRoleFigure(notice: logicmsg.CNotifyRoleFigure): void {
    this.births.figure(notice)
  }

  // Turns and asks

  onNofityTurn(notice: logicmsg.CNotifyTurn): void {
    this.turns.turn(notice)
  }

  onNotifyphase(notice: logicmsg.CNotifyPhase): void {
    this.turns.phase(notice)
  }

  onNotifySubPhase(notice: logicmsg.CNotifySubPhase): void {
    this.turns.subPhase(notice)
  }

  onNotifyGameRound(notice: logicmsg.CNotifyGameRound): void {
    // Passes on the bare number of the round, where the neighbouring handlers hand over the whole
    // notice.
    this.turns.updateGameRound(notice.round)
  }

  onNotifyphasewait(notice: logicmsg.CNotifyPhaseWait): void {
    this.turns.wait(notice)
  }

  onNotifyPause(notice: logicmsg.CNotifyPauseOrContinueGame): void {
    // The clock of the battle and the panel with the game's information get the same call, so
    // neither runs on while the other stands still.
    for (const clock of [BattleMgr.clock, this.gameInfo]) {
      if (notice.is_pause) clock.stop()
      else clock.goOn()
    }
  }

  onAskOperate(notice: logicmsg.CAskOperate): void {
    this.asks.operate(notice)
  }

  onAskChooseUseCard(notice: logicmsg.CAskChooseUseCard): void {
    this.asks.useDuelCard(notice)
  }

  onAskChooseCard(notice: logicmsg.CAskChooseCard): void {
    this.asks.chooseCard(notice)
  }

  /**
   * A notice by its name, but it is listed among the questions, as is the one for
   * onNotifyphasewait: its number is stored before this is called.
   */
  onNotifyTriggerSpell(notice: logicmsg.CNotifyTriggerSpell): void {
    this.asks.trigger(notice)
  }

  onDyinghelp(notice: logicmsg.CAskDyingHelp): void {
    this.asks.dyingHelp(notice)
  }

  onAskCancelCardEffect(notice: logicmsg.CAskCancelCardEffect): void {
    this.asks.cancelCard(notice)
  }

  // Moves, uses and what comes of them

  onNotifyMovecard(notice: logicmsg.CNotifyMoveCard): void {
    this.moves.move(notice)
  }

  onCardZoneInfo(notice: logicmsg.CNotifyCardZoneInfo): void {
    this.moves.content(notice)
  }

  onNotifyUseCard(notice: logicmsg.CNotifyUseCard): void {
    this.uses.card(notice)
  }

  onNotifyUseSpell(notice: logicmsg.CNotifyUseSpell): void {
    this.uses.spell(notice)
  }

  onCardEffectResolve(notice: logicmsg.CNotifyCardEffectResolveStep): void {
    this.uses.resolve(notice)
  }

  onNotifyOperateResult(notice: logicmsg.CNotifyOperateResult): void {
    // Uses goes first, so whatever it changes is in place when Results looks at the defence in the
    // same notice.
    this.uses.result(notice)
    this.results.defence(notice)
  }

  onUpdateHp(notice: logicmsg.CNotifyUpdateHp): void {
    this.results.hp(notice)
  }

  onNotifyPkResult(notice: logicmsg.CNotifyUpdatePKResultData): void {
    this.results.attack(notice)
  }

  onShowResult(notice: logicmsg.CNotifyDuelResult): void {
    this.results.duel(notice)
  }

  onNotifyJudgecard(notice: logicmsg.CNotifyJudgeCard): void {
    // Brings the card up to date and shows nothing from here; the outcome arrives as a message of
    // its own in onNotifyJudgeResult. A notice without a card changes nothing.
    if (notice.card) updateGameCard(notice.card)
  }

  onNotifyJudgeResult(notice: logicmsg.CNotifyJudgeResult): void {
    this.results.judge(notice)
  }

  onShowCard(notice: logicmsg.CNotifyShowCard): void {
    this.results.showCards(notice)
  }

  onNotifySurrender(notice: logicmsg.CNotifySurrender): void {
    this.results.surrender(notice)
  }

  onNotifyDead(notice: logicmsg.CNotifyDead): void {
    this.results.dead(notice)
  }

  onNotifyCancelHelp(notice: logicmsg.CNotifyCancelDyingHelp): void {
    this.results.helpRefused(notice)
  }

  // Told by the model when a seat's tags change

  onComboChanged(role: RoleData): void {
    this.results.combo(role)
  }

  /**
   * The last argument may be left out by whoever emits the event, and the change then does not
   * count as one of attack.
   */
  onAttriChanged(role: RoleData, stat: number, change: number, isAttack = false): void {
    this.results.attribute(role, stat, change, isAttack)
  }

  onDamageUpdate(): void {
    // Goes straight to the panel without a helper, and the event brings no data: the panel has to
    // find the numbers itself.
    this.battleInfo.updateDamageView()
  }

  // The end

  onGameover(notice: cmsg.CNotifyGameOver): void {
    // The end and the player's reward are two messages. They share one GameOver object, so that
    // what either leaves there can be used by the other.
    this.gameOver.end(notice)
  }

  onGameOverReward(notice: cmsg.CNotifyUserPersonalGameReward): void {
    this.gameOver.reward(notice)
  }
}
