/*
 * Runs the guilds: founding, applying, joining, leaving, roles, names, notices and invitations.
 * Guilds live in the server's store and are reached through guildsOf, which fills an empty store
 * first. Membership is kept twice, in guild.members and in the player's state.guildId, and join,
 * leave and create change both together. Requests check first, then change the guild, then tell
 * the members who are online. A handler returns a number for an error and an object, or nothing,
 * for success.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Guild } from '../Account'
import { take } from '../bag'
import { weekNumber } from '../dates'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { GameServer } from '../GameServer'
import type { Player } from '../Player'
import { type Person, person, personOf } from '../people'
import { robots } from '../robots'
import { row, rows } from '../tables'
import { say } from './chat'
import { isName } from './profile'

const { GuildRoleLeader, GuildRoleViceLeader, GuildRoleMember } = gameconf.GuildRoleType
const { GuildJoinPolicyOpen, GuildJoinPolicyValidate, GuildJoinPolicyClose } = gameconf.GuildJoinPolicyType
const { GuildLogType, GuildRoleRightsType, ChatChannelType, ChatMsgType } = gameconf
const { LEAVE_GUILD_REASON_SELF_REQ, LEAVE_GUILD_REASON_KICK, LEAVE_GUILD_REASON_DISBAND } = gamedef.LeaveGuildReason
/**
 * The founders' guilds take the ids 3001 to 3005, so the 0 in a player's guildId matches none of
 * them.
 */
const FIRST_GUILD = 3001

/**
 * Undefined when the table has no rows, which is why most readers bring a fallback.
 */
const conf = () => rows('guild', 'GuildGlobalConf')[0]
const ids = (guild: Guild) => Object.keys(guild.members).map(Number)
/**
 * Undefined for a player without a guild. Going through guildsOf makes sure the first guilds exist
 * before the lookup.
 */
const guildOf = ({ state, server }: Player): Guild | undefined => guildsOf(server)[state.guildId]

const founders = [
  ['星河远征', '每日活跃，欢迎新人，一起冲击天梯！'],
  ['昆仑墟', '华夏神灵爱好者的家。'],
  ['英灵殿', '大口喝酒，大胆出牌。'],
  ['尼罗河商会', '互帮互助，资源共享。'],
  ['奥林匹斯之巅', '只收热爱对局的你。'],
] as const

/** All guilds; the server's own players found the first ones. */
function guildsOf({ store, now }: GameServer): Record<number, Guild> {
  // Founding depends on the store being empty, not on a flag: when the last guild is deleted, the
  // next call founds these five again.
  if (Object.keys(store.guilds).length) return store.guilds
  founders.forEach(([name, notice], i) => {
    // Deals the robots out in turn: with five founders, robots 0, 5 and 10 go to the first guild.
    // There have to be at least five, or a guild would have no leader.
    const people = robots().filter((_, n) => n % founders.length === i)
    const leader = people[0]!
    // Matched by position: the first robot leads, the second is vice leader, and the rest fall
    // back to plain members.
    const roles = [GuildRoleLeader, GuildRoleViceLeader]
    // Makes the guilds differ: levels run from 2 to 6, every second one asks for approval, and
    // this week's score falls from 900 to 380. The members are set on the returned guild, which is
    // the one already in the store.
    found(store.guilds, FIRST_GUILD + i, {
      name,
      notice,
      level: i + 2,
      leader_id: leader.user_id,
      join_policy_type: i % 2 ? GuildJoinPolicyValidate : GuildJoinPolicyOpen,
      emblem_id: pick(conf()?.EmblemIds, i),
      flag_id: pick(conf()?.FlagIds, i),
      week_activity_score: { [weekNumber(now)]: 900 - i * 130, [weekNumber(now) - 1]: 1500 - i * 200 },
    }).members = Object.fromEntries(people.map((each, n) => [each.user_id, roles[n] ?? GuildRoleMember]))
  })
  return store.guilds
}

/**
 * Wraps around, so index 4 of three ids gives the second. An absent or empty list gives 0.
 */
const pick = (all: readonly number[] | undefined, i: number) => all?.[i % all.length] ?? 0

/**
 * Puts a guild without members into the given record and returns that same object. Callers must
 * add a leader themselves. The guild_id comes last in the spread, so nothing in info can replace
 * it; the level is 1 unless info names another.
 */
