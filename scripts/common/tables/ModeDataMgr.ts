/*
 * Answers what a mode is, whether it can be played now, and which ladder, arena or tournament data
 * goes with it. init copies the mode table into maps by id and must run once the table is loaded;
 * the boss groups are filled by a separate call. Lists such as seasons and arenas are instead read
 * from the loaded table each time, so after a table is replaced they are new at once while the
 * maps wait for the next init. Questions about time and level go to the session, whose clock
 * counts in seconds. Several lookups rely on the order of rows in the table.
 */
import { ChannelType, ModeFilterType } from '#common/GameEnum'
import { session } from '#common/session'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { gameconf, gamedef } from '#schema/messages'
import { append, groupBy, indexBy } from './indexing'
import { JsonUtil } from './JsonUtil'
import type {
  ArenaConfRow,
  ArenaRewardConfRow,
  BeginnerChallengeStageConfRow,
  CompetitionConfRow,
  CompetitionPrizeRow,
  LadderScoreConfRow,
  LadderSeasonConfRow,
  LadderSeasonRewardConfRow,
  ModeCardBookRow,
  ModeConfRow,
  RankingRewardConfRow,
} from './rows'

const { GameRuleType, LadderType } = gameconf

/** From which rank on a player may keep how many decks for a ladder. */
export class LadderDeckNeedData {
  /**
   * The largest count found at any rank of this ladder; 0 before the first is added.
   */
  maxDeckCount = 0
  /**
   * From a number of decks to the first rank that allows it, for example 5 to 7.
   */
  readonly CountNeedRankMap = new Map<number, number>()

  constructor(readonly ladderType: number) {}
}

/** A background of battles that the settings offer. */
export interface BattleBackground {
  id: number
  bgName: string
  sortIndex: number
  /** Only this channel sees it. */
  platform?: ChannelType
  /** Only players with this kind of login see it. */
  loginType?: number
}

/** Every way of playing, with the seasons, ranks, arenas and tournaments that belong to it. */
export class ModeDataMgr {
  static readonly ConfName = 'mode'
  static readonly MODE_CAIQUAN = 1
  static readonly NORMAL_MODE_1V1 = 3
  static readonly LADDER_MODE_2V2 = 6
  static readonly NORMAL_MODE_2V2 = 7
  static readonly GUIDE_MODE = 14
  /** Opening time of modes that were always there. */
  static readonly SINCE_EVER = '2000-01-01 01:01:01'

  static readonly mode_battle_bg: BattleBackground[] = [
    { id: 0, bgName: words_ch.battle_bg_default, sortIndex: 0 },
    { id: 21, bgName: words_ch.battle_bg_china, sortIndex: 1 },
    { id: 19, bgName: words_ch.battle_bg_wegame, sortIndex: 2, platform: ChannelType.wegame },
    { id: 20, bgName: words_ch.battle_bg_haoyou, sortIndex: 4, platform: ChannelType.haoyou },
    { id: 22, bgName: words_ch.battle_bg_taptap, sortIndex: 5, loginType: gamedef.AccountLoginType.ALT_TAP_TAP },
  ]

  static modes = new Map<number, ModeConfRow>()
  /**
   * Keyed by Rank, while the lookup by stars goes through the rows in order.
   */
  static ladderScoreMap = new Map<number, LadderScoreConfRow>()
  static needDeckCountMap = new Map<number, LadderDeckNeedData>()
  /**
   * Keyed by SeasonId alone, so one list can hold rewards of several ladder types; getLadderReward
   * separates them.
   */
  static ladderReward = new Map<number, LadderSeasonRewardConfRow[]>()
  static maxMainRank = 0
  static modeCardBook = new Map<number, ModeCardBookRow>()
  static competitionMap = new Map<number, CompetitionConfRow>()
  static competitionPrizeMap = new Map<number, CompetitionPrizeRow>()
  /**
   * Rows that share an Id form one group of rewards.
   */
  static rankRewards = new Map<number, RankingRewardConfRow[]>()
  /**
   * Hero ids by boss group. Stays empty until setModeBossCard is called.
   */
  static bossIdGroup = new Map<number, number[]>()

