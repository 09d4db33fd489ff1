import { daySeconds } from '#common/time/seconds'
import { gameconf, gamedef } from '#schema/messages'
import type { Player } from '#server/accounts/Player'
import { ladderOf } from '#server/contests/seasons'
import { today } from '#server/dates'
import type { Person } from '#server/people/people'
import { bestRun, travel } from '#server/people/residents/travels'
import { careersOf, skillOf, townspeople } from '#server/people/robots'
import { row, rows } from '#server/tables'

const { RLTLadder, RLTOGExpelLandProgress, RLTOGExpelMapSpeed, RLTRPS1v1, RLTCompetition } = gameconf.RankingListType

export interface List {
  type: gameconf.RankingListType
  ladder_type: number
  /** A land, a map or a tournament. */
  param1: number
}

export interface Score {
  score: number
  /** When a land was finished, or the last battle of a tournament won. */
  time?: number
  record?: gamedef.UserRankData.Record
}

/** Within so many seconds everybody whom the server plays has won a battle of the tournament. */
const lastDays = 3 * daySeconds

const recordOf = (win_count: number, total_count: number) => new gamedef.UserRankData.Record({ win_count, total_count })

/** What a player of flesh and blood has reached, or nothing. */
export function ownScore(player: Player, { type, ladder_type, param1 }: List): Score | undefined {
  const { results, competition, competitionWonAt, maps, fastestRuns } = player.state
  switch (type) {
    case RLTLadder: {
      const star = ladderOf(player, ladder_type)?.star
      return star ? { score: star * 100 } : undefined
    }
    case RLTRPS1v1: {
      const rps = results.rule_record[gameconf.GameRuleType.GRTRPS1v1]
      return rps && { score: rps.win_count, record: recordOf(rps.win_count, rps.total_count) }
    }
    case RLTCompetition:
      return competition?.win_count ? { score: competition.win_count, time: competitionWonAt } : undefined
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

/** The place that the player had on a ladder when its season ended, or 0: nobody moves there any more. */
export function lastPlace({ id, server }: Player, { ladder_type, season_id, star }: gamedef.LadderData): number {
  if (!star) return 0
  const others = [
    ...[...server.store.accounts].filter(each => each.user_id !== id).map(({ state }) => state.ladders),
    ...townspeople().map(({ user_id }) => careersOf(user_id, server.now).flatMap(each => each.ladders)),
  ]
  const isBetter = (each: gamedef.LadderData) =>
    each.ladder_type === ladder_type && each.season_id === season_id && each.star > star
  return 1 + others.filter(ladders => ladders.some(isBetter)).length
}

/** What somebody whom the server plays has reached by now. */
export function robotScore({ user_id }: Person, { type, ladder_type, param1 }: List, now: number): Score | undefined {
  const skill = skillOf(user_id)
  switch (type) {
    case RLTLadder: {
      const season = careersOf(user_id, now).at(-1)
      const star = season?.ladders.find(each => each.ladder_type === ladder_type)?.star
      return star ? { score: star * 100 } : undefined
    }
    case RLTOGExpelLandProgress: {
      const found = travel(user_id, skill, param1, now)
      return found && { score: found.map, time: found.finished }
    }
    case RLTOGExpelMapSpeed: {
      const run = row('wsqz', 'OuterGodsExpelMapConf', 'MapId', param1) && bestRun(user_id, skill, param1, now)
      return run && { score: run.seconds }
    }
    case RLTRPS1v1: {
      const total = 10 + (user_id % 90)
      const wins = Math.floor(total * (0.35 + skill * 0.3))
      return { score: wins, record: recordOf(wins, total) }
    }
    case RLTCompetition:
      return { score: Math.floor(skill * 24), time: today(now) - ((user_id * 7919) % lastDays) }
    default:
      return undefined
  }
}
