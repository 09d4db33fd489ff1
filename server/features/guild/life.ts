import { hourSeconds } from '#common/time/seconds'
import { gameconf, gamedef, type Init } from '#schema/messages'
import { today } from '#server/dates'
import type { Feature } from '#server/Feature'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import type { Person } from '#server/people/people'
import { robot, whereabouts } from '#server/people/robots'
import { Sayings } from '#server/people/Sayings'
import { perServer } from '#server/perServer'
import { Random } from '#server/Random'
import { say } from '#server/say'
import { rows } from '#server/tables'
import { endIfDue } from './ending'
import { type Guild, guildOf, guildsOf, ids, infoOf, isFull, membersHere } from './guilds'
import { advertise } from './invitations'
import { ask, follow, freePeople, leave } from './joining'
import { praise } from './logs'
import { earn, tellMember } from './members'

const { GuildRoleMember } = gameconf.GuildRoleType
const { GuildJoinPolicyOpen, GuildJoinPolicyValidate } = gameconf.GuildJoinPolicyType
const { GuildMemberLogGetHero, GuildMemberLogGetBuildCard, GuildMemberLogVIPActivate, GuildMemberLogMVP } =
  gameconf.GuildMemberLogType
const { ITZhanGong, ITGuildExp } = gameconf.ItemType
const { ChatChannelGuild } = gameconf.ChatChannelType
const { HRTSuperRare } = gameconf.HeroRarityType
const { BCQTLegend } = gameconf.BuildCardQualityType
const { LEAVE_GUILD_REASON_SELF_REQ } = gamedef.LeaveGuildReason
const { USER_GAME_STATUS_OFFLINE } = gamedef.UserGameStatus

/** In so many seconds something of the kind happens once in every guild. */
const every = {
  presence: 15,
  task: 45,
  remark: 70,
  deed: hourSeconds / 2,
  application: 40,
  departure: hourSeconds,
  call: 300,
  ending: 60,
}
type Habit = keyof typeof every
/** So many of the server's own people come together in a player's guild, and in their own ones. */
const company = { player: 12, resident: 16 }
/** They stay free for players. */
const minFreeSeats = 3
/** The last ones stay, and of the others one leaves in a day or so. */
const minResidents = 8
const leavingPercent = 5
/** The sign-in and three tasks are all that a day has for anybody, and not everybody does them all. */
const diligence = (user_id: number) => 1 + (user_id % 4)
/** What a guild remembers before any player has come, in hours ago. */
const past = [9, 6, 3, 1, 0.2]

const remarks = [
  '今天的公会签到大家都去了吗？',
  '悬赏任务就差一场了，谁来陪练？',
  '战功商店换了好东西，快去看看。',
  '有人一起做公会任务吗？',
  '刚攒够战功，换了张招募券！',
  '欢迎新人，有问题随时问。',
  '这周活跃冲一冲，别输给隔壁公会。',
  '会长辛苦了～',
  '晚上八点集合，一起打双人。',
  '公会又要升级了，加把劲！',
]

/** Dice of their own: what passes by must not change how battles fall. */
const lifeOf = perServer(({ now }) => ({
  random: new Random(now + 1),
  remarks: new Sayings(remarks),
  next: Object.fromEntries(Object.entries(every).map(([habit, pause]) => [habit, now + pause])) as Record<
    Habit,
    number
  >,
  /** Who was there when the members heard of him last. */
  present: new Map<number, boolean>(),
  /** How many tasks each of them has done today. */
  done: { day: 0, tasks: new Map<number, number>() },
}))

const isThere = ({ now }: GameServer, user_id: number) =>
  whereabouts(user_id, now).user_status !== USER_GAME_STATUS_OFFLINE

/** Members whom the server plays. */
const residentsOf = (server: GameServer, guild: Guild) => ids(guild).filter(id => !server.player(id))
const plainResidents = (server: GameServer, guild: Guild) =>
  residentsOf(server, guild).filter(id => guild.members[id] === GuildRoleMember)
const active = (server: GameServer, guild: Guild) => residentsOf(server, guild).filter(id => isThere(server, id))
const isLedByPlayer = (server: GameServer, guild: Guild) => !!server.player(guild.info.leader_id)

/** Who could answer the player in the guild's channel. */
export function guildMates(player: Player): Person[] {
  const { server } = player
  const guild = guildOf(player)
  return guild ? active(server, guild).flatMap(id => robot(id, server.now) ?? []) : []
}

