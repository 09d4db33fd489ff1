/*
 * Holds the logged-in player's data in one shared object: a part for each area, besides counters,
 * shop limits, free recruits and game records. A login's notices go through updateByType, which
 * first drops what a former player left, then gives each data type to its handler in sync, and
 * after the last notice lets finishSync prepare the parts and choose the scene. Later changes come
 * through the update methods, and a tick every second looks at what time alone alters. clear
 * empties the session's data at logout but keeps ownerId, so the same player's return can be told
 * from somebody else's login.
 */
import { WarningEvent } from '#common/enums'
import { GameStyles } from '#common/GameStyles'
import { GuideConf } from '#common/GuideConf'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { LocalDataMgr } from '#common/LocalDataMgr'
import { connectSession } from '#common/session'
import { UserConfMgr } from '#common/UserConfMgr'
import { words_ch } from '#common/words_ch'
import { UserHeroSpiritData } from '#features/adventure/UserHeroSpiritData'
import { UserWSQZData } from '#features/adventure/UserWSQZData'
import { UserGuideData } from '#features/guide/UserGuideData'
import { UserGuildData } from '#features/guild/UserGuildData'
import { UserQuestData } from '#features/quest/UserQuestData'
import { RecruitDataMgr } from '#features/shop/RecruitDataMgr'
import { WorkShopDataMgr } from '#features/workshop/WorkShopDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { GameSettingData } from './data/GameSettingData'
import { UserActivityData } from './data/UserActivityData'
import { UserArenaData } from './data/UserArenaData'
import { UserBattlePassData } from './data/UserBattlePassData'
import { UserBuildCardData } from './data/UserBuildCardData'
import { UserChallengeData } from './data/UserChallengeData'
import { UserCompetitionData } from './data/UserCompetitionData'
import { UserDeckData } from './data/UserDeckData'
import { UserHeroData } from './data/UserHeroData'
import { UserInfoData } from './data/UserInfoData'
import { UserItemData } from './data/UserItemData'
import { UserLadderData } from './data/UserLadderData'
import { UserMailData } from './data/UserMailData'
import { UserSigninData } from './data/UserSigninData'
import { UserSkinData } from './data/UserSkinData'
import { UserTeamData } from './data/UserTeamData'
import { UserTitleData } from './data/UserTitleData'
import { UserVipData } from './data/UserVipData'
import { warnings } from './data/warnings'
import { GameCore } from './GameCore'
import { TableDataMgr } from './TableDataMgr'

const { ItemType, RecruitType } = gameconf
const { UserDataType } = gamedef

type FreeRecruit = cmsg.CNotifyRecruitFreeData.FreeData

/**
 * The most own games that updateGameRecord keeps.
 */
const MOST_RECORDS = 100
const FIRST_ROBOT = 420_000_000

/** Everything that the client knows of the logged-in player, one part for each area. */
export class UserDataMgr {
  private static inst: UserDataMgr | null = null

  /**
   * Made at first use and not while the module loads, because the constructor calls GameCore at
   * once.
   */
  static get instance(): UserDataMgr {
    UserDataMgr.inst ??= new UserDataMgr()
    return UserDataMgr.inst
  }

  /**
   * The parts are made once and emptied in place, not replaced, so a reference to one stays valid
   * from login to login.
   */
  readonly questData = new UserQuestData()
  readonly signinData = new UserSigninData()
  readonly buildCardData = new UserBuildCardData()
  readonly heroData = new UserHeroData()
  readonly skinData = new UserSkinData()
  readonly itemData = new UserItemData()
  readonly deckData = new UserDeckData()
  readonly titleData = new UserTitleData()
  readonly mailData = new UserMailData()
  readonly ladderData = new UserLadderData()
  readonly competitionData = new UserCompetitionData()
  readonly guideData = new UserGuideData()
  readonly settingData = new GameSettingData()
  readonly arenaData = new UserArenaData()
  readonly teamData = new UserTeamData()
  readonly vipData = new UserVipData()
  readonly bpData = new UserBattlePassData()
  readonly wsqzData = new UserWSQZData()
  readonly guildData = new UserGuildData()
  readonly challengeData = new UserChallengeData()
  readonly userInfoData = new UserInfoData()
  readonly spiritData = new UserHeroSpiritData()
  readonly activityData = new UserActivityData()

