// What both windows of results lie on: the land of the pool, the scene whose sun opens, the table, the way out.
import { type Kid, type Node, node, opacity, Skeleton } from '#engine'
import { backdrop, commonButton, keepSize, windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import runtimespine from '#ui/runtime/runtimespine.layout'
import { Cover } from '#ui/screen/Cover'
import { DrawResultWin } from './DrawResultWin'

const buttonY = -367

/** The steps of a draw follow each other without a gap. */
export function spine(name: string): Node {
  const made = Object.assign(runtimespine(), { name, y: 30 })
  made.need(RuntimeSpine).isNextFramePlay = false
  return made
}

/** The root of the window, to which its class is added with these parts and its own. */
export function drawResult(name: string, [backX, againX]: [number, number], ...kids: Kid[]) {
  const bg = backdrop('bg')
  const stage = spine('stage')
  const ground = node('ground', { y: 30 }).add(Skeleton)
  for (const land of [stage, ground.node]) land.add(Cover)
  const mask = opacity('mask', { value: 0 }, ground)
  const back = commonButton('back', { kind: 'second', w: 240, h: 70, x: backX, y: buttonY })
  const again = commonButton('again', { w: 280, h: 76, size: 30, x: againX, y: buttonY })
  const root = keepSize(windowRoot(name, {}, bg, stage, mask, ...kids, back, again))
  back.node.on('click', () => root.need(DrawResultWin).goOn())
  again.node.on('click', () => root.need(DrawResultWin).drawAgain())
  const parts = {
    bgImg: bg.add(RuntimeImg),
    enterSpine: stage.need(RuntimeSpine),
    mask,
    ground,
    btnClose: back,
    againBtn: again,
  }
  return { root, parts }
}