  /**
   * Undefined until the table has been loaded, so every reader needs a fallback.
   */
  private static get table() {
    return JsonUtil.get(ModeDataMgr.ConfName)
  }

  static init(): void {
    const { table } = ModeDataMgr
    ModeDataMgr.modes = indexBy(table?.ModeConf, row => row.ModeId)
    ModeDataMgr.ladderScoreMap = indexBy(table?.LadderScoreConf, row => row.Rank)
    // Must be a new map: allowDecks keeps the ranks it finds, and those from an earlier init would
    // outlive the new table.
    ModeDataMgr.needDeckCountMap = new Map()
    for (const { Rank, NeedDeckCount } of table?.LadderScoreConf ?? []) {
      for (const { LadderType: type, Count } of NeedDeckCount ?? []) ModeDataMgr.allowDecks(type, Count, Rank)
    }
    ModeDataMgr.ladderReward = groupBy(table?.LadderSeasonRewardConf, row => row.SeasonId)
    // Takes the last row for the highest, so the scores must be listed from low to high. With 21
    // ranks in groups of four, the last has MainRank 6.
    ModeDataMgr.maxMainRank = table?.LadderScoreConf.at(-1)?.MainRank ?? 0
    ModeDataMgr.modeCardBook = indexBy(table?.ModeCardBook, row => row.ModeId)
    ModeDataMgr.competitionMap = indexBy(table?.CompetitionConf, row => row.Id)
    ModeDataMgr.competitionPrizeMap = indexBy(table?.CompetitionPrize, row => row.Id)
    ModeDataMgr.rankRewards = groupBy(table?.RankingRewardConf, row => row.Id)
  }

  /**
   * Notes that a rank allows this many decks. Called row by row from the lowest rank up.
   */
  private static allowDecks(ladderType: number, deckCount: number, rank: number): void {
    const need = ModeDataMgr.needDeckCountMap.get(ladderType) ?? new LadderDeckNeedData(ladderType)
    ModeDataMgr.needDeckCountMap.set(ladderType, need)
    // Only the first rank with a count is kept. If ranks 1 to 6 all allow 4 decks, the entry stays
    // 4 to 1; in falling order it would wrongly end up at 6.
    if (!need.CountNeedRankMap.has(deckCount)) need.CountNeedRankMap.set(deckCount, rank)
    need.maxDeckCount = Math.max(need.maxDeckCount, deckCount)
  }

  /**
   * Uses only the first row of FactionBattleConf. The new map keeps a second call from listing
   * each hero twice.
   */
  static setModeBossCard(): void {
    ModeDataMgr.bossIdGroup = new Map()
    for (const { GroupId, HeroId } of ModeDataMgr.table?.FactionBattleConf?.[0]?.Boss ?? []) {
      append(ModeDataMgr.bossIdGroup, GroupId, HeroId)
    }
  }

  // Modes

  static getModeByid(modeId: number): ModeConfRow | undefined {
    return ModeDataMgr.modes.get(modeId)
  }

  /** The level at which the mode opens to somebody who has not reached it yet, otherwise 0. */
  static missingLevel(modeId: number, level: number): number {
    // A player of level 5 gets 6 for a mode that needs 6, and 0 once level 6 is reached. An
    // unknown mode also gives 0, so this does not tell whether the mode exists.
    const needed = ModeDataMgr.getModeByid(modeId)?.LevelReq ?? 0
    return level < needed ? needed : 0
  }

  static get Modes(): ModeConfRow[] {
    return ModeDataMgr.table?.ModeConf ?? []
  }

  static getModeIdsByFilter(filter: ModeFilterType): number[] {
    return ModeDataMgr.Modes.filter(row => row.ClientFilterType === filter).map(row => row.ModeId)
  }

