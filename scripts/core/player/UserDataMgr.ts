import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { WarningEvent } from '#common/GameEnum'
import { GameStyles } from '#common/GameStyles'
import { connectSession } from '#common/session'
import { GuideConf } from '#common/tables/GuideConf'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { words_ch } from '#common/texts/words_ch'
import { features } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { FreeRecruits } from './FreeRecruits'

const { ItemType } = gameconf
const { UserDataType } = gamedef

const maxRecords = 100
const firstRobot = 420_000_000

/** One area of the player's data. */
export interface UserPart {
  /** The login ended. */
  clear?(): void
  /** Somebody else logged in: what a reconnection keeps must go too. */
  forgetPlayer?(): void
  onTick?(): void
}

/** Every part by its name. The feature that keeps a part adds its line to this interface. */
// biome-ignore lint/suspicious/noEmptyInterface: every line is a feature's own
export interface UserParts {}

/** What the client knows of the logged-in player beyond the parts that features keep. */
class PlayerStore extends FreeRecruits {
  private static inst: PlayerStore | null = null

  static get instance(): PlayerStore & UserParts {
    PlayerStore.inst ??= new PlayerStore()
    return PlayerStore.inst as PlayerStore & UserParts
  }

  private readonly parts: UserPart[] = []

  /** From now on the parts answer under their names, here and on the instance. */
  static addParts(parts: Partial<UserParts>): void {
    const store = PlayerStore.instance
    store.parts.push(...(Object.values(parts) as UserPart[]))
    Object.assign(PlayerStore, parts)
    Object.assign(store, parts)
  }

  private constructor() {
    super()
    GameCore.clearsAtLogout(this)
    GameCore.everySecond(() => this.onTick())
  }

  // The data of a login

  /** Whose data the parts hold, also while nobody is logged in. */
  private ownerId = 0

  /** The data come in several notices; the last one opens the game. */
  updateByType(notice: cmsg.CNotifyUserData): void {
    this.greet(notice.user?.user_id || GameCore.myUserData.userId)
    for (const type of notice.data_types) {
      if (type === UserDataType.UDTBaseInfo) GameCore.myUserData.baseInfo = notice.user
      if (type === UserDataType.UDTGameResultData) GameCore.myUserData.gameResult = notice.game_result_data
      for (const { sync } of features) sync?.[type]?.(notice)
    }
    if (notice.is_finished) this.finishSync()
  }

  /** A reconnection keeps what the server does not tell again; somebody else must not see it. */
  private greet(userId: number): void {
    if (userId === this.ownerId) return
    this.ownerId = userId
    GameCore.myUserData.forgetPlayer()
    GameCore.forgetPlayer()
    for (const part of this.parts) part.forgetPlayer?.()
    this.lastGameResultProtectMark = 0
    this.newbieTraveMark = 1
  }

