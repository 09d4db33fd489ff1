/*
 * Indexes the hero and skin tables in static maps and answers questions about heroes, skins, voice
 * lines, book groups and draw pools. init fills the maps first; setDrawCardData follows, because
 * it goes from a pool's item to its effect id and from there to a hero. Both put new maps in place
 * of the old ones, so they can run again after a table change. Getters for whole lists read the
 * table rows themselves, and what the player owns is asked of the session at call time.
 */
import { DubType } from '#common/GameEnum'
import { session } from '#common/session'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'
import { ItemDataMgr } from './ItemDataMgr'
import { append, count, indexBy } from './indexing'
import { JsonUtil } from './JsonUtil'
import type {
  CollectionRow,
  HeroCardConfRow,
  HeroCollectionConfRow,
  HeroDubbingRow,
  HeroJourneyHeroConfRow,
  HeroSkinAnimateRow,
  HeroSkinCollectionConfRow,
  HeroSkinConfRow,
  HeroStat,
  ItemPair,
} from './rows'

const { HeroStatType, HeroRarityType, HeroSkinQualityType, ItemType } = gameconf

/** A hero for views outside a running battle; with all that a battle would add at its start values. */
export interface HeroItemRecord {
  Id: number
  Name: string
  Force: number
  Atk: number
  Hp: number
  Strength: number
  Intellect: number
  Speed: number
  /**
   * Null means that there is no hero, undefined that the hero's row has no tags.
   */
  Tags: number[] | null | undefined
  OriginSkin: number
  Gender: number
  SpellIds: number[]
  BuildCards: number[]
  /**
   * Undefined for a hero without a main attribute; a card shown face down has 0.
   */
  MainStat: number | undefined
  MainStatSpellId?: number
}

/**
 * A missing list and a missing entry both give 0, so a caller cannot tell them from a stored 0.
 */
const statOf = (stats: HeroStat[] | undefined, stat: number) => stats?.find(one => one.Stat === stat)?.Value ?? 0

/** The groups of the illustrated book to which each entry belongs. */
function groupsOf<R extends CollectionRow>(
  rows: readonly R[] | undefined,
  entries: (row: R) => number[] | undefined,
): Map<number, number[]> {
  const groups = new Map<number, number[]>()
  // Turns the table round: group 1 with heroes 1 and 2 becomes 1 → [1] and 2 → [1]. An entry named
  // by several groups gets their ids in row order.
  for (const row of rows ?? []) for (const id of entries(row) ?? []) append(groups, id, row.Id)
  return groups
}

/** The groups on each page of the illustrated book. */
function pagesOf(rows: readonly CollectionRow[] | undefined): Map<number, number[]> {
  const pages = new Map<number, number[]>()
  for (const { page, Id } of rows ?? []) append(pages, page, Id)
  return pages
}

/** Heroes, their skins, voice lines and places in the illustrated book. */
export class HeroDataMgr {
  static readonly ConfName = 'heroes'
  static readonly SkinConfName = 'hero_skin'
  /** Heroes with rules of their own. */
  static readonly YADIANNA = 4
  static readonly SUOER = 13
  static readonly PANGGU = 16

  /** Names of voice lines: {0} is the skin, {1} the spell. */
  static readonly dubKeyMap = new Map<number, string>([
    [DubType.start, '{0}_start'],
    [DubType.atk, '{0}_atk'],
    [DubType.dead, '{0}_dead'],
    [DubType.spell, '{0}_spell_{1}'],
    [DubType.card, '{0}'],
  ])

