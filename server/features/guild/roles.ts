/*
 * Changes the role of a guild member and tells why such a change would be refused. The two are
 * separate: appoint checks nothing and writes at once, so appointmentRefusal has to be asked
 * beforehand, and 0 from it means that nothing stands against the change. The leader is recorded
 * twice, as leader_id and as a role among the members, and both have to change together.
 */
import { cmsg, gameconf } from '#schema/messages'
import { errors } from '#server/errors'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { row } from '#server/tables'
import { type Guild, membersHere, touch } from './guilds'
import { tellApplications } from './joining'
import { log } from './logs'

const { GuildRoleLeader, GuildRoleViceLeader, GuildRoleMember } = gameconf.GuildRoleType

/** There is one leader: who was it before is a member again. */
export function appoint(server: GameServer, own: Guild, user_id: number, role_type: gameconf.GuildRoleType): void {
  const { info, members } = touch(server, own)
  if (role_type === GuildRoleLeader) {
    const change = { old_leader_user_id: info.leader_id, new_leader_user_id: user_id }
    // The old leader steps down before the new role is written further down. If both are the same
    // person, the later write wins and he stays leader.
    members[info.leader_id] = GuildRoleMember
    info.leader_id = user_id
    for (const each of membersHere(server, own)) each.tell(cmsg.CNotifyGuildLeaderChange, change)
  }
  members[user_id] = role_type
  for (const each of membersHere(server, own)) each.tell(cmsg.CNotifyGuildUpdateMemberRoleType, { user_id, role_type })
  // Members whom the server plays have no player here and are told nothing.
  const appointed = server.player(user_id)
  if (appointed) tellApplications(appointed, own)
  log(server, own, gameconf.GuildLogType.GuildLogSetRoleType, user_id, role_type)
}

/** Why the member cannot get the role from the player, or 0. */
export function appointmentRefusal(
  player: Player,
  { members, info }: Guild,
  user_id: number,
  role: gameconf.GuildRoleType,
): number {
  if (!members[user_id]) return errors.noMember
  if (user_id === player.id) return errors.badRequest
  // Leadership can be passed on by its holder alone.
  if (role === GuildRoleLeader && members[player.id] !== GuildRoleLeader) return errors.noGuildRight
  // From here on seats matter. Other roles have no limit, and who is a vice leader already takes
  // no further seat.
  if (role !== GuildRoleViceLeader || members[user_id] === GuildRoleViceLeader) return 0
  // With two seats and one vice leader 1 < 2 lets another in, with two it is refused. A level
  // without a row has no seats.
  const most = row('guild', 'GuildLevelConf', 'Level', info.level)?.ViceLeaderCount ?? 0
  return Object.values(members).filter(each => each === GuildRoleViceLeader).length < most
    ? 0
    : errors.noMoreViceLeaders
}
