/*
 * Indexes the spirit tables and tells what a spirit is, how wide its levels are, which spells it
 * has at a level and how promising a quest is. init comes first, and within it the spells come
 * before the spirits, since each spirit's spells are sorted by their requirements. setDrawCardData
 * then needs the spirits and the item index. Spell ids fall into families by their thousands, and
 * the spell lookups walk these families.
 */
import { SpiritQuestRateType } from '#common/GameEnum'
import { ItemDataMgr } from './ItemDataMgr'
import { append, groupBy, indexBy } from './indexing'
import { JsonUtil } from './JsonUtil'
import type {
  HeroSpiritConfRow,
  HeroSpiritGlobalConfRow,
  HeroSpiritLevelConfRow,
  HeroSpiritQuestConfRow,
  HeroSpiritRareConfRow,
  HeroSpiritSpellConfRow,
  HeroSpiritSpellPromptRow,
  SpiritTreasuryPreviewRow,
} from './rows'

/**
 * The position of the spirits' pool in DrawConfig, counted from 0.
 */
const spiritsInDrawConfig = 2

/** A kind of spirit and, by family, its spells' ids, the highest requirement first. */
export interface SpiritKind extends HeroSpiritConfRow {
  SpellIndexedData: Map<number, number[]>
}

/** Kinds of spirits, what they learn, and what they are good for. */
export class HeroSpiritDataMgr {
  static readonly ConfName = 'herospirit'
  /**
   * Has no starting value, so it is undefined until init has run.
   */
  static globalData: HeroSpiritGlobalConfRow
  static spiritMap = new Map<number, SpiritKind>()
  /** By rarity, then by level. */
  static spiritLevelMap = new Map<number, Map<number, HeroSpiritLevelConfRow>>()
  static spiritSpellMap = new Map<number, HeroSpiritSpellConfRow>()
  static spritiRareMap = new Map<number, HeroSpiritRareConfRow>()
  static spiritQuestMap = new Map<number, HeroSpiritQuestConfRow>()
  /** By spell family. */
  static spiritSpellPromptMap = new Map<number, HeroSpiritSpellPromptRow>()
  static treasuryPreviewData = new Map<number, SpiritTreasuryPreviewRow>()
  /** Levels of the same spell have ids in the same thousand. */
  private static readonly stride = 1000
  /** By rarity. */
  private static readonly _drawCard = new Map<number, SpiritKind[]>()

  static init(): void {
    // The table must be loaded by now; there is no empty fallback as in HeroDataMgr.
    const table = JsonUtil.get(HeroSpiritDataMgr.ConfName)!
    HeroSpiritDataMgr.globalData = table.HeroSpiritGlobalConf[0]!
    HeroSpiritDataMgr.spiritLevelMap = new Map(
      [...groupBy(table.HeroSpiritLevelConf, row => row.Rare)].map(([rarity, levels]) => [
        rarity,
        indexBy(levels, row => row.Level),
      ]),
    )
    // Has to be filled before the kinds are built below, because inFamilies sorts by levelReq,
    // which reads this map.
    HeroSpiritDataMgr.spiritSpellMap = indexBy(table.HeroSpiritSpellConf, row => row.SpellId)
    HeroSpiritDataMgr.spritiRareMap = indexBy(table.HeroSpiritRareConf, row => row.RareType)
    HeroSpiritDataMgr.spiritQuestMap = indexBy(table.HeroSpiritQuestConf, row => row.QuestId)
    HeroSpiritDataMgr.spiritSpellPromptMap = indexBy(table.HeroSpiritSpellPrompt, row => row.SpellId)
    // Each row is copied, so the added field does not end up in the table itself.
    const kinds = table.HeroSpiritConf.map(row => ({ ...row, SpellIndexedData: inFamilies(row) }))
    HeroSpiritDataMgr.spiritMap = indexBy(kinds, row => row.Id)
    HeroSpiritDataMgr.treasuryPreviewData = indexBy(table.SpiritTreasuryPreview, row => row.Id)
  }

  /** The spirits that can be drawn, from the pool's items. */
  static setDrawCardData(): void {
    const pool = JsonUtil.get('cards')?.DrawConfig?.[spiritsInDrawConfig]
    // Without a pool, the lists of an earlier run stay in place.
    if (!pool) return
    HeroSpiritDataMgr._drawCard.clear()
    // Several items can lead to the same spirit; the set keeps one, so a spirit is listed once,
    // unlike a hero in its pool.
    for (const spiritId of new Set(pool.IdList.map(id => ItemDataMgr.getItemEffectId(id)))) {
      const spirit = HeroSpiritDataMgr.getHeroSpiritData(spiritId)
      if (spirit) append(HeroSpiritDataMgr._drawCard, spirit.Rare, spirit)
    }
  }

  static GetDrawCardByType(rarity: number): SpiritKind[] | undefined {
    return HeroSpiritDataMgr._drawCard.get(rarity)
  }

  static GetDrawCardAll(): SpiritKind[] {
    // Highest rarity first, sorted in a new array so that the stored lists keep their order.
    return [...HeroSpiritDataMgr._drawCard.values()].flat().sort((a, b) => b.Rare - a.Rare)
  }

  // Spirits

  static get heroSpirits(): SpiritKind[] {
    return [...HeroSpiritDataMgr.spiritMap.values()]
  }

  static getHeroSpiritData(id: number): SpiritKind | undefined {
    return HeroSpiritDataMgr.spiritMap.get(id)
  }

  static get hasNewOnlineHero(): boolean {
    return HeroSpiritDataMgr.heroSpirits.some(row => row.IsNewOnline === 1)
  }