  /**
   * This and the getters after it are shortcuts to the parts of the one instance; the first use of
   * any of them creates it.
   */
  static get questData(): UserQuestData {
    return UserDataMgr.instance.questData
  }

  static get signinData(): UserSigninData {
    return UserDataMgr.instance.signinData
  }

  static get buildCardData(): UserBuildCardData {
    return UserDataMgr.instance.buildCardData
  }

  static get heroData(): UserHeroData {
    return UserDataMgr.instance.heroData
  }

  static get skinData(): UserSkinData {
    return UserDataMgr.instance.skinData
  }

  static get itemData(): UserItemData {
    return UserDataMgr.instance.itemData
  }

  static get deckData(): UserDeckData {
    return UserDataMgr.instance.deckData
  }

  static get titleData(): UserTitleData {
    return UserDataMgr.instance.titleData
  }

  static get mailData(): UserMailData {
    return UserDataMgr.instance.mailData
  }

  static get ladderData(): UserLadderData {
    return UserDataMgr.instance.ladderData
  }

  static get competitionData(): UserCompetitionData {
    return UserDataMgr.instance.competitionData
  }

  static get settingData(): GameSettingData {
    return UserDataMgr.instance.settingData
  }

  static get arenaData(): UserArenaData {
    return UserDataMgr.instance.arenaData
  }

  static get teamData(): UserTeamData {
    return UserDataMgr.instance.teamData
  }

  static get vipData(): UserVipData {
    return UserDataMgr.instance.vipData
  }

  static get bpData(): UserBattlePassData {
    return UserDataMgr.instance.bpData
  }

  static get wsqzData(): UserWSQZData {
    return UserDataMgr.instance.wsqzData
  }

  static get guildData(): UserGuildData {
    return UserDataMgr.instance.guildData
  }

  static get challengeData(): UserChallengeData {
    return UserDataMgr.instance.challengeData
  }

  static get userInfoData(): UserInfoData {
    return UserDataMgr.instance.userInfoData
  }

  static get spiritData(): UserHeroSpiritData {
    return UserDataMgr.instance.spiritData
  }

  static get activityData(): UserActivityData {
    return UserDataMgr.instance.activityData
  }

  /**
   * Runs once for the one instance, so the logout hook and the tick are registered a single time
   * and outlast every login.
   */
  private constructor() {
    GameCore.clearsAtLogout(this)
    GameCore.everySecond(() => this.onTick())
  }

  // The data of a login

  /** Whose data the parts hold, also while nobody is logged in. */
  private ownerId = 0

