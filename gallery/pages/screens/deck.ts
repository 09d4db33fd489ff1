// Where decks are chosen and changed.

import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node } from '#engine'
import { BuildWin } from '#features/collection/deck/BuildWin'
import buildWin from '#features/collection/deck/buildWin.layout'
import { EditBuildWin } from '#features/collection/deck/edit/EditBuildWin'
import editBuildWin from '#features/collection/deck/edit/editBuildWin.layout'
import { BuildRecommendWin } from '#features/collection/deck/recommended/BuildRecommendWin'
import buildRecommendWin from '#features/collection/deck/recommended/buildRecommendWin.layout'
import { gamedef } from '#schema/messages'
import { page } from '../../page'

/**
 * These seven are the cards of the edited deck, and they are spread into owned so that the player
 * has each card he plays.
 */
const cards = [1005, 1133, 1123, 1051, 1033, 1045, 1030]
const owned = [
  ...cards,
  ...[1130, 1023, 1031, 1018, 1013, 1032, 1050, 1022, 1012, 1001, 1044, 1016, 1008, 1053, 1048, 1025, 1054, 1015, 1007],
]

/** A player with some gods, cards and decks; answers the deck that he is changing. */
function prepare(): gamedef.Deck {
  // Fills the shared player data, which is why each page here calls prepare before its window is
  // shown.
  const { buildCardData, heroData, deckData } = UserDataMgr
  buildCardData.addBuildcards(
    owned.map(card_id => new gamedef.BuildCard({ card_id, count: 1 })),
    true,
  )
  // 13 has to be among them: it is the hero of deck 2 and the one the other windows are opened
  // for.
  const gods = [13, 2, 5, 16, 21, 24, 61, 62]
  heroData.addHeros(
    gods.map(hero_id => new gamedef.HeroCard({ hero_id })),
    true,
  )
  const deck = new gamedef.Deck({ id: 2, hero_id: 13, name: '雷霆万钧', cards })
  // The common deck takes indexes 8 to 15 of owned, the eight cards from 1023 to 1012, and shares
  // none with deck 2.
  deckData.addDecks([new gamedef.Deck({ id: 1, is_common: true, cards: owned.slice(8, 16) }), deck])
  return deck
}

function shown(window: Node): Node {
  return node('page', { w: 1600, h: 900 }, window)
}

export function deckEditor(): Node {
  const window = editBuildWin()
  // The argument is evaluated before show runs, so the data is filled by the time the window reads
  // it.
  window.need(EditBuildWin).show(prepare())
  return shown(window)
}

/**
 * 13 is the hero of deck 2; the call with 0 names no god from prepare.
 */
function decks(heroId: number): Node {
  prepare()
  const window = buildWin()
  window.need(BuildWin).show(heroId)
  return shown(window)
}

function recommended(): Node {
  prepare()
  const window = buildRecommendWin()
  window.need(BuildRecommendWin).show(13)
  return shown(window)
}

export default [
  page('deck', deckEditor),
  page('decks', () => decks(13)),
  page('decks_common', () => decks(0)),
  page('deck_recommended', recommended),
]
