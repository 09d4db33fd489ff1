import { cmsg, gameconf, gamedef } from '#schema/messages'
import { weekNumber } from '../../dates'
import { errors } from '../../errors'
import type { GameServer } from '../../GameServer'
import { levelAt } from '../../growth'
import type { Player } from '../../Player'
import { person } from '../../people'
import { robot, robots } from '../../robots'
import { row, rows } from '../../tables'
import { dropQuests, openQuests } from '../quests'
import { guildTasks } from './tasks'

export interface Guild {
  info: gamedef.GuildInfo
  /** Roles by user id. */
  members: Record<number, gameconf.GuildRoleType>
  /** What members did for it, by user id and week. */
  weeks?: Record<number, Record<number, gamedef.GuildMemberWeekData>>
  /** Times of the applications by user id. */
  applications: Record<number, number>
  logs: gamedef.GuildLog[]
}

declare module '../../Account' {
  interface World {
    guilds: Record<number, Guild>
  }
}

const { GuildRoleLeader, GuildRoleViceLeader, GuildRoleMember } = gameconf.GuildRoleType
const { GuildJoinPolicyOpen, GuildJoinPolicyValidate, GuildJoinPolicyClose } = gameconf.GuildJoinPolicyType
const { GuildLogType, ItemType } = gameconf
const FIRST_GUILD = 3000
/** People whom the server plays and who wait for a guild to ask them. */
const FREE_PEOPLE = 4

export const conf = () => rows('guild', 'GuildGlobalConf')[0]
export const ids = (guild: Guild) => Object.keys(guild.members).map(Number)
export const guildOf = ({ state, server }: Player): Guild | undefined => guildsOf(server)[state.guildId]

const founders = [
  ['星河远征', '每日活跃，欢迎新人，一起冲击天梯！'],
  ['昆仑墟', '华夏神灵爱好者的家。'],
  ['英灵殿', '大口喝酒，大胆出牌。'],
  ['尼罗河商会', '互帮互助，资源共享。'],
  ['奥林匹斯之巅', '只收热爱对局的你。'],
] as const

