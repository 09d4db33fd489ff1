/*
 * Plays the zone map against a simulated server: messages are told to the client, time is advanced
 * by hand, and the window, its nodes and the requests sent are checked. `begin` sets up a fresh
 * lobby, an active map and the open window for each test. Nothing follows a message until the
 * world advances, so most steps end with `advance`.
 */
import { expect, test } from 'vitest'
import { JsonUtil } from '#common/tables/JsonUtil'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { input } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import type { MapZoneWin } from './MapZoneWin'

/**
 * The stop numbers in these tests, such as 112, belong to this zone.
 */
const [mapId, zoneId] = [1, 11]
const { UNLOCKED, LOCKED } = gamedef.OGExpelMapZoneInfo.Status

/** A party at the entry of the first zone. */
async function begin(info: Init<gamedef.OGExpelActiveMapInfo> = {}) {
  // The tests work on the real tables, so changed rows for this map can change the expected stops.
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  const { OuterGodsExpelStageConf, OuterGodsExpelZoneConf, WSQZ_Story } = JsonUtil.get('wsqz')!
  const zones = OuterGodsExpelZoneConf.filter(({ MapId }) => MapId === mapId).map(({ ZoneId }) => ZoneId)
  const { wsqzData } = UserDataMgr
  // All stories count as read before the window opens, so that no unread one comes between.
  for (const { Id } of WSQZ_Story) wsqzData.addReadedStory(Id)
  // Only the first zone is unlocked, and no stage has a finish time yet. `info` is spread last, so
  // a test can replace any of these values, as with `finished_time: 99`.
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELMAPSTART, {
    map_id: mapId,
    map_info: {
      zones: zones.map((zone_id, i) => ({ zone_id, status: i ? LOCKED : UNLOCKED })),
      stages: OuterGodsExpelStageConf.filter(({ ZoneId }) => zones.includes(ZoneId)).map(({ StageId }) => ({
        stage_id: StageId,
      })),
      heroes: [13, 3, 16].map(hero_id => ({ base_data: { hero_id, hp: 9, max_hp: 20 } })),
      ...info,
    },
  })
  // The windows are opened in the order in which a player reaches them. The test of the failed
  // party needs the lower two to see which of them close.
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LandWin, WinMgr.Hide)
  WinMgr.showWin(WinMgr.LandMapWin, WinMgr.Hide, 1)
  const window = WinMgr.showWin(WinMgr.MapZoneWin, WinMgr.Hide, mapId) as MapZoneWin
  const asked = () => server.sent.filter(({ name }) => name.includes('OGExpel'))
  world.advance(0.2)
  // Stops that are not yet to be seen exist as inactive nodes, so only active ones count.
  const seen = () => window.stops.children.filter(({ active }) => active).map(({ name }) => name)
  // `order` serves both as the time and as the place in the sequence, so later stops must get
  // higher numbers.
  const finish = (stage_id: number, order: number) => {
    const stage = { stage_id, finish_time: order, finish_order_idx: order }
    server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESTAGE, { map_id: mapId, stage })
    world.advance(1)
  }
  return { world, server, window, seen, finish, asked }
}

test('each finished stop opens the road behind it, adds one line and pushes the fog back', async () => {
  const { window, seen, finish } = await begin()
  expect(seen()).toEqual(['stop_111', 'stop_112', 'stop_113'])
  // The range before any stop is finished is the first entry, so that the first push is compared
  // too.
  const ranges = [window.fogCtrl.range]
  for (const [i, stage] of [112, 114, 115].entries()) {
    finish(stage, i + 1)
    expect(window.lineNode).toHaveLength(i + 1)
    ranges.push(window.fogCtrl.range)
  }
  // Stop 113 was open at the start, but is gone once the party has gone by way of 112.
  expect(seen()).toEqual(['stop_111', 'stop_112', 'stop_114', 'stop_115', 'stop_117'])
  // The map has followed the party.
  const { x, y } = window.stops.child('stop_115')!
  // The last stop finished belongs in the middle, so the map stands at its negated place, as far
  // as the edges allow.
  const { zoneEventNode: map } = window
  expect([map.x, map.y]).toEqual([window.checkXPosIsInRect(-x), window.checkYPosIsInRect(-y)])
  // Compared with a sorted copy: the range may stay equal from one stop to the next, but never
  // shrink.
  expect(ranges).toEqual(ranges.toSorted((a, b) => a - b))
  expect(UserDataMgr.wsqzData.getActiveMapZoneId(mapId)).toBe(zoneId)
})

test('who guards the exit looks like a guard until he falls', async () => {
  const { window, finish } = await begin()
  const exit = window.zoneEventComps.find(({ conf }) => conf.StageType.includes(2))!
  // The second entry is false while the status sprite is inactive, and its picture otherwise.
  const shown = () => [exit.iconSp.picture, exit.statuSp.node.active && exit.statuSp.picture]
  expect(shown()).toEqual([`adventure/wsqz/stageicon_${exit.conf.IconType}`, false])
  finish(exit.stageId, 1)
  expect(shown()).toEqual(['adventure/wsqz/stageicon_2', 'adventure/wsqz/bg_biaoshi_chukou'])
})

test('the map stops where its edges would leave more than the frame may show', async () => {
  const { window } = await begin()
  // A fixed size makes the limits independent of the picture of the zone.
  Object.assign(window.zoneEventNode, { width: 2048, height: 1536 })
  // Both requests lie far outside, so the limits themselves come back. They differ by side: 294
  // one way, 528 the other.
  expect([5000, -5000].map(x => window.checkXPosIsInRect(x))).toEqual([294, -528])
  expect([5000, -5000].map(y => window.checkYPosIsInRect(y))).toEqual([402, -426])
})

