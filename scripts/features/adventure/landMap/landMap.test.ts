/*
 * Plays the land map window against a test server: buying tickets, the step that follows a start,
 * and the unlocking of the next map. Each test begins with the same player and land 1, then feeds
 * server messages and checks requests, windows or texts.
 */
import { expect, test } from 'vitest'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import type { LandMapWin } from './LandMapWin'

const { CMSG_CNOTIFYGETITEMS, CMSG_CNOTIFYOGEXPELMAPSTART, CMSG_CNOTIFYOGEXPELMAPEND } = ProtoBufId
const heroes = [13, 3, 16]

async function begin() {
  const { world, server } = await startLobby({
    user: { level: 30, guide_step: 9999 },
    hero_spirits: [{ id: 71, level: 1, hero_spirit_id: 3 }],
    heros: heroes.map(hero_id => ({ hero_id })),
  })
  // Windows left open by the lobby would otherwise mix with those the tests ask about.
  WinMgr.clear()
  const window = WinMgr.showWin(WinMgr.LandMapWin, WinMgr.Hide, 1) as LandMapWin
  world.advance(0.5)
  return { world, server, window }
}

test('whoever lacks tickets sets out once, as soon as he has bought them', async () => {
  const { server, window } = await begin()
  // The second tap must not add a second listener.
  for (let i = 0; i < 2; i++) window.clickGoZone()
  expect(WinMgr.isPopWin(WinMgr.QUICKBUY)).toBe(true)
  const before = server.sent.length
  // The 0 belongs to another purchase and is ignored, the first 3 sends the start, and the second
  // 3 finds nobody listening. One request remains.
  for (const buy_param of [0, 3, 3]) server.tell(CMSG_CNOTIFYGETITEMS, { buy_param })
  expect(server.sent.slice(before).map(({ name }) => name)).toEqual(['CReqOGExpelMapStart'])
})

const hero_spirit = { spirit_id: 71 }
/**
 * Each hero gets a deck with the cards 1 to the given number; below, 7 are too few and 8 are
 * enough.
 */
const party = (cards: number) =>
  heroes.map(hero_id => ({
    base_data: { hero_id, hp: 9 },
    decks: { 1: { card_ids: Array.from({ length: cards }, (_, i) => i + 1) } },
  }))

// Each row adds what the row before lacked, in the order in which nextStep asks.
test.each([
  ['a spirit', {}, WinMgr.SelectSpiritWin],
  ['heroes', { hero_spirit }, WinMgr.EDITHEROWIN],
  ['cards', { hero_spirit, heroes: party(7) }, WinMgr.WsqzBuildCardWin],
  ['nothing', { hero_spirit, heroes: party(8) }, WinMgr.MapZoneWin],
] as const)('a run goes on where the party lacks %s', async (_, map_info, expected) => {
  const { world, server, window } = await begin()
  server.tell(CMSG_CNOTIFYOGEXPELMAPSTART, { map_id: 1, map_info })
  world.advance(0.5)
  // The way into the map waits for the story to close.
  world.tap('storyWin/close')
  world.advance(0.5)
  expect([WinMgr.isPopWin(expected), window.node.shown]).toEqual([true, false])
})

test('a victory opens the next map before the eyes of the player', async () => {
  const { world, server, window } = await begin()
  const active_info = new gamedef.OGExpelActiveMapInfo()
  UserDataMgr.wsqzData.mapInfo.set(1, new gamedef.OGExpelMapInfo({ active_info }))
  // Collects the lock texts by their ending; before the victory exactly one map waits for another.
  const locks = () => world.texts('landMapWin').filter(text => text.endsWith('解锁'))
  expect(locks()).toHaveLength(1)
  const info = { finish_times: 1, last_finish_time: 77 }
  const { SUCCESS } = cmsg.CNotifyOGExpelMapEnd.Result
  server.tell(CMSG_CNOTIFYOGEXPELMAPEND, { map_id: 1, result: SUCCESS, info })
  // Gives the redraw time to happen; the window itself is not opened again.
  world.advance(0.1)
  expect([window.node.shown, locks()]).toEqual([true, []])
})
