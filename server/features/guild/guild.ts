import { cmsg, gameconf, gamedef } from '#schema/messages'
import { take } from '../../bag'
import { weekNumber } from '../../dates'
import { errors } from '../../errors'
import type { Feature } from '../../Feature'
import type { GameServer } from '../../GameServer'
import type { Player } from '../../Player'
import { hears, type Person, person, personOf } from '../../people'
import { say } from '../../say'
import { payFor } from '../chat/chat'
import { isName } from '../profile/profile'
import { dropQuests, openQuests } from '../quests'
import {
  applicationsOf,
  apply,
  conf,
  contribute,
  follow,
  found,
  freePeople,
  type Guild,
  governed,
  guildOf,
  guildsOf,
  ids,
  infoOf,
  join,
  joinRefusal,
  leave,
  log,
  membersOf,
  others,
  seatMembers,
  tellBase,
  tellGuild,
  tellMember,
} from './guilds'
import { guildTasks } from './tasks'

declare module '../../Account' {
  interface PlayerState {
    guildId: number
    /** The tasks that the guild has for the player on a day. */
    guildTasks: { day: number; ids: number[] }
  }
}

const { GuildRoleLeader, GuildRoleMember } = gameconf.GuildRoleType
const { GuildJoinPolicyOpen } = gameconf.GuildJoinPolicyType
const { GuildLogType, GuildRoleRightsType, ChatChannelType, ChatMsgType } = gameconf
const { LEAVE_GUILD_REASON_SELF_REQ, LEAVE_GUILD_REASON_KICK, LEAVE_GUILD_REASON_DISBAND } = gamedef.LeaveGuildReason
/** How long people whom the server plays think an invitation over, in milliseconds. */
const DECIDES = 4000

/** Other tasks for the day. */
function renewTasks(player: Player): number {
  const { state } = player
  if (!state.guildId) return errors.notInGuild
  const cost = conf()?.DailyQuestRefreshItem
  const error = cost ? take(player, [cost]) : 0
  if (error) return error
  const [, ...old] = guildTasks(player)
  state.guildTasks.day = 0
  dropQuests(player, old)
  openQuests(player)
  return 0
}

function create(player: Player, request: cmsg.CReqGuildCreate) {
  const { server, state } = player
  const { name, notice, emblem_id, flag_id, join_policy_type } = request
  const guilds = guildsOf(server)
  if (state.guildId) return errors.inGuild
  if ((conf()?.CreateReqLevel ?? 0) > state.user.level) return errors.levelTooLow
  const error = nameError(guilds, name)
  if (error) return error
  const unpaid = take(player, conf()?.CreateReqItem ? [conf()!.CreateReqItem] : [])
  if (unpaid) return unpaid
  const guild = found(guilds, {
    name,
    notice: notice.slice(0, conf()?.MaxGuildNoticeLength ?? 100),
    emblem_id,
    flag_id,
    join_policy_type,
    leader_id: player.id,
  })
  guild.members[player.id] = GuildRoleLeader
  state.guildId = guild.info.guild_id
  log(server, guild, GuildLogType.GuildLogCreate, player.id)
  openQuests(player)
  tellGuild(player, guild)
  if (request.send_invite_to_all) advertise(player, guild)
  return { info: infoOf(guild), members: membersOf(player, guild) }
}

function nameError(guilds: Record<number, Guild>, name: string): number {
  if (!isName(name, conf()?.MaxNameLength ?? 8)) return errors.nameRefused
  return Object.values(guilds).some(each => each.info.name === name) ? errors.guildNameTaken : 0
}

function invitation(guild: Guild, inviter: Person, now: number): cmsg.CNotifyGuildInvite.InviteData {
  const info = infoOf(guild)
  return new cmsg.CNotifyGuildInvite.InviteData({
    ...inviter,
    guild_id: info.guild_id,
    guild_name: info.name,
    guild_level: info.level,
    member_count: info.member_count,
    max_member_count: info.max_member_count,
    last_week_active_score: info.week_activity_score[weekNumber(now) - 1],
  })
}

