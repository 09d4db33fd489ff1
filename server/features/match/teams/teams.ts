/*
 * Answers what players ask about teams: to open one, invite, join, leave, remove somebody and get
 * ready. Each request is checked first and ends with an error number if it may not be; after that
 * Team changes its members and tells them. Whoever enters a team leaves his old one and its search
 * before. When a player comes back, goes away or begins a battle, the hooks below bring his team
 * up to date.
 */
import { cmsg, gameconf } from '#schema/messages'
import { closing } from '#server/connections/closing'
import { modeOf, modeRefusal } from '#server/contests/modes'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { stopSearch } from '#server/features/match/searches'
import { payForLine } from '#server/inventory/payForLine'
import type { Player } from '#server/Player'
import { tellLapse } from '#server/people/lapse'
import { hears, person, personOf } from '#server/people/people'
import { robots } from '#server/people/robots'
import { say } from '#server/say'
import { comeAlong, inviteInto, startWhenReady } from './friends'
import { memberOf, Team, teamById, teamOf } from './Team'

const { ChatChannelType, ChatMsgType, GameRuleType } = gameconf
const { LeaveMatchReasonTeamMemberLeave } = cmsg.LeaveMatchReason
const casual2v2 = '7'

/** Why the player may not be in a team of the mode, or 0. */
function refusal(player: Player, mode_id: number): number {
  const mode = modeOf(mode_id)
  // An unknown mode ends here as well, since its missing RuleType differs from GRT2v2.
  if (mode?.RuleType !== GameRuleType.GRT2v2 || mode.IsAllowCreateTable) return errors.badRequest
  return player.isBusy ? errors.isPlaying : modeRefusal(player, mode)
}

function leave(player: Player): void {
  // The search is found by the player and not by his team, so this also ends one that he began
  // alone.
  stopSearch(player, LeaveMatchReasonTeamMemberLeave)
  teamOf(player)?.leave(player.id)
}

function inviteAll(player: Player, { id, mode_id }: Team): number {
  // Any error stops the invitation before a word of it is said.
  const error = payForLine(player, ChatMsgType.ChatMsgTeamInvite)
  if (error) return error
  const sender = personOf(player)
  say(player.server, sender, {
    channel: ChatChannelType.ChatChannelWorld,
    msg_type: ChatMsgType.ChatMsgTeamInvite,
    param: { mode_id, team_id: id, rank: sender.rank },
  })
  return 0
}

function unprepare(player: Player): void {
  const team = teamOf(player)
  // The leader is left out, as his own readiness is never asked for.
  if (team && team.leader.player !== player) team.prepare(player.id, false)
}

function invite(player: Player, { dest_user_id, invite_type }: cmsg.CReqTeamSendInvite) {
  const team = teamOf(player)
  if (!team) return errors.notInTeam
  if (team.isFull) return errors.noTeam
  if (invite_type === cmsg.CReqTeamSendInvite.InviteType.ALL_USER) return inviteAll(player, team)
  const user = person(player, dest_user_id)
  if (!user) return errors.noPlayer
  const other = player.server.player(dest_user_id)
  const { id: team_id, mode_id } = team
  // Whether the other is busy is not asked here, only when he joins.
  if (other && modeRefusal(other, modeOf(mode_id)!)) return errors.guestNotReady
  // A person without a player on the server is played by it, so he comes by himself after a while
  // instead of getting an invitation.
  if (!other) comeAlong(player, team, user)
  else if (hears(other, player.id)) {
    // Where hears says no, nothing is shown, yet the sender gets the same answer as otherwise.
    other.show(cmsg.CNotifyTeamInvite, { inviter_info: personOf(player), mode_id, team_id })
  }
  // Handed over as a function, so that it tells how things stand when it is called: it is false
  // once the player has changed teams or the second place is taken.
  tellLapse(player, user, () => teamOf(player) === team && !team.isFull)
  return { dest_user_id }
}

/** Two players who go into battles together. */
export default {
  greet(player) {
    // The player gets the whole team anew, and then everybody in it hears how he is now.
    teamOf(player)?.tell(player)
    teamOf(player)?.tellUser(player)
  },
  /** Nobody can start with whoever may not be there. */
  away(player) {
    teamOf(player)?.tellUser(player)
    unprepare(player)
  },
  leave,
  /** The leader may be back first and want one more game, while the others still play or read how it ended. */
  began: unprepare,
  refused: unprepare,
  limits: { CReqTeamSendInvite: { atOnce: 10, seconds: 3 } },
  requests: {
    CReqCreateTeam(player, { mode_id }) {
      // Checked before he leaves, so that a refused request costs nobody his old team.
      const error = refusal(player, mode_id)
      if (error) return error
      leave(player)
      return { team_id: new Team(mode_id, memberOf(player)).id }
    },
    CReqTeamSendInvite: invite,
    // An invitation takes no place in the team, so there is nothing to undo.
    CReqTeamInviteReject: () => {},
    CReqTeamJoin(player, { team_id }) {
      const team = teamById(team_id)
      // A full team is closed to others, but one of its own members who asks again passes, and the
      // next line ends his request without an error.
      if (!team || (team.isFull && teamOf(player) !== team)) return errors.noTeam
      if (teamOf(player) === team) return
      const error = refusal(player, team.mode_id)
      if (error) return error
      leave(player)
      team.join(memberOf(player))
    },
    CReqTeamLeave: leave,
    CReqTeamKickUser(player, { dest_user_id }) {
      const team = teamOf(player)
      // Whoever has no team is refused here too, since there is no leader to compare him with.
      // Leaders cannot remove themselves; they leave.
      if (team?.leader.player !== player || dest_user_id === player.id) return errors.notTeamLeader
      // A search keeps its own copy of the members, so it must end first: otherwise the one
      // removed would still be taken into the match.
      stopSearch(player, LeaveMatchReasonTeamMemberLeave)
      team.leave(dest_user_id)
    },
    CReqTeamPrepare(player, { is_prepare }) {
      const team = teamOf(player)
      if (!team) return errors.notInTeam
      // A friend whom the server plays begins as soon as everybody is ready.
      if (is_prepare && !team.leader.player && closing.has(player.server)) return errors.closing
      team.prepare(player.id, is_prepare)
      // Does nothing where a player leads, or where the team is not full or somebody has just
      // taken his readiness back.
      startWhenReady(player, team)
    },
  },
  commands: {
    teaminvite: {
      usage: '[mode]',
      help: 'a friend invites into his team, and looks for a match once the player is ready',
      run(player, [mode_id = casual2v2]) {
        inviteInto(player, robots()[0]!, Number(mode_id))
      },
    },
  },
} satisfies Feature
