// Crystals in which heroes sleep until somebody calls them, and the glass that is left when one breaks.

import { across, alpha, at, down, fill, glint, inside, mix, type Pen, stroke, withShadow } from '#assets/art/core/brush'
import { type Force, forces } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { paintSpirit, spiritPortrait } from '#assets/art/figures/spirits'
import { family } from '#engine/assets/pictures'

type Points = [x: number, y: number][]

/**
 * Stretches unit points to w by h. No moveTo is needed: on an empty path the first lineTo only
 * sets the starting point.
 */
function shape(points: Points, w: number, h: number): Path2D {
  const path = new Path2D()
  for (const [x, y] of points) path.lineTo(x * w, y * h)
  path.closePath()
  return path
}

/** One wide and one high. */
const whole: Points = [
  [0.03, -0.5],
  [0.44, -0.34],
  [0.5, 0.24],
  [0.1, 0.5],
  [-0.4, 0.33],
  [-0.5, -0.26],
]
/**
 * The four faces borrow their outer corners from the outline by index, so they meet its edge
 * exactly. Reordering those corners would twist the faces and move the glints of paintSoulCrystal.
 * Between the inner corners a window stays without a face.
 */
const top: Points = [whole[0]!, whole[1]!, [0.25, -0.29], [-0.27, -0.26], whole[5]!]
const right: Points = [whole[1]!, whole[2]!, [0.31, 0.24], [0.25, -0.29]]
const left: Points = [whole[5]!, [-0.27, -0.26], [-0.24, 0.28], whole[4]!]
const low: Points = [whole[4]!, [-0.24, 0.28], [0.31, 0.24], whole[2]!, whole[3]!]

export interface Glass {
  light: string
  main: string
  deep: string
}

/** A crystal with its middle at 0, 0, and what it holds. */
export function paintCrystal(g: Pen, w: number, h: number, { light, main, deep }: Glass, held: () => void): void {
  const body = shape(whole, w, h)
  // This flat fill is there for its glow; the gradient on the next line covers the body again.
  withShadow(g, alpha(main, 0.95), w * 0.16, 0, () => fill(g, body, main))
  fill(g, body, down(g, -h / 2, h / 2, [main, mix(main, deep, 0.6), mix(deep, '#070B1A', 0.2)]))
  inside(g, body, () => {
    // Runs inside the clip and before the faces, so what is held is cut at the crystal's edge and
    // lies under the glass. The origin is still the crystal's middle.
    held()
    // The two numbers are opacities at the top and foot of the whole crystal, not of the single
    // face.
    for (const [face, from, to] of [
      [top, 0.46, 0.04],
      [left, 0.4, 0.08],
      [right, 0.02, 0.2],
      [low, 0.06, 0.42],
    ] as const)
      fill(g, shape(face, w, h), down(g, -h / 2, h / 2, [alpha(light, from), alpha(light, to)]))
    // Two slanting streaks, brightest at 0.36 and 0.47 of the way; outside 0.3 to 0.5 nothing is
    // added.
    g.fillStyle = across(g, -w / 2, h * 0.2, w / 2, -h * 0.2, [
      [0.3, alpha('#FFFFFF', 0)],
      [0.36, alpha('#FFFFFF', 0.3)],
      [0.44, alpha('#FFFFFF', 0.05)],
      [0.47, alpha('#FFFFFF', 0.22)],
      [0.5, alpha('#FFFFFF', 0)],
    ])
    g.fillRect(-w / 2, -h / 2, w, h)
  })
  for (const face of [top, right, left, low]) stroke(g, shape(face, w, h), alpha('#FFFFFF', 0.55), 1.6)
  // The dark line is 8 wide and the bright one over it 3, which leaves 2.5 of dark on each side.
  stroke(g, body, alpha(deep, 0.9), 8)
  stroke(g, body, down(g, -h / 2, h / 2, ['#FFFFFF', light, mix(main, light, 0.3)]), 3)
}

const glassOf = ({ light, main, dark }: Force): Glass => ({ light, main, deep: dark })
const crystal = { w: 400, h: 620 }

/** A hero who sleeps until he is called. */
export function paintSoulCrystal(g: Pen, id: number): void {
  const spirit = spiritPortrait(id)
  paintCrystal(g, crystal.w, crystal.h, glassOf(forces[spirit.hero.force]), () => paintSpirit(g, 0, -20, 1.2, spirit))
  const { light } = forces[spirit.hero.force]
  for (const [x, y, r] of [
    [whole[0]![0], whole[0]![1], 30],
    [whole[5]![0], whole[5]![1], 20],
    [whole[2]![0], whole[2]![1], 24],
  ] as const)
    glint(g, x * crystal.w, y * crystal.h, r, light)
}

// The digits in the name are the id for spiritPortrait. The picture leaves 60 round the 400 x 620
// crystal for glow and glints.
family(/^adventure\/souls\/crystal_(\d+)$/, match => ({
  w: 520,
  h: 740,
  paint: (g, w, h) => at(g, w / 2, h / 2, 1, () => paintSoulCrystal(g, Number(match[1]))),
}))

/** Glass in the air; what is far from the middle has flown longer and is smaller. */
export function paintShards(
  g: Pen,
  { from, to, count, size, tall = 1 }: { from: number; to: number; count: number; size: number; tall?: number },
  { light, main, deep }: Glass,
  seed: number,
): void {
  // All shards draw from one sequence, so an added or moved call of next changes every shard after
  // it.
  const next = random(seed)
  for (let i = 0; i < count; i++) {
    const angle = next() * Math.PI * 2
    // An exponent below 1 pushes shards outwards: a draw of 0.5 becomes 0.574, which from 90 to
    // 410 lands at about 274. There the last factor of r is 0.72.
    const way = next() ** 0.8
    const far = from + way * (to - from)
    const r = size * (0.3 + next() * 0.7) * (1.15 - way * 0.75)
    g.save()
    g.translate(Math.cos(angle) * far, Math.sin(angle) * far * tall)
    g.rotate(angle + (next() - 0.5) * 0.9)
    const [long, wide, bend] = [r * (1 + next() * 0.9), r * (0.3 + next() * 0.3), (next() - 0.5) * r * 0.5]
    // Both halves share the ridge from tip to tail, so they join without a gap.
    const upper = new Path2D(`M${long} 0L${bend} ${-wide}L${-long * 0.6} ${-wide * 0.2}L${bend} ${wide * 0.2}Z`)
    const lower = new Path2D(`M${long} 0L${bend} ${wide * 0.2}L${-long * 0.6} ${-wide * 0.2}L${bend * 0.5} ${wide}Z`)
    fill(g, upper, across(g, -long, 0, long, 0, [light, '#FFFFFF', light]))
    fill(g, lower, across(g, -long, 0, long, 0, [deep, main, light]))
    stroke(g, upper, alpha('#FFFFFF', 0.8), 1)
    g.restore()
  }
}
