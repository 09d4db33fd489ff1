/*
 * Runs the chat window over two views, chatPubilc for the channels and chat1v1View for friends and
 * strangers; onView shows one and hides the other. currentViewType, channelIndex and the chosen
 * partner decide whether the box can be written in and where a line goes. show stores its
 * arguments before start reads them; later updateData, the tabs and redraw change what is shown.
 * Lines come in through GameCore events and go out through SocialDataMgr, and sentLine looks after
 * the box until the answer comes.
 */
import { ChatViewType, WarningEvent } from '#common/GameEnum'
import { isDynamicEmoji } from '#common/tables/chatStickers'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Button, EditBox, Node } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { ChatTrumpetView } from '#features/social/trumpet/ChatTrumpetView'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { SelectContrl } from '#ui/lists/SelectContrl'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { ChatFriend1v1View } from './ChatFriend1v1View'
import type { ChatPubilcView } from './ChatPubilcView'
import type { ChatTab } from './SelectChatTabItem'
import type { SentLine } from './SentLine'

const { ChatChannelNone, ChatChannelWorld, ChatChannelPrivate, ChatChannelTable, ChatChannelTeam, ChatChannelSystem } =
  gameconf.ChatChannelType

const views: readonly ChatTab[] = [
  { type: ChatViewType.Channel, title: words_ch.FriendData, warningType: WarningEvent.message },
  { type: ChatViewType.Friend, title: words_ch.FriendData1, warningType: WarningEvent.privatemessage },
  { type: ChatViewType.Stranger, title: words_ch.FriendData2, warningType: WarningEvent.privateOthermessage },
]

/**
 * ChatChannelPrivate has no sign because it is not among the offered tabs.
 */
const signs = new Map<number, string>([
  [ChatChannelNone, 'kit/glyph_galaxy'],
  [ChatChannelWorld, 'kit/glyph_world'],
  [ChatChannelTable, 'kit/glyph_round-table'],
  [ChatChannelTeam, 'kit/glyph_shaking-hands'],
  [ChatChannelSystem, 'kit/glyph_megaphone'],
])

/** Channels for everybody, and talks with friends and strangers. */
export class ChatWin extends BaseWindow {
  override hideBanner = true
  override isAside = true
  tabChannelGroup!: TabGroup
  selectTab!: SelectContrl
  chat1v1View!: ChatFriend1v1View
  chatPubilc!: ChatPubilcView
  editMessage!: EditBox
  sentLine!: SentLine
  emojiNode!: Node
  /** Opens the faces. */
  btnFaces!: Button
  btnSend!: CommonBtn
  TrumpetView!: ChatTrumpetView
  private currentViewType: number = ChatViewType.Channel
  private channelIndex: number = ChatChannelNone
  private userId = 0
  private channels: readonly number[] = []

  override show(kind = 0, channel = 0, userId = 0): void {
    super.show()
    GameCore.on(GameCore.CHAT_MSG, this.onChat, this)
    GameCore.on(GameCore.CHAT_CLEARED, this.onCleared, this)
    GameCore.on(GameCore.TRUMPET_MSG, this.onTrumpet, this)
    this.currentViewType = kind
    this.channelIndex = channel
    this.userId = userId
    // Whether the player can write depends on the partner chosen in that view, so a change there
    // has to refresh the input.
    this.chat1v1View.node.on('partner', this.updateInput, this)
  }

  override start(): void {
    this.TrumpetView.clear()
    this.tabChannelGroup.node.on('onTabChanged', this.onChannel, this)
    // Team is looked for before table, so a player with both starts in the team channel; either
    // one wins over the channel given to show.
    const own = [ChatChannelTeam, ChatChannelTable].find(channel => this.offered.includes(channel))
    this.listChannels(own ?? this.channelIndex)
    this.redrawOn(GameCore.UPDATE_TABLE_DATA, GameCore.UPDATE_TEAM_DATA)
    this.selectTab.createSelectItemByData(views)
    this.selectTab.registerToggleSelectCallBack((_, kind) => {
      // Choosing the view that is already open does nothing, so its lines are not shown anew.
      if (kind !== this.currentViewType) this.onView(kind)
    })
    this.selectView(this.currentViewType)
  }

  /**
   * Worked out afresh at each call, because table and team come and go while the window is open.
   * The order here is the order of the tabs: without table and team, index 2 is the system
   * channel.
   */
  private get offered(): number[] {
    const isAtTable = GameCore.isInGame || TableDataMgr.instance.isInTable
    return [
      ChatChannelNone,
      ChatChannelWorld,
      ...(isAtTable ? [ChatChannelTable] : []),
      ...(UserDataMgr.teamData.isInAnyTeam ? [ChatChannelTeam] : []),
      ChatChannelSystem,
    ]
  }

  private listChannels(chosen: number): void {
    this.channels = this.offered
    const tabs = this.channels.map(value => ({ value, label: word(`channel_${value}`) ?? '', sign: signs.get(value) }))
    // A channel that is no longer offered gives -1, which becomes 0, the tab of ChatChannelNone.
    this.tabChannelGroup.init(tabs, Math.max(0, this.channels.indexOf(chosen)))
  }