  private finishSync(): void {
    this.requestGameRecord()
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Wegame, 0, true)
    for (const feature of features) feature.ready?.()
    this.initFuncOpenMap()
    GameCore.initOhProducts()
    const user = GameCore.myUserData.baseInfo
    if (WebSocketMgr.instance.IsReconnect) {
      GameCore.hideLoading()
      this.tellAnew()
    } else if (!user?.complete_info_time || user.guide_step + 1 < GuideConf.lobbyStartGuideId) {
      GameCore.loadScene('guidescene')
    } else GameCore.gotoLobby()
  }

  /** Much may have happened while the connection was lost, and the views are still there. */
  private tellAnew(): void {
    GameCore.emitUserInfo()
    const { level } = GameCore.myUserData
    GameCore.emit(GameCore.NOTIFY_UPDATE_EXP, level, level)
    // Parts of windows follow these alone, and hear nothing of a reconnection.
    const missed = [
      GameCore.UPDATE_ITEM,
      GameCore.NOTIFY_UPDATEVIPEXP,
      GameCore.NOTIFY_UPDATEHERO,
      GameCore.NOTIFY_UPDATESKIN,
      GameCore.NOTIFY_UPDATEBUILDCARD,
      GameCore.NOTIFY_LADDER_UPDATE,
      GameCore.ARENA_DATA,
      GameCore.UPDATE_SHOP_RECORD_DATA,
    ] as const
    for (const news of missed) GameCore.emit(news)
    for (const dot of Object.values(WarningEvent)) if (typeof dot === 'number') GameCore.emitWarning(dot)
  }

  /** A second has passed. */
  onTick(): void {
    for (const part of this.parts) part.onTick?.()
    this.shopLimitDataTick()
    this.updateFreeRecruit()
  }

  override clear(): void {
    super.clear()
    this.ladderCancleCount = 0
    this.punishEndTime = 0
    this.myGameRecord = null
    this.heroUses.clear()
    for (const part of this.parts) part.clear?.()
    this.openFunctions.clear()
    this.lastUpdateExpByGameResult = null
    this.lastGameResultReward = null
    this.counters.clear()
  }

  // Items

  static getItemCount(itemId: number): number {
    const type = ItemDataMgr.getItemDataById(itemId)?.ItemType
    if (type === undefined) return 0
    if (type === ItemType.ITOGExpelMapItem) return UserDataMgr.wsqzData.getMapItemCount(itemId)
    if (type !== ItemType.ITCurrency) return UserDataMgr.itemData.getItemCount(itemId)
    const { CURTGold, CURTDiamond } = gameconf.CurrencyType
    if (itemId === GameCore.goldID) return GameCore.myUserData.getCurrencyByType(CURTGold)
    return itemId === GameCore.diamonID ? GameCore.myUserData.getCurrencyByType(CURTDiamond) : 0
  }

  /** Whether the player has for good what the item grants. */
  static isOwnItem(itemId: number): boolean {
    const effect = ItemDataMgr.getItemEffectId(itemId)
    switch (ItemDataMgr.getItemDataById(itemId)?.ItemType) {
      case ItemType.ITCardBuild:
        return UserDataMgr.buildCardData.hasCard(effect, true)
      case ItemType.ITCardHero:
        return UserDataMgr.heroData.hasHero(effect)
      case ItemType.ITSkinHero:
        return UserDataMgr.skinData.hasSkin(effect)
      case ItemType.ITHeroSpirit:
        return UserDataMgr.spiritData.getSpiritNumById(effect) > 0
      case ItemType.ITTitle:
        return UserDataMgr.titleData.hasTitle(effect, true)
      default:
        return false
    }
  }

  // Red dots

  userDataNeedwarning(kind: WarningEvent, parameter = 0): boolean {
    return features.some(({ warnings }) => warnings?.[kind]?.(parameter)) || (ownWarnings[kind]?.() ?? false)
  }

  actWeekRewardWarning(): boolean {
    return this.userDataNeedwarning(WarningEvent.actWeekCard)
  }

  actMonthRewardWarning(): boolean {
    return this.userDataNeedwarning(WarningEvent.actMonthCard)
  }

  shopSignReward(): boolean {
    return this.userDataNeedwarning(WarningEvent.shopDailySign)
  }

  ladderRankRewardWarning(_kind: WarningEvent, ladderType: number): boolean {
    return this.userDataNeedwarning(WarningEvent.ladderReward, ladderType)
  }

  ladderTaskRewardWarning(_kind: WarningEvent, ladderType: number): boolean {
    return this.userDataNeedwarning(WarningEvent.ladderTask, ladderType)
  }

  // Counters

  private readonly counters = new Map<number, number>()

  getUserCountData(type: gamedef.UserCounterType): number {
    return this.counters.get(type) ?? 0
  }

  setUserCountData(type: number | string, count: number): void {
    this.counters.set(Number(type), count)
  }

  /** Spirits called for nothing today. */
  get spiritFreeRecuitCount(): number {
    return this.getUserCountData(gamedef.UserCounterType.UCT_TODAY_FREE_RECRUIT_SPIRIT_USED_TIMES)
  }

  // Punishment for cancelled matches

  ladderCancleCount = 0
  punishEndTime = 0

  updatePunishData(cancelCount: number, endTime: number): void {
    this.ladderCancleCount = cancelCount
    this.punishEndTime = endTime
    GameCore.emit(GameCore.NOTIFY_PUNISH_DATA)
  }

  get punishRemain(): number {
    return this.punishEndTime - GameCore.serverTimeStamp
  }

  /** What one more cancel would cost, in seconds. */
  getNextPunishTime(): number {
    const punishments = GameCore.globalData.MatchCancelPunish
    const next = this.ladderCancleCount + 1
    const last = punishments.at(-1)
    const row = last && next > last.CancelTimes ? last : punishments.find(one => one.CancelTimes === next)
    return row?.Time ?? 0
  }

  // Own games

  /** Oldest first; null until they are loaded. */
  myGameRecord: gamedef.UserGameRecord[] | null = null
  private readonly heroUses = new Map<number, { heroId: number; useCount: number }>()
  lastUpdateExpByGameResult: cmsg.CNotifyUpdateExp | null = null
  lastGameResultReward: cmsg.CNotifyUserPersonalGameReward | null = null
  lastGameResultProtectMark = 0

  private requestGameRecord(): void {
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPUSERGAMERECORD, this.onGameRecord, this)
    WebSocketMgr.instance.ReqSelfGameRecord()
  }

  private onGameRecord({ error_code, game_records }: cmsg.CRespUserGameRecord): void {
    WebSocketMgr.instance.off(ProtoBufId.CMSG_CRESPUSERGAMERECORD, this.onGameRecord, this)
    if (error_code) {
      GameCore.addActionInfo(words_ch.UserDataMgr + error_code)
      return
    }
    this.myGameRecord = game_records
    for (const record of game_records) this.addHeroUseCount(record)
    GameCore.emit(GameCore.NOTIFY_GAMERECORD)
  }

  updateGameRecord(records: readonly gamedef.UserGameRecord[]): void {
    this.myGameRecord = [...(this.myGameRecord ?? []), ...records].slice(-maxRecords)
  }

  addHeroUseCount(record: gamedef.UserGameRecord | null): void {
    if (!record) return
    // A series has a hero for each of its games.
    for (const { hero_id } of [record, ...record.b1v1_record]) {
      if (!hero_id) continue
      const use = this.heroUses.get(hero_id) ?? { heroId: hero_id, useCount: 0 }
      use.useCount++
      this.heroUses.set(hero_id, use)
    }
  }

  getOftenUseHero(count: number): { heroId: number; useCount: number }[] {
    return [...this.heroUses.values()].sort((a, b) => b.useCount - a.useCount).slice(0, count)
  }

  // Features

  /** The lobby clears it once the player has seen the newcomer's journey. */
  newbieTraveMark = 1
  private readonly openFunctions = new Set<number>()

  initFuncOpenMap(): void {
    for (const id of UserConfMgr.getFuncIds()) {
      if (UserConfMgr.getFunctionOpenLevel(id) <= GameCore.myUserData.level) this.openFuncByType(id)
    }
  }

  openFuncByType(functionId: number): void {
    this.openFunctions.add(functionId)
  }

  checkIsFunctionOpen(functionId: number): boolean {
    return this.openFunctions.has(functionId)
  }

  // Announcements. All players of the device share what was read

  private readonly readAnnounces = new Set(LocalDataMgr.readArrayValueSystem(LocalDataMgr.announce))

  getAnnounceRed(announceId: number): boolean {
    return !this.readAnnounces.has(announceId) && GameCore.getAnnounceArr().some(({ id }) => id === announceId)
  }

  get hasUnreadAnnounce(): boolean {
    return GameCore.getAnnounceArr().some(({ id }) => !this.readAnnounces.has(id))
  }

  addAnnounce(announceId: number): void {
    this.readAnnounces.add(announceId)
  }

  saveAnnounceAvatar(): void {
    LocalDataMgr.writeArrayValueSystem(LocalDataMgr.announce, [...this.readAnnounces])
    GameCore.emitWarning(WarningEvent.announce)
  }

  // Other players

  static isRobot(userId: number): boolean {
    return userId === 0 || userId >= firstRobot
  }

  getFriendInfo({ info, mode_id, user_status }: cmsg.CRespUserSimpleInfo): gamedef.FriendUserInfo {
    const { avatar_data, gender, last_offline_time, level, nickname, show_title, ladder_info } =
      info ?? new gamedef.UserSimpleInfo()
    return new gamedef.FriendUserInfo({
      avatar_data,
      gender,
      last_offline_time,
      level,
      nickname,
      show_title,
      ladder_info,
      mode_id,
      user_status,
    })
  }

  getUserNameColor(gender: gameconf.GenderType = gameconf.GenderType.GTMale): string {
    return gender === gameconf.GenderType.GTMale ? GameStyles.hex_text_gender_1 : GameStyles.hex_text_gender_2
  }

  getUsedHeroInLadder({ used_decks }: gamedef.LadderData): number[] {
    return used_decks.map(deck => deck.hero_id)
  }
}

/** Everything that the client knows of the logged-in player; each part under its name. */
export const UserDataMgr = PlayerStore as typeof PlayerStore & UserParts

/** Red dots that belong to no feature. */
const ownWarnings: Partial<Record<WarningEvent, () => boolean>> = {
  [WarningEvent.announce]: () => UserDataMgr.instance.hasUnreadAnnounce,
}

connectSession({
  hasHero: id => UserDataMgr.heroData.hasHero(id),
  isOwnSkin: id => UserDataMgr.skinData.isOwnSkin(id),
})
