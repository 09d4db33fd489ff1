/*
 * Puts together what one player is shown of somebody's profile. details() first takes the
 * collections from collectionOf and reduces them to counts by quality, then adds the rest: storyOf
 * copies it from the state of a real player, while resident makes it up for a person whom the
 * server plays. What decides between the two is whether asking.server.player finds the id. Nothing
 * here changes a player's state.
 */
import { gameconf, gamedef, type Init } from '#schema/messages'
import { modeOf } from '#server/contests/modes'
import type { Player } from '#server/Player'
import { battlesWith } from '#server/people/encounters'
import type { Person } from '#server/people/people'
import { deckOf, fate, favourites } from '#server/people/residents/Career'
import { recordsOf } from '#server/people/residents/pastBattles'
import { cardsPerLevel, careersOf, titlesOf } from '#server/people/robots'
import { row, rows } from '#server/tables'
import { countResult } from './records'

const { HSQTOriginal } = gameconf.HeroSkinQualityType

/**
 * Key 0 holds the size of the whole list, so a value of 0 or undefined counts in the total only.
 * Qualities 1, 2, 2 and undefined give { 0: 4, 1: 1, 2: 2 }.
 */
function countBy<T>(all: readonly T[], key: (one: T) => number | undefined): Record<number, number> {
  const counts: Record<number, number> = { 0: all.length }
  for (const one of all) {
    const value = key(one)
    if (value) counts[value] = (counts[value] ?? 0) + 1
  }
  return counts
}

/**
 * The least that a table row needs for part() to filter it.
 */
interface Collectable {
  Id: number
  HideInBook?: boolean
}

/** What somebody has collected. Whom the server plays has a part of all that players can collect, more with each level. */
export function collectionOf(asking: Player, { user_id, level }: Person) {
  // Stays undefined for whoever is no player of this server, and that makes part() below go by
  // level instead of by ownership.
  const state = asking.server.player(user_id)?.state
  // A player has the rows whose Id is a key in his state, hidden ones included. Anybody else has
  // the first level * eachLevel rows that the book shows: level 15 makes 15 heroes and 7 skins, as
  // slice cuts 7.5 down. Beyond the end of the table slice just returns all there is.
  const part = <T extends Collectable>(all: readonly T[], owned: object | undefined, eachLevel: number) =>
    owned ? all.filter(({ Id }) => Id in owned) : all.filter(each => !each.HideInBook).slice(0, level * eachLevel)
  const skins = rows('hero_skin', 'HeroSkinConf')
  return {
    heroes: part(rows('heroes', 'HeroCardConf'), state?.heroes, 1),
    // A god's own look comes with him.
    skins: part(state ? skins : skins.filter(each => each.Quality !== HSQTOriginal), state?.skins, 0.5),
    cards: part(rows('cards', 'BuildCardConf'), state?.buildCards, cardsPerLevel),
  }
}

type Details = Init<gamedef.UserDetailInfoForClient>

/** A profile without the collections. */
function storyOf({ state }: Player): Details {
  const { win_count, lose_count, arena_type } = state.arena?.base_data ?? {}
  return {
    // Age and money are nobody else's business.
    info: { ...state.user, age: 0, currency: {}, pay_record: null },
    // With which decks somebody will fight his next opponent learns in the battle.
    ladder_datas: state.ladders.map(each => ({ ...each, used_decks: [] })),
    game_result_data: state.results,
    game_records: state.records,
    titles: Object.values(state.titles),
    arena_info: [{ win_count, lose_count, arena_type }],
  }
}

/** Some way through the level. */
function expOf({ user_id, level }: Person): number {
  // A level without a row has a total of 0. Above the highest level the difference would thus be
  // negative, and Math.max keeps the experience at that level's own total.
  const total = (of: number) => row('user', 'LevelConf', 'Level', of)?.TotalExp ?? 0
  return total(level) + Math.floor(fate(user_id, 31) * Math.max(0, total(level + 1) - total(level)))
}

/** The same of somebody whom the server plays. */
function resident(asking: Player, one: Person): Details {
  const { now } = asking.server
  const { user_id } = one
  const seasons = careersOf(user_id, now)
  const rule_record: Record<number, gamedef.GameResultData.RuleRecord> = {}
  for (const [rule, { win_count, lose_count, total_count }] of seasons.flatMap(each => Object.entries(each.results))) {
    // Several seasons can hold results under the same rule, so they are added up in a fresh
    // record, which leaves the season's own numbers as they are.
    const sum = (rule_record[Number(rule)] ??= new gamedef.GameResultData.RuleRecord())
    sum.win_count += win_count
    sum.lose_count += lose_count
    sum.total_count += total_count
  }
  const together = battlesWith(asking, user_id)
  // Battles with the asking player come on top of the seasons. A mode that modeOf doesn't know is
  // counted under rule 0.
  for (const { mode_id, result } of together) countResult(rule_record, modeOf(mode_id)?.RuleType ?? 0, result)
  // Both sources are merged by end time, the oldest first, the order in which a real player's
  // records are appended too.
  const game_records = [...recordsOf(user_id, now), ...together].sort((a, b) => a.game_end_time - b.game_end_time)
  const [hero = 0] = favourites(user_id)
  return {
    info: { ...one, exp: expOf(one), show_deck_data: { hero, build_cards: deckOf(user_id, hero) } },
    ladder_datas: seasons.flatMap(each => each.ladders),
    game_result_data: { rule_record },
    game_records,
    titles: titlesOf(one, now),
    arena_info: [{ win_count: user_id % 10, lose_count: 3, arena_type: gameconf.GameArenaType.GAT1v1 }],
  }
}

/** Everything that a profile tells of somebody. */
export function details(asking: Player, found: Person): Details {
  // The id of the person found decides, not the asking player's, so players who look at themselves
  // get the same view as others do.
  const { heroes, skins, cards } = collectionOf(asking, found)
  const player = asking.server.player(found.user_id)
  return {
    ...(player ? storyOf(player) : resident(asking, found)),
    hero_collection: countBy(heroes, each => (each.Rarity === gameconf.HeroRarityType.HRTSuperRare ? 2 : 1)),
    skin_collection: countBy(skins, each => each.Quality),
    build_card_collection: countBy(cards, each => each.Quality),
    vip_level: found.vip_level,
    is_vip_active: found.is_vip_active,
  }
}
