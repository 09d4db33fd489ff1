/*
 * Maps the ids of guild messages from the server to handlers that write them into
 * UserDataMgr.guildData. Replies with an error code are dropped before they reach the store. Some
 * handlers also emit an event or show a short text, after the store is up to date, so that
 * listeners read the new state.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Notices } from '#core/server/Notices'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import type { cmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

function onGuildJoin({ info }: cmsg.CNotifyGuildJoin): void {
  // A notice without a guild leaves the store as it was, so isJoin does not become true without a
  // guildInfo from this notice.
  if (!info) return
  UserDataMgr.guildData.guildInfo = info
  UserDataMgr.guildData.isJoin = true
  // The way back to the lobby is taken only outside a game and while WinMgr names no last popup,
  // so neither is interrupted by the notice.
  if (!GameCore.isInGame && !WinMgr.lastPopupName) GameCore.emit(GameCore.NOTIFY_BACK_LOBBYSCENE)
}

/** The store keeps these without a word; windows that are open show them at once. */
const show = () => GameCore.emit(GameCore.NOTIFY_GUILD_BASEINFO)

export const guildNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYGUILDDATA]: notice => {
    UserDataMgr.guildData.init(notice)
    // The same notice can carry the name of a guild that refused the player; the text is told
    // after the store has taken the rest.
    if (notice.refused_by) {
      GameCore.tellOnArrival(StringUtils.Format(words_ch.guildjoinApply_refused, notice.refused_by))
    }
  },
  [ProtoBufId.CMSG_CNOTIFYGUILDJOIN]: onGuildJoin,
  // The window that founds it may be closed by now.
  [ProtoBufId.CMSG_CRESPGUILDCREATE]: ({ error_code, info, members }) => {
    // A failed founding brings no guild to keep, so the store stays untouched.
    if (error_code) return
    UserDataMgr.guildData.guildInfo = info
    UserDataMgr.guildData.updateMember(members)
  },
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATEBASEINFO]: notice => UserDataMgr.guildData.updateBaseInfo(notice),
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATENOTICE]: ({ notice }) => UserDataMgr.guildData.updateNotice(notice),
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATEACTIVITY]: ({ guild_id, week_activity_score }) =>
    UserDataMgr.guildData.updateGuildActive(guild_id, week_activity_score),
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATEAUTODISBANDSTARTTIME]: ({ auto_disband_start_time }) => {
    // The time is a field of the stored guild, so a notice that comes before any guild is known
    // has nowhere to go. The event follows the write because its listeners would otherwise read
    // the old time.
    if (!UserDataMgr.guildData.guildInfo) return
    UserDataMgr.guildData.guildInfo.auto_disband_start_time = auto_disband_start_time
    GameCore.emit(GameCore.NOTIFY_GUILD_JIESAN)
  },
  [ProtoBufId.CMSG_CNOTIFYGUILDEVENTLOG]: notice => {
    // The store is changed first and the event is sent second; the handlers for members below keep
    // the same order.
    UserDataMgr.guildData.addEventLog(notice)
    show()
  },

  [ProtoBufId.CMSG_CNOTIFYGUILDMEMBERLIST]: notice => UserDataMgr.guildData.initMember(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEGUILDMEMBER]: ({ member }) => {
    // Handed on as it comes, whereas the single member of the join notice below is wrapped in a
    // list first.
    UserDataMgr.guildData.updateMember(member)
    show()
  },
  [ProtoBufId.CMSG_CNOTIFYGUILDOTHERMEMBERJOIN]: ({ guild_id, member }) => {
    // An id of 0 counts as no guild here, and the notice is dropped.
    if (!guild_id || !member) return
    UserDataMgr.guildData.updateMember([member])
    show()
  },
  [ProtoBufId.CMSG_CNOTIFYGUILDMEMBERLEAVE]: notice => UserDataMgr.guildData.onMemberLeave(notice),
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATEMEMBERROLETYPE]: ({ user_id, role_type }) =>
    UserDataMgr.guildData.updateRoleType(user_id, role_type),
  [ProtoBufId.CMSG_CRESPGUILDSETROLETYPE]: ({ error_code }) => {
    // Confirms a change of role to whoever asked for it. The new role itself reaches the store by
    // the notice handled above.
    if (!error_code) GameCore.addActionInfo(words_ch.guildRoleSet)
  },
  [ProtoBufId.CMSG_CNOTIFYGUILDLEADERCHANGE]: notice => UserDataMgr.guildData.changeLeader(notice),

  [ProtoBufId.CMSG_CNOTIFYGUILDINVITE]: notice => {
    const social = SocialDataMgr.instance
    // Turns the invitation into a chat message, so that it shows up among the others in the chat;
    // a notice without invite data adds none.
    if (notice.invite_data) social.addChatMsg(social.getInviteChatMag(notice))
  },
  // Links in texts ask as well, when no window of guilds is open.
  [ProtoBufId.CMSG_CRESPGUILDJOINAPPLY]: ({ error_code }) => {
    if (!error_code) GameCore.addActionInfo(words_ch.guildjoinApply_resp)
  },
  [ProtoBufId.CMSG_CRESPGUILDJOINAPPLYLIST]: reply => {
    if (!reply.error_code) UserDataMgr.guildData.updateGuildJoinListByResp(reply)
  },
  [ProtoBufId.CMSG_CNOTIFYGUILDUPDATEJOINAPPLYLIST]: notice => UserDataMgr.guildData.updateGuildJoinList(notice),
  [ProtoBufId.CMSG_CRESPGUILDRECOMMENDRECRUIT]: reply => {
    if (!reply.error_code) UserDataMgr.guildData.updateRecommentUserData(reply)
  },

  [ProtoBufId.CMSG_CRESPGUILDQUERYINFO]: ({ error_code, guild_info }) => {
    // A reply can be free of errors and still lack a guild, so both are checked before the store
    // is changed.
    if (!error_code && guild_info) UserDataMgr.guildData.updateGuildInfo(guild_info)
  },
  [ProtoBufId.CMSG_CRESPGUILDUSERGUILDINFO]: reply => UserDataMgr.guildData.updateUserGuildInfo(reply),
}
