/*
 * Lays out a small guide table, runs GuideConf.init on it once, and checks the walk from step to
 * step, the lookup by moment and mode, and the nicknames.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { putTable, shipTables } from '#test/tables'
import { GuideConf } from './GuideConf'

afterAll(shipTables)

beforeAll(() => {
  const steps = (guideId: number, count: number, more = {}) =>
    Array.from({ length: count }, (_, i) => ({ guideId, stepId: i + 1, ...more }))
  const third = steps(3, 37)
  // Step 3001 passes by itself, so the walk from 2026 has to land on 3002.
  third[0] = { ...third[0]!, autoPass: 1 } as (typeof third)[0]
  putTable('guide', {
    GuideConf: [
      ...steps(1, 11),
      ...steps(2, 26),
      ...third,
      ...steps(101, 2, { timeType: 7, modeId: 3 }),
      ...steps(102, 1),
    ],
    randomname: [{ prefix1: ['a'], prefix2: ['b'], prefix3: ['c'], mid: ['-'], suffix1: ['x'], suffix2: ['y'] }],
  })
  GuideConf.init()
})

test('the way through the guides passes over automatic steps and ends after the last', () => {
  // 1011 is the last of 11 steps, so 2001 follows; 3037 leads to a guide 4 without rows, and guide
  // 9 is unknown.
  expect([1005, 1011, 2026, 3037, 9001].map(GuideConf.getNextGuideIndexedId)).toEqual([1006, 2001, 3002, 0, 0])
  expect(GuideConf.lastGuideid).toBe(3)
})

test('timing guides are found by moment and mode', () => {
  // Both steps of guide 101 carry the moment, so its id comes twice.
  expect(GuideConf.getGuideIdsByTiming(7, 3)).toEqual([101, 101])
  expect(GuideConf.getGuideIdsByTiming(7)).toBeUndefined()
})

test('nicknames have a beginning, a middle and an end', () => {
  const names = new Set(Array.from({ length: 200 }, GuideConf.getRandomName))
  expect([...names].sort()).toEqual(['a-x', 'a-y', 'b-x', 'b-y', 'c-x', 'c-y'])
})
