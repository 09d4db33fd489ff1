/*
 * Lists the player's contacts in foldable groups and opens a talk, the friend requests or the
 * search beside them. `fetch` copies the groups from SocialDataMgr into `socialData`, and `build`
 * makes title and player rows from that copy, so it needs a `fetch` before it. Events then either
 * refresh the existing rows in place or, when people change groups, run `rebuild`. `selectData`
 * ties the two sides together: it decides which rows are marked and whose talk is shown.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Component, Label, Node, Touch } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { AcceptContentCtrl } from './AcceptContentCtrl'
import type { ChatContentCtrl } from './ChatContentCtrl'
import type { SearchContentCtrl } from './SearchContentCtrl'
import { groupNames, SocialTitleItemPC } from './SocialTitleItemPC'
import { SocialUserItemPC } from './SocialUserItemPC'

const { Friend, Recent, Stranger, StrangerRecommon, Black } = SocialDataType
/**
 * The key order of `groupNames` is the order of the groups on screen, and `build` relies on it.
 */
const groups = [...groupNames.keys()]
/** How far from the middle of the screen the window can be dragged */
const reach = { x: 1200, y: 410 }
const rightButton = 2

/** Everybody the player knows, for the mouse. It lies beside the game, which goes on below it. */
export class FriendWinPC extends BaseWindow {
  override block = false
  override hideBanner = true
  protected override _showChat = true
  mainCtrl!: ListViewCtrl
  /** The right-hand side, with one of the three below */
  mainNode!: Node
  titleView!: Label
  chatView!: ChatContentCtrl
  accpet!: AcceptContentCtrl
  search!: SearchContentCtrl
  /**
   * The handle that is grabbed; what moves is `targetNode`.
   */
  drap!: Node
  targetNode!: Node
  /**
   * The groups that are unfolded. The others show only their title.
   */
  private checkedTitle = new Set([Friend])
  /**
   * The groups as of the last `fetch`, not live data. `onTalk` uses that difference to notice
   * newcomers.
   */
  private readonly socialData = new Map<SocialDataType, FriendData[]>()
  /** With whom the player talks */
  private selectData: FriendData | null = null

  override show(userId = 0): void {
    super.show()
    // At its higher steps it would cover the list.
    GameCore.emit(GameCore.LOWER_CHAT)
    this.drap.on('touch-move', this.onDrag, this)
    GameCore.on(GameCore.NOTIFY_UPDATESOCIALLIST, this.onList, this)
    GameCore.on(GameCore.NOTIFY_UPADTEBLACKLIST, this.refresh, this)
    GameCore.on(GameCore.NOTIFY_UPDATESTRANSLIST, this.onStranger, this)
    GameCore.on(GameCore.NOTIFY_PC_SOCIALLIST, this.rebuild, this)
    GameCore.on(GameCore.UPDATESELECCHATTITEM, this.onTalk, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPUSERSIMPLEINFO, this.onSimpleInfo, this)
    SocialDataMgr.instance.updateRecordList()
    this.fetch()
    // The wanted player, else the first friend, else nobody, in which case the right-hand side
    // stays hidden. It reads `socialData`, so `fetch` has to run first.
    this.selectData = SocialDataMgr.instance.getSocialData(userId) ?? this.socialData.get(Friend)![0] ?? null
    this.build()
    if (this.selectData) this.updateChatView()
    else this.mainNode.active = false
  }

  /** Somebody's profile or an invitation does not end the talk. */
  override wayBack(): () => void {
    // Everything is read now, while this window still exists; the returned function runs later and
    // works on a new window.
    const { selectData, chatView, mainNode, titleView, targetNode, checkedTitle } = this
    const { text, focused } = chatView.editMessage
    const { x, y } = targetNode
    // -1 stands for a hidden right-hand side.
    const pane = mainNode.active ? this.panes.findIndex(each => each.node.active) : -1
    const title = titleView.text
    return () => {
      WinMgr.showFriendWinPC(selectData?.userId)
      const again = WinMgr.getWin<FriendWinPC>(WinMgr.FRIEND_WIN_PC)
      if (!again) return
      again.targetNode.x = x
      again.targetNode.y = y
      // `show` has already built the list with only the friends unfolded, so it is built once more
      // with the groups that were open here.
      again.checkedTitle = checkedTitle
      again.build()
      // `show` opens the talk when it finds somebody, so that pane needs nothing more. A hidden
      // side or another pane has to be put back by hand.
      if (pane < 0) again.mainNode.active = false
      else if (again.panes[pane] !== again.chatView) again.showPane(again.panes[pane]!, title)
      // What was written to somebody who is gone is for nobody else.
      if (!selectData || again.selectData?.userId !== selectData.userId) return
      again.chatView.editMessage.text = text
      if (focused) again.chatView.editMessage.focus()
    }
  }

