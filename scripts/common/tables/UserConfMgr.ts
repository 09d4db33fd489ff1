/*
 * Answers questions about player progress from the user table. init indexes the sheets by key,
 * adds start and end seconds to the seasons and nests battle pass levels by group. The level
 * calculations combine those maps with levelDatas, which is read from the table at each call, so
 * init must run again whenever the table is replaced. They also rely on the level rows being in
 * order, starting at 1 and without gaps. The payment bands are constants and need no table.
 */
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { groupBy, indexBy } from './indexing'
import { JsonUtil } from './JsonUtil'
import type {
  BattlePassLevelConfRow,
  BattlePassSeasonConfRow,
  LevelConfRow,
  LevelFunctionOpenRow,
  TitleConfRow,
  VipLevelConfRow,
} from './rows'

/** What minors of an age may pay, in hundredths of the currency unit. */
export interface PaymentBand {
  MinAge: number
  MaxAge: number
  OpenPayLimit: boolean
  PayLimit: number
  PayLimitInMonth: number
  payPrompt: string
}

/**
 * Date arithmetic yields milliseconds; this rounds down to whole seconds.
 */
const seconds = (text: string) => Math.floor(+DateUtils.stringFormatToDate(text) / 1000)

/** Player levels, titles, VIP levels, the battle pass, and the level at which each feature opens. */
export class UserConfMgr {
  static readonly ConfName = 'user'
  static readonly ADVENTURE_FUNC_ID = 15
  static readonly ENTRY_ACTIVITY = 101
  static readonly ENTRY_NORMAL = 102
  static readonly ENTRY_LADDER = 103
  static readonly ADULT_AGE = 18

  /**
   * Both ends of a band belong to it, and the bands must not overlap, since the first match wins.
   * Ages outside them have no band.
   */
  static readonly addictionDatas: readonly PaymentBand[] = [
    {
      MinAge: 12,
      MaxAge: 15,
      OpenPayLimit: true,
      PayLimit: 5000,
      PayLimitInMonth: 20_000,
      payPrompt: words_ch.UserConfMgr,
    },
    {
      MinAge: 16,
      MaxAge: 17,
      OpenPayLimit: true,
      PayLimit: 10_000,
      PayLimitInMonth: 40_000,
      payPrompt: words_ch.UserConfMgr1,
    },
  ]

  static levelDataMap = new Map<number, LevelConfRow>()
  static MAXLEVEL = 0
  static vipDataMap = new Map<number, VipLevelConfRow>()
  static vipMaxLv = 0
  static bpSeasonDataMap = new Map<number, BattlePassSeasonConfRow>()
  static bpGroupLevelDataMap = new Map<number, Map<number, BattlePassLevelConfRow>>()
  static levelOpenFunction = new Map<number, LevelFunctionOpenRow>()

  static init(): void {
    const table = JsonUtil.get(UserConfMgr.ConfName)
    UserConfMgr.levelDataMap = indexBy(table?.LevelConf, row => row.Level)
    // The leading 0 matters for an empty sheet, where Math.max without arguments would give
    // -Infinity.
    UserConfMgr.MAXLEVEL = Math.max(0, ...UserConfMgr.levelDataMap.keys())
    UserConfMgr.vipDataMap = indexBy(table?.VipLevelConf, row => row.Level)
    // This is the number of rows, which equals the highest VIP level as long as the rows run from
    // 1 without gaps.
    UserConfMgr.vipMaxLv = UserConfMgr.vipDatas.length
    // The seconds are added to the table's own rows, the same objects that bpSeasonDataMap hands
    // out.
    for (const season of table?.BattlePassSeasonConf ?? []) {
      season.startTs = seconds(season.StartTime)
      season.endTs = seconds(season.EndTime)
    }
    UserConfMgr.bpSeasonDataMap = indexBy(table?.BattlePassSeasonConf, row => row.SeasonId)
    const groups = groupBy(table?.BattlePassLevelConf, row => row.GroupId)
    // Two steps from group id to level to row; a level repeated within a group keeps its later
    // row.
    UserConfMgr.bpGroupLevelDataMap = new Map([...groups].map(([id, rows]) => [id, indexBy(rows, row => row.Level)]))
    UserConfMgr.levelOpenFunction = indexBy(table?.LevelFunctionOpen, row => row.BtnId)
  }

  // Player levels

  static get levelDatas(): LevelConfRow[] {
    return JsonUtil.get(UserConfMgr.ConfName)?.LevelConf ?? []
  }

  /** The total experience at which the level begins. */
  static getExpByLevel(level: number): number {
    // An unknown level also gives 0. lastWidth relies on this when it asks for level 0.
    return UserConfMgr.levelDataMap.get(level)?.TotalExp ?? 0
  }

  /**
   * Compares with the number of rows, not with MAXLEVEL; the two agree while levels run from 1
   * without gaps.
   */
  static isMaxLevel(level: number): boolean {
    return level === UserConfMgr.levelDatas.length
  }

