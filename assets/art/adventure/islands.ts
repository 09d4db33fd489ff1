// The islands of a zone, one for every stop, and the stones that lead from one to the next.
import { paintLand } from '#assets/art/backgrounds/scenery'
import { across, alpha, around, down, fill, inside, mix, type Pen, stroke } from '#assets/art/core/brush'
import { type Force, forces } from '#assets/art/core/palette'
import { type Random, random } from '#assets/art/core/random'
import type { LandLook } from './lands'
import type { Stop } from './stops'

/** Larger islands for what matters more, by kind of stop. */
export const radii: Record<number, number> = { 1: 132, 2: 196, 3: 154, 4: 136, 5: 144 }

/**
 * Colours of the ground run from light to dark, those of the rock from the upper edge to the foot.
 */
interface Ground {
  top: [string, string, string]
  rock: [string, string, string]
}
/**
 * Keyed by the force of a land. paintIsland looks it up without a fallback, so a land of another
 * force needs an entry here first.
 */
const grounds: Record<string, Ground> = {
  china: { top: ['#FFE9CC', '#F0A070', '#B8503E'], rock: ['#9A3A3C', '#4E1628', '#22081A'] },
  norse: { top: ['#F4FFFB', '#9FE2CE', '#3E958C'], rock: ['#2C7472', '#0E3C46', '#051C26'] },
  greek: { top: ['#F2F8FF', '#A8CCF8', '#4F84D2'], rock: ['#3A62B4', '#172E72', '#0A1540'] },
  egypt: { top: ['#FFF7D6', '#F4CC7C', '#C08038'], rock: ['#9A5E2C', '#4E2814', '#241008'] },
}

/** A rim that nobody drew with a ruler. */
export function coast(next: Random, rx: number, ry: number, middleX = 0, middleY = 0): Path2D {
  // Fourteen points round an ellipse, each between 0.9 and 1.06 of the radius.
  const points = Array.from({ length: 14 }, (_, i) => {
    const angle = (i * Math.PI) / 7
    const far = 0.9 + next() * 0.16
    return [middleX + Math.cos(angle) * rx * far, middleY + Math.sin(angle) * ry * far] as const
  })
  const path = new Path2D()
  // The points serve as control points, and the curve runs through the midpoints between
  // neighbours. That keeps the rim smooth, also where the last piece meets the first.
  points.forEach(([x, y], i) => {
    const [nextX, nextY] = points[(i + 1) % points.length]!
    if (i === 0) path.moveTo((x + points.at(-1)![0]) / 2, (y + points.at(-1)![1]) / 2)
    path.quadraticCurveTo(x, y, (x + nextX) / 2, (y + nextY) / 2)
  })
  path.closePath()
  return path
}

function paintTree(g: Pen, x: number, y: number, size: number, { main, deep }: Force): void {
  // Three boughs from the foot up, each narrower and overlapping the one below: at size 50 the
  // half widths are 18, 14 and 10.
  for (let i = 0; i < 3; i++) {
    const [top, half] = [y - size * (0.5 + i * 0.28), size * (0.36 - i * 0.08)]
    const bough = new Path2D(
      `M${x - half} ${top + size * 0.3}L${x} ${top - size * 0.12}L${x + half} ${top + size * 0.3}Z`,
    )
    fill(g, bough, across(g, x - half, 0, x + half, 0, [mix(main, '#FFF0D0', 0.25), mix(main, deep, 0.55)]))
    stroke(g, bough, alpha(deep, 0.8), 1.4)
  }
}

function paintLantern(g: Pen, x: number, y: number): void {
  g.fillStyle = around(g, x, y - 14, 0, 34, [alpha('#FFE7A0', 0.85), alpha('#FFB040', 0.28), alpha('#FFB040', 0)])
  g.fillRect(x - 34, y - 48, 68, 68)
  stroke(g, new Path2D(`M${x} ${y}V${y - 10}`), '#3A1A14', 3)
  fill(g, new Path2D(`M${x - 6} ${y - 8}L${x - 4} ${y - 20}H${x + 4}L${x + 6} ${y - 8}Z`), '#FFF3C0')
  stroke(g, new Path2D(`M${x - 9} ${y - 20}L${x} ${y - 27}L${x + 9} ${y - 20}Z`), '#3A1A14', 3)
}

