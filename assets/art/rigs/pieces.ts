// Building blocks of effects. Times are seconds from the start of a clip, sizes are those of the finished light.
import {
  type Clip,
  clip,
  type Ease,
  type Node,
  type NodeProps,
  node,
  Opacity,
  type Rig,
  sprite,
  type Track,
  track,
} from '#engine'
import { type Random, random } from '../core/random'

/** Something that is shown, and how it moves. */
export interface Piece {
  node: Node
  moves: Track[]
}

export type Key = [time: number, value: number, ease?: Ease]

/** Keys of a movement. */
export const by = (...keys: Key[]) => keys

interface Look {
  picture: string
  color?: number
  x?: number
  y?: number
  w?: number
  h?: number
  angle?: number
  anchorY?: number
  scale?: number
  scaleX?: number
  /** covers what lies below instead of adding light to it */
  solid?: boolean
}

interface Moves {
  x?: Key[]
  y?: Key[]
  angle?: Key[]
  scale?: Key[]
  scaleX?: Key[]
  scaleY?: Key[]
  /** 0 to 1 */
  fade?: Key[]
}

/** When something happens, and how long it takes. */
interface When {
  at?: number
  seconds?: number
}

function moving(shown: Node, { fade, ...moves }: Moves): Track[] {
  const tracks = Object.entries(moves).map(([field, keys]) => track(shown, field as 'x', ...keys))
  if (!fade) return tracks
  const light = shown.add(Opacity)
  const keys = fade.map(([time, value, ease]): Key => [time, value * 255, ease])
  const fading = track(light, 'value', ...keys)
  const { scaleX, scaleY } = shown
  // What is fully transparent would be drawn all the same: without a size it costs nothing.
  const pose = (time: number) => {
    fading.pose!(time)
    if (light.value === 0) shown.scale = 0
    else {
      if (!moves.scale && !moves.scaleX) shown.scaleX = scaleX
      if (!moves.scale && !moves.scaleY) shown.scaleY = scaleY
    }
  }
  return [...tracks, { end: fading.end, pose }]
}

/** One picture that moves by keys. */
export function piece({ picture, color = 0xffffff, solid = false, ...place }: Look, moves: Moves): Piece {
  const shown = sprite(picture, { picture, color, light: !solid, ...place }).node
  return { node: shown, moves: moving(shown, moves) }
}

/** Pieces that move as one. */
export function group(name: string, pieces: Piece[], moves: Moves = {}, place: NodeProps = {}): Piece {
  const whole = node(name, place, ...pieces.map(({ node }) => node))
  return { node: whole, moves: [...moving(whole, moves), ...pieces.flatMap(({ moves }) => moves)] }
}

/** The same, some time after the start. */
export function later(seconds: number, pieces: Piece[]): Piece[] {
  return pieces.map(({ node, moves }) => ({
    node,
    moves: moves.map(({ end, pose }) => ({ end: end + seconds, pose: (time: number) => pose?.(time - seconds) })),
  }))
}

/** A figure with one layer for every state; only the layer of the state that plays is seen. */
export function figure(states: Record<string, Piece[]>, bones: Rig['bones'] = {}): Rig {
  const layers = Object.entries(states).map(([name, pieces]) => ({
    name,
    ...group(name, pieces, {}, { active: false }),
  }))
  const clips = layers.map(({ name, node: own, moves }): [string, Clip] => [
    name,
    clip(...layers.map(layer => track(layer.node, 'active', [0, layer.node === own])), ...moves),
  ])
  return { root: node('effect', {}, ...layers.map(layer => layer.node)), clips: Object.fromEntries(clips), bones }
}

// One light

/** A blow of light. It stands still for three frames, which is what gives a hit its weight. */
export function flash(color: number, size: number, { at = 0, seconds = 0.22 }: When = {}): Piece {
  return piece(
    { picture: 'fx/glow', color, scale: 0 },
    {
      scale: by([at, 0], [at, size / 256], [at + 0.05, size / 256], [at + seconds, size / 400, 'sineIn']),
      fade: by([at, 1], [at + 0.05, 1], [at + seconds, 0, 'sineOut']),
    },
  )
}

/** Darkness behind a light: on a bright picture nothing shines without it. */
export function dusk(color: number, size: number, { at = 0, seconds = 0.4 }: When = {}, strength = 0.85): Piece {
  return piece(
    { picture: 'fx/smoke', color, solid: true, w: size, h: size },
    { fade: by([at, 0], [at + 0.001, strength], [at + seconds * 0.4, strength], [at + seconds, 0]) },
  )
}

