/*
 * Shows one of three lists of people, chosen by tab, with counts and a search box. Data reaches it
 * through SocialDataMgr and two socket answers; the view is then either rebuilt from the list or
 * only refreshed row by row. Tab changes always rebuild, while list events rebuild unless they say
 * otherwise. The search runs through the server, and its answer opens a window of its own.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type EditBox, Label, type Node } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { SocialItem } from './SocialItem'
import { searchPlayer } from './searchPlayer'

const { Friend, Recent, StrangerRecommon, All } = SocialDataType
/**
 * Only these two states are counted by name; whoever has another one, or none, is counted as away.
 */
const { USER_GAME_STATUS_FREE, USER_GAME_STATUS_IN_GAME } = gamedef.UserGameStatus

/** The highest first, within those who are equally free. */
const byLevel = (a: FriendData, b: FriendData) =>
  a.onlineInfo === b.onlineInfo ? b.userInfo.level - a.userInfo.level : 0

/** Friends, people met lately, and people to meet. */
export class FriendWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  tabGroup!: TabGroup
  lbHeading!: Label
  /** How many friends are there, busy and away */
  states!: Node
  lbFree!: Label
  lbBusy!: Label
  lbAway!: Label
  ctrl!: ListViewCtrl
  editNameOrId!: EditBox
  /** Box and button of the search */
  searchNode!: Node
  noFlag!: Node
  changNode!: Node
  private tab: SocialDataType = Friend
  private readonly rows = new DataRows<FriendData, SocialItem>({
    // A function, because ctrl has no value yet when this field is initialised.
    list: () => this.ctrl,
    prefab: 'prefabs/win/social/mobie/socialItem',
    type: SocialItem,
    keyOf: ({ userId }) => userId,
  })

  override show(): void {
    super.show()
    const social = SocialDataMgr.instance
    const socket = WebSocketMgr.instance
    GameCore.on(GameCore.NOTIFY_UPDATESOCIALLIST, this.onList, this)
    // A higher VIP level has room for more friends.
    this.redrawOn(GameCore.NOTIFY_UPDATEVIPEXP)
    // Who waits with others himself cannot watch.
    for (const event of [GameCore.UPDATE_TEAM_DATA, GameCore.UPDATE_TABLE_DATA] as const) {
      GameCore.on(event, this.refreshRows, this)
    }
    socket.on(ProtoBufId.CMSG_CRESPUSERSIMPLEINFO, this.onSimpleInfo, this)
    socket.on(ProtoBufId.CMSG_CRESPFRIENDSEARCH, this.onFound, this)
    if (social.isCanRecommon(false)) socket.ReqFriendRecommendList()
    social.updateRecordList()
    // Listens before init, so that a tab change raised during init is not missed.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    this.tabGroup.init([
      { label: words_ch.social_title1, value: Friend, sign: 'kit/glyph_three-friends' },
      { label: words_ch.social_title2, value: Recent, sign: 'kit/glyph_hourglass' },
      { label: words_ch.social_title3, value: StrangerRecommon, sign: 'kit/glyph_compass' },
    ])
  }

  protected override redraw(): void {
    this.updateView()
  }

  private onTabChanged(tab: number): void {
    this.tab = tab
    // The rows belong to the tab that was left; the list starts empty before the people of the new
    // tab are shown.
    this.rows.clear()
    this.updateView()
  }

  private onList(kind?: SocialDataType, rebuild?: boolean): void {
    // An event without a kind is ignored. One without rebuild passes undefined on, which makes
    // updateView use its default and rebuild.
    if (kind === All || kind === this.tab) this.updateView(rebuild)
  }

  private refreshRows(): void {
    // Draws the existing rows again from the data they already hold; nobody is added, removed or
    // moved.
    for (const row of this.ctrl.items) row.need(SocialItem).refreshUI()
  }

  /**
   * With rebuild false the counts and the search parts are still brought up to date, but the list
   * keeps its people and their order.
   */
  private updateView(rebuild = true): void {
    this.searchNode.active = this.tab !== Recent
    this.changNode.active = this.tab === StrangerRecommon
    this.showCounts()
    if (!rebuild) {
      this.refreshRows()
      return
    }
    const social = SocialDataMgr.instance
    const isSearch = this.tab === StrangerRecommon
    const all = social.getSocialDataArr(this.tab, !isSearch)
    // Players who became friends since they were recommended are left out. The filter makes a new
    // array, so sorting does not disturb the one from SocialDataMgr.
    const listed = isSearch ? all.filter(({ userId }) => !social.isFriend(userId)).sort(byLevel) : all
    this.rows.show(listed)
    this.noFlag.active = all.length === 0
    this.noFlag.getDeep(Label)!.text = this.tab === Friend ? words_ch.FriendWin2 : words_ch.FriendWin3
  }

  private showCounts(): void {
    const people = SocialDataMgr.instance.getSocialDataArr(this.tab)
    const isFriends = this.tab === Friend
    const heading = this.tabGroup.selectedLabel
    this.lbHeading.text = isFriends ? `${heading} ${people.length} / ${this.friendLimit}` : heading
    this.states.active = isFriends
    const free = people.filter(({ onlineInfo }) => onlineInfo === USER_GAME_STATUS_FREE).length
    const busy = people.filter(({ onlineInfo }) => onlineInfo === USER_GAME_STATUS_IN_GAME).length
    this.lbFree.text = `${words_ch.user_statu_1} ${free}`
    this.lbBusy.text = `${words_ch.user_statu_3} ${busy}`
    // The rest, so that the three numbers add up to the whole list: of 10 people with 4 free and 3
    // in a game, 3 are away.
    this.lbAway.text = `${words_ch.user_statu_0} ${people.length - free - busy}`
  }

  private get friendLimit(): number {
    const { vipData } = UserDataMgr
    // Without an active VIP the extra is 0, and a missing VIP config also ends up as 0 below. A
    // base of 50 and a VIP extra of 20 would allow 70 friends.
    const more = vipData.isActiveVip ? vipData.getCurrentVipConfig()?.FriendLimit : 0
    return GameCore.globalData.FriendLimit + (more ?? 0)
  }

  /** Whom the player met lately, as he is now. */
  private onSimpleInfo({ error_code, info, user_status }: cmsg.CRespUserSimpleInfo): void {
    const social = SocialDataMgr.instance
    // Such answers can also concern people who are not in the recent list; those are ignored here.
    if (error_code || !info || !social.hasRecentID(info.user_id)) return
    social.updateSocialDataByID(info.user_id, info, user_status, Recent)
    // The data is stored whichever tab is open, but the rows need drawing only where these people
    // are listed.
    if (this.tab === Recent) this.refreshRows()
  }

  onClickOpenBlockList(): void {
    WinMgr.showWin(WinMgr.BLOCKWIN)
  }

  onClickAcceptList(): void {
    WinMgr.showWin(WinMgr.ACCEPTFRIEND)
  }

  onClickSearchPlayer(): void {
    searchPlayer(this.editNameOrId.text)
  }

  private onFound(answer: cmsg.CRespFriendSearch): void {
    // Kept even when the search failed or the window is covered, since the wait applies to the
    // next search all the same.
    if (answer.next_search_time > 0) SocialDataMgr.instance.nextSearchTime = answer.next_search_time
    // Behind another window the answer is dropped, and the typed text stays in the box.
    if (answer.error_code || this.isCovered) return
    this.editNameOrId.text = ''
    WinMgr.showWin(WinMgr.SEARCHWIN, WinMgr.None, answer)
  }

  onClickChangeRecommon(): void {
    WebSocketMgr.instance.ReqFriendRecommendList()
  }

  override onDestroy(): void {
    super.onDestroy()
    SocialDataMgr.instance.removeAddedAll()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/social/mobie/friendWin': Parameters<FriendWin['show']>
  }
}