  static skinDataMap = new Map<number, HeroSkinConfRow>()
  /**
   * Skin ids by hero, in table order.
   */
  static heroSkinMap = new Map<number, number[]>()
  static skinCountQuality = new Map<number, number>()
  /**
   * Keyed by the finished name, such as 5_spell_200007, so a lookup has to build exactly the same
   * text.
   */
  static dubMap = new Map<string, HeroDubbingRow>()
  static skinAnimateMap = new Map<number, HeroSkinAnimateRow>()
  static heroDataMap = new Map<number, HeroCardConfRow>()
  /**
   * By rarity, without the heroes hidden in the book; a row without a rarity counts under 0.
   */
  static heroCountRare = new Map<number, number>()
  static avatarId2HeroIdMap = new Map<number, number>()
  static heroesTokenFree = new Set<number>()
  // The illustrated book: its groups, those of each hero or skin, and those on each page.
  static heroCollectionDataMap = new Map<number, HeroCollectionConfRow>()
  /**
   * From a hero's id to the ids of the groups that name it.
   */
  static heroCollectionsMap = new Map<number, number[]>()
  static heroBookPageData = new Map<number, number[]>()
  static skinCollectionDataMap = new Map<number, HeroSkinCollectionConfRow>()
  static skinCollectionsMap = new Map<number, number[]>()
  static skinBookPageData = new Map<number, number[]>()
  /**
   * One list of heroes for each group that names the quest, so a quest shared by two groups has
   * two lists.
   */
  static questHeroIdsMap = new Map<number, number[][]>()
  static heroJourney: HeroJourneyHeroConfRow[] = []
  static heroCompleteQuestIds: number[] = []
  /**
   * Hero ids, whereas _drawCard holds whole rows.
   */
  static goldDrawCards: number[] = []
  /**
   * By force. A hero named by several pool items stands in its list once for each of them.
   */
  private static _drawCard = new Map<number, HeroCardConfRow[]>()

  /**
   * The two halves do not depend on each other. The draw pools are left out here because they also
   * need the item index.
   */
  static init(): void {
    HeroDataMgr.initSkins()
    HeroDataMgr.initHeroes()
  }

  private static initSkins(): void {
    const table = JsonUtil.get(HeroDataMgr.SkinConfName)
    HeroDataMgr.skinDataMap = indexBy(table?.HeroSkinConf, row => row.Id)
    HeroDataMgr.heroSkinMap = new Map()
    HeroDataMgr.skinCountQuality = new Map()
    for (const { Id, HeroId, Quality } of table?.HeroSkinConf ?? []) {
      append(HeroDataMgr.heroSkinMap, HeroId, Id)
      count(HeroDataMgr.skinCountQuality, Quality)
    }
    // Rows without a name are dropped, since flatMap gets an empty array for them. If two rows
    // share a name, the later one stays. Without a Dubbing table the map is simply empty.
    HeroDataMgr.dubMap = new Map(table?.Dubbing?.flatMap(row => (row.Name ? [[row.Name, row]] : [])))
    HeroDataMgr.skinAnimateMap = indexBy(table?.HeroSkinAnimate, row => row.SkinId)
    const collections = table?.HeroSkinCollectionConf
    HeroDataMgr.skinCollectionDataMap = indexBy(collections, row => row.Id)
    HeroDataMgr.skinCollectionsMap = groupsOf(collections, row => row.SkinIds)
    HeroDataMgr.skinBookPageData = pagesOf(collections)
  }

  private static initHeroes(): void {
    const table = JsonUtil.get(HeroDataMgr.ConfName)
    const heroes = table?.HeroCardConf ?? []
    // This sorts the table's own array, not a copy, and the maps built below take over its order.
    // Equal qualities keep their file order because the sort is stable; a missing quality counts
    // as 0 and goes last.
    heroes.sort((a, b) => (b.Quality ?? 0) - (a.Quality ?? 0))
    HeroDataMgr.heroDataMap = indexBy(heroes, row => row.Id)
    HeroDataMgr.heroCountRare = new Map()
    HeroDataMgr.avatarId2HeroIdMap = new Map()
    HeroDataMgr.heroesTokenFree = new Set()
    for (const hero of heroes) {
      if (!hero.HideInBook) count(HeroDataMgr.heroCountRare, hero.Rarity ?? 0)
      // If two heroes share an avatar, the later one in the sorted list wins, which is the one of
      // lower quality or, at equal quality, the later in the file.
      if (hero.AvatarHeadId) HeroDataMgr.avatarId2HeroIdMap.set(hero.AvatarHeadId, hero.Id)
      if (hero.GodsTokenFree) HeroDataMgr.heroesTokenFree.add(hero.Id)
    }
    const collections = table?.HeroCollectionConf
    HeroDataMgr.heroCollectionDataMap = indexBy(collections, row => row.Id)
    HeroDataMgr.heroCollectionsMap = groupsOf(collections, row => row.HeroIds)
    HeroDataMgr.heroBookPageData = pagesOf(collections)
    HeroDataMgr.questHeroIdsMap = new Map()
    for (const { QuestIds, HeroIds } of collections ?? []) {
      // A group without heroes still adds an empty list, so its quests are known to
      // getQuestHeroIds.
      for (const quest of QuestIds ?? []) append(HeroDataMgr.questHeroIdsMap, quest, HeroIds ?? [])
    }
    HeroDataMgr.heroJourney = table?.HeroJourneyHeroConf ?? []
    // Only the first row of the global table counts.
    HeroDataMgr.heroCompleteQuestIds = table?.HeroJourneyGlobalConf?.[0]?.QuestIds ?? []
  }

