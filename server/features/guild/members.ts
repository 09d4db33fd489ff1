import { cmsg, gameconf, gamedef } from '#schema/messages'
import { weekNumber } from '#server/dates'
import type { GameServer } from '#server/GameServer'
import { levelAt } from '#server/inventory/growth'
import type { Player } from '#server/Player'
import { person } from '#server/people/people'
import { rows } from '#server/tables'
import { type Guild, guildOf, ids, infoOf, type KeptGuild, membersHere, touch } from './guilds'
import { log } from './logs'

const { ITGuildExp, ITZhanGong } = gameconf.ItemType
/** Large guilds come in several. */
const membersPerNotice = 50
/** Nobody is shown what was earlier: after years it would be most of what members hear of each other. */
const weeksKept = 2

export function member(asking: Player, guild: Guild, user_id: number) {
  const one = person(asking, user_id)
  const weeks = guild.weeks?.[user_id] ?? {}
  return {
    ...one,
    user_id,
    role_type: guild.members[user_id],
    is_online: !!one && one.user_status !== gamedef.UserGameStatus.USER_GAME_STATUS_OFFLINE,
    total_merit: Object.values(weeks).reduce((sum, each) => sum + each.merit, guild.merit?.[user_id] ?? 0),
    week_data_map: weeks,
  }
}

/** Members who cancelled their accounts are gone. */
export const membersOf = (player: Player, guild: Guild) =>
  ids(guild).flatMap(id => (person(player, id) ? member(player, guild, id) : []))

export function tellMembers(player: Player, guild: Guild): void {
  const all = membersOf(player, guild)
  for (let i = 0; i < all.length; i += membersPerNotice) {
    player.tell(cmsg.CNotifyGuildMemberList, {
      members: all.slice(i, i + membersPerNotice),
      is_finished: i + membersPerNotice >= all.length,
    })
  }
}

/** A member comes, goes or does something for the guild. */
export function tellMember(server: GameServer, guild: Guild, user_id: number): void {
  const here = membersHere(server, guild)
  if (!here[0]) return
  // In a large guild it would take long to look him up for each of them.
  const change = { member: [member(here[0], guild, user_id)] }
  for (const each of here) each.show(cmsg.CNotifyUpdateGuildMember, change)
}

export function tellBase(server: GameServer, guild: Guild): void {
  const info = infoOf(guild)
  for (const each of membersHere(server, guild)) each.tell(cmsg.CNotifyGuildUpdateBaseInfo, info)
}

function grow(server: GameServer, guild: Guild, exp: number): void {
  const { info } = touch(server, guild)
  info.exp += exp
  const level = levelAt(rows('guild', 'GuildLevelConf'), info.exp)
  if (level > info.level) {
    info.level = level
    log(server, guild, gameconf.GuildLogType.GuildLogLevelUp, 0, level)
  }
  tellBase(server, guild)
}

/** The weeks that are over for good. */
const past = (weeks: object, now: number) =>
  Object.keys(weeks)
    .map(Number)
    .filter(week => week <= weekNumber(now) - weeksKept)

/** Of a member's earlier weeks only the merit counts on. */
function forgetWeeks(guild: KeptGuild, user_id: number, now: number): void {
  const weeks = guild.weeks?.[user_id] ?? {}
  for (const week of past(weeks, now)) {
    const merits = (guild.merit ??= {})
    merits[user_id] = (merits[user_id] ?? 0) + weeks[week]!.merit
    delete weeks[week]
  }
  for (const week of past(guild.info.week_activity_score, now)) delete guild.info.week_activity_score[week]
}

/** What a member earned counts for the guild as well: merit makes it active, too. */
export function earn(server: GameServer, guild: Guild, user_id: number, type: gameconf.ItemType, count: number): void {
  if (type === ITGuildExp) {
    grow(server, guild, count)
    return
  }
  const kept = touch(server, guild)
  const { info } = kept
  forgetWeeks(kept, user_id, server.now)
  const week = weekNumber(server.now)
  const own = (((kept.weeks ??= {})[user_id] ??= {})[week] ??= new gamedef.GuildMemberWeekData())
  if (type === ITZhanGong) own.merit += count
  own.activity_score += count
  info.week_activity_score[week] = (info.week_activity_score[week] ?? 0) + count
  const change = { guild_id: info.guild_id, week_activity_score: info.week_activity_score }
  for (const each of membersHere(server, guild)) each.tell(cmsg.CNotifyGuildUpdateActivity, change)
  tellMember(server, guild, user_id)
}

export function contribute(player: Player, type: gameconf.ItemType, count: number): void {
  const guild = guildOf(player)
  if (guild) earn(player.server, guild, player.id, type, count)
}