function found(guilds: Record<number, Guild>, guild_id: number, info: Partial<gamedef.GuildInfo>): Guild {
  return (guilds[guild_id] = {
    info: new gamedef.GuildInfo({ level: 1, ...info, guild_id }),
    members: {},
    applications: {},
    logs: [],
  })
}

/**
 * Brings the two counts up to date and returns the stored info itself, not a copy. Whoever adds
 * fields for a reply must copy it first, as the rank list does.
 */
function infoOf(guild: Guild): gamedef.GuildInfo {
  const { info } = guild
  info.member_count = ids(guild).length
  info.max_member_count = row('guild', 'GuildLevelConf', 'Level', info.level)?.TotalMemberCount ?? 30
  return info
}

/**
 * Builds a member's entry as the asking player sees it. Merit and activity are derived from the
 * level and stored nowhere: level 10 shows 120 total merit and 30 activity this week. For an
 * unknown person the spread adds nothing and the level counts as 1.
 */
function member(asking: Player, guild: Guild, user_id: number) {
  const one = person(asking, user_id)
  return {
    ...one,
    user_id,
    role_type: guild.members[user_id],
    is_online: !!one && one.user_status !== gamedef.UserGameStatus.USER_GAME_STATUS_OFFLINE,
    total_merit: (one?.level ?? 1) * 12,
    week_data_map: { [weekNumber(asking.server.now)]: { activity_score: (one?.level ?? 1) * 3, merit: one?.level } },
  }
}

/** Members who cancelled their accounts are gone. */
const membersOf = (player: Player, guild: Guild) =>
  ids(guild).flatMap(id => (person(player, id) ? member(player, guild, id) : []))
/**
 * Goes by guild.members at the moment of the call, so whether somebody hears a message depends on
 * calling this before or after the change. Without self nobody is left out.
 */
const others = (server: GameServer, guild: Guild, self?: Player) =>
  server.online.filter(each => each !== self && each.id in guild.members)

/**
 * Sends one player the whole member list and log, for when he has nothing of the guild yet. People
 * who can no longer be found are left out of user_infos, while their log entries stay.
 */
function tellGuild(player: Player, guild: Guild): void {
  player.tell(cmsg.CNotifyGuildMemberList, { members: membersOf(player, guild), is_finished: true })
  player.tell(cmsg.CNotifyGuildEventLog, {
    guild_logs: guild.logs,
    user_infos: guild.logs.flatMap(each => person(player, each.user_id_1) ?? []),
  })
}

function log(server: GameServer, guild: Guild, log_type: gameconf.GuildLogType, user_id_1: number, param1 = 0): void {
  const entry = new gamedef.GuildLog({ log_type, user_id_1, param1, create_time: server.now })
  // Keeps the newest 50 entries; the 51st pushes out the oldest.
  guild.logs = [...guild.logs, entry].slice(-50)
  for (const each of others(server, guild)) {
    // Looked up anew for each listener, because person answers from the view of the player who
    // asks.
    const who = person(each, user_id_1)
    each.tell(cmsg.CNotifyGuildEventLog, { guild_logs: [entry], user_infos: who ? [who] : [] })
  }
}

/**
 * Takes the player in without asking whether he may; callers check joinRefusal first where the
 * rules apply.
 */
function join(player: Player, guild: Guild, role = GuildRoleMember): void {
  const { server, state } = player
  // Withdraws his applications everywhere, so that no other guild can still accept him.
  for (const each of Object.values(guildsOf(server))) delete each.applications[player.id]
  guild.members[player.id] = role
  state.guildId = guild.info.guild_id
  player.tell(cmsg.CNotifyGuildJoin, { info: infoOf(guild) })
  tellGuild(player, guild)
  // The newcomer is left out, since tellGuild has just sent him the full list.
  for (const each of others(server, guild, player)) {
    each.tell(cmsg.CNotifyGuildOtherMemberJoin, {
      guild_id: guild.info.guild_id,
      member: member(each, guild, player.id),
    })
  }
  // Comes after tellGuild on purpose: the newcomer is already a member and gets this entry here,
  // so an earlier call would send it to him twice.
  log(server, guild, GuildLogType.GuildLogJoin, player.id)
}

