/*
 * Visits what the player owns: decks, bag, and the book of heroes, skins and cards. Five helpers
 * lead from the lobby to a starting window, and the stops tap on from there, with the last wait
 * proving that the wanted window is open. Most visits use what a fresh account has; where more is
 * needed, the server grants items or raises the account before the window is opened.
 */
import { FunctionId } from '#common/GameEnum'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { grow, lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

async function decks(player: Player): Promise<void> {
  await lobby(player)
  // The button's path is built from the enum, so it follows when the number of the function
  // changes.
  await player.tap(`function${FunctionId.READINESS}`)
  await player.sees('buildWin')
  await painted(player)
}

async function deckEditor(player: Player): Promise<void> {
  await decks(player)
  await player.tap('buildWin/edit')
  await player.sees('editBuildWin')
  await painted(player)
}

/**
 * Grants 12 of an item only when a game is handed over; without one the bag is shown as it is and
 * the item number has no effect.
 */
async function bag(player: Player, game?: RunningGame, item = 700004): Promise<void> {
  await lobby(player)
  if (game) {
    game.server.console(`grant ${item} 12`)
    // The window of received items lies over the lobby and has to be closed before the bag button
    // can be tapped.
    await player.tap('getItem/ok')
  }
  await player.tap(`function${FunctionId.BAG}`)
  await player.sees('bagWin')
  await painted(player)
}

async function book(player: Player, entry?: string): Promise<void> {
  await lobby(player)
  await player.tap(`function${FunctionId.PERFECT_CODEX}`)
  await player.sees('mainWin')
  // Without an entry the main page of the book stays open; 'gods' taps mainWin/gods.
  if (entry) await player.tap(`mainWin/${entry}`)
  await painted(player)
}

/**
 * Goes to hero_2 in the list of heroes. Without a tab the page stays as it opened; 1 taps
 * heroDetailWin/tab_1, where the skins are.
 */
async function heroDetail(player: Player, tab?: number): Promise<void> {
  await book(player, 'gods')
  await player.tap('list/content/hero_2')
  await player.sees('heroDetailWin')
  if (tab) await player.tap(`heroDetailWin/tab_${tab}`)
  await painted(player)
}

/** Cards, heroes and what else the player owns. */
export const collectionStops: Stop[] = [
  { name: 'decks', visit: decks },
  { name: 'decks_phone', phone: true, visit: decks },
  {
    name: 'deck_hero',
    async visit(player) {
      await decks(player)
      await player.tap('hero_2')
      await painted(player)
    },
  },
  {
    name: 'deck_rename',
    async visit(player) {
      await decks(player)
      // A hero is chosen first, because the name belongs to a deck of that hero.
      await player.tap('hero_2')
      await player.tap('buildWin/rename')
      await player.sees('deckModifyNameWin')
      await painted(player)
    },
  },
  {
    name: 'deck_recommended',
    async visit(player) {
      await decks(player)
      await player.tap('hero_2')
      await player.tap('buildWin/recommend')
      await player.sees('buildRecommendWin')
      await painted(player)
    },
  },
  {
    name: 'hero_info',
    async visit(player) {
      await decks(player)
      await player.tap('hero_2')
      await player.tap('heroLine/head')
      await player.sees('heroInfo')
      await painted(player)
    },
  },
  {
    name: 'card_missing',
    async visit(player) {
      await decks(player)
      await player.tap('hero_2')
      await player.tap('buildWin/recommend')
      // Picks a card of the recommended deck that the player does not own. Its window is
      // recognised by another part than in card_info, which waits for cardInfo/action.
      await player.tap('buildRecommendWin/notOwned')
      await player.sees('cardInfo/other')
      await painted(player)
    },
  },
  { name: 'deck_editor', visit: deckEditor },
  { name: 'deck_editor_phone', phone: true, visit: deckEditor },
  {
    name: 'card_info',
    async visit(player) {
      await deckEditor(player)
      await player.tap('cards/content/buildcardview')
      await player.sees('cardInfo/action')
      await painted(player)
    },
  },
  { name: 'bag', visit: player => bag(player) },
  { name: 'bag_phone', phone: true, visit: player => bag(player) },
  {
    name: 'item_use',
    async visit(player, game) {
      // The default item 700004 is granted here, so the path in the next tap has to carry the same
      // number.
      await bag(player, game)
      await player.tap('bagWin/item_700004')
      await player.tap('itemInfo/use')
      await player.sees('itemUseWin')
      await painted(player)
    },
  },
  {
    name: 'item_sell',
    async visit(player, game) {
      // Selling needs another item than using, 700002, again with the number repeated in the path.
      // Both ways end in itemUseWin.
      await bag(player, game, 700002)
      await player.tap('bagWin/item_700002')
      await player.tap('itemInfo/sell')
      await player.sees('itemUseWin')
      await painted(player)
    },
  },
  {
    name: 'rename',
    async visit(player) {
      await bag(player)
      // Opened by its key on top of the bag, with no item tapped for it.
      await player.opens('prefabs/win/bag/renameWin')
      await player.sees('renameWin')
      await painted(player)
    },
  },
  {
    name: 'item_choose',
    async visit(player) {
      await bag(player)
      // Nothing is granted here, so the stop counts on 710001 being in the bag of a new account.
      await player.tap('bagWin/item_710001')
      await player.tap('itemInfo/use')
      await player.sees('itemChooseGiftWin')
      await painted(player)
    },
  },
  { name: 'book', visit: player => book(player) },
  { name: 'book_heroes', visit: player => book(player, 'gods') },
  { name: 'book_heroes_phone', phone: true, visit: player => book(player, 'gods') },
  { name: 'book_skins', visit: player => book(player, 'skins') },
  { name: 'book_cards', visit: player => book(player, 'cards') },
  {
    name: 'book_card',
    async visit(player) {
      await book(player, 'cards')
      await player.tap('list/content/card_1023')
      await player.sees('buildcardDetailWin')
      await painted(player)
    },
  },
  { name: 'hero_detail', visit: player => heroDetail(player) },
  { name: 'hero_detail_phone', phone: true, visit: player => heroDetail(player) },
  { name: 'hero_skins', visit: player => heroDetail(player, 1) },
  {
    name: 'hero_full',
    async visit(player) {
      await heroDetail(player, 1)
      await player.tap('heroDetailWin/look')
      // Waits for an item in the row of skins and not just for the window, so the row is filled
      // when it is looked at.
      await player.sees('heroFullSkinWin/skins/heroSkinInfoItem')
      await painted(player)
    },
  },
  {
    name: 'hero_exclusive_card',
    async visit(player) {
      await book(player, 'gods')
      // The owned heroes are chosen before hero_13 is looked for; hero_missing comes to the same
      // hero through notOwn.
      await player.tap('mainWin/own')
      await player.tap('list/content/hero_13')
      await player.tap('heroDetailWin/tab_2')
      await painted(player)
    },
  },
  {
    name: 'skin_story',
    async visit(player) {
      await heroDetail(player, 1)
      await player.tap('heroDetailWin/story')
      await player.tap('storySkinWin/tab_1')
      await painted(player)
    },
  },
  {
    name: 'all_books',
    async visit(player) {
      await book(player)
      // Leads to the overview of all books. The button mainWin/books, used further down, depends
      // on the entry: heroBookWin from gods, skinBookWin from skins.
      await player.tap('mainWin/allBooks')
      await player.sees('bookWin')
      await painted(player)
    },
  },
  {
    name: 'hero_books',
    async visit(player) {
      await book(player, 'gods')
      await player.tap('mainWin/books')
      await player.sees('heroBookWin')
      await painted(player)
    },
  },
  {
    name: 'hero_book_info',
    async visit(player) {
      await book(player, 'gods')
      await player.tap('mainWin/books')
      await player.tap('heroBookWin/book_1')
      await player.sees('heroBookInfoWin')
      await painted(player)
    },
  },
  {
    name: 'hero_missing',
    async visit(player) {
      await book(player, 'gods')
      await player.tap('mainWin/notOwn')
      await player.tap('list/content/hero_13')
      await painted(player)
    },
  },
  {
    name: 'deck_saved',
    async visit(player) {
      await deckEditor(player)
      // Uses the card action twice, first on a card in the deck, then on one from the list, so
      // that there is a change to save.
      await player.tap('editBuildWin/place3/buildcardview')
      await player.tap('cardInfo/action')
      await player.tap('cards/content/buildcardview')
      await player.tap('cardInfo/action')
      await player.tap('editBuildWin/save')
      // Saving opens no new window, so the message that the deck was saved is what proves success.
      await player.reads('卡组保存成功')
    },
  },
  {
    name: 'ladder_deck_editor',
    async visit(player, game) {
      await lobby(player)
      // The account grows and gets its stars before the ladder is opened, with 800 ms for the page
      // to take them in.
      await grow(player, game)
      game.server.console('stars 40 1')
      await player.page.waitForTimeout(800)
      await player.tap('modes/ladder')
      await player.tap('ladderWin/modeTab')
      await player.tap('ladderDecks/edit')
      await player.tap('ladderDecksWin/edit')
      // Comes out in the same editBuildWin as the ordinary deck editor, but through the ladder's
      // own decks.
      await player.sees('editBuildWin')
      await painted(player)
    },
  },
  {
    name: 'item_info_phone',
    phone: true,
    async visit(player, game) {
      await lobby(player)
      game.server.console('grant 700004 12')
      // Taps the item inside the window of received items instead of closing it as bag does, so
      // its details open from there.
      await player.tap('getItem/item')
      await player.sees('ItemInfoWin')
      await painted(player)
    },
  },
  {
    name: 'skin_books',
    async visit(player) {
      await book(player, 'skins')
      await player.tap('mainWin/books')
      await player.sees('skinBookWin')
      await painted(player)
    },
  },
  {
    name: 'skin_book',
    async visit(player) {
      await book(player, 'skins')
      await player.tap('mainWin/books')
      await player.tap('skinBookWin/book_1')
      await painted(player)
    },
  },
  {
    name: 'skin_of_book',
    async visit(player) {
      await book(player, 'skins')
      await player.tap('mainWin/books')
      await player.tap('skinBookWin/book_1')
      // Goes one step further than skin_book: from the list of books into book_1, and from there
      // to one of its skins.
      await player.tap('skinBookWin/skinBookInfoItem')
      await player.sees('bookSkinDetailInfoWin')
      await painted(player)
    },
  },
]
