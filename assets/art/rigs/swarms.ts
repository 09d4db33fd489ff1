// Many small lights as one piece: one track moves them all, and their places follow from the time alone.

import { type Random, random } from '#assets/art/core/random'
import { type Node, node, sprite } from '#engine'
import { by, group, type Piece, type When } from './pieces'

interface Swarm extends When {
  color: number
  count: number
  picture?: string
  seed?: number
  solid?: boolean
}

/**
 * Sets one light for one moment. The share runs from 0 up to, but not including, 1, and the
 * seconds count from the swarm's own start. A path must set the scale too, since the lights are
 * made at 0.
 */
type Path = (one: Node, share: number, seconds: number) => void

function swarm(
  { color, count, picture = 'fx/spark', at = 0, seconds = 0.5, seed = 1, solid = false }: Swarm,
  path: (next: Random, i: number) => Path,
): Piece {
  // All lights draw from this one generator, in order, while the swarm is built. One more draw in
  // a path's set-up therefore changes every light after it, and the same seed gives the same swarm
  // again.
  const next = random(seed)
  const ones = Array.from({ length: count }, (_, i) => ({
    one: sprite('one', { picture, color, light: !solid, scale: 0 }).node,
    go: path(next, i),
  }))
  // Nothing is remembered from one moment to the next, so any time may be asked for, in any order.
  const pose = (time: number) => {
    const share = (time - at) / seconds
    for (const { one, go } of ones) {
      // Hides a light before its start and from its very end on.
      if (share < 0 || share >= 1) one.scale = 0
      else go(one, share, time - at)
    }
  }
  return { node: node('swarm', {}, ...ones.map(({ one }) => one)), moves: [{ end: at + seconds, pose }] }
}

interface Spray extends Swarm {
  /** how far they would fly without weight */
  reach: number
  /** the middle of their way and how far it opens, in degrees; all round by default */
  toward?: number
  open?: number
  weight?: number
  size?: number
}

/** Fast at first, then the air holds them and their weight pulls them down. */
function thrown({ reach, toward = 90, open = 360, weight = 260 }: Spray, next: Random, i: number, count: number) {
  // Each light has its own slice of the opening, and chance moves it only within 0.8 of that
  // slice. With 4 lights all round, the first one and a draw of 0.5 give 90 + (0.1 - 0.5) * 360 =
  // -54 degrees.
  const turn = ((toward + ((i + next() * 0.8) / count - 0.5) * open) * Math.PI) / 180
  const far = reach * (0.5 + next() * 0.6)
  return (share: number, seconds: number) => {
    // Half the time already covers 0.875 of the way.
    const gone = 1 - (1 - share) ** 3
    // The fall counts real seconds, not the share: a weight of 260 pulls 32.5 down after half a
    // second and 130 after a whole one, however long the swarm lasts.
    return { x: Math.cos(turn) * far * gone, y: Math.sin(turn) * far * gone - (weight * seconds * seconds) / 2, turn }
  }
}

/** Glowing drops that draw a line behind them. */
export function sparks(spray: Spray): Piece {
  // The weight is needed here for the angle as well; its default must equal the one in thrown, or
  // the streaks would not point along their fall.
  const { size = 1, weight = 260 } = spray
  return swarm({ picture: 'fx/streak', ...spray }, (next, i) => {
    const place = thrown(spray, next, i, spray.count)
    const own = size * (0.6 + next() * 0.7)
    return (one, share, seconds) => {
      const { x, y, turn } = place(share, seconds)
      one.x = x
      one.y = y
      // Follows the slope of the cubic slowing in thrown. It shrinks to nothing, so the weight
      // wins in the end and the streak tips downward.
      const speed = spray.reach * 3 * (1 - share) ** 2
      one.angle = (Math.atan2(Math.sin(turn) * speed - weight * seconds, Math.cos(turn) * speed) * 180) / Math.PI
      one.scaleX = own * (0.25 + 0.75 * (1 - share) ** 2)
      one.scaleY = own * (1 - share ** 3)
    }
  })
}

/** Splinters that spin and fall. */
export function shards(spray: Spray): Piece {
  const { size = 1 } = spray
  // Splinters fall harder than sparks unless the caller names a weight.
  const heavy = { weight: 900, ...spray }
  return swarm({ picture: 'fx/shard', solid: true, ...spray }, (next, i) => {
    const place = thrown(heavy, next, i, spray.count)
    const [own, spin, first] = [size * (0.4 + next() * 0.6), (next() - 0.5) * 1400, next() * 360]
    return (one, share, seconds) => {
      const { x, y } = place(share, seconds)
      one.x = x
      one.y = y
      one.angle = first + spin * seconds
      // The cosine narrows and mirrors the splinter, as if it turned over in the air; its own
      // first angle keeps it out of step with the others.
      one.scaleX = own * (1 - share ** 4) * Math.cos(first + seconds * 9)
      one.scaleY = own * (1 - share ** 4)
    }
  })
}

