/*
 * Pins down the text helpers with literal inputs and outputs. Methods are handed to map bare,
 * which works because they call each other through StringUtils and not through this. As map also
 * passes the index as a second argument, formatName, which takes a second one, could not be handed
 * over like that.
 */
import { expect, test } from 'vitest'
import { StringUtils } from './StringUtils'

test('placeholders', () => {
  expect(StringUtils.Format('{0}/{1}/{2}', 2024, 5, 1)).toBe('2024/5/1')
  expect(StringUtils.Format('{0}/{1}/{2}', [2024, 5, 1])).toBe('2024/5/1')
  expect(StringUtils.Format('{0}/{1}/{2}', 2024, 5)).toBe('2024/5/{2}')
  // Value 0 puts "{1}" in the place of "{0}", and the pass for value 1 then fills both.
  expect(StringUtils.Format('{0}-{1}', '{1}', 'x')).toBe('x-x')
  // In a plain replacement string "$&" would stand for the matched placeholder and give "{0}".
  expect(StringUtils.Format('{0}', '$&')).toBe('$&')
  expect(StringUtils.Format('', 1)).toBe('')
  expect(StringUtils.fiterNull(StringUtils.Format('{0}{1}', [1, null]))).toBe('1')
})

test('Chinese numerals', () => {
  expect([0, 1, 10, 11, 20, 21, 99, 100].map(StringUtils.digitNumToChinese)).toEqual([
    '',
    '一',
    '十',
    '十一',
    '二十',
    '二十一',
    '九十九',
    '100',
  ])
  expect(['零', '九', '十'].map(StringUtils.ChineseToDigit)).toEqual([0, 9, -1])
  expect([1, 2, 3, 11].map(StringUtils.MultipleToChinese)).toEqual(['单', '双', '三', ''])
})

test('amounts are cut, not rounded', () => {
  const whole = [0, 99_999, 100_000, 99_999_999, 100_000_000, -123_456]
  expect(whole.map(StringUtils.CurrencyFormat)).toEqual(['0', '99999', '10万', '9999万', '1亿', '-123456'])
  // 100,000 divides evenly and so shows no point, while 100,001 is 10.0001 and keeps its zero.
  const point = [100_000, 100_001, 123_456, 129_999, 250_000_000]
  expect(point.map(StringUtils.CurrencyFormatPoint1)).toEqual(['10万', '10.0万', '12.3万', '12.9万', '2.5亿'])
})

test.each([
  ['TWFu', 'Man'],
  ['TWE=', 'Ma'],
  ['TQ==', 'M'],
])('Base64 %s', (base64, text) => {
  expect(StringUtils.ArrayBufferToString(StringUtils.Base64ToArrayBuffer(base64)!)).toBe(text)
  expect(StringUtils.ArrayBufferToBase64(StringUtils.StringToArrayBuffer(text))).toBe(base64)
})

test('Base64 over several lines, and none', () => {
  expect(StringUtils.ArrayBufferToString(StringUtils.Base64ToArrayBuffer('TW\r\nFu')!)).toBe('Man')
  expect(StringUtils.Base64ToArrayBuffer('')).toBeNull()
})

test('widths', () => {
  // \x80 is code 128, the last one that counts as narrow: 1 + 2 + 1.
  expect(StringUtils.GetStrByteLen('a神\x80')).toBe(4)
  // The "c" brings the width to 3, which is the limit itself, so it is cut.
  expect(StringUtils.GetStrByMaxBytes('abc', 3)).toBe('ab...')
  expect(StringUtils.GetStrByMaxBytes('abc', 4)).toBe('abc')
  expect(StringUtils.GetStrByMaxBytes('abc', 0)).toBeNull()
})

test('names are cut between characters as people see them', () => {
  const family = '👨‍👩‍👧'
  expect(StringUtils.formatName('一二三四五六七八九十')).toBe('一二三四五六七八九...')
  expect(StringUtils.formatName(`${family}🇨🇳👍🏽é!`, 4)).toBe(`${family}🇨🇳👍🏽é...`)
  // Two skin tones in a row stay apart, though a single one joins the emoji before it.
  expect(StringUtils._stringToArray('🏽🏽a')).toEqual(['🏽', '🏽', 'a'])
})

test('valid names', () => {
  const names = ['宙斯_01', '神'.repeat(20), '神'.repeat(21), 'a b', '宙斯😀', '']
  expect(names.map(StringUtils.CheckIsYZH)).toEqual([true, true, false, false, false, false])
  expect(['宙斯·A-1_', '宙斯!', ''].map(StringUtils.CheckHasSpecialCode)).toEqual([false, true, false])
})

test('spell values before and after an upgrade', () => {
  const [share, added] = StringUtils.mergeStringArrays(['0.07'], [0.25, '<color=#fff>5</color>'])
  expect(share).toMatch(/^7% .*bg_jiantou.* 25%$/)
  expect(added).toBe('<color=#fff>5</color>')
})
