import { DateUtils } from '#common/DateUtils'
import { WarningEvent } from '#common/enums'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, type Init } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { buyMissing } from '#ui/view/buyMissing'
import { getCurrencyIconPath } from '#ui/view/paths'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { RecruitDataMgr } from '../data/RecruitDataMgr'
import { drawPrice } from './drawPrice'
import type { RarestFinds } from './RarestFinds'
import type { RecruitQuests } from './RecruitQuests'
import { RecruitTabComp } from './RecruitTabComp'

const { RCTHero, RCTBuildCard, RCTGold } = gameconf.RecruitCategoryType
const { CURTGold } = gameconf.CurrencyType
const { RTFree, RTOne, RTTen } = gameconf.RecruitType

const scenes: Record<number, [path: string, animation: string]> = {
  [RCTHero]: ['UI/shenlingzhaomu/slzm/slzm', 'daiji'],
  [RCTBuildCard]: ['UI/gouzhuzhaomu/gzzm/gzzm', 'daiji'],
  [RCTGold]: ['UI/jinbizhaomu/jinbizhaomu', 'loop'],
}

/** Where heroes, build cards and more are drawn. The results come in windows of their own, above this one. */
export class RecruitWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  bg!: RuntimeImg
  title!: Label
  titleImg!: RuntimeImg
  effNode!: RuntimeSpine
  tabContainer!: Node
  /** The buttons that draw; `disable` stands in for them until the result has been seen. */
  content!: Node
  disable!: Node
  singleDrawIcon!: Sprite
  singleItemIcon!: RuntimeImg
  singleItemCount!: Label
  multiDrawIcon!: Sprite
  multiItemIcon!: RuntimeImg
  multiItemCount!: Label
  multiDrawPrompt!: Sprite
  free_warning!: Node
  /** Counts down to the next free draw. */
  freeNode!: Node
  freeCountdownLabel!: Label
  quests!: RecruitQuests
  finds!: RarestFinds
  private category = 0
  private tabs: RecruitTabComp[] = []

  override show(category: number = RCTHero): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    this.enableDraws(true)
    GameCore.onWarning(WarningEvent.recruit, this.updateFree, this)
    GameCore.on(GameCore.SECOND_TICK, this.updateCountdown, this)
    GameCore.on(GameCore.DRAW_AGAINST, this.onResultClosed, this)
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, () => this.enableDraws(true), this)
    GameCore.on(GameCore.UPDATE_REWARDED_QUEST, this.updateQuests, this)
    GameCore.on(GameCore.NOTIFY_QUESTDATA, this.updateQuests, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPRECRUIT, this.onReply, this)
    this.buildTabs()
    this.showContent(category)
  }

  private buildTabs(): void {
    for (const row of RecruitDataMgr.recruitDatas.filter(RecruitDataMgr.isForever)) {
      const tab = createPrefabNode('prefabs/win/recruit/recruitTab')?.need(RecruitTabComp)
      if (!tab) continue
      tab.node.name = `pool_${row.Id}`
      tab.data = row
      this.tabContainer.addChild(tab.node)
      this.tabs.push(tab)
      tab.node.on('click', () => {
        AudioMgr.inst.playClick()
        this.showContent(row.Category)
      })
    }
  }

  showContent(category: number): void {
    if (category === this.category) return
    this.category = category
    this.bg.load(`popup/bg_recruit_${category}`)
    this.titleImg.load(`popup/recruit/title_${category}`)
    this.singleDrawIcon.picture = `popup/recruit/draw_s_${category}`
    this.multiDrawIcon.picture = `popup/recruit/draw_m_${category}`
    this.multiDrawPrompt.picture = `popup/recruit/prompt_${category}`
    const scene = scenes[category]
    if (scene) this.effNode.loadAndPlay(scene[0], scene[1], true, null, false)
    for (const tab of this.tabs) tab.selected = tab.data?.Category === category
    this.title.text = this.tabs.find(tab => tab.selected)?.data?.Title ?? ''
    this.finds.show(category)
    this.updateQuests()
    this.updateFree()
    const ticket = this.param(RTTen)?.ReqItemId || this.param(RTOne)?.ReqItemId
    this.banner_itemIds = ticket ? [ticket] : null
    if (WinMgr.lastPopupWindow === this) this.updateBannerVisible()
  }

  private param(type: gameconf.RecruitType) {
    return RecruitDataMgr.getRecruitParam(this.category, type)
  }

  private updateQuests(): void {
    this.quests.show(this.category)
  }

  private updatePrices(): void {
    for (const [type, icon, label] of [
      [RTOne, this.singleItemIcon, this.singleItemCount],
      [RTTen, this.multiItemIcon, this.multiItemCount],
    ] as const) {
      const param = this.param(type)
      const price = param && drawPrice(param)
      if (!price?.Id) continue
      if (price.Id === GameCore.goldID) icon.spriteFrame = GameCore.res.get(getCurrencyIconPath(CURTGold))
      else icon.load(ItemDataMgr.getItemIconRes(price.Id))
      label.text = `x${price.Count}`
    }
  }

  // Free draws

  private get isFree(): boolean {
    return UserDataMgr.recruitData.recruitIsFree(this.category)
  }

  private updateFree(): void {
    for (const tab of this.tabs) tab.updateView()
    this.updatePrices()
    this.free_warning.active = this.isFree
    if (this.isFree) this.singleItemCount.text = words_ch.free
    this.updateCountdown()
  }

  private updateCountdown(): void {
    const next = this.param(RTFree) && UserDataMgr.recruitData.getRecruitFreeData(this.category)?.next_refresh_time
    const left = (next || 0) - GameCore.serverTimeStamp
    this.freeNode.active = left > 0
    this.freeCountdownLabel.text = left > 0 ? DateUtils.countdownFormatToDate(left) : ''
  }

  // Drawing

  private enableDraws(enabled: boolean): void {
    this.content.active = enabled
    this.disable.active = !enabled
  }

  drawOne(): void {
    if (this.isFree) {
      this.enableDraws(true)
      this.request(RTFree)
    } else this.payFor(RTOne)
  }

  drawTen(): void {
    this.payFor(RTTen)
  }

  private payFor(type: gameconf.RecruitType): void {
    const param = this.param(type)
    if (!param) return
    const price = drawPrice(param)
    const missing = price.Count - UserDataMgr.getItemCount(price.Id)
    this.enableDraws(missing > 0)
    if (missing > 0) buyMissing(price.Id, missing)
    else this.request(type, param.ReqItemId ? price : null)
  }

  private request(type: gameconf.RecruitType, ticket?: Init<gameconf.ItemPack> | null): void {
    const row = this.tabs.find(tab => tab.selected)?.data
    if (row) WebSocketMgr.instance.ReqRecruit(row.Id, row.Category, type, ticket)
  }

  private onReply({ error_code }: cmsg.CRespRecruit): void {
    if (!error_code) return
    WinMgr.closeAllToTarget(WinMgr.RECRUIT, false)
    this.enableDraws(true)
  }

  private onResultClosed(again: boolean, isSingle?: boolean): void {
    if (!again) this.enableDraws(true)
    else if (isSingle) this.drawOne()
    else this.drawTen()
  }

  // What the pool holds

  showPool(): void {
    WinMgr.showWin(WinMgr.DRAWCARDPREVIEW, WinMgr.None, this.category)
  }

  showRates(): void {
    WinMgr.showWin(WinMgr.RECRUITRATE, WinMgr.Hide, this.category)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recruit/recruitWin': Parameters<RecruitWin['show']>
  }
}
