/*
 * Runs the trader's shop against a played lobby, from his prices to the hint that he stays. The
 * helper tells a map start with three goods and a full bag as a server notice, and the tests then
 * read what user data and windows make of it. Goods are asked for their price directly, while the
 * other tests open windows through WinMgr and look at texts, buttons and sent messages.
 */
import { expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { withHint } from '#features/adventure/event/questions'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { EventShopItem } from './EventShopItem'
import type { EventShopWin } from './EventShopWin'

const map = 1
const trade = 1141
const [herbs, fruit, moonstone] = [130, 132, 141]
const [coins, fruitItem, cardItem] = [6000002, 6000014, 6001006]

async function begin() {
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  // One piece is left of each good, so a refusal further down cannot come from an empty stock.
  const shop_items = Object.fromEntries([herbs, fruit, moonstone].map(id => [id, { left_count: 1 }]))
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELMAPSTART, {
    map_id: map,
    map_info: {
      heroes: [{ base_data: { hero_id: 13, hp: 9, max_hp: 20 } }],
      items: [coins, fruitItem, cardItem].map(id => ({ id, count: 99 })),
      shops: [{ event_id: trade, shop_id: 7, shop_items }],
    },
  })
  UserDataMgr.wsqzData.currentMapId = map
  // Windows opened so far would mix their texts with those the tests read.
  WinMgr.clear()
  world.advance(0.5)
  return { world, server }
}

test('a trader takes a share of his price, or the same for everything', async () => {
  await begin()
  const good = createPrefabNode('adventure/prefabs/eventShopItem')!.need(EventShopItem)
  const price = (percent?: number, fixed?: number) => {
    // The price without a share is 15; half of it, 7.5, comes out as 7, and a fixed price of 4
    // wins over a share of 0.
    good.setData(moonstone, 1, percent, fixed)
    return good.price
  }
  expect([price(), price(50), price(0, 4)]).toEqual([15, 7, 4])
})

test('whoever comes back to a trader from the purse of diamonds sees his coins again', async () => {
  const { world } = await begin()
  // The texts come as a list, so one of them must be exactly 99, the count told in begin.
  const coinsLeft = () => world.texts('banner').includes('99')
  WinMgr.showWin(WinMgr.MapZoneWin, WinMgr.Hide, map)
  const event = new gamedef.OGExpelMapEventInfo({ cur_event_id: trade })
  WinMgr.showWin(WinMgr.wsqzShopWin, WinMgr.Hide, map, event, UserDataMgr.wsqzData.getMapShop(trade)!)
  const seen = [coinsLeft()]
  WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide)
  seen.push(coinsLeft())
  WinMgr.closeTargetWin(WinMgr.RECHARGE)
  seen.push(coinsLeft())
  expect(seen).toEqual([true, false, true])
})

test('a card that the party has found cannot be bought again, and a fruit goes to a god at once', async () => {
  const { world, server } = await begin()
  const event = new gamedef.OGExpelMapEventInfo({ cur_event_id: trade })
  const shop = UserDataMgr.wsqzData.getMapShop(trade)!
  const window = WinMgr.showWin(WinMgr.wsqzShopWin, WinMgr.Hide, map, event, shop) as EventShopWin
  const choose = (id: number) => {
    window.itemContent.children.find(node => node.need(EventShopItem).shopId === id)!.emit('click')
    return window.buyBtn.interactable
  }
  // The order matters: the fruit is chosen last, so it is what clickBuy asks for.
  expect([choose(moonstone), choose(fruit)]).toEqual([false, true])
  window.clickBuy()
  expect(server.sent.at(-1)?.message).toMatchObject({ shop_id: fruit, count: 1, buy_param: 4 })
  // The answer bears the same buy_param as the request, and with the fruit received the window for
  // using it on a hero opens.
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { buy_param: 4, get_items: [{ Id: fruitItem, Count: 1 }] })
  world.advance(0.5)
  expect(WinMgr.isPopWin(WinMgr.USEITEMFORHEROWIN)).toBe(true)
})

test('whoever sees the trader, or falls with coins for his medicine, reads that he can come back', async () => {
  const { world, server } = await begin()
  const event = new gamedef.OGExpelMapEventInfo({ cur_event_id: trade })
  WinMgr.showWin(WinMgr.wsqzShopWin, WinMgr.Hide, map, event, UserDataMgr.wsqzData.getMapShop(trade)!)
  expect(world.texts()).toContain(words_ch.wsqz_shop_stays)
  // The new count must arrive before the hint is asked for; with 3 coins left it no longer speaks
  // of the trader.
  const hinted = (count: number) => {
    server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEITEM, { map_id: map, items: [{ id: coins, count }] })
    return withHint(map, '').includes(words_ch.wsqz_hero_died_trader)
  }
  expect([hinted(99), hinted(3)]).toEqual([true, false])
})