/** The leader of another guild would like to have the player. */
export function inviteIntoGuild(player: Player): void {
  const { server, state } = player
  const other = Object.values(guildsOf(server)).find(each => each.info.guild_id !== state.guildId)
  const leader = other && person(player, other.info.leader_id)
  if (leader) player.tell(cmsg.CNotifyGuildInvite, { invite_data: invitation(other, leader, server.now) })
}

/** A line in the world's chat through which others may join. */
function advertise(player: Player, guild: Guild): void {
  const { server } = player
  const invite = invitation(guild, personOf(player), server.now)
  say(server, personOf(player), {
    channel: ChatChannelType.ChatChannelWorld,
    msg_type: ChatMsgType.ChatMsgGuildInvite,
    param: { guild: { ...invite, id: invite.guild_id, level: invite.guild_level, name: invite.guild_name } },
  })
}

/** There is one leader: who was it before is a member again. */
function appoint(server: GameServer, own: Guild, user_id: number, role_type: gameconf.GuildRoleType): void {
  if (role_type === GuildRoleLeader) {
    const change = { old_leader_user_id: own.info.leader_id, new_leader_user_id: user_id }
    own.members[own.info.leader_id] = GuildRoleMember
    own.info.leader_id = user_id
    for (const each of others(server, own)) each.tell(cmsg.CNotifyGuildLeaderChange, change)
  }
  own.members[user_id] = role_type
  for (const each of others(server, own)) each.tell(cmsg.CNotifyGuildUpdateMemberRoleType, { user_id, role_type })
  log(server, own, GuildLogType.GuildLogSetRoleType, user_id, role_type)
}

