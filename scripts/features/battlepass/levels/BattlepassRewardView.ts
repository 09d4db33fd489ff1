import type { BattlePassLevelConfRow } from '#common/tables/rows'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, Sprite } from '#engine'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TabPageView } from '#ui/windows/TabPageView'
import { BattlepassLevelItem } from './BattlepassLevelItem'
import type { FeaturedLevel } from './FeaturedLevel'

/** Levels before the player's own that are seen when the track opens. */
const levelsBefore = 2

/** The rewards of all levels, one column each, and the next great one beside them. */
export class BattlepassRewardView extends TabPageView {
  listCtrl!: ListViewCtrl
  specifyRewardItem!: FeaturedLevel
  /** The sign of the upper row, which has a lock. */
  advanceNode!: Sprite
  private season = 0
  /** Of the player, when the list was last moved. */
  private level = 0

  override init(owner: Node): void {
    super.init(owner)
    const { currentSeason } = UserDataMgr.bpData
    if (currentSeason !== this.season) this.initRewardContent(currentSeason)
    else this.updateView()
  }

  private initRewardContent(season: number): void {
    this.season = season
    this.listCtrl.removeAllItems()
    this.listCtrl.addTiles(UserConfMgr.getSeasonLevelDatas(season) ?? [], levelData => {
      const item = createPrefabNode('prefabs/win/battlepass/bpLevelItem')
      if (item) item.need(BattlepassLevelItem).levelData = levelData
      return item
    })
    this.listCtrl.appear()
    this.updateAdvendReward()
    this.listCtrl.scrollView.node.on('ended', this.onScrollEnd, this)
    this.feature(UserDataMgr.bpData.currentLevel)
    // The list has its size from the next frame on.
    this.nextFrame(() => this.goToLevel(0))
  }

  private goToLevel(seconds: number): void {
    this.level = UserDataMgr.bpData.currentLevel
    this.listCtrl.scrollTo(this.shareOf(this.level - levelsBefore), seconds)
    this.onScrollEnd()
  }

  /** How much of its way the list goes until this level is the first that is seen, with all of its column. */
  private shareOf(level: number): number {
    const { scrollView, itemWidth, spacingx } = this.listCtrl
    const way = Math.max(0, level - 1) * (itemWidth + spacingx)
    return Math.min(1, way / (scrollView.max.x || 1))
  }

  private get cells(): BattlepassLevelItem[] {
    return this.listCtrl.items.map(item => item.need(BattlepassLevelItem))
  }

  override updateView(): void {
    this.updateAdvendReward()
    for (const cell of this.cells) cell.updateView()
    if (this.level && this.level !== UserDataMgr.bpData.currentLevel) this.goToLevel(0.3)
  }

  private updateAdvendReward(): void {
    const { hasAdvanced } = UserDataMgr.bpData
    this.advanceNode.color = hasAdvanced ? 0xffffff : 0x747474
    this.advanceNode.node.child('lock')!.active = !hasAdvanced
  }

  /** The next great level after those that can be seen. */
  private onScrollEnd(): void {
    this.listCtrl.refreshViewRect()
    const seen = this.cells.flatMap(({ node, levelData }) => (node.active && levelData ? levelData : []))
    const last = seen.findLast(({ ClientRewardType }) => ClientRewardType)
    if (last) this.feature(last.Level, last)
  }

  private feature(level: number, last: BattlePassLevelConfRow | null = null): void {
    const row = UserDataMgr.bpData.getNextClientRewardTypeByLv(level) ?? last
    if (row) this.specifyRewardItem.show(row)
  }
}
