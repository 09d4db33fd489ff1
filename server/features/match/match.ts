import type { ModeConfRow } from '#common/tables/rows'
import { cmsg, gameconf } from '#schema/messages'
import { matchRefusal, modeOf } from '#server/contests/modes'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { ladderOf } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { personOf } from '#server/people/people'
import { row } from '#server/tables'
import { forgive, isPunished, punish, tellPenalty } from './penalties'
import { checkOf } from './ReadyCheck'
import { battleRefusal, isSearching, search, stopSearch } from './searches'
import { teamOf } from './teams/Team'

declare module '#server/accounts/Account' {
  interface PlayerState {
    /** Matches refused today, and the time until which none can be started. */
    refusals: { count: number; until: number }
  }
}

const { LeaveMatchReasonActive, LeaveMatchReasonCancel, LeaveMatchReasonTeamMemberLeave } = cmsg.LeaveMatchReason

/** Ranks play the 1v1 ladder in modes of their own, whichever of them was asked for. */
function targetMode(player: Player, mode_id: number) {
  const mode = modeOf(mode_id)
  if (mode?.LadderType !== gameconf.LadderType.LT1V1) return mode
  const rank = ladderOf(player, mode.LadderType)?.rank ?? 1
  return modeOf(row('mode', 'LadderScoreConf', 'Rank', rank)?.TargetMode1v1 ?? mode_id) ?? mode
}

/** Why the player may not be matched now, or 0. */
function refusal(player: Player, mode: ModeConfRow): number {
  return battleRefusal(player) || (isPunished(player) ? errors.punished : matchRefusal(player, mode))
}

function start(player: Player, mode_id: number): number {
  const mode = targetMode(player, mode_id)
  if (!mode) return errors.badRequest
  if (isSearching(player)) return 0
  const team = teamOf(player)
  if (team && team.mode_id !== mode_id) return errors.badRequest
  if (team && team.leader.player !== player) return errors.notTeamLeader
  if (team && !team.isReady) return errors.teamNotReady
  const members = team?.members ?? [{ user: personOf(player), player }]
  for (const { player: member } of members) {
    if (!member) continue
    const error = refusal(member, mode)
    // Errors speak of the one who reads them.
    if (error) return member === player ? error : errors.guestNotReady
  }
  search(player.server, { mode, members })
  return 0
}

/** Ends the player's battle: the one side gives up. */
function finish(player: Player, isWon: boolean): string | undefined {
  const table = battleOf(player)?.table
  const own = table?.roleOf(player)
  if (!table || !own) return 'The player is in no battle.'
  const { battle } = table
  for (const role of isWon ? battle.foes(own) : battle.friends(own)) table.surrender(role)
  return undefined
}

/** A page that loads anew shows windows by then. */
const lobbyReadyMs = 3000

/** Whose line broke while they were looking for a game or accepting one. */
const interrupted = new WeakSet<Player>()

/** Finding opponents. */
export default {
  state: () => ({ refusals: { count: 0, until: 0 } }),
  greet(player) {
    const isOver = interrupted.delete(player) && !player.isBusy
    if (isOver) player.show(cmsg.CNotifyLeaveMatch, { reason: LeaveMatchReasonCancel })
    tellPenalty(player)
    const check = checkOf(player)
    if (check) player.server.later(lobbyReadyMs, () => check.showAgain(player))
  },
  dailyReset: forgive,
  away(player) {
    if (isSearching(player) || checkOf(player)) interrupted.add(player)
    checkOf(player)?.away(player)
    stopSearch(player, LeaveMatchReasonCancel, LeaveMatchReasonTeamMemberLeave)
  },
  requests: {
    CReqStartMatch: (player, { mode_id }) => start(player, mode_id),
    CReqLeaveMatch(player) {
      const team = teamOf(player)
      if (team && team.leader.player !== player) return errors.notTeamLeader
      if (isSearching(player)) stopSearch(player, LeaveMatchReasonActive)
      // A page that still shows a search ends it only now. Whoever has been matched meanwhile is asked whether he is ready.
      else if (!checkOf(player)) player.show(cmsg.CNotifyLeaveMatch, { reason: LeaveMatchReasonActive })
    },
    CReqMatchConfirm(player, { is_ready }) {
      checkOf(player)?.answer(player, is_ready)
    },
  },
  commands: {
    win: { help: 'wins the running battle', run: player => finish(player, true) },
    lose: { help: 'loses the running battle', run: player => finish(player, false) },
    refuse: {
      help: 'punishes the player as if he had refused a match',
      run(player) {
        punish(player)
      },
    },
  },
} satisfies Feature