/** A ring that runs out and thins. `kind` wave: pressure, ring: a thin line, burst: splinters of light. */
export function ring(
  color: number,
  size: number,
  { at = 0, seconds = 0.36 }: When = {},
  kind: 'wave' | 'ring' | 'burst' = 'wave',
  solid = false,
): Piece {
  const full = size / (kind === 'burst' ? 320 : 256)
  return piece(
    { picture: `fx/${kind}`, color, solid, scale: 0 },
    {
      scale: by([at, 0], [at, full * 0.18], [at + seconds, full, 'expoOut']),
      fade: by([at, 1], [at + seconds * 0.35, 0.9], [at + seconds, 0]),
    },
  )
}

/** Rays that turn behind something. */
export function rays(color: number, size: number, { at = 0, seconds = 1 }: When = {}, strength = 0.7): Piece {
  return piece(
    { picture: 'fx/rays', color, scale: 0 },
    {
      scale: by([at, 0], [at, 0.1], [at + 0.22, size / 640, 'backOut'], [at + seconds, (size * 1.1) / 640]),
      angle: by([at, 0], [at + seconds, 18 * seconds + 8]),
      fade: by([at, 0], [at + 0.1, strength], [at + seconds * 0.6, strength], [at + seconds, 0]),
    },
  )
}

/** A cut: there at once, held, then it closes like an eye. */
export function slash(color: number, angle: number, size: number, { at = 0, seconds = 0.28 }: When = {}): Piece {
  const full = size / 460
  return piece(
    { picture: 'fx/slash', color, angle, scale: 0 },
    {
      scaleX: by([at, 0], [at, full * 0.55], [at + 0.05, full, 'expoOut'], [at + seconds, full * 1.16]),
      scaleY: by([at, 0], [at, full * 1.5], [at + 0.08, full * 1.15], [at + seconds, 0, 'sineIn']),
      fade: by([at, 1], [at + seconds * 0.6, 1], [at + seconds, 0]),
    },
  )
}

/** Light that falls from above and stands for a moment. */
export function beam(color: number, width: number, height: number, { at = 0, seconds = 0.5 }: When = {}): Piece {
  return piece(
    { picture: 'fx/beam', color, anchorY: 0, y: -height * 0.2, scale: 0 },
    {
      scaleX: by([at, 0], [at, width / 420], [at + 0.08, width / 180, 'expoOut'], [at + seconds, 0, 'sineIn']),
      scaleY: by([at, 0], [at, height / 560], [at + seconds, (height * 1.1) / 560]),
      fade: by([at, 1], [at + seconds, 0.4]),
    },
  )
}

/** Lightning from above into the middle: two strokes that flicker. */
export function lightning(color: number, height: number, { at = 0, seconds = 0.4 }: When = {}): Piece {
  const stroke = (n: 1 | 2, keys: Key[]) =>
    piece(
      { picture: `fx/bolt_${n}`, color, anchorY: 0, y: -14, scale: height / 480 },
      { fade: keys.map(([time, value]): Key => [at + time * seconds, value]) },
    )
  return group('lightning', [
    stroke(1, by([0, 0], [0.001, 1], [0.2, 1], [0.21, 0], [0.5, 0], [0.51, 0.9], [0.8, 0])),
    stroke(2, by([0.2, 0], [0.21, 1], [0.45, 0.9], [0.5, 0], [0.62, 0.6], [1, 0])),
  ])
}

/** A circle of signs that opens, turns and goes. */
export function rune(color: number, size: number, { at = 0, seconds = 0.8 }: When = {}): Piece {
  return piece(
    { picture: 'fx/rune', color },
    {
      scale: by([at, 0], [at, 0.15], [at + 0.2, size / 380, 'backOut']),
      angle: by([at, -40], [at + seconds, 50, 'sineOut']),
      fade: by([at, 0], [at + 0.12, 0.9], [at + seconds * 0.65, 0.9], [at + seconds, 0]),
    },
  )
}

/** The whole table goes dark for a great moment. */
export function scrim(seconds: number, strength: number): Piece {
  return piece(
    { picture: 'fx/strip', color: 0x060a1c, solid: true, w: 3200, h: 1000 },
    { fade: by([0, 0], [0.12, strength], [seconds - 0.3, strength], [seconds, 0]) },
  )
}

