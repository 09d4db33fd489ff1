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

/** So much wider, clouds reach both edges of the longest phones. */
export const cloudsScaleX = 1.12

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
export interface When {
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
