/*
 * Ranks real players and the robots that the server plays in common lists, and answers requests
 * for a whole list or for one person's place. Both requests and the exported ladder place go
 * through the same function, which scores everybody for the wanted list, leaves out those without
 * a score, sorts the rest and numbers them. Nothing is kept between calls, so each one works
 * through all accounts and robots again.
 */
import { gameconf, gamedef } from '#schema/messages'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { Player } from '../Player'
import { type Person, person, personOf } from '../people'
import { starsOf } from '../ranks'
import { robots } from '../robots'
import { ladderOf, seasons } from '../seasons'
import { rows } from '../tables'

const { RLTLadder, RLTOGExpelLandProgress, RLTOGExpelMapSpeed, RLTRPS1v1, RLTCompetition } = gameconf.RankingListType
/** Lists are made anew at this interval, in seconds. */
const FRESH = 300
const LISTED = 100

interface List {
  type: gameconf.RankingListType
  ladder_type: number
  /** A land, a map or a tournament. */
  param1: number
}

type Score = Pick<gamedef.UserRankData, 'score'> & { record?: gamedef.UserRankData.Record }

const recordOf = (win_count: number, total_count: number) => new gamedef.UserRankData.Record({ win_count, total_count })

/** What a player of flesh and blood has reached, or nothing. */
function ownScore(player: Player, { type, ladder_type }: List): Score | undefined {
  const { results, competition } = player.state
  if (type === RLTLadder) {
    const star = ladderOf(player, ladder_type)?.star
    return star ? { score: star * 100 } : undefined
  }
  if (type === RLTRPS1v1) {
    const rps = results.rule_record[gameconf.GameRuleType.GRTRPS1v1]
    // A record with no victories still gives a score of 0 and so a place; only a missing record
    // leaves the player out.
    return rps && { score: rps.win_count, record: recordOf(rps.win_count, rps.total_count) }
  }
  if (type === RLTCompetition) return competition?.win_count ? { score: competition.win_count } : undefined
  return undefined
}

/** What somebody whom the server plays has reached. */
function robotScore(
  { ladder_info, level, win, user_id }: Person,
  { type, ladder_type, param1 }: List,
): Score | undefined {
  switch (type) {
    case RLTLadder: {
      const rank = ladder_info.find(each => each.ladder_type === ladder_type)?.rank
      // The added star keeps a rank for which starsOf gives 0 in the list, with a score of 100.
      return rank ? { score: (starsOf(rank) + 1) * 100 } : undefined
    }
    case RLTOGExpelLandProgress: {
      const maps = rows('wsqz', 'OuterGodsExpelMapConf').filter(each => each.LandId === param1)
      // Every 12 levels lead one map further, up to the land's last: level 30 gives 3 and so the
      // map at index 2. A land without maps gives index -1, hence no map and no score.
      const map = maps[Math.min(maps.length, Math.ceil(level / 12)) - 1]
      return map && { score: map.MapId }
    }
    case RLTOGExpelMapSpeed:
      // Worked out from the ids alone, so it is the same at every call, from 600 to 2999. For user
      // 100 on map 2 it is 600 + 3722 % 2400 = 1922.
      return { score: 600 + ((user_id * 37 + param1 * 11) % 2400) }
    case RLTRPS1v1:
      return { score: win, record: recordOf(win, win * 2) }
    default:
      return { score: Math.floor(win / 10) }
  }
}

function ranking(asking: Player, list: List): gamedef.UserRankData[] {
  const { server } = asking
  const people = [...server.store.accounts].flatMap(({ user_id }) => {
    const player = server.player(user_id)
    const score = player && ownScore(player, list)
    return score ? [{ one: personOf(player), score }] : []
  })
  const others = robots().flatMap(one => {
    const score = robotScore(one, list)
    return score ? [{ one: person(asking, one.user_id)!, score }] : []
  })
  const isFastest = list.type === RLTOGExpelMapSpeed
  // The sort is stable, so at equal scores real players stay ahead of robots. Ranks come from the
  // position: scores of 300, 200 and 200 get 1, 2 and 3.
  return [...people, ...others]
    .sort((a, b) => (isFastest ? a.score.score - b.score.score : b.score.score - a.score.score))
    .map(
      ({ one, score }, i) =>
        new gamedef.UserRankData({
          ...one,
          rank: i + 1,
          avatar: one.avatar_data,
          score: score.score,
          update_time: server.now - FRESH,
          rps1v1_record: score.record,
        }),
    )
}

/** The player's place among all who play the ladder alone, or 0. */
export const placeOnLadder = (player: Player) =>
  1 +
  ranking(player, { type: RLTLadder, ladder_type: gameconf.LadderType.LT1V1, param1: 0 }).findIndex(
    each => each.user_id === player.id,
  )

const seasonOf = ({ server }: Player, ladder_type: number) =>
  seasons(server.now).find(each => each.LadderType === ladder_type)?.SeasonId

/** Who is best at what. */
export default {
  requests: {
    CReqRankList(player, { ranking_list_type, ladder_type, param1 }) {
      // Without this check an unknown type would reach the default case of robotScore and return
      // robots ranked by a tenth of their victories.
      if (!(ranking_list_type in gameconf.RankingListType)) return errors.badRequest
      return {
        ranking_list_type,
        ladder_type,
        param1,
        rank_datas: ranking(player, { type: ranking_list_type, ladder_type, param1 }).slice(0, LISTED),
        is_finish: true,
        next_update_time: player.server.now + FRESH,
        season_id: seasonOf(player, ladder_type),
      }
    },
    // Searches the whole list before any cut to LISTED, so somebody in place 250 is found too.
    CReqUserRank(player, { user_id, ranking_type, ladder_type, param1 }) {
      // Whoever is not ranked has no data, which is no error.
      const data = ranking(player, { type: ranking_type, ladder_type, param1 }).find(each => each.user_id === user_id)
      return { user_id, ranking_type, ladder_type, param1, data, season_id: seasonOf(player, ladder_type) }
    },
  },
} satisfies Feature
