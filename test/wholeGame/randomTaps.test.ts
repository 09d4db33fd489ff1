/*
 * Plays the client against a live server by tapping random nodes, and fails on the first error the
 * app reports. In each round touchables gathers what a finger could hit now, dice picks one of
 * them, and steps lets client and server go on. Now and then ghosts looks for listeners whose
 * nodes are gone. The two seeds differ in their taps, in the width of the view and in whether the
 * client counts as native.
 */
import { expect, test, vi } from 'vitest'
import '#assets/art/index'
import { GameCore } from '#core/GameCore'
import { app, Button, input, loop, type Node, scenes, view } from '#engine'
import { parseConfData } from '#hotUpdate/InitRes'
import { clearWorld, load } from '#test/harness'
import { enter, startLive } from '#test/players/liveServer'

/** More of them find what happens rarely. */
const taps = Number(process.env.TAPS ?? 1000)
/**
 * In milliseconds, growing with the number of taps: 1000 of them may take 80 seconds.
 */
const timeout = 60_000 + taps * 20
/** What leaves the game or pays. */
const leaves = /logout|exit|quit|recharge_|\/pay$|records/i

/** The server answers meanwhile. */
async function steps(count: number): Promise<void> {
  // Each frame gives the event loop a turn through setImmediate; without it no message of the
  // server could arrive between frames.
  for (let i = 0; i < count; i++) {
    loop.step()
    loop.show()
    await new Promise(resolve => setImmediate(resolve))
  }
}

/** The same in every run. */
function dice(seed: number): (sides: number) => number {
  let last = seed
  // With seed 1 the first number is 16807, so roll(4) gives 3. A seed of 0 would stay 0 for ever.
  return sides => {
    last = (last * 16_807) % 2_147_483_647
    return last % sides
  }
}

/**
 * In the node's own space, where its anchor is the origin: with anchor 0 and a width of 100 the
 * middle lies at x = 50, with anchor 0.5 at 0.
 */
const middle = (node: Node) => node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)

/** Whatever answers a finger on its middle. */
function touchables(node: Node): Node[] {
  // A hidden node hides its children too, so the whole branch is skipped.
  if (!node.shown) return []
  const { x, y } = middle(node)
  let hit: Node | null = node.get(Button)?.takesTaps || node.has('touch-end') ? input.at(x, y) : null
  // The tutorial lies over everything and lets the finger through to what it means.
  while (hit && hit !== node && hit.name !== 'guide') hit = hit.parent
  return [...(hit && !leaves.test(node.path) ? [node] : []), ...node.children.flatMap(touchables)]
}

/** Whoever is gone, and still hears what happens. */
function ghosts(): string[] {
  const { lines } = GameCore.eventMgr as unknown as { lines: Map<string, { entries: { target?: unknown }[] }> }
  const targets = [...lines.values()].flatMap(({ entries }) => entries.map(({ target }) => target as Partial<Node>))
  // Compared with false and not just tested, since a target that is no node has no alive at all
  // and is no ghost.
  return targets.filter(target => target?.alive === false).map(target => target.constructor!.name)
}

test.each([1, 2])('wherever it is tapped, the game goes on (%i)', { timeout }, async seed => {
  await startLive()
  clearWorld()
  await load()
  parseConfData()
  // Until here loadScene is a mock; gotoLobby below needs the real one to reach the lobby.
  vi.mocked(GameCore.loadScene).mockRestore()
  vi.spyOn(GameCore.res, 'loadRemote').mockResolvedValue({})
  GameCore.isNative = seed % 2 === 0
  view.fit(GameCore.isNative ? 2000 : 1600, 900)
  await enter(`1390000000${seed}`)
  GameCore.gotoLobby()
  while (!GameCore.currentSceneIsLobby) await steps(1)

  const errors: unknown[] = []
  app.on('error', error => errors.push(error), errors)
  const roll = dice(seed)
  const done: string[] = []
  for (let i = 0; i < taps; i++) {
    const all = touchables(scenes.root)
    // With nothing to touch, roll(0) is NaN and finds no node, so the tap goes to the middle of
    // the root.
    const node = all[roll(all.length)] ?? scenes.root
    const { x, y } = scenes.camera.toView(middle(node).x, middle(node).y)
    done.push(node.path)
    // One tap in four is doubled, and the second press follows the first release without a frame
    // between them.
    for (let again = roll(4) === 0 ? 2 : 1; again > 0; again--) {
      input.down(x, y)
      await steps(3)
      input.up(x, y)
    }
    await steps(1 + roll(25))
    // Errors may surface some frames after their cause, so the last five paths are told, not just
    // the last.
    if (errors.length > 0) throw new Error(`after ${done.slice(-5).join(', ')}`, { cause: errors[0] })
    if (i % 50 === 0) expect(ghosts()).toEqual([])
  }
})
