/*
 * Pins rounding, node search and the wording of hints by exact results, using small hand-built
 * trees and a stubbed device check.
 */
import { expect, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import { node } from '#engine'
import { forInput } from './forInput'
import { ViewUtil } from './ViewUtil'

test('numbers are rounded as they are written down, ties upwards', () => {
  expect([53, -53, 90].map(ViewUtil.angle2Rad)).toEqual([0.92, -0.92, 1.57])
  // 201 of 400 is 50.25 %, a tie at one decimal, so it becomes 50.3; a total of 0 gives a bare '0'
  // instead of a division.
  expect([ViewUtil.getRateStr(201, 400), ViewUtil.getRateStr(1, 3), ViewUtil.getRateStr(5, 0)]).toEqual([
    '50.3%',
    '33.3%',
    '0',
  ])
})

test('nodes are found at any depth, from the top down', () => {
  const inner = node('row_2')
  const tree = node('root', {}, node('row 1', {}, inner), node('row_3'), node('end'))
  expect(ViewUtil.findNodes(/^row/, tree).map(({ name }) => name)).toEqual(['row 1', 'row_2', 'row_3'])
  // 'row 1' is missing because of its blank, yet its child 'row_2' is still reached.
  expect([...ViewUtil.nodeTreeInfoLite(tree).keys()]).toEqual(['row_2', 'row_3', 'end'])
})

test.each([
  [true, '长按牌或点击神灵，还剩{0}次'],
  [false, '指向牌或指向神灵，还剩{0}次'],
])('hints name what the player can do, with fingers: %s', (isNative, text) => {
  vi.spyOn(GameCore, 'isNative', 'get').mockReturnValue(isNative)
  expect(forInput('{长按|指向}牌或{点击|指向}神灵，还剩{0}次')).toBe(text)
})
