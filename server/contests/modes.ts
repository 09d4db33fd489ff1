/*
 * Decides whether a player may enter a mode and answers with an error code, where 0 means yes.
 * Matchmaking first wants a mode that is matched, then applies the common checks of level, opening
 * times and heroes, and last the demands of ladder, arena or competition. The first check that
 * fails ends the chain, so the order settles which error is returned. The lists of owned and lent
 * heroes also serve the choice of heroes for a battle.
 */
import type { ModeConfRow } from '#common/tables/rows'
import { gameconf, gamedef } from '#schema/messages'
import { playable } from '#server/battle/playable'
import { isBetween, isFromTo, isWithinHours } from '#server/dates'
import { errors } from '#server/errors'
import { firstItemOfType } from '#server/inventory/bag'
import { ladderOf, seasons } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'

export const modeOf = (id: number): ModeConfRow | undefined => row('mode', 'ModeConf', 'ModeId', id)

/** With the token a player may take heroes that are not owned. */
export function hasGodsToken({ state, server }: Player): boolean {
  const token = state.items[firstItemOfType(gameconf.ItemType.ITGodsToken)?.Id ?? 0]
  // No expire_time means that the token lasts for good; at the very second of expiry it no longer
  // counts.
  return !!token && (!token.expire_time || token.expire_time > server.now)
}

/** Those whom the token brings. */
export const lentHeroes = (player: Player): number[] =>
  hasGodsToken(player)
    ? playable()
        .filter(each => each.GodsTokenFree)
        .map(each => each.Id)
    : []

export const ownedHeroes = ({ state, server }: Player): number[] =>
  Object.values(state.heroes)
    .filter(each => !each.expire_time || each.expire_time > server.now)
    .map(each => each.hero_id)

function isClosed(mode: ModeConfRow, now: number): boolean {
  const { OpenTime, CloseTime, DurationStart, DurationEnd } = mode
  // Daily hours apply only if both ends are set, and the end times themselves are already off
  // hours.
  const isOffHours = !!DurationStart && !!DurationEnd && !isWithinHours(now, DurationStart, DurationEnd)
  return !isBetween(now, OpenTime, CloseTime) || isOffHours
}

function lacksHeroes(player: Player, { HeroCountReq = 0, HeroFroceCountReq = [] }: ModeConfRow): boolean {
  if (hasGodsToken(player)) return false
  const forces = ownedHeroes(player).map(id => row('heroes', 'HeroCardConf', 'Id', id)?.Force)
  // Each listed force needs its own count: with { Force: 2, Count: 3 }, two owned heroes of force
  // 2 are too few, however many others there are.
  const isShort = HeroFroceCountReq.some(({ Force, Count }) => forces.filter(each => each === Force).length < Count)
  // The plain total matters only where no forces are listed.
  return isShort || (!HeroFroceCountReq.length && forces.length < HeroCountReq)
}

/** Why the player may not play the mode, whether matched or in a room, or 0. */
export function modeRefusal(player: Player, mode: ModeConfRow): number {
  if ((mode.LevelReq ?? 0) > player.state.user.level) return errors.levelTooLow
  if (isClosed(mode, player.server.now)) return errors.modeClosed
  return lacksHeroes(player, mode) ? errors.notEnoughHeroes : 0
}

/** Rooms have modes of their own, and some need no opponents: a map or a lesson begins them. */
const isMatched = ({ IsAllowCreateTable, MinPlayerCount }: ModeConfRow) => !IsAllowCreateTable && MinPlayerCount > 1

/** Why the player may not look for opponents in the mode, or 0. */
export function matchRefusal(player: Player, mode: ModeConfRow): number {
  const { state, server } = player
  if (!isMatched(mode)) return errors.badRequest
  const error = modeRefusal(player, mode)
  if (error) return error
  if (mode.LadderType) {
    const ladder = ladderOf(player, mode.LadderType)
    // A record of the player is not enough: a season of this ladder type must also be running.
    if (!ladder || !seasons(server.now).some(each => each.LadderType === mode.LadderType)) return errors.modeClosed
    const needed = row('mode', 'LadderScoreConf', 'Rank', ladder.rank)?.NeedDeckCount ?? []
    // A rank without an entry for this ladder type needs no decks.
    const count = needed.find(each => each.LadderType === mode.LadderType)?.Count ?? 0
    if (ladder.used_decks.length < count) return errors.notEnoughDecks
  }
  if (mode.ArenaType) {
    const hours = row('mode', 'ArenaConf', 'ArenaType', mode.ArenaType)?.ForbidPlayGameTimeSection ?? []
    // These sections forbid play, unlike those of a competition, which allow it.
    if (hours.some(({ Start, End }) => isWithinHours(server.now, Start, End))) return errors.modeClosed
    if (state.arena?.base_data?.status !== gamedef.ArenaStatus.ARENA_STATUS_CHALLENGE) return errors.notEnoughDecks
  }
  return mode.ModeGameType === gameconf.ModeGameType.MGTCompetition ? competitionRefusal(player, mode) : 0
}

function competitionRefusal({ state, server }: Player, { ModeId }: ModeConfRow): number {
  const conf = rows('mode', 'CompetitionConf').find(each => each.ModeId === ModeId)
  const own = state.competition
  // The player's entry must belong to the very competition that uses this mode.
  if (!conf || own?.id !== conf.Id) return errors.modeClosed
  const hours = conf.PlayTimeSection ?? []
  const isPlayed = isBetween(server.now, conf.PlayStartTime, conf.PlayEndTime)
  // Now must lie in the whole period and in one of the daily sections, ends included; without
  // sections the mode stays closed.
  if (!isPlayed || !hours.some(({ Start, End }) => isFromTo(server.now, Start, End))) return errors.modeClosed
  if (!own.battle_ticket) return errors.noBattleTicket
  return own.used_decks.length < (conf.DeckCount ?? 0) ? errors.notEnoughDecks : 0
}