/** Why the player may not join, or 0. */
function joinRefusal({ state }: Player, guild: Guild | undefined): number {
  // The order decides which error is told. A closed guild looks like one that does not exist, and
  // the level is checked before the room.
  if (state.guildId) return errors.inGuild
  if (!guild || guild.info.join_policy_type === GuildJoinPolicyClose) return errors.noGuild
  if ((conf()?.JoinReqLevel ?? 0) > state.user.level) return errors.levelTooLow
  // infoOf refreshes the limit from the guild's level before it is compared. A guild with exactly
  // that many members is full.
  return ids(guild).length >= infoOf(guild).max_member_count ? errors.guildFull : 0
}

/**
 * Returns 0 both when the player has joined and when his application waits. An open guild takes
 * him at once; otherwise the officers who are online get the new list.
 */
function apply(player: Player, guild: Guild | undefined): number {
  const error = joinRefusal(player, guild)
  if (error || !guild) return error
  if (guild.info.join_policy_type === GuildJoinPolicyOpen) {
    join(player, guild)
    return 0
  }
  const { server } = player
  // Keyed by player, so applying again replaces the time and adds no second entry.
  guild.applications[player.id] = server.now
  for (const each of others(server, guild)) {
    each.tell(cmsg.CNotifyGuildUpdateJoinApplyList, { apply_infos: applicationsOf(each, guild) })
  }
  // A leader whom the server plays lets everybody in.
  if (!server.player(guild.info.leader_id)) {
    // Everything is checked again after the delay: by then the application may be withdrawn or
    // answered, the player may be in another guild, or the guild may be full.
    server.later(5000, () => {
      if (guild.applications[player.id] && !joinRefusal(player, guild)) join(player, guild)
    })
  }
  return 0
}

/**
 * The time comes after the spread, and an applicant who cannot be found still yields an entry with
 * his time.
 */
const applicationsOf = (asking: Player, guild: Guild) =>
  Object.entries(guild.applications).map(([id, apply_time]) => ({ ...person(asking, Number(id)), apply_time }))

/**
 * Serves leaving, dismissal and disbanding alike; rights are the caller's business.
 */
function leave(server: GameServer, guild: Guild, user_id: number, why: gamedef.LeaveGuildReason): void {
  // Told before the removal, so that the one who leaves hears it too; afterwards others would pass
  // him over.
  for (const each of others(server, guild)) each.tell(cmsg.CNotifyGuildMemberLeave, { user_id, why })
  delete guild.members[user_id]
  const player = server.player(user_id)
  // Without this the player would still count as being in a guild, and joinRefusal would turn him
  // away everywhere. Members without a player on the server have no such state.
  if (player) player.state.guildId = 0
  // The entry goes to those who remain. When nobody does, the guild itself is deleted.
  if (ids(guild).length) log(server, guild, GuildLogType.GuildLogLeave, user_id)
  else delete server.store.guilds[guild.info.guild_id]
}

/** The player's guild, when the player's role there has the right; otherwise the error. */
function governed(player: Player, right: gameconf.GuildRoleRightsType): Guild | number {
  const guild = guildOf(player)
  if (!guild) return errors.notInGuild
  // The role is there because guildId and members change together.
  const role = guild.members[player.id]!
  const rights = row('guild', 'GuildRoleRightsConf', 'RoleType', role)?.RightsType ?? []
  // The leader has the right whatever the table says. Callers tell the two results apart by
  // typeof.
  return role === GuildRoleLeader || rights.includes(right) ? guild : errors.noGuildRight
}

function tellBase(server: GameServer, guild: Guild): void {
  for (const each of others(server, guild)) each.tell(cmsg.CNotifyGuildUpdateBaseInfo, guild.info)
}

/**
 * Everything that can refuse comes before the payment or is the payment itself, so nobody pays for
 * a guild he does not get.
 */
