/*
 * Decides whether a line may be sent, keeps the waiting times for searching and recommendations,
 * and remembers who is muted. The static tables supply level and interval per channel and are
 * filled by Init. Sending checks the level first and then the channel's pause, which pause()
 * records as a server time. Subclasses share the two protected maps.
 */
import { indexBy } from '#common/tables/indexing'
import { JsonUtil } from '#common/tables/JsonUtil'
import type { ChatChannelConfRow, ChatMsgTypeConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { SocialLists } from './SocialLists'

/** Who may speak, search and ask when, and whom the player does not hear. */
export abstract class ChatRules extends SocialLists {
  static readonly ConfName = 'user'
  /**
   * Seconds to wait on a channel whose row gives no interval.
   */
  static readonly SENDGAPTIME = 1
  private static channelConfig = new Map<number, ChatChannelConfRow>()
  private static channelMsgTypeConfig = new Map<number, ChatMsgTypeConfRow>()

  /**
   * Has to run before the lookups, which find nothing until then. Running it again replaces both
   * maps.
   */
  static Init(): void {
    const table = JsonUtil.get(ChatRules.ConfName)
    ChatRules.channelConfig = indexBy(table?.ChatChannelConf, row => row.ChatChannel)
    ChatRules.channelMsgTypeConfig = indexBy(table?.ChatMsgTypeConf, row => row.MsgType)
  }

  static getConfig(channel: number): ChatChannelConfRow | undefined {
    return ChatRules.channelConfig.get(channel)
  }

  static getInviteConfig(type: gameconf.ChatMsgType): ChatMsgTypeConfRow | undefined {
    return ChatRules.channelMsgTypeConfig.get(type)
  }

  /**
   * Server times from which the next search or recommendation is allowed; 0 means at once. Nothing
   * in this class moves them on.
   */
  nextSearchTime = 0
  nextRecommonTime = 0
  protected readonly _gameShildChatId = new Map<number, boolean>()
  /**
   * Per channel, the server time up to which it is closed; no entry means open.
   */
  protected readonly sendInterval = new Map<number, number>()

  /** Whether the line went out; the caller keeps what was refused. */
  sendMsg(channel: number, text: string, partner = 0): boolean {
    // A level that is too low stops the check here, and isCanLevel has then already told the
    // player.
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
    // A channel without a row is open to every level from 0 up.
    const level = ChatRules.getConfig(channel)?.Level ?? 0
    const enough = GameCore.myUserData.level >= level
    if (!enough) GameCore.addActionInfo(words_ch.SocialDataMgr2)
    return enough
  }

  isCanSend(channel: number): boolean {
    // The end of the pause itself is still closed: paused until 105, a line goes out only after
    // 105.
    return GameCore.serverTimeStamp > (this.sendInterval.get(channel) ?? 0)
  }

  /**
   * Closes the channel from now on, for example from 100 to 105 with an interval of 5. sendMsg
   * does not call this.
   */
  protected pause(channel: number): void {
    const seconds = ChatRules.getConfig(channel)?.Interval ?? ChatRules.SENDGAPTIME
    this.sendInterval.set(channel, GameCore.serverTimeStamp + seconds)
  }

  isCanSearch(): boolean {
    return this.isTime(this.nextSearchTime, true)
  }

  isCanRecommon(prompt = true): boolean {
    return this.isTime(this.nextRecommonTime, prompt)
  }

  /**
   * Unlike isCanSend, the exact moment counts as reached. With 8 seconds left it refuses and, if
   * prompt is set, names the 8.
   */
  private isTime(next: number, prompt: boolean): boolean {
    const left = next - GameCore.serverTimeStamp
    if (left > 0 && prompt) GameCore.addActionInfo(`${words_ch.SocialDataMgr}${left}s`)
    return left <= 0
  }

  // Silenced for the length of a battle

  updateShildID(userId: number, isMuted: boolean): void {
    this._gameShildChatId.set(userId, isMuted)
  }

  /**
   * Undefined if nothing was ever set for him, false if he was explicitly unmuted.
   */
  isShildId(userId: number): boolean | undefined {
    return this._gameShildChatId.get(userId)
  }

  removeShild(userId: number): void {
    this._gameShildChatId.delete(userId)
  }

  clearShildId(): void {
    this._gameShildChatId.clear()
  }
}
