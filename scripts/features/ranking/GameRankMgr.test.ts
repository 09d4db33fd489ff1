/*
 * Checks how the ranking manager asks for lists, joins their pages and asks again when they are
 * out of date or lost. Each test starts logged in with an empty manager, and counts the messages
 * in `socket.sent` to see whether a request really went out. `tell` plays the server's answer and
 * `ids` reads the stored list.
 */
import { beforeEach, expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gameconf, type Init } from '#schema/messages'
import { hearServer } from '#test/battles/scenes'
import type { GameSocket } from '#test/players/gameSocket'
import { clock, hear, logIn, newDevice } from '#test/players/player'
import { GameRankMgr } from './GameRankMgr'

const { RLTLadder, RLTOGExpelLandProgress, RLTOGExpelMapSpeed, RLTRPS1v1 } = gameconf.RankingListType
const { LT1V1, LT2V2 } = gameconf.LadderType
const ranks = GameRankMgr.instance

let socket: GameSocket

beforeEach(async () => {
  socket = await newDevice()
  hearServer()
  logIn()
  // The manager is a singleton, so lists from an earlier test would otherwise remain.
  ranks.clear()
  // Drops what the login itself sent, so the counts below start at zero.
  socket.sent.length = 0
  clock('2026-12-24 12:00')
})

const tell = (user_id: number, is_finish: boolean, more: Init<cmsg.CRespRankList> = {}) =>
  socket.tell(ProtoBufId.CMSG_CRESPRANKLIST, {
    ranking_list_type: RLTOGExpelLandProgress,
    param1: 3,
    rank_datas: [{ user_id }],
    is_finish,
    next_update_time: GameCore.serverTimeStamp + 60,
    ...more,
  })
const ids = () => ranks.getRankData(RLTOGExpelLandProgress, null, 3)?.rank_datas.map(each => each.user_id)

test('each list has a place of its own', () => {
  const keys = [
    ranks.getKey(RLTLadder, LT1V1),
    ranks.getKey(RLTLadder, LT2V2),
    ranks.getKey(RLTOGExpelLandProgress, null, 3),
    ranks.getKey(RLTOGExpelMapSpeed, undefined, 7),
    ranks.getKey(RLTRPS1v1),
  ]
  // 1000 per list type, 100 per ladder type, plus the parameter: type 2 with parameter 3 gives
  // 2003. A null or undefined ladder type counts as 0.
  expect(keys).toEqual([1100, 1200, 2003, 3007, 4000])
})

test('pages make one list, however often it was asked for, and a later answer takes its place', () => {
  const changes = hear(GameRankMgr.CHANGED)
  for (let i = 0; i < 2; i++) ranks.request(RLTOGExpelLandProgress, null, 3)
  expect(socket.sent).toHaveLength(1)
  tell(1, false)
  tell(2, false)
  ranks.request(RLTOGExpelLandProgress, null, 3)
  // Two pages have come, but neither was the last, so the list is still on its way: no change is
  // announced and no second request is sent.
  expect([changes.length, socket.sent.length]).toEqual([0, 1])
  tell(3, true)
  expect([ids(), changes.length]).toEqual([[1, 2, 3], 1])
  // Somebody else's question was answered too.
  tell(4, true)
  expect(ids()).toEqual([4])
})

test('a list is asked for again when its time is over, when it has none, after an error and after a lost line', () => {
  const ask = () => {
    ranks.request(RLTOGExpelLandProgress, null, 3)
    return socket.sent.splice(0).length
  }
  expect(ask()).toBe(1)
  tell(1, true)
  expect([ask(), ids()]).toEqual([0, [1]])
  // `tell` makes a list valid for 60 seconds, so 61 is just past its end. Asking then also drops
  // the old list, hence `undefined`.
  GameCore.serverTimeStamp += 61
  expect([ask(), ids()]).toEqual([1, undefined])
  tell(2, true, { next_update_time: 0 })
  expect(ask()).toBe(1)
  socket.tell(ProtoBufId.CMSG_CRESPRANKLIST, { error_code: 3 })
  expect(ask()).toBe(1)
  // This unfinished page must not survive the reconnect; otherwise the list would end as 5 and 6.
  tell(5, false)
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  expect(socket.sent.splice(0)).toHaveLength(1)
  tell(6, true)
  expect(ids()).toEqual([6])
  ranks.requestOwn(RLTLadder, LT1V1)
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  // One message from `requestOwn` and one from the reconnect; the finished list is not asked for
  // again.
  expect(socket.sent.splice(0)).toHaveLength(2)
  socket.tell(ProtoBufId.CMSG_CRESPUSERRANK, { user_id: 7, ranking_type: RLTLadder, ladder_type: LT1V1 })
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  expect(socket.sent).toEqual([])
})
