/*
 * Fills the book's list of gods and marks the tabs that hold something new or a finished quest.
 * MainWin calls init when the list is chosen, startFilter from its own update, and updateView when
 * the player's data changes. startFilter narrows the hero table by tab, stat and ownership and
 * hands createTile to the base list as the builder of tiles.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroCardConfRow } from '#common/tables/rows'
import { word, words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { gameconf } from '#schema/messages'
import { getWarningType } from '#ui/describe/values'
import { isNotchScreen } from '#ui/motion/geometry'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { CollectionList, OwnFilterType } from './CollectionList'

const { HFTHuaXia, HFTGreece, HFTNorthernEurope, HFTEgypt } = gameconf.HeroForceType
const forces = [HFTHuaXia, HFTGreece, HFTNorthernEurope, HFTEgypt]

/** The gods of the illustrated book. */
export class HeroListView extends CollectionList {
  override init(): void {
    this.ctrl.initListCtrl(191, 266, isNotchScreen() ? 28 : 18, 20)
    this.initBox(
      this.tagBox,
      words_ch.build_attrName,
      [1, 2, 3].map(stat => word(`herocard_mainstat_${stat}`)),
    )
    // The tab values are the forces themselves; 0 stands for no limit in startFilter.
    this.initTabs([[words_ch.all, 0], ...forces.map(force => [word(`forcename_${force}`), force] as [string, number])])
    this.updateView()
  }

  override updateView(): void {
    const { heroData } = UserDataMgr
    this.tagBox.node.active = true
    this.qualityBox.node.active = false
    this.mark(0, heroData.hasHeroQuest, heroData.hasNewget)
    const isOf = (force: number) => (id: number) => HeroDataMgr.getHeroCard(id)?.Force === force
    // flatMap opens one level of the lists and flat a second, so [[3], [5]] becomes 3, 5; a quest
    // without heroes adds nothing.
    const inQuests = [...heroData.collectionCompleteQuestIds]
      .flatMap(id => HeroDataMgr.getQuestHeroIds(id) ?? [])
      .flat()
    for (const force of forces) {
      this.mark(force, inQuests.some(isOf(force)), heroData.newGet.some(isOf(force)))
    }
  }

  /** Its god may wear it now, or no longer. */
  updateSkin(skinId: number): void {
    const heroId = HeroDataMgr.getHeroSkinData(skinId)?.HeroId
    for (const tile of this.ctrl.items) {
      const view = tile.need(HeroItemComp)
      // The skin is read back from the player's data, since skinId may be the one just taken off.
      if (view.heroId === heroId) view.skinId = UserDataMgr.heroData.getHeroSkinId(heroId)
    }
  }

  override startFilter(own: OwnFilterType): void {
    const force = this.tabGroup.selectedValue
    const stat = this.tagBox.selectedValue
    const { heroData } = UserDataMgr
    const isListed = ({ Id, HideInBook, Force, MainStat }: HeroCardConfRow) => {
      // A value of 0 skips its test. The stat box counts from 1 and MainStat from 0, so choice 2
      // keeps MainStat 1.
      if (HideInBook || (force && Force !== force) || (stat && MainStat !== stat - 1)) return false
      if (own === OwnFilterType.New) return heroData.isNewget(Id)
      // Own keeps the gods for whom hasHero is true, and the remaining choice keeps those for whom
      // it is false.
      return own === OwnFilterType.None || heroData.hasHero(Id, false) === (own === OwnFilterType.Own)
    }
    this.list(HeroDataMgr.heroCards.filter(isListed), ({ Id }) => this.createTile(Id), HeroItemComp)
  }

  private createTile(heroId: number): Node | null {
    const node = HeroItemComp.createNode()
    const view = node?.need(HeroItemComp)
    if (!node || !view) return null
    const { heroData } = UserDataMgr
    const isNew = heroData.isNewget(heroId)
    const record = heroData.getHeroById(heroId)
    node.name = `hero_${heroId}`
    view.enableOrginSkin = false
    view.showZsl = true
    view.heroId = heroId
    // A new god counts as owned even when no record of him is found.
    view.isOwn = !!record || isNew
    view.expiredTime = Number(record?.expire_time ?? 0)
    view.setWarningType(getWarningType(heroData.heroHasCollectionCompleteQuest(heroId), isNew), isNew)
    node.on('touch-end', () => WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, heroId), this)
    return node
  }
}