  static getLevelByExp(totalExp: number): number {
    if (totalExp <= 0) return 1
    // Row i holds level i + 1, so the index of the first row above the total is already the level
    // reached. With totals 0, 100, 200, 300 and 200 gained, the first greater one is at index 3:
    // level 3.
    const above = UserConfMgr.levelDatas.findIndex(row => row.TotalExp > totalExp)
    // Nothing above means the last level has been reached.
    return above < 0 ? UserConfMgr.levelDatas.length : above
  }

  static getLevelUpTotalExp(level: number): number {
    return UserConfMgr.getExpByLevel(UserConfMgr.isMaxLevel(level) ? level : level + 1)
  }

  /**
   * The distance from the level before to this one, used for the last level because it has no next
   * level to measure against.
   */
  private static lastWidth(level: number): number {
    return UserConfMgr.getExpByLevel(level) - UserConfMgr.getExpByLevel(level - 1)
  }

  /** Experience gained within the level; the last level counts as full. */
  static getCurrentExp(totalExp: number, level: number): number {
    // A plain difference below the last level: 650 at level 5, which begins at 500, gives 150. The
    // limits are applied in getExpNextLevel.
    return UserConfMgr.isMaxLevel(level) ? UserConfMgr.lastWidth(level) : totalExp - UserConfMgr.getExpByLevel(level)
  }

  static getExpNextLevel(level: number, totalExp: number): { exp: number; expTotal: number } {
    if (UserConfMgr.isMaxLevel(level)) {
      const width = UserConfMgr.lastWidth(level)
      return { exp: width, expTotal: width }
    }
    const start = UserConfMgr.getExpByLevel(level)
    const expTotal = UserConfMgr.getExpByLevel(level + 1) - start
    // Clamped to 0 and the level's width, so a total that does not fit the given level still
    // yields a valid progress bar: with a start of 500 and a width of 200, 900 gives 200 and 450
    // gives 0.
    return { exp: Math.max(0, Math.min(totalExp - start, expTotal)), expTotal }
  }

  // Titles and VIP levels

  static get titles(): TitleConfRow[] {
    return JsonUtil.get(UserConfMgr.ConfName)?.TitleConf ?? []
  }

  static getTitleById(id: number): TitleConfRow | undefined {
    return UserConfMgr.titles.find(row => row.Id === id)
  }

  static get vipDatas(): VipLevelConfRow[] {
    return JsonUtil.get(UserConfMgr.ConfName)?.VipLevelConf ?? []
  }

  static getVipConfigData(level: number): VipLevelConfRow {
    // Levels above 12 are read as 12, so the sheet must have that row; a level without a row
    // throws.
    const row = UserConfMgr.vipDataMap.get(Math.min(level, 12))
    if (!row) throw new Error('不正确的vip等级')
    return row
  }

  // Battle pass

  static getBpSeasonData(seasonId: number): BattlePassSeasonConfRow | undefined {
    return UserConfMgr.bpSeasonDataMap.get(seasonId)
  }

  /**
   * The season names a level group, and several seasons may share one. The result is null if the
   * season or its group is unknown.
   */
  static getBpSeasonLevelMap(seasonId: number): Map<number, BattlePassLevelConfRow> | null {
    const season = UserConfMgr.bpSeasonDataMap.get(seasonId)
    return (season && UserConfMgr.bpGroupLevelDataMap.get(season.LevelGroupId)) ?? null
  }

  static getBpLevelData(seasonId: number, level: number): BattlePassLevelConfRow | null {
    return UserConfMgr.getBpSeasonLevelMap(seasonId)?.get(level) ?? null
  }

  /**
   * Counts the distinct levels of the group; this is the highest level if they run from 1 without
   * gaps.
   */
  static getSeasonMaxLevel(seasonId: number): number {
    return UserConfMgr.getBpSeasonLevelMap(seasonId)?.size ?? 0
  }

  static getSeasonLevelDatas(seasonId: number): BattlePassLevelConfRow[] | null {
    const levels = UserConfMgr.getBpSeasonLevelMap(seasonId)
    // The map keeps file order, so the rows are sorted, in a copy that leaves the map alone.
    return levels && [...levels.values()].sort((a, b) => a.Level - b.Level)
  }

  // Features

  static getFunctionOpenById(functionId: number): LevelFunctionOpenRow | null {
    return UserConfMgr.levelOpenFunction.get(functionId) ?? null
  }

  /**
   * A feature without a row and one without LevelOpen both give 0; getFunctionOpenById tells them
   * apart.
   */
  static getFunctionOpenLevel(functionId: number): number {
    return UserConfMgr.levelOpenFunction.get(functionId)?.LevelOpen ?? 0
  }

  static getFuncIds(): number[] {
    return [...UserConfMgr.levelOpenFunction.keys()]
  }

  /** Nothing for adults, and for children who may not pay at all. */
  static getAddcitonData(age: number): PaymentBand | undefined {
    return UserConfMgr.addictionDatas.find(band => band.MinAge <= age && age <= band.MaxAge)
  }
}
