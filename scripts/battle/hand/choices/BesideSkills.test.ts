/*
 * Checks on a started touch game that the buttons keep clear of the skills, of each other and of
 * the player's effects in windows of several shapes. Each test resizes the window and advances the
 * world before it measures, so that the layout can follow.
 */
import { expect, test } from 'vitest'
import { scenes, view } from '#engine'
import { startGame } from '#test/battles/tableGame'
import { boxOf } from '#test/phone/places'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

test.each([
  [1180, 820],
  [720, 680],
  [800, 360],
])(
  'the end of a turn lies beside the skills, and the other buttons apart, in a window of %i x %i',
  async (width, height) => {
    const { world } = await startGame(3, 2, { touch: true })
    view.fit(width, height)
    world.advance(0.1)
    const [cancel, confirm, endTurn, skills] = ['cancel', 'confirm', 'endTurn', 'spellAreaSelf'].map(name =>
      boxOf(scenes.root.find(name)!),
    )
    expect(endTurn!.right).toBeLessThan(skills!.left)
    // The buttons must stay more than 20 apart even after they have moved closer.
    expect(confirm!.right + 20).toBeLessThan(endTurn!.left)
    expect(cancel!.right + 20).toBeLessThan(confirm!.left)
  },
)

test.each([
  [1200, 900],
  [1600, 900],
  [800, 360],
])('many effects on the player end beside his buttons in a window of %i x %i', async (width, height) => {
  const { world } = await startGame(3, 2, { touch: true })
  view.fit(width, height)
  const [effects, cancel] = ['buffSelf', 'cancel'].map(name => scenes.root.find(name)!)
  // Twelve effects make the row long enough to press towards the buttons.
  for (let i = 0; i < 12; i++) effects!.addChild(createPrefabNode('prefabs/game/buff')!)
  world.advance(0.1)
  expect(boxOf(effects!).right).toBeLessThan(boxOf(cancel!).left)
})
