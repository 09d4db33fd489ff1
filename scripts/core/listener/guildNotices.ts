/*
 * Maps guild messages from the server to updates of the shared guildData object. Membership,
 * applications and base data go to its methods, while joining, the disband time and invitations
 * need steps of their own here. Those steps skip messages that lack the needed part, so held data
 * is not overwritten with nothing.
 */
import { SocialDataMgr } from '#features/social/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import type { cmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameCore } from '../GameCore'
import { UserDataMgr } from '../UserDataMgr'
import type { Notices } from './Notices'

const { guildData } = UserDataMgr.instance

/**
 * Stores the guild before emitting, so that listeners already find the player as a member. A
 * message without info changes nothing.
 */
function onGuildJoin({ info }: cmsg.CNotifyGuildJoin): void {
  if (!info) return
  guildData.guildInfo = info
  guildData.isJoin = true
  // In a game or under an open popup the data is still stored, but the event that leads back to
  // the lobby is left out.
  if (!GameCore.isInGame && !WinMgr.lastPopupName) GameCore.emit(GameCore.NOTIFY_BACK_LOBBYSCENE)
}

export const guildNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYGUILDDATA]: notice => guildData.init(notice),
  [ProtoBufId.CMSG_CNOTIFYGUILDJOIN]: onGuildJoin,
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATEBASEINFO]: notice => guildData.updateBaseInfo(notice),
  // The inner notice is a field of the message, not the message itself.
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATENOTICE]: ({ notice }) => guildData.updateNotice(notice),
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATEACTIVITY]: ({ guild_id, week_activity_score }) =>
    guildData.updateGuildActive(guild_id, week_activity_score),
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATEAUTODISBANDSTARTTIME]: ({ auto_disband_start_time }) => {
    // The time is written into the held guild, so there has to be one; otherwise no event is sent
    // either.
    if (!guildData.guildInfo) return
    guildData.guildInfo.auto_disband_start_time = auto_disband_start_time
    GameCore.emit(GameCore.NOTIFY_GUILD_JIESAN)
  },
  [ProtoBufId.CMSG_CNOTIFYGUILDEVENTLOG]: notice => guildData.addEventLog(notice),

  [ProtoBufId.CMSG_CNOTIFYGUILDMEMBERLIST]: notice => guildData.initMember(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEGUILDMEMBER]: ({ member }) => guildData.updateMember(member),
  [ProtoBufId.CMSG_CNOTIFYGUILDOTHERMEMBERJOIN]: ({ guild_id, member }) => {
    // updateMember takes a list, so the single newcomer is wrapped in one. The guild id serves
    // just as a condition: 0 drops the message.
    if (guild_id && member) guildData.updateMember([member])
  },
  [ProtoBufId.CMSG_CNOTIFYGUILDMEMBERLEAVE]: notice => guildData.onMemberLeave(notice),
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATEMEMBERROLETYPE]: ({ user_id, role_type }) =>
    guildData.updateRoleType(user_id, role_type),
  [ProtoBufId.CMSG_CNOTIFYGUILDLEADERCHANGE]: notice => guildData.changeLeader(notice),

  [ProtoBufId.CMSG_CNOTIFYGUILDINVITE]: notice => {
    const social = SocialDataMgr.instance
    // An invitation reaches the chat as a converted chat message, and only when it carries
    // invite_data.
    if (notice.invite_data) social.addChatMsg(social.getInviteChatMag(notice))
  },
  [ProtoBufId.CMSG_CRESPGUILDJOINAPPLYLIST]: reply => guildData.updateGuildJoinListByResp(reply),
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATEJOINAPPLYLIST]: notice => guildData.updateGuildJoinList(notice),
  [ProtoBufId.CMSG_CRESPGUILDRECOMMENDRECRUIT]: reply => guildData.updateRecommentUserData(reply),

  [ProtoBufId.CMSG_CRESPGUILDQUERYINFO]: ({ error_code, guild_info }) => {
    // An error code of 0 means success; a successful answer without a guild is ignored as well.
    if (!error_code && guild_info) guildData.updateGuildInfo(guild_info)
  },
  [ProtoBufId.CMSG_CRESPGUILDUSERGUILDINFO]: reply => guildData.updateUserGuildInfo(reply),
}
