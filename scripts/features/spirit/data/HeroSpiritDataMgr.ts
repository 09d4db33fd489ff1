/*
 * Loads the spirit tables into maps and answers lookups on spirits, rarities, levels, quests,
 * previews and spells. The state is static and shared, so init() must run before the lookups, and
 * before setDrawCardData(), which finds its spirits through it. Spells are grouped per spirit into
 * families, sorted once at loading, and the spell queries rely on that order.
 */
import { SpiritQuestRateType } from '#common/enums'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { append, indexBy } from '#common/indexing'
import { JsonUtil } from '#common/JsonUtil'
import type {
  HeroSpiritConfRow,
  HeroSpiritGlobalConfRow,
  HeroSpiritLevelConfRow,
  HeroSpiritQuestConfRow,
  HeroSpiritRareConfRow,
  HeroSpiritSpellConfRow,
  HeroSpiritSpellPromptRow,
  SpiritTreasuryPreviewRow,
} from '#common/tables'

/** Levels of the same spell have ids in the same thousand. */
const stride = 1000
const spiritsInDrawConfig = 2

/** Kinds of spirits, what they learn, and what they are good for. */
export class HeroSpiritDataMgr {
  static readonly ConfName = 'herospirit'
  static globalData: HeroSpiritGlobalConfRow
  private static spirits = new Map<number, HeroSpiritConfRow>()
  private static spells = new Map<number, HeroSpiritSpellConfRow>()
  private static prompts = new Map<number, HeroSpiritSpellPromptRow>()
  private static rarities = new Map<number, HeroSpiritRareConfRow>()
  private static quests = new Map<number, HeroSpiritQuestConfRow>()
  private static previews = new Map<number, SpiritTreasuryPreviewRow>()
  /**
   * By rarity, then by level; init() fills this map in place instead of replacing it.
   */
  private static readonly levels = new Map<number, Map<number, HeroSpiritLevelConfRow>>()
  /** Of each kind, by spell family, the highest requirement first. */
  private static readonly families = new Map<number, Map<number, HeroSpiritSpellConfRow[]>>()
  private static readonly drawPool = new Map<number, HeroSpiritConfRow[]>()

  static init(): void {
    const table = JsonUtil.get(HeroSpiritDataMgr.ConfName)!
    HeroSpiritDataMgr.globalData = table.HeroSpiritGlobalConf[0]!
    HeroSpiritDataMgr.spirits = indexBy(table.HeroSpiritConf, row => row.Id)
    HeroSpiritDataMgr.spells = indexBy(table.HeroSpiritSpellConf, row => row.SpellId)
    HeroSpiritDataMgr.prompts = indexBy(table.HeroSpiritSpellPrompt, row => row.SpellId)
    HeroSpiritDataMgr.rarities = indexBy(table.HeroSpiritRareConf, row => row.RareType)
    HeroSpiritDataMgr.quests = indexBy(table.HeroSpiritQuestConf, row => row.QuestId)
    HeroSpiritDataMgr.previews = indexBy(table.SpiritTreasuryPreview, row => row.Id)
    for (const row of table.HeroSpiritLevelConf) {
      // The inner map is made at the first row of a rarity. Map.set returns the map, so the next
      // line adds the level and stores the map in one go.
      const levels = HeroSpiritDataMgr.levels.get(row.Rare) ?? new Map()
      HeroSpiritDataMgr.levels.set(row.Rare, levels.set(row.Level, row))
    }
    // Must come after the spells are indexed, because familiesOf looks up each spell id there;
    // earlier, the families would be empty.
    for (const spirit of table.HeroSpiritConf) HeroSpiritDataMgr.families.set(spirit.Id, familiesOf(spirit))
  }

  /** The spirits that can be drawn, from the pool's items. */
  static setDrawCardData(): void {
    // Cleared first, so that a repeated call does not list the spirits twice.
    HeroSpiritDataMgr.drawPool.clear()
    const ids = JsonUtil.get('cards')?.DrawConfig[spiritsInDrawConfig]?.IdList ?? []
    // Items are turned into spirit ids, and the set drops repeats when several items lead to the
    // same spirit. Ids without a spirit row are skipped.
    for (const spiritId of new Set(ids.map(id => ItemDataMgr.getItemEffectId(id)))) {
      const spirit = HeroSpiritDataMgr.getHeroSpiritData(spiritId)
      if (spirit) append(HeroSpiritDataMgr.drawPool, spirit.Rare, spirit)
    }
  }

  static GetDrawCardByType(rarity: number): HeroSpiritConfRow[] | undefined {
    // Hands out the pool's own array, so callers must not sort or change it; undefined for a
    // rarity without spirits in the pool.
    return HeroSpiritDataMgr.drawPool.get(rarity)
  }

  static GetDrawCardAll(): HeroSpiritConfRow[] {
    // Highest rarity first. flat() makes a new array, so sorting it leaves the pool as it was.
    return [...HeroSpiritDataMgr.drawPool.values()].flat().sort((a, b) => b.Rare - a.Rare)
  }

  // Spirits

  static get heroSpirits(): HeroSpiritConfRow[] {
    return [...HeroSpiritDataMgr.spirits.values()]
  }

  static getHeroSpiritData(id: number): HeroSpiritConfRow | undefined {
    return HeroSpiritDataMgr.spirits.get(id)
  }

  static get hasNewOnlineHero(): boolean {
    return HeroSpiritDataMgr.heroSpirits.some(row => row.IsNewOnline === 1)
  }

  static getRareData(rarity: number): HeroSpiritRareConfRow | undefined {
    return HeroSpiritDataMgr.rarities.get(rarity)
  }

