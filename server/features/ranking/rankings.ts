import { cmsg, gameconf, gamedef } from '#schema/messages'
import { nextMonth, secondsOf, thisMonth } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import type { GameServer } from '#server/GameServer'
import { seasonOf, seasonRow } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { shown } from '#server/people/people'
import { bestParty, bestRun } from '#server/people/residents/travels'
import { careersOf, robot, skillOf, townspeople } from '#server/people/robots'
import { perServer } from '#server/perServer'
import { row } from '#server/tables'
import { type List, ownScore, robotScore, type Score } from './scores'

const { RLTLadder, RLTOGExpelLandProgress, RLTOGExpelMapSpeed, RLTCompetition } = gameconf.RankingListType
const refreshSeconds = 300
const maxPlaces = 100
/** Entries of one answer. */
const pageLength = 50

interface Place {
  user_id: number
  score: Score
}

interface Kept {
  until: number
  /** Everybody who is ranked, the best first. */
  places: readonly Place[]
  /** What is shown of the first ones. */
  entries: readonly gamedef.UserRankData[]
}

const keptOf = perServer(() => new Map<string, Kept>())

/** The list that is meant, if there is one, without what makes no other list of its kind. */
function listOf(now: number, type: gameconf.RankingListType, ladder_type: number, param1: number): List | undefined {
  if (type === RLTLadder) return { type, ladder_type, param1: 0, season: seasonOf(ladder_type, now) }
  const list = { type, ladder_type: 0, param1, season: type === RLTCompetition ? thisMonth(now) : 0 }
  if (type === RLTOGExpelLandProgress) return row('wsqz', 'OuterGodsExpelLandConf', 'LandId', param1) && list
  if (type === RLTOGExpelMapSpeed) return row('wsqz', 'OuterGodsExpelMapConf', 'MapId', param1) && list
  return { ...list, param1: 0 }
}

/** When nobody moves in the list any more. */
function endOf({ type, ladder_type, season }: List): number {
  if (type === RLTCompetition) return nextMonth(season)
  const ladder = seasonRow(ladder_type, season)
  return ladder ? secondsOf(ladder.EndTime) + 1 : Number.POSITIVE_INFINITY
}

/** However many ask, a list is made once until its time is over. The last victories of a season are in its last one. */
function ranking(server: GameServer, list: List): Kept {
  const key = [list.type, list.ladder_type, list.param1, list.season].join()
  const kept = keptOf(server)
  let found = kept.get(key)
  if (!found || found.until <= server.now || found.until > server.now + refreshSeconds) {
    const end = endOf(list)
    const until = Math.min(server.now + refreshSeconds, end > server.now ? end : Number.POSITIVE_INFINITY)
    kept.set(key, (found = { until, ...make(server, list) }))
  }
  return found
}

function entryOf(server: GameServer, user_id: number, { score, time, record }: Score, rank: number) {
  const player = server.player(user_id)
  const one = player ? shown(player) : robot(user_id, server.now)
  return (
    one &&
    new gamedef.UserRankData({
      ...one,
      rank,
      avatar: one.avatar_data,
      score,
      update_time: time,
      rps1v1_record: record,
    })
  )
}

/** Below 0 when the first one stands higher. Who came as far before somebody else does, too, or else who is here longer. */
const compare = ({ type }: List) => {
  const order = type === RLTOGExpelMapSpeed ? 1 : -1
  return ({ score: a, user_id: first }: Place, { score: b, user_id: second }: Place) =>
    order * (a.score - b.score) || (a.time || b.time || 0) - (b.time || a.time || 0) || first - second
}