  /** The pools name items, so the item table must be indexed. */
  static setDrawCardData(): void {
    // The lists by force are fed by the first pool alone.
    const pool = JsonUtil.get('cards')?.DrawConfig?.[0]
    // Two steps: the item gives an effect id, and that id is looked up as a hero. The heroes must
    // therefore be indexed before this runs.
    const heroOf = (itemId: number) => HeroDataMgr.heroDataMap.get(ItemDataMgr.getItemEffectId(itemId))
    HeroDataMgr._drawCard = new Map()
    for (const hero of (pool?.IdList ?? []).map(heroOf)) {
      // Items that lead to no known hero are left out; a hero without a force goes under 0.
      if (hero) append(HeroDataMgr._drawCard, hero.Force ?? 0, hero)
    }
    // The item side can name heroes that the hero table lacks, so they are sifted out here and
    // each remaining id has a row.
    HeroDataMgr.goldDrawCards = ItemDataMgr.goldPoolEffects(ItemType.ITCardHero).filter(id =>
      HeroDataMgr.heroDataMap.has(id),
    )
  }

  // Heroes

  static getHeroCard(heroId: number): HeroCardConfRow | undefined {
    return HeroDataMgr.heroDataMap.get(heroId)
  }

  /** Best quality first. */
  static get heroCards(): HeroCardConfRow[] {
    // The order comes from the sort in initHeroes; until that has run, the rows stand as in the
    // file.
    return JsonUtil.get(HeroDataMgr.ConfName)?.HeroCardConf ?? []
  }

  static getHeroIdByHeadId(avatarHeadId: number): number | undefined {
    return HeroDataMgr.avatarId2HeroIdMap.get(avatarHeadId)
  }

  static heroCanTokenFree(heroId: number): boolean {
    return HeroDataMgr.heroesTokenFree.has(heroId)
  }

  static getHeroCountByRare(rarity: number): number {
    return HeroDataMgr.heroCountRare.get(rarity) ?? 0
  }

  /**
   * Undefined both for an unknown hero and for one whose row has no such column.
   */
  static getHeroComposeItemPack(heroId: number): ItemPair[] | undefined {
    return HeroDataMgr.heroDataMap.get(heroId)?.ComposeReqItem
  }

  static getHeroStengthDefault(heroId: number): number {
    return statOf(HeroDataMgr.heroDataMap.get(heroId)?.DefaultStats, HeroStatType.HSTStrength)
  }

  static getHeroIntelelctDefault(heroId: number): number {
    return statOf(HeroDataMgr.heroDataMap.get(heroId)?.DefaultStats, HeroStatType.HSTIntellect)
  }

  /** The speed, in spite of its name. */
  static getHeroSpellDefault(heroId: number): number {
    return statOf(HeroDataMgr.heroDataMap.get(heroId)?.DefaultStats, HeroStatType.HSTSpeed)
  }

  static getHeroStengthMax(heroId: number): number {
    return statOf(HeroDataMgr.heroDataMap.get(heroId)?.MaxStats, HeroStatType.HSTStrength)
  }

  static getHeroIntelelctMax(heroId: number): number {
    return statOf(HeroDataMgr.heroDataMap.get(heroId)?.MaxStats, HeroStatType.HSTIntellect)
  }

  /** The speed, in spite of its name. */
  static getHeroSpellMax(heroId: number): number {
    return statOf(HeroDataMgr.heroDataMap.get(heroId)?.MaxStats, HeroStatType.HSTSpeed)
  }

  /** A hero without the column has no main attribute; 0 is strength. */
  static isMainAttri(stat: number, hero: Pick<HeroCardConfRow, 'MainStat'>): boolean {
    // The strict comparison keeps a missing column apart from 0. With a default of 0, each hero
    // without a main attribute would pass as a strength hero.
    return hero.MainStat === stat
  }

