// A whole run of the adventure, as the client asks for it and the server answers.
import { expect, test } from 'vitest'
import { UserDataMgr } from '#core/UserDataMgr'
import { parseConfData } from '#hotUpdate/InitRes'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { Role } from '#server/battle/state/Role'
import { afterBattle } from '#server/features/adventure/fight'
import { eventRow } from '#server/features/adventure/places'
import { Run } from '#server/features/adventure/Run'
import { enter, next, startLive } from './liveServer'

const MAP = 1
const [YAKSHA, PEDLAR] = [112, 114]
const [COINS, HERBS] = [6000002, 6000011]
const { SBPTItem } = gameconf.ShopBuyPriceType

test('at each step of a run the client holds the same as the server', async () => {
  const server = await startLive({ seed: 5 })
  parseConfData()
  const player = server.game.player(await enter('13700000001'))!
  const { state } = player
  const client = WebSocketMgr.instance
  const { wsqzData } = UserDataMgr
  // The comparisons below read the client's current map, so it is set before the first step.
  wsqzData.currentMapId = MAP
  /** Everything that the server tells comes before its next answer. */
  const after = async (act: () => void) => {
    act()
    // The wait begins before the heartbeat goes out, so that its answer finds somebody waiting.
    const beat = next(ProtoBufId.CMSG_CRESPHEARTBEAT)
    client.ReqHeartBeat()
    await beat
    const { is_active, active_info } = state.maps[MAP]!
    // The client may hold further fields, but these two must equal the server's in full depth.
    expect(wsqzData.getMapInfo(MAP)).toEqual(expect.objectContaining({ is_active, active_info }))
    return Run.of(player, MAP)!
  }

  await after(() => client.ReqOGexpelStart(MAP))
  const [spirit] = Object.keys(state.spirits)
  await after(() => client.ReqOGExpelSetSpirit(MAP, Number(spirit)))
  const deck = Object.values(state.decks).find(({ is_common }) => is_common)!
  // Whole-number keys come in ascending order, so these are the three lowest hero ids.
  const heroes = Object.keys(state.heroes).slice(0, 3).map(Number)
  for (const hero of heroes) await after(() => client.ReqOGExpelSetHero(MAP, hero, deck.id))
  expect(wsqzData.mapHeroDeckIsSatisfy(MAP)).toBe(true)

  const run = await after(() => client.ReqOGExpelStartEvent(MAP, YAKSHA, 1121, 1121))
  // No battle is played: its end is reported with a role cut down to three fields. The 3 points
  // left here are what the herbs later have to raise.
  const role = { hero: heroes[0], hp: 3, maxHp: 20 } as Role
  await after(() => afterBattle(run, YAKSHA, role, true, eventRow(1121)))
  expect(wsqzData.getMapStage(YAKSHA)?.finish_time).toBeGreaterThan(0)

  await after(() => client.ReqOGExpelStartEvent(MAP, PEDLAR, 1141, 1141))
  const { shop_id } = wsqzData.getMapShop(1141)!
  // Counted before buying: the purchase adds one and the use takes one, so the same count at the
  // end shows that both happened.
  const herbs = wsqzData.getMapItemCount(HERBS)
  await after(() => client.ReqBuy(130, 1, 8, SBPTItem, 0, 0, COINS, MAP, shop_id))
  await after(() => client.ReqOGExpelRefreshShop(MAP, shop_id))
  await after(() => client.ReqUseItem(HERBS, 1, MAP, { target_hero: [heroes[0]!] }))
  expect(wsqzData.getMapItemCount(HERBS)).toBe(herbs)
  // The battle left this hero at 3, so anything above it comes from the herbs.
  expect(wsqzData.getMapHeroData(MAP, heroes[0]!)?.base_data?.hp).toBeGreaterThan(3)

  // Herbs also help the fallen up again.
  run.hero(heroes[1]!)!.base_data!.hp = 0
  // The zero was written straight into the server's run, without a message. The use of the herbs
  // has to bring the client the new value, 5, and `after` compares both sides again.
  await after(() => client.ReqUseItem(HERBS, 1, MAP, { target_hero: [heroes[1]!] }))
  expect(wsqzData.getMapHeroData(MAP, heroes[1]!)?.base_data?.hp).toBe(5)

  // Ending the run must also close the map on the client, beyond the two sides being equal.
  await after(() => client.ReqOGexpelEnd(MAP))
  expect(wsqzData.mapIsOpen(MAP)).toBe(false)
})
