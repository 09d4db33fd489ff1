import { FunctionId } from '#common/GameEnum'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import { guildTasks } from '#server/features/guildTasks'
import { endQuests, openQuests } from '#server/features/quests'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { type Person, person } from '#server/people/people'
import { townspeople } from '#server/people/robots'
import { isUnlocked } from '#server/unlocks'
import { type Guild, guildOf, guildsOf, guildWith, ids, infoOf, isFull, mayIn, membersHere, touch } from './guilds'
import { log, tellLogs } from './logs'
import { member, tellMembers } from './members'

const { GuildJoinPolicyOpen, GuildJoinPolicyClose } = gameconf.GuildJoinPolicyType
const { GuildLogType, GuildRoleType } = gameconf
const { GuildRoleRightsApproval } = gameconf.GuildRoleRightsType
const { LEAVE_GUILD_REASON_DISBAND } = gamedef.LeaveGuildReason
/** A leader whom the server plays thinks about an application. */
const answerDelayMs = 5000
/** Those who decide get all of them with each new one. */
const maxApplications = 100

export function join(player: Player, guild: Guild): void {
  const { server, state } = player
  withdrawAll(server, player.id)
  touch(server, guild).members[player.id] = GuildRoleType.GuildRoleMember
  state.guildId = guild.info.guild_id
  player.tell(cmsg.CNotifyGuildJoin, { info: infoOf(guild) })
  tellMembers(player, guild)
  tellLogs(player, guild)
  welcome(server, guild, player.id)
  openQuests(player)
}

/** The others hear of a new member. */
function welcome(server: GameServer, guild: Guild, user_id: number): void {
  const { guild_id } = guild.info
  for (const each of membersHere(server, guild)) {
    if (each.id !== user_id) {
      each.tell(cmsg.CNotifyGuildOtherMemberJoin, { guild_id, member: member(each, guild, user_id) })
    }
  }
  log(server, guild, GuildLogType.GuildLogJoin, user_id)
}

/** People whom the server plays and who have no guild. */
export function freePeople(server: GameServer): Person[] {
  const taken = new Set(Object.values(guildsOf(server)).flatMap(ids))
  return townspeople().filter(each => !taken.has(each.user_id))
}

/** One of them becomes a member. */
export function follow(server: GameServer, guild: Guild, user_id: number): number {
  if (guildWith(server, user_id)) return errors.inGuild
  if (isFull(guild)) return errors.guildFull
  withdrawAll(server, user_id)
  touch(server, guild).members[user_id] = GuildRoleType.GuildRoleMember
  welcome(server, guild, user_id)
  return 0
}

/** Why the player may not join, or 0. */
export function joinRefusal(player: Player, guild: Guild | undefined): number {
  if (player.state.guildId) return errors.inGuild
  if (!isUnlocked(player, FunctionId.GUILD_HALL)) return errors.levelTooLow
  if (!guild || guild.info.join_policy_type === GuildJoinPolicyClose) return errors.noGuild
  return isFull(guild) ? errors.guildFull : 0
}

export function apply(player: Player, guild: Guild | undefined): number {
  const error = joinRefusal(player, guild)
  if (error || !guild) return error
  if (guild.info.join_policy_type === GuildJoinPolicyOpen) {
    join(player, guild)
    return 0
  }
  const { server } = player
  if (Object.keys(guild.applications).length >= maxApplications) return errors.applicationsFull
  ask(server, guild, player.id)
  // A leader whom the server plays lets everybody in.
  if (!server.player(guild.info.leader_id)) {
    server.later(answerDelayMs, () => {
      const known = guildsOf(server)[guild.info.guild_id]
      if (known?.applications[player.id] && !joinRefusal(player, known)) join(player, known)
    })
  }
  return 0
}

// Applications: only those who decide hear of them

const deciding = (server: GameServer, guild: Guild) =>
  membersHere(server, guild).filter(each => mayIn(guild, each.id, GuildRoleRightsApproval))

export const applicationsOf = (asking: Player, guild: Guild) =>
  Object.entries(guild.applications).flatMap(([id, apply_time]) => {
    const one = person(asking, Number(id))
    return one ? [{ ...one, apply_time }] : []
  })

export function ask(server: GameServer, guild: Guild, user_id: number): void {
  touch(server, guild).applications[user_id] = server.now
  for (const each of deciding(server, guild)) {
    each.tell(cmsg.CNotifyGuildUpdateJoinApplyList, { apply_infos: applicationsOf(each, guild) })
  }
}

/** Whoever may decide now, or is here again, hears who waits for that. */
export function tellApplications(player: Player, guild: Guild): void {
  const apply_infos = applicationsOf(player, guild)
  if (!apply_infos.length || !mayIn(guild, player.id, GuildRoleRightsApproval)) return
  player.tell(cmsg.CNotifyGuildUpdateJoinApplyList, { apply_infos })
}

function withdraw(server: GameServer, guild: Guild, user_id: number): void {
  if (!(user_id in guild.applications)) return
  delete touch(server, guild).applications[user_id]
  for (const each of deciding(server, guild)) {
    each.tell(cmsg.CNotifyGuildUpdateJoinApplyList, { delete_user_ids: [user_id] })
  }
}

/** Whoever is in no guild sees which ones still think about him, and which one does not want him. */
export function tellOwn(player: Player, refused_by = ''): void {
  const own = guildOf(player)
  const asked = Object.values(guildsOf(player.server)).filter(each => player.id in each.applications)
  player.tell(cmsg.CNotifyGuildData, {
    info: own ? infoOf(own) : null,
    applied_guild_ids: asked.map(each => each.info.guild_id),
    refused_by,
  })
}

export function withdrawAll(server: GameServer, user_id: number): void {
  for (const each of Object.values(guildsOf(server))) withdraw(server, each, user_id)
}

/** Takes somebody in, or not. Who finds the guild full still applies. */
export function answer(server: GameServer, guild: Guild, user_id: number, isAgreed: boolean): number {
  if (!(user_id in guild.applications)) return errors.noApplication
  if (isAgreed && isFull(guild)) return errors.guildFull
  withdraw(server, guild, user_id)
  const player = server.player(user_id)
  if (!isAgreed) {
    if (player) tellOwn(player, guild.info.name)
    return 0
  }
  if (!player) return follow(server, guild, user_id)
  join(player, guild)
  return 0
}

export function leave(server: GameServer, guild: Guild, user_id: number, why: gamedef.LeaveGuildReason): void {
  for (const each of membersHere(server, guild)) each.tell(cmsg.CNotifyGuildMemberLeave, { user_id, why })
  const { members, weeks, merit } = touch(server, guild)
  for (const each of [members, weeks, merit]) delete each?.[user_id]
  const player = server.player(user_id)
  if (player) {
    server.guard(`the guild tasks of ${user_id}`, () => endQuests(player, guildTasks(player)))
    player.state.guildId = 0
  }
  if (!ids(guild).length) delete server.store.touch('guilds')[guild.info.guild_id]
  // Who hears of the end of his guild has forgotten it by now: its log would run on in his next one.
  else if (why !== LEAVE_GUILD_REASON_DISBAND) log(server, guild, GuildLogType.GuildLogLeave, user_id)
}

export function disband(server: GameServer, guild: Guild): void {
  for (const id of ids(guild)) leave(server, guild, id, LEAVE_GUILD_REASON_DISBAND)
}
