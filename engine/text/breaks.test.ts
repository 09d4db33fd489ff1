import { expect, test } from 'vitest'
import { mayPart, partsPhrases } from './breaks'

/** A text with a sign wherever a line may end: | between phrases, / within one. */
function marked(text: string): string {
  const letters = [...text]
  return letters
    .map((next, i) => {
      const before = letters[i - 1]
      if (!before || !mayPart(before, next)) return next
      return (partsPhrases(before, next) ? '|' : '/') + next
    })
    .join('')
}

test.each([
  '瓦/尔/基/里·|常/用',
  '头/像：|布/伦/希/尔/德',
  '获/得|【雷/霆】|后，|可/再/用|《雷》',
  '招/募|10次',
  '概/率|+20%。',
  '第1名/起，|共|5个/卡/组',
  '第一/周',
  'go |to |Valhalla',
  '每/天|05:00开/放',
])('%s', expected => {
  expect(marked(expected.replace(/[|/]/g, ''))).toBe(expected)
})
