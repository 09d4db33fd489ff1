/*
 * Keeps a list of private chat partners, friends or strangers, beside the talk with the selected
 * one. Opening fills the list from SocialDataMgr, selects a row and shows its talk; clicks change
 * the selection, and events add, refresh, raise or remove rows. The selected row decides which
 * talk is shown, and a 'partner' event tells others when a click or a removal changes it.
 */
import { ChatViewType, WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { PoolMgr } from '#core/assets/PoolMgr'
import { GameCore } from '#core/GameCore'
import { Component, Label } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import type { Conversation } from './Conversation'
import { FriendChatItem } from './FriendChatItem'

/**
 * Least time between two sweeps for everybody's data, in the unit of the server time stamp. After
 * a sweep at 100 the next is due above 105.
 */
const infoPause = 5

/** Private talks: with whom on the left, what was said beside it. */
export class ChatFriend1v1View extends Component {
  talk!: Conversation
  ctrlFriendChat!: ListViewCtrl
  private type = ChatViewType.Friend
  /**
   * The selected row, or null when the list is empty or its partner was removed.
   */
  private partner: FriendChatItem | null = null

  get isFriendView(): boolean {
    return this.type === ChatViewType.Friend
  }

  getSelectData(): FriendData | null {
    return this.partner?.data ?? null
  }

  show(userId = 0, kind = ChatViewType.Friend): void {
    // Hiding first drops the old listeners and rows, so opening twice neither doubles handlers nor
    // mixes friends with strangers.
    this.hide()
    this.type = kind
    this.node.active = true
    // Who was a stranger when the view opened may write as a friend.
    for (const unread of [WarningEvent.privatemessage, WarningEvent.privateOthermessage])
      GameCore.onWarning(unread, this.onUnread, this)
    GameCore.on(GameCore.NOTIFY_UPDATESTRANSLIST, this.onStranger, this)
    GameCore.on(GameCore.NOTIFY_UPDATESOCIALLIST, this.onPeople, this)
    GameCore.on(GameCore.NOTIFY_UPADTEBLACKLIST, this.onPeople, this)
    this.listPartners(userId)
    this.showTalk()
  }

  hide(): void {
    this.node.active = false
    GameCore.removeAll(this)
    this.partner = null
    this.ctrlFriendChat.recoverAllItem()
    // User id 0 stands for nobody and empties the talk, as it does in showTalk.
    this.talk.show(0)
  }

  private get rows(): FriendChatItem[] {
    return this.ctrlFriendChat.items.map(row => row.need(FriendChatItem))
  }

  private get entries(): readonly FriendData[] {
    return SocialDataMgr.instance.getSocialDataArr(this.isFriendView ? SocialDataType.Friend : SocialDataType.Stranger)
  }

  private listPartners(userId: number): void {
    if (!this.isFriendView) this.askForStrangers(this.entries)
    this.addNewcomers()
    const { rows } = this
    // Takes the wanted user, else the first row, else nobody. It must come after the rows are
    // added, or there would be nothing to find.
    this.select(rows.find(row => row.data?.userId === userId) ?? rows[0] ?? null)
  }

  private addNewcomers(): void {
    // Rows already listed are left as they are; only ids without a row get one, so this can be
    // called after any change of the lists.
    const listed = new Set(this.rows.map(row => row.data?.userId))
    for (const entry of this.entries) {
      if (listed.has(entry.userId)) continue
      const row = PoolMgr.instance.getNode('prefabs/win/social/mobie/friendChatItem')?.need(FriendChatItem)
      if (!row) continue
      row.setData(entry)
      row.node.on('touch-end', () => this.onPartnerClick(row), this)
      this.ctrlFriendChat.addItem(row.node, FriendChatItem)
    }
    this.ctrlFriendChat.resizeContent()
  }

  /** Everybody now and then, the unknown ones at once. */
  private askForStrangers(entries: readonly FriendData[]): void {
    // The next due time lies in the shared SocialDataMgr, so closing and opening the view does not
    // restart the pause.
    const social = SocialDataMgr.instance
    const now = GameCore.serverTimeStamp
    const isDue = now > social.nextGetInfoDate
    if (isDue) social.nextGetInfoDate = now + infoPause
    for (const { userId, userInfo } of entries) {
      if (isDue || !userInfo.nickname) WebSocketMgr.instance.ReqUserSimpleInfo(userId)
    }
  }

  private onPartnerClick(row: FriendChatItem): void {
    AudioMgr.inst.playClick()
    if (row === this.partner) return
    this.select(row)
    this.showTalk()
    // Sent after the selection has changed, so a listener that calls getSelectData gets the new
    // partner.
    this.node.emit('partner')
  }

  private select(row: FriendChatItem | null): void {
    // The old row is cleared before the new one is marked; the other way round, selecting the same
    // row again would leave it unmarked.
    if (this.partner) this.partner.selected = false
    this.partner = row
    if (row) row.selected = true
  }

  private showTalk(): void {
    this.talk.noFlag.getDeep(Label)!.text = this.isFriendView ? words_ch.ChatFriend1v1View : words_ch.ChatPubilcView1
    this.talk.show(this.getSelectData()?.userId ?? 0)
  }

  updateView(partner: number, line: gamedef.ChatMessage): void {
    this.talk.hear(partner, line)
  }

  private onUnread(userId = 0): void {
    // The writer may have no row yet, so newcomers are added before the search.
    this.addNewcomers()
    const row = this.rows.find(one => one.data?.userId === userId)
    if (!row) return
    row.updateUnReadNum()
    // Without an unread mark the row keeps its place; with one it moves to the top of the list.
    if (!row.ndUnRead.active) return
    this.ctrlFriendChat.switchNodeTo(row.node, 0)
    this.ctrlFriendChat.relayoutItems()
  }

  /** Who was removed or blocked leaves, and nobody takes his place: he would get what was written to the other. */
  private onPeople(): void {
    const social = SocialDataMgr.instance
    // The getter makes a new array, so removing rows inside the loop skips none.
    for (const row of this.rows) {
      const userId = row.data?.userId ?? 0
      const friend = social.getSocialDataByType(userId)
      // A friend gets fresh data, even in the list of strangers; a known stranger stays unchanged;
      // anyone who is neither loses his row.
      if (friend) row.setData(friend)
      else if (!social.getSocialDataByType(userId, SocialDataType.Stranger)) this.removePartner(row)
    }
    this.addNewcomers()
  }

  private removePartner(row: FriendChatItem): void {
    const { ctrlFriendChat: ctrl } = this
    // The selection is cleared while the row still exists, and the talk is emptied before the row
    // goes.
    if (row === this.partner) {
      this.select(null)
      this.showTalk()
      this.node.emit('partner')
    }
    ctrl.removeItem(row.node)
    ctrl.relayoutItems()
    ctrl.resizeContent()
  }

  private onStranger(_kind: number, userId: number): void {
    this.rows.find(row => row.data?.userId === userId)?.refreshUI()
  }
}
