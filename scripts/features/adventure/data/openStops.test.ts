/*
 * Runs openStops on small zones laid out along one axis, where the nearer stop is simply the one
 * with the closer x, and compares the returned ids, order included.
 */
import { expect, test } from 'vitest'
import type { OuterGodsExpelStageConfRow } from '#common/tables/rows'
import { openStops, type Stop } from './openStops'

const [enter, battle] = [1, 4]

/** By id: where it lies, when it was finished, and what else its row says. */
function zone(stops: Record<number, [x: number, order?: number, row?: Partial<OuterGodsExpelStageConfRow>]>): Stop[] {
  // An x of 0 makes the stop an entry; an order of 0, the default, leaves any other stop
  // unfinished.
  return Object.entries(stops).map(([id, [x, order = 0, row]]) => ({
    conf: { StageId: Number(id), StageType: [x ? battle : enter], Position: [x, 0], ...row } as never,
    stageData: { finish_time: order, finish_order_idx: order },
  }))
}

// In the fourth case stop 2 has order 2 against 1 for stop 3, so its child 5 is expected and not
// 4. In the fifth, 1 stop is done, as the entry is left out of that count, and stop 3 asks for 2.
test.each([
  ['the nearest stops first', zone({ 1: [0], 2: [300], 3: [100] }), 0, [3, 2]],
  ['no more at once than the zone allows', zone({ 1: [0], 2: [300], 3: [100], 4: [200] }), 2, [3, 4]],
  [
    'where the road leads, however near others lie',
    zone({ 1: [0, 0, { ChildStageIds: [2] }], 2: [300], 3: [9] }),
    0,
    [2],
  ],
  [
    'from the stop that was finished last',
    zone({ 1: [0], 2: [100, 2, { ChildStageIds: [5] }], 3: [200, 1, { ChildStageIds: [4] }], 4: [300], 5: [400] }),
    0,
    [5],
  ],
  [
    'nothing that needs more finished stops',
    zone({ 1: [0], 2: [100, 1], 3: [200, 0, { RequestStageCount: 2 }] }),
    0,
    [],
  ],
  ['nothing without an entry', zone({ 2: [100], 3: [200] }), 0, []],
])('a party sees %s', (_, stops, atOnce, expected) => {
  expect(openStops(stops, atOnce).map(({ conf }) => conf.StageId)).toEqual(expected)
})
