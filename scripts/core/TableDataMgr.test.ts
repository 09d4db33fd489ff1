/*
 * Checks how the shared table record follows the server's notices: who sits there, who is ready,
 * who was met before, and which scene the mode needs. Before each test a lobby is started for
 * player 7, and the table and the list of met players are emptied. Tests then set a table through
 * sit or call a notice handler directly, and read the result from the same instance.
 */
import { beforeEach, expect, test } from 'vitest'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { hear, logIn } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameCore } from './GameCore'
import { TableDataMgr } from './TableDataMgr'

const me = 7
const table = TableDataMgr.instance
const user = (user_id: number, seat = 0, is_ready = false) => ({ user_info: { user_id }, seat, is_ready })
/**
 * Goes through the real setter, so each call replaces the seated users and also remembers the
 * strangers among them.
 */
const sit = (info: Init<cmsg.CNotifyTableInfo>) => {
  table.tableInfo = new cmsg.CNotifyTableInfo({ table_id: 3, game_mode: 7, ...info })
}

beforeEach(async () => {
  await startLobby({ user: { user_id: me, guide_step: 9999 } })
  WinMgr.clear()
  table.clear()
  // clear keeps the people met before, so the list has to be emptied by hand.
  table.recentlyUserInfo.length = 0
})

test('the last ten real players are remembered, oldest first', () => {
  // The rounds add 101 to 112. The last two push out 101 and 102, so 103 to 112 stay; the player
  // himself and the ids above 420,000,000 are not remembered.
  for (let i = 1; i <= 12; i++) sit({ user_info: [user(me), user(100 + i), user(420_000_000 + i)] })
  expect(table.recentlyUserInfo.map(({ user_info }) => user_info?.user_id)).toEqual(
    Array.from({ length: 10 }, (_, i) => 103 + i),
  )
})

test('everybody but the host has to be ready, and alone nobody is', () => {
  sit({ host_user_id: me, user_info: [user(me)] })
  // A lone host needs no sign of readiness, so it is the mode's least number of players that makes
  // this false.
  expect(table.getIsAllReady()).toBe(false)
  sit({ host_user_id: me, user_info: [user(me), user(8, 1, true), user(9, 2)] })
  expect(table.getIsAllReady()).toBe(false)
  table.onNotifyTableReady(new cmsg.CNotifyTableReady({ info: [{ user_id: 9, is_ready: true }] }))
  expect([table.isHost(me), table.isReady(9)]).toEqual([true, true])
})

test('a refused room leaves the table where the player sits', () => {
  sit({ user_info: [user(me)] })
  table.onRespCreateTable(new cmsg.CRespTableCreate({ error_code: 1001, table_id: 9, game_mode: 1 }))
  expect([table.tableId, table.gameMode]).toEqual([3, 7])
  table.onRespCreateTable(new cmsg.CRespTableCreate({ table_id: 9, game_mode: 1 }))
  expect(table.tableId).toBe(9)
})

test('a player who is thrown out hears it and is at no table; of other tables he hears nothing', () => {
  sit({ user_info: [user(me), user(8, 1)] })
  const told = hear(GameCore.UPDATE_TABLE_DATA)
  const why = gamedef.LeaveTableReason.LEAVE_TABLE_REASON_HOST_KICK
  // The notice names the player himself but another table, so it must neither unseat him nor emit
  // anything.
  table.onNotifyTableLeave(new cmsg.CNotifyTableLeave({ table_id: 99, leave_user_id: me, why }))
  expect([table.isInTable, told.length]).toEqual([true, 0])
  table.onNotifyTableLeave(new cmsg.CNotifyTableLeave({ table_id: 3, leave_user_id: me, why }))
  expect([table.isInTable, told.length]).toEqual([false, 1])
})

test('a replay that a lost connection cut off does not go on in the next battle', () => {
  TableDataMgr.gameIsReconnect = true
  GameCore.clearWhenLogout()
  expect(TableDataMgr.gameIsReconnect).toBe(false)
})

test('whom the player met stays with him, not with the device', () => {
  sit({ user_info: [user(me), user(8)] })
  // The same id logging in again keeps the list; id 99 is somebody else and finds it empty.
  logIn({ user: { user_id: me } })
  expect(table.recentlyUserInfo).toHaveLength(1)
  logIn({ user: { user_id: 99 } })
  expect(table.recentlyUserInfo).toHaveLength(0)
})

test.each([
  [3, 'battlescene1v1'],
  [7, 'battlescenemultiplayer'],
  [9, 'battlescenemultiplayer'],
])('mode %i is played in %s', (mode, scene) => {
  table.gameMode = mode
  expect([ModeDataMgr.getModeByid(mode)?.ModeId, table.modeSceneName]).toEqual([mode, scene])
})