export default {
  world: () => ({ guilds: {} }),
  start: seatMembers,
  state: () => ({ guildId: 0, guildTasks: { day: 0, ids: [] } }),
  greet(player) {
    const own = guildOf(player)
    if (!own) return
    player.tell(cmsg.CNotifyGuildData, { info: infoOf(own) })
    tellGuild(player, own)
    tellMember(player, own)
  },
  away(player) {
    const own = guildOf(player)
    if (own) tellMember(player, own)
  },
  cancel(player) {
    const { server, id } = player
    const own = guildOf(player)
    if (!own) return
    const [heir] = ids(own)
      .filter(each => each !== id)
      .sort((a, b) => own.members[a]! - own.members[b]!)
    if (heir && own.info.leader_id === id) appoint(server, own, heir, GuildRoleLeader)
    leave(server, own, id, LEAVE_GUILD_REASON_SELF_REQ)
  },
  credited: contribute,
  limits: { CReqGuildInvite: { atOnce: 10, seconds: 3 }, CReqGuildJoinApply: { atOnce: 10, seconds: 3 } },
  requests: {
    CReqQuestRefreshGuildDaily: renewTasks,
    CReqGuildCreate: create,
    CReqGuildMemberList(player) {
      const own = guildOf(player)
      return own ? { members: membersOf(player, own) } : errors.notInGuild
    },
    CReqGuildRecommend({ server }) {
      return { infos: Object.values(guildsOf(server)).map(infoOf).slice(0, 20) }
    },
    CReqGuildQueryInfo({ server }, { guild_id, name }) {
      const all = guildsOf(server)
      const known = all[guild_id] ?? Object.values(all).find(each => name && each.info.name === name)
      return known ? { guild_info: infoOf(known) } : errors.noGuild
    },
    CReqGuildUserGuildInfo(player, { user_id }) {
      const known = Object.values(guildsOf(player.server)).find(each => user_id in each.members)
      return { user_id, guild_id: known?.info.guild_id, name: known?.info.name }
    },
    CReqGuildRankList({ server }) {
      const infos = Object.values(guildsOf(server))
        .map(infoOf)
        .sort((a, b) => b.level - a.level || b.exp - a.exp)
      return { infos: infos.map((info, i) => ({ ...info, rank: i + 1 })) }
    },
    CReqGuildJoinApply: (player, { guild_id }) => apply(player, guildsOf(player.server)[guild_id]),
    CReqQuickJoinGuild(player) {
      const open = Object.values(guildsOf(player.server)).find(
        each => each.info.join_policy_type === GuildJoinPolicyOpen && !joinRefusal(player, each),
      )
      return open ? apply(player, open) : joinRefusal(player, open)
    },
    CReqGuildJoinApplyList(player) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsApproval)
      return typeof own === 'number' ? own : { apply_infos: applicationsOf(player, own) }
    },
    CReqGuildJoinApplyReply(player, { user_id, agree }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsApproval)
      if (typeof own === 'number') return own
      if (!own.applications[user_id]) return errors.noPlayer
      delete own.applications[user_id]
      const other = player.server.player(user_id)
      const error = agree && other ? joinRefusal(other, own) : 0
      if (agree && other && !error) join(other, own)
      player.tell(cmsg.CNotifyGuildUpdateJoinApplyList, { delete_user_ids: [user_id] })
      return { user_id, error_code: error }
    },
    CReqGuildInvite(player, { user_id, invite_all_user }) {
      const own = guildOf(player)
      if (!own) return errors.notInGuild
      if (invite_all_user) {
        const error = payFor(player, ChatMsgType.ChatMsgGuildInvite)
        if (!error) advertise(player, own)
        return error
      }
      const { server } = player
      const other = server.player(user_id)
      if (other) {
        const invite_data = invitation(own, personOf(player), server.now)
        if (hears(other, player.id)) other.tell(cmsg.CNotifyGuildInvite, { invite_data })
      } else if (person(player, user_id)) server.later(DECIDES, () => follow(server, own, user_id))
      else return errors.noPlayer
    },
    CReqGuildDeclineInvite: () => {},
    CReqGuildRecommendRecruit(player) {
      const next_recommend_time = player.server.now + (conf()?.RecommendRecruitInterval ?? 10)
      return { user_infos: freePeople(player.server), next_recommend_time }
    },
    CReqGuildLeave(player) {
      const own = guildOf(player)
      if (!own) return errors.notInGuild
      if (own.members[player.id] === GuildRoleLeader && ids(own).length > 1) return errors.noGuildRight
      leave(player.server, own, player.id, LEAVE_GUILD_REASON_SELF_REQ)
    },
    CReqGuildDisband(player) {
      const own = guildOf(player)
      if (own?.members[player.id] !== GuildRoleLeader) return errors.noGuildRight
      for (const id of ids(own)) leave(player.server, own, id, LEAVE_GUILD_REASON_DISBAND)
    },
    CReqGuildRemoveMember(player, { user_id }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsRemove)
      if (typeof own === 'number') return own
      const role = own.members[user_id]
      if (!role) return errors.noPlayer
      if (role <= own.members[player.id]!) return errors.noGuildRight
      leave(player.server, own, user_id, LEAVE_GUILD_REASON_KICK)
    },
    CReqGuildSetRoleType(player, { user_id, role_type }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsSetRoleType)
      if (typeof own === 'number') return own
      if (!own.members[user_id] || user_id === player.id || !(role_type in gameconf.GuildRoleType))
        return errors.badRequest
      if (role_type === GuildRoleLeader && own.members[player.id] !== GuildRoleLeader) return errors.noGuildRight
      appoint(player.server, own, user_id, role_type)
    },
    CReqGuildModifyBaseInfo(player, { flag_id, emblem_id, join_policy_type }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsModifyEmblem)
      if (typeof own === 'number') return own
      Object.assign(own.info, { flag_id, emblem_id, join_policy_type })
      tellBase(player.server, own)
    },
    CReqGuildChangeName(player, { name }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsModifyName)
      if (typeof own === 'number') return own
      const error = nameError(guildsOf(player.server), name) || take(player, [conf()!.GuildChangeNameReqItem])
      if (error) return error
      own.info.name = name
      tellBase(player.server, own)
    },
    CReqGuildSetNotice(player, { notice }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsSetNotice)
      if (typeof own === 'number') return own
      own.info.notice = notice.slice(0, conf()?.MaxGuildNoticeLength ?? 100)
      for (const each of others(player.server, own))
        each.tell(cmsg.CNotifyGuildUpdateNotice, { notice: own.info.notice })
    },
  },
  commands: {
    guild: {
      help: '加入一个公会；已在公会时收到另一公会的邀请',
      run(player) {
        if (player.state.guildId) inviteIntoGuild(player)
        else join(player, Object.values(guildsOf(player.server))[0]!)
      },
    },
  },
} satisfies Feature
