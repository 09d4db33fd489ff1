// A whole run of the adventure, as the client asks for it and the server answers.
import { expect, test } from 'vitest'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { parseConfData } from '#hotUpdate/InitRes'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { Role } from '#server/battle/state/Role'
import { afterBattle } from '#server/features/adventure/fight'
import { eventRow } from '#server/features/adventure/places'
import { Run } from '#server/features/adventure/Run'
import { enter, next, startLive } from '#test/players/liveServer'

const map = 1
const [yaksha, pedlar] = [112, 114]
const [coinsId, herbsId] = [6000002, 6000011]
const { SBPTItem } = gameconf.ShopBuyPriceType

test('at each step of a run the client holds the same as the server', async () => {
  const server = await startLive({ seed: 5 })
  parseConfData()
  const player = server.game.player(await enter('13700000001'))!
  const { state } = player
  const client = WebSocketMgr.instance
  const { wsqzData } = UserDataMgr
  wsqzData.currentMapId = map
  /** Everything that the server tells comes before its next answer. */
  const after = async (act: () => void) => {
    act()
    // The wait begins before the heartbeat is sent, so the answer cannot slip by. The heartbeat
    // goes out after the requests of the act.
    const beat = next(ProtoBufId.CMSG_CRESPHEARTBEAT)
    client.ReqHeartBeat()
    await beat
    const { is_active, active_info } = state.maps[map]!
    // The client's entry may hold more than these two fields; only they must equal the server's
    // state.
    expect(wsqzData.getMapInfo(map)).toEqual(expect.objectContaining({ is_active, active_info }))
    return Run.of(player, map)!
  }

  await after(() => client.ReqOGexpelStart(map))
  const [spirit] = Object.keys(state.spirits)
  await after(() => client.ReqOGExpelSetSpirit(map, Number(spirit)))
  const deck = Object.values(state.decks).find(({ is_common }) => is_common)!
  const heroes = Object.keys(state.heroes).slice(0, 3).map(Number)
  // The three heroes share one common deck, and the states are compared after each of them, not
  // just after the last.
  for (const hero of heroes) await after(() => client.ReqOGExpelSetHero(map, hero, deck.id))
  expect(wsqzData.mapHeroDeckIsSatisfy(map)).toBe(true)

  const run = await after(() => client.ReqOGExpelStartEvent(map, yaksha, 1121, 1121))
  // Just the fields given here exist on this role, whatever its type says. The 3 points are low on
  // purpose for the herbs further down, which must raise them.
  const role = { hero: heroes[0], hp: 3, maxHp: 20 } as Role
  // No battle is fought here: its end is handed to the server directly, as won.
  await after(() => afterBattle(run, yaksha, role, true, eventRow(1121)))
  expect(wsqzData.getMapStage(yaksha)?.finish_time).toBeGreaterThan(0)

  await after(() => client.ReqOGExpelStartEvent(map, pedlar, 1141, 1141))
  const { shop_id } = wsqzData.getMapShop(1141)!
  // Counted before the purchase. One use follows it, so an equal count afterwards means that the
  // purchase brought just as many as the use took.
  const herbs = wsqzData.getMapItemCount(herbsId)
  await after(() => client.ReqBuy(130, 1, 8, SBPTItem, 0, 0, coinsId, map, shop_id))
  await after(() => client.ReqOGExpelRefreshShop(map, shop_id))
  await after(() => client.ReqUseItem(herbsId, 1, map, { target_hero: [heroes[0]!] }))
  expect(wsqzData.getMapItemCount(herbsId)).toBe(herbs)
  expect(wsqzData.getMapHeroData(map, heroes[0]!)?.base_data?.hp).toBeGreaterThan(3)

  // Herbs also help the fallen up again.
  run.hero(heroes[1]!)!.base_data!.hp = 0
  // The 0 was written straight into the server's run, not through a request. The herbs lift the
  // hero from there to 5.
  await after(() => client.ReqUseItem(herbsId, 1, map, { target_hero: [heroes[1]!] }))
  expect(wsqzData.getMapHeroData(map, heroes[1]!)?.base_data?.hp).toBe(5)

  // The comparison within this step still runs for the ended map, so both sides must also agree on
  // how a closed run looks.
  await after(() => client.ReqOGexpelEnd(map))
  expect(wsqzData.mapIsOpen(map)).toBe(false)
})
