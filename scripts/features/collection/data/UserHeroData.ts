/*
 * Holds the player's heroes on top of OwnedCollection and works out what follows from them:
 * counts, skins and voices, entry to modes, progress of books. The base class supplies the owned
 * map and the marks of new heroes, while the table managers supply the fixed rows. Lent heroes,
 * those with an expire_time, count for modes and for the date of a book but not for its
 * completion. Complete quests are kept in sets beside the heroes, and dropping one can change the
 * warning for the illustrated book.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { WarningEvent } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { HeroCollectionConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { gamedef } from '#schema/messages'
import { BookQuests } from './BookQuests'
import { OwnedCollection } from './OwnedCollection'

/** The player's gods. */
export class UserHeroData extends OwnedCollection<gamedef.HeroCard> {
  private readonly bookQuests = new BookQuests()
  /** Quests for exclusive build cards that are complete and not rewarded yet. */
  readonly exclusiveCompleteQuestIds = new Set<number>()
  private journey: gamedef.HeroJourneyData | null = null

  constructor() {
    // The base class gets the device key for the marks and the callback that raises the warning of
    // the book.
    super(LocalDataMgr.NEW_HERO, () => GameCore.emitWarning(WarningEvent.illustrated))
  }

  protected override idOf(hero: gamedef.HeroCard): number {
    return hero.hero_id
  }

  /** Answers whether one of them is there to stay. */
  addHeros(heroes: readonly gamedef.HeroCard[], fromSync = false): boolean {
    this.store(heroes, fromSync)
    // A sync skips this save; other gains write their marks at once.
    if (!fromSync) this.saveNewGet()
    // An expire_time of 0 means permanent, and an empty list answers false.
    return heroes.some(hero => !hero.expire_time)
  }

  deleteHero(heroIds: readonly number[]): void {
    this.remove(heroIds)
  }

  /**
   * Asks for permanent heroes unless told otherwise, while heroCount and getHeroById include lent
   * ones.
   */
  hasHero(heroId: number, permanentOnly = true): boolean {
    return this.has(heroId, permanentOnly)
  }

  getHeroById(heroId: number): gamedef.HeroCard | undefined {
    return this.owned.get(heroId)
  }

  get heroCount(): number {
    return this.owned.size
  }

  /** All, then the common ones, then the super rare ones. */
  getHeroCountByrare(): Record<number, number> {
    // The function is handed over without its class, so it must work without this.
    const superRare = [...this.owned.keys()].filter(HeroDataMgr.isSuperRare).length
    // Whatever is not super rare falls under 1: three heroes with one super rare give 3, 2 and 1.
    return { 0: this.heroCount, 1: this.heroCount - superRare, 2: superRare }
  }

  // Skins and voices

  private chosenSkin(heroId: number, ignoreOwned: boolean): number {
    // 0 stands for no chosen skin, and callers rely on it being falsy to fall back to the first
    // skin.
    return ignoreOwned ? 0 : (this.owned.get(heroId)?.skin_id ?? 0)
  }

  private originSkin(heroId: number): number {
    // An OriginSkin of 0 counts as missing too, and the hero's id then serves as the skin id.
    return HeroDataMgr.getHeroCard(heroId)?.OriginSkin || heroId
  }

  getHeroSkinId(heroId: number, ignoreOwned = false): number {
    return this.chosenSkin(heroId, ignoreOwned) || this.originSkin(heroId)
  }

  /** A skin without voice lines leaves the word to the first one. */
  getDubHeroId(heroId: number, ignoreOwned = false): number {
    const skin = this.chosenSkin(heroId, ignoreOwned)
    return this.getDubSkinId(HeroDataMgr.heroSkinHasDub(skin) ? skin : this.originSkin(heroId))
  }

  getDubSkinId(skinId: number): number {
    // A skin without a dubId, or with 0, speaks under its own id.
    return HeroDataMgr.getHeroSkinData(skinId)?.dubId || skinId
  }

  // Modes

