/*
 * Turns the server's social messages into changes of the stored data and into events or short
 * hints for the player. `socialNotices` maps each message id to its handler; the longer handlers
 * are the functions above it. They write to SocialDataMgr or UserDataMgr first and emit through
 * GameCore afterwards, so that a window reading the data on the event finds the new state. Replies
 * with an error code mostly end without a hint.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Notices } from '#core/server/Notices'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { SocialDataMgr, SocialDataType } from './data/SocialDataMgr'

const {
  ChatMsgRecruitHero,
  ChatMsgRecruitBuildCard,
  ChatMsgRankUserOnline,
  ChatMsgVipUserOnline,
  ChatMsgStopServer,
  ChatMsgGuildInvite,
} = gameconf.ChatMsgType

const { FRIEND_GROUP_TYPE_MY_FRIEND, FRIEND_GROUP_TYPE_BLACKLIST, FRIEND_GROUP_TYPE_REQUEST } = gamedef.FriendGroupType
const everyGroup = [FRIEND_GROUP_TYPE_MY_FRIEND, FRIEND_GROUP_TYPE_BLACKLIST, FRIEND_GROUP_TYPE_REQUEST]
const { LOAD_OK } = cmsg.CNotifyMailNew.NtfType

const social = SocialDataMgr.instance

/**
 * Skipped on native builds. The two friend data notices below emit the same event themselves, on
 * every platform.
 */
function updatePcList(): void {
  if (!GameCore.isNative) GameCore.emit(GameCore.NOTIFY_PC_SOCIALLIST, true)
}

/**
 * The three checks are independent, not alternatives: one id is cleared from the blacklist, the
 * friends and the open requests in a single call. Each list changes before its event goes out, and
 * a list without the id causes no event.
 */
function removeFriend(userId: number): void {
  if (social.isBlackUser(userId)) {
    social.removeblack(userId)
    GameCore.emit(GameCore.NOTIFY_UPADTEBLACKLIST, true)
    updatePcList()
  }
  if (social.isFriend(userId)) {
    social.removeSocialData(userId, SocialDataType.Friend)
    social.removePrivateChatData(userId)
    GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST, SocialDataType.All, true)
    updatePcList()
  }
  if (social.removeAccept(userId)) GameCore.emit(GameCore.NOTIFY_UPADTEACCEPTLIST, true)
}

function onRecommendList({ next_recommend_time, error_code, datas }: cmsg.CRespFriendRecommendList): void {
  // Taken over before the checks below, so that a failed or empty reply still moves the time. Zero
  // leaves the earlier time standing.
  if (next_recommend_time > 0) social.nextRecommonTime = next_recommend_time
  // Must come before the clearing: a reply without people keeps the suggestions that are already
  // there.
  if (error_code || datas.length === 0) return
  social.clearStrangerMap()
  for (const { user_id, user_base_info } of datas) {
    const status = user_base_info?.user_status
    social.updateSocialDataByID(user_id, user_base_info, status, SocialDataType.StrangerRecommon)
  }
  GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST, SocialDataType.StrangerRecommon, true)
}

/** What somebody drew becomes one line for each card that is worth telling. */
function tellDraw(notice: cmsg.CNotifyChatMessage): void {
  // Missing lists count as empty. Ids of 0 and ids without a table entry are dropped, but
  // duplicates stay: if 12 is a known card, ids 0, 12, 12 give two lines. Building cards come
  // before heroes.
  const { build_cards = [], heroes = [] } = notice.chat_message?.param ?? {}
  const told = [
    ...build_cards.filter(({ id }) => id > 0 && CardDataMgr.GetBuildCardData(id)),
    ...heroes.filter(({ id }) => id > 0 && HeroDataMgr.getHeroCard(id)),
  ]
  for (const { id } of told) social.addChatMsg(social.getRecruitSystemMsg(notice, id))
}

function keepGuildInvitation({ chat_message: line }: cmsg.CNotifyChatMessage): void {
  const guild = line?.param?.guild
  if (!guild) return
  const { id, level, name, member_count, max_member_count, last_week_active_score } = guild
  UserDataMgr.guildData.updateGuildInviteUser(
    new cmsg.CNotifyGuildInvite.InviteData({
      guild_id: id,
      guild_level: level,
      guild_name: name,
      member_count,
      max_member_count,
      last_week_active_score,
    }),
  )
  GameCore.emit(GameCore.NOTIFY_UPDATEPRIVATEMESSAGE)
  // The sender gets the notice of his own invitation as well, and that is when he is told it went
  // out.
  if (line.sender?.user_id === GameCore.myUserData.userId) GameCore.addActionInfo(words_ch.guild_send_success)
}

