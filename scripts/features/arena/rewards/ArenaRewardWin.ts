/*
 * Shows what the cups of an arena bring, either one cup with its items or the list of all cups,
 * and lets the player claim a reward. Opening fills the list once and starts with the details of
 * one cup; a click on a row returns to the details for that cup. The win count shown is
 * remembered, so that a change of the arena data can redraw the same cup.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { createItem } from '#ui/prefabs/widgetFactories'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { ArenaRewardItemComp } from './ArenaRewardItemComp'

/** Where the strip stands, by the number of its items. */
const stripX: Record<number, number> = { 1: 65, 2: 15 }
/**
 * Used for every count without an entry above: three or more items, and also none.
 */
const fullStripX = -40

/** What each cup of the arena brings, and the reward that was earned. */
export class ArenaRewardWin extends BaseWindow {
  override hideBanner = true
  ctrl!: ListViewCtrl
  listView!: Node
  /** One cup with all its items. */
  detailNode!: Node
  rewardItem!: ArenaRewardItemComp
  rewardContent!: Node
  /** Around the strip: keeps any number of items in the middle of the shelf. */
  shelfMiddle!: Node
  /** Says that there is nothing to claim. */
  rewardLabel!: Node
  getRewardNode!: Node
  private modeId = 0
  private winCount = 0
  private hasScrolled = false
  private glow: Node | null = null

  override show(modeId: number, winCount = 0): void {
    super.show()
    this.modeId = modeId
    this.redrawOn(GameCore.ARENA_DATA)
    this.fillList()
    // A count of 0 means that the caller names no cup, so the window picks one itself.
    this.showDetail(winCount || this.firstShown)
    this.showList(false)
  }

  private get arenaType(): number {
    return ModeDataMgr.getModeByid(this.modeId)?.ArenaType ?? 0
  }

  /** The cup of the run, else the highest. */
  private get firstShown(): number {
    const { arenaData } = UserDataMgr
    if (!arenaData.isjoin(this.modeId)) return ModeDataMgr.getArenaDataByType(this.arenaType)?.MaxWin ?? 0
    return arenaData.getArenaDataByType(this.arenaType)?.base_data?.win_count ?? 0
  }

  private fillList(): void {
    for (const row of ModeDataMgr.arenaRewards.filter(({ ArenaType }) => ArenaType === this.arenaType)) {
      const node = createPrefabNode('prefabs/win/arena/arenaRewardItem')
      // The first row that cannot be created ends the filling, and the content is not resized.
      if (!node) return
      node.need(ArenaRewardItemComp).setData(this.modeId, row)
      node.on('click', () => this.onRowTouch(row.TotalWin), this)
      this.ctrl.addItem(node)
    }
    this.ctrl.resizeContent()
  }

  private onRowTouch(winCount: number): void {
    this.showList(false)
    this.showDetail(winCount)
  }

  private showList(isShown: boolean): void {
    this.listView.active = isShown
    this.detailNode.active = !isShown
  }

  clickDetail(): void {
    this.showList(true)
    // Scrolls at the first opening of the list alone; afterwards the list stays where the player
    // left it.
    if (this.hasScrolled) return
    this.hasScrolled = true
    this.ctrl.scrollToIndex(this.winCount ? this.winCount + 1 : 0)
  }

  /**
   * The old items go before the row is looked up, so a count without a cup leaves an empty strip
   * with neither button nor label.
   */
  private showDetail(winCount: number): void {
    this.winCount = winCount
    this.rewardContent.destroyChildren()
    const row = ModeDataMgr.getArenaRewardByWin(this.arenaType, winCount)
    const canClaim = !!row && UserDataMgr.arenaData.canReward(this.arenaType)
    this.getRewardNode.active = canClaim
    this.rewardLabel.active = !!row && !canClaim
    this.setGlow(canClaim)
    if (!row) return
    this.rewardItem.setData(this.modeId, row)
    const rewards = row.Reward ?? []
    for (const { Id, Count } of rewards) {
      const item = createItem()
      // An item that cannot be created is skipped, but the strip is still placed by the full
      // number of rewards.
      if (!item) continue
      Object.assign(item.need(ItemComp), { enableTips: true, item: { item_id: Id, count: Count } })
      this.rewardContent.addChild(item)
    }
    this.rewardContent.x = stripX[rewards.length] ?? fullStripX
    const { x, width, scale } = this.rewardContent
    // Moves the parent back by the middle of the strip. With x 15, width 200 and scale 1 this
    // gives -15 - 100 = -115, and the strip's middle at 115 lands on 0.
    this.shelfMiddle.x = -x - (width * scale) / 2
  }

  private setGlow(isShown: boolean): void {
    // The old glow goes first, so repeated redraws do not pile up effects on the button.
    this.glow?.destroy()
    this.glow = null
    if (!isShown) return
    EfeMgr.playBtnGetAni(this.getRewardNode, false, glow => {
      this.glow = glow
    })
  }

  /**
   * Updates the rows in place instead of filling the list again, which would add every cup a
   * second time.
   */
  protected override redraw(): void {
    this.showDetail(this.winCount)
    for (const row of this.ctrl.items) row.need(ArenaRewardItemComp).updateView()
  }

  /**
   * Sends the request and changes nothing here; the button and the rows follow when the arena data
   * changes.
   */
  getReward(): void {
    WebSocketMgr.instance.ReqArenaGetReward(this.arenaType)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/arena/arenaRewardWin': Parameters<ArenaRewardWin['show']>
  }
}
