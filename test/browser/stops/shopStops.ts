/*
 * Leads a player to the goods shop or to the shop for ready-made decks, and on to what a single
 * offer holds or asks. Two ways do the common part, from the lobby to a settled window, and the
 * longer stops go on from there. The stops for single tabs are made from the keys of the tab
 * table, so a new entry there brings a new stop by itself.
 */
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { grow, lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/** By the value of its tab. */
const tabs = { goods: 14, gold: 13, special: 5, daily: 999, cards: 998, flash: 6 }

async function shop(player: Player, game: RunningGame, tab?: keyof typeof tabs): Promise<void> {
  await lobby(player)
  // Has to come before the shop is tapped, since it also closes the windows that announce the new
  // level.
  await grow(player, game)
  await player.tap('trade/shop')
  await player.sees('shopWin')
  // For 'gold' this taps shopWin/tab_13; without a tab the shop stays as it opened.
  if (tab) await player.tap(`shopWin/tab_${tabs[tab]}`)
  await painted(player)
}

async function decks(player: Player, tab?: number): Promise<void> {
  await lobby(player)
  await player.tap('sysnode/menu/icon')
  await player.tap('moreMenu/"预组商店"')
  await player.sees('shopCardPrefabWin')
  if (tab) await player.tap(`shopCardPrefabWin/tab_${tab}`)
  await painted(player)
}

/** What is sold, and how it is bought. */
export const shopStops: Stop[] = [
  { name: 'shop_packs', visit: (player, game) => shop(player, game) },
  { name: 'shop_packs_phone', phone: true, visit: (player, game) => shop(player, game) },
  {
    name: 'shop_pack_cards',
    async visit(player, game) {
      await shop(player, game)
      await player.tap('buildCardsNode/toggle')
      await player.page.waitForTimeout(1500)
    },
  },
  {
    name: 'shop_pack_contents',
    async visit(player, game) {
      await shop(player, game)
      await player.tap('offer/all')
      await painted(player)
    },
  },
  {
    name: 'shop_deal_contents',
    async visit(player, game) {
      await shop(player, game, 'daily')
      await player.tap('shopDailySuperInfo/all')
      await player.sees('itemPackWin')
      await painted(player)
    },
  },
  ...Object.keys(tabs).map(
    (tab): Stop => ({ name: `shop_${tab}`, visit: (player, game) => shop(player, game, tab as keyof typeof tabs) }),
  ),
  { name: 'shop_goods_phone', phone: true, visit: (player, game) => shop(player, game, 'goods') },
  {
    name: 'shop_buy',
    async visit(player, game) {
      await shop(player, game, 'goods')
      // The grant brings up a window of its own, which is confirmed before the item's buy button
      // is tapped.
      game.server.console('grant 100088 5000')
      await player.tap('getItem/ok')
      await player.tap('shopItemInfo/buyBtn')
      await player.sees('confirmWin')
      await painted(player)
    },
  },
  { name: 'decks_for_sale', visit: player => decks(player) },
  { name: 'decks_for_sale_phone', phone: true, visit: player => decks(player) },
  { name: 'decks_for_quests', visit: player => decks(player, 32_000_000) },
]
