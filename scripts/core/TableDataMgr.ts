/*
 * Keeps the one record of the table at which the player sits or which he watches, and answers what
 * its mode is like. Server notices enter through the tableInfo setter and the handler methods,
 * which change the stored table and then emit GameCore events or ask for another scene. The
 * notice's user_info list and the users map hold the same people, so a join or a leave has to
 * change both. The static getters look the current gameMode up at each call, so their answers
 * change with the table. clear drops the table, while forgetPlayer drops what belongs to the
 * person.
 */
import { connectSession } from '#common/session'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { ModeConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { GameCore } from './GameCore'
import { UserDataMgr } from './player/UserDataMgr'

type TableUser = cmsg.CNotifyTableInfo.TableUser
type Spectator = cmsg.CNotifyTableSpectatorEnter.Spectator

const { GameRuleType } = gameconf
const { NotifyType } = cmsg.CNotifyTableInfo
const { LEAVE_TABLE_REASON_SPECTATE, LEAVE_TABLE_REASON_HOST_KICK, LEAVE_TABLE_REASON_KICK_HOST, LEAVE_TABLE_OFFLINE } =
  gamedef.LeaveTableReason
/** What a player reads who did not want to leave. */
const sentAway: Record<number, string> = {
  [LEAVE_TABLE_REASON_HOST_KICK]: words_ch.table_kick,
  [LEAVE_TABLE_REASON_KICK_HOST]: words_ch.table_late,
  [LEAVE_TABLE_OFFLINE]: words_ch.table_lost,
}
const metKept = 10
/**
 * Seats assumed when ModeDataMgr has no row for the mode, so that a table of an unknown mode does
 * not look full at once.
 */
const seatsOfUnknownMode = 8

/**
 * A user without user_info gets id 0, which isRobot counts as a robot.
 */
const idOf = (user: TableUser | null | undefined) => user?.user_info?.user_id ?? 0

/** The table at which the player sits, or which he watches, and what its mode is like. */
export class TableDataMgr {
  private static inst: TableDataMgr | null = null
  /** A running battle is being told again. */
  static gameIsReconnect = false

  /** The last ten other people met at tables, oldest first. */
  readonly recentlyUserInfo: TableUser[] = []
  /** A designed hero is on trial; its game leads back to the workshop. */
  lastGameData: { modeId: number; designId: number; heroId: number } | null = null
  /** The player's own record while he watches. */
  spectatorInfo: Spectator | null = null
  /** Whom he watches. */
  spectatorTarget: cmsg.CNotifyTableSpectateTarget | null = null
  /**
   * Replaced by a new array when somebody goes, so read it from here each time instead of keeping
   * a reference.
   */
  spectatorList: Spectator[] = []
  gameMode = 0
  stageId = 0
  tableId = 0
  searchPass = ''
  /** Whoever changes the seats sends it along. */
  roomPassword = ''
  /** Until when the host has time to start, by the page's clock; 0 while nobody waits for him. */
  startBy = 0
  /** The lobby goes straight back to the table. */
  isFromGameExit = false
  private info: cmsg.CNotifyTableInfo | null = null
  /**
   * The same user objects as in info.user_info, by id. A change of is_ready made through the map
   * is therefore seen in the list too.
   */
  private readonly users = new Map<number, TableUser>()

  /** Made when first needed: GameCore may still be loading while this module does. */
  static get instance(): TableDataMgr {
    TableDataMgr.inst ??= new TableDataMgr()
    return TableDataMgr.inst
  }

  private constructor() {
    GameCore.clearsAtLogout(this)
  }

  // The table as a whole

  get tableInfo(): cmsg.CNotifyTableInfo | null {
    return this.info
  }
  /**
   * Takes over a whole table. The copies and the users are complete before show runs, because the
   * listeners it wakes, and the lobby it may ask for, read them from here.
   */
  set tableInfo(info: cmsg.CNotifyTableInfo) {
    this.info = info
    this.tableId = info.table_id
    this.gameMode = info.game_mode
    this.stageId = info.stage_id
    this.roomPassword = info.setting?.pw ?? ''
    // Without this, people who are missing from the new notice would still count as seated.
    this.users.clear()
    for (const user of info.user_info) {
      this.remember(user)
      this.users.set(idOf(user), user)
    }
    // New table data end any wait for the host; a later onWaitForHost has to start it again.
    this.startBy = 0
    this.show(info)
  }

  /**
   * Skips robots, the player himself and people already in the list, who keep their old place and
   * record. When ten are held, the oldest goes first: with 101 to 110 in the list, 111 pushes out
   * 101.
   */
  private remember(user: TableUser): void {
    const id = idOf(user)
    if (UserDataMgr.isRobot(id) || id === GameCore.myUserData.userId) return
    if (this.recentlyUserInfo.some(met => idOf(met) === id)) return
    if (this.recentlyUserInfo.length === metKept) this.recentlyUserInfo.shift()
    this.recentlyUserInfo.push(user)
  }

  /**
   * Decides what the new table leads to. A move between seat and spectators only refreshes the
   * view; a table that comes during a battle leads to the lobby, with isFromGameExit set.
   * Otherwise the join is announced, but not for a match or before the guide is finished.
   */
  private show({ notify_type, join_type }: cmsg.CNotifyTableInfo): void {
    if (
      notify_type === NotifyType.NOTIFY_TYPE_SEAT_TO_SPECTATE ||
      notify_type === NotifyType.NOTIFY_TYPE_SPECTATE_TO_SEAT
    ) {
      GameCore.emit(GameCore.UPDATA_TABLE_VIEW)
    } else if (GameCore.isInGame) {
      this.isFromGameExit = true
      GameCore.gotoLobby()
    } else if (join_type !== gamedef.JoinTableType.JOIN_TABLE_TYPE_MATCH && UserDataMgr.guideData.isFinishAll) {
      // After a login the lobby opens the room, as after a battle.
      if (!GameCore.currentSceneIsLobby) this.isFromGameExit = true
      GameCore.emit(GameCore.TABLE_JOINED)
      GameCore.emit(GameCore.UPDATE_TABLE_DATA)
    }
  }

  /**
   * Rests on tableId, not on info, so it is already true after onRespCreateTable, before the
   * table's data have come.
   */
  get isInTable(): boolean {
    return this.tableId > 0
  }

  get isFixedSeat(): boolean {
    return this.info?.setting?.seat_mode === gameconf.TableSettingSeatModeType.TSSMTFix
  }

  /**
   * Drops the table and the watching, but not what is remembered about the player, such as
   * recentlyUserInfo and lastGameData; those wait for forgetPlayer.
   */
  clear(): void {
    this.info = null
    this.users.clear()
    this.gameMode = 0
    this.tableId = 0
    this.startBy = 0
    this.spectatorInfo = null
    this.spectatorTarget = null
    this.spectatorList = []
    // A connection lost while the battle was told again leaves nobody to end it.
    TableDataMgr.gameIsReconnect = false
  }

  /** Somebody else logged in on this device. */
  forgetPlayer(): void {
    this.recentlyUserInfo.length = 0
    this.lastGameData = null
    this.searchPass = ''
    this.roomPassword = ''
  }

  // Who sits there

  get hostUserId(): number {
    return this.info?.host_user_id ?? 0
  }

  /**
   * The check of info matters: without a table hostUserId is 0, and an id of 0 would pass for the
   * host.
   */
  isHost(userId: number): boolean {
    return !!this.info && this.hostUserId === userId
  }

  get selfIsHost(): boolean {
    return this.isHost(GameCore.myUserData.userId)
  }

  getTableUserInfo(userId: number): TableUser | undefined {
    // A Map does not match the text '7' to the number 7, so the id is converted before the lookup.
    return this.users.get(Number(userId))
  }

  get myUserInfo(): TableUser | undefined {
    return this.getTableUserInfo(GameCore.myUserData.userId)
  }

  isReady(userId: number): boolean {
    return this.getTableUserInfo(userId)?.is_ready ?? false
  }

  get selfIsRead(): boolean {
    return this.isReady(GameCore.myUserData.userId)
  }

  isInTableRoom(userId: number): boolean {
    return !!this.getTableUserInfo(userId)?.user_info
  }

  getTableUserBorderId(userId: number): number {
    return this.getTableUserInfo(userId)?.user_info?.game_border_item_id ?? 0
  }

  /**
   * Robots are left out unless asked for, and so are entries without user_info, whose id is 0.
   */
  getUserCount(withRobots = false): number {
    const users = this.info?.user_info ?? []
    return withRobots ? users.length : users.filter(user => !UserDataMgr.isRobot(idOf(user))).length
  }

  /** The host needs no sign of readiness. */
  getIsAllReady(): boolean {
    if (!this.info) return false
    const least = ModeDataMgr.getModeByid(this.info.game_mode)?.MinPlayerCount ?? 0
    // Without this a host alone would count as all ready. With a least number of 2, one seated
    // user gives false, and so do a host and a guest who is not ready; once that guest is ready
    // the answer is true.
    if (this.users.size < least) return false
    return [...this.users].every(([id, user]) => user.is_ready || this.isHost(id))
  }

  private get seatCount(): number {
    return ModeDataMgr.getModeByid(this.info?.game_mode ?? 0)?.MaxPlayerCount ?? seatsOfUnknownMode
  }

  get isFull(): boolean {
    return !!this.info && this.users.size >= this.seatCount
  }

  /** Closed seats are for nobody. */
  get hasFreeSeat(): boolean {
    // Not the opposite of isFull, which ignores closed seats. With 8 seats, 5 users and 3 closed,
    // 5 + 3 is not below 8, so no seat is free, yet isFull is false as well.
    const closed = this.info?.seat_info.filter(({ is_close }) => is_close).length ?? 0
    return !!this.info && this.users.size + closed < this.seatCount
  }

  /** The others still play the room's battle. */
  get isPlaying(): boolean {
    return [...this.users.values()].some(({ user_info }) => user_info?.is_playing)
  }

  // Coming, going, changing

  onNotifyTalbeJoin({ table_id, user_info }: Pick<cmsg.CNotifyTableOtherJoin, 'table_id' | 'user_info'>): void {
    // A client without a table takes the id from the notice and so passes the next check. At table
    // 3 a notice for table 9 is ignored, while one with id 0 is taken as meant for the current
    // table.
    this.tableId ||= table_id
    if (table_id && table_id !== this.tableId) return
    if (user_info) this.joinUser(user_info)
  }

  joinUser(user: TableUser): void {
    const list = this.info?.user_info
    // Before the table's data have come there is no list to keep in step with the map, so the join
    // is dropped.
    if (!list) return
    this.users.set(idOf(user), user)
    const held = list.findIndex(one => idOf(one) === idOf(user))
    // Somebody already listed is replaced in place; a newcomer goes in at the index of his seat.
    // splice appends when that lies past the end: seat 5 in a list of two lands at index 2. So an
    // index in the list is not a seat number.
    if (held < 0) list.splice(user.seat, 0, user)
    else list[held] = user
  }

  onRespCreateTable({ error_code, table_id, game_mode }: cmsg.CRespTableCreate): void {
    if (error_code) return
    this.tableId = table_id
    this.gameMode = game_mode
  }

  /**
   * Notices about other tables are ignored. When somebody else goes, the readiness is judged anew,
   * since the table may now have too few players to start.
   */
  onNotifyTableLeave(notice: cmsg.CNotifyTableLeave): void {
    if (notice.table_id !== this.tableId) return
    if (notice.leave_user_id === GameCore.myUserData.userId) this.leaveMyself(notice)
    else {
      this.leave(notice.leave_user_id)
      this.releaseHost()
    }
    // Emitted after the state has changed, so listeners find the person already gone.
    GameCore.emit(GameCore.NOTIFY_CURRENT_TABLE_LEAVE)
  }

  private leaveMyself({ why, mode_id, is_match_table }: cmsg.CNotifyTableLeave): void {
    const isChallenge = ModeDataMgr.getModeByid(mode_id)?.RuleType === GameRuleType.GRTBeginnerChallenge
    // The trial of a design leads back to the workshop, and that to no match.
    const isTrial = !!this.lastGameData?.designId
    // These flags come from the notice and lastGameData. The mode is kept for the next match only
    // after the guide, and not after the trial of a design.
    if (UserDataMgr.guideData.isFinishAll && !isTrial && (is_match_table || isChallenge))
      GameCore.lastMatchModeId = mode_id
    // Handed over before any change of scene begins, because the text is meant for the scene the
    // player arrives in.
    if (sentAway[why]) GameCore.tellOnArrival(sentAway[why])
    if (GameCore.isInGame) {
      // Must come before clear: the way out depends on the rule type of gameMode, and clear sets
      // that to 0.
      this.leaveBattle()
      this.clear()
      return
    }
    // The player gives up his seat but stays at the table to watch, so nothing is cleared and
    // TABLE_LEFT carries true.
    if (why === LEAVE_TABLE_REASON_SPECTATE) {
      GameCore.emit(GameCore.TABLE_LEFT, true)
      GameCore.emit(GameCore.UPDATA_TABLE_VIEW)
      return
    }
    this.clear()
    GameCore.emit(GameCore.TABLE_LEFT, false)
    GameCore.emit(GameCore.UPDATE_TABLE_DATA)
  }

  private leaveBattle(): void {
    if (this.lastGameData?.designId) GameCore.gotoWorkShop()
    else if (TableDataMgr.isWSQZ) GameCore.gotoAdventure()
    else GameCore.gotoLobby()
  }

  leave(userId: number): void {
    // Read before the removal, because the event at the end still needs his seat. An unknown id
    // ends here without an event.
    const user = this.getTableUserInfo(userId)
    if (!user) return
    this.users.delete(userId)
    if (this.info) this.info.user_info = this.info.user_info.filter(one => idOf(one) !== userId)
    GameCore.emit(GameCore.UPDATE_TABLE_LEAVE, user.seat)
  }

  onNotifyTableReady({ info }: cmsg.CNotifyTableReady): void {
    if (!this.info) return
    // Users who are not at the table are skipped; the others are changed in place, which the list
    // shares.
    for (const { user_id, is_ready } of info) {
      const user = this.getTableUserInfo(user_id)
      if (user) user.is_ready = is_ready
    }
    this.releaseHost()
  }

  /** Somebody is missing again, or not ready after all. */
  private releaseHost(): void {
    if (!this.getIsAllReady()) this.startBy = 0
  }

  /**
   * Only somebody who sits at the table can become host; any other id leaves the present host.
   */
  onNotifyTableHost({ host_user_id }: cmsg.CNotifyTableHost): void {
    if (this.info && this.users.has(host_user_id)) this.info.host_user_id = host_user_id
  }

  /**
   * A wait_type above 0 ends the wait. Otherwise a wait_time of 30 sets the end 30,000 ms after
   * the page's clock, and with both at 0 nothing changes.
   */
  onWaitForHost({ wait_type, wait_time }: cmsg.CNotifyWaitHostStartGame): void {
    if (wait_type > 0) this.startBy = 0
    else if (wait_time > 0) this.startBy = performance.now() + wait_time * 1000
  }

  onNotifyTableSetting({ setting }: cmsg.CNotifyTableSetting): void {
    if (!this.info) return
    this.info.setting = setting
    this.roomPassword = setting?.pw ?? ''
  }

  onNotifyLockSeat({ seat_pos, is_close }: cmsg.CNotifyTableSeatStatus): void {
    // Without table data seats is undefined, and both ways below do nothing.
    const seats = this.info?.seat_info
    const seat = seats?.find(({ seat }) => seat === seat_pos)
    if (seat) seat.is_close = is_close
    // Of an open seat the server may never have told.
    else if (seat_pos <= (TableDataMgr.gameModeData?.MaxPlayerCount ?? 0)) {
      seats?.push(new cmsg.CNotifyTableInfo.SeatInfo({ seat: seat_pos, is_close }))
    }
  }

  updateTableUserInfo({ info }: cmsg.CNotifyTableUserBaseInfo): void {
    const user = info && this.getTableUserInfo(info.user_id)
    // Only the personal data are exchanged; seat and readiness stay as they were.
    if (user) user.user_info = info
  }

  // Watching

  getSpectatorInfo(userId: number): Spectator | null {
    return this.spectatorList.find(({ user_id }) => user_id === userId) ?? null
  }

  addSpectator(spectator: Spectator): void {
    // A spectator already listed is neither added twice nor announced again.
    if (this.getSpectatorInfo(spectator.user_id)) return
    this.spectatorList.push(spectator)
    GameCore.emit(GameCore.UPDATE_SPECTTORLIST, spectator.user_id, true)
  }

  deleteSpectator(userId: number): void {
    if (!this.getSpectatorInfo(userId)) return
    this.spectatorList = this.spectatorList.filter(({ user_id }) => user_id !== userId)
    GameCore.emit(GameCore.UPDATE_SPECTTORLIST, userId, false)
  }

  get spectatorTargetUserId(): number {
    return this.spectatorTarget?.user_id ?? 0
  }

  get spectatorTargetId(): number {
    return this.spectatorTargetUserId
  }

  static get isSpectator(): boolean {
    const { spectatorInfo } = TableDataMgr.instance
    return !!spectatorInfo && spectatorInfo.user_id === GameCore.myUserData.userId
  }

  static get selfIsJudge(): boolean {
    // isSpectator is tested first, so spectatorInfo is not null when it is read.
    return TableDataMgr.isSpectator && TableDataMgr.instance.spectatorInfo!.is_judge
  }

  /** The hand cards of the one he watches stay hidden. */
  static get isSpectatorNoCard(): boolean {
    const { spectatorTarget } = TableDataMgr.instance
    return TableDataMgr.isSpectator && spectatorTarget?.spectate_type === gamedef.SpectateType.SPECTATE_TYPE_BASIC
  }

  // What is played

  static get gameModeData(): ModeConfRow | undefined {
    return ModeDataMgr.getModeByid(TableDataMgr.instance.gameMode)
  }

  /**
   * False for every rule when the mode is unknown, so the getters built on it need no check of
   * their own.
   */
  private static plays(...rules: gameconf.GameRuleType[]): boolean {
    const mode = TableDataMgr.gameModeData
    return !!mode && rules.includes(mode.RuleType)
  }

  /**
   * The large scene serves modes for more than two players and two rule types whatever their size.
   * A mode without a row falls to 'battlescene1v1'.
   */
  get modeSceneName(): string {
    const isLarge =
      (TableDataMgr.gameModeData?.MaxPlayerCount ?? 0) > 2 ||
      TableDataMgr.plays(GameRuleType.GRTOGExpel, GameRuleType.GRTBeginnerChallenge)
    return isLarge ? 'battlescenemultiplayer' : 'battlescene1v1'
  }

  /** The first opponent is no player, and wears this hero's head. */
  static readonly teacherHero = 100002
  static get isTimingGuideMode(): boolean {
    return !!TableDataMgr.gameModeData?.IsTimingGuide
  }

  static get isGuideMode(): boolean {
    return TableDataMgr.instance.gameMode === ModeDataMgr.GUIDE_MODE
  }

  static get isCaiquan(): boolean {
    return TableDataMgr.plays(GameRuleType.GRTRPS1v1)
  }

  static get is1v1(): boolean {
    return TableDataMgr.plays(GameRuleType.GRT1v1)
  }

  static get is1v1All(): boolean {
    return TableDataMgr.plays(GameRuleType.GRT1v1, GameRuleType.GRTBON1v1)
  }

  static get isBest1V1(): boolean {
    return TableDataMgr.plays(GameRuleType.GRTBON1v1)
  }

  /**
   * True for the plain rule, and for a challenge whose stage names 2v2 as its second rule; there
   * the stage decides, not the mode.
   */
  static get is2v2(): boolean {
    if (TableDataMgr.plays(GameRuleType.GRT2v2)) return true
    const stage = ModeDataMgr.getChallengeStageData(TableDataMgr.instance.tableInfo?.stage_id ?? 0)
    return TableDataMgr.plays(GameRuleType.GRTBeginnerChallenge) && stage?.SecRuleType === GameRuleType.GRT2v2
  }

  static get is2v2normal(): boolean {
    return TableDataMgr.plays(GameRuleType.GRT2v2) && !TableDataMgr.gameModeData?.LadderType
  }

  static get isBattleBoss(): boolean {
    return TableDataMgr.plays(GameRuleType.GRTFactionBattle)
  }

  static get isArena(): boolean {
    return !!TableDataMgr.gameModeData?.ArenaType
  }

  static get isWSQZ(): boolean {
    return TableDataMgr.plays(GameRuleType.GRTOGExpel)
  }

  static get isZSZB(): boolean {
    return TableDataMgr.plays(GameRuleType.GRTZhuShenZhengBa)
  }
}

// Passed as a function, so each caller gets the answer for the mode of that moment.
connectSession({ isCaiquan: () => TableDataMgr.isCaiquan })
