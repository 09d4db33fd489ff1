/*
 * Shared ground of the windows that draw from pools. buildTabs() makes a tab for each lasting
 * pool, and showContent() turns to one by its category, which sets the pictures, prices and free
 * draw. A draw goes through payFor(), which either offers to buy what is missing or pays and sends
 * the request. When the result closes with a wish for more, onResultClosed() returns to the pool
 * drawn from and draws again. Subclasses supply the free draw and the names of the pictures.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { RecruitDataMgr } from '#common/tables/RecruitDataMgr'
import type { RecruitConfRow, RecruitParam } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type Init } from '#schema/messages'
import { getCurrencyIconPath } from '#ui/describe/paths'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { buyMissing } from '#ui/ways/buyMissing'
import { payWith } from '#ui/ways/payWith'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { drawPrice } from './drawPrice'
import { RecruitTabComp } from './RecruitTabComp'

const { CURTGold } = gameconf.CurrencyType
const { RTOne, RTTen } = gameconf.RecruitType

/** Pools to draw from, one draw or ten. What was drawn is shown in windows of its own, above this one. */
export abstract class RecruitPoolsWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  bg!: RuntimeImg
  effNode!: RuntimeSpine
  tabContainer!: Node
  /** The buttons that draw. */
  content!: Node
  singleBtnNode!: Node
  singleDrawIcon!: Sprite
  singleItemIcon!: RuntimeImg
  singleItemCount!: Label
  multiBtnNode!: Node
  multiDrawIcon!: Sprite
  multiItemIcon!: RuntimeImg
  multiItemCount!: Label
  multiDrawPrompt!: Sprite
  free_warning!: Node
  /** Counts down to the next free draw. */
  freeNode!: Node
  freeCountdownLabel!: Label
  /**
   * 0 until the first showContent().
   */
  protected category = 0
  /** The pool that was drawn from last. */
  private drawn = 0
  protected tabs: RecruitTabComp[] = []
  /** Of the pictures that name the draws. */
  protected abstract readonly folder: string
  /** Tells that a draw happened, though a lost line has hidden what came. */
  protected abstract readonly unseen: string

  protected abstract get isFree(): boolean
  /** Nothing where no free draw is to come. */
  protected abstract get secondsToFree(): number
  protected abstract drawFree(): void

  /**
   * Has to run before showContent(), which marks the selected tab among those made here. Tabs are
   * added to the existing ones, so a second call would double them.
   */
  protected buildTabs(prefab: string, rows: readonly RecruitConfRow[]): void {
    for (const row of rows.filter(RecruitDataMgr.isForever)) {
      const tab = createPrefabNode(prefab)?.need(RecruitTabComp)
      if (!tab) continue
      tab.node.name = `pool_${row.Id}`
      tab.data = row
      this.tabContainer.addChild(tab.node)
      this.tabs.push(tab)
      tab.node.on('click', () => this.showContent(row.Category))
    }
  }

  /**
   * Found by the selected tab, so it is null while no tab is selected, and then request() sends
   * nothing.
   */
  protected get pool(): RecruitConfRow | null {
    return this.tabs.find(tab => tab.selected)?.data ?? null
  }

  showContent(category: number): void {
    // A tap on the open tab loads nothing again. To refresh the same pool, call
    // updateCurrentFreeRecruit() instead.
    if (category === this.category) return
    this.category = category
    for (const tab of this.tabs) tab.selected = tab.data?.Category === category
    this.bg.load(`popup/bg_recruit_${category}`)
    this.singleDrawIcon.picture = `${this.folder}/draw_s_${category}`
    this.multiDrawIcon.picture = `${this.folder}/draw_m_${category}`
    this.multiDrawPrompt.picture = `${this.folder}/prompt_${category}`
    this.updateCurrentFreeRecruit()
    // The banner shows the item that pays for ten draws, or else the one for a single draw. A pool
    // that asks for neither passes null.
    const ticket = this.param(RTTen)?.ReqItemId || this.param(RTOne)?.ReqItemId
    this.banner_itemIds = ticket ? [ticket] : null
    this.changeBanner()
  }

  protected param(type: gameconf.RecruitType): RecruitParam | null {
    return RecruitDataMgr.getRecruitParam(this.category, type)
  }

  private updateRecruitView(): void {
    for (const [type, button, icon, label] of [
      [RTOne, this.singleBtnNode, this.singleItemIcon, this.singleItemCount],
      [RTTen, this.multiBtnNode, this.multiItemIcon, this.multiItemCount],
    ] as const) {
      const param = this.param(type)
      // A pool without this kind of draw loses the button altogether.
      button.active = !!param
      const price = param && drawPrice(param)
      // Without an item to pay with, the icon and the count stay as they were.
      if (!price?.Id) continue
      if (price.Id === GameCore.goldID) icon.spriteFrame = GameCore.res.get(getCurrencyIconPath(CURTGold))
      else icon.load(ItemDataMgr.getItemIconRes(price.Id))
      label.text = `x${price.Count}`
    }
  }

  protected updateCurrentFreeRecruit(): void {
    this.updateRecruitView()
    this.free_warning.active = this.isFree
    // Has to follow updateRecruitView(), which writes the price into the same label.
    if (this.isFree) this.singleItemCount.text = words_ch.free
    this.updateCountdown()
  }

  protected updateCountdown(): void {
    // At 0 or below, the countdown is hidden and its text emptied.
    const left = this.secondsToFree
    this.freeNode.active = left > 0
    this.freeCountdownLabel.text = left > 0 ? DateUtils.countdownFormatToDate(left) : ''
  }

  singleRecruit(): void {
    // A free draw goes first and skips the payment. This also holds for a repeated draw, since
    // onResultClosed() comes through here.
    if (this.isFree) this.drawFree()
    else this.payFor(RTOne)
  }

  multiRecruit(): void {
    this.payFor(RTTen)
  }

  /** Answers whether the server was asked; otherwise the player is offered what he lacks. */
  protected payFor(type: gameconf.RecruitType): boolean {
    const param = this.param(type)
    if (!param) return false
    const price = drawPrice(param)
    // With a price of 10 and 7 in the bag, 3 are missing: these are offered for purchase and the
    // answer is false. With 10 or more, the difference is 0 or less and the payment goes ahead.
    const missing = price.Count - UserDataMgr.getItemCount(price.Id)
    if (missing > 0) buyMissing(price.Id, missing)
    else payWith(price.Id, () => this.request(type, param.ReqItemId ? price : null), this.unseen)
    return missing <= 0
  }

  protected request(type: gameconf.RecruitType, ticket?: Init<gameconf.ItemPack> | null): void {
    const { pool } = this
    if (!pool) return
    // Kept for onResultClosed(), because the category may have changed by the time the result is
    // closed.
    this.drawn = pool.Category
    WebSocketMgr.instance.ReqRecruit(pool.Id, pool.Category, type, ticket)
  }

  protected onResultClosed(again: boolean, isSingle?: boolean): void {
    if (!again) return
    // The player may have turned to another one before the result was there.
    this.showContent(this.drawn || this.category)
    // The draw is paid for anew, so it can end in an offer to buy when the player has run out.
    if (isSingle) this.singleRecruit()
    else this.multiRecruit()
  }

  showRecruitDetail(): void {
    WinMgr.showWin(WinMgr.DRAWCARDPREVIEW, WinMgr.None, this.category)
  }

  helpClick(): void {
    WinMgr.showWin(WinMgr.RECRUITRATE, WinMgr.Hide, this.category)
  }
}