  static isSuperRare(hero: number | HeroCardConfRow): boolean {
    // Takes an id or a row already at hand; an unknown id ends as false.
    const row = typeof hero === 'number' ? HeroDataMgr.heroDataMap.get(hero) : hero
    return row?.Rarity === HeroRarityType.HRTSuperRare
  }

  /**
   * Hands out the stored array itself, so a caller that sorts or changes it changes it for the
   * next caller too.
   */
  static GetDrawCardByType(force: number): HeroCardConfRow[] | undefined {
    return HeroDataMgr._drawCard.get(force)
  }

  static GetDrawCardAll(): HeroCardConfRow[] {
    // flat makes a new array, so the sort leaves the stored lists as they are. Among equal
    // rarities the heroes stay grouped by force, in the order in which the forces first appeared
    // in the pool.
    return [...HeroDataMgr._drawCard.values()].flat().sort((a, b) => (b.Rarity ?? 0) - (a.Rarity ?? 0))
  }

  /** A hero that the tables lack offers a restart, which may bring newer tables, and is shown face down. */
  static createHeroItem(heroId = 0): HeroItemRecord {
    const hero = HeroDataMgr.heroDataMap.get(heroId)
    // Id 0 is a legitimate "no hero" and passes quietly; only a nonzero id without a row asks for
    // the restart.
    if (!hero && heroId) session.restartConfirm()
    // The three attributes start at 0 even if the row has DefaultStats. SpellIds is the table's
    // own array where the row has one, so changing it would change the table; BuildCards is a new
    // array each time.
    return {
      Id: hero?.Id ?? 0,
      Name: hero?.Name ?? words_ch.HeroDataMgr,
      Force: hero?.Force ?? 0,
      Atk: hero?.Atk ?? 0,
      Hp: hero?.Hp ?? 0,
      Strength: 0,
      Intellect: 0,
      Speed: 0,
      Tags: hero ? hero.Tags : null,
      OriginSkin: hero?.OriginSkin ?? 0,
      Gender: hero?.Gender ?? 0,
      SpellIds: hero?.SpellIds ?? [],
      BuildCards: [],
      MainStat: hero ? hero.MainStat : 0,
      MainStatSpellId: hero?.MainStatSpellId,
    }
  }

  // Skins

  static getHeroSkinData(skinId: number): HeroSkinConfRow | undefined {
    return HeroDataMgr.skinDataMap.get(skinId)
  }

  static get heroSkins(): HeroSkinConfRow[] {
    return JsonUtil.get(HeroDataMgr.SkinConfName)?.HeroSkinConf ?? []
  }

  static get skinCount(): number {
    return HeroDataMgr.heroSkins.length
  }

  static getHeroSkinIds(heroId: number): number[] | undefined {
    return HeroDataMgr.heroSkinMap.get(heroId)
  }

  /**
   * The way back from getHeroSkinIds: from a skin to the hero it belongs to.
   */
  static getSkinFirstHero(skinId: number): number | undefined {
    return HeroDataMgr.skinDataMap.get(skinId)?.HeroId
  }

  static getSkinAnimate(skinId: number): HeroSkinAnimateRow | undefined {
    return HeroDataMgr.skinAnimateMap.get(skinId)
  }

  static getSkinCountByQuality(quality: number): number {
    return HeroDataMgr.skinCountQuality.get(quality) ?? 0
  }

  static getSkinComposeItemPack(skinId: number): ItemPair[] | undefined {
    return HeroDataMgr.skinDataMap.get(skinId)?.ComposeReqItem
  }

  static getSkinQualityRes(quality: number): string {
    // The number goes into the path unchecked: 3 gives base/quality/skin_quality_3, whether or not
    // such a picture exists.
    return `base/quality/skin_quality_${quality}`
  }

  static skinIsOrigin(skinId: number): boolean {
    const skin = HeroDataMgr.skinDataMap.get(skinId)
    // Original quality alone does not make a skin plain, because a dynamic skin can have it too.
    // For an unknown skin both this and skinIsOrginDymic are false, so neither is the opposite of
    // the other.
    return skin?.Quality === HeroSkinQualityType.HSQTOriginal && !skin.IsDynamic
  }

  static skinIsOrginDymic(skinId: number): boolean {
    const skin = HeroDataMgr.skinDataMap.get(skinId)
    return skin?.Quality === HeroSkinQualityType.HSQTOriginal && !!skin.IsDynamic
  }

