// The illustrated book: its lists, and single heroes, skins and cards.

import { FunctionId } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node, sprite } from '#engine'
import { BuildCardDetailWin } from '#features/collection/book/BuildCardDetailWin'
import buildcardDetailWin from '#features/collection/book/buildcardDetailWin.layout'
import { DynamicCardAnimateWin } from '#features/collection/book/DynamicCardAnimateWin'
import dynamicCardAnimateWin from '#features/collection/book/dynamicCardAnimateWin.layout'
import { MainWin } from '#features/collection/book/MainWin'
import mainWin from '#features/collection/book/mainWin.layout'
import { HeroAttributeComp } from '#features/collection/hero/HeroAttributeComp'
import { HeroDetailWin } from '#features/collection/hero/HeroDetailWin'
import heroDetailWin from '#features/collection/hero/heroDetailWin.layout'
import bookWin from '#features/collection/herobook/bookWin.layout'
import { NewGetWin } from '#features/collection/reward/NewGetWin'
import newGet from '#features/collection/reward/newGet.layout'
import { HeroAnimateWin } from '#features/collection/skin/HeroAnimateWin'
import { HeroSkinInfoView } from '#features/collection/skin/HeroSkinInfoView'
import heroAnimateWin from '#features/collection/skin/heroAnimateWin.layout'
import { BookSkinDetailInfoWin } from '#features/collection/skinbook/BookSkinDetailInfoWin'
import bookSkinDetailInfoWin from '#features/collection/skinbook/bookSkinDetailInfoWin.layout'
import { SkinBookWin } from '#features/collection/skinbook/SkinBookWin'
import skinBookWin from '#features/collection/skinbook/skinBookWin.layout'
import { gamedef } from '#schema/messages'
import { page } from '../../page'

/**
 * Puts the window over the night picture. It takes a finished window, so callers do their show and
 * tab changes on their own.
 */
function shown(window: Node): Node {
  const night = sprite('night', { picture: 'bg/window', w: 2000, h: 900 })
  return node('page', { w: 1600, h: 900 }, night, window)
}

/**
 * Categories 0 to 3 give the four pages from book to book_cards, with 1 for heroes, 2 for skins
 * and 3 for cards.
 */
function book(category: number): Node {
  const window = mainWin()
  window.need(MainWin).show(category)
  return shown(window)
}

/** One of the player's own, whose values he has refined. */
function hero(tab: number): Node {
  // Changes are keyed by the index of the value: index 0 goes up by one, index 2 goes down by one,
  // and index 1 is left out, so gain, loss and no change can be seen side by side.
  const refine = { stats: { 0: 1, 2: -1 }, total_times: 9 }
  const own = new gamedef.HeroCard({ hero_id: 13, strength: 7, intellect: 4, speed: 5, refine })
  // The hero must be among the player's own before show(13, tab), which is handed the id alone.
  UserDataMgr.heroData.addHeros([own], true)
  // This and the debug switch below change shared state, not the window. Both are set before the
  // window is built, so that it meets them from the start.
  UserDataMgr.instance.openFuncByType(FunctionId.ADVENTURE)
  GameCore.isDebug = true
  const window = heroDetailWin()
  // Tab 0 holds the values, 1 the skins, 2 the cards and 3 the collections, as the pages at the
  // end use them.
  window.need(HeroDetailWin).show(13, tab)
  return shown(window)
}

/** A skin that is sold and can be made. */
function skinOnOffer(): Node {
  // Tab 1 has to be the one opened, since the skin view is looked up in the finished page.
  const shownHero = hero(1)
  // Set after show, so it replaces the skin chosen on opening. In the skin ids used here the
  // hero's number stands in the middle: 10_013_002 belongs to hero 13, 10_052_001 to hero 52.
  shownHero.getDeep(HeroSkinInfoView)!.skinId = 10_013_002
  return shownHero
}

/** The values for adventures, with a result that waits for an answer. */
function refining(): Node {
  const shownHero = hero(0)
  // These are tabs inside the values view, apart from the window's own: tab 0 of the window, then
  // tab 1 within it. The waiting result comes from the refine data that hero() stores.
  shownHero.getDeep(HeroAttributeComp)!.tabGruop.selectTabByIndex(1)
  return shownHero
}

function card(): Node {
  // The same id has to be used here and in show, or the window would open on a card the player was
  // not given.
  UserDataMgr.buildCardData.addBuildcards([new gamedef.BuildCard({ card_id: 91024, count: 1 })], true)
  const window = buildcardDetailWin()
  window.need(BuildCardDetailWin).show(91024)
  return shown(window)
}

function cardMoves(): Node {
  const window = dynamicCardAnimateWin()
  // Needs no player data, so nothing is stored beforehand.
  window.need(DynamicCardAnimateWin).show(1024)
  return shown(window)
}

/** The last tab is that of a skill. */
function heroMoves(): Node {
  UserDataMgr.heroData.addHeros([new gamedef.HeroCard({ hero_id: 52, skin_id: 10_052_001 })], true)
  const window = heroAnimateWin()
  const view = window.need(HeroAnimateWin)
  view.show(52)
  // The tab is chosen after show(52), so the hero is set by the time his move is asked for.
  view.tabGroup.selectTabByIndex(3)
  return shown(window)
}

/** The card of the lesson on decks, which the player's deck lacks. */
function newCard(): Node {
  // A deck without cards: it exists, yet whatever card is revealed is lacking from it.
  UserDataMgr.deckData.addDeck(new gamedef.Deck({ id: 1, is_common: true }))
  const window = newGet()
  // Takes a list of rewards, even for a single one.
  window.need(NewGetWin).show([{ Id: 200129, Count: 1 }])
  return shown(window)
}

function skinBooks(): Node {
  const window = skinBookWin()
  window.need(SkinBookWin).show()
  return shown(window)
}

function skinOfBook(): Node {
  const window = bookSkinDetailInfoWin()
  window.need(BookSkinDetailInfoWin).show(1, 52)
  return shown(window)
}

/**
 * The books page is the one that opens its window without a show call; the layout stands as built.
 * Pages of the hero window share one builder and differ in the tab or in a step taken afterwards.
 */
export default [
  page('books', () => shown(bookWin())),
  page('skin_books', skinBooks),
  page('skin_of_book', skinOfBook),
  page('book', () => book(0)),
  page('book_heroes', () => book(1)),
  page('book_skins', () => book(2)),
  page('book_cards', () => book(3)),
  page('book_card', card),
  page('book_card_moves', cardMoves),
  page('hero', () => hero(0)),
  page('hero_refine', refining),
  page('hero_skins', () => hero(1)),
  page('hero_skin_on_offer', skinOnOffer),
  page('hero_cards', () => hero(2)),
  page('hero_collections', () => hero(3)),
  page('hero_moves', heroMoves),
  page('reveal_with_hint', newCard),
]
