/*
 * Checks the deck window from outside: a lobby is started with chosen cards and a chosen price,
 * the window is opened, and the tests look at what is shown and what reaches the server.
 */
import { expect, test } from 'vitest'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { startLobby } from '#test/battles/scenes'
import { putTable, shippedTable } from '#test/tables'
import { WinMgr } from '#ui/windows/WinMgr'

/** Eight cards, two of each quality from common to legend. */
const deck = 200
const epic = [1012, 1033]
const common = [1025, 1038]
const others = [1005, 1046, 1023, 1030]

async function open(owned: number[], price: number) {
  const build_cards = owned.map(card_id => ({ card_id, count: 1 }))
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 }, build_cards })
  // Keeps the shipped row, so the pack and heroes are real and only the price is the test's own.
  // The copy with Id 1 names no heroes and must therefore be dropped from the offers.
  const row = shippedTable('shop').ShopItemConf.find(({ Id }) => Id === deck)!
  putTable('shop', {
    ShopItemConf: [
      { ...row, Price: price },
      { ...row, Id: 1, HeroId: [] },
    ],
  })
  // The manager has to read the tables again after they were replaced.
  ShopDataMgr.init()
  WinMgr.clear()
  WinMgr.showWin(WinMgr.shopCardPrefab)
  world.advance(0.5)
  return { world, server }
}

test('only the missing cards of a deck are paid for', async () => {
  const { world, server } = await open([...epic, common[0]!], 7100)
  // Tabs count from 0, so tab_1 would be a second offer.
  expect(world.find('tabGroup/tab_1'), 'a deck for no god is not offered').toBeNull()
  world.hover('shopCardPrefabWin/cardFg')
  expect(world.find('CardTips')).not.toBeNull()
  world.tap('offer/btnBuy')
  // Three of the eight cards are owned, so five items remain. The price falls from 7100 to 5400,
  // which makes the owned three worth 1700.
  const items = [200_006, 200_047, 200_024, 200_031, 200_039].map(Id => ({ Id, Count: 1 }))
  expect(server.sent.at(-1)!.message).toMatchObject({ shop_id: deck, price: 5400, items })
})

// Covers two separate reasons for hiding the button: a price below zero, and a deck with nothing
// left to buy.
test.each([
  { name: 'whose cards are worth more than it costs', owned: epic, price: 1000, text: '' },
  { name: 'that the player has already', owned: [...epic, ...common, ...others], price: 9000, text: '卡组已全部拥有' },
])('a deck $name cannot be bought', async ({ owned, price, text }) => {
  const { world } = await open(owned, price)
  expect(world.find('offer/btnBuy')).toBeNull()
  expect(world.texts('offer').join()).toContain(text)
})
