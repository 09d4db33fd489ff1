/*
 * Checks the sizes that texts take at once and the places a row gives them.
 */
import { expect, test } from 'vitest'
import { label, layout, richText } from '#engine'

test('smoke', () => {
  const l = label('a', { text: '神牌', size: 20 })
  expect([l.node.width, l.node.height]).toEqual([40, 28])
  l.text = '一二三'
  expect(l.node.width).toBe(60)
  const s = label('a', { text: '一二三四五六七八九十', size: 20, w: 100 })
  expect([s.node.width, s.node.height, s.laidOut().width]).toEqual([100, 28, 100])
  const r = richText('r', { text: '一二三四五六七八九十', size: 20, w: 100 })
  expect([r.node.width, r.node.height, r.lineCount]).toEqual([100, 56, 2])
  const row = layout('row', { gapX: 10 }, l, s, r)
  expect([row.node.width, row.node.height]).toEqual([60 + 100 + 100 + 20, 56])
  // The row is 280 wide and starts at -140: -140 + 30 = -110, then -70 + 50 = -20, then 40 + 50 =
  // 90.
  row.apply()
  expect(row.node.children.map(c => c.x)).toEqual([-110, -20, 90])
})