  /**
   * One handler for each kind of data a notice can carry, each reading just its own fields. A kind
   * without an entry is skipped, so new data need a handler here to be stored. The arrow functions
   * keep `this` on the manager when updateByType calls them.
   */
  private readonly sync: Partial<Record<gamedef.UserDataType, (notice: cmsg.CNotifyUserData) => void>> = {
    [UserDataType.UDTBaseInfo]: ({ user }) => {
      GameCore.myUserData.baseInfo = user
    },
    [UserDataType.UDTDeck]: ({ deck_data }) => {
      this.deckData.addDecks(deck_data?.decks)
      // A notice without deck data sets the limit to 0.
      this.deckData.maxDeckCount = deck_data?.max_deck_count ?? 0
    },
    [UserDataType.UDTLadder]: ({ ladder_datas }) => this.ladderData.init(ladder_datas),
    [UserDataType.UDTItem]: ({ items }) => {
      for (const item of items) {
        this.itemData.addItem(item)
        if (item.in_use) this.itemData.wear(item)
      }
    },
    [UserDataType.UDTHero]: ({ heros }) => this.heroData.addHeros(heros, true),
    [UserDataType.UDTSkin]: ({ skins }) => this.skinData.addSkins(skins, true),
    [UserDataType.UDTBuildCard]: ({ build_cards }) => this.buildCardData.addBuildcards(build_cards, true),
    [UserDataType.UDTShopItemLimit]: ({ shop_item_limits }) => {
      for (const limit of shop_item_limits) {
        // A limit that has run out is not stored, nor one without data, since the id it is kept
        // under is in there.
        if (limit.data && !this.isOver(limit)) this.shopLimits.set(limit.data.shop_item_id, limit)
      }
    },
    [UserDataType.UDTQuest]: ({ quests }) => {
      for (const quest of quests) {
        // The list and the map receive the same quest object, so a change made through one shows
        // in the other.
        this.questData.quests.push(quest)
        this.questData.questMap.set(quest.quest_id, quest)
        this.questData.initQuestData(quest)
      }
    },
    [UserDataType.UDTRewardedQuest]: ({ rewarded_quests }) => {
      for (const quest of rewarded_quests) {
        this.questData.questRewarded.push(quest)
        this.questData.questRewardedMap.set(quest.quest_id, quest)
      }
    },
    [UserDataType.UDTSignIn]: ({ sign_data }) => {
      // Missing sign-in data count as zero days in a row and no record, instead of keeping older
      // values.
      this.signinData.consecutive_sign_in_days = sign_data?.consecutive_sign_in_days ?? 0
      this.signinData.signData = sign_data?.sign_data ?? null
    },
    [UserDataType.UDTTitle]: ({ title }) => this.titleData.udpateTitle(title, false),
    [UserDataType.UDTGameResultData]: ({ game_result_data }) => {
      GameCore.myUserData.gameResult = game_result_data
    },
    [UserDataType.UDTArena]: ({ arena_data }) => {
      this.arenaData.data = arena_data
    },
    [UserDataType.UDTVip]: ({ vip_info }) => this.vipData.updateVipInfo(vip_info),
    [UserDataType.UDTBattlePass]: ({ battle_pass }) => {
      this.bpData.data = battle_pass
    },
    [UserDataType.UDTOGExpelBaseData]: ({ og_expel_base_data }) => {
      this.wsqzData.baseData = og_expel_base_data
    },
    [UserDataType.UDTOGExpelMap]: ({ og_expel_map_infos }) => {
      // Maps are kept by map_id; one without base data lands under 0. The stories are initialised
      // after the loop, when all maps of the notice are in.
      for (const map of og_expel_map_infos) this.wsqzData.mapInfo.set(map.base_data?.map_id ?? 0, map)
      this.wsqzData.initReadedStory()
    },
    [UserDataType.UDTHeroSpirit]: ({ hero_spirits }) => {
      this.spiritData.spirit = hero_spirits
    },
    [UserDataType.UDTHeroSpiritQuest]: ({ hero_spirit_quest_data }) => {
      this.spiritData.questData = hero_spirit_quest_data
    },
    [UserDataType.UDTHeroSpiritTreasury]: ({ hero_spirit_treasury }) => {
      this.spiritData.treasuryData = hero_spirit_treasury
    },
    [UserDataType.UDTLadderHeroDailyQuest]: ({ ladder_hero_daily_quest_data }) =>
      this.ladderData.setQusetData(ladder_hero_daily_quest_data),
    // Week and month cards share one handler that takes whichever of them the notice holds. When
    // both kinds are listed it runs twice with the same data.
    [UserDataType.UDTWeekCard]: notice => this.takeCards(notice),
    [UserDataType.UDTMonthCard]: notice => this.takeCards(notice),
    // Only the first competition is used; from an empty list init receives undefined.
    [UserDataType.UDTCompetition]: ({ competition_data }) => this.competitionData.init(competition_data[0]),
  }

  private takeCards({ month_card, week_card }: cmsg.CNotifyUserData): void {
    if (month_card) this.activityData.updateMonthInfo(month_card)
    if (week_card) this.activityData.updateWeekInfo(week_card)
  }

  /** The data come in several notices; the last one opens the game. */
  updateByType(notice: cmsg.CNotifyUserData): void {
    // Has to run before the handlers: for a new player it empties parts that they are about to
    // fill. A notice without a user id is taken as meant for the current player.
    this.greet(notice.user?.user_id || GameCore.myUserData.userId)
    for (const type of notice.data_types) this.sync[type]?.(notice)
    if (notice.is_finished) this.finishSync()
  }

