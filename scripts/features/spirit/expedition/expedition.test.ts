/*
 * Checks the choice of a crew by itself, and then the expedition windows in a running lobby with a
 * pretended server. The lobby tests tap nodes by their path and let time advance so that windows
 * can open or close; they judge by the texts shown and the messages sent.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import { chooseCrew } from './chooseCrew'

test.each([
  { need: 10, places: 3, values: [5, 10, 30], crew: [30] },
  { need: 80, places: 3, values: [40, 40, 10, 5], crew: [40, 40] },
  { need: 20, places: 3, values: [5, 10, 5], crew: [10, 5, 5] },
  { need: 90, places: 1, values: [30, 40], crew: [40] },
  { need: 0, places: 3, values: [40], crew: [] },
])('for $need of $values sail $crew', ({ need, places, values, crew }) => {
  const ids = chooseCrew(
    need,
    places,
    values.map((value, id) => ({ id, value })),
  )
  // Each id is the index of a value, so the result can be turned back into values, and equal ones
  // need no telling apart.
  expect(ids.map(id => values[id])).toEqual(crew)
})

/** Difficulty 40, two places. */
const quest_id = 11
/**
 * The status 2 of spirit 74 means that he is not idle; he is listed but cannot board.
 */
const owned = [
  { id: 71, hero_spirit_id: 1 },
  { id: 72, hero_spirit_id: 3 },
  { id: 73, hero_spirit_id: 7 },
  { id: 74, hero_spirit_id: 2, status: 2 },
]

async function begin(quest = {}) {
  // Level 1 is only a default, as the fields of each spirit are spread after it.
  const hero_spirits = owned.map(each => ({ level: 1, ...each }))
  const running = await startLobby({
    hero_spirits,
    hero_spirit_quest_data: { quests: [{ quest_id, pos: 1, ...quest }] },
  })
  WinMgr.showWin(WinMgr.ExpeditionWin, WinMgr.Hide)
  running.world.advance(0.4)
  return running
}

test('a full ship sails; nobody is lost when the rarity changes, and who is away stays away', async () => {
  const { world, server } = await begin()
  world.tap('expedition_1/confirm')
  world.advance(0.4)
  const head = (at: number) => world.tap(`picker/head_${at}`)
  const value = () => world.texts('expeditionStartWin/value')[0]
  const start = () => server.sent.filter(({ message }) => message instanceof cmsg.CReqHeroSpiritQuestStart)
  // The best kinds first: 1, 2 (away), 3, 7.
  for (const at of [0, 1]) head(at)
  // The second tap hit the spirit who is away, so the whole 40 comes from the first one.
  expect(value()).toBe('40 / 40')
  // The strength is reached, yet one of the two places is empty, so the button stays off.
  expect(() => world.tap('expeditionStartWin/start')).toThrow('is off')
  head(0)
  for (const at of [2, 3]) head(at)
  expect(value()).toBe('35 / 40')
  world.tap('picker/rarity')
  world.tap('rarity/row_1')
  // The tick shows that the picker marks the crew again after its list has changed.
  expect(world.find('picker/head_0/tick')).not.toBeNull()
  world.tap('expeditionStartWin/start')
  expect(start()).toMatchObject([{ message: { quest_id, spirit_ids: [72, 73] } }])
})

test('what hurries a ship is put away when it is back', async () => {
  const { world, server } = await begin({ status: 1, complete_time: GameCore.serverTimeStamp + 600 })
  world.tap('expedition_1/speedUp')
  world.advance(0.4)
  expect(world.find('expeditionSpeedupWin')).not.toBeNull()
  // Nothing is tapped here: the new status alone makes the window close itself.
  server.tell(ProtoBufId.CMSG_CNOTIFYHEROSPIRITQUESTUPDATE, { quests: [{ quest_id, pos: 1, status: 2 }] })
  world.advance(0.5)
  expect(world.find('expeditionSpeedupWin')).toBeNull()
  expect(world.texts('expedition_1')).toContain('领取奖励')
})
