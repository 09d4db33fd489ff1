// The tutorial's battles, played by touching what they point at.
import { expect } from 'vitest'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { input, type Node, scenes } from '#engine'
import { GuideScene } from '#features/guide/battle/GuideScene'
import type { World } from '#test/harness'
import { GuideView } from '#ui/guide/GuideView'
import { WinMgr } from '#ui/windows/WinMgr'

/** Where a finger goes: hand cards lie below the overlay, which lets the touch pass. */
export function touch(world: World, node: Node): void {
  const { x, y } = node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)
  const at = scenes.camera.toView(x, y)
  input.down(at.x, at.y)
  world.steps(3)
  input.up(at.x, at.y)
  world.steps(1)
}

/** From the chapter's window to the table. */
export function begin(world: World): void {
  world.advance(1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GuideInfoWin)
  world.tap('guideInfoWin/start')
}

/** Answers the life of both at the beginning of each step. `meet` is told of a step once all of it is shown. */
export function learn(world: World, guideId: number, meet?: (step: number) => void) {
  const { guideData } = UserDataMgr
  const scene = scenes.root.getDeep(GuideScene)!
  const overlay = scenes.root.getDeep(GuideView)!
  const life: Record<number, [own: number, enemy: number]> = {}
  const steps: number[] = []
  const met = new Set<number>()
  for (let i = 0; i < 900 && guideData.finishedGuideId < guideId; i++) {
    world.advance(0.2)
    const step = guideData.currentIndexedId
    if (!step) continue
    if (steps.at(-1) !== step) {
      steps.push(step)
      life[step] = [scene.table.self.hp, scene.table.enemy.hp]
      continue
    }
    if (!met.has(step)) meet?.(step)
    met.add(step)
    const { awaited } = overlay
    if (awaited?.shown) touch(world, awaited)
  }
  return { scene, steps, life }
}