  /** A skin that a player can win, not the plain one that comes with the hero. */
  static isExitSkin(skinId: number): boolean {
    // The row has to be checked for as well: skinIsOrigin is false for an unknown id, which would
    // otherwise pass as a skin to be won.
    return HeroDataMgr.skinDataMap.has(skinId) && !HeroDataMgr.skinIsOrigin(skinId)
  }

  static isHasSkin(heroId: number): boolean {
    // The method can be handed over without binding because its body names HeroDataMgr instead of
    // using this. A hero without skins gives false.
    return HeroDataMgr.heroSkinMap.get(heroId)?.some(HeroDataMgr.isExitSkin) ?? false
  }

  // Voice lines

  static heroSkinHasDub(skinId: number): boolean {
    return !!HeroDataMgr.skinDataMap.get(skinId)?.hasDubbing
  }

  /** A skin without lines of its own speaks like its hero's first skin. */
  static getDubBySkinIdAndType(skinId: number, type: DubType, spellId = 0): HeroDubbingRow | undefined {
    const skin = HeroDataMgr.skinDataMap.get(skinId)
    if (!skin) return undefined
    // The flag alone decides, not whether the line exists. Skin 5 has it, so a missing 5_start
    // stays missing; skin 102 lacks it and looks for 101_start.
    const speaker = skin.hasDubbing ? skinId : HeroDataMgr.heroDataMap.get(skin.HeroId)?.OriginSkin
    // The spell id is passed for each type, but only the spell pattern has a place for it: skin 5
    // with spell 200007 gives 5_spell_200007.
    return HeroDataMgr.dubMap.get(StringUtils.Format(HeroDataMgr.dubKeyMap.get(type), speaker, spellId))
  }

  static getStartDubBySkinId(skinId: number): HeroDubbingRow | undefined {
    return HeroDataMgr.getDubBySkinIdAndType(skinId, DubType.start)
  }

  // The illustrated book

  static get heroCollections(): HeroCollectionConfRow[] {
    return JsonUtil.get(HeroDataMgr.ConfName)?.HeroCollectionConf ?? []
  }

  static get skinCollections(): HeroSkinCollectionConfRow[] {
    return JsonUtil.get(HeroDataMgr.SkinConfName)?.HeroSkinCollectionConf ?? []
  }

  static getHeroCollectionData(id: number): HeroCollectionConfRow | undefined {
    return HeroDataMgr.heroCollectionDataMap.get(id)
  }

  static getSkinCollectionData(id: number): HeroSkinCollectionConfRow | undefined {
    return HeroDataMgr.skinCollectionDataMap.get(id)
  }

  static getCollectionByHero(heroId: number): number[] | undefined {
    return HeroDataMgr.heroCollectionsMap.get(heroId)
  }

  static getCollectionBySkin(skinId: number): number[] | undefined {
    return HeroDataMgr.skinCollectionsMap.get(skinId)
  }

  static heroHasCollections(heroId: number): boolean {
    // A key exists only if some group names the hero, so there is no need to look at the list.
    return HeroDataMgr.heroCollectionsMap.has(heroId)
  }

  /** Every hero that stands in the book. */
  static get heroBookIds(): ReadonlySet<number> {
    // A new set is built at each access, so keep the result when testing many heroes in a loop.
    return new Set(HeroDataMgr.heroCollectionsMap.keys())
  }

  static get skinBookIds(): ReadonlySet<number> {
    // Holds the skins that groups name, which need not be all the skins in the table.
    return new Set(HeroDataMgr.skinCollectionsMap.keys())
  }

  static getQuestHeroIds(questId: number): number[][] | undefined {
    return HeroDataMgr.questHeroIdsMap.get(questId)
  }

  static getCollectionheroOwnCount(id: number): number {
    // The session is asked anew each time, so the count follows what the player owns now. An
    // unknown group, or one without heroes, gives 0.
    return HeroDataMgr.getHeroCollectionData(id)?.HeroIds?.filter(hero => session.hasHero(hero)).length ?? 0
  }

  static getCollectionSkinOwnCount(id: number): number {
    // Works like the count for heroes, but with the session's own test for skins.
    return HeroDataMgr.getSkinCollectionData(id)?.SkinIds?.filter(skin => session.isOwnSkin(skin)).length ?? 0
  }
}