function create(player: Player, request: cmsg.CReqGuildCreate) {
  const { server, state } = player
  const { name, notice, emblem_id, flag_id, join_policy_type } = request
  const guilds = guildsOf(server)
  if (state.guildId) return errors.inGuild
  if ((conf()?.CreateReqLevel ?? 0) > state.user.level) return errors.levelTooLow
  const error = nameError(guilds, name)
  if (error) return error
  // take returns an error code when the price cannot be paid, and something falsy once it is
  // taken. Without a configured price the list is empty.
  const unpaid = take(player, conf()?.CreateReqItem ? [conf()!.CreateReqItem] : [])
  if (unpaid) return unpaid
  // One above the highest id in use: 3006 while the five founders' guilds are the only ones.
  const id = Math.max(FIRST_GUILD, ...Object.keys(guilds).map(Number)) + 1
  const guild = found(guilds, id, {
    name,
    notice: notice.slice(0, conf()?.MaxGuildNoticeLength ?? 100),
    emblem_id,
    flag_id,
    join_policy_type,
    leader_id: player.id,
  })
  // Both sides of the membership are set before the log and the reply, which are built from them.
  guild.members[player.id] = GuildRoleLeader
  state.guildId = id
  log(server, guild, GuildLogType.GuildLogCreate, player.id)
  tellGuild(player, guild)
  return { info: infoOf(guild), members: membersOf(player, guild) }
}

/**
 * Shared by founding and renaming. The comparison is exact and covers all guilds, so a guild's
 * present name is refused to itself as well.
 */
function nameError(guilds: Record<number, Guild>, name: string): number {
  if (!isName(name, conf()?.MaxNameLength ?? 8)) return errors.nameRefused
  return Object.values(guilds).some(each => each.info.name === name) ? errors.guildNameTaken : 0
}

