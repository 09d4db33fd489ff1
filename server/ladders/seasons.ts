import type { LadderSeasonConfRow } from '#common/tables/rows'
import type { gamedef } from '#schema/messages'
import { isBetween } from '#server/dates'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'

/** The ladder seasons of this moment, one for each type. */
export const seasons = (now: number): LadderSeasonConfRow[] =>
  rows('mode', 'LadderSeasonConf').filter(each => isBetween(now, each.StartTime, each.EndTime))

/** The number of the season that runs on a ladder, or 0 between two of them. */
export const seasonOf = (ladder_type: number, now: number): number =>
  seasons(now).find(each => each.LadderType === ladder_type)?.SeasonId ?? 0

export const seasonRow = (ladder_type: number, season: number): LadderSeasonConfRow | undefined =>
  rows('mode', 'LadderSeasonConf').find(each => each.LadderType === ladder_type && each.SeasonId === season)

export const ladderIn = ({ state }: Player, ladder_type: number, season: number): gamedef.LadderData | undefined =>
  state.ladders.find(each => each.ladder_type === ladder_type && each.season_id === season)

/** The player's record of the running season. */
export const ladderOf = (player: Player, ladder_type = 0): gamedef.LadderData | undefined =>
  ladderIn(player, ladder_type, seasonOf(ladder_type, player.server.now))
