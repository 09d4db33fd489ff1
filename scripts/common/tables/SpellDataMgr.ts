/*
 * Turns the spell tables into maps once and answers lookups by id, or by path for animations. init
 * fills the static maps and filters; until it has run they are empty, so lookups find nothing.
 * Main attribute spells are the exception: they are read from global_conf at the time of the call.
 * Unknown ids give undefined, false or 0 rather than an error.
 */
import { BuffTagType } from '#common/GameEnum'
import { session } from '#common/session'
import { gameconf } from '#schema/messages'
import { indexBy } from './indexing'
import { JsonUtil } from './JsonUtil'
import type { BuffRow, CardFilterData, GameAnimateDataRow, RoleFilterData, SpellPromptRow, SpellRow } from './rows'

/** Every effect in battle is a spell; here are their rows, prompts and target filters, and the buffs. */
export class SpellDataMgr {
  static readonly ConfName = 'spell'

  static spellMap = new Map<number, SpellRow>()
  static BuffMap = new Map<number, BuffRow>()
  static PromptMap = new Map<number, SpellPromptRow>()
  static PromptRpsMap = new Map<number, SpellPromptRow>()
  static animateData = new Map<string, GameAnimateDataRow>()
  /**
   * The keys are spell ids as text, as in the JSON; indexing with a number finds them because
   * JavaScript turns it into the same text.
   */
  static cardFilters: Record<string, CardFilterData> = {}
  static roleFilters: Record<string, RoleFilterData> = {}

  static init(): void {
    const table = JsonUtil.get(SpellDataMgr.ConfName)
    // The set is written onto the table's own rows, which the map below shares. A spell without
    // Tags gets an empty set, so readers need no check.
    for (const spell of table?.Spell ?? []) spell.TagData = new Set(spell.Tags)
    SpellDataMgr.spellMap = indexBy(table?.Spell, row => row.SpellId)
    SpellDataMgr.BuffMap = indexBy(table?.Buff, row => row.Id)
    SpellDataMgr.PromptMap = indexBy(table?.SpellPrompt, row => row.SpellId)
    SpellDataMgr.PromptRpsMap = indexBy(table?.SpellPromptRPS, row => row.SpellId)
    SpellDataMgr.animateData = indexBy(table?.GameAnimateData, row => row.Path)
    const filters = JsonUtil.get('spell_filter')
    SpellDataMgr.cardFilters = filters?.CardFilter ?? {}
    SpellDataMgr.roleFilters = filters?.RoleFilter ?? {}
  }

  static getSpellData(spellId: number): SpellRow | undefined {
    return SpellDataMgr.spellMap.get(spellId)
  }

  static isSpiritSpell(spellId: number): boolean {
    return SpellDataMgr.spellMap.get(spellId)?.SpellType === gameconf.SpellType.SpellTypeSpiritSpell
  }

  static getBuff(buffId: number): BuffRow | undefined {
    return SpellDataMgr.BuffMap.get(buffId)
  }

  static getBuffIconId(buffId: number): number | undefined {
    return SpellDataMgr.BuffMap.get(buffId)?.IconId
  }

  static buffIsHidden(buffId: number): boolean {
    return SpellDataMgr.BuffMap.get(buffId)?.Tag?.includes(BuffTagType.Hidden) ?? false
  }

  static getAnimateData(path: string): GameAnimateDataRow | undefined {
    return SpellDataMgr.animateData.get(path)
  }

  /** Rock-paper-scissors has prompts of its own for some spells. */
  static getSpellPromptData(spellId: number): SpellPromptRow | undefined {
    const special = session.isCaiquan() ? SpellDataMgr.PromptRpsMap.get(spellId) : undefined
    // Outside that mode, or for a spell without a special row, the ordinary prompt is used.
    return special ?? SpellDataMgr.PromptMap.get(spellId)
  }

  /**
   * Here a missing mainStat means none, while 0 is a real attribute. The comparison must therefore
   * stay strict, and the column must not be filled with 0.
   */
  static spellIsMainStat(spellId: number, stat: number): boolean {
    return SpellDataMgr.getSpellPromptData(spellId)?.mainStat === stat
  }

  static getMainStatSpellId(stat: number): number {
    const spells = JsonUtil.get('global_conf')?.GlobalConf[0]?.HeroMainStatsSpell
    // 0 stands for no spell: the table, its first row or the attribute may be missing.
    return spells?.find(one => one.StatsType === stat)?.SpellId ?? 0
  }

  static getCardFilterData(spellId: number): CardFilterData | undefined {
    return SpellDataMgr.cardFilters[spellId]
  }

  static getRoleFilterData(spellId: number): RoleFilterData | undefined {
    return SpellDataMgr.roleFilters[spellId]
  }
}
