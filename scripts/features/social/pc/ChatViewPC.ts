import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Align, Component, type EditBox, type Node } from '#engine'
import { addTexts } from '#features/social/chat/chatList'
import type { SentLine } from '#features/social/chat/SentLine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { ChatTrumpetLobbyView } from '#features/social/trumpet/ChatTrumpetLobbyView'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { WinMgr } from '#ui/windows/WinMgr'
import type { ChatPartners } from './ChatPartners'

const { ChatChannelNone, ChatChannelWorld, ChatChannelPrivate, ChatChannelTable, ChatChannelTeam, ChatChannelSystem } =
  gameconf.ChatChannelType
const targetHeight = [160, 330, 680]
const partnersAbove = 30
/** Of a line, with its share of the gap to the next message. */
const lineHeight = 27
/** At least so much above and below the lines. */
const margins = 14

/** The chat at the mouse: it stays in the screen, one channel at a time. */
export class ChatViewPC extends Component {
  ctrl!: ListViewCtrl
  partners!: ChatPartners
  chatInput!: EditBox
  sentLine!: SentLine
  /** Turns over when the panel is at its highest. */
  arrowNode!: Node
  arrowBtn!: Node
  channelBox!: ComboBox
  /** What the lines lie on; its lower edge stays. */
  contentBg!: Node
  sendBtn!: CommonBtn
  trumpetLobbyView!: ChatTrumpetLobbyView
  private _selectedChannel: number = ChatChannelNone
  private channels: readonly number[] = []
  private _currentHeightIndex = 0

  override onLoad(): void {
    this.channelBox.node.on('selectedChanged', this.onChannel, this)
    this.partners.node.on('partner', this.onPartner, this)
    // Heard also while a window hides the panel, so that nothing goes to others than it was written for.
    GameCore.on(GameCore.CHAT_CLEARED, channel => this.onCleared(channel), this.partners)
    GameCore.on(GameCore.UPDATESELECCHATTITEM, this.partners.enter, this.partners)
    for (const event of [GameCore.NOTIFY_UPDATESTRANSLIST, GameCore.NOTIFY_UPDATESOCIALLIST] as const) {
      GameCore.on(event, this.partners.updatePrivateList, this.partners)
    }
    GameCore.on(GameCore.NOTIFY_PC_SOCIALLIST, this.partners.dropGone, this.partners)
    this.layOut()
  }

  override onEnable(): void {
    GameCore.on(GameCore.CHAT_MSG, this.onChat, this)
    GameCore.on(GameCore.TRUMPET_MSG, this.onTrumpet, this)
    GameCore.on(GameCore.UPDATE_TABLE_DATA, this.updateChannels, this)
    GameCore.on(GameCore.UPDATE_TEAM_DATA, this.updateChannels, this)
    GameCore.on(GameCore.LOWER_CHAT, this.lower, this)
    // What was being typed survives a window that hid the panel.
    const channel = this._selectedChannel
    const { text } = this.chatInput
    this.initChannelBox(this.offered.includes(channel) ? channel : ChatChannelNone)
    if (this._selectedChannel === channel) this.chatInput.text = text
  }

  override onDisable(): void {
    GameCore.removeAll(this)
  }

  override onDestroy(): void {
    GameCore.removeAll(this.partners)
  }

  // Channels

  private get offered(): number[] {
    const isAtTable = GameCore.isInGame || TableDataMgr.instance.isInTable
    return [
      ChatChannelSystem,
      ChatChannelPrivate,
      ...(isAtTable ? [ChatChannelTable] : []),
      ...(UserDataMgr.teamData.isInAnyTeam ? [ChatChannelTeam] : []),
      ChatChannelWorld,
      ChatChannelNone,
    ]
  }

  /** Other players come and go all the time: only a change of the channels may empty the text field. */
  private updateChannels(): void {
    if (this.offered.join() !== this.channels.join()) this.initChannelBox()
  }

  private initChannelBox(chosen: number = ChatChannelNone): void {
    this.channels = this.offered
    const own = [ChatChannelTeam, ChatChannelTable].find(channel => this.channels.includes(channel))
    const rows = this.channels.map(value => ({ value, label: word(`channel_${value}`) ?? '' }))
    this.channelBox.init('', rows, own ?? chosen)
  }

