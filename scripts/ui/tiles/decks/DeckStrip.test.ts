/*
 * Compares the height at which a strip shows eight cards with that of a single one: both must
 * match, and eight must be lower than the strip's root.
 */
import { expect, test } from 'vitest'
import { scenes } from '#engine'
import { startWidgets } from '#test/widgets'
import { deckStrip } from './deckStrip.pieces'

test('the cards of a deck that is not full yet stay within the strip', async () => {
  await startWidgets()
  const { root, strip } = deckStrip('deck', '通用卡组', '编辑', {})
  scenes.root.addChild(root)
  const heightOf = (cards: readonly number[]) => {
    strip.showCards(cards)
    const { children, scale } = strip.row.node
    return children[0]!.height * scale
  }
  const whole = heightOf([1, 2, 3, 4, 5, 6, 7, 8])
  expect(whole).toBeLessThan(root.height)
  expect(heightOf([1])).toBeCloseTo(whole)
})