function make(server: GameServer, list: List): Pick<Kept, 'places' | 'entries'> {
  const people = [...server.store.accounts].flatMap(({ user_id }) => {
    const player = server.player(user_id)
    const score = player && server.guard(`the score of ${user_id}`, () => ownScore(player, list))
    return score ? [{ user_id, score }] : []
  })
  const others = townspeople().flatMap(one => {
    const score = robotScore(one, list, server.now)
    return score ? [{ user_id: one.user_id, score }] : []
  })
  const places = [...people, ...others].sort(compare(list))
  return {
    places,
    entries: places
      .slice(0, maxPlaces)
      .flatMap(({ user_id, score }, i) => entryOf(server, user_id, score, i + 1) ?? []),
  }
}

/** Somebody's place, if he has one. Players see what they have just reached, however old the list is. */
function placeOf(server: GameServer, user_id: number, list: List): gamedef.UserRankData | undefined {
  const { places } = ranking(server, list)
  const player = server.player(user_id)
  if (!player) {
    // Who has cancelled his account stays in the lists until they are made anew.
    if (!robot(user_id, server.now)) return undefined
    const at = places.findIndex(each => each.user_id === user_id)
    return places[at] && entryOf(server, user_id, places[at].score, at + 1)
  }
  const score = ownScore(player, list)
  if (!score) return undefined
  const order = compare(list)
  const better = places.filter(each => each.user_id !== user_id && order(each, { user_id, score }) < 0)
  return entryOf(server, user_id, score, better.length + 1)
}

/** The player's place on a ladder in a season, also when that is over; 0 without a star. */
export const placeOnLadder = (
  { server, id }: Player,
  ladder_type: number,
  season = seasonOf(ladder_type, server.now),
): number => placeOf(server, id, { type: RLTLadder, ladder_type, param1: 0, season })?.rank ?? 0

/** The player's place in a month of the tournament; 0 without a victory. */
export const placeInTournament = ({ server, id }: Player, month: number): number =>
  placeOf(server, id, { type: RLTCompetition, ladder_type: 0, param1: 0, season: month })?.rank ?? 0

function list(player: Player, { ranking_list_type, ladder_type, param1 }: cmsg.CReqRankList) {
  const asked = listOf(player.server.now, ranking_list_type, ladder_type, param1)
  if (!asked) return errors.badRequest
  const { entries, until } = ranking(player.server, asked)
  const page = (from: number) => ({
    ranking_list_type,
    ladder_type,
    param1,
    rank_datas: entries.slice(from, from + pageLength),
    is_finish: from + pageLength >= entries.length,
    next_update_time: until,
    season_id: asked.season,
  })
  let from = 0
  for (; !page(from).is_finish; from += pageLength) player.show(cmsg.CRespRankList, page(from))
  return page(from)
}

/** The run of a map that was somebody's best. */
function bestFinish({ server }: Player, { user_id, map_id }: cmsg.CReqUserOGExpelMapBestFinishInfo) {
  const player = server.player(user_id)
  if (player) return { user_id, map_id, info: player.state.maps[map_id]?.finish_info?.best_info }
  const run = robot(user_id, server.now) && bestRun(user_id, skillOf(user_id), map_id, server.now)
  return { user_id, map_id, info: run ? bestParty(user_id, map_id, run.time) : undefined }
}

/** Who is best at what. */
export default {
  // A whole season takes a moment to live through, for which nobody should wait.
  start({ now }) {
    for (const { user_id } of townspeople()) careersOf(user_id, now)
  },
  noticesFirst: ['CReqRankList'],
  limits: { CReqRankList: { atOnce: 20, seconds: 1 } },
  requests: {
    CReqRankList: list,
    CReqUserRank(player, { user_id, ranking_type, ladder_type, param1 }) {
      const asked = listOf(player.server.now, ranking_type, ladder_type, param1)
      if (!asked) return errors.badRequest
      // Whoever is not ranked has no data, which is no error.
      const data = placeOf(player.server, user_id, asked)
      return { user_id, ranking_type, ladder_type, param1, data, season_id: asked.season }
    },
    CReqUserOGExpelMapBestFinishInfo: bestFinish,
  },
} satisfies Feature
