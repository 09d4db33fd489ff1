/*
 * Answers the guild requests of players: founding, searching, joining, running and leaving a
 * guild. A handler returns an error number, with 0 for none, or a reply object, or nothing. Those
 * that need a right begin with governed, which gives either the guild or an error number, so a
 * typeof test tells the two apart. Guilds are read through guildsOf and changed through touch,
 * while the player's own guildId has to follow the member list of the guild. Members are told
 * after the change, because what they are sent is read from the changed guild.
 */
import { isName } from '#common/texts/isName'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { Cooldown } from '#server/connections/Cooldown'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { guildTasks } from '#server/features/guildTasks'
import { claimAll, dropQuests, openQuests } from '#server/features/quests'
import type { GameServer } from '#server/GameServer'
import { take } from '#server/inventory/bag'
import { payForLine } from '#server/inventory/payForLine'
import type { Player } from '#server/Player'
import { person, personOf } from '#server/people/people'
import { oneLine } from '#server/sanitized'
import {
  conf,
  found,
  governed,
  guildOf,
  guildsOf,
  guildWith,
  ids,
  infoOf,
  isFull,
  membersHere,
  seatMembers,
  touch,
} from './guilds'
import { advertise, invite, inviteIntoGuild } from './invitations'
import {
  answer,
  applicationsOf,
  apply,
  disband,
  freePeople,
  join,
  joinRefusal,
  leave,
  tellApplications,
  tellOwn,
  withdrawAll,
} from './joining'
import { log, praisePlayer, tellLogs } from './logs'
import { contribute, membersOf, tellBase, tellMember, tellMembers } from './members'
import { appoint, appointmentRefusal } from './roles'

declare module '#server/accounts/Account' {
  interface PlayerState {
    /**
     * 0 while the player is in no guild. The member lists decide: seatMembers sets this anew from
     * them at the start.
     */
    guildId: number
    /** The tasks that the guild has for the player on a day. */
    guildTasks: { day: number; ids: number[] }
  }
}

const { GuildRoleLeader } = gameconf.GuildRoleType
const { GuildJoinPolicyOpen, GuildJoinPolicyClose } = gameconf.GuildJoinPolicyType
const { GuildLogType, GuildMemberLogType, GuildRoleRightsType, ChatMsgType } = gameconf
const { LEAVE_GUILD_REASON_SELF_REQ, LEAVE_GUILD_REASON_KICK } = gamedef.LeaveGuildReason

const peopleRecommended = 8

const guildsRecommended = 20

const quickJoins = new Cooldown()

/** Other tasks for the day. */
function renewTasks(player: Player): number {
  const { state } = player
  if (!state.guildId) return errors.notInGuild
  if (!conf()?.DailyQuestRefreshOpen) return errors.notOpen
  const cost = conf()?.DailyQuestRefreshItem
  // Taken before anything else changes, so a player who cannot pay keeps the tasks as they are.
  // Without a configured cost the renewal is free.
  const error = cost ? take(player, [cost]) : 0
  if (error) return error
  // The first entry is left out, so it is neither claimed nor dropped here.
  const [, ...old] = guildTasks(player)
  // What is done is paid before it goes.
  claimAll(player, old)
  // Day 0 is what a new account starts with. It is set before openQuests, so that the old choice
  // no longer stands for today.
  state.guildTasks.day = 0
  dropQuests(player, old)
  openQuests(player)
  return 0
}

/**
 * Everything that can refuse comes before the guild is founded, and the payment is the last of
 * these, so a bad name, flag or emblem costs nothing.
 */
