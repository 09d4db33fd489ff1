import { gamedef } from '#schema/messages'
import type { Feature } from '#server/Feature'

/** A newcomer's profile shows the god who has been with him longest, with the deck for all. */
export default {
  prepare({ state: { user, heroes, decks } }) {
    const hero = Object.values(heroes)[0]?.hero_id
    const build_cards = Object.values(decks).find(each => each.is_common)?.cards
    if (hero && build_cards) user.show_deck_data ??= new gamedef.ShowDeckData({ hero, build_cards: [...build_cards] })
  },
} satisfies Feature