  /** A reconnection keeps what the server does not tell again; somebody else must not see it. */
  private greet(userId: number): void {
    // Player 7 coming back as 7 ends here and keeps his data; a login of 99 goes on and drops
    // them.
    if (userId === this.ownerId) return
    this.ownerId = userId
    GameCore.oldLadder = null
    GameCore.myUserData.forgetPlayer()
    TableDataMgr.instance.forgetPlayer()
    const { heroData, ladderData, arenaData, bpData, deckData, mailData, signinData } = this
    for (const part of [heroData, ladderData, arenaData, bpData, deckData, mailData, signinData]) part.forgetPlayer()
    this.guildData.isJoin = false
    // This mark and the next are set back here and not in clear, so a logout and a return of the
    // same player leave them as they are.
    this.lastGameResultProtectMark = 0
    this.newbieTraveMark = 1
  }

  /**
   * Runs after the last notice, because its steps need data that came in different ones, such as
   * the quests, the heroes and the user's level.
   */
  private finishSync(): void {
    this.heroData.checkHeroCollectionQuest()
    this.skinData.checkSkinCollectionQuest()
    this.questData.sordQuests()
    this.settingData.initData()
    // The answer comes in a later message, so the choice of scene below does not wait for the
    // records.
    this.requestGameRecord()
    for (const part of [this.itemData, this.heroData, this.skinData, this.buildCardData, this.spiritData]) {
      part.initNewGet()
    }
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Wegame, 0, true)
    this.vipData.init()
    this.activityData.init()
    const user = GameCore.myUserData.baseInfo
    if (user) this.guideData.initGuide(user.guide_step, user.finished_option_guild_step)
    // Compares with the player's level, so the base data have to be in by now.
    this.initFuncOpenMap()
    GameCore.initOhProducts()
    // After a reconnection the player stays in his scene and only the loading view goes. Otherwise
    // an incomplete profile or an early guide step leads to the guide: if lobbyStartGuideId were
    // 10, step 8 gives 9 and the guide, step 9 gives 10 and the lobby.
    if (WebSocketMgr.instance.IsReconnect) GameCore.hideLoading()
    else if (!user?.complete_info_time || user.guide_step + 1 < GuideConf.lobbyStartGuideId) {
      GameCore.loadScene('guidescene')
    } else {
      GameCore.gotoLobby()
      WorkShopDataMgr.instance.initData()
    }
  }

  /**
   * The free recruits are counted anew here because a refresh time can pass without any notice
   * from the server. The tick also runs while nobody is logged in; then recruitIsFree answers
   * false for lack of base data.
   */
  private onTick(): void {
    this.questData.onTick()
    this.mailData.onTick()
    this.updateFreeRecruit()
  }

  /**
   * Called at logout. ownerId and the announcements already read stay, and the counts of free
   * recruits are left to the next tick, which recounts them and emits a warning if they changed.
   */
  clear(): void {
    this.ladderCancleCount = 0
    this.punishEndTime = 0
    this.shopLimits.clear()
    this.shopRecords.clear()
    this.recruitFreeData = []
    this.myGameRecord = null
    this.heroUses.clear()
    for (const part of [
      this.questData,
      this.itemData,
      this.deckData,
      this.teamData,
      this.titleData,
      this.signinData,
      this.buildCardData,
      this.heroData,
      this.skinData,
      this.mailData,
      this.ladderData,
      this.competitionData,
      this.guideData,
      this.settingData,
      this.vipData,
      this.bpData,
      this.wsqzData,
      this.guildData,
      this.challengeData,
      this.userInfoData,
      this.spiritData,
      this.activityData,
    ]) {
      part.clear()
    }
    this.openFunctions.clear()
    this.lastUpdateExpByGameResult = null
    this.lastGameResultReward = null
    this.counters.clear()
  }

  // Items

  static getItemCount(itemId: number): number {
    const type = ItemDataMgr.getItemDataById(itemId)?.ItemType
    // An item without a row in the tables counts as none.
    if (type === undefined) return 0
    if (type === ItemType.ITOGExpelMapItem) return UserDataMgr.wsqzData.getMapItemCount(itemId)
    if (type !== ItemType.ITCurrency) return UserDataMgr.itemData.getItemCount(itemId)
    // Currencies are kept with the user and not in the bag. Only gold and diamonds are looked up;
    // any other currency item gives 0.
    const { CURTGold, CURTDiamond } = gameconf.CurrencyType
    if (itemId === GameCore.goldID) return GameCore.myUserData.getCurrencyByType(CURTGold)
    return itemId === GameCore.diamonID ? GameCore.myUserData.getCurrencyByType(CURTDiamond) : 0
  }

  /** Whether the player has for good what the item grants. */
  static isOwnItem(itemId: number): boolean {
    // The lists of heroes, skins, cards, spirits and titles are asked by the id of what the item
    // grants, not by the item's own id.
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
        // Types that grant nothing lasting, and unknown items, are not owned, however many the
        // player has.
        return false
    }
  }

  // Red dots

  userDataNeedwarning(kind: WarningEvent, parameter = 0): boolean {
    // A kind without an entry in warnings gives no red dot instead of an error.
    return warnings[kind]?.(parameter) ?? false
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

  /**
   * The first argument is not used: the kind is fixed in the body, and only the ladder type is
   * passed on. The same holds for ladderTaskRewardWarning.
   */
  ladderRankRewardWarning(_kind: WarningEvent, ladderType: number): boolean {
    return this.userDataNeedwarning(WarningEvent.ladderReward, ladderType)
  }

  ladderTaskRewardWarning(_kind: WarningEvent, ladderType: number): boolean {
    return this.userDataNeedwarning(WarningEvent.ladderTask, ladderType)
  }

  // Free recruits

  recruitFreeData: FreeRecruit[] = []
  /** Pools that give a free draw now. */
  freeRecruitCount = 0
  freeSpiritRecruitCount = 0

  getRecruitFreeData(category: number): FreeRecruit | undefined {
    return this.recruitFreeData.find(data => data.category === category)
  }

  /** A category that the server never told about was not used yet. */
  recruitDataIsFree(data: FreeRecruit | null | undefined): boolean {
    // With 1 draw in total, 0 used, a refresh time of 500 and a clock of 1000 the draw is free. It
    // is not once the draw is used, nor in the very second of the refresh time, because the
    // comparison is strict.
    return !data || (data.total_times > data.used_times && data.next_refresh_time < GameCore.serverTimeStamp)
  }

  recruitIsFree(category: number): boolean {
    // Without base data there is no level to compare, and the missing record would otherwise make
    // the category look free.
    if (!GameCore.myUserData.baseInfo) return false
    const free = RecruitDataMgr.getRecruitParam(category, RecruitType.RTFree)
    // A category needs a free variant at all, and the player its level; without a LevelReq it is
    // open from the start.
    if (!free || (free.LevelReq ?? 0) > GameCore.myUserData.level) return false
    return this.recruitDataIsFree(this.getRecruitFreeData(category))
  }

  updateRecruitFreeData({ is_update_all, datas }: cmsg.CNotifyRecruitFreeData): void {
    // A full update replaces the list. Otherwise a known category is overwritten in place, a new
    // one is added, and categories the notice does not name stay.
    if (is_update_all) this.recruitFreeData = datas
    else {
      for (const data of datas) {
        const held = this.getRecruitFreeData(data.category)
        if (held) Object.assign(held, data)
        else this.recruitFreeData.push(data)
      }
    }
    this.updateFreeRecruit()
  }

  private updateFreeRecruit(): void {
    // Runs every second, so a warning goes out only when a count differs from the last one. If one
    // pool becomes free just as another stops being free, the number is the same and nothing is
    // emitted.
    const count = (pools: readonly { Category: number }[]) =>
      pools.filter(pool => this.recruitIsFree(pool.Category)).length
    const free = count(RecruitDataMgr.recruitDatas)
    if (free !== this.freeRecruitCount) {
      // Stored before the warning goes out, so a listener that reads the count gets the new one.
      this.freeRecruitCount = free
      GameCore.emitWarning(WarningEvent.recruit)
    }
    const freeSpirits = count(RecruitDataMgr.recruitSpiritData)
    if (freeSpirits !== this.freeSpiritRecruitCount) {
      this.freeSpiritRecruitCount = freeSpirits
      GameCore.emitWarning(WarningEvent.heroSpiritRecruit)
    }
  }

  // Counters

  private readonly counters = new Map<number, number>()

  getUserCountData(type: gamedef.UserCounterType): number {
    // A counter the server has not told of counts as 0.
    return this.counters.get(type) ?? 0
  }

  setUserCountData(type: number | string, count: number): void {
    // In a Map the text '3' and the number 3 are different keys, so the type is made a number
    // before it is stored.
    this.counters.set(Number(type), count)
  }

  get spiritFreeRecuitCount(): number {
    return this.getUserCountData(gamedef.UserCounterType.UCT_TODAY_FREE_RECRUIT_SPIRIT_USED_TIMES)
  }

  // Shop

  private readonly shopLimits = new Map<number, gamedef.UserShopItemLimitData>()
  private readonly shopRecords = new Map<number, gamedef.ShopItemBuyRecord>()

  /**
   * An end_time of 0 means that the limit does not run out. Any other is over from that very
   * second on.
   */
  private isOver({ end_time }: gamedef.UserShopItemLimitData): boolean {
    return end_time > 0 && end_time <= GameCore.serverTimeStamp
  }

  getBuyCount(shopItemId: number): number {
    const limit = this.shopLimits.get(shopItemId)
    // Checks the time itself instead of relying on shopLimitDataTick, which deletes an entry only
    // after its last second. With end_time and clock both at 1000 the entry is still there but
    // counts as 0 bought.
    return limit && !this.isOver(limit) ? (limit.data?.buy_count ?? 0) : 0
  }

  updateShopLimitData(limit: gamedef.UserShopItemLimitData): void {
    this.shopLimits.set(limit.data?.shop_item_id ?? 0, limit)
    GameCore.emit(GameCore.UPDATE_SHOP_LIMIT_DATA, limit)
  }

  /**
   * Removes limits that have run out. Deleting from a Map during its own loop is allowed in
   * JavaScript, and comparing the sizes gives one event for all removals, or none. That event
   * carries no limit, unlike the one from updateShopLimitData.
   */
  shopLimitDataTick(): void {
    const before = this.shopLimits.size
    for (const [id, { end_time }] of this.shopLimits) {
      if (end_time > 0 && end_time < GameCore.serverTimeStamp) this.shopLimits.delete(id)
    }
    if (this.shopLimits.size < before) GameCore.emit(GameCore.UPDATE_SHOP_LIMIT_DATA)
  }

  getShopItemBuyRecord(shopItemId: number): gamedef.ShopItemBuyRecord | undefined {
    return this.shopRecords.get(shopItemId)
  }

  updateShopItemBuyRecord(records: readonly gamedef.ShopItemBuyRecord[]): void {
    for (const record of records) this.shopRecords.set(record.shop_item_id, record)
    // Emitted once after the loop, so listeners find all the new records in place.
    GameCore.emit(GameCore.UPDATE_SHOP_RECORD_DATA)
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
    // In seconds; it becomes negative once the punishment is over.
    return this.punishEndTime - GameCore.serverTimeStamp
  }

  /** What one more cancel would cost, in seconds. */
  getNextPunishTime(): number {
    const punishments = GameCore.globalData?.MatchCancelPunish ?? []
    const next = this.ladderCancleCount + 1
    const last = punishments.at(-1)
    // The rows have to be in rising order, since the last one serves for everything beyond it.
    // With rows for 1, 2 and 3 cancels costing 10, 30 and 60, one earlier cancel gives 30 and five
    // give 60. A missing table or a gap in it gives 0.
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
    // The listener is in place before the request goes out. onGameRecord takes it off again with
    // the same function and target, so logins do not pile up listeners.
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPUSERGAMERECORD, this.onGameRecord, this)
    WebSocketMgr.instance.ReqSelfGameRecord()
  }

  private onGameRecord({ error_code, game_records }: cmsg.CRespUserGameRecord): void {
    WebSocketMgr.instance.off(ProtoBufId.CMSG_CRESPUSERGAMERECORD, this.onGameRecord, this)
    if (error_code) {
      // After an error the records stay as they were, and NOTIFY_GAMERECORD is not emitted.
      GameCore.addActionInfo(words_ch.UserDataMgr + error_code)
      return
    }
    this.myGameRecord = game_records
    for (const record of game_records) this.addHeroUseCount(record)
    GameCore.emit(GameCore.NOTIFY_GAMERECORD)
  }

  updateGameRecord(records: readonly gamedef.UserGameRecord[]): void {
    // Keeps the newest hundred: 98 held and 5 new make 103, and the first three are cut. Records
    // not yet loaded count as an empty list. The use of heroes is not counted here;
    // addHeroUseCount does that.
    this.myGameRecord = [...(this.myGameRecord ?? []), ...records].slice(-MOST_RECORDS)
  }

  addHeroUseCount(record: gamedef.UserGameRecord | null): void {
    if (!record) return
    // The first game with a hero starts an entry at 0, which the next line raises to 1.
    const use = this.heroUses.get(record.hero_id) ?? { heroId: record.hero_id, useCount: 0 }
    use.useCount++
    this.heroUses.set(record.hero_id, use)
  }

  getOftenUseHero(count: number): { heroId: number; useCount: number }[] {
    // Sorts a copy, so the map keeps its order, and heroes used equally often stay in the order in
    // which they were first counted. The entries returned are the live ones, so a caller must not
    // change them.
    return [...this.heroUses.values()].sort((a, b) => b.useCount - a.useCount).slice(0, count)
  }

  // Features

  /** The lobby clears it once the player has seen the newcomer's journey. */
  newbieTraveMark = 1
  private readonly openFunctions = new Set<number>()

  /**
   * Opens functions up to and including the player's level. It only adds; what is open stays so
   * until clear.
   */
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

  private readonly readAnnounces = new Set(LocalDataMgr.readArrayValue(LocalDataMgr.announce))

  getAnnounceRed(announceId: number): boolean {
    // An unread id gives a red dot only while its announcement is among the current ones, so one
    // that has run out no longer asks for attention.
    return !this.readAnnounces.has(announceId) && GameCore.getAnnounceArr().some(({ id }) => id === announceId)
  }

  get hasUnreadAnnounce(): boolean {
    return GameCore.getAnnounceArr().some(({ id }) => !this.readAnnounces.has(id))
  }

  /**
   * Marks it as read in memory only; saveAnnounceAvatar has to follow to store it and to update
   * the red dot.
   */
  addAnnounce(announceId: number): void {
    this.readAnnounces.add(announceId)
  }

  saveAnnounceAvatar(): void {
    LocalDataMgr.writeArrayValue(LocalDataMgr.announce, [...this.readAnnounces])
    GameCore.emitWarning(WarningEvent.announce)
  }

  // Other players

  static isRobot(userId: number): boolean {
    // Id 0, which stands for a user without data, counts as a robot too. So 419,999,999 is a
    // person and 420,000,000 is not.
    return userId === 0 || userId >= FIRST_ROBOT
  }

  getFriendInfo({ info, mode_id, user_status }: cmsg.CRespUserSimpleInfo): gamedef.FriendUserInfo {
    // When the answer holds no info an empty record takes its place, so the result has default
    // values instead of failing.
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
    // Any value but GTMale gets the second colour, while a missing argument counts as GTMale.
    return gender === gameconf.GenderType.GTMale ? GameStyles.hex_text_gender_1 : GameStyles.hex_text_gender_2
  }

  getUsedHeroInLadder({ used_decks }: gamedef.LadderData): number[] {
    return used_decks.map(deck => deck.hero_id)
  }
}

// Both look the manager up when they are called, so connecting them does not create it while this
// module loads.
connectSession({
  hasHero: id => UserDataMgr.heroData.hasHero(id),
  isOwnSkin: id => UserDataMgr.skinData.isOwnSkin(id),
})
