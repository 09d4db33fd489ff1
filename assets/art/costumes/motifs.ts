// What drifts through the sky behind a costume, and the rays of its sun.
import { alpha, type Pen } from '#assets/art/core/brush'
import { random } from '#assets/art/core/random'
import type { Tones } from '#assets/art/figures/Person'

/** Six arms of a flake of snow. */
const flake = Array.from({ length: 6 }, (_, i) => {
  // 1.0472 is a sixth of a full turn in radians, so the tips lie 60 degrees apart, each 0.5 from
  // the middle.
  const [x, y] = [Math.sin(i * 1.0472) * 0.5, Math.cos(i * 1.0472) * 0.5]
  // The arm turned by a right angle and shortened: half its width at the widest place, 60% of the
  // way out. The first arm has its tip at 0, 0.5 and its sides at 0.08, 0.3 and -0.08, 0.3.
  const [sx, sy] = [y * 0.16, -x * 0.16]
  return `M0 0L${x * 0.6 + sx} ${y * 0.6 + sy} ${x} ${y} ${x * 0.6 - sx} ${y * 0.6 - sy}Z`
}).join('')

interface Shape {
  /** One wide and high, round 0, 0. */
  drift: string
  /** One wide; it stands on 0, 0 and is one high. */
  ray: string
  rays: number
  /** Lies as it falls, instead of turning. */
  level?: boolean
}

const petal = 'M0 0C-.7-.3-.5-.8 0-1 .5-.8 .7-.3 0 0Z'
const shapes = {
  snow: { drift: flake, ray: 'M-.5 0L-.28-.5 0-1 .28-.5 .5 0Z', rays: 24 },
  petals: { drift: 'M0-.5C.5-.36 .36 .3 0 .5-.22 .2-.44-.16 0-.5Z', ray: petal, rays: 16 },
  embers: {
    drift: 'M0-.5C.3-.1 .24 .3 0 .5-.24 .3-.1 0 0-.5Z',
    ray: 'M-.5 0C-.6-.4 0-.5-.1-1 .3-.7 .7-.4 .5 0Z',
    rays: 20,
  },
  stars: {
    drift: 'M0-.5L.1-.1 .5 0 .1 .1 0 .5-.1 .1-.5 0-.1-.1Z',
    ray: 'M0 0L-.2-.45 0-1 .2-.45Z',
    rays: 32,
    level: true,
  },
  leaves: {
    drift: 'M-.5 .1C-.2-.4 .3-.3 .5-.1 .2 .3-.2 .3-.5 .1Z',
    ray: 'M0 0C-.5-.3-.4-.7 .2-1 .5-.6 .4-.2 0 0Z',
    rays: 20,
  },
  waves: {
    drift: 'M-.5 0A.5 .5 0 1 1 .5 0A.5 .5 0 1 1-.5 0ZM-.38 0A.38 .38 0 1 0 .38 0A.38 .38 0 1 0-.38 0Z',
    ray: 'M-.6 0C-.6-.7 .1-1 .6-.74 .2-.7 .1-.3 .6 0Z',
    rays: 18,
    level: true,
  },
  bolts: {
    drift: 'M.1-.5L-.2 .06 0 .06-.1 .5 .22-.1 .02-.1Z',
    ray: 'M-.4 0L0-.5-.24-.5 .2-1 .1-.62 .36-.62 .3 0Z',
    rays: 18,
  },
  sand: {
    drift: 'M-.9 0C-.3-.1 .3-.1 .9 0 .3 .06-.3 .06-.9 0Z',
    ray: 'M-.5 0C-.2-.5 .3-.8 1-1 .7-.6 .5-.3 .5 0Z',
    rays: 26,
    level: true,
  },
  lights: {
    drift: 'M-.14-.5H.14V-.4C.44-.36 .44 .26 .14 .3V.5H-.14V.3C-.44 .26-.44-.36-.14-.4Z',
    ray: 'M-.24 0L-.1-1H.1L.24 0Z',
    rays: 24,
    level: true,
  },
  feathers: {
    drift: 'M-.1 .5C-.4 .1-.2-.4 .1-.5 .34-.2 .2 .2-.02 .3Z',
    ray: 'M-.3 0C-.8-.5-.4-.9 0-1 .4-.9 .8-.5 .3 0Z',
    rays: 18,
  },
  clouds: {
    drift: 'M-.5 .16C-.5-.02-.36-.08-.28-.06-.24-.24 .02-.26 .08-.12 .2-.22 .36-.1 .34 .02 .5 .02 .5 .16 .42 .16Z',
    ray: 'M-.6 0C-.7-.6-.4-1 0-1 .4-1 .7-.6 .6 0Z',
    rays: 22,
    level: true,
  },
  runes: {
    drift: 'M-.2-.5H-.08V-.24L.2-.46V-.3L-.08-.08V.04L.2 .22V.38L-.08 .18V.5H-.2Z',
    ray: 'M-.3 0V-.6L0-1 .3-.6V0H.12V-.56L0-.72-.12-.56V0Z',
    rays: 24,
    level: true,
  },
} satisfies Record<string, Shape>

/**
 * The check against Shape keeps the literal keys, so a motif added to the table is allowed here at
 * once.
 */
export type Motif = keyof typeof shapes

/**
 * Keyed by the path text, so each outline is parsed once. Callers share the same Path2D and must
 * not add to it.
 */
const cut = new Map<string, Path2D>()
function pathOf(shape: string): Path2D {
  let path = cut.get(shape)
  if (!path) cut.set(shape, (path = new Path2D(shape)))
  return path
}

export const rayOf = (motif: Motif): { path: Path2D; count: number } => ({
  path: pathOf(shapes[motif].ray),
  count: shapes[motif].rays,
})

export interface Drift {
  motif: Motif
  count: number
  /** The largest, as a share of the width. */
  size: number
  seed: number
}

/**
 * The same seed paints the same sky, because the numbers are drawn in a fixed order. A level motif
 * draws none for turning, so changing that flag also moves every piece after the first.
 */
export function paintDrift(g: Pen, w: number, h: number, { light }: Tones, { motif, count, size, seed }: Drift): void {
  const next = random(seed)
  // Read as a Shape because only some motifs state `level`; without it a piece turns.
  const { drift, level }: Shape = shapes[motif]
  const path = pathOf(drift)
  for (let i = 0; i < count; i++) {
    // Nothing drifts before the face.
    const aside = 0.2 + 0.3 * next()
    // Even pieces fall in the left 30% of the width, odd ones in the right 30%. Squaring the
    // random number favours small pieces: with a width of 400 and a size of 0.05 they measure 7 to
    // 20.
    const [x, y, r] = [w * (i % 2 ? 0.5 + aside : 0.5 - aside), next() * h, w * size * (0.35 + 0.65 * next() ** 2)]
    g.save()
    g.translate(x, y)
    g.rotate(level ? 0 : next() * 6.28)
    g.scale(r, r)
    // Pieces 0, 3, 6 and so on are white, the others take the light tone.
    g.fillStyle = alpha(i % 3 ? light : '#FFFFFF', 0.45 + next() * 0.5)
    g.fill(path, 'evenodd')
    g.restore()
  }
}
