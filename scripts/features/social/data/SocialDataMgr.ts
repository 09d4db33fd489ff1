import { WarningEvent } from '#common/GameEnum'
import { chatStickerConfig, getChatStickerData, isDynamicEmoji } from '#common/tables/chatStickers'
import { indexBy } from '#common/tables/indexing'
import { JsonUtil } from '#common/tables/JsonUtil'
import type { ChatChannelConfRow, ChatMsgTypeConfRow, ChatStickerConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { renewInvitation } from '#core/invitations'
import { connectClientState } from '#network/clientState'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { ChatHistory } from './ChatHistory'
import { chatString, type Invitation, invitationLine, recruitLine } from './chatLines'
import type { FriendData } from './FriendData'
import { SocialDataType, SocialLists } from './SocialLists'

export { SocialDataType }

const { Friend, Stranger, StrangerRecommon, All } = SocialDataType
const { ChatChannelPrivate, ChatChannelSystem } = gameconf.ChatChannelType
const { ChatMsgSpeaker, ChatMsgLittleSpeaker, ChatMsgVipUserOnline } = gameconf.ChatMsgType
const { FRIEND_GROUP_TYPE_MY_FRIEND, FRIEND_GROUP_TYPE_BLACKLIST, FRIEND_GROUP_TYPE_REQUEST } = gamedef.FriendGroupType

type Line = gamedef.ChatMessage

/** What is said and still unread, who may speak, search and ask when, and whom the player does not hear. */
export class SocialDataMgr extends SocialLists {
  static readonly ConfName = 'user'
  static readonly SENDGAPTIME = 1
  static readonly MAX_CHAT_COUNT = 100
  static readonly MAX_CHAT_CHANNEL_COUNT = 50
  /** With whom the player talks in private at the mouse. */
  static readonly MAX_CHAT_PRIVATE_COUNT = 10
  /** A silence that is worth a time, in seconds */
  static readonly MINGAPTIME = 300
  static readonly getChatStickerData = getChatStickerData
  private static channelConfig = new Map<number, ChatChannelConfRow>()
  /** What each kind of line costs, and where it may stand. */
  static channelMsgTypeConfig: ReadonlyMap<number, ChatMsgTypeConfRow> = new Map()
  private static inst: SocialDataMgr | null = null

  static get instance(): SocialDataMgr {
    SocialDataMgr.inst ??= new SocialDataMgr()
    return SocialDataMgr.inst
  }

  static get chatStickerConfig(): readonly ChatStickerConfRow[] {
    return chatStickerConfig()
  }

  static Init(): void {
    const table = JsonUtil.get(SocialDataMgr.ConfName)
    SocialDataMgr.channelConfig = indexBy(table?.ChatChannelConf, row => row.ChatChannel)
    SocialDataMgr.channelMsgTypeConfig = indexBy(table?.ChatMsgTypeConf, row => row.MsgType)
  }

  static getConfig(channel: number): ChatChannelConfRow | undefined {
    return SocialDataMgr.channelConfig.get(channel)
  }

  static getInviteConfig(type: gameconf.ChatMsgType): ChatMsgTypeConfRow | undefined {
    return SocialDataMgr.channelMsgTypeConfig.get(type)
  }

  /** Server times from which the player may search and ask for proposals again. */
  nextSearchTime = 0
  nextRecommonTime = 0
  /** Server time from which every stranger may be asked about again. */
  nextGetInfoDate = 0
  private _chatData = new ChatHistory(SocialDataMgr.MAX_CHAT_COUNT)
  private readonly _chatChannelData = new Map<number, ChatHistory>()
  /** The room or team where a channel was last heard. */
  private readonly places = new Map<number, number | string>()
  private readonly _privateChatData = new Map<number, ChatHistory>()
  /** How many private lines of whom; they go along with who becomes a friend. */
  private readonly unread = new Map<number, number>()
  /** Whom the player has silenced for the length of a battle. */
  private readonly _gameShildChatId = new Map<number, boolean>()
  /** From when on the player may speak again, by channel. */
  private readonly sendInterval = new Map<number, number>()

  private constructor() {
    super()
    GameCore.clearsAtLogout({ clear: () => this.clearTold(), forgetPlayer: () => this.clear() })
    connectClientState({
      friendAsked: userId => this.hasAdded(userId),
      canSearchFriend: () => this.isCanSearch(),
      canRecommendFriends: () => this.isCanRecommon(),
    })
  }

  /** What was said outlives a lost connection, and with it all strangers: the server does not tell them again. */
  private clearTold(): void {
    this.forgetTold()
    this.sendInterval.clear()
    this.nextSearchTime = 0
    this.nextRecommonTime = 0
    this.nextGetInfoDate = 0
  }

  /** Nothing is left for whoever logs in next. */
  clear(): void {
    this.clearTold()
    this._chatData = new ChatHistory(SocialDataMgr.MAX_CHAT_COUNT)
    this.forgetMet()
    const { _chatChannelData, places, _privateChatData, unread, _gameShildChatId } = this
    for (const record of [_chatChannelData, places, _privateChatData, unread, _gameShildChatId]) record.clear()
  }

  // What the server tells of other players

  /** `groups` are those that changed: of a whole list even the ones that nobody is in any more. */
  notifyData({ datas }: Pick<cmsg.CNotifyFriendData, 'datas'>, groups = datas.map(each => each.group_type)): void {
    for (const { user_id, group_type, user_base_info: info } of datas) {
      const status = info?.user_status
      if (group_type === FRIEND_GROUP_TYPE_REQUEST) {
        this.hearRequest(user_id, info, status)
      } else if (group_type === FRIEND_GROUP_TYPE_BLACKLIST) {
        this.block(user_id, info, status)
        this.clearUnRead(user_id)
      } else if (group_type === FRIEND_GROUP_TYPE_MY_FRIEND) {
        this.befriend(user_id, info, status)
        this.tellUnread(user_id)
      }
    }
    if (groups.includes(FRIEND_GROUP_TYPE_REQUEST)) {
      GameCore.emitWarning(WarningEvent.friend)
      GameCore.emit(GameCore.NOTIFY_UPADTEACCEPTLIST, true)
    }
    if (groups.includes(FRIEND_GROUP_TYPE_BLACKLIST)) {
      GameCore.emit(GameCore.NOTIFY_UPADTEBLACKLIST, true)
      GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST, StrangerRecommon, true)
    }
    if (groups.includes(FRIEND_GROUP_TYPE_MY_FRIEND)) GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST, All, true)
  }

  // Speaking

  /** Whether the line went out; the caller keeps what was refused. */
  sendMsg(channel: number, text: string, partner = 0): boolean {
    const allowed = this.isCanLevel(channel) && this.isCanSend(channel)
    if (allowed) WebSocketMgr.instance.ReqSendChatMsg(channel, text, partner)
    else {
      const left = Math.floor((this.sendInterval.get(channel) ?? 0) - GameCore.serverTimeStamp)
      if (left > 0) GameCore.addActionInfo(StringUtils.Format(words_ch.send_msg_err_prompt, left))
    }
    return allowed
  }

  addPrivateChatData(partner: number, text: string): boolean {
    return this.sendMsg(gameconf.ChatChannelType.ChatChannelPrivate, text, partner)
  }

  isCanLevel(channel: number): boolean {
    const level = SocialDataMgr.getConfig(channel)?.Level ?? 0
    const enough = GameCore.myUserData.level >= level
    if (!enough) GameCore.addActionInfo(words_ch.SocialDataMgr2)
    return enough
  }

  isCanSend(channel: number): boolean {
    return GameCore.serverTimeStamp > (this.sendInterval.get(channel) ?? 0)
  }

  private pause(channel: number): void {
    const seconds = SocialDataMgr.getConfig(channel)?.Interval ?? SocialDataMgr.SENDGAPTIME
    this.sendInterval.set(channel, GameCore.serverTimeStamp + seconds)
  }

  isCanSearch(): boolean {
    return this.isTime(this.nextSearchTime, true)
  }

  isCanRecommon(prompt = true): boolean {
    return this.isTime(this.nextRecommonTime, prompt)
  }

  private isTime(next: number, prompt: boolean): boolean {
    const left = next - GameCore.serverTimeStamp
    if (left > 0 && prompt) GameCore.addActionInfo(`${words_ch.SocialDataMgr}${left}s`)
    return left <= 0
  }

  // Silenced for the length of a battle

  updateShildID(userId: number, isMuted: boolean): void {
    this._gameShildChatId.set(userId, isMuted)
  }

  isShildId(userId: number): boolean | undefined {
    return this._gameShildChatId.get(userId)
  }

  removeShild(userId: number): void {
    this._gameShildChatId.delete(userId)
  }

  clearShildId(): void {
    this._gameShildChatId.clear()
  }

  // What was said

  addChatMsg({ chat_message: line }: cmsg.CNotifyChatMessage): void {
    if (!line) return
    const { channel, sender } = line
    const isOwn = sender?.user_id === GameCore.myUserData.userId
    if (channel !== ChatChannelSystem) {
      if (isOwn) this.pause(channel)
      if (GameCore.isInGame && sender && this.isShildId(sender.user_id)) return
    }
    if (line.param) renewInvitation(line.param)
    const isSticker = isDynamicEmoji(line)
    let partner = 0
    if (channel === ChatChannelPrivate) {
      partner = (isOwn ? line.receiver : sender)?.user_id ?? 0
      this.fileConversation(partner, line, isOwn)
    } else if (channel > 0 && !isSticker) {
      this.history(this._chatChannelData, channel, SocialDataMgr.MAX_CHAT_CHANNEL_COUNT).add(line)
    }
    if (!isSticker) this._chatData.add(line)
    GameCore.emit(GameCore.CHAT_MSG, channel, partner, line)
  }

  private fileConversation(partner: number, line: Line, isOwn: boolean): void {
    this.history(this._privateChatData, partner).add(line)
    if (!isOwn) {
      const isFriend = this.isFriend(partner)
      if (!isFriend) this.updateSocialDataByID(partner, null, undefined, Stranger)
      this.unread.set(partner, (this.unread.get(partner) ?? 0) + 1)
      GameCore.emitWarning(isFriend ? WarningEvent.privatemessage : WarningEvent.privateOthermessage, partner)
    }
    GameCore.emit(GameCore.UPDATESELECCHATTITEM, partner)
  }

  /** A private line from before, told again at a login. After a lost connection it is mostly still here. */
  recall(notice: cmsg.CNotifyChatMessage): void {
    const { chat_message: line, is_news } = notice
    const isOwn = line?.sender?.user_id === GameCore.myUserData.userId
    const partner = isOwn ? line?.receiver : line?.sender
    if (!line || !partner) return
    const { user_id } = partner
    const talk = this.history(this._privateChatData, user_id)
    const isSame = (other: Line) =>
      other.send_time === line.send_time && other.msg === line.msg && other.sender?.user_id === line.sender?.user_id
    if (talk.lines.some(isSame)) return
    if (is_news) {
      this.addChatMsg(notice)
      return
    }
    talk.add(line)
    const isListed = this.isFriend(user_id) || this.getSocialDataByType(user_id, Stranger)
    if (!isListed) this.updateSocialDataByID(user_id, partner, undefined, Stranger)
  }

  private history(histories: Map<number, ChatHistory>, id: number, longest?: number): ChatHistory {
    let history = histories.get(id)
    if (!history) histories.set(id, (history = new ChatHistory(longest)))
    return history
  }

  /** What was said in another room or team is not told in this one. Whoever comes back finds it. */
  enterPlace(channel: number, place: number | string): void {
    if (this.places.get(channel) === place) return
    this.places.set(channel, place)
    this._chatChannelData.get(channel)?.clear()
    GameCore.emit(GameCore.CHAT_CLEARED, channel)
  }

  /** Who wrote last, or was written to. */
  lastPartner(partners: readonly FriendData[]): FriendData | undefined {
    const timeOf = ({ userId }: FriendData) => this._privateChatData.get(userId)?.lines.at(-1)?.send_time ?? 0
    const last = partners.reduce<FriendData | undefined>((a, b) => (a && timeOf(a) >= timeOf(b) ? a : b), undefined)
    return last && timeOf(last) > 0 ? last : undefined
  }

  /** A view that names itself as the reader hears every line once, whoever else reads the same history. */
  getChatDatas(channel = 0, reader?: object): Line[] | undefined {
    return (channel ? this._chatChannelData.get(channel) : this._chatData)?.all(reader)
  }

  getChatDataNeedRenderer(channel = 0, reader?: object): Line[] | undefined {
    return (channel ? this._chatChannelData.get(channel) : this._chatData)?.fresh(reader)
  }

  getPrivateChatData(partner: number, reader?: object): Line[] | undefined {
    return this._privateChatData.get(partner)?.all(reader)
  }

  getPrivateChatDataNeedRenderer(partner: number, reader?: object): Line[] | undefined {
    return this._privateChatData.get(partner)?.fresh(reader)
  }

  removePrivateChatData(partner: number): void {
    this._privateChatData.get(partner)?.clear()
    this.clearUnRead(partner)
  }

  getChatRedPointData(ofFriends: boolean): Map<number, number> {
    const partners = this.getTypeMap(ofFriends ? Friend : Stranger)
    return new Map([...this.unread].filter(([partner]) => partners?.has(partner)))
  }

  getUnReadPrivateNum(partner: number, isFriend: boolean): number {
    return this.getChatRedPointData(isFriend).get(partner) ?? 0
  }

  hasNewMessage(ofFriends: boolean): boolean {
    return this.getChatRedPointData(ofFriends).size > 0
  }

  clearUnRead(partner: number): void {
    this.unread.delete(partner)
    this.tellUnread(partner)
  }

  /** Whoever has followed an invitation need not read it in the talk, too. */
  clearInvitation(inviter: number): void {
    const rest = (this.unread.get(inviter) ?? 0) - 1
    if (rest <= 0) this.clearUnRead(inviter)
    else this.unread.set(inviter, rest)
  }

  /** Who was a stranger may be a friend by now, and the other way round. */
  private tellUnread(partner: number): void {
    GameCore.emitWarning(WarningEvent.privatemessage, partner)
    GameCore.emitWarning(WarningEvent.privateOthermessage, partner)
  }

  isDynamicEmoji(line: Line | null): boolean {
    return isDynamicEmoji(line)
  }

  generateChatString(line: Line, text = ''): string {
    return chatString(line, text)
  }

  getRecruitSystemMsg(notice: cmsg.CNotifyChatMessage, id: number): cmsg.CNotifyChatMessage {
    return recruitLine(notice, id)
  }

  getInviteChatMag(invitation: Invitation): cmsg.CNotifyChatMessage {
    const inviter = 'invite_data' in invitation ? invitation.invite_data : invitation.inviter_info
    return invitationLine(invitation, this.getInviteInfo(inviter))
  }

  /** Who invites, as he speaks in the chat. */
  getInviteInfo(inviter: Init<gamedef.ChatMessage.User> | null): gamedef.ChatMessage.User {
    return new gamedef.ChatMessage.User(inviter)
  }

  addTrumpetMsg(notice: cmsg.CNotifyChatMessage): void {
    const type = notice.chat_message?.msg_type
    if (type === ChatMsgSpeaker || type === ChatMsgLittleSpeaker) GameCore.emit(GameCore.TRUMPET_MSG, notice)
  }

  addMarqueeMsg(notice: cmsg.CNotifyChatMessage): void {
    const { is_marquee, msg_type } = notice.chat_message ?? {}
    if (is_marquee || msg_type === ChatMsgVipUserOnline || msg_type === ChatMsgSpeaker) {
      GameCore.emit(GameCore.UPDATEMARQUEE, notice)
    }
  }
}
