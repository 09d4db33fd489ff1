/*
 * Checks where a long text parts and that a short one stays whole.
 */
import { expect, test } from 'vitest'
import { inTwoLines } from './inTwoLines'

test('a long text parts after the comma nearest to its middle', () => {
  // Without the tags it has 24 characters, so its middle is 12. The colon ends at 8 and the comma
  // at 18, so it parts after the colon.
  const words = '打中后还能<color=#FFC046>连击</color>：出一张数字更大的牌，连击就不停。'
  expect(inTwoLines(words).split('\n')[1]).toBe('出一张数字更大的牌，连击就不停。')
  expect(inTwoLines('点确定，出手！')).toBe('点确定，出手！')
})
