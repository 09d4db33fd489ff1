import { gameconf, gamedef } from '#schema/messages'
import { nextMonth } from '#server/dates'
import { ladderIn } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import type { Person } from '#server/people/people'
import { fate } from '#server/people/residents/Career'
import { bestRun, travel } from '#server/people/residents/travels'
import { canTravel, careersOf, skillOf } from '#server/people/robots'
import { row, rows } from '#server/tables'

const { RLTLadder, RLTOGExpelLandProgress, RLTOGExpelMapSpeed, RLTRPS1v1, RLTCompetition } = gameconf.RankingListType

export interface List {
  type: gameconf.RankingListType
  ladder_type: number
  /** A land or a map. */
  param1: number
  /** Of a ladder, or the first second of a tournament's month. */
  season: number
}

export interface Score {
  score: number
  /** When a land was finished, or the last battle of a tournament won. */
  time?: number
  record?: gamedef.UserRankData.Record
}

/**
 * What the best of those whom the server plays wins in a month of the tournament: somebody good who comes every day wins
 * more, and somebody simple less.
 */
const monthlyWins = 90

const recordOf = (win_count: number, total_count: number) => new gamedef.UserRankData.Record({ win_count, total_count })

/** What a player of flesh and blood has reached, or nothing. */
export function ownScore(player: Player, { type, ladder_type, param1, season }: List): Score | undefined {
  const { results, rounds, maps, fastestRuns } = player.state
  switch (type) {
    case RLTLadder: {
      const star = ladderIn(player, ladder_type, season)?.star
      return star ? { score: star * 100 } : undefined
    }
    case RLTRPS1v1: {
      const rps = results.rule_record[gameconf.GameRuleType.GRTRPS1v1]
      return rps && { score: rps.win_count, record: recordOf(rps.win_count, rps.total_count) }
    }
    case RLTCompetition: {
      const round = rounds.find(each => each.month === season)
      return round?.wins ? { score: round.wins, time: round.wonAt } : undefined
    }
    case RLTOGExpelLandProgress: {
      const land = rows('wsqz', 'OuterGodsExpelMapConf').filter(each => each.LandId === param1 && !each.Hide)
      const last = land.findLast(each => maps[each.MapId]?.finish_info)
      const finished = last === land.at(-1) ? maps[last?.MapId ?? 0]?.finish_info?.last_finish_time : 0
      return last && { score: last.MapId, time: finished }
    }
    case RLTOGExpelMapSpeed:
      return param1 in fastestRuns ? { score: fastestRuns[param1]! } : undefined
    default:
      return undefined
  }
}

/** Victories come one after the other until the month is over. */
function tournamentScore(user_id: number, month: number, now: number): Score | undefined {
  const length = nextMonth(month) - month
  const all = Math.ceil(skillOf(user_id) ** 2 * monthlyWins)
  const early = fate(user_id, month)
  const score = Math.min(all, Math.floor(((now - month) / length) * all + early))
  return score > 0 ? { score, time: Math.floor(month + ((score - early) / all) * length) } : undefined
}

/** What somebody whom the server plays has reached by now. */
export function robotScore(one: Person, list: List, now: number): Score | undefined {
  const { type, ladder_type, param1, season } = list
  const { user_id } = one
  const skill = skillOf(user_id)
  switch (type) {
    case RLTLadder: {
      const ladders = careersOf(user_id, now).flatMap(each => each.ladders)
      const star = ladders.find(each => each.ladder_type === ladder_type && each.season_id === season)?.star
      return star ? { score: star * 100 } : undefined
    }
    case RLTOGExpelLandProgress: {
      const found = canTravel(one) && travel(user_id, skill, param1, now)
      return found ? { score: found.map, time: found.finished } : undefined
    }
    case RLTOGExpelMapSpeed: {
      const run =
        canTravel(one) && row('wsqz', 'OuterGodsExpelMapConf', 'MapId', param1) && bestRun(user_id, skill, param1, now)
      return run ? { score: run.seconds } : undefined
    }
    case RLTRPS1v1: {
      const total = 10 + (user_id % 90)
      const wins = Math.floor(total * (0.35 + skill * 0.3))
      return { score: wins, record: recordOf(wins, total) }
    }
    case RLTCompetition:
      return tournamentScore(user_id, season, now)
    default:
      return undefined
  }
}