/** A glyph that says what happens: large at first, then it stands, and goes up a little. It wants dusk behind it. */
export function sign(name: string, color: number, size: number, { at = 0, seconds = 0.6 }: When = {}): Piece {
  const glyph = piece({ picture: `fx/sign_${name}`, color, solid: true, w: size, h: size }, {})
  return group('sign', [glyph], {
    scale: by([at, 0], [at, 1.7], [at + 0.1, 0.94, 'sineOut'], [at + 0.16, 1], [at + seconds, 1.04]),
    y: by([at + seconds * 0.6, 0], [at + seconds, size * 0.12, 'sineIn']),
    fade: by([at, 0], [at + 0.06, 1], [at + seconds * 0.65, 1], [at + seconds, 0]),
  })
}

// Many small ones: one track moves them all, and their places follow from the time alone

interface Swarm extends When {
  color: number
  count: number
  picture?: string
  seed?: number
  solid?: boolean
}

type Path = (one: Node, share: number, seconds: number) => void

function swarm(
  { color, count, picture = 'fx/spark', at = 0, seconds = 0.5, seed = 1, solid = false }: Swarm,
  path: (next: Random, i: number) => Path,
): Piece {
  const next = random(seed)
  const ones = Array.from({ length: count }, (_, i) => ({
    one: sprite('one', { picture, color, light: !solid, scale: 0 }).node,
    go: path(next, i),
  }))
  const pose = (time: number) => {
    const share = (time - at) / seconds
    for (const { one, go } of ones) {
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
  const turn = ((toward + ((i + next() * 0.8) / count - 0.5) * open) * Math.PI) / 180
  const far = reach * (0.5 + next() * 0.6)
  return (share: number, seconds: number) => {
    const gone = 1 - (1 - share) ** 3
    return { x: Math.cos(turn) * far * gone, y: Math.sin(turn) * far * gone - (weight * seconds * seconds) / 2, turn }
  }
}

/** Glowing drops that draw a line behind them. */
export function sparks(spray: Spray): Piece {
  const { size = 1, weight = 260 } = spray
  return swarm({ picture: 'fx/streak', ...spray }, (next, i) => {
    const place = thrown(spray, next, i, spray.count)
    const own = size * (0.6 + next() * 0.7)
    return (one, share, seconds) => {
      const { x, y, turn } = place(share, seconds)
      one.x = x
      one.y = y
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
  const heavy = { weight: 900, ...spray }
  return swarm({ picture: 'fx/shard', solid: true, ...spray }, (next, i) => {
    const place = thrown(heavy, next, i, spray.count)
    const [own, spin, first] = [size * (0.4 + next() * 0.6), (next() - 0.5) * 1400, next() * 360]
    return (one, share, seconds) => {
      const { x, y } = place(share, seconds)
      one.x = x
      one.y = y
      one.angle = first + spin * seconds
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
      const k = Math.max(0, (share - late) / (1 - late))
      one.x = x + Math.sin(sway + k * 5) * 9
      one.y = height * (high * k * (2 - k) - 0.5)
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
      const far = reach * (1 - k * k)
      one.x = Math.cos(turn + k * 0.7) * far
      one.y = Math.sin(turn + k * 0.7) * far
      one.angle = ((turn + k * 0.7) * 180) / Math.PI + 180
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
  return group('smoke', [puffs], { fade: by([at, 0], [at + seconds * 0.12, strength], [at + seconds, 0, 'sineOut']) })
}

// Lights that stay; their clips begin and end alike

/** Breathes between two strengths. */
export function breath(seconds: number, low: number, high: number): Key[] {
  return [
    [0, low],
    [seconds / 2, high, 'sineInOut'],
    [seconds, low, 'sineInOut'],
  ]
}

export function halo(color: number, size: number, seconds = 1.6, low = 0.35, high = 0.7): Piece {
  return piece(
    { picture: 'fx/glow', color },
    { scale: breath(seconds, size / 270, size / 250), fade: breath(seconds, low, high) },
  )
}

/** The light round a plate of this size. */
export function edge(color: number, w: number, h: number, fade: Key[], scale?: Key[]): Piece {
  return piece({ picture: 'fx/edge', color, w: w + 60, h: h + 60 }, { fade, ...(scale && { scale }) })
}

/** Small lights that run round a plate, one behind the other. */
export function runners(color: number, w: number, h: number, count: number, seconds: number): Piece {
  const around = 2 * (w + h)
  return swarm({ color, count, seconds: seconds * 1.0001 }, (_, i) => (one, share) => {
    let way = ((share + i / count) % 1) * around
    const sides: [number, number, number, number, number][] = [
      [w, -w / 2, h / 2, 1, 0],
      [h, w / 2, h / 2, 0, -1],
      [w, w / 2, -h / 2, -1, 0],
      [h, -w / 2, -h / 2, 0, 1],
    ]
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
