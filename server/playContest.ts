import type { ModeConfRow } from '#common/tables'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { startBattle, type Terms } from './battle'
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
export function playContest(server: GameServer, contest: Contest, terms?: Terms): void {
  const { mode, contestants } = contest
  for (const { player } of contestants) player?.turnTo(gamedef.UserGameStatus.USER_GAME_STATUS_IN_GAME, mode.ModeId)
  const over = (ending: Ending) => {
    for (const { player } of contestants) {
      const result = ending.results.find(each => each.user_id === player?.id)
      if (!player || !result) continue
      const isWon = result.result === gameconf.GameResultType.GRTWin
      const played = { mode, result, ending, isWon, isEscaped: ending.escaped.has(player.id), marks: new Set<never>() }
      server.played(player, played)
    }
    contest.over(ending)
  }
  startBattle(server, { ...contest, over }, terms)
}
