/*
 * Turns the guild tables into maps, so that levels, emblems, flags and rights are found by their
 * key without a search. Everything is static and filled by init, which has to run first: until
 * then the maps are empty and globalData is undefined. Lookups of unknown keys give undefined, and
 * the numbers derived from them fall back to 0.
 */
import { indexBy } from '#common/tables/indexing'
import { JsonUtil } from '#common/tables/JsonUtil'
import type {
  GuildDecorationRow,
  GuildGlobalConfRow,
  GuildLevelConfRow,
  GuildRoleRightsConfRow,
} from '#common/tables/rows'

/** Limits, levels, emblems and rights of guilds. */
export class GuildDataMgr {
  static readonly ConfName = 'guild'
  static globalData: GuildGlobalConfRow
  private static levels = new Map<number, GuildLevelConfRow>()
  private static emblemMap = new Map<number, GuildDecorationRow>()
  private static flagMap = new Map<number, GuildDecorationRow>()
  private static rights = new Map<number, GuildRoleRightsConfRow>()

  static init(): void {
    const table = JsonUtil.get(GuildDataMgr.ConfName)!
    GuildDataMgr.globalData = table.GuildGlobalConf[0]!
    GuildDataMgr.levels = indexBy(table.GuildLevelConf, row => row.Level)
    GuildDataMgr.emblemMap = indexBy(table.GuildEmblems, row => row.Id)
    GuildDataMgr.flagMap = indexBy(table.GuildFlags, row => row.Id)
    GuildDataMgr.rights = indexBy(table.GuildRoleRightsConf, row => row.RoleType)
  }

  static getLevelData(level: number): GuildLevelConfRow | undefined {
    return GuildDataMgr.levels.get(level)
  }

  static getGuildMemberCount(level: number): number {
    return GuildDataMgr.getLevelData(level)?.TotalMemberCount ?? 0
  }

  /** The last level is as long as the way to it was. */
  static getNextLevelExp(level: number): number {
    // TotalExp counts from the very beginning, so a level's length is the difference of two
    // totals. With totals 0, 100 and 300 for levels 1 to 3, level 2 needs 300 - 100 = 200; level 3
    // has no successor and takes 300 - 100 = 200 as well.
    const exp = (of: number) => GuildDataMgr.getLevelData(of)?.TotalExp ?? 0
    return GuildDataMgr.getLevelData(level + 1) ? exp(level + 1) - exp(level) : exp(level) - exp(level - 1)
  }

  static getRightData(roleType: number): GuildRoleRightsConfRow | undefined {
    return GuildDataMgr.rights.get(roleType)
  }

  static getEmblemData(id: number): GuildDecorationRow | undefined {
    return GuildDataMgr.emblemMap.get(id)
  }

  static getFlagData(id: number): GuildDecorationRow | undefined {
    return GuildDataMgr.flagMap.get(id)
  }

  static get elblems(): GuildDecorationRow[] {
    return [...GuildDataMgr.emblemMap.values()]
  }

  static get flags(): GuildDecorationRow[] {
    return [...GuildDataMgr.flagMap.values()]
  }
}
