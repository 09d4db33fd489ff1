import { expect, test } from 'vitest'
import { scenes, view } from '#engine'
import { startGame } from '#test/battles/tableGame'
import { boxOf } from '#test/phone/places'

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
    expect(confirm!.right + 20).toBeLessThan(endTurn!.left)
    expect(cancel!.right + 20).toBeLessThan(confirm!.left)
  },
)
