import { DateUtils } from '#common/DateUtils'
import { WarningEvent } from '#common/enums'
import { ItemDataMgr } from '#common/ItemDataMgr'
import type { RecruitParam } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Label, Node, RichText, Sprite } from '#engine'
import { RecruitDataMgr } from '#features/shop/data/RecruitDataMgr'
import { drawPrice } from '#features/shop/recruit/drawPrice'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { buyMissing } from '#ui/view/buyMissing'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { hasFreeRecruit, mayRecruitFree } from '../data/freeRecruit'
import { HeroSpiritRecruitTabComp } from './HeroSpiritRecruitTabComp'

const { RCTHeroSpirit } = gameconf.RecruitCategoryType
const { RTFree, RTOne, RTTen } = gameconf.RecruitType

/** Where spirits are called. Who has come is shown in a window of its own, above this one. */
export class HeroSpiritRecuitWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  bg!: RuntimeImg
  effNode!: RuntimeSpine
  tabContainer!: Node
  singleDrawIcon!: Sprite
  singleItemIcon!: RuntimeImg
  singleItemCount!: Label
  multiDrawIcon!: Sprite
  multiItemIcon!: RuntimeImg
  multiItemCount!: Label
  multiDrawPrompt!: Sprite
  free_warning!: Node
  /** Counts down to the day of the next free call. */
  freeNode!: Node
  freeCountdownLabel!: Label
  richText!: RichText
  private category = 0
  private tabs: HeroSpiritRecruitTabComp[] = []

  override show(category: number = RCTHeroSpirit): void {
    AudioMgr.inst.playUIOpen()
    this.category = category
    this.redrawOn(GameCore.SECOND_TICK, GameCore.UER_COUTER, GameCore.NOTIFY_UPDATEVIPEXP)
    GameCore.onWarning(WarningEvent.heroSpiritRecruit, this.redraw, this)
    GameCore.on(GameCore.DRAW_AGAINST, this.onResultClosed, this)
    super.show()
  }

  override init(): void {
    for (const row of RecruitDataMgr.recruitSpiritData.filter(RecruitDataMgr.isForever)) {
      const tab = createPrefabNode('adventure/prefabs/herospirit/heroRecruitTab')?.need(HeroSpiritRecruitTabComp)
      if (!tab) continue
      tab.node.name = `pool_${row.Id}`
      tab.data = row
      this.tabContainer.addChild(tab.node)
      this.tabs.push(tab)
      tab.node.on('click', () => {
        AudioMgr.inst.playClick()
        this.choose(row.Category)
      })
    }
    this.richText.text = words_ch.vip_recurite
    this.effNode.loadAndPlay('UI/zhyl/zhyl', 'rest', true, null, false)
    this.choose(this.category)
  }

  private choose(category: number): void {
    this.category = category
    for (const tab of this.tabs) tab.selected = tab.data?.Category === category
    this.bg.load(`popup/bg_recruit_${category}`)
    this.singleDrawIcon.picture = `adventure/herospirit/draw_s_${category}`
    this.multiDrawIcon.picture = `adventure/herospirit/draw_m_${category}`
    this.multiDrawPrompt.picture = `adventure/herospirit/prompt_${category}`
    const ticket = this.param(RTOne)?.ReqItemId
    this.banner_itemIds = ticket ? [ticket] : null
    this.redraw()
    if (WinMgr.lastPopupWindow === this) this.updateBannerVisible()
  }

  private param(type: gameconf.RecruitType): RecruitParam | null {
    return RecruitDataMgr.getRecruitParam(this.category, type)
  }

  protected override redraw(): void {
    const isFree = hasFreeRecruit()
    for (const [type, icon, label] of [
      [RTOne, this.singleItemIcon, this.singleItemCount],
      [RTTen, this.multiItemIcon, this.multiItemCount],
    ] as const) {
      const param = this.param(type)
      if (!param) continue
      const price = drawPrice(param)
      icon.load(ItemDataMgr.getItemIconRes(price.Id))
      label.text = type === RTOne && isFree ? words_ch.free : `x${price.Count}`
    }
    for (const tab of this.tabs) tab.updateFreeRecruit(isFree)
    this.free_warning.active = isFree
    this.freeNode.active = mayRecruitFree() && !isFree
    const left = DateUtils.getDateZeroLeft(GameCore.serverTimeStamp) + 1
    this.freeCountdownLabel.text = DateUtils.countdownFormatToDate(left)
  }

  singleRecruit(): void {
    if (!hasFreeRecruit()) this.payFor(RTOne)
    else if (this.param(RTFree)) this.request(RTOne)
  }

  multiRecruit(): void {
    this.payFor(RTTen)
  }

  private payFor(type: gameconf.RecruitType): void {
    const param = this.param(type)
    if (!param) return
    const price = drawPrice(param)
    const missing = price.Count - UserDataMgr.getItemCount(price.Id)
    if (missing > 0) buyMissing(price.Id, missing)
    else this.request(type, price)
  }

  private request(type: gameconf.RecruitType, price?: Parameters<WebSocketMgr['ReqRecruit']>[3]): void {
    const row = this.tabs.find(tab => tab.selected)?.data
    if (row) WebSocketMgr.instance.ReqRecruit(row.Id, row.Category, type, price)
  }

  private onResultClosed(again: boolean, isSingle?: boolean): void {
    if (!again) return
    if (isSingle) this.singleRecruit()
    else this.multiRecruit()
  }

  showRecruitDetail(): void {
    WinMgr.showWin(WinMgr.DRAWCARDPREVIEW, WinMgr.None, this.category)
  }

  helpClick(): void {
    WinMgr.showWin(WinMgr.RECRUITRATE, WinMgr.Hide, this.category)
  }

  override onDestroy(): void {
    super.onDestroy()
    GameCore.emit(GameCore.NOTIFY_SPIRITDATA)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/heroSpiritRecruitWin': Parameters<HeroSpiritRecuitWin['show']>
  }
}