  /** Also when the same channels are listed anew: whoever talks in private goes on with the same partner. */
  private onChannel(channel: number): void {
    if (channel === ChatChannelPrivate && !this.isPrivate) this.partners.turnToUnread()
    this.onBoxSelected(channel)
  }

  private onBoxSelected(channel: number): void {
    this._selectedChannel = channel
    this.chatInput.text = ''
    const isSystem = channel === ChatChannelSystem
    this.chatInput.readOnly = isSystem
    this.chatInput.hint = isSystem
      ? StringUtils.Format(words_ch.chat_prompt_disable, words_ch.channel_6)
      : words_ch.chat_prompt_enable
    this.partners.node.active = this.isPrivate
    this.textChange()
    if (this.isPrivate && this.partners.selected) this.chatInput.focus()
    this.showLines()
  }

  private get isPrivate(): boolean {
    return this._selectedChannel === ChatChannelPrivate
  }

  private get partner(): number {
    return this.partners.selected?.userId ?? 0
  }

  /** Another partner empties the text field, but only while the player writes in private. */
  private onPartner(): void {
    if (!this.isPrivate) return
    this.chatInput.text = ''
    if (this.node.shown) this.onBoxSelected(this._selectedChannel)
  }

  textChange(): void {
    this.sendBtn.interactable = this.isPrivate ? this.partner > 0 : this._selectedChannel !== ChatChannelSystem
  }

  // Lines

  private showLines(): void {
    const social = SocialDataMgr.instance
    const said = this.isPrivate
      ? social.getPrivateChatData(this.partner, this)
      : social.getChatDatas(this._selectedChannel, this)
    this.ctrl.removeAllItems()
    this.addChat(said?.length ? said : [new gamedef.ChatMessage({ channel: this._selectedChannel })], true)
  }

  private addChat(lines: readonly gamedef.ChatMessage[], toEnd?: boolean): void {
    addTexts(this.ctrl, lines, toEnd, 'prefabs/win/social/pc/chatItemPC')
    if (this.isPrivate && this.partner) SocialDataMgr.instance.clearUnRead(this.partner)
  }

  private onChat(): void {
    const social = SocialDataMgr.instance
    const fresh = this.isPrivate
      ? social.getPrivateChatDataNeedRenderer(this.partner, this)
      : social.getChatDataNeedRenderer(this._selectedChannel, this)
    if (fresh?.length) this.addChat(fresh)
  }

  private onCleared(channel: number): void {
    if (channel !== this._selectedChannel) return
    this.chatInput.text = ''
    if (this.node.shown) this.showLines()
  }

  private onTrumpet(notice: cmsg.CNotifyChatMessage): void {
    this.trumpetLobbyView.push(notice)
  }

  // Speaking

  /** What was refused stays in the box. */
  sendMsg(): void {
    const text = this.chatInput.text.trim()
    if (!text || this.sentLine.isOnItsWay) return
    const social = SocialDataMgr.instance
    const isOnItsWay = this.isPrivate
      ? this.partner > 0 && social.addPrivateChatData(this.partner, text)
      : social.sendMsg(this._selectedChannel || ChatChannelWorld, text)
    if (isOnItsWay) this.sentLine.wait()
    this.nextFrame(() => this.chatInput.focus())
  }

  // The panel

  resetListHeight(): void {
    this._currentHeightIndex = (this._currentHeightIndex + 1) % targetHeight.length
    this.layOut()
  }

  private lower(): void {
    this._currentHeightIndex = 0
    this.layOut()
  }

  private layOut(): void {
    const { contentBg, ctrl, arrowNode, arrowBtn, partners } = this
    const height = targetHeight[this._currentHeightIndex]!
    contentBg.height = height
    arrowNode.scaleY = this._currentHeightIndex === targetHeight.length - 1 ? -1 : 1
    arrowBtn.y = contentBg.y + height
    partners.node.y = contentBg.y + height + partnersAbove
    // Whole lines: the upper half of one could not be read.
    ctrl.node.height = Math.floor((height - margins) / lineHeight) * lineHeight
    ctrl.node.y = height / 2
    ctrl.setLayoutDirty()
    Align.applyBelow(contentBg)
  }

  showFriendWin(): void {
    GameCore.emit(GameCore.CLOSE_CHATEMOJI)
    WinMgr.showFriendWinPC()
  }

  onClickTrumpet(): void {
    GameCore.emit(GameCore.CLOSE_CHATEMOJI)
    WinMgr.showTrumpetWinPC()
  }
}
