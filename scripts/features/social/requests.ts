/*
 * Turns what the player does with friends, chat and mail into messages for the server. The methods
 * pack their arguments under a ProtoBufId and pass them to SendData or SendOnce; some first ask
 * clientState whether the request may go out now. The only state kept here is leftTime, which a
 * request for recommendations sets and checkTime reads.
 */
import { words_ch } from '#common/texts/words_ch'
import { clientState } from '#network/clientState'
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'

const { ChatContentTypeText, ChatContentTypeSticker } = gameconf.ChatContentType
/**
 * Counted in the unit of clientState.serverTime(), to which it is added.
 */
const recommendPause = 30

export const socialRequests = requests({
  /** Server time before which no further friends are recommended. */
  leftTime: 0,

  checkTime(): boolean {
    // After a request at 1000 leftTime is 1030: at 1030 this is still false, at 1031 true.
    return clientState.serverTime() > this.leftTime
  },

  ReqFriendAdd(user_id: number): void {
    // Whoever was already asked is not asked again; the player gets a prompt instead.
    if (clientState.friendAsked(user_id)) clientState.prompt(words_ch.social_add)
    else this.SendData(ProtoBufId.CMSG_CREQFRIENDREQUEST, { user_id })
  },

  ReqFriendApplyOpt(agree: boolean, user_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQFRIENDREQUESTREPLY, { agree, user_id })
  },

  ReqFriendBlacklistAdd(user_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQFRIENDBLACKLISTADD, { user_id })
  },

  ReqSocialListRemove(user_id: number, group_type: gamedef.FriendGroupType): void {
    this.SendOnce(ProtoBufId.CMSG_CREQFRIENDREMOVE, { user_id, group_type })
  },

  /** Whether it went out; searches follow each other only after a while. */
  ReqFriendSearch(text: string, type: cmsg.CReqFriendSearch.SearchType): boolean {
    const allowed = clientState.canSearchFriend()
    // The text goes out both ways: "901" gives the id 901, while a name gives NaN, which becomes
    // 0.
    if (allowed) this.SendData(ProtoBufId.CMSG_CREQFRIENDSEARCH, { user_id: Number(text) || 0, nickname: text, type })
    return allowed
  },

  ReqFriendRecommendList(): void {
    // Leaves leftTime alone, so a refused call does not lengthen the pause.
    if (!clientState.canRecommendFriends()) return
    this.leftTime = clientState.serverTime() + recommendPause
    this.SendData(ProtoBufId.CMSG_CREQFRIENDRECOMMENDLIST, {})
  },

  // Nobody says a line twice, but everybody may say the next one meanwhile.

  ReqSendChatMsg(channel: gameconf.ChatChannelType, msg: string, dest_user_id = 0, client_param = 0): void {
    const content_type = ChatContentTypeText
    this.SendOnce(
      ProtoBufId.CMSG_CREQSENDCHATMESSAGE,
      { channel, msg, dest_user_id, content_type, client_param },
      false,
    )
  },

  ReqDynamicEmojiChatMsg(channel: gameconf.ChatChannelType, msg: string): boolean {
    this.SendOnce(ProtoBufId.CMSG_CREQSENDCHATMESSAGE, { channel, msg, content_type: ChatContentTypeSticker }, false)
    // True in any case; it does not tell whether the line went out.
    return true
  },

  ReqSendTrumpetMsg(msg_type: gameconf.ChatMsgType, dest_user_id = 0, msg = '', is_free = false): boolean {
    // Goes out on the world channel like a common line; msg_type sets it apart.
    const channel = gameconf.ChatChannelType.ChatChannelWorld
    this.SendOnce(ProtoBufId.CMSG_CREQSENDCHATMESSAGE, { msg_type, channel, dest_user_id, msg, is_free }, false)
    return true
  },

  ReqMail(client_max_mail_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQMAILGETLIST, { client_max_mail_id })
  },

  ReqWriteMail(
    content: string,
    receiver_id: number | null | undefined,
    send_type: cmsg.CReqMailSend.SendType,
    subject = '',
  ): void {
    this.SendOnce(ProtoBufId.CMSG_CREQMAILSEND, { content, receiver_id, send_type, subject })
  },

  ReqMailRead(mail_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQMAILMARKASREAD, { mail_id })
  },

  ReqDeleteMail(mail_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQMAILDELETE, { mail_id })
  },

  ReqMailGetReward(mail_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQMAILGETATTACHMENT, { mail_id })
  },
})
