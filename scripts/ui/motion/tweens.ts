/*
 * Ready-made motions for nodes: fades, shakes, a pass across, a change of scale, clips and a
 * flying trail. The tweens are started here; apart from the trail's, they are returned, alone or
 * within a Shake, so that the caller can hold on to them. Callbacks are the last step of their
 * tween.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { Clips, type Node, Opacity, type Tween, tween } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { bentWay } from './geometry'

type Done = ((...args: never[]) => void) | null

export function fadeIn(
  node: Node,
  delay = 0,
  seconds = 0.3,
  fromScale = 1,
  toScale = 1,
  done: Done = null,
  thisArg: unknown = null,
  args: readonly unknown[] = [],
) {
  // Without an Opacity nothing moves, done is not called and null comes back.
  const opacity = node.get(Opacity)
  if (!opacity) return null
  opacity.value = 0
  if (fromScale !== toScale) node.scale = fromScale
  return fade(opacity, 255, delay, seconds, fromScale, toScale)
    .call(() => done?.apply(thisArg, args as never[]))
    .start()
}

export function fadeOut(node: Node, delay = 0, seconds = 0.3, toScale = 1, done: Done = null, thisArg: unknown = null) {
  const opacity = node.get(Opacity)
  if (!opacity) return null
  // The scale starts from what the node has at the call, not after the delay. With the default
  // toScale a node at 0.8 grows to 1 while it fades.
  return fade(opacity, 0, delay, seconds, node.scaleX, toScale)
    .call(() => done?.call(thisArg))
    .start()
}

/**
 * Returns the tween unstarted, so that the callers can append their callback. The tween's target
 * is the Opacity, so the node's scale is set by hand: from 1 to 1.5 it is 1.25 at half the time.
 */
function fade(opacity: Opacity, value: number, delay: number, seconds: number, from: number, to: number) {
  const { node } = opacity
  return tween(opacity)
    .wait(delay)
    .to(seconds, { value }, 'linear', share => {
      if (from !== to) node.scale = from + (to - from) * share
    })
}

/**
 * A running shake with the place where the node stood before, for putting it back after an early
 * stop.
 */
export interface Shake {
  posx: number
  posy: number
  _tween: Tween<Node>
}

/** Without `rounds` it shakes until its tween is stopped; the node then has to be put back. */
export function tweenShake(node: Node, amplitude = 0.5, step = 0.03, rounds = 0): Shake {
  const { x, y } = node
  // With the default amplitude the four corners lie 1.5 away and the fifth step 0.5; six steps of
  // 0.03 make a round of 0.18 seconds.
  const far = 1 + amplitude
  const _tween = tween(node)
    .to(step, { x: x + far, y: y + far })
    .to(step, { x: x + far, y: y - far })
    .to(step, { x: x - far, y: y + far })
    .to(step, { x: x - far, y: y - far })
    .to(step, { x: x + amplitude, y: y + amplitude })
    .to(step, { x, y })
    .repeat(rounds > 0 ? rounds : undefined)
    .start()
  return { posx: x, posy: y, _tween }
}

/** Thrown to one side at once, then it swings back to rest, each time less far. */
export function tweenQuake(node: Node, far: number, seconds = 0.36): Shake {
  const { x, y } = node
  const _tween = tween(node)
    .run(seconds, share => {
      // At half the time a quarter of the swing is left, at the end nothing, so the node stops
      // exactly at x and y.
      const left = far * (1 - share) ** 2
      node.x = x + left * 0.6 * Math.cos(share * 19)
      node.y = y - left * Math.cos(share * 25)
    })
    .start()
  return { posx: x, posy: y, _tween }
}

/** Comes in from the left, stays, leaves to the right. */
export function tweenFadeInOut(
  node: Node,
  distance: number,
  hold = 1,
  done: Done = null,
  thisArg: unknown = null,
  y = 0,
  step = 0.15,
) {
  const opacity = node.get(Opacity) ?? node.add(Opacity)
  opacity.value = 0
  node.x = -distance
  node.y = y
  // Afterwards the node is still there, invisible at x = distance; removing it is left to done.
  return tween(node)
    .to(step, { x: 0 }, 'linear', share => {
      opacity.value = 255 * share
    })
    .wait(hold)
    .to(step, { x: distance }, 'linear', share => {
      opacity.value = 255 - 255 * share
    })
    .call(() => done?.call(thisArg))
    .start()
}

export function tweenScale(node: Node, first: number, second: number) {
  return tween(node).to(0.15, { scale: first }).to(0.15, { scale: second }).start()
}

/** Plays the clip of the node that the path's last part names, then its first clip again; or makes it the first one. */
export function addNodeAnimation(path: string, node: Node, skipIfPlaying = true, asDefault = false): void {
  const clips = node.alive ? node.get(Clips) : null
  const name = StringUtils.getNameByPath(path)
  if (!clips || !(name in clips.clips) || (skipIfPlaying && clips.playing === name)) return
  if (asDefault) clips.first = name
  clips.play(name, {
    done: () => {
      // As the default, the clip has itself become the first one, so there is nothing to return
      // to.
      if (!asDefault && clips.first) clips.play()
    },
  })
}

/** Flies a trail to what has just been unlocked. */
export function flyFunction(parent: Node, target: Node, onArrive: Done, firstTrail = false): void {
  const trail = createPrefabNode(`base/animate/funOpen/${firstTrail ? 'tuowei' : 'tuowei02'}`)
  if (!trail) {
    // Without a trail the arrival is still reported, so that whatever waits for it goes on.
    onArrive?.()
    return
  }
  parent.addChild(trail)
  // The trail is a child of parent, so the target's origin is converted into that space. It is
  // read once: a target that moves later is not followed.
  const way = bentWay({ x: 0, y: 0 }, parent.pointFrom(target, 0, 0))
  tween(trail)
    .run(0.5, share => Object.assign(trail, way(share)), 'smooth')
    .call(() => {
      onArrive?.()
      trail.destroy()
    })
    .start()
}