  // The groups

  private fetch(types: readonly SocialDataType[] = groups): void {
    const social = SocialDataMgr.instance
    for (const type of types) {
      this.socialData.set(type, type === Black ? social.getBlackListDataArr() : social.getSocialDataArr(type))
    }
  }

  private rebuild(): void {
    this.fetch()
    // Before `build`, because the new rows are marked by `selectData`.
    this.followSelected()
    this.build()
  }

  /** Who was a stranger may be a friend by now. Who is one no more takes the talk along, even if they met recently. */
  private followSelected(): void {
    const { selectData } = this
    if (!selectData) return
    const entry = [...this.socialData.values()].flat().find(({ userId }) => userId === selectData.userId)
    // A stranger who is still listed, or has become a friend, keeps the talk. A former friend who
    // now turns up only among the recent players does not.
    this.selectData = entry && (entry.isFriend || !selectData.isFriend) ? entry : null
    // Only an open talk is closed; the requests and the search do not depend on the partner.
    if (!this.selectData && this.chatView.node.active) this.mainNode.active = false
  }

  /** From this group on; those above stay as they are. */
  private build(first = Friend): void {
    const { mainCtrl: ctrl } = this
    // Finds the title row where the rebuilding starts. Without one, as on the first call, the
    // whole list is cleared.
    const at = ctrl.items.findIndex(row => row.get(SocialTitleItemPC)?.type === first)
    for (const row of at < 0 ? ctrl.items : ctrl.items.slice(at)) ctrl.removeItem(row)
    // If `first` is the third group, the first two keep their rows, and the third and all after it
    // are made anew.
    for (const type of groups.slice(groups.indexOf(first))) this.buildGroup(type)
    ctrl.relayoutItems()
    ctrl.resizeContent()
  }

  private buildGroup(type: SocialDataType): void {
    const isOpen = this.checkedTitle.has(type)
    const title = createPrefabNode('prefabs/win/social/pc/socialtitlePC')?.need(SocialTitleItemPC)
    if (!title) return
    title.init(type, isOpen)
    this.count(title)
    title.node.on('click', () => this.toggle(type), this)
    this.mainCtrl.addItem(title.node, null, true)
    if (!isOpen) return
    this.socialData.get(type)!.forEach((entry, index) => {
      const row = createPrefabNode('prefabs/win/social/pc/socialitemPC')?.need(SocialUserItemPC)
      if (!row) return
      row.setData(entry, index, type)
      this.mark(row)
      // Two events on purpose: the right button acts on pressing, while releasing selects the row.
      row.node.on('touch-start', touch => this.openMenu(row, touch), this)
      row.node.on('touch-end', () => this.select(row), this)
      this.mainCtrl.addItem(row.node, null, true)
    })
  }

  private count(title: SocialTitleItemPC): void {
    title.setData(this.getOnlineCount(title.type), this.getTotalCount(title.type))
  }

  getOnlineCount(type: SocialDataType): number {
    return SocialDataMgr.instance.getSocialOnlineFreeCount(this.socialData.get(type) ?? [])
  }

  getTotalCount(type: SocialDataType): number {
    return this.socialData.get(type)?.length ?? 0
  }

  private toggle(type: SocialDataType): void {
    // `delete` tells whether the group was open. The friends start open, so the first click
    // removes them and folds the group; on the second, `delete` returns false and they are added
    // again.
    if (!this.checkedTitle.delete(type)) this.checkedTitle.add(type)
    this.fetch()
    this.followSelected()
    this.build(type)
  }

  private get rows(): SocialUserItemPC[] {
    // Title rows have no SocialUserItemPC and fall out through the empty array.
    return this.mainCtrl.items.flatMap(row => row.get(SocialUserItemPC) ?? [])
  }

  /** The same player may stand in several groups. */
  private mark(row: SocialUserItemPC): void {
    // A row counts as chosen when `selectedIndex` equals its own index: row 3 gets 3 if it shows
    // the partner and -1 if not.
    row.selectedIndex = row.mData?.userId === this.selectData?.userId ? row.index : -1
  }

  private openMenu(row: SocialUserItemPC, touch: Touch): void {
    if (!row.mData || touch.button !== rightButton) return
    TipsMgr.showMousePCTips(row.mData.userId, touch)
    this.select(row)
  }