function someDeed(random: Random): Init<gamedef.GuildMemberLog> {
  const heroes = rows('heroes', 'HeroCardConf').filter(each => each.Rarity === HRTSuperRare)
  const cards = rows('cards', 'BuildCardConf').filter(each => each.Quality === BCQTLegend)
  const deeds: Init<gamedef.GuildMemberLog>[] = [
    { log_type: GuildMemberLogVIPActivate },
    { log_type: GuildMemberLogMVP, game_mode_id: random.anyOf([2, 3, 6, 7, 8]) },
  ]
  if (heroes.length) deeds.push({ log_type: GuildMemberLogGetHero, hero_ids: [random.anyOf(heroes).Id] })
  if (cards.length) deeds.push({ log_type: GuildMemberLogGetBuildCard, build_cards: [random.anyOf(cards).Id] })
  return random.anyOf(deeds)
}

function achieve(server: GameServer, guild: Guild, people: readonly number[], create_time = server.now): void {
  const { random } = lifeOf(server)
  if (people.length) praise(server, guild, { ...someDeed(random), user_id: random.anyOf(people), create_time })
}

function doneToday(server: GameServer): Map<number, number> {
  const { done } = lifeOf(server)
  const day = today(server.now)
  if (day !== done.day) Object.assign(done, { day, tasks: new Map() })
  return done.tasks
}

function makeRoom(server: GameServer, guild: Guild, random: Random): void {
  const plain = plainResidents(server, guild)
  if (plain.length) leave(server, guild, random.anyOf(plain), LEAVE_GUILD_REASON_SELF_REQ)
}

const habits: Record<Habit, (server: GameServer, guild: Guild, random: Random) => void> = {
  /** The others see who comes and goes. */
  presence(server, guild) {
    const { present } = lifeOf(server)
    for (const id of membersHere(server, guild).length ? residentsOf(server, guild) : []) {
      const is = isThere(server, id)
      if (present.has(id) && present.get(id) !== is) tellMember(server, guild, id)
      present.set(id, is)
    }
  },
  task(server, guild, random) {
    const tasks = doneToday(server)
    const people = active(server, guild).filter(id => (tasks.get(id) ?? 0) < diligence(id))
    if (!people.length) return
    const user_id = random.anyOf(people)
    tasks.set(user_id, (tasks.get(user_id) ?? 0) + 1)
    earn(server, guild, user_id, ITZhanGong, random.anyOf([20, 30, 50]))
    earn(server, guild, user_id, ITGuildExp, random.anyOf([10, 20]))
  },
  remark(server, guild, random) {
    const people = active(server, guild)
    const heard = membersHere(server, guild)
    if (!people.length || !heard.length) return
    const speaker = robot(random.anyOf(people), server.now) ?? null
    say(server, speaker, { channel: ChatChannelGuild, msg: lifeOf(server).remarks.next(random) }, heard)
  },
  deed: (server, guild) => achieve(server, guild, active(server, guild)),
  application(server, guild, random) {
    const { join_policy_type, max_member_count, member_count } = infoOf(guild)
    const left = max_member_count - member_count
    if (left < minFreeSeats) makeRoom(server, guild, random)
    if (left <= minFreeSeats) return
    const isLed = isLedByPlayer(server, guild)
    const isOpen = !isLed || join_policy_type === GuildJoinPolicyOpen
    // Whoever has applied before the doors were opened comes in like everybody.
    const waiting = isOpen ? {} : guild.applications
    const come = residentsOf(server, guild).length + Object.keys(waiting).length
    if (come >= company[isLed ? 'player' : 'resident']) return
    const free = freePeople(server).filter(each => !(each.user_id in waiting))
    if (!free.length) return
    const { user_id } = random.anyOf(free)
    if (isOpen) follow(server, guild, user_id)
    else if (join_policy_type === GuildJoinPolicyValidate) ask(server, guild, user_id)
  },
  departure(server, guild, random) {
    if (plainResidents(server, guild).length > minResidents && random.happens(leavingPercent))
      makeRoom(server, guild, random)
  },
  /** One of the officers looks for new members, now and then. */
  call(server, guild, random) {
    if (isFull(guild) || isLedByPlayer(server, guild) || !random.happens(15)) return
    const leader = robot(guild.info.leader_id, server.now)
    if (leader) advertise(server, leader, guild)
  },
  ending: endIfDue,
}

/** People whom the server plays belong to their guilds as everybody does, as long as anybody is there to see it. */
export default {
  start(server) {
    for (const guild of Object.values(guildsOf(server))) {
      if (guild.deeds) continue
      for (const hours of past)
        achieve(server, guild, residentsOf(server, guild), server.now - Math.round(hours * hourSeconds))
    }
  },
  tick(server) {
    if (!server.online.length) return
    const { next, random } = lifeOf(server)
    for (const habit of Object.keys(every) as Habit[]) {
      if (server.now < next[habit]) continue
      next[habit] = server.now + every[habit]
      for (const [id, guild] of Object.entries(guildsOf(server))) {
        server.guard(`the ${habit} of guild ${id}`, () => habits[habit](server, guild, random))
      }
    }
  },
} satisfies Feature