  /** Heroes held for a limited time count as well. */
  hasEnoughHeroInmode(modeId: number): { result: boolean; prompt: string } {
    const mode = ModeDataMgr.getModeByid(modeId)
    const refuse = (text: string, count: number) => ({ result: false, prompt: StringUtils.Format(text, count) })
    // A mode without a row asks for nothing, and the token lifts the demands of all modes.
    if (!mode || UserDataMgr.itemData.hasGodsToken) return { result: true, prompt: '' }
    // A demand for forces takes precedence: once it is met, HeroCountReq of the same mode is not
    // looked at.
    const forces = mode.HeroFroceCountReq
    if (forces?.length) {
      const held = [...this.owned.keys()].map(id => HeroDataMgr.getHeroCard(id)?.Force)
      // With two of each force required, seven heroes that include one of some force fail here,
      // however many the others have.
      const missing = forces.some(({ Force, Count }) => held.filter(force => force === Force).length < Count)
      if (missing) return refuse(words_ch.mode_heroForcereq_desc, forces[0]!.Count)
    } else if (mode.HeroCountReq && this.heroCount < mode.HeroCountReq) {
      return refuse(words_ch.mode_heroreq_desc, mode.HeroCountReq)
    }
    return { result: true, prompt: '' }
  }

  // The illustrated book

  checkHeroCollectionQuest(): void {
    // Progress is counted in heroes held for good, so lent ones do not bring a book's quests
    // closer.
    this.bookQuests.check(HeroDataMgr.heroCollections, book => this.countPermanent(book.HeroIds))
  }

  get collectionCompleteQuestIds(): ReadonlySet<number> {
    // This is the live set, not a copy: it changes with later deletions and is emptied by clear.
    return this.bookQuests.complete
  }

  get hasHeroQuest(): boolean {
    return this.bookQuests.complete.size > 0
  }

  heroQuestIsComplete(questId: number): boolean {
    return this.bookQuests.complete.has(questId)
  }

  deleteCollectionQuest(questId: number): void {
    this.bookQuests.delete(questId)
  }

  collectionHasCompleteQuest(bookId: number): boolean {
    return this.bookQuests.anyIn(HeroDataMgr.getHeroCollectionData(bookId))
  }

  /** These badges are there for testers only. */
  heroHasCollectionCompleteQuest(heroId: number): boolean {
    if (!GameCore.isDebug) return false
    return HeroDataMgr.getCollectionByHero(heroId)?.some(book => this.collectionHasCompleteQuest(book)) ?? false
  }

  getHeroOwnCountInBook(bookId: number): number {
    return this.countPermanent(this.heroesOf(bookId))
  }

  getBookIsActive(bookId: number): boolean {
    const heroes = this.heroesOf(bookId)
    // Without the length check a book that is unknown or lists no heroes would be active, as 0
    // equals 0.
    return heroes.length > 0 && this.countPermanent(heroes) === heroes.length
  }

  /** When the last hero of the book came; 0 while one is missing. */
  getBookActiveTime(bookId: number): number {
    const heroes = this.heroesOf(bookId).map(id => this.owned.get(id))
    // Lent heroes count here, unlike in getBookIsActive. Create times 1 and 2 give 2, and the
    // leading 0 keeps an empty book at 0 instead of minus infinity.
    return heroes.every(hero => !!hero) ? Math.max(0, ...heroes.map(hero => hero.create_time)) : 0
  }

  private heroesOf(bookId: number): NonNullable<HeroCollectionConfRow['HeroIds']> {
    return HeroDataMgr.getHeroCollectionData(bookId)?.HeroIds ?? []
  }

  // Exclusive build cards

  addExclusiveQuest(questId: number): void {
    this.exclusiveCompleteQuestIds.add(questId)
  }

  deleteExclusiveQuest(questId: number): void {
    this.exclusiveCompleteQuestIds.delete(questId)
    // Sent after the removal, so that a listener reading the set finds the quest gone.
    GameCore.emitWarning(WarningEvent.illustrated)
  }

  heroHasExclusiveCompleteQuest(heroId: number): boolean {
    // Goes from the hero to its exclusive cards and on to their quests; a missing row at either
    // step adds nothing.
    const quests = (CardDataMgr.getExclusiveBuildcard(heroId) ?? []).flatMap(
      card => CardDataMgr.GetBuildCardData(card)?.ExclusiveQuestIds ?? [],
    )
    return quests.some(quest => this.exclusiveCompleteQuestIds.has(quest))
  }

  // Hero journey

  getHeroJourneyData(): gamedef.HeroJourneyData | null {
    return this.journey
  }

  setHeroJourneyData(journey: gamedef.HeroJourneyData | null): void {
    this.journey = journey
  }

  override clear(): void {
    super.clear()
    this.bookQuests.complete.clear()
    this.exclusiveCompleteQuestIds.clear()
  }

  /** The server tells the journey only when it changes, so a reconnection keeps it. */
  forgetPlayer(): void {
    this.journey = null
  }
}