  private select({ mData }: SocialUserItemPC): void {
    if (!mData) return
    // Whoever was met recently may be a friend.
    this.selectData = SocialDataMgr.instance.getSocialDataByType(mData.userId) ?? mData
    // All rows, not just the clicked one: the former partner loses his mark, and the new one gets
    // it in each open group he is in.
    for (const row of this.rows) this.mark(row)
    this.updateChatView()
  }

  // What changes meanwhile

  private onList(type?: SocialDataType): void {
    // New suggestions leave this list as it is. A call without a type refreshes.
    if (type !== StrangerRecommon) this.refresh()
  }

  /** Who is in which group is shown by `rebuild`. */
  private refresh(): void {
    // Updates counts and rows in place, without adding or removing any. The titles count from
    // `socialData`, hence the `fetch` first.
    this.fetch()
    for (const row of this.mainCtrl.items) {
      const title = row.get(SocialTitleItemPC)
      if (title) this.count(title)
      else row.get(SocialUserItemPC)?.refreshUI()
    }
    this.nameTalk()
  }

  /** Whoever writes for the first time joins the strangers. */
  private onTalk(userId: number): void {
    // Somebody missing from the last copy but known to SocialDataMgr as a stranger has no row yet,
    // so the list is rebuilt. Later lines from him no longer cause that.
    const isNew = !this.socialData.get(Stranger)!.some(each => each.userId === userId)
    if (isNew && SocialDataMgr.instance.getSocialDataByType(userId, Stranger)) this.rebuild()
  }

  /** A stranger's name comes later than his first line. */
  private nameTalk(): void {
    // Only while the talk is open, since the other panes have titles of their own.
    if (this.selectData && this.chatView.node.active) this.titleView.text = this.selectData.userInfo.nickname
  }

  private refreshRow(type: SocialDataType, userId: number): void {
    // In a folded group there is no such row, and nothing happens.
    this.rows.find(row => row.type === type && row.mData?.userId === userId)?.refreshUI()
  }

  private onStranger(_type: number, userId: number): void {
    this.fetch([Stranger])
    this.refreshRow(Stranger, userId)
    this.nameTalk()
  }

  private onSimpleInfo({ error_code, info, user_status }: cmsg.CRespUserSimpleInfo): void {
    const social = SocialDataMgr.instance
    // Answers about people who are not among the recent ones are left alone here.
    if (error_code || !info || !social.hasRecentID(info.user_id)) return
    social.updateSocialDataByID(info.user_id, info, user_status, Recent)
    this.refresh()
  }

  // The right-hand side

  private showPane(pane: Component, title: string): void {
    this.mainNode.active = true
    this.titleView.text = title
    // Exactly one pane is active afterwards, so callers need not close the one before.
    for (const one of this.panes) one.node.active = one === pane
  }

  private get panes(): readonly Component[] {
    return [this.chatView, this.accpet, this.search]
  }

  private updateChatView(): void {
    if (!this.selectData) return
    this.chatView.setSelectData(this.selectData)
    this.showPane(this.chatView, this.selectData.userInfo.nickname)
  }

  onClickAcceptList(): void {
    this.showPane(this.accpet, words_ch.FriendWinPC)
  }

  onClickAddFriend(): void {
    this.showPane(this.search, words_ch.FriendWinPC1)
  }

  onClickMainView(): void {
    // Hides the right-hand side if it is open. Otherwise it brings back the talk, or the search
    // when nobody is chosen.
    if (this.mainNode.active) this.mainNode.active = false
    else if (this.selectData) this.updateChatView()
    else this.onClickAddFriend()
  }

  // The window

  private onDrag(touch: Touch): void {
    const layer = this.node
    // Both ends of the movement are converted into the layer's own space, so that the window keeps
    // up with the pointer when the layer is scaled.
    const now = layer.toLocal(touch.x, touch.y)
    const before = layer.toLocal(touch.x - touch.dx, touch.y - touch.dy)
    const way = { x: now.x - before.x, y: now.y - before.y }
    const handle = layer.pointFrom(this.drap, 0, 0)
    // A step that would take the handle too far is dropped whole, not shortened. From x = 1190 a
    // step of 10 is allowed, while one of 15 would give 1205 and moves the window neither sideways
    // nor up or down.
    if (Math.abs(handle.x + way.x) > reach.x || Math.abs(handle.y + way.y) > reach.y) return
    this.targetNode.x += way.x
    this.targetNode.y += way.y
  }
}

/**
 * Ties the arguments for opening this window to the signature of `show`, so that a change there is
 * checked by the compiler wherever these types are used.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/social/pc/friendWinPC': Parameters<FriendWinPC['show']>
  }
}
