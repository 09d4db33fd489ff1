/*
 * Answers the requests by which players search for a match and form teams of two. A search is a
 * token kept for the player, which a cancel, the timeout or his leaving removes. A team is one
 * shared object that teams finds by player, so the map and the member list have to change
 * together; joining and leaving do this. Handlers return an error code, the fields of a reply, or
 * nothing when there is nothing to add.
 */
import { cmsg, gameconf } from '#schema/messages'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { Player } from '../Player'
import { person, personOf } from '../people'
import { robots } from '../robots'
import { row } from '../tables'
import { say } from './chat'

const { ChatChannelType, ChatMsgType } = gameconf
const { LeaveMatchReasonActive, LeaveMatchReasonTimeout } = cmsg.LeaveMatchReason
const LONGEST_SEARCH = 30_000
const TEAM_SIZE = 2

interface Team {
  id: number
  mode_id: number
  leader: Player
  /**
   * The value says whether the member is ready. The order of joining is kept and decides who leads
   * next.
   */
  members: Map<Player, boolean>
}

const teams = new WeakMap<Player, Team>()
/**
 * A new symbol for each search lets an old timer recognise that it is out of date. Cancel after 10
 * seconds and search again at 12: the first timer fires at 30, finds another symbol and does
 * nothing, and the second ends the search at 42.
 */
const searching = new WeakMap<Player, symbol>()
let lastTeam = 0

const user = (player: Player) => ({ ...personOf(player), title_data: { id: player.state.user.title_id } })
const memberOf = (team: Team, player: Player) => ({ user: user(player), is_prepare: team.members.get(player) })

function tellTeam(player: Player, team: Team): void {
  player.show(cmsg.CNotifyTeamJoin, {
    team_id: team.id,
    mode_id: team.mode_id,
    leader_user_id: team.leader.id,
    user_info: [...team.members.keys()].map(each => memberOf(team, each)),
  })
}

function leaveTeam(player: Player): void {
  const team = teams.get(player)
  if (!team) return
  // Comes before the removal, so that the one who leaves is told as well.
  for (const each of team.members.keys()) each.show(cmsg.CNotifyTeamLeave, { user_id: player.id })
  teams.delete(player)
  team.members.delete(player)
  const next = [...team.members.keys()][0]
  if (team.leader !== player || !next) return
  team.leader = next
  // Telling the new leader is enough, as a team of two has nobody else left.
  tellTeam(next, team)
}

function invite(player: Player, { dest_user_id, invite_type, mode_id }: cmsg.CReqTeamSendInvite): number {
  const team = teams.get(player)
  if (!team) return errors.notInTeam
  const { server } = player
  if (invite_type === cmsg.CReqTeamSendInvite.InviteType.ALL_USER) {
    say(server, personOf(player), {
      channel: ChatChannelType.ChatChannelWorld,
      msg_type: ChatMsgType.ChatMsgTeamInvite,
      param: { mode_id: team.mode_id, team_id: team.id, rank: personOf(player).ladder_score },
    })
    return 0
  }
  const other = server.player(dest_user_id)
  // Somebody without a player object can still be a known person: the invitation then succeeds,
  // but there is no page to show it on.
  if (!other && !person(player, dest_user_id)) return errors.noPlayer
  other?.show(cmsg.CNotifyTeamInvite, {
    inviter_info: personOf(player),
    mode_id: mode_id || team.mode_id,
    team_id: team.id,
  })
  return 0
}

function stopSearch(player: Player, reason: cmsg.LeaveMatchReason): void {
  // delete is true only if there was a search, so its end is told once.
  if (searching.delete(player)) player.show(cmsg.CNotifyLeaveMatch, { reason })
}

/** Finding opponents and partners. */
export const match: Feature = {
  leave(player) {
    searching.delete(player)
    leaveTeam(player)
  },
  requests: {
    CReqStartMatch(player, { mode_id }) {
      const mode = row('mode', 'ModeConf', 'ModeId', mode_id)
      if (!mode) return errors.badRequest
      if ((mode.LevelReq ?? 0) > player.state.user.level) return errors.levelTooLow
      const search = Symbol()
      searching.set(player, search)
      player.show(cmsg.CNotifyStartMatch, { mode_id })
      player.server.later(LONGEST_SEARCH, () => {
        if (searching.get(player) === search) stopSearch(player, LeaveMatchReasonTimeout)
      })
    },
    CReqLeaveMatch(player) {
      stopSearch(player, LeaveMatchReasonActive)
    },
    CReqCreateTeam(player, { mode_id }) {
      leaveTeam(player)
      const team: Team = { id: ++lastTeam, mode_id, leader: player, members: new Map([[player, false]]) }
      teams.set(player, team)
      tellTeam(player, team)
      return { team_id: team.id }
    },
    CReqTeamSendInvite: invite,
    CReqTeamInviteReject: () => {},
    CReqTeamJoin(player, { team_id }) {
      // Teams are reached through online players, so a team can be joined only while one of its
      // members is online on this server.
      const team = player.server.online.map(each => teams.get(each)).find(each => each?.id === team_id)
      if (!team || team.members.size >= TEAM_SIZE) return errors.noTeam
      // Must come before leaveTeam, which would take a lone member out of the very team he asks
      // for.
      if (team.members.has(player)) return
      leaveTeam(player)
      // Taken before the newcomer is added: the others hear of him alone, while he gets the whole
      // team.
      const before = [...team.members.keys()]
      team.members.set(player, false)
      teams.set(player, team)
      for (const each of before) each.show(cmsg.CNotifyTeamOtherJoin, { info: memberOf(team, player) })
      tellTeam(player, team)
    },
    CReqTeamLeave(player) {
      leaveTeam(player)
    },
    CReqTeamKickUser(player, { dest_user_id }) {
      const team = teams.get(player)
      const other = [...(team?.members.keys() ?? [])].find(each => each.id === dest_user_id)
      if (team?.leader !== player || !other || other === player) return errors.notInTeam
      leaveTeam(other)
    },
    CReqTeamPrepare(player, { is_prepare }) {
      const team = teams.get(player)
      if (!team) return errors.notInTeam
      team.members.set(player, is_prepare)
      const data = [{ user_id: player.id, is_prepare }]
      for (const each of team.members.keys()) each.show(cmsg.CNotifyTeamPrepare, { data })
    },
  },
  commands: {
    invite: {
      usage: '[team|table]',
      help: '收到好友的组队或房间邀请',
      run(player, [kind]) {
        const inviter_info = person(player, robots()[0]!.user_id)!
        if (kind === 'table') player.show(cmsg.CNotifyTableInvite, { inviter_info, mode_id: 3, table_id: 1 })
        else player.show(cmsg.CNotifyTeamInvite, { inviter_info, mode_id: 7, team_id: 1 })
      },
    },
  },
}
