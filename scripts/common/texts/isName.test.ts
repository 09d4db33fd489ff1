/*
 * Tries isName with a limit of seven, on two fine names and on samples that it refuses.
 */
import { expect, test } from 'vitest'
import { isName } from './isName'

/**
 * Seven code points, within the limit, so only the accents can refuse it.
 */
const tower = `a${'\u0301'.repeat(6)}`

test.each([
  ['洛基', true],
  ['Zoë·索尔', true],
  ['', false],
  ['一二三四五六七八', false],
  ['洛 基', false],
  ['洛\n基', false],
  ['<b>', false],
  ['{0}', false],
  ['洛\u200b基', false],
  ['\u202e基洛', false],
  ['\u3164', false],
  [tower, false],
])('%j is a name: %s', (text, isFine) => {
  expect(isName(text, 7)).toBe(isFine)
})