export function paintIsland(g: Pen, { id, type }: Stop, look: LandLook): void {
  // The same id gives the same island. Cliff, facets, rim, tufts and trees all draw from this
  // sequence in turn, so a new draw in between reshapes what follows.
  const next = random(id * 17)
  const force = forces[look.force]
  const { top, rock } = grounds[look.force]!
  const r = radii[type] ?? 120
  // paintWay uses the same 0.36 to find the shore; change both together.
  const flat = r * 0.36
  // Its shadow lies on the clouds below.
  g.fillStyle = around(g, 0, 0, 0, 1, [alpha(force.deep, 0.55), alpha(force.deep, 0)])
  g.save()
  g.translate(0, r * 1.02)
  // Squashes a round gradient of radius 1 into an ellipse; for r 132 it is about 145 by 40 from
  // the middle.
  g.scale(r * 1.1, r * 0.3)
  g.fillStyle = around(g, 0, 0, 0, 1, [alpha(force.deep, 0.6), alpha(force.deep, 0)])
  g.fillRect(-1, -1, 2, 2)
  g.restore()

  const cliff = new Path2D()
  cliff.moveTo(-r * 0.97, 2)
  const teeth = 7
  // Six pairs of a notch and a tooth hang from half an ellipse, deepest in the middle. With r 132
  // and i 3, depth is 112: the notch falls between 85 and 112, the tooth between 112 and 145.
  for (let i = 1; i < teeth; i++) {
    const x = -r + (2 * r * i) / teeth
    const depth = Math.sqrt(1 - (x / r) ** 2) * r * 0.86
    cliff.lineTo(x - r * 0.07, flat * 0.6 + depth * (0.5 + next() * 0.24))
    cliff.lineTo(x + r * 0.05, flat * 0.6 + depth * (0.74 + next() * 0.3))
  }
  cliff.lineTo(r * 0.97, 2)
  cliff.closePath()
  fill(g, cliff, down(g, 0, r, rock))
  inside(g, cliff, () => {
    for (let i = 0; i < 9; i++) {
      const x = -r + next() * 2 * r
      // Facets lean towards the middle as they go down, alternately dark and light; the clip trims
      // what leaves the cliff.
      const facet = new Path2D(`M${x} 0L${x + r * 0.2} 0L${x * 0.72 + r * 0.05} ${r}Z`)
      fill(g, facet, alpha(i % 2 ? top[1] : '#05060F', i % 2 ? 0.2 : 0.22))
    }
  })
  stroke(g, cliff, alpha('#FFE2A6', 0.35), 1.4)

  const rim = coast(next, r, flat)
  g.save()
  // The same rim, 7 lower and darker, shows below the real one as the thickness of the ground.
  g.translate(0, 7)
  fill(g, rim, mix(rock[0], top[2], 0.4))
  g.restore()
  fill(g, rim, down(g, -flat, flat, [top[1], top[0], top[1]]))
  inside(g, rim, () => {
    g.fillStyle = across(g, 0, -flat, r * 0.5, flat, [alpha(top[2], 0), alpha(top[2], 0.75)])
    g.fillRect(-r, -flat, 2 * r, 2 * flat)
    for (let i = 0; i < 5; i++) {
      const [x, y] = [(next() - 0.5) * r * 1.6, (next() - 0.5) * flat * 1.5]
      stroke(g, new Path2D(`M${x - 16} ${y}Q${x} ${y - 7} ${x + 16} ${y}`), alpha(top[2], 0.55), 2)
    }
  })
  stroke(g, rim, '#FFF0C8', 2.4)

  // What stands on it stays behind the stop's own sign.
  const edge = alpha('#FFF0C8', 0.8)
  const stone = down(g, -200, 0, [mix(force.main, '#FFFFFF', 0.25), mix(force.dark, force.main, 0.35)])
  // The last sight in the land's list is the one that stands on islands, so the order of that list
  // matters here too.
  const [sight] = look.sights.at(-1)!
  const back = -flat * 0.42
  // Types 1 and 3 match no branch and get neither building nor peaks.
  if (type === 2) {
    paintLand(g, 'peaks', -r * 0.86, back, 0.42, stone, edge)
    paintLand(g, sight, r * 0.22, back + 8, sight === 'pagoda' ? 1.05 : 0.6, stone, edge)
  } else if (type === 5) paintLand(g, sight, -r * 0.74, back + 4, sight === 'pagoda' ? 0.6 : 0.36, stone, edge)
  else if (type === 4) paintLand(g, 'peaks', r * 0.04, back, 0.26 + next() * 0.05, stone, edge)
  for (const [at, size] of [
    [-0.72, 50],
    [-0.52, 38],
    [0.74, 42],
  ] as const)
    if (next() < 0.8) paintTree(g, at * r, back * 0.5 + 10, size, force)
  if (type !== 4) for (const side of [-1, 1]) paintLantern(g, side * r * 0.5, flat * 0.55)
}

/** Stepping stones from a stop to those that follow it. */
export function paintWay(g: Pen, from: Stop, to: Stop, color: string): void {
  // Map heights grow upwards and canvas heights downwards, hence the swapped difference in y.
  const [dx, dy] = [to.x - from.x, from.y - to.y]
  const far = Math.hypot(dx, dy)
  // An island is a flat ellipse.
  const rim = ({ type }: Stop) => 1.04 / Math.hypot(dx / far / radii[type]!, dy / far / radii[type]! / 0.36)
  // Distance from the middle to the shore in the direction of the way, plus 4 percent: for type 1
  // about 137 sideways but 49 straight up. A type without an entry in radii gives NaN, and then no
  // stone is laid.
  const start = rim(from)
  const end = far - rim(to)
  // From 149 to 443, ten stones fit, the last at 419. Where the islands touch or overlap, end is
  // not beyond start and the loop does not run, so sag never divides by zero.
  for (let way = start; way < end; way += 30) {
    const share = way / far
    // They hang like a bridge.
    const sag = Math.sin(((way - start) / (end - start)) * Math.PI) * 14
    const stone = new Path2D()
    stone.ellipse(from.x + dx * share, -from.y + dy * share + sag, 12, 5, 0, 0, Math.PI * 2)
    fill(g, stone, alpha(color, 0.85))
    stroke(g, stone, alpha('#2A0E18', 0.55), 1.4)
  }
}
