import type { LadderSeasonConfRow } from '#common/tables/rows'
import type { gamedef } from '#schema/messages'
import type { Player } from '#server/accounts/Player'
import { isBetween } from '#server/dates'
import { rows } from '#server/tables'

/** The ladder seasons of this moment, one for each type. */
export const seasons = (now: number): LadderSeasonConfRow[] =>
  rows('mode', 'LadderSeasonConf').filter(each => isBetween(now, each.StartTime, each.EndTime))

/** The player's record of the running season. */
export function ladderOf({ state, server }: Player, ladder_type = 0): gamedef.LadderData | undefined {
  const season = seasons(server.now).find(each => each.LadderType === ladder_type)
  return state.ladders.find(each => each.ladder_type === ladder_type && each.season_id === season?.SeasonId)
}
