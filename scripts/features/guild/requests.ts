/*
 * Holds the guild requests that are called on WebSocketMgr.instance. They wrap their arguments in
 * a message and send it under its id, returning nothing. Answers come back as messages of their
 * own, most of them handled in guildNotices.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import type { gameconf } from '#schema/messages'

/**
 * The functions reach the sender through this, so they have to stay methods; an arrow function
 * would lose it.
 */
export const guildRequests = requests({
  ReqGuildCreate(
    name: string,
    join_policy_type: gameconf.GuildJoinPolicyType,
    emblem_id: number,
    flag_id: number,
    send_invite_to_all = true,
    notice = '',
  ): void {
    // Requests go out by SendOnce or by SendData. Those here that fetch a list use SendData, while
    // founding, joining and leaving use SendOnce.
    this.SendOnce(ProtoBufId.CMSG_CREQGUILDCREATE, {
      name,
      join_policy_type,
      emblem_id,
      flag_id,
      send_invite_to_all,
      notice,
    })
  },

  ReqGuildMemberList(): void {
    this.SendData(ProtoBufId.CMSG_CREQGUILDMEMBERLIST, {})
  },

  ReqGuildDismiss(): void {
    this.SendData(ProtoBufId.CMSG_CREQGUILDDISBAND, {})
  },

  // One message serves both cases: recruit passes 0 and true to call everybody, and a single
  // player is named by id with the flag left false.
  ReqGuildInvite(user_id: number, invite_all_user = false): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGUILDINVITE, { user_id, invite_all_user })
  },

  ReqGuildRemoveMember(user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQGUILDREMOVEMEMBER, { user_id })
  },

  ReqGuildJoinApply(guild_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGUILDJOINAPPLY, { guild_id })
  },

  ReqGuildJoinApplyList(): void {
    this.SendData(ProtoBufId.CMSG_CREQGUILDJOINAPPLYLIST, {})
  },

  // The answer comes before the player here, while the other requests about a player take the id
  // first.
  ReqGuildJoinReply(agree: boolean, user_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGUILDJOINAPPLYREPLY, { agree, user_id })
  },

  ReqGuildLeave(): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGUILDLEAVE, {})
  },

  // Both fields are always sent, so a search by name passes 0 as the id, and a search by id leaves
  // the name empty.
  ReqQueryGuildInfo(guild_id = 0, name = ''): void {
    this.SendData(ProtoBufId.CMSG_CREQGUILDQUERYINFO, { guild_id, name })
  },

  // The message belongs to the quests by its id, unlike the others here.
  ReqGuildRefresh(): void {
    this.SendOnce(ProtoBufId.CMSG_CREQQUESTREFRESHGUILDDAILY, {})
  },

  ReqGuildRecommend(): void {
    this.SendData(ProtoBufId.CMSG_CREQGUILDRECOMMEND, {})
  },

  CReqQuickJoinGuild(): void {
    this.SendOnce(ProtoBufId.CMSG_CREQQUICKJOINGUILD, {})
  },

  // Takes the flag before the emblem, while ReqGuildCreate takes the emblem first. Both are
  // numbers, so the compiler does not notice when they are swapped.
  ReqGuildMofiyBaseinfo(flag_id: number, emblem_id: number, join_policy_type: gameconf.GuildJoinPolicyType): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGUILDMODIFYBASEINFO, { flag_id, emblem_id, join_policy_type })
  },

  ReqGuildSetNotice(notice: string): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGUILDSETNOTICE, { notice })
  },

  ReqGuildChangeName(name: string): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGUILDCHANGENAME, { name })
  },

  ReqGuildRecommendRecruitList(): void {
    this.SendData(ProtoBufId.CMSG_CREQGUILDRECOMMENDRECRUIT, {})
  },

  // GuildRankWin listens for this reply itself; guildNotices has no handler for it.
  ReqGuildRank(): void {
    this.SendData(ProtoBufId.CMSG_CREQGUILDRANKLIST, {})
  },

  ReqGuildDeclineInvite(guild_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQGUILDDECLINEINVITE, { guild_id })
  },

  // The reply brings a short text on success, and the new role arrives with a notice of its own.
  ReqGuildSetRoleType(user_id: number, role_type: gameconf.GuildRoleType): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGUILDSETROLETYPE, { user_id, role_type })
  },

  ReqGuildUserGuildInfo(user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQGUILDUSERGUILDINFO, { user_id })
  },
})
