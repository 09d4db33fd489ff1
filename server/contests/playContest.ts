import type { ModeConfRow } from '#common/tables'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Player } from '#server/accounts/Player'
import { battleOf, leaveBattle, startBattle, type Terms } from '#server/battle/index'
import type { Table } from '#server/battle/table/Table'
import type { GameServer } from '#server/GameServer'
import type { Contest, Contestant, Ending } from './Contest'

const { GRTWin, GRTLose } = gameconf.GameResultType
const { USER_GAME_STATUS_IN_GAME } = gamedef.UserGameStatus
const { LEAVE_TABLE_REASON_SELF_REQ, LEAVE_TABLE_REASON_GAME_OVER_DISBANDED } = gamedef.LeaveTableReason

/** A battle as one of its players leaves it. */
export interface Played extends Ending {
  mode: ModeConfRow
  stage_id: number
  contestants: readonly Contestant[]
  /** The player's own. */
  result: cmsg.CNotifyGameOver.Result
  isWon: boolean
  isEscaped: boolean
  /** What the result says besides the rewards. */
  marks: Set<gamedef.GameOver.Mark>
}

/** Where the players came from, and go back to. */
export interface Origin {
  /** The player goes before the end. */
  left(player: Player): void
  /** Runs once, behind the notice that the game is over, with the players who are still there. */
  over(players: readonly Player[]): void
  /** The player comes back to the table after a broken line. */
  back?(player: Player): void
}

/** Players of a table that was made for one battle return to the lobby, which opens the window of that mode. */
export function toLobby(mode_id: number, is_match_table: boolean): Origin {
  const leave = (player: Player, why: gamedef.LeaveTableReason) => {
    player.turnTo()
    player.show(cmsg.CNotifyTableLeave, { leave_user_id: player.id, why, mode_id, is_match_table })
  }
  return {
    left: player => leave(player, LEAVE_TABLE_REASON_SELF_REQ),
    over(players) {
      for (const player of players) leave(player, LEAVE_TABLE_REASON_GAME_OVER_DISBANDED)
    },
  }
}

interface Bout {
  contest: Contest
  origin: Origin
  /** Players who are still at the table. */
  present: Set<Player>
  /** Players who ran away and have had their result. */
  escaped: Set<Player>
}

const bouts = new WeakMap<Player, Bout>()

/** Lets a battle be fought, and everything that counts battles know how it ended. */
export function playContest(server: GameServer, contest: Contest, origin: Origin, terms?: Terms): Table {
  const { mode, contestants } = contest
  const players = contestants.flatMap(each => each.player ?? [])
  const bout: Bout = { contest, origin, present: new Set(players), escaped: new Set() }
  for (const player of players) {
    bouts.set(player, bout)
    player.turnTo(USER_GAME_STATUS_IN_GAME, mode.ModeId)
  }
  const over = (ending: Ending) => {
    for (const player of players) if (!bout.escaped.has(player)) settle(player, bout, ending)
    for (const player of bout.present) bouts.delete(player)
    origin.over([...bout.present])
  }
  return startBattle(server, contest, over, terms)
}

function settle(player: Player, { contest }: Bout, ending: Ending): void {
  const result = ending.results.find(each => each.user_id === player.id)
  if (!result) return
  const { mode, table, contestants } = contest
  const stage_id = table.stage_id ?? 0
  const isWon = result.result === GRTWin
  const isEscaped = ending.escaped.has(player.id)
  player.server.played(player, { ...ending, mode, stage_id, contestants, result, isWon, isEscaped, marks: new Set() })
}

/** Shows the table again to a player who lost the line. */
export function showTable(player: Player): void {
  const { contest, origin } = bouts.get(player)!
  player.show(cmsg.CNotifyTableInfo, contest.table)
  origin.back?.(player)
}

/** The player does not wait for the end. While the own hero lives, that counts as running away: a loss, at once. */
export function leaveContest(player: Player): void {
  const bout = bouts.get(player)
  const battle = battleOf(player)?.table.battle
  if (!bout || !battle) return
  const role = battle.roles.find(each => each.user_id === player.id)!
  bouts.delete(player)
  bout.present.delete(player)
  leaveBattle(player)
  if (!role.isDead) {
    bout.escaped.add(player)
    const result = { user_id: player.id, seat_id: role.seat, result: GRTLose, hero_id: role.hero }
    const { id, startTime } = battle
    const results = [new cmsg.CNotifyGameOver.Result(result)]
    settle(player, bout, {
      game_id: BigInt(id),
      startTime,
      roles: battle.roles,
      series: battle.series,
      results,
      escaped: new Set([player.id]),
    })
  }
  player.turnTo()
  bout.origin.left(player)
}
