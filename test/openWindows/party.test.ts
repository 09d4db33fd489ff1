// Whatever the server tells about a party, an open window then shows what a new one shows.
import { expect, test } from 'vitest'
import { MapInfoTab } from '#common/GameEnum'
import { JsonUtil } from '#common/tables/JsonUtil'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { looksOf } from './looks'

const map_id = 1
const herbs = 6000011
/** A trader, and a stop where several things may happen. */
const [trade, shop_id, choice] = [1141, 7, 116]
/**
 * The shop starts with the card, and a later message puts the herbs in its place, so the goods
 * themselves change and not just a count.
 */
const [herbsForSale, cardForSale] = [130, 141]
const shop = (good: number) => ({ event_id: trade, shop_id, shop_items: { [good]: { left_count: 1 } } })
const { UNLOCKED, LOCKED, FINISHED } = gamedef.OGExpelMapZoneInfo.Status
const member = (hero_id: number, hp: number): Init<gamedef.OGExpelMapHero> => ({
  base_data: { hero_id, hp, max_hp: 20 },
  decks: { 1: { card_ids: [1, 2, 3, 4, 5, 6, 7, 8] } },
})

/**
 * The last number of each row is the size of the party. The test takes it off before opening, so
 * the first row opens with map_id alone, while three heroes travel.
 */
const windows: [key: WindowKey, ...args: unknown[]][] = [
  [WinMgr.MapZoneWin, map_id, 3],
  [WinMgr.MapInfoWin, map_id, MapInfoTab.ZONE_INFO, 3],
  [WinMgr.MapInfoWin, map_id, MapInfoTab.ITEM_PVE, 3],
  [WinMgr.MapInfoWin, map_id, MapInfoTab.ITEM, 3],
  [WinMgr.EDITHEROWIN, map_id, 2],
  [WinMgr.WsqzBuildCardWin, map_id, 3],
  [WinMgr.wsqzShopWin, map_id, { cur_event_id: trade }, { shop_id }, 3],
  [WinMgr.wsqzExploerWin, choice, map_id, 3],
]

test.for(windows)('%s %i %i', async ([key, ...rest]) => {
  // The pattern above has already copied the rest of the row into a new array, so pop leaves the
  // shared table as it is.
  const size = rest.pop() as number
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  const { wsqzData } = UserDataMgr
  const { OuterGodsExpelStageConf, WSQZ_Story } = JsonUtil.get('wsqz')!
  for (const { Id } of WSQZ_Story) wsqzData.addReadedStory(Id)
  // The bound lets in the stages of zones 11 to 13, the ones set up below. None has a finish time
  // yet.
  const stages = OuterGodsExpelStageConf.filter(({ ZoneId }) => ZoneId < 14).map(({ StageId }) => ({
    stage_id: StageId,
  }))
  const zones = [11, 12, 13].map(zone_id => ({ zone_id, status: zone_id === 11 ? UNLOCKED : LOCKED }))
  // Hero 13 stands first, so he is there whatever the size: 2 gives 13 and 3. The messages about
  // heroes below all concern him.
  const heroes = [13, 3, 16].slice(0, size).map(id => member(id, 9))
  const map_info = { zones, stages, heroes, items: [{ id: herbs, count: 3 }], shops: [shop(cardForSale)] }
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELMAPSTART, { map_id, map_info })
  const open = () => {
    WinMgr.clear()
    world.advance(1)
    // Set before the window is created, at each opening.
    wsqzData.currentMapId = map_id
    const window = WinMgr.showWin(key, WinMgr.Hide, ...(rest as never))!
    world.advance(1)
    return window.node
  }
  let node = open()
  // The old window is read before open() clears it away. The new one is then kept for the next
  // message, so a difference is blamed on the message just sent and not on an earlier one.
  const compare = () => {
    world.advance(1)
    const held = looksOf(node)
    node = open()
    expect(held).toEqual(looksOf(node))
  }
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEITEM, { map_id, items: [{ id: herbs, count: 7 }] })
  compare()
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHEROBASEINFO, { map_id, data: { hero_id: 13, hp: 3, max_hp: 20 } })
  compare()
  // One deck shrinks from eight cards to two. The whole hero that follows brings all eight back,
  // and 4 hp instead of 3, so both messages change something.
  const data = [{ hero_id: 13, decks: { 1: { card_ids: [1, 2] } } }]
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERODECK, { map_id, data })
  compare()
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERO, { map_id, hero: [member(13, 4)] })
  compare()
  // The way out of zone 11 is finished before the zone itself is, which the last message tells.
  const stage = { stage_id: wsqzData.getZoneExitStageId(map_id, 11), finish_time: 9, finish_order_idx: 1 }
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESTAGE, { map_id, stage })
  compare()
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESHOP, { map_id, shop: shop(herbsForSale) })
  compare()
  // Names just the zones that change: 11 goes from unlocked to finished, 12 from locked to
  // unlocked. Zone 13 is not mentioned.
  const opened = [
    { zone_id: 11, status: FINISHED },
    { zone_id: 12, status: UNLOCKED },
  ]
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEMAPZONE, { map_id, zones: opened })
  compare()
})