/** All guilds; the server's own players found the first ones. */
export function guildsOf({ store, now }: GameServer): Record<number, Guild> {
  if (Object.keys(store.world.guilds).length) return store.world.guilds
  founders.forEach(([name, notice], i) => {
    const people = robots()
      .slice(0, -FREE_PEOPLE)
      .filter((_, n) => n % founders.length === i)
    const leader = people[0]!
    const roles = [GuildRoleLeader, GuildRoleViceLeader]
    found(store.world.guilds, {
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
  return store.world.guilds
}

/** An account may be older than the guild that its player joined or left. */
export function seatMembers({ store }: GameServer): void {
  const guilds = Object.values(store.world.guilds)
  for (const { user_id, state } of store.accounts) {
    state.guildId = guilds.find(({ members }) => user_id in members)?.info.guild_id ?? 0
  }
}

const pick = (all: readonly number[] | undefined, i: number) => all?.[i % all.length] ?? 0

export function found(guilds: Record<number, Guild>, info: Partial<gamedef.GuildInfo>): Guild {
  const guild_id = Math.max(FIRST_GUILD, ...Object.keys(guilds).map(Number)) + 1
  return (guilds[guild_id] = {
    info: new gamedef.GuildInfo({ level: 1, ...info, guild_id }),
    members: {},
    applications: {},
    logs: [],
  })
}

export function infoOf(guild: Guild): gamedef.GuildInfo {
  const { info } = guild
  info.member_count = ids(guild).length
  info.max_member_count = row('guild', 'GuildLevelConf', 'Level', info.level)?.TotalMemberCount ?? 30
  return info
}

/** People whom the server plays do their share. */
const busy = (week: number, level: number) => ({
  [week - 1]: new gamedef.GuildMemberWeekData({ activity_score: level * 8, merit: level * 11 }),
  [week]: new gamedef.GuildMemberWeekData({ activity_score: level * 3, merit: level }),
})

function member(asking: Player, guild: Guild, user_id: number) {
  const { now } = asking.server
  const one = person(asking, user_id)
  const weeks = guild.weeks?.[user_id] ?? (robot(user_id, now) ? busy(weekNumber(now), one!.level) : {})
  return {
    ...one,
    user_id,
    role_type: guild.members[user_id],
    is_online: !!one && one.user_status !== gamedef.UserGameStatus.USER_GAME_STATUS_OFFLINE,
    total_merit: Object.values(weeks).reduce((sum, each) => sum + each.merit, 0),
    week_data_map: weeks,
  }
}

/** Members who cancelled their accounts are gone. */
export const membersOf = (player: Player, guild: Guild) =>
  ids(guild).flatMap(id => (person(player, id) ? member(player, guild, id) : []))
export const others = (server: GameServer, guild: Guild, self?: Player) =>
  server.online.filter(each => each !== self && each.id in guild.members)

export function tellGuild(player: Player, guild: Guild): void {
  player.tell(cmsg.CNotifyGuildMemberList, { members: membersOf(player, guild), is_finished: true })
  player.tell(cmsg.CNotifyGuildEventLog, {
    guild_logs: guild.logs,
    user_infos: guild.logs.flatMap(each => person(player, each.user_id_1) ?? []),
  })
}

export function log(
  server: GameServer,
  guild: Guild,
  log_type: gameconf.GuildLogType,
  user_id_1: number,
  param1 = 0,
): void {
  const entry = new gamedef.GuildLog({ log_type, user_id_1, param1, create_time: server.now })
  guild.logs = [...guild.logs, entry].slice(-50)
  for (const each of others(server, guild)) {
    const who = person(each, user_id_1)
    each.tell(cmsg.CNotifyGuildEventLog, { guild_logs: [entry], user_infos: who ? [who] : [] })
  }
}

export function join(player: Player, guild: Guild, role = GuildRoleMember): void {
  const { server, state } = player
  for (const each of Object.values(guildsOf(server))) delete each.applications[player.id]
  guild.members[player.id] = role
  state.guildId = guild.info.guild_id
  player.tell(cmsg.CNotifyGuildJoin, { info: infoOf(guild) })
  tellGuild(player, guild)
  welcome(server, guild, player.id)
  openQuests(player)
}

/** The others hear of a new member. */
function welcome(server: GameServer, guild: Guild, user_id: number): void {
  const { guild_id } = guild.info
  for (const each of others(server, guild)) {
    if (each.id !== user_id) {
      each.tell(cmsg.CNotifyGuildOtherMemberJoin, { guild_id, member: member(each, guild, user_id) })
    }
  }
  log(server, guild, GuildLogType.GuildLogJoin, user_id)
}

const isInGuild = (server: GameServer, user_id: number) =>
  Object.values(guildsOf(server)).some(each => user_id in each.members)

/** People whom the server plays and who have no guild. */
export const freePeople = (server: GameServer) => robots().filter(each => !isInGuild(server, each.user_id))

/** One of them follows an invitation. */
export function follow(server: GameServer, guild: Guild, user_id: number): void {
  if (isInGuild(server, user_id) || ids(guild).length >= infoOf(guild).max_member_count) return
  guild.members[user_id] = GuildRoleMember
  welcome(server, guild, user_id)
}

/** A member comes, goes or does something for the guild. */
export function tellMember(player: Player, guild: Guild): void {
  for (const each of others(player.server, guild)) {
    each.tell(cmsg.CNotifyUpdateGuildMember, { member: [member(each, guild, player.id)] })
  }
}

/** What a member earned counts for the guild as well. */
export function contribute(player: Player, type: gameconf.ItemType, count: number): void {
  const guild = guildOf(player)
  if (!guild) return
  const { server } = player
  const { info } = guild
  if (type === ItemType.ITGuildExp) {
    info.exp += count
    const level = levelAt(rows('guild', 'GuildLevelConf'), info.exp)
    const isRisen = level > info.level
    info.level = Math.max(info.level, level)
    if (isRisen) log(server, guild, GuildLogType.GuildLogLevelUp, 0, info.level)
    tellBase(server, guild)
    return
  }
  const week = weekNumber(server.now)
  const weeks = ((guild.weeks ??= {})[player.id] ??= {})
  const own = (weeks[week] ??= new gamedef.GuildMemberWeekData())
  if (type === ItemType.ITZhanGong) own.merit += count
  else {
    own.activity_score += count
    info.week_activity_score[week] = (info.week_activity_score[week] ?? 0) + count
    const change = { guild_id: info.guild_id, week_activity_score: info.week_activity_score }
    for (const each of others(server, guild)) each.tell(cmsg.CNotifyGuildUpdateActivity, change)
  }
  tellMember(player, guild)
}

/** Why the player may not join, or 0. */
export function joinRefusal({ state }: Player, guild: Guild | undefined): number {
  if (state.guildId) return errors.inGuild
  if (!guild || guild.info.join_policy_type === GuildJoinPolicyClose) return errors.noGuild
  if ((conf()?.JoinReqLevel ?? 0) > state.user.level) return errors.levelTooLow
  return ids(guild).length >= infoOf(guild).max_member_count ? errors.guildFull : 0
}

export function apply(player: Player, guild: Guild | undefined): number {
  const error = joinRefusal(player, guild)
  if (error || !guild) return error
  if (guild.info.join_policy_type === GuildJoinPolicyOpen) {
    join(player, guild)
    return 0
  }
  const { server } = player
  guild.applications[player.id] = server.now
  for (const each of others(server, guild)) {
    each.tell(cmsg.CNotifyGuildUpdateJoinApplyList, { apply_infos: applicationsOf(each, guild) })
  }
  // A leader whom the server plays lets everybody in.
  if (!server.player(guild.info.leader_id)) {
    server.later(5000, () => {
      if (guild.applications[player.id] && !joinRefusal(player, guild)) join(player, guild)
    })
  }
  return 0
}

export const applicationsOf = (asking: Player, guild: Guild) =>
  Object.entries(guild.applications).map(([id, apply_time]) => ({ ...person(asking, Number(id)), apply_time }))

export function leave(server: GameServer, guild: Guild, user_id: number, why: gamedef.LeaveGuildReason): void {
  for (const each of others(server, guild)) each.tell(cmsg.CNotifyGuildMemberLeave, { user_id, why })
  delete guild.members[user_id]
  const player = server.player(user_id)
  if (player) {
    player.state.guildId = 0
    // What was done today stays done, whatever guild the player joins next.
    dropQuests(
      player,
      guildTasks(player).filter(id => id in player.state.quests),
      false,
    )
  }
  if (ids(guild).length) log(server, guild, GuildLogType.GuildLogLeave, user_id)
  else delete server.store.world.guilds[guild.info.guild_id]
}

/** The player's guild, when the player's role there has the right; otherwise the error. */
export function governed(player: Player, right: gameconf.GuildRoleRightsType): Guild | number {
  const guild = guildOf(player)
  if (!guild) return errors.notInGuild
  const role = guild.members[player.id]!
  const rights = row('guild', 'GuildRoleRightsConf', 'RoleType', role)?.RightsType ?? []
  return role === GuildRoleLeader || rights.includes(right) ? guild : errors.noGuildRight
}

export function tellBase(server: GameServer, guild: Guild): void {
  for (const each of others(server, guild)) each.tell(cmsg.CNotifyGuildUpdateBaseInfo, guild.info)
}