  static getLevelData(rarity: number, level: number): HeroSpiritLevelConfRow | null {
    return HeroSpiritDataMgr.levels.get(rarity)?.get(level) ?? null
  }

  static getMaxLevel(rarity: number): number {
    // Counts the rows, which equals the highest level as long as the levels start at 1 and have no
    // gaps.
    return HeroSpiritDataMgr.levels.get(rarity)?.size ?? 0
  }

  /** The last level is as wide as the one before. */
  static getNextLevelExp(rarity: number, level: number): number {
    const exp = (of: number) => HeroSpiritDataMgr.getLevelData(rarity, of)?.TotalExp ?? 0
    const isLast = !HeroSpiritDataMgr.getLevelData(rarity, level + 1)
    // TotalExp is cumulative, so a level's width is a difference. With totals 0, 100 and 250 for
    // levels 1 to 3, level 1 gives 100 and level 2 gives 150; level 3 has no successor and repeats
    // 250 - 100 = 150. A missing row counts as 0.
    return isLast ? exp(level) - exp(level - 1) : exp(level + 1) - exp(level)
  }

  // Expeditions and treasury

  static getSpiritQuestValue(spiritId: number): number {
    // An unknown spirit is looked up as rarity 0, and without a row for that the value is 0.
    return HeroSpiritDataMgr.getRareData(HeroSpiritDataMgr.getHeroSpiritData(spiritId)?.Rare ?? 0)?.QuestValue ?? 0
  }

  static getSpiritQuest(id: number): HeroSpiritQuestConfRow | undefined {
    return HeroSpiritDataMgr.quests.get(id)
  }

  /** How likely the chosen spirits are to do it perfectly. */
  static getQuestPerfectRateRes(questId: number, value: number): string {
    const { Low, Medium, High, Perfect } = SpiritQuestRateType
    // An unknown quest counts as infinitely hard, so a finite value gives a rate of 0 and the
    // lowest band.
    const difficulty = HeroSpiritDataMgr.getSpiritQuest(questId)?.DifficultyValue ?? Number.POSITIVE_INFINITY
    // Cut to whole percent before comparing: 50 of 75 is 66.7, becomes 66 and is still Medium; 149
    // of 150 becomes 99 and is High. Perfect therefore takes the full difficulty value.
    const rate = Math.trunc((value / difficulty) * 100)
    const band = rate > 99 ? Perfect : rate > 66 ? High : rate > 33 ? Medium : Low
    return `adventure/herospirit/quest_rate_${band}`
  }

  static getTreasuryPreviewData(id: number): SpiritTreasuryPreviewRow | undefined {
    return HeroSpiritDataMgr.previews.get(id)
  }

  // Spells

  static getSpiritSpellData(id: number): HeroSpiritSpellConfRow | undefined {
    return HeroSpiritDataMgr.spells.get(id)
  }

  static getSpellIndexId(spellId: number): number {
    // Spell 12003 belongs to family 12.
    return Math.trunc(spellId / stride)
  }

  static getSpiritSpellPrompt(spellId: number): HeroSpiritSpellPromptRow | undefined {
    // Prompts are keyed by family number, not by full spell id, so one row serves every level of a
    // spell.
    return HeroSpiritDataMgr.prompts.get(HeroSpiritDataMgr.getSpellIndexId(spellId))
  }

  static getSpiritSpellDataList(spellId: number, spiritId: number): number[] {
    // The ids of the whole family as this spirit learns it, highest level requirement first; empty
    // when the spirit or family is unknown.
    const family = HeroSpiritDataMgr.families.get(spiritId)?.get(HeroSpiritDataMgr.getSpellIndexId(spellId))
    return family?.map(spell => spell.SpellId) ?? []
  }

  /** Of each family the spell that works at this level. */
  static getSpiritSpells(spiritId: number, level: number, type = 0): HeroSpiritSpellConfRow[] {
    // A missing requirement counts as 0, and type 0 accepts spells of any type.
    const fits = (spell: HeroSpiritSpellConfRow) =>
      (spell.LevelReq ?? 0) <= level && (!type || spell.SpellType === type)
    // Families run from the highest requirement down, so the first fit is the strongest one
    // reached: with requirements 20, 10 and 1, level 15 gets the spell for 10. A family without a
    // fit adds nothing.
    return [...(HeroSpiritDataMgr.families.get(spiritId)?.values() ?? [])].flatMap(family => family.find(fits) ?? [])
  }

  static getSpiritMinReqSpells(spiritId: number, type = 0): HeroSpiritSpellConfRow[] {
    return [...(HeroSpiritDataMgr.families.get(spiritId)?.values() ?? [])].flatMap(family => {
      // The last entry has the lowest requirement. The type is checked on that spell alone, with
      // no search through the rest of the family.
      const first = family.at(-1)
      return first && (!type || first.SpellType === type) ? [first] : []
    })
  }
}

function familiesOf({ Spells = [] }: HeroSpiritConfRow): Map<number, HeroSpiritSpellConfRow[]> {
  const families = new Map<number, HeroSpiritSpellConfRow[]>()
  for (const id of Spells) {
    const spell = HeroSpiritDataMgr.getSpiritSpellData(id)
    // Spell ids without a row in the spell table are left out.
    if (spell) append(families, HeroSpiritDataMgr.getSpellIndexId(id), spell)
  }
  // getSpiritSpells and getSpiritMinReqSpells both depend on this descending order.
  for (const family of families.values()) family.sort((a, b) => (b.LevelReq ?? 0) - (a.LevelReq ?? 0))
  return families
}