function invitation(guild: Guild, inviter: Person, now: number): cmsg.CNotifyGuildInvite.InviteData {
  const info = infoOf(guild)
  // The inviter's own fields come first and the guild's are laid over them. The score is that of
  // the week before, which a guild founded this week does not have.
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

/** A line in the world's chat through which others may join. */
function advertise(player: Player, guild: Guild): void {
  const { server } = player
  const invite = invitation(guild, personOf(player), server.now)
  // The spread holds the inviter's fields too, so id, level and name are set again after it to be
  // those of the guild.
  say(server, personOf(player), {
    channel: ChatChannelType.ChatChannelWorld,
    msg_type: ChatMsgType.ChatMsgGuildInvite,
    param: { guild: { ...invite, id: invite.guild_id, level: invite.guild_level, name: invite.guild_name } },
  })
}

export const guild: Feature = {
  // Sends a member the state of his guild, info first; whoever has no guild hears nothing.
  greet(player) {
    const own = guildOf(player)
    if (!own) return
    player.tell(cmsg.CNotifyGuildData, { info: infoOf(own) })
    tellGuild(player, own)
  },
  requests: {
    CReqGuildCreate: create,
    CReqGuildMemberList(player) {
      const own = guildOf(player)
      return own ? { members: membersOf(player, own) } : errors.notInGuild
    },
    CReqGuildRecommend({ server }) {
      // Integer keys come in ascending order, so these are the 20 guilds with the lowest ids.
      return { infos: Object.values(guildsOf(server)).map(infoOf).slice(0, 20) }
    },
    CReqGuildQueryInfo({ server }, { guild_id, name }) {
      const all = guildsOf(server)
      // The id wins over the name. The test for a name keeps an empty one from being compared at
      // all.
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
      // Takes the first open guild that would not refuse him, so full ones are passed over.
      const open = Object.values(guildsOf(player.server)).find(
        each => each.info.join_policy_type === GuildJoinPolicyOpen && !joinRefusal(player, each),
      )
      // Without a guild, joinRefusal can say two things: that the player is in a guild already, or
      // that there is none for him.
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
      // The application is used up by the answer, whether it is yes, no or an acceptance that
      // fails.
      delete own.applications[user_id]
      const other = player.server.player(user_id)
      // Checked again now, since the applicant may have joined elsewhere or the guild filled up
      // since he applied.
      const error = agree && other ? joinRefusal(other, own) : 0
      if (agree && other && !error) join(other, own)
      player.tell(cmsg.CNotifyGuildUpdateJoinApplyList, { delete_user_ids: [user_id] })
      // A failed acceptance travels inside the reply, so that the client still learns which
      // applicant it concerns.
      return { user_id, error_code: error }
    },
    CReqGuildInvite(player, { user_id, invite_all_user }) {
      // Membership is enough to invite; no right is asked for here.
      const own = guildOf(player)
      if (!own) return errors.notInGuild
      if (invite_all_user) {
        advertise(player, own)
        return
      }
      const invite_data = invitation(own, personOf(player), player.server.now)
      player.server.player(user_id)?.tell(cmsg.CNotifyGuildInvite, { invite_data })
    },
    CReqGuildDeclineInvite: () => {},
    CReqGuildRecommendRecruit(player) {
      const free = robots().filter(each => each.user_id % 3 === 0)
      const next_recommend_time = player.server.now + (conf()?.RecommendRecruitInterval ?? 10)
      return { user_infos: free, next_recommend_time }
    },
    CReqGuildLeave(player) {
      const own = guildOf(player)
      if (!own) return errors.notInGuild
      // A leader has to hand over the lead or disband while others remain. Alone he may go, and
      // leave then deletes the guild.
      if (own.members[player.id] === GuildRoleLeader && ids(own).length > 1) return errors.noGuildRight
      leave(player.server, own, player.id, LEAVE_GUILD_REASON_SELF_REQ)
    },
    CReqGuildDisband(player) {
      const own = guildOf(player)
      // A player without a guild ends here too, because undefined is not the leader's role.
      if (own?.members[player.id] !== GuildRoleLeader) return errors.noGuildRight
      // ids returns a separate array, so members can be removed during the loop. The last removal
      // deletes the guild.
      for (const id of ids(own)) leave(player.server, own, id, LEAVE_GUILD_REASON_DISBAND)
    },
    CReqGuildRemoveMember(player, { user_id }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsRemove)
      if (typeof own === 'number') return own
      const role = own.members[user_id]
      if (!role) return errors.noPlayer
      // Relies on smaller numbers being higher roles: one can dismiss those below oneself, but not
      // equals, superiors or oneself.
      if (role <= own.members[player.id]!) return errors.noGuildRight
      leave(player.server, own, user_id, LEAVE_GUILD_REASON_KICK)
    },
    CReqGuildSetRoleType(player, { user_id, role_type }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsSetRoleType)
      if (typeof own === 'number') return own
      // Nobody changes his own role, so a leader gives up the lead by naming another one.
      if (!own.members[user_id] || user_id === player.id || !(role_type in gameconf.GuildRoleType))
        return errors.badRequest
      // Handing over the lead changes three things together: the old leader becomes a plain
      // member, leader_id moves, and the new role is set below. apply and the invitations of the
      // guild command read leader_id, so it must agree with the roles.
      if (role_type === GuildRoleLeader) {
        if (own.members[player.id] !== GuildRoleLeader) return errors.noGuildRight
        own.members[player.id] = GuildRoleMember
        own.info.leader_id = user_id
        const change = { old_leader_user_id: player.id, new_leader_user_id: user_id }
        for (const each of others(player.server, own)) each.tell(cmsg.CNotifyGuildLeaderChange, change)
      }
      own.members[user_id] = role_type
      for (const each of others(player.server, own)) {
        each.tell(cmsg.CNotifyGuildUpdateMemberRoleType, { user_id, role_type })
      }
      log(player.server, own, GuildLogType.GuildLogSetRoleType, user_id, role_type)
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
      // take runs only after the name has passed, so a refused name costs nothing.
      const error = nameError(guildsOf(player.server), name) || take(player, [conf()!.GuildChangeNameReqItem])
      if (error) return error
      own.info.name = name
      tellBase(player.server, own)
    },
    CReqGuildSetNotice(player, { notice }) {
      const own = governed(player, GuildRoleRightsType.GuildRoleRightsSetNotice)
      if (typeof own === 'number') return own
      // A longer notice is cut, not refused, and the members are sent the text as stored.
      own.info.notice = notice.slice(0, conf()?.MaxGuildNoticeLength ?? 100)
      for (const each of others(player.server, own))
        each.tell(cmsg.CNotifyGuildUpdateNotice, { notice: own.info.notice })
    },
  },
  commands: {
    guild: {
      help: '加入一个公会；已在公会时收到另一公会的邀请',
      run(player) {
        const { server, state } = player
        // A player without a guild has id 0, which differs from all, so he gets the first guild; a
        // member gets the first one that is not his.
        const other = Object.values(guildsOf(server)).find(each => each.info.guild_id !== state.guildId)!
        // Joins directly, past policy, level and room.
        if (!state.guildId) join(player, other)
        else {
          const invite_data = invitation(other, person(player, other.info.leader_id)!, server.now)
          player.tell(cmsg.CNotifyGuildInvite, { invite_data })
        }
      },
    },
  },
}
