/*
 * Shows a player's profile on four tabs that read one record. For the player himself ownDetail
 * supplies it at once and notices renew it; for others show sends a request and the answer fills
 * it. The first record starts the tabs, and choosing one hands the record to its page through
 * init. Later data is copied into the same object, so pages keep their reference, and only the
 * current page is redrawn.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { TabPageView } from '#ui/windows/TabPageView'
import { ownDetail } from './ownDetail'
import type { Detail } from './ProfilePage'

/**
 * Each value is an index into pages, so the order has to match the holders in the window's layout.
 */
const tabs = [
  { label: words_ch.userinfo_tab_0, value: 0 },
  { label: words_ch.userinfo_tab_1, value: 1 },
  { label: words_ch.userinfo_tab_2, value: 2 },
  { label: words_ch.userinfo_tab_3, value: 3 },
]

/** The profile of the player, or of somebody else: who he is, what he played, his titles and his seasons. */
export class UserInfoWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  tabGroup!: TabGroup
  /** By the value of their tabs. */
  pages!: readonly TabPageView<[Detail]>[]
  private page: TabPageView<[Detail]> | null = null
  private userId = 0
  /** All pages read it. */
  private detail: Detail | null = null

  /** Without a player it is one's own. */
  override show(userId = 0): void {
    super.show()
    this.userId = userId || GameCore.myUserData.userId
    if (this.isOwn) {
      this.redrawOn(GameCore.userInfo(), GameCore.NOTIFY_UPDATE_EXP, GameCore.NOTIFY_UPDATE_LADDER)
      this.redrawOn(GameCore.NOTIFY_UPDATETITLE, GameCore.NOTIFY_GAMERECORD, GameCore.NOTIFY_UPDATEVIPEXP)
      this.redrawOn(GameCore.NOTIFY_UPDATEHERO, GameCore.NOTIFY_UPDATESKIN, GameCore.NOTIFY_UPDATEBUILDCARD)
      this.redrawOn(GameCore.ARENA_DATA)
      this.detail = ownDetail()
      this.updateView()
    } else {
      WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPUSERDETAILINFO, this.onUserDetailInfo, this)
      // No notices are named here, since those of the player do not concern somebody else's
      // profile.
      this.redrawOn()
      this.awaitsAnswer = true
      WebSocketMgr.instance.ReqUserInfo(this.userId)
    }
  }

  private get isOwn(): boolean {
    return this.userId === GameCore.myUserData.userId
  }

  private updateView(): void {
    // Connected before init, so that a tab announced during init is not missed.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    this.tabGroup.init(tabs)
  }

  private onUserDetailInfo({ error_code, info }: cmsg.CRespUserDetailInfo): void {
    // Comes before the check for errors, so the wait ends on a refusal as well.
    this.awaitsAnswer = false
    if (error_code) {
      GameCore.addActionInfo(words_ch.UserInfoWin + error_code)
      return
    }
    // Answers about another player than the one shown are dropped.
    if (!info || info.info?.user_id !== this.userId) return
    // The totals are added before the record is stored, so pages find key 0 from the start.
    for (const collection of [info.hero_collection, info.skin_collection, info.build_card_collection]) {
      calcCollection(collection)
    }
    // The VIP level may stand in the player's record only.
    info.vip_level ||= info.info.vip_level
    info.is_vip_active ||= info.info.is_vip_active
    // A repeated answer is written into the existing object. Replacing it would leave the pages
    // with the old one.
    if (this.detail) {
      Object.assign(this.detail, info)
      this.page?.updateView()
      return
    }
    this.detail = info
    this.updateView()
  }

  private onTabChanged(tab: number): void {
    this.selectTabView(this.pages[tab])
  }

  private selectTabView(page: TabPageView<[Detail]> | undefined): void {
    // Ignores a tab without a page, a choice before the record is there, and the page already
    // shown.
    if (!page || !this.detail || page === this.page) return
    // The old page goes first, which also switches off its ground before the new one is lit.
    this.page?.hide()
    this.page = page
    page.init(this.detail)
  }

  protected override redraw(): void {
    if (this.isOwn) this.onUserChanged()
    // Only a lost line brings somebody else's profile here, and the answer may be lost with it.
    else WebSocketMgr.instance.ReqUserInfo(this.userId)
  }

  private onUserChanged(): void {
    // ownDetail builds a new object each time, so its values are copied over to keep the one that
    // pages hold.
    if (this.detail) Object.assign(this.detail, ownDetail())
    this.page?.updateView()
  }
}

/** Key 0 holds how much there is in all. */
function calcCollection(counts: Record<number, number>): void {
  // Keys come as strings, hence Number. Key 0 is left out of the sum, so a second run gives the
  // same: {0: 5, 1: 2, 3: 3} stays at 5.
  counts[0] = Object.entries(counts).reduce((sum, [kind, count]) => (Number(kind) ? sum + count : sum), 0)
}

/**
 * Ties the arguments for this window key to those of show, so a change there is checked at the
 * callers.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/user/userInfoWin': Parameters<UserInfoWin['show']>
  }
}
