import type { ModeConfRow } from '#common/tables'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Contest, Ending } from './Contest'
import type { GameServer } from './GameServer'

/** A battle as one of its players leaves it. */
export interface Played {
  mode: ModeConfRow
  result: cmsg.CNotifyGameOver.Result
  ending: Ending
  isWon: boolean
  isEscaped: boolean
  /** What the result says besides the rewards. */
  marks: Set<gamedef.GameOver.Mark>
}

/** Lets a battle be fought, and everything that counts battles know how it ended. */
export function playContest(server: GameServer, contest: Contest): void {
  const { mode, contestants } = contest
  for (const { player } of contestants) player?.turnTo(gamedef.UserGameStatus.USER_GAME_STATUS_IN_GAME, mode.ModeId)
  fight(server, contest, ending => {
    for (const { player } of contestants) {
      const result = ending.results.find(each => each.user_id === player?.id)
      if (!player || !result) continue
      const isWon = result.result === gameconf.GameResultType.GRTWin
      const played = { mode, result, ending, isWon, isEscaped: ending.escaped.has(player.id), marks: new Set<never>() }
      server.played(player, played)
    }
    contest.over(ending)
  })
}

function fight(server: GameServer, { mode, contestants }: Contest, over: (ending: Ending) => void): void {
  const startTime = server.now
  const tell = contestants.flatMap(each => each.player ?? [])
  for (const player of tell) player.show(cmsg.CNotifyTableStart, { game_mode: mode.ModeId })
  server.later(5000, () => {
    const winner = server.chance.anyOf(contestants)
    const results = contestants.map(({ seat, user, heroes, total_win_count }) => {
      const isSide = contestants.length === 4 ? seat > 2 === winner.seat > 2 : seat === winner.seat
      const { GRTWin, GRTLose } = gameconf.GameResultType
      return new cmsg.CNotifyGameOver.Result({
        user_id: user.user_id,
        seat_id: seat,
        result: isSide ? GRTWin : GRTLose,
        hero_id: heroes[0],
        total_win_count,
      })
    })
    for (const player of tell) player.show(cmsg.CNotifyGameOver, { mode_id: mode.ModeId, results })
    over({ game_id: 1n, startTime, results, escaped: new Set() })
  })
}
