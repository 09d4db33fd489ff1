/*
 * Wraps a story's body in a root that fills the screen, and gives it clips to fade in and out.
 */
import { Align, Clips, clip, type Node, node, type Opacity, track } from '#engine'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'

/** A story fills the screen, and fades in and out. */
export function fading(name: string, body: Opacity): Node {
  const root = node(name, {}, body)
  for (const part of [root, body.node]) part.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  root.add(NotchScreenAdapter, { notChangeNode: [root, body.node], isDeep: false })
  // Pairs of seconds and opacity: from 0 to 255 within 0.3 seconds.
  const enter = clip(track(body, 'value', [0, 0], [0.3, 255]))
  const exit = clip(track(body, 'value', [0, 255], [0.2, 0]))
  root.add(Clips, { clips: { enter, exit }, first: 'enter', auto: true })
  return root
}
