/*
 * Lets a battle end while the player is away and checks which notice the lobby shows on his
 * return. comeBack opens a lobby, moves to a login scene, runs the given way of leaving, plays the
 * server's answers and collects the texts shown. The battle's number lives both in ownBattle and
 * in device storage, and the cases differ in which of them still holds it.
 */
import { expect, test, vi } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { node, scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, type gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { settled } from '#test/harness'
import { ownBattle } from './OwnBattle'

const { GRTWin, GRTLose } = gameconf.GameResultType
/**
 * Has to differ from 1n, which ownBattle uses for a battle without a number yet, and to be above
 * the 5n of the older game.
 */
const game_id = 1798545779611n

/** What he reads in the lobby when the battle is over before he is back; `late`: the server had still told him of it. */
async function comeBack(leave: () => void, records: Init<gamedef.UserGameRecord>[], late = false): Promise<string[]> {
  const { world, server } = await startLobby({ user: { guide_step: 9999 } })
  // The real loadScene is needed here, because the return has to change scenes.
  vi.mocked(GameCore.loadScene).mockRestore()
  scenes.show('loginscene', () => node('Canvas'))
  leave()
  if (late) {
    server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, { table_id: 1, mode_id: 3 })
    server.tell(ProtoBufId.CMSG_CRESPRECONNECT, { error_code: 1020, reconnect: true })
  } else {
    GameCore.gotoLobby()
    server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO)
  }
  server.tell(ProtoBufId.CMSG_CRESPUSERGAMERECORD, { game_records: records })
  // Loading and showing the notice take several rounds, so the world is settled repeatedly before
  // the texts are read.
  for (let i = 0; i < 20; i++) await settled(world)
  return world.texts('actionInfo')
}

const begin = () => {
  ownBattle.begin()
  ownBattle.told(game_id)
}

test.each([
  ['line lost', begin],
  [
    'page opened anew',
    () => {
      begin()
      // Memory is emptied but storage is not, so the number must come back from the device.
      GameCore.forgetPlayer()
    },
  ],
  [
    'results were shown',
    () => {
      begin()
      // Here it is the other way round: end writes 0 to storage, while the number stays in memory.
      ownBattle.end()
    },
  ],
])('whoever comes back to a battle that is over reads how it ended: %s', async (_, leave) => {
  // The older, lost game comes first in the list and must not be taken for this one.
  const before = { game_id: 5n, result: GRTLose }
  expect(await comeBack(leave, [before, { game_id, result: GRTWin }])).toEqual([words_ch.battleIsWon])
})

test('whoever is on his way back while the battle ends is led away from its table, and reads how it ended', async () => {
  expect(await comeBack(begin, [{ game_id, result: GRTWin }], true)).toEqual([words_ch.battleIsWon])
  expect(scenes.name).toBe('lobbyscene')
})

// A lost record marked is_escape reads as forfeited. Where no record has the battle's number and
// none has a higher one, it counts as broken off.
test.each([
  ['the computer lost in his place', [{ game_id, result: GRTLose, is_escape: true }], words_ch.battleIsForfeited],
  ['the server ended amid it', [{ game_id: 5n, result: GRTLose }], words_ch.battleIsBroken],
])('whoever was away too long reads what became of the battle: %s', async (_, records, text) => {
  expect(await comeBack(begin, records)).toEqual([text])
})

test('whoever has played since on another device hears nothing of the battle that he left here', async () => {
  // One higher number is enough to show that he played later.
  expect(await comeBack(begin, [{ game_id: game_id + 1n, result: GRTLose }])).toEqual([])
})

test('somebody else who logs in before the records came hears nothing of the battle', async () => {
  const { world, server } = await startLobby({ user: { guide_step: 9999 } })
  begin()
  server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO)
  // Until the records arrive ownBattle listens for them; forgetting the player has to remove that
  // listener.
  GameCore.forgetPlayer()
  server.tell(ProtoBufId.CMSG_CRESPUSERGAMERECORD)
  await settled(world)
  expect(world.texts('actionInfo')).toEqual([])
})

test('what the device holds instead of a number keeps nobody from the game', async () => {
  // BigInt would throw on 'x', so only digits are accepted; coming back then overwrites the entry
  // with 0.
  const leave = () => LocalDataMgr.setStrogeValueByKey(LocalDataMgr.battleGoesOn, 'x', true)
  expect(await comeBack(leave, [])).toEqual([])
  expect(LocalDataMgr.getStorageValue(LocalDataMgr.battleGoesOn, true)).toBe(0)
})