interface Rise extends Swarm {
  width: number
  height: number
  size?: number
}

/** Small lights that rise, sway and twinkle. */
export function rising({ width, height, size = 1, ...rest }: Rise): Piece {
  return swarm(rest, (next, i) => {
    const x = ((i + next()) / rest.count - 0.5) * width
    const [late, own, sway, high] = [next() * 0.45, size * (0.55 + next() * 0.6), next() * 6, 0.45 + next() * 0.6]
    return (one, share) => {
      // Each light waits for its own delay, then runs through the rest: with a delay of 0.4, a
      // share of 0.7 gives k = 0.5. All finish together.
      const k = Math.max(0, (share - late) / (1 - late))
      one.x = x + Math.sin(sway + k * 5) * 9
      one.y = height * (high * k * (2 - k) - 0.5)
      // Zero at both ends of k, so a waiting light is unseen and a finished one does not pop away.
      one.scale = own * Math.sin(Math.PI * k)
    }
  })
}

/** Lights that run together into the middle: something gathers strength. */
export function gathering({ reach, size = 1, ...rest }: Swarm & { reach: number; size?: number }): Piece {
  return swarm({ picture: 'fx/streak', ...rest }, (next, i) => {
    const turn = ((i + next() * 0.7) / rest.count) * Math.PI * 2
    const [late, own] = [next() * 0.4, size * (0.5 + next() * 0.6)]
    return (one, share) => {
      const k = Math.max(0, (share - late) / (1 - late))
      // The reverse of a throw: at k = 0.5 three quarters of the way are still left, and the
      // lights rush in at the end.
      const far = reach * (1 - k * k)
      one.x = Math.cos(turn + k * 0.7) * far
      one.y = Math.sin(turn + k * 0.7) * far
      one.angle = ((turn + k * 0.7) * 180) / Math.PI + 180
      // Full size after a fifth of its run, then down to half by the time it arrives.
      one.scale = own * Math.min(1, k * 5) * (1 - k * 0.5)
    }
  })
}

/** Puffs that swell and thin. */
export function smoke(
  color: number,
  size: number,
  { at = 0, seconds = 0.7 }: When = {},
  strength = 0.6,
  seed = 2,
): Piece {
  const puffs = swarm({ picture: 'fx/smoke', color, count: 6, at, seconds, seed, solid: true }, (next, i) => {
    const turn = ((i + next()) / 6) * Math.PI * 2
    const [far, own, spin] = [size * (0.12 + next() * 0.24), (size / 300) * (0.7 + next() * 0.5), (next() - 0.5) * 90]
    return (one, share) => {
      const gone = 1 - (1 - share) ** 2
      one.x = Math.cos(turn) * far * gone
      one.y = Math.sin(turn) * far * gone + size * 0.16 * share
      one.angle = spin * share
      one.scale = own * (0.45 + 0.85 * gone)
    }
  })
  // The puffs only grow, so it is this fade over the whole group that makes them vanish; it peaks
  // after 12 percent of the time.
  return group('smoke', [puffs], { fade: by([at, 0], [at + seconds * 0.12, strength], [at + seconds, 0, 'sineOut']) })
}

/** Small lights that run round a plate, one behind the other. */
export function runners(color: number, w: number, h: number, count: number, seconds: number): Piece {
  const around = 2 * (w + h)
  // A hair longer than asked: at exactly the given seconds the share is still below 1, so the
  // runners are not hidden at the last moment of a round.
  return swarm({ color, count, seconds: seconds * 1.0001 }, (_, i) => (one, share) => {
    let way = ((share + i / count) % 1) * around
    // Length, starting corner and direction of each side, clockwise from the upper left; each must
    // begin where the one before ends.
    const sides: [number, number, number, number, number][] = [
      [w, -w / 2, h / 2, 1, 0],
      [h, w / 2, h / 2, 0, -1],
      [w, w / 2, -h / 2, -1, 0],
      [h, -w / 2, -h / 2, 0, 1],
    ]
    // Uses up the way side by side. On a plate of 200 by 100, a way of 300 spends 200 on the top
    // and 100 on the right, and stops in the lower right corner.
    for (const [length, x, y, dx, dy] of sides) {
      if (way <= length) {
        one.x = x + dx * way
        one.y = y + dy * way
        break
      }
      way -= length
    }
    one.angle = share * 360
    one.scale = 0.85
  })
}
