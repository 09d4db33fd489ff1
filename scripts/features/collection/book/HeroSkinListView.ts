/*
 * Lists the skins of the gods in the order of the hero table, either all that exist or just the
 * moving ones. MainWin starts it through init and then filters it through startFilter, which hands
 * the skins that pass to createTile by way of the base list. A tile leads to its god's detail
 * window, opened at that skin.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { word, words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { getWarningType } from '#ui/describe/values'
import { createHeroSkin } from '#ui/prefabs/widgetFactories'
import { HeroSkinComp } from '#ui/tiles/heroes/HeroSkinComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { CollectionList, OwnFilterType } from './CollectionList'

const movingSkins = 1
const skinTab = 1

/** The skins of the illustrated book. */
export class HeroSkinListView extends CollectionList {
  override init(): void {
    this.ctrl.initListCtrl(162, 260, 40, 12)
    this.initBox(
      this.qualityBox,
      words_ch.build_qualityName,
      [1, 2, 3, 4, 5, 6, 7].map(quality => word(`skin_quality_${quality}`)),
    )
    this.initTabs([
      [words_ch.all, 0],
      [words_ch.dongtai, movingSkins],
    ])
    this.updateView()
  }

  override updateView(): void {
    this.tagBox.node.active = false
    this.qualityBox.node.active = false
  }

  override startFilter(own: OwnFilterType, keepPosition = false): void {
    const { skinData } = UserDataMgr
    const isMoving = this.tabGroup.selectedValue === movingSkins
    const isListed = (id: number) => {
      // On the moving tab a skin without a data row is left out as well.
      if (!HeroDataMgr.isExitSkin(id) || (isMoving && !HeroDataMgr.getHeroSkinData(id)?.IsDynamic)) return false
      if (own === OwnFilterType.New) return skinData.isNewget(id)
      return own === OwnFilterType.None || skinData.isOwnSkin(id) === (own === OwnFilterType.Own)
    }
    // A god without skin ids adds nothing, and the skins of one god stay together.
    const skins = HeroDataMgr.heroCards.flatMap(({ Id }) => HeroDataMgr.getHeroSkinIds(Id) ?? []).filter(isListed)
    this.list(skins, id => this.createTile(id), HeroSkinComp, keepPosition)
  }

  private createTile(skinId: number): Node | null {
    const node = createHeroSkin()
    const view = node?.need(HeroSkinComp)
    if (!node || !view) return null
    const { skinData } = UserDataMgr
    const isNew = skinData.isNewget(skinId)
    node.name = `skin_${skinId}`
    view.skinId = skinId
    view.setWarningType(getWarningType(skinData.skinHasCompleteQuest(skinId), isNew), isNew)
    // Read only after skinId was set, as the tile was given nothing else to know its god by;
    // without a god the tile gets no touch handler.
    const { heroId } = view
    if (heroId) node.on('touch-end', () => WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, heroId, skinTab, skinId))
    return node
  }
}