function onNotifyChatMsg(notice: cmsg.CNotifyChatMessage): void {
  // These go to `recall` alone and skip everything below, trumpet and marquee included.
  if (notice.is_known || notice.is_news) {
    social.recall(notice)
    return
  }
  switch (notice.chat_message?.msg_type) {
    case ChatMsgRecruitHero:
    case ChatMsgRecruitBuildCard:
      tellDraw(notice)
      break
    // No line in the chat for these three, but `break` still leads to the trumpet and marquee
    // calls after the switch.
    case ChatMsgRankUserOnline:
    case ChatMsgVipUserOnline:
    case ChatMsgStopServer:
      break
    case ChatMsgGuildInvite:
      social.addChatMsg(notice)
      keepGuildInvitation(notice)
      break
    default:
      social.addChatMsg(notice)
  }
  social.addTrumpetMsg(notice)
  social.addMarqueeMsg(notice)
}

function onNotifyMailNew({ ntf_type, mail_id }: cmsg.CNotifyMailNew): void {
  const { mailData } = UserDataMgr
  // Opens the gate for the branch below: other mail notices are dropped until this one has come.
  // The flag is set before `init`, and a repeated LOAD_OK runs `init` again.
  if (ntf_type === LOAD_OK) {
    mailData.loadOk = true
    mailData.init()
  } else if (mailData.loadOk) mailData.handleMailNew(mail_id, ntf_type)
}

/** Friends, other players, chat and mail. */
export const socialNotices: Notices = {
  // Windows that outlived a lost connection still show who went meanwhile.
  [ProtoBufId.CMSG_CNOTIFYFRIENDDATA]: notice => {
    social.notifyData(notice, everyGroup)
    GameCore.emit(GameCore.NOTIFY_PC_SOCIALLIST, true)
  },
  [ProtoBufId.CMSG_CNOTIFYADDFRIENDDATA]: notice => {
    social.notifyData(notice)
    GameCore.emit(GameCore.NOTIFY_PC_SOCIALLIST, true)
  },
  [ProtoBufId.CMSG_CNOTIFYUPDATEFRIENDUSERINFO]: notice => social.notifyUpdateData(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEFRIENDGAMESTATUS]: notice => social.notifyUpdateGameStatusData(notice),
  [ProtoBufId.CMSG_CRESPFRIENDREQUEST]: ({ error_code, user_id }) => {
    if (error_code) return
    // Both have asked.
    if (social.isFriend(user_id)) {
      GameCore.addActionInfo(words_ch.social_addSucces)
      return
    }
    GameCore.addActionInfo(words_ch.social_add)
    // Remembered until the answer to the request arrives, which takes the id out again whether it
    // was a yes or a no.
    social.setAddedFriend(user_id)
  },
  // Who was refused may ask again.
  [ProtoBufId.CMSG_CNOTIFYFRIENDREQUESTREPLYRESULT]: ({ user_id, agree }) => {
    social.removeAddedFriend(user_id)
    if (!agree) GameCore.tellOnArrival(words_ch.social_refused)
  },
  // Whoever asked for it may be closed by now: cards and menus go before the answer comes.
  [ProtoBufId.CMSG_CRESPFRIENDREQUESTREPLY]: ({ error_code, agree }) => {
    if (!error_code && agree) GameCore.addActionInfo(words_ch.social_addSucces)
  },
  [ProtoBufId.CMSG_CRESPFRIENDBLACKLISTADD]: ({ error_code }) => {
    if (!error_code) GameCore.addActionInfo(words_ch.social_blackAdd)
  },
  // Only leaving the blacklist is confirmed with a hint; an ended friendship passes silently here.
  [ProtoBufId.CMSG_CRESPFRIENDREMOVE]: ({ error_code, group_type }) => {
    if (!error_code && group_type === FRIEND_GROUP_TYPE_BLACKLIST) GameCore.addActionInfo(words_ch.social_blackRemove)
  },
  // Despite its name, `user_id` is a list here.
  [ProtoBufId.CMSG_CNOTIFYFRIENDREMOVE]: ({ user_id }) => {
    for (const id of user_id) removeFriend(id)
  },
  [ProtoBufId.CMSG_CRESPFRIENDRECOMMENDLIST]: onRecommendList,
  [ProtoBufId.CMSG_CRESPUSERSIMPLEINFO]: reply => {
    // No return after this: whatever info comes with the reply is still stored.
    if (reply.error_code) UserDataMgr.userInfoData.refuse()
    if (!reply.info) return
    social.updateStrangerInfo(reply)
    UserDataMgr.userInfoData.updateUserInfo(reply.info.user_id, reply.info)
  },
  [ProtoBufId.CMSG_CNOTIFYCHATMESSAGE]: onNotifyChatMsg,

  [ProtoBufId.CMSG_CNOTIFYMAILNEW]: onNotifyMailNew,
  [ProtoBufId.CMSG_CRESPMAILGETLIST]: ({ error_code, mails }) => {
    if (!error_code) UserDataMgr.mailData.addMails(mails)
  },
  // Only a failure is handled here; a successful reply changes nothing by itself.
  [ProtoBufId.CMSG_CRESPMAILGETATTACHMENT]: ({ error_code }) => {
    if (error_code) UserDataMgr.mailData.claims.refuse()
  },
  [ProtoBufId.CMSG_CNOTIFYMAILUPDATESTATE]: notice => UserDataMgr.mailData.updateMailState(notice),
}