  /** Who loses his table or team is back among everybody; what he was writing there is not for them. */
  protected override redraw(): void {
    // Table and team data change for many reasons; the tabs are rebuilt only when the list of
    // channels differs.
    if (this.offered.join() === this.channels.join()) return
    const chosen = this.tabChannelGroup.selectedValue
    // Compared before listChannels replaces the tabs. A private line stays in the box, since its
    // partner has not changed.
    if (!this.isPrivate && !this.offered.includes(chosen)) this.editMessage.text = ''
    this.listChannels(chosen)
  }

  override showAgain(kind?: number, channel = 0, userId = 0): void {
    if (kind !== undefined) this.updateData(kind, channel, userId)
  }

  /** The window is open already and is asked for a channel or for somebody; 0 keeps the present one. */
  updateData(kind: number, channel: number, userId: number): void {
    // The tab is chosen before selectView, because onView reads the channel from the tab group.
    if (channel) this.tabChannelGroup.selectTabByIndex(this.channels.indexOf(channel))
    if (userId) this.userId = userId
    this.selectView(kind)
  }

  // What is shown

  private get isPrivate(): boolean {
    return this.currentViewType !== ChatViewType.Channel
  }

  private selectView(kind: number): void {
    this.selectTab.selectItemByIdx(kind)
    this.onView(kind)
  }

  private onView(kind: number): void {
    this.currentViewType = kind
    this.tabChannelGroup.node.active = !this.isPrivate
    if (this.isPrivate) {
      this.chatPubilc.hide()
      this.TrumpetView.clear()
      this.chat1v1View.show(this.userId, kind)
    } else {
      this.chat1v1View.hide()
      // Tab changes are ignored while a private view is open, so the channel is read again on the
      // way back.
      this.channelIndex = this.tabChannelGroup.selectedValue
      this.chatPubilc.show(this.channelIndex)
    }
    this.updateInput()
  }

  private onChannel(channel: number): void {
    if (this.isPrivate || channel === this.channelIndex) return
    this.channelIndex = channel
    this.showLines()
    this.updateInput()
  }

  /**
   * Hiding and showing again makes the view start over with the lines of the present channel.
   */
  private showLines(): void {
    this.chatPubilc.hide()
    this.chatPubilc.show(this.channelIndex)
  }

  private updateInput(): void {
    const isSystem = !this.isPrivate && this.channelIndex === ChatChannelSystem
    // A private line needs a chosen partner; among the channels only the system channel refuses
    // writing.
    const canWrite = this.isPrivate ? this.chat1v1View.getSelectData() !== null : !isSystem
    this.editMessage.readOnly = !canWrite
    this.btnSend.interactable = canWrite
    this.btnFaces.interactable = canWrite
    // The button that closes the faces is off now, so an open panel has to be closed here.
    if (!canWrite) this.emojiNode.active = false
    const refused = isSystem ? StringUtils.Format(words_ch.chat_prompt_disable, words_ch.channel_6) : ''
    this.editMessage.hint = canWrite ? words_ch.ChatWin3 : refused
    const row = SocialDataMgr.getConfig(this.isPrivate ? ChatChannelPrivate : this.channelIndex)
    // Without a row, or with a length of 0, the box keeps the limit it had.
    if (row?.MaxMessageLen) this.editMessage.max = row.MaxMessageLen
  }

  // What is heard

  private onChat(channel: number, partner: number, line: gamedef.ChatMessage): void {
    // Dynamic emojis do not become lines in either view.
    if (isDynamicEmoji(line)) return
    if (channel === ChatChannelPrivate) this.chat1v1View.updateView(partner, line)
    // The tab of ChatChannelNone takes the lines of other channels too; another tab takes just its
    // own.
    if (this.channelIndex === ChatChannelNone || channel === this.channelIndex) this.chatPubilc.updateView(line)
  }

  /** What he was writing there is not for the others. */
  private onCleared(channel: number): void {
    if (this.isPrivate || channel !== this.channelIndex) return
    this.editMessage.text = ''
    this.showLines()
  }

  private onTrumpet(notice: cmsg.CNotifyChatMessage): void {
    // Calls are not kept for later: one that comes during a private talk is dropped, with those
    // still waiting.
    if (this.isPrivate) this.TrumpetView.clear()
    else this.TrumpetView.push(notice)
  }

  // Speaking

  /** What was refused stays in the box. */
  onSendMessage(): void {
    const text = this.editMessage.text.trim()
    // Blank text is not sent, nor is the same text again while its answer is awaited.
    if (!text || this.sentLine.isOnItsWay) return
    const social = SocialDataMgr.instance
    // 0 stands for nobody, and then nothing is sent in a private view.
    const partner = this.chat1v1View.getSelectData()?.userId ?? 0
    const isOnItsWay = this.isPrivate
      ? partner > 0 && social.addPrivateChatData(partner, text)
      : social.sendMsg(this.channelIndex || ChatChannelWorld, text)
    if (!isOnItsWay) return
    // The box is not emptied here: sentLine does that when the server answers without an error.
    this.sentLine.wait()
    this.emojiNode.active = false
  }

  onClickEmojiViewOpen(): void {
    this.emojiNode.active = !this.emojiNode.active
  }

  onClickTrumpet(): void {
    WinMgr.showTrumpetWinPC()
  }

  override onDestroy(): void {
    // Ends the running tween and the queue before the nodes they write to are gone.
    this.TrumpetView.clear()
    super.onDestroy()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/social/mobie/chatWin': Parameters<ChatWin['show']>
  }
}
