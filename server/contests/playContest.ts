import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Table } from '#server/battle/table/Table'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { say } from '#server/say'
import type { Contest, Ending, Played } from './Contest'
import { battleOf, leaveBattle, startBattle, type Terms } from './runningBattles'

const { ChatChannelType, ChatMsgType } = gameconf
const { GRTWin, GRTLose, GRTDraw } = gameconf.GameResultType
const { USER_GAME_STATUS_IN_GAME } = gamedef.UserGameStatus
const { LEAVE_TABLE_REASON_SELF_REQ, LEAVE_TABLE_REASON_GAME_OVER_DISBANDED } = gamedef.LeaveTableReason

/** Where the players came from, and go back to. */
export interface Origin {
  /** The player goes before the end, with a hero who still lives or who has fallen. */
  left(player: Player, hasFallen: boolean): void
  /** Runs once, behind the notice that the game is over, with the players who are still there. */
  over(players: readonly Player[], results: Ending['results']): void
  /** The player comes back to the table after a broken connection. */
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
  /** Players who ran away, with the result that they had at once. */
  escaped: Map<Player, cmsg.CNotifyGameOver.Result>
}

const bouts = new WeakMap<Player, Bout>()

/** Lets a battle be fought, and everything that counts battles know how it ended. */
export function playContest(server: GameServer, contest: Contest, origin: Origin, terms?: Terms): Table {
  const { mode, contestants } = contest
  const players = contestants.flatMap(each => each.player ?? [])
  const bout: Bout = { contest, origin, present: new Set(players), escaped: new Map() }
  for (const player of players) {
    bouts.set(player, bout)
    player.turnTo(USER_GAME_STATUS_IN_GAME, mode.ModeId)
    server.began(player)
  }
  const over = (ending: Ending) => {
    for (const player of players) {
      const known = bout.escaped.get(player)
      const played = playedBy(player, contest, ending, known)
      if (!played) continue
      if (!known) server.played(player, played)
      server.revealed(player, played)
      if (!known && !bout.present.has(player)) tellEnd(player, played)
    }
    for (const player of bout.present) bouts.delete(player)
    origin.over([...bout.present], ending.results)
  }
  try {
    return startBattle(server, contest, over, terms)
  } catch (error) {
    // Nobody stays at a table where no battle begins.
    const stranded = players.filter(player => bouts.get(player) === bout && !battleOf(player))
    for (const player of stranded) bouts.delete(player)
    if (stranded.length) origin.over(stranded, [])
    throw error
  }
}

/** Whoever fell and did not wait learns what became of the others. */
function tellEnd(player: Player, { mode, result }: Played): void {
  const ending = { [GRTWin]: '胜利', [GRTDraw]: '平局' }[result.result as number] ?? '失败'
  const msg = `您提前离开的${mode.Name}已经结束：${ending}`
  const line = { channel: ChatChannelType.ChatChannelSystem, msg_type: ChatMsgType.ChatMsgSystem, msg }
  say(player.server, null, line, [player])
}

function playedBy(
  { id }: Player,
  { mode, table, contestants }: Contest,
  ending: Ending,
  told = ending.results.find(each => each.user_id === id),
): Played | undefined {
  if (!told) return undefined
  const stage_id = table.stage_id ?? 0
  const isEscaped = ending.escaped.has(id)
  // Among players, whoever ran away has lost, whatever the computer made of his seat.
  const result = isEscaped && !stage_id ? new cmsg.CNotifyGameOver.Result({ ...told, result: GRTLose }) : told
  const isWon = result.result === GRTWin
  return { ...ending, mode, stage_id, contestants, result, isWon, isEscaped, marks: new Set(), stars: 0 }
}

/** Shows the table again to a player who lost the connection. */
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
    const seat = { user_id: player.id, seat_id: role.seat, result: GRTLose, hero_id: role.hero }
    const result = new cmsg.CNotifyGameOver.Result(seat)
    bout.escaped.set(player, result)
    const { id, startTime, roles, series } = battle
    const escaped = new Map([[player.id, series.length]])
    const ending = { game_id: BigInt(id), startTime, roles, series, results: [result], escaped }
    player.server.played(player, playedBy(player, bout.contest, ending)!)
  }
  player.turnTo()
  bout.origin.left(player, role.isDead)
}