  static getRareData(rarity: number): HeroSpiritRareConfRow | undefined {
    return HeroSpiritDataMgr.spritiRareMap.get(rarity)
  }

  /**
   * The null for a missing level is how getNextLevelExp recognises the last one.
   */
  static getLevelData(rarity: number, level: number): HeroSpiritLevelConfRow | null {
    return HeroSpiritDataMgr.spiritLevelMap.get(rarity)?.get(level) ?? null
  }

  static getMaxLevel(rarity: number): number {
    // Counts rows, which is the highest level as long as levels run from 1 without gaps.
    return HeroSpiritDataMgr.spiritLevelMap.get(rarity)?.size ?? 0
  }

  /** The last level is as wide as the one before. */
  static getNextLevelExp(rarity: number, level: number): number {
    const exp = (of: number) => HeroSpiritDataMgr.getLevelData(rarity, of)?.TotalExp ?? 0
    const isLast = !HeroSpiritDataMgr.getLevelData(rarity, level + 1)
    // TotalExp adds up over the levels, so a level's width is a difference. With totals of 0, 100
    // and 250, level 2 gives 250 - 100 = 150, and level 3, the last, gives 150 again.
    return isLast ? exp(level) - exp(level - 1) : exp(level + 1) - exp(level)
  }

  // Expeditions and treasury

  static getSpiritQuestValue(spiritId: number): number {
    // The value belongs to the rarity, so spirits of the same rarity count alike; an unknown
    // spirit is looked up under rarity 0.
    return HeroSpiritDataMgr.getRareData(HeroSpiritDataMgr.getHeroSpiritData(spiritId)?.Rare ?? 0)?.QuestValue ?? 0
  }

  static getSpiritQuest(id: number): HeroSpiritQuestConfRow | undefined {
    return HeroSpiritDataMgr.spiritQuestMap.get(id)
  }

  /** How likely the chosen spirits are to do it perfectly. */
  static getQuestPerfectRateRes(questId: number, value: number): string {
    const { Low, Medium, High, Perfect } = SpiritQuestRateType
    // An unknown quest counts as infinitely hard, which makes the rate 0 and the band Low.
    const difficulty = HeroSpiritDataMgr.getSpiritQuest(questId)?.DifficultyValue ?? Number.POSITIVE_INFINITY
    // The percentage is cut, not rounded: 199 against 200 is 99.5, becomes 99 and is still High,
    // so Perfect needs the full difficulty.
    const rate = Math.trunc((value / difficulty) * 100)
    const band = rate > 99 ? Perfect : rate > 66 ? High : rate > 33 ? Medium : Low
    return `adventure/herospirit/quest_rate_${band}`
  }

  static getTreasuryPreviewData(id: number): SpiritTreasuryPreviewRow | undefined {
    return HeroSpiritDataMgr.treasuryPreviewData.get(id)
  }

  // Spells

  static getSpiritSpellData(id: number): HeroSpiritSpellConfRow | undefined {
    return HeroSpiritDataMgr.spiritSpellMap.get(id)
  }

  static getSpellIndexId(spellId: number): number {
    return Math.trunc(spellId / HeroSpiritDataMgr.stride)
  }

  static getSpiritSpellPrompt(spellId: number): HeroSpiritSpellPromptRow | undefined {
    // Prompts are kept once per family, so spell 200007 is looked up as 200.
    return HeroSpiritDataMgr.spiritSpellPromptMap.get(HeroSpiritDataMgr.getSpellIndexId(spellId))
  }

  static getSpiritSpellDataList(spellId: number, spiritId: number): number[] {
    const family = HeroSpiritDataMgr.getSpellIndexId(spellId)
    // The stored array itself, highest requirement first; empty if the spirit lacks that family.
    return HeroSpiritDataMgr.getHeroSpiritData(spiritId)?.SpellIndexedData.get(family) ?? []
  }

  /** Of each family the id of the spell that works at this level. */
  static getSpiritSpells(spiritId: number, level: number, type = 0): number[] {
    // The ids run from the highest requirement down, so the first that fits is the most advanced
    // one. With requirements 10, 5 and 1, level 7 gets the spell with 5. A family without a match
    // gives an empty array, which flatMap drops.
    return familiesOf(spiritId).flatMap(ids => ids.find(id => levelReq(id) <= level && isOfType(id, type)) ?? [])
  }

  /** Of each family the id of the first spell. */
  static getSpiritMinReqSpells(spiritId: number, type = 0): number[] {
    // The last id has the lowest requirement. Only that one is tested for its type, so a family
    // whose first spell is of another type is left out.
    return familiesOf(spiritId).flatMap(ids => ids.slice(-1).filter(id => isOfType(id, type)))
  }
}

/**
 * A spell without a row or requirement counts as 0, so it goes to the end of its family.
 */
export const levelReq = (id: number) => HeroSpiritDataMgr.getSpiritSpellData(id)?.LevelReq ?? 0
/** 0 is any. */
const isOfType = (id: number, type: number) => !type || HeroSpiritDataMgr.getSpiritSpellData(id)?.SpellType === type

function inFamilies({ Spells = [] }: HeroSpiritConfRow): Map<number, number[]> {
  const families = groupBy(Spells, HeroSpiritDataMgr.getSpellIndexId)
  // getSpiritSpells and getSpiritMinReqSpells both rely on this falling order.
  for (const family of families.values()) family.sort((a, b) => levelReq(b) - levelReq(a))
  return families
}

/**
 * An unknown spirit has no families, so the lookups built on this give an empty list.
 */
const familiesOf = (spiritId: number): number[][] => [
  ...(HeroSpiritDataMgr.getHeroSpiritData(spiritId)?.SpellIndexedData.values() ?? []),
]
