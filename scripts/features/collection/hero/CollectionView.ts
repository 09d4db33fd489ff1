/*
 * Pages through the collections that contain a given hero or skin and shows the tiles, the rewards
 * and the progress of each. Setting heroId or skinId looks up the collections and calls open,
 * which draws the first page through onPagechanged. A tapped hero opens his detail window, while a
 * tapped skin is selected and announced by an event. Updates refresh the existing tiles and
 * rewards without building them again.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { CollectionRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import type { Label, Node } from '#engine'
import { RewardItemComp } from '#features/quest/rewards/RewardItemComp'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import type { PageComp } from '#ui/lists/PageComp'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { createQuestRewardItem } from '#ui/prefabs/widgetFactories'
import { WinMgr } from '#ui/windows/WinMgr'
import { CollectionHeroComp } from './CollectionHeroComp'
import { HeroPage } from './HeroPage'

const rewardTotalWidth = 560
const rewardItemWidth = 101
const gap = 6

/** The collections to which a god or a skin belongs, and what they bring when they are complete. */
export class CollectionView extends HeroPage {
  ctrl!: ListViewCtrl
  pageComp!: PageComp
  prevNode!: Node
  nextNode!: Node
  collectionName!: Label
  rewardContainer!: Node
  collectionLabel!: Label
  private collections: readonly number[] = []
  private isOfSkins = false
  private selectedSkin: CollectionHeroComp | null = null

  override set heroId(heroId: number) {
    this.open(HeroDataMgr.getCollectionByHero(heroId))
  }

  /**
   * The flag must be set before open, which draws the first page at once and asks progress whether
   * to read skins or heroes.
   */
  set skinId(skinId: number) {
    this.isOfSkins = true
    this.open(HeroDataMgr.getCollectionBySkin(skinId))
  }

  private open(collections: readonly number[] = []): void {
    GameCore.on(GameCore.UPDATE_REWARDED_QUEST, this.updateView, this)
    this.collections = collections
    this.pageComp.canLoop = false
    // With one collection or none there is nothing to turn to, so the pager is hidden.
    this.pageComp.node.active = collections.length > 1
    this.pageComp.max = collections.length
    this.pageComp.node.on('pageChanged', this.onPagechanged, this)
    // The first page is drawn by a direct call and needs no pageChanged event.
    this.onPagechanged(0)
  }

  prevClick(): void {
    this.pageComp.prev()
  }

  nextClick(): void {
    this.pageComp.next()
  }

  private get collectionId(): number {
    // With no collections the id is 0, for which the row may be missing; progress then gives an
    // empty list of ids.
    return this.collections[this.pageComp.currentIndex] ?? 0
  }

  /** What is collected, and how much of it the player has for good. */
  private get progress(): { row?: CollectionRow; ids: readonly number[]; owned: number; text: string } {
    const id = this.collectionId
    if (this.isOfSkins) {
      const row = HeroDataMgr.getSkinCollectionData(id)
      const owned = HeroDataMgr.getCollectionSkinOwnCount(id)
      return { row, ids: row?.SkinIds ?? [], owned, text: words_ch.collection_skin_progress }
    }
    const row = HeroDataMgr.getHeroCollectionData(id)
    const owned = HeroDataMgr.getCollectionheroOwnCount(id)
    return { row, ids: row?.HeroIds ?? [], owned, text: words_ch.collection_hero_progress }
  }

  private onPagechanged(index: number): void {
    // The row comes from the pager's currentIndex, not from the argument, so the pager must
    // already stand on the new page when this runs.
    const { row, ids } = this.progress
    this.prevNode.active = index > 0
    // With three collections, index 0 hides the way back and index 2 the way on.
    this.nextNode.active = index < this.collections.length - 1
    this.collectionName.text = row?.Name ?? ''
    // The selected tile is about to be removed. Kept here, it would be deselected by the next tap
    // although it is gone.
    this.selectedSkin = null
    this.ctrl.removeAllItems()
    for (const id of ids) this.addTile(id)
    this.ctrl.resizeContent()
    this.addRewards(row?.QuestIds ?? [])
    this.updateCollectionProgress()
  }

  private addTile(id: number): void {
    const tile = createPrefabNode('prefabs/win/illustratedbook/collectionHero')?.need(CollectionHeroComp)
    if (!tile) return
    if (this.isOfSkins) tile.skinId = id
    else tile.heroId = id
    // The listener sits on the face, which is the skin's node once skinId is set, so it must be
    // added after the id.
    tile.face.on('touch-end', () => (this.isOfSkins ? this.selectSkin(tile) : this.showHero(id)))
    this.ctrl.addItem(tile.node)
  }

  private showHero(heroId: number): void {
    // The present window is closed before the hero's detail is shown, so the two calls must keep
    // this order.
    WinMgr.closeWin()
    WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, heroId)
  }

  private selectSkin(tile: CollectionHeroComp): void {
    AudioMgr.inst.playClick()
    // The old tile is released before the new one is marked. Tapping the selected tile again
    // therefore leaves it selected, and the event is sent once more.
    if (this.selectedSkin) this.selectedSkin.selected = false
    this.selectedSkin = tile
    tile.selected = true
    // HeroDetailWin listens to this and shows the skin behind the page.
    GameCore.emit(GameCore.SELECT_SKIN_CHANGED, tile.skinId)
  }

  private addRewards(questIds: readonly number[]): void {
    this.rewardContainer.destroyChildren()
    const step = rewardItemWidth + gap
    const width = questIds.length * step - gap
    // Centres the row, counted by the middles of its boxes. Three rewards are 3 * 107 - 6 = 315
    // wide, so the first stands at floor((560 - 315 + 101) / 2) = 173 and the others at 280 and
    // 387.
    const first = Math.floor((rewardTotalWidth - width + rewardItemWidth) / 2)
    questIds.forEach((id, i) => {
      const box = createQuestRewardItem()
      // A box that can't be made leaves its place empty, since the others are placed by their
      // index.
      if (!box) return
      const view = box.need(RewardItemComp)
      view.showCurrentCount = true
      view.questId = id
      box.x = first + i * step
      this.rewardContainer.addChild(box)
    })
  }

  private updateCollectionProgress(): void {
    const { ids, owned, text } = this.progress
    this.collectionLabel.text = StringUtils.Format(text, owned, ids.length)
  }

  /**
   * Nothing is rebuilt here, so the selected tile and the reference to it stay valid.
   */
  override updateView(): void {
    for (const box of this.rewardContainer.children) box.need(RewardItemComp).udpateView()
    for (const tile of this.ctrl.items) tile.need(CollectionHeroComp).updateView()
    this.updateCollectionProgress()
  }
}
