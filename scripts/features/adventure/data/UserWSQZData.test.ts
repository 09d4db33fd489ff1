/*
 * Checks how the adventure store takes in notices about one map. Before each test a fresh device
 * logs in and map 1 gets a run with zone 11 unlocked and zone 12 locked. The tests then push
 * updates or end the run through the store's own methods and read the outcome back through its
 * getters.
 */
import { beforeEach, expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { cmsg, gamedef } from '#schema/messages'
import { hear, logIn, newDevice } from '#test/players/player'

const { LOCKED, UNLOCKED, FINISHED } = gamedef.OGExpelMapZoneInfo.Status
const { FAILED, SUCCESS } = cmsg.CNotifyOGExpelMapEnd.Result
const zone = (zone_id: number, status: number) => new gamedef.OGExpelMapZoneInfo({ zone_id, status })
const data = () => UserDataMgr.wsqzData

beforeEach(async () => {
  await newDevice()
  logIn()
  data().updateMapInfo(1, new gamedef.OGExpelActiveMapInfo({ zones: [zone(11, UNLOCKED), zone(12, LOCKED)] }))
})

// Both rounds send the same zones, yet one event is expected: by the second round zone 12 is
// already the open one.
test('the map follows the party into a zone when it opens, once', () => {
  const led = hear(GameCore.WSQZ_GOTO_ZONE)
  for (let i = 0; i < 2; i++) data().updateMapZone(1, [zone(11, FINISHED), zone(12, UNLOCKED)])
  expect(led).toEqual([[zone(12, UNLOCKED)]])
  expect(data().getActiveMapZoneId(1)).toBe(12)
})

// The failed notice carries no info, so 99 has to survive from the earlier success. It is
// last_finish_time that is read here, not the finish_times of 1.
test('a party that fails leaves the victory of an earlier one', () => {
  const info = new gamedef.OGExpelFinishedMapInfo({ finish_times: 1, last_finish_time: 99 })
  data().endMap(new cmsg.CNotifyOGExpelMapEnd({ map_id: 1, result: SUCCESS, info }))
  data().updateMapInfo(1, new gamedef.OGExpelActiveMapInfo())
  data().endMap(new cmsg.CNotifyOGExpelMapEnd({ map_id: 1, result: FAILED }))
  expect([data().getMapFinisheTimes(1), data().mapIsOpen(1)]).toEqual([99, false])
})

test('what comes late for a party that is home changes nothing', () => {
  data().endMap(new cmsg.CNotifyOGExpelMapEnd({ map_id: 1, result: FAILED }))
  data().updateMapItem(1, [], [new gamedef.OGExpelMapItem({ id: 6000002, count: 5 })])
  data().updateMapStage(1, new gamedef.OGExpelMapStageInfo({ stage_id: 112 }))
  expect([data().getMapInfo(1)?.active_info, data().getMapStage(112)]).toEqual([null, undefined])
})

// Going to map 5 merely hides the mark, which stays filed under map 1; ending map 1 deletes it.
test.each<[string, () => void]>([
  ['another map', () => (data().currentMapId = 5)],
  ['the next run', () => data().endMap(new cmsg.CNotifyOGExpelMapEnd({ map_id: 1, result: FAILED }))],
  ['the next player of the device', logIn],
])('the mark of a card that the party has found is not seen by %s', (_, go) => {
  data().currentMapId = 1
  data().newBuildRed = true
  expect(data().newBuildRed).toBe(true)
  go()
  expect(data().newBuildRed).toBe(false)
})