  static get1v1NormalModeId(): number | undefined {
    // The first mode in table order with that filter which is 1v1 and no ladder; undefined if
    // there is none. Handing over is1v1Normal bare works because these static methods name the
    // class instead of this.
    return ModeDataMgr.getModeIdsByFilter(ModeFilterType.COMMMON).find(ModeDataMgr.is1v1Normal)
  }

  private static hasRule(modeId: number, ...rules: number[]): boolean {
    // An unknown mode is compared as -1 and not as 0, so that it cannot pass for a rule numbered
    // 0.
    return rules.includes(ModeDataMgr.modes.get(modeId)?.RuleType ?? -1)
  }

  static isCaiquan(modeId: number): boolean {
    return ModeDataMgr.hasRule(modeId, GameRuleType.GRTRPS1v1)
  }

  static is2v2(modeId: number): boolean {
    return ModeDataMgr.hasRule(modeId, GameRuleType.GRT2v2)
  }

  static isFactionBattle(modeId: number): boolean {
    return ModeDataMgr.hasRule(modeId, GameRuleType.GRTFactionBattle)
  }

  static isBattleBoss(modeId: number): boolean {
    return ModeDataMgr.isFactionBattle(modeId)
  }

  static is1v1(modeId: number): boolean {
    return ModeDataMgr.hasRule(modeId, GameRuleType.GRT1v1)
  }

  static isZSZB(modeId: number): boolean {
    return ModeDataMgr.hasRule(modeId, GameRuleType.GRTZhuShenZhengBa)
  }

  static isBest1V1(modeId: number): boolean {
    return ModeDataMgr.hasRule(modeId, GameRuleType.GRTBON1v1)
  }

  static is1v1Normal(modeId: number): boolean {
    // A ladder mode can have the same RuleType as a normal one; only its LadderType tells them
    // apart.
    return ModeDataMgr.is1v1(modeId) && !ModeDataMgr.isLadder(modeId)
  }

  static is2v2Normal(modeId: number): boolean {
    return ModeDataMgr.is2v2(modeId) && !ModeDataMgr.isLadder(modeId)
  }

  static isNormal(modeId: number): boolean {
    return ModeDataMgr.is1v1Normal(modeId) || ModeDataMgr.is2v2Normal(modeId)
  }

  static getLadderTypeByMode(modeId: number): number {
    // 0 stands for no ladder, also when the mode is unknown; isLadder builds on this.
    return ModeDataMgr.modes.get(modeId)?.LadderType ?? 0
  }

  static isLadder(modeId: number): boolean {
    return ModeDataMgr.getLadderTypeByMode(modeId) > 0
  }

  static isLadder1v1(modeId: number): boolean {
    return ModeDataMgr.getLadderTypeByMode(modeId) === LadderType.LT1V1
  }

  static isLadder2v2(modeId: number): boolean {
    return ModeDataMgr.getLadderTypeByMode(modeId) === LadderType.LT2V2
  }

  static isArena(modeId: number): boolean {
    return !!ModeDataMgr.modes.get(modeId)?.ArenaType
  }

  /** A mode without dates is always open; its row then keeps the far dates, which views show. */
  static modeIsOpen(modeId: number, checkLevel = true): boolean {
    const mode = ModeDataMgr.modes.get(modeId)
    if (!mode) return false
    // Fills an empty text as well as a missing one. It changes the stored row, so a row shows
    // these dates only after the first check.
    mode.OpenTime ||= ModeDataMgr.SINCE_EVER
    mode.CloseTime ||= '2999-01-01 00:01:01'
    // Dates come first and hold for everybody; the level counts only if the caller wants it. Pass
    // false to learn whether a mode is running at all.
    if (!DateUtils.isValidDate(mode.OpenTime, mode.CloseTime, session.now())) return false
    return !checkLevel || session.level() >= (mode.LevelReq ?? 0)
  }

  /** The host may choose only where both options are there. */
  static modeCanSetSpectator(modeId: number): boolean {
    return ModeDataMgr.modes.get(modeId)?.SpectateOption?.length === 2
  }

