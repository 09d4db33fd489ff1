import { HeroDataMgr } from '#common/HeroDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import type { Label, Node } from '#engine'
import { RewardItemComp } from '#features/quest/rewards/RewardItemComp'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import type { PageComp } from '#ui/lists/PageComp'
import { createQuestRewardItem } from '#ui/view/widgetFactories'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { CollectionHeroComp } from './CollectionHeroComp'
import { HeroPage } from './HeroPage'

const rewardTotalWidth = 560
const rewardItemWidth = 101
const gap = 6

/** The collections to which a god belongs, and what they bring when they are complete. */
export class CollectionView extends HeroPage {
  ctrl!: ListViewCtrl
  pageComp!: PageComp
  prevNode!: Node
  nextNode!: Node
  collectionName!: Label
  rewardContainer!: Node
  collectionLabel!: Label
  private collections: readonly number[] = []

  override set heroId(heroId: number) {
    GameCore.on(GameCore.UPDATE_REWARDED_QUEST, this.updateView, this)
    this.collections = HeroDataMgr.getCollectionByHero(heroId) ?? []
    this.pageComp.canLoop = false
    this.pageComp.node.active = this.collections.length > 1
    this.pageComp.max = this.collections.length
    this.pageComp.node.on('pageChanged', this.onPagechanged, this)
    this.onPagechanged(0)
  }

  prevClick(): void {
    this.pageComp.prev()
  }

  nextClick(): void {
    this.pageComp.next()
  }

  private get collectionId(): number {
    return this.collections[this.pageComp.currentIndex] ?? 0
  }

  private onPagechanged(index: number): void {
    const book = HeroDataMgr.getHeroCollectionData(this.collectionId)
    this.prevNode.active = index > 0
    this.nextNode.active = index < this.collections.length - 1
    this.collectionName.text = book?.Name ?? ''
    this.ctrl.removeAllItems()
    for (const id of book?.HeroIds ?? []) this.addHero(id)
    this.ctrl.resizeContent()
    this.addRewards(book?.QuestIds ?? [])
    this.updateCollectionProgress()
  }

  private addHero(heroId: number): void {
    const node = createPrefabNode('prefabs/win/illustratedbook/collectionHero')
    if (!node) return
    node.need(CollectionHeroComp).heroId = heroId
    node.need(CollectionHeroComp).hero.node.on('touch-end', () => {
      WinMgr.closeWin()
      WinMgr.showWin(WinMgr.HeroDetail, WinMgr.Hide, heroId)
    })
    this.ctrl.addItem(node)
  }

  private addRewards(questIds: readonly number[]): void {
    this.rewardContainer.destroyChildren()
    const step = rewardItemWidth + gap
    const width = questIds.length * step - gap
    const first = Math.floor((rewardTotalWidth - width + rewardItemWidth) / 2)
    questIds.forEach((id, i) => {
      const box = createQuestRewardItem()
      if (!box) return
      const view = box.need(RewardItemComp)
      view.showCurrentCount = true
      view.questId = id
      box.x = first + i * step
      this.rewardContainer.addChild(box)
    })
  }

  private updateCollectionProgress(): void {
    const all = HeroDataMgr.getHeroCollectionData(this.collectionId)?.HeroIds?.length ?? 0
    const owned = HeroDataMgr.getCollectionheroOwnCount(this.collectionId)
    this.collectionLabel.text = StringUtils.Format(words_ch.collection_hero_progress, owned, all)
  }

  override updateView(): void {
    for (const box of this.rewardContainer.children) box.need(RewardItemComp).udpateView()
    for (const tile of this.ctrl.items) tile.need(CollectionHeroComp).updateView()
    this.updateCollectionProgress()
  }

  override onDestroy(): void {
    GameCore.removeAll(this)
  }
}