test('a finger that moves the map opens no stop, and the fog goes along', async () => {
  const { world, window } = await begin()
  const { zoneEventNode: map, fogCtrl } = window
  const at = window.item(112)!.node.toWorld(0, 0)
  const [before, fog] = [
    { x: map.x, y: map.y },
    { x: fogCtrl.node.x, y: fogCtrl.node.y },
  ]
  input.down(at.x, at.y)
  input.move(at.x - 60, at.y + 30)
  input.up(at.x - 60, at.y + 30)
  world.advance(0.2)
  // The finger goes by -60 and 30, but the map may stop earlier at an edge, so the expected place
  // is limited too.
  const moved = { x: window.checkXPosIsInRect(before.x - 60), y: window.checkYPosIsInRect(before.y + 30) }
  expect({ x: map.x, y: map.y }).toEqual(moved)
  // Without this a map that was already at its limit would pass unmoved.
  expect(moved).not.toEqual(before)
  // Zero digits allow a difference of less than half a unit.
  expect(fogCtrl.node.x - fog.x).toBeCloseTo(moved.x - before.x, 0)
  expect(window.monsterView.node.active).toBe(false)
  // The stop has moved with the map, so the second touch is shifted by the way really covered, not
  // by that of the finger.
  input.down(at.x + moved.x - before.x, at.y + moved.y - before.y)
  input.up(at.x + moved.x - before.x, at.y + moved.y - before.y)
  world.advance(0.2)
  expect(window.monsterView.node.active).toBe(true)
})

test('a guard is first found, then fought: both with one tap', async () => {
  const { world, server, window, asked } = await begin()
  const place = { map_id: mapId, stage_id: 112 }
  window.selectEvent(window.item(place.stage_id)!)
  window.monsterView.clickStart()
  // The server first reports the event as opened, then answers the request. Only the one tap above
  // was made, so the request for the battle has to follow from these.
  const info = { cur_event_id: 1121, root_event_id: 1121, status: gamedef.OGExpelMapEventInfo.Status.OPENED }
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEEVENT, { ...place, info })
  server.tell(ProtoBufId.CMSG_CRESPOGEXPELSTARTEVENT)
  world.advance(1)
  expect(() => world.tap('monsterView/start'), 'the fight is on its way').toThrow('off')
  // The lists must be equally long, so a request sent twice would fail here.
  expect(asked()).toMatchObject([
    { name: 'CReqOGExpelStartEvent', message: { ...place, event_id: 1121, root_event_id: 1121 } },
    { name: 'CReqOGExpelStartBattle', message: { ...place, root_event_id: 1121 } },
  ])
})

test('nobody leaves a finished map before it has its seal', async () => {
  const { world, window, asked } = await begin({ finished_time: 99 })
  // Too early: the window has had only 0.2 seconds, and the click must send nothing.
  window.clickFinisheClose()
  expect(asked()).toEqual([])
  world.advance(1)
  // The request is out a second later, without another click; the next click then closes the
  // window.
  expect(asked()).toMatchObject([{ name: 'CReqOGExpelMapEnd', message: { map_id: mapId } }])
  window.clickFinisheClose()
  world.advance(1)
  expect(WinMgr.isPopWin(WinMgr.MapZoneWin)).toBe(false)
})

test('a card that the last guard leaves behind goes into no deck any more', async () => {
  const { world, server } = await begin({ finished_time: 99 })
  world.advance(1)
  // Success leaves the window open, while the failure in the next test closes it.
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELMAPEND, { map_id: mapId, result: cmsg.CNotifyOGExpelMapEnd.Result.SUCCESS })
  GameCore.emit(GameCore.NOTIFY_GET_ITEM_CLOSED, 1001)
  world.advance(1)
  expect(WinMgr.isPopWin(WinMgr.MapZoneWin)).toBe(true)
})

test('when a party fails, everything above the lands closes', async () => {
  const { world, server } = await begin()
  const { FAILED } = cmsg.CNotifyOGExpelMapEnd.Result
  server.tell(ProtoBufId.CMSG_CNOTIFYOGEXPELMAPEND, { map_id: mapId, result: FAILED })
  world.advance(1)
  const { LandWin, LandMapWin, MapZoneWin } = WinMgr
  expect(([LandWin, LandMapWin, MapZoneWin] as const).map(key => WinMgr.isPopWin(key))).toEqual([true, false, false])
  expect(UserDataMgr.wsqzData.mapIsOpen(mapId)).toBe(false)
})

test('an enemy tells the hit points that he has in this battle', async () => {
  const { world, window } = await begin()
  const { monsterView } = window
  // An event without a battle falls back to 0, and a battle without a first enemy gives undefined,
  // so `find` passes over both.
  const hpIn = (battle = 0) => WSQZDataMgr.getBattleSeatsEnemy(battle)[0]?.Hp
  const event = JsonUtil.get('wsqz')!.OuterGodsExpelEventConf.find(({ BattleId }) => hpIn(BattleId))!
  // The panel is filled directly, so the event need not belong to the open stop.
  monsterView.setData(mapId, 112, event.EventId)
  monsterView.monsterListCtrl.items[0]!.emit('touch-end')
  world.advance(0.2)
  expect(world.texts('heroInfo')).toContain(StringUtils.Format(words_ch.herodetail_hp, hpIn(event.BattleId)!))
})
