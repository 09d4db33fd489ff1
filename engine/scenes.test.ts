/*
 * Checks how scenes are switched and how the viewport measures itself. Small served scenes write
 * each build, load and destroy into `said`, so the tests can compare the exact order. Switches
 * need both settled promises and steps of the world, which `settle` supplies by turns.
 */
import { beforeEach, expect, test } from 'vitest'
import { assets, Component, make, node, scenes, view } from '#engine'
import { start, type World } from '#test/harness'

let g: World
let said: string[]

class Say extends Component {
  override onLoad() {
    said.push(`${this.node.name} load in ${scenes.name}`)
  }
  override onDestroy() {
    said.push(`${this.node.name} destroy`)
  }
}
const say = make(Say)

/**
 * The promise hands out its resolver at once, so `release` is set before any test runs. Once
 * released, the gate stays open for the rest of the file.
 */
let release = () => {}
const gate = new Promise<void>(resolve => (release = resolve))
const scene = (name: string) => async () => ({
  [`scenes/${name}`]: () => {
    said.push(`build ${name}`)
    return node('Canvas', {}, say(name))
  },
})

assets.serve({
  folders: {
    'scenes/test-a': scene('test-a'),
    'scenes/test-b': scene('test-b'),
    'scenes/test-slow': async () => {
      await gate
      return scene('test-slow')()
    },
  },
})

/** Lets real promises settle between the steps. */
async function settle(): Promise<void> {
  for (let i = 0; i < 5; i++) {
    await Promise.resolve()
    await new Promise(resolve => setImmediate(resolve))
    g.steps(1)
  }
}

beforeEach(async () => {
  g = await start()
  // Cleared after the start, so that a test sees only its own entries.
  said = []
})

test('switching: in a later step, all onDestroy before the new tree is built, kept nodes stay', async () => {
  scenes.run('test-a')
  expect(scenes.name).toBe('')
  await settle()
  const old = scenes.root
  const kept = say('kept').node
  scenes.keep(kept)
  // Keeping the node put it into the running scene and loaded it; that entry is dropped here. It
  // must not load again after the switch.
  said = []
  scenes.run('test-b', () => said.push('done'))
  await settle()
  expect(said).toEqual(['test-a destroy', 'build test-b', 'test-b load in test-b', 'done'])
  expect([old.alive, kept.alive, kept.parent, scenes.name]).toEqual([false, true, scenes.root, 'test-b'])
  said = []
  // Asking for the scene that is already shown builds it afresh.
  scenes.run('test-b')
  await settle()
  expect(said).toEqual(['test-b destroy', 'build test-b', 'test-b load in test-b'])
})

test('a later request takes the place of one that still waits', async () => {
  scenes.run('test-slow', () => said.push('first'))
  scenes.run('test-a')
  scenes.run('test-b', () => said.push('last'))
  release()
  await settle()
  // test-a is never built: when the slow load ends, only the latest name counts. The callbacks of
  // replaced requests still run, in the order they were made.
  expect(said).toEqual(['build test-b', 'test-b load in test-b', 'first', 'last'])
})

test('an unknown scene is reported, and nobody waits', async () => {
  scenes.run('test-none', () => said.push('done'))
  expect(() => g.steps(1)).toThrow('There is no scene "test-none"')
  expect(said).toEqual(['done'])
})

// The tighter side sets the scale: 1024 / 1600 is 0.64 and 768 / 900 about 0.85, so 0.64 wins and
// the height becomes 768 / 0.64 = 1200 units.
test.each([
  [1600, 900, 1600, 900, 1],
  [2000, 900, 2000, 900, 1],
  [1024, 768, 1600, 1200, 0.64],
])('a window of %i x %i shows %i x %i units', (w, h, width, height, scale) => {
  const seen: number[] = []
  // Reads the root inside the listener: it must have its new width before 'resize' goes out, and
  // the event must come once.
  view.on('resize', () => seen.push(scenes.root.width))
  view.fit(w, h)
  expect([view.width, view.height, view.scale, seen]).toEqual([width, height, scale, [width]])
})
