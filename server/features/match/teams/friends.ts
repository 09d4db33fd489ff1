import { cmsg, gameconf } from '#schema/messages'
import { modeOf } from '#server/contests/modes'
import { errors } from '#server/errors'
import { battleRefusal, search } from '#server/features/match/searches'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import type { Person } from '#server/people/people'
import { say } from '#server/say'
import { Team, type TeamMember } from './Team'

const { ChatChannelWorld } = gameconf.ChatChannelType
const { ChatMsgTeamInvite } = gameconf.ChatMsgType
/** What friends whom the server plays take to come, to get ready and to start. */
const arrivalMs = 2500
const readyMs = 1500
const startMs = 1500
const invitationMs = 60_000

/** A friend whom the server plays joins the player's team. */
export function comeAlong(player: Player, team: Team, user: Person): void {
  player.server.later(arrivalMs, () => {
    if (team.isFull || !team.players.includes(player)) return
    team.join({ user, isReady: false })
    player.server.later(readyMs, () => team.prepare(user.user_id, true))
  })
}

/** A team of somebody whom the server plays, and who waits for a player. */
function openTeam(server: GameServer, user: Person, mode_id: number): Team {
  const leader: TeamMember = { user, isReady: true }
  const team = new Team(mode_id, leader)
  server.later(invitationMs, () => team.players.length || team.close())
  return team
}

/** A friend whom the server plays opens a team and asks the player to join it. */
export function inviteInto(player: Player, user: Person, mode_id: number): void {
  const { id: team_id } = openTeam(player.server, user, mode_id)
  player.show(cmsg.CNotifyTeamInvite, { inviter_info: user, mode_id, team_id })
}

/** Somebody calls for a partner in the world's chat. */
export function advertise(server: GameServer, user: Person, mode_id: number): void {
  const { id: team_id } = openTeam(server, user, mode_id)
  const param = { mode_id, team_id, rank: user.rank }
  say(server, user, { channel: ChatChannelWorld, msg_type: ChatMsgTeamInvite, param })
}

/** Such a friend looks for opponents as soon as everybody is ready. */
export function startWhenReady(player: Player, team: Team): void {
  if (team.leader.player || !team.isFull || !team.isReady) return
  player.server.later(startMs, () => {
    const mode = modeOf(team.mode_id)
    if (!mode || !team.isFull || !team.isReady) return
    const refusal = battleRefusal(player)
    if (!refusal) search(player.server, { mode, members: team.members })
    // Once battles can begin again, he says anew that he is ready.
    else if (refusal === errors.closing) team.prepare(player.id, false)
  })
}
