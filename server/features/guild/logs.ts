/*
 * Keeps two histories of a guild, what happened to it and what its members achieved, and brings
 * them to the players in it. A new entry is appended to its list on the guild that touch returns
 * and then told alone to the members here, while tellLogs sends one player both lists whole.
 * Entries hold bare user ids, so the notices also carry the people behind them.
 */
import { cmsg, type gameconf, gamedef, type Init } from '#schema/messages'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { person } from '#server/people/people'
import { type Guild, guildOf, membersHere, touch } from './guilds'

const maxEntries = 50

/** Everything that is remembered, with those whom it names. */
export function tellLogs(player: Player, { logs, deeds = [] }: Guild): void {
  // Somebody named by ten entries is sent once, and an id without a person, such as the 0 of a
  // level-up, drops out below.
  const named = new Set([...logs.map(each => each.user_id_1), ...deeds.map(each => each.user_id)])
  player.tell(cmsg.CNotifyGuildEventLog, {
    guild_logs: logs,
    guild_member_logs: deeds,
    user_infos: [...named].flatMap(id => person(player, id) ?? []),
  })
}

function tell(server: GameServer, guild: Guild, user_id: number, news: Init<cmsg.CNotifyGuildEventLog>): void {
  const hearing = membersHere(server, guild)
  // Looked up once, as the first hearer sees him, and shared by the rest.
  const who = hearing[0] && person(hearing[0], user_id)
  for (const each of hearing) each.tell(cmsg.CNotifyGuildEventLog, { ...news, user_infos: who ? [who] : [] })
}

/** Something happened to the guild. */
export function log(
  server: GameServer,
  guild: Guild,
  log_type: gameconf.GuildLogType,
  user_id_1: number,
  param1 = 0,
): void {
  const entry = new gamedef.GuildLog({ log_type, user_id_1, param1, create_time: server.now })
  const kept = touch(server, guild)
  // The newest stand last: a 51st entry pushes out the first.
  kept.logs = [...kept.logs, entry].slice(-maxEntries)
  tell(server, guild, user_id_1, { guild_logs: [entry] })
}

/** A member achieved something of which the others should hear. */
export function praise(server: GameServer, guild: Guild, deed: Init<gamedef.GuildMemberLog>): void {
  // The deed comes after the default time, so one that brings its own create_time keeps it.
  const entry = new gamedef.GuildMemberLog({ create_time: server.now, ...deed })
  const kept = touch(server, guild)
  kept.deeds = [...(kept.deeds ?? []), entry].slice(-maxEntries)
  tell(server, guild, entry.user_id, { guild_member_logs: [entry] })
}

export function praisePlayer(player: Player, deed: Init<gamedef.GuildMemberLog>): void {
  const guild = guildOf(player)
  if (guild) praise(player.server, guild, { ...deed, user_id: player.id })
}