  static getModeCardData(modeId: number): ModeCardBookRow | undefined {
    return ModeDataMgr.modeCardBook.get(modeId)
  }

  // Ladder

  static get LadderScores(): LadderScoreConfRow[] {
    return ModeDataMgr.table?.LadderScoreConf ?? []
  }

  static get LadderSeasons(): LadderSeasonConfRow[] {
    return ModeDataMgr.table?.LadderSeasonConf ?? []
  }

  static get LadderSeasonRewards(): LadderSeasonRewardConfRow[] {
    return ModeDataMgr.table?.LadderSeasonRewardConf ?? []
  }

  static getLadderScoreByRank(rank: number): LadderScoreConfRow | undefined {
    return ModeDataMgr.ladderScoreMap.get(rank)
  }

  static getLadderScoreByStar(stars: number): LadderScoreConfRow | undefined {
    const ranks = ModeDataMgr.LadderScores
    // Finds the first rank that asks for more stars than there are; the one before it has been
    // reached. With 5 stars and steps 0, 2, 4, 6 that is index 3, so the result is index 2, rank
    // 3. Needs rows with rising TotalStar.
    const above = ranks.findIndex(row => row.TotalStar > stars)
    // When no rank asks for more, the last one applies. The Math.max keeps the index at 0 if even
    // the first row is out of reach; an empty table gives undefined.
    return above < 0 ? ranks.at(-1) : ranks[Math.max(0, above - 1)]
  }

  /**
   * Reads the row of exactly this rank, while getNeedDeckCountData answers the reverse question.
   * An unknown rank or a ladder without an entry gives 0.
   */
  static getUnlockDeckCount(ladderType: number, rank: number): number {
    const allowed = ModeDataMgr.ladderScoreMap.get(rank)?.NeedDeckCount
    return allowed?.find(one => one.LadderType === ladderType)?.Count ?? 0
  }

  static getNeedDeckCountData(ladderType: number): LadderDeckNeedData | undefined {
    return ModeDataMgr.needDeckCountMap.get(ladderType)
  }

  private static findSeason(ladderType: number, fits: (row: LadderSeasonConfRow) => boolean) {
    // The first fitting row wins, so where seasons of one ladder overlap, the table order decides.
    return ModeDataMgr.LadderSeasons.find(row => row.LadderType === ladderType && fits(row))
  }

  static getLadderSeasonById(ladderType: number, seasonId: number): LadderSeasonConfRow | undefined {
    // Compares SeasonId, which is not the Id of the row.
    return ModeDataMgr.findSeason(ladderType, row => row.SeasonId === seasonId)
  }

  static getCurrentLadderSeason(ladderType: number): LadderSeasonConfRow | null {
    const now = session.now()
    return ModeDataMgr.findSeason(ladderType, row => DateUtils.isValidDate(row.StartTime, row.EndTime, now)) ?? null
  }

  static getNextLadderSeason(ladderType: number): LadderSeasonConfRow | null {
    // The session counts in seconds, a Date as a number in milliseconds.
    const now = session.now() * 1000
    // Takes the first season in the table that begins later, not the nearest by date; the rows
    // must therefore stand in order of time.
    return ModeDataMgr.findSeason(ladderType, row => +DateUtils.stringFormatToDate(row.StartTime) > now) ?? null
  }

  static getLadderReward(seasonId: number, ladderType: number): LadderSeasonRewardConfRow[] {
    // An unknown season gives an empty list, so callers can loop without a check.
    return ModeDataMgr.ladderReward.get(seasonId)?.filter(row => row.LadderType === ladderType) ?? []
  }

  static getRankRewardById(groupId: number): RankingRewardConfRow[] | undefined {
    return ModeDataMgr.rankRewards.get(groupId)
  }

