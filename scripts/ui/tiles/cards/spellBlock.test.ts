/*
 * Checks that a skill's framed text block has its final height as soon as it is made, so that what
 * is placed by that height need not move when frames pass.
 */
import { expect, test } from 'vitest'
import { scenes } from '#engine'
import { startWidgets } from '#test/widgets'
import { createSpellBlock, frameSpell } from './spellBlock'

/** One line, and as many as make the plate grow. */
test.each([210441, 210112])('the block of skill %i stays as high as its plate', async spell => {
  const world = await startWidgets()
  const block = scenes.root.addChild(frameSpell(createSpellBlock(spell, 300)!, spell))
  const height = block.height
  world.advance(0.5)
  expect([block.height, block.find('plate')!.height]).toEqual([height, height])
  expect(height).toBeGreaterThanOrEqual(92)
})
