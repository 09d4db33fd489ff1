import { gameconf, gamedef } from '#schema/messages'
import type { DeepReadonly } from '#server/accounts/Account'
import { weekNumber } from '#server/dates'
import { errors } from '#server/errors'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { townspeople } from '#server/people/robots'
import { row, rows } from '#server/tables'

export interface KeptGuild {
  info: gamedef.GuildInfo
  /** Roles by user id. */
  members: Record<number, gameconf.GuildRoleType>
  /** What members did for it, by user id and week, in the latest weeks. */
  weeks?: Record<number, Record<number, gamedef.GuildMemberWeekData>>
  /** Their merit in all earlier ones, by user id. */
  merit?: Record<number, number>
  /** Times of the applications by user id. */
  applications: Record<number, number>
  logs: gamedef.GuildLog[]
  /** What members achieved elsewhere. */
  deeds?: gamedef.GuildMemberLog[]
}

/** For whoever only looks. What `touch` returns may be changed. */
export type Guild = DeepReadonly<KeptGuild>
type Guilds = Readonly<Record<number, Guild>>

declare module '#server/accounts/Account' {
  interface World {
    guilds: Record<number, KeptGuild>
  }
}

const { GuildRoleLeader, GuildRoleViceLeader, GuildRoleMember } = gameconf.GuildRoleType
const { GuildJoinPolicyOpen, GuildJoinPolicyValidate } = gameconf.GuildJoinPolicyType
const firstGuild = 3000
/** Every twelfth of the people whom the server plays is in the first guild, the next ones in the next; the rest are free. */
const memberInterval = 12

export const conf = () => rows('guild', 'GuildGlobalConf')[0]
export const ids = (guild: Guild) => Object.keys(guild.members).map(Number)
export const guildOf = ({ state, server }: Player): Guild | undefined => guildsOf(server)[state.guildId]
export const guildWith = (server: GameServer, user_id: number) =>
  Object.values(guildsOf(server)).find(each => user_id in each.members)
export const membersHere = (server: GameServer, guild: Guild): Player[] =>
  server.online.filter(each => each.id in guild.members)

/** The guild to be changed at once: this is written down before its members hear of it. */
export const touch = ({ store }: GameServer, { info }: Guild): KeptGuild => store.touch('guilds', info.guild_id)

const founders = [
  ['星河远征', '每日活跃，欢迎新人，一起冲击天梯！'],
  ['昆仑墟', '华夏神灵爱好者的家。'],
  ['英灵殿', '大口喝酒，大胆出牌。'],
  ['尼罗河商会', '互帮互助，资源共享。'],
  ['奥林匹斯之巅', '只收热爱对局的你。'],
  ['月海', '月色所至，皆是海港。欢迎每一位远行的旅人。'],
  ['渡鸦议会', '话不多，牌很凶。每周一起冲活跃。'],
  ['蓬莱仙客', '慢慢玩，不着急，茶已经泡好了。'],
] as const

/** All guilds; the server's own players found the first ones. */
export function guildsOf(server: GameServer): Guilds {
  const known = server.store.world.guilds
  if (Object.keys(known).length) return known
  const week = weekNumber(server.now)
  founders.forEach(([name, notice], i) => {
    const people = townspeople().filter((_, n) => n % memberInterval === i)
    const roles = [GuildRoleLeader, GuildRoleViceLeader]
    const level = 2 + ((i * 3) % founders.length)
    const weeks: NonNullable<KeptGuild['weeks']> = {}
    const guild = found(server, {
      name,
      notice,
      level,
      exp: (row('guild', 'GuildLevelConf', 'Level', level)?.TotalExp ?? 0) + 310 * (i + 1),
      leader_id: people[0]!.user_id,
      join_policy_type: i % 2 ? GuildJoinPolicyValidate : GuildJoinPolicyOpen,
      emblem_id: pick(conf()?.EmblemIds, i + 2 * Math.floor(i / 5)),
      flag_id: pick(conf()?.FlagIds, i),
      week_activity_score: { [week]: 400 + level * 130, [week - 1]: 700 + level * 200 },
    })
    people.forEach(({ user_id, level: skill }, n) => {
      guild.members[user_id] = roles[n] ?? GuildRoleMember
      weeks[user_id] = {
        [week - 1]: new gamedef.GuildMemberWeekData({ activity_score: skill * 8, merit: skill * 11 }),
        [week]: new gamedef.GuildMemberWeekData({ activity_score: skill * 3, merit: skill }),
      }
    })
    guild.weeks = weeks
  })
  return known
}

/** An account may be older than the guild that its player joined or left. */
export function seatMembers({ store }: GameServer): void {
  const guilds = Object.values(store.world.guilds)
  for (const { user_id, state } of store.accounts) {
    state.guildId = guilds.find(({ members }) => user_id in members)?.info.guild_id ?? 0
  }
}

const pick = (all: readonly number[] | undefined, i: number) => all?.[i % all.length] ?? 0

export function found({ store }: GameServer, info: Partial<gamedef.GuildInfo>): KeptGuild {
  const guilds = store.touch('guilds')
  const guild_id = Math.max(firstGuild, ...Object.keys(guilds).map(Number)) + 1
  return (guilds[guild_id] = {
    info: new gamedef.GuildInfo({ level: 1, ...info, guild_id }),
    members: {},
    applications: {},
    logs: [],
  })
}

const seatsOf = ({ info }: Guild) => row('guild', 'GuildLevelConf', 'Level', info.level)?.TotalMemberCount ?? 30

export const infoOf = (guild: Guild) =>
  new gamedef.GuildInfo({ ...guild.info, member_count: ids(guild).length, max_member_count: seatsOf(guild) })

export const isFull = (guild: Guild) => ids(guild).length >= seatsOf(guild)

export function mayIn(guild: Guild, user_id: number, right: gameconf.GuildRoleRightsType): boolean {
  return !!row('guild', 'GuildRoleRightsConf', 'RoleType', guild.members[user_id] ?? 0)?.RightsType?.includes(right)
}

/** The player's guild, when the player's role there has the right; otherwise the error. */
export function governed(player: Player, right: gameconf.GuildRoleRightsType): Guild | number {
  const guild = guildOf(player)
  if (!guild) return errors.notInGuild
  return mayIn(guild, player.id, right) ? guild : errors.noGuildRight
}
