import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { WarningEvent } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf, type gamedef } from '#schema/messages'
import { BookQuests } from './BookQuests'
import { OwnedCollection } from './OwnedCollection'

const { HSQTCommon, HSQTOutOfPrint } = gameconf.HeroSkinQualityType

/** Looks of heroes that the player owns. */
export class UserSkinData extends OwnedCollection<gamedef.Skin> {
  private readonly bookQuests = new BookQuests()

  constructor() {
    super(LocalDataMgr.NEW_SKIN, () => GameCore.emitWarning(WarningEvent.illustrated))
  }

  protected override idOf(skin: gamedef.Skin): number {
    return skin.skin_id
  }

  /** Answers whether one of them is there to stay. */
  addSkins(skins: readonly gamedef.Skin[], fromSync = false): boolean {
    this.store(skins, fromSync)
    if (!fromSync) this.saveNewGet()
    return skins.some(skin => !skin.expire_time)
  }

  deleteSkins(skinIds: readonly number[]): void {
    this.remove(skinIds)
  }

  getSkin(skinId: number): gamedef.Skin | undefined {
    return this.owned.get(skinId)
  }

  get skinCount(): number {
    return this.owned.size
  }

  hasSkin(skinId: number, permanentOnly = true): boolean {
    return this.has(skinId, permanentOnly)
  }

  isOwnSkin(skinId: number): boolean {
    return this.owned.has(skinId) || this.cameWithHero(skinId)
  }

  /** The first skin of a hero belongs to whoever owns the hero. */
  private cameWithHero(skinId: number): boolean {
    return HeroDataMgr.skinIsOrigin(skinId) && UserDataMgr.heroData.hasHero(HeroDataMgr.getSkinFirstHero(skinId) ?? 0)
  }

  /** An animated skin is made out of the plain one, which has to be there. */
  lacksPlainOf(skinId: number): boolean {
    const { IsDynamic, orginSkinId = 0 } = HeroDataMgr.getHeroSkinData(skinId) ?? {}
    return !!IsDynamic && !this.hasSkin(orginSkinId)
  }

  skinIsUsing(skinId: number, heroId = HeroDataMgr.getSkinFirstHero(skinId) ?? 0): boolean {
    const hero = UserDataMgr.heroData.getHeroById(heroId)
    if (!hero) return false
    return hero.skin_id ? hero.skin_id === skinId : this.cameWithHero(skinId)
  }

  /** All under 0, then those of each quality that can be won. */
  getSkinCountByquality(): Record<number, number> {
    const counts: Record<number, number> = { 0: this.skinCount }
    for (let quality = HSQTCommon; quality <= HSQTOutOfPrint; quality++) counts[quality] = 0
    for (const { Id, Quality } of HeroDataMgr.heroSkins) {
      // Skins without a quality count among all only.
      if (Quality && Quality in counts && this.owned.has(Id)) counts[Quality]!++
    }
    return counts
  }

  // The illustrated book

  getHeroOwnCountInBook(collectionId: number): number {
    return this.countPermanent(HeroDataMgr.getSkinCollectionData(collectionId)?.SkinIds)
  }

  /** Unlike heroes, skins held for a limited time count for these quests. */
  checkSkinCollectionQuest(): void {
    this.bookQuests.check(
      HeroDataMgr.skinCollections,
      book => book.SkinIds?.filter(skin => this.owned.has(skin)).length ?? 0,
    )
  }

  get collectionCompleteQuestIds(): ReadonlySet<number> {
    return this.bookQuests.complete
  }

  get hasCollectionQuest(): boolean {
    return this.bookQuests.complete.size > 0
  }

  skinQuestIsComplete(questId: number): boolean {
    return this.bookQuests.complete.has(questId)
  }

  collectionHasCompleteQuest(collectionId: number): boolean {
    return this.bookQuests.anyIn(HeroDataMgr.getSkinCollectionData(collectionId))
  }

  skinHasCompleteQuest(skinId: number): boolean {
    return HeroDataMgr.getCollectionBySkin(skinId)?.some(id => this.collectionHasCompleteQuest(id)) ?? false
  }

  deleteRewardedQuest(questId: number): void {
    this.bookQuests.delete(questId)
  }

  override clear(): void {
    super.clear()
    this.bookQuests.complete.clear()
  }
}