function create(player: Player, request: cmsg.CReqGuildCreate) {
  const { server, state } = player
  const { notice, emblem_id, flag_id, join_policy_type } = request
  const name = request.name.trim()
  if (state.guildId) return errors.inGuild
  if ((conf()?.CreateReqLevel ?? 0) > state.user.level) return errors.levelTooLow
  const error = nameError(server, name) || faceError(request)
  if (error) return error
  const unpaid = take(player, conf()?.CreateReqItem ? [conf()!.CreateReqItem] : [])
  if (unpaid) return unpaid
  const guild = found(server, {
    name,
    notice: noticeOf(notice),
    emblem_id,
    flag_id,
    join_policy_type,
    leader_id: player.id,
  })
  // Applications to other guilds end here, otherwise one of them could still accept somebody who
  // now leads a guild.
  withdrawAll(server, player.id)
  // found returns a guild without members, so the leader_id given above does not seat anybody. The
  // entry here does, and it must be there before the log and the member list are sent.
  guild.members[player.id] = GuildRoleLeader
  state.guildId = guild.info.guild_id
  log(server, guild, GuildLogType.GuildLogCreate, player.id)
  openQuests(player)
  tellMembers(player, guild)
  if (request.send_invite_to_all) advertise(server, personOf(player), guild)
  return { info: infoOf(guild), members: membersOf(player, guild) }
}

function nameError(server: GameServer, name: string): number {
  // Callers pass the name already trimmed. The comparison below is exact, so names that differ
  // only in case count as different.
  if (!isName(name, conf()?.MaxNameLength ?? 8)) return errors.guildNameRefused
  return Object.values(guildsOf(server)).some(each => each.info.name === name) ? errors.guildNameTaken : 0
}

/** Where more guilds take people in than the list shows, they take turns. */
function recommend({ server }: Player) {
  const all = Object.values(guildsOf(server))
  const open = all.filter(each => each.info.join_policy_type !== GuildJoinPolicyClose && !isFull(each))
  const turn = Math.floor(server.now / (conf()?.RecommendInterval ?? 60))
  // With 50 open guilds, turn 1 starts at 20 and turn 2 at 40. Turn 3 starts at 60 % 50 = 10.
  const start = open.length > guildsRecommended ? (turn * guildsRecommended) % open.length : 0
  // The second copy of the open guilds makes the list wrap around: from start 40 of 50 come 40 to
  // 49, then 0 to 9. The Set drops the repeats. Closed and full guilds come last and only fill up
  // a list that would be shorter than 20.
  const chosen = [...new Set([...open.slice(start), ...open, ...all])].slice(0, guildsRecommended)
  // Filtering all of them again brings the chosen ones back into stored order, so the turn decides
  // which guilds appear but not their sequence.
  return { infos: all.filter(each => chosen.includes(each)).map(infoOf) }
}

const noticeOf = (text: string) => oneLine(text).slice(0, conf()?.MaxGuildNoticeLength ?? 100)

/** Flags and emblems are those of the table. */
function faceError({ flag_id, emblem_id }: Pick<gamedef.GuildInfo, 'flag_id' | 'emblem_id'>): number {
  // Without a configuration this refuses every flag, since a missing list counts as not containing
  // it.
  if (!conf()?.FlagIds.includes(flag_id)) return errors.noFlag
  return conf()?.EmblemIds.includes(emblem_id) ? 0 : errors.noEmblem
}

