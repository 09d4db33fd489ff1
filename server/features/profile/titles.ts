/*
 * Gives out the titles that a player's own state can prove. A table pairs each title with a check,
 * and one function serves both as preparation and as tick, so it runs again and again and has to
 * pass over what the player already has. What is newly earned goes to the player as items through
 * the inventory.
 */
import { gameconf } from '#schema/messages'
import type { Feature } from '#server/Feature'
import { grantingItem } from '#server/features/collection/grants'
import { lastGuide } from '#server/features/guide'
import { stock } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { feats, titles } from '#server/people/robots'

const tournamentWins = 5

/** What earns a title. Others come with VIP levels. */
const deeds: readonly [title: number, isDone: (player: Player) => boolean][] = [
  [titles.newcomer, ({ state }) => state.user.guide_step >= lastGuide()],
  [
    titles.winner,
    ({ state }) =>
      Object.values(state.results.rule_record).reduce((sum, each) => sum + each.win_count, 0) >= feats.wins,
  ],
  [titles.builder, ({ state }) => Object.keys(state.buildCards).length >= feats.cards],
  [titles.pioneer, ({ state }) => Object.values(state.maps).some(each => each.finish_info)],
  [titles.wits, ({ state }) => (state.competition?.win_count ?? 0) >= tournamentWins],
  [titles.peak, ({ state }) => state.ladders.some(each => each.rank >= feats.rank)],
]

function honour(player: Player): void {
  // The title already held is ruled out first, so a check runs only while its title is missing.
  const earned = deeds.filter(([title, isDone]) => !player.state.titles[title] && isDone(player))
  // A title that no item grants drops out here, and is tried again at the next run.
  const items = earned.flatMap(([title]) => grantingItem(gameconf.ItemType.ITTitle, title) ?? [])
  const packs = items.map(Id => ({ Id, Count: 1 }))
  if (packs.length) stock(player, packs)
}

/** Titles for what players have reached. */
export default { prepare: honour, tickFor: honour } satisfies Feature
