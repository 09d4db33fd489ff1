/*
 * Checks enemy selection, the chain of zones and the map's edges on a small table fed through a
 * mocked JsonUtil.get. init must run after the mock is in place, as it copies the sheets into the
 * manager.
 */
import { expect, test, vi } from 'vitest'
import { JsonUtil } from './JsonUtil'
import type { WsqzTable } from './rows'
import { WSQZDataMgr } from './WSQZDataMgr'

const seat = (BattleId: number, IsRobot: number, Figure: number, hero: number) => ({
  BattleId,
  IsRobot,
  Figure,
  Hero: [hero],
})

test('enemies are the robots of the other sides; the last zone leads nowhere', () => {
  const table = {
    OuterGodsExpelGlobalConf: [{ ClientMapRectView: [84, 304, 108, 70] }],
    OuterGodsExpelZoneConf: [
      { ZoneId: 11, MapId: 1 },
      { ZoneId: 12, MapId: 1, PreZoneId: 11 },
    ],
    OuterGodsExpelBattleSeatConf: [
      seat(1, 1, 1, 5),
      seat(1, 0, 1, 0),
      seat(1, 1, 2, 6),
      seat(1, 1, 3, 7),
      seat(2, 1, 1, 5),
      seat(2, 1, 2, 6),
    ],
  }
  // init walks sheets this table lacks, so the proxy answers with an empty list for them.
  const sheets = new Proxy(table, { get: (target, name) => target[name as keyof typeof target] ?? [] })
  vi.spyOn(JsonUtil, 'get').mockReturnValue(sheets as unknown as WsqzTable as never)
  WSQZDataMgr.init()
  const enemies = [1, 2, 3].map(id => WSQZDataMgr.getBattleSeatsEnemy(id).flatMap(({ Hero }) => Hero))
  // In battle 1 the player has Figure 1, which rules out robot 5. Battle 2 has no player and
  // battle 3 no seats.
  expect(enemies).toEqual([[6, 7], [], []])
  // 0 asks for the first zone.
  expect([0, 11, 12].map(id => WSQZDataMgr.getNextZone(1, id))).toEqual([11, 12, 0])
  expect(WSQZDataMgr.getNextZone(9, 11)).toBe(0)
  expect([WSQZDataMgr.zoneTopPadding, WSQZDataMgr.zoneLeftPadding]).toEqual([84, 70])
})