export default {
  // Starts empty; guildsOf founds the first guilds when it finds none.
  world: () => ({ guilds: {} }),
  start: seatMembers,
  state: () => ({ guildId: 0, guildTasks: { day: 0, ids: [] } }),
  greet(player) {
    const own = guildOf(player)
    // Whoever was dismissed while the connection was broken hears of it here.
    tellOwn(player)
    if (!own) return
    tellMembers(player, own)
    tellLogs(player, own)
    tellApplications(player, own)
    tellMember(player.server, own, player.id)
  },
  away(player) {
    const own = guildOf(player)
    if (own) tellMember(player.server, own, player.id)
  },
  cancel(player) {
    const { server, id } = player
    withdrawAll(server, id)
    const own = guildOf(player)
    if (!own) return
    // A lower role number stands higher, so the heir is the highest of the others. With roles 3, 2
    // and 3 it is the one with 2. Among equals the lowest user id wins, because the ids come in
    // ascending order and the sort keeps it.
    const [heir] = ids(own)
      .filter(each => each !== id)
      .sort((a, b) => own.members[a]! - own.members[b]!)
    // Must come before leave, which removes the member and would leave the others with a leader
    // who is gone. Without an heir the guild becomes empty, and leave deletes it.
    if (heir && own.info.leader_id === id) appoint(server, own, heir, GuildRoleLeader)
    leave(server, own, id, LEAVE_GUILD_REASON_SELF_REQ)
  },
  credited: contribute,
  played(player, { result, mode }) {
    if (result.is_mvp) {
      praisePlayer(player, { log_type: GuildMemberLogType.GuildMemberLogMVP, game_mode_id: mode.ModeId })
    }
  },
  limits: { CReqGuildInvite: { atOnce: 10, seconds: 3 }, CReqGuildJoinApply: { atOnce: 10, seconds: 3 } },
  requests: {
    CReqQuestRefreshGuildDaily: renewTasks,
    CReqGuildCreate: create,
    CReqGuildMemberList(player) {
      const own = guildOf(player)
      if (!own) return errors.notInGuild
      tellMembers(player, own)
    },
    CReqGuildRecommend: recommend,
    CReqGuildQueryInfo({ server }, { guild_id, name }) {
      const all = guildsOf(server)
      // The id goes first, and the name counts only if no guild has that id. An empty name matches
      // nothing.
      const known = all[guild_id] ?? Object.values(all).find(each => name && each.info.name === name)
      return known ? { guild_info: infoOf(known) } : errors.noGuild
    },
    CReqGuildUserGuildInfo({ server }, { user_id }) {
      // Somebody without a guild is no error here: the reply then has the user id and undefined
      // for the rest.
      const known = guildWith(server, user_id)
      return { user_id, guild_id: known?.info.guild_id, name: known?.info.name }
    },
    CReqGuildRankList({ server }) {
      const infos = Object.values(guildsOf(server))
        .map(infoOf)
        .sort((a, b) => b.level - a.level || b.exp - a.exp)
      // Equal guilds still get different ranks, in stored order. Level 3 with 500 exp, level 3
      // with 200 and level 2 with 900 become 1, 2 and 3.
      return { infos: infos.map((info, i) => ({ ...info, rank: i + 1 })) }
    },
    CReqGuildJoinApply: (player, { guild_id }) => apply(player, guildsOf(player.server)[guild_id]),
    CReqQuickJoinGuild(player) {
      const { server } = player
      const free = Object.values(guildsOf(server)).filter(each => !joinRefusal(player, each))
      // Leaders whom the server plays let everybody in who asks.
      const open = free.filter(
        ({ info }) => info.join_policy_type === GuildJoinPolicyOpen || !server.player(info.leader_id),
      )
      // Asked without a guild, joinRefusal gives noGuild only when nothing about the player stands
      // in the way. Then the guilds are the reason, and guildFull is reported instead.
      const refusal = joinRefusal(player, undefined)
      if (!open.length) return refusal === errors.noGuild ? errors.guildFull : refusal
      const tooOften = quickJoins.refusal(player)
      if (tooOften) return tooOften
      // Begun only once a guild is certain, so a refused attempt does not make the player wait.
      quickJoins.begin(player, conf()?.QuickJoinInterval ?? 30)
      join(player, server.random.anyOf(open))
      return 0
    },
    CReqGuildJoinApplyList(player) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsApproval)
      return typeof own === 'number' ? own : { apply_infos: applicationsOf(player, own) }
    },
    CReqGuildJoinApplyReply(player, { user_id, agree }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsApproval)
      if (typeof own === 'number') return own
      // The error travels inside the reply, so that it stays tied to the applicant it concerns.
      return { user_id, error_code: answer(player.server, own, user_id, agree) }
    },
    CReqGuildInvite(player, { user_id, invite_all_user }) {
      const { GuildRoleRightsSendRecruit, GuildRoleRightsInvite } = GuildRoleRightsType
      const own = governed(player, invite_all_user ? GuildRoleRightsSendRecruit : GuildRoleRightsInvite)
      if (typeof own === 'number') return own
      if (!invite_all_user) return invite(player, own, user_id)
      const error = payForLine(player, ChatMsgType.ChatMsgGuildInvite)
      if (!error) advertise(player.server, personOf(player), own)
      return error
    },
    // An invitation is not recorded in the guild, so declining has nothing to undo.
    CReqGuildDeclineInvite: () => {},
    CReqGuildRecommendRecruit(player) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsSendRecruit)
      if (typeof own === 'number') return own
      const next_recommend_time = player.server.now + (conf()?.RecommendRecruitInterval ?? 10)
      const people = player.server.random.some(freePeople(player.server), peopleRecommended)
      // Whoever person does not find is dropped, so there may be fewer than eight.
      return { user_infos: people.flatMap(each => person(player, each.user_id) ?? []), next_recommend_time }
    },
    CReqGuildLeave(player) {
      const own = guildOf(player)
      if (!own) return errors.notInGuild
      // A leader can leave only as the last member, which ends the guild. With others in it, the
      // role has to pass on first, or the guild be disbanded.
      if (own.members[player.id] === GuildRoleLeader && ids(own).length > 1) return errors.noGuildRight
      leave(player.server, own, player.id, LEAVE_GUILD_REASON_SELF_REQ)
    },
    CReqGuildDisband(player) {
      const own = guildOf(player)
      // Also covers a player without a guild, whose role is undefined.
      if (own?.members[player.id] !== GuildRoleLeader) return errors.noGuildRight
      disband(player.server, own)
    },
    CReqGuildRemoveMember(player, { user_id }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsRemove)
      if (typeof own === 'number') return own
      const role = own.members[user_id]
      if (!role) return errors.noMember
      // Equal roles are refused too, so nobody removes a peer or himself: 3 against 3 fails, 3
      // against 2 passes.
      if (role <= own.members[player.id]!) return errors.higherRole
      leave(player.server, own, user_id, LEAVE_GUILD_REASON_KICK)
    },
    CReqGuildSetRoleType(player, { user_id, role_type }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsSetRoleType)
      if (typeof own === 'number') return own
      const error = appointmentRefusal(player, own, user_id, role_type)
      if (!error) appoint(player.server, own, user_id, role_type)
      return error
    },
    CReqGuildModifyBaseInfo(player, face) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsModifyEmblem)
      const error = typeof own === 'number' ? own : faceError(face)
      // The second test only tells the compiler that own is a guild from here on.
      if (error || typeof own === 'number') return error
      const { flag_id, emblem_id, join_policy_type } = face
      Object.assign(touch(player.server, own).info, { flag_id, emblem_id, join_policy_type })
      tellBase(player.server, own)
    },
    CReqGuildChangeName(player, request) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsModifyName)
      if (typeof own === 'number') return own
      const name = request.name.trim()
      // Checked before nameError, which would find the guild's own name and call it taken.
      if (name === own.info.name) return errors.guildNameSame
      // take runs only if the name is accepted, so a refused name is not paid for.
      const error = nameError(player.server, name) || take(player, [conf()!.GuildChangeNameReqItem])
      if (error) return error
      touch(player.server, own).info.name = name
      tellBase(player.server, own)
    },
    CReqGuildSetNotice(player, { notice }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsSetNotice)
      if (typeof own === 'number') return own
      // A notice that ends up empty keeps the old one.
      touch(player.server, own).info.notice = noticeOf(notice) || own.info.notice
      for (const each of membersHere(player.server, own))
        each.tell(cmsg.CNotifyGuildUpdateNotice, { notice: own.info.notice })
    },
  },
  commands: {
    guild: {
      help: 'joins a guild, or gets the invitation of another one',
      run(player) {
        if (player.state.guildId) inviteIntoGuild(player)
        else {
          // Takes the first guild with a free seat, whatever its join policy. If all are full,
          // nothing happens.
          const open = Object.values(guildsOf(player.server)).find(each => !isFull(each))
          if (open) join(player, open)
        }
      },
    },
  },
} satisfies Feature
