/*
 * Keeps three pages under one row of tabs and shows one of them at a time. show() subscribes to
 * the events and starts the tab group; from then on each change of tab arrives in onTabChanged,
 * which sets the title, hides the old page and starts the new one. A new shop record redraws the
 * items, and the dot on the cards tab is worked out again each second and on the card warnings.
 */
import { WarningEvent } from '#common/GameEnum'
import { word } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Touch } from '#engine'
import type { ActPasscardView } from '#features/shop/cards/ActPasscardView'
import { anyVipLevel } from '#features/shop/data/UserVipData'
import type { VipCtrl } from '#features/shop/vip/VipCtrl'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { getWarningType } from '#ui/describe/values'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { TabPageView } from '#ui/windows/TabPageView'
import type { RechargeCtrl } from './RechargeCtrl'

/**
 * Counts from 1, while the tab group counts places from 0, hence the "tab - 1" on the way in. The
 * values are also part of the keys of the words, such as recharge_tab_1.
 */
enum RechargeTab {
  LIST = 1,
  VIP,
  CARDS,
}

const nameOf = (tab: RechargeTab) => word(`recharge_tab_${tab}`) ?? ''

/** Where money turns into diamonds, VIP levels and daily cards. */
export class RechargeWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override openingSound = ''
  titleLabel!: Label
  tabGroup!: TabGroup
  recharge!: RechargeCtrl
  vip!: VipCtrl
  cards!: ActPasscardView
  /** Stands before the sun, unless the emblem of a VIP level does. */
  god!: Node
  private tabViewmap: Partial<Record<RechargeTab, TabPageView>> = {}
  private page: TabPageView | null = null

  override show(tab = RechargeTab.LIST): void {
    super.show()
    this.tabViewmap = {
      [RechargeTab.LIST]: this.recharge,
      [RechargeTab.VIP]: this.vip,
      [RechargeTab.CARDS]: this.cards,
    }
    this.redrawOn(GameCore.UPDATE_SHOP_RECORD_DATA)
    // A card may end.
    GameCore.on(GameCore.SECOND_TICK, this.updateCardWarning, this)
    GameCore.onWarning(WarningEvent.actWeekCard, this.updateCardWarning, this)
    GameCore.onWarning(WarningEvent.actMonthCard, this.updateCardWarning, this)
    // Listening starts before init, so that a tab which init announces is not missed.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const tabs = [RechargeTab.LIST, RechargeTab.VIP, RechargeTab.CARDS]
    this.tabGroup.init(
      tabs.map(value => ({ label: nameOf(value), value, needWarning: value === RechargeTab.CARDS })),
      tab - 1,
      false,
    )
    this.updateCardWarning()
  }

  /**
   * For a window that is already open: it just turns to the tab and leaves the subscriptions made
   * by show() alone.
   */
  override showAgain(tab = RechargeTab.LIST): void {
    this.setTab(tab - 1)
  }

  /** By its place, from 0 on. */
  setTab(index = 0): void {
    this.tabGroup.selectTabByIndex(index)
  }

  private onTabChanged(tab: RechargeTab): void {
    this.titleLabel.text = nameOf(tab)
    this.god.active = tab !== RechargeTab.VIP
    const page = this.tabViewmap[tab]
    // The title and the god are already set by now; the page that is showing is not started a
    // second time.
    if (!page || page === this.page) return
    this.page?.hide()
    this.page = page
    page.init(this.node)
  }

  protected override redraw(): void {
    this.recharge.updateItems()
    this.updateCardWarning()
  }

  private updateCardWarning(): void {
    const player = UserDataMgr.instance
    const isWaiting = player.actWeekRewardWarning() || player.actMonthRewardWarning()
    // One dot stands for both cards, so either waiting reward lights it.
    this.tabGroup.setWarningActive(RechargeTab.CARDS, getWarningType(isWaiting, false))
  }

  /** This window has asked for the dots of single levels; the dots elsewhere stand for all of them. */
  override onClose(touch?: Touch): void {
    GameCore.emitWarning(WarningEvent.vipReward, anyVipLevel)
    super.onClose(touch)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/rechargeWin': Parameters<RechargeWin['show']>
  }
}