  /** The best rank of the running seasons. */
  static getUserHighLadderInfo<L extends { ladder_type?: number; season_id?: number; rank?: number }>(user: {
    ladder_info?: readonly L[] | null
  }): L | null {
    // Stays null if the user has no ladder entry in a running season.
    let best: L | null = null
    for (const ladder of user.ladder_info ?? []) {
      const season = ModeDataMgr.getCurrentLadderSeason(ladder.ladder_type ?? 0)
      // Drops entries of past or coming seasons. If no season runs for the ladder, the left side
      // is undefined and never equals a number, so the entry is dropped too.
      if (season?.SeasonId !== (ladder.season_id ?? 0)) continue
      // Ranks of different ladder types are compared directly, and of equal ranks the later entry
      // wins. Ranks 5 and 12 in the running season give 12 in either order.
      if (!best || (ladder.rank ?? 0) >= (best.rank ?? 0)) best = ladder
    }
    return best
  }

  // Arena

  static get arenaDatas(): ArenaConfRow[] {
    return ModeDataMgr.table?.ArenaConf ?? []
  }

  static get arenaRewards(): ArenaRewardConfRow[] {
    return ModeDataMgr.table?.ArenaRewardConf ?? []
  }

  static getArenaDataByType(arenaType: number): ArenaConfRow | undefined {
    return ModeDataMgr.arenaDatas.find(row => row.ArenaType === arenaType)
  }

  static getArenaDataByModeId(modeId: number): ArenaConfRow | null {
    const type = ModeDataMgr.modes.get(modeId)?.ArenaType
    // A missing or 0 ArenaType and a type without a row both end as null.
    return (type && ModeDataMgr.getArenaDataByType(type)) || null
  }

  static getArenaRewardByWin(arenaType: number, wins: number): ArenaRewardConfRow | undefined {
    // The number of wins must match exactly: a count without its own row gives undefined, not the
    // next lower reward.
    return ModeDataMgr.arenaRewards.find(row => row.ArenaType === arenaType && row.TotalWin === wins)
  }

  // Tournament

  static get competitionData(): CompetitionConfRow | undefined {
    // Always the tournament with Id 1; the methods below take an id instead.
    return ModeDataMgr.competitionMap.get(1)
  }

  static getCompetitionPrize(id: number): CompetitionPrizeRow | undefined {
    return ModeDataMgr.competitionPrizeMap.get(id)
  }

  static competitionIsOpen(id: number): boolean {
    const row = ModeDataMgr.competitionMap.get(id)
    // Covers the whole event, whose dates can reach beyond the days of play. An unknown id passes
    // undefined dates and counts as closed.
    return DateUtils.isValidDate(row?.StartTime, row?.EndTime, session.now())
  }

  static competitionPlayFinish(id: number): boolean {
    // Measures against PlayEndTime, so it can be true while the tournament is still open.
    return DateUtils.isBeyondDate(ModeDataMgr.competitionMap.get(id)?.PlayEndTime, session.now())
  }

  static competitionCanPlay(id: number): boolean {
    const row = ModeDataMgr.competitionMap.get(id)
    const now = session.now()
    // The days of play are checked first, then the hours within the day: 13:00 on the day before
    // play starts is refused although it lies within 12:00 to 14:00.
    if (!DateUtils.isValidDate(row?.PlayStartTime, row?.PlayEndTime, now)) return false
    // Date wants milliseconds, the session gives seconds.
    const date = new Date(now * 1000)
    // One fitting section is enough. Without any sections the answer is false, even on a day of
    // play.
    return row?.PlayTimeSection?.some(({ Start, End }) => DateUtils.isInDuration(Start, End, date)) ?? false
  }

  // Beginner challenge

  static getChallengeStages(): BeginnerChallengeStageConfRow[] {
    // An empty list until the table is loaded, which lets getChallengeStageData search without a
    // check and return undefined.
    return ModeDataMgr.table?.BeginnerChallengeStageConf ?? []
  }

  static getChallengeStageData(stageId: number): BeginnerChallengeStageConfRow | undefined {
    return ModeDataMgr.getChallengeStages().find(row => row.StageId === stageId)
  }
}
