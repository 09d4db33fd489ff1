// What effects are made of. All are white and get their colour from whoever shows them.

import {
  across,
  alpha,
  around,
  diamond,
  disc,
  down,
  fill,
  inside,
  type Pen,
  plate,
  stroke,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { fadeBy } from '#assets/art/core/layers'
import { random } from '#assets/art/core/random'
import { nineSlice, soft } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'

/**
 * Registers painters for pictures named fx/…, each called with a pen and the size to fill. The
 * shapes live almost wholly in the alpha: gradients end in clear before the picture does, and a
 * blurred, dimmer layer usually lies under a sharp one. Where a picture needs scatter, its painter
 * draws numbers from a generator with a fixed seed, so the order of the calls to next is part of
 * the drawing. Signs are matched by pattern, so one painter serves every glyph name.
 */
const white = '#FFFFFF'
/**
 * White with no opacity rather than plain transparent, which is black in a canvas and would grey
 * the gradients on their way out.
 */
const clear = alpha(white, 0)

const glowing = (g: Pen, blur: number, draw: () => void) => withShadow(g, white, blur, 0, draw)

/** The pressure that runs out from a blow. */
soft('fx/wave', 256, 256, (g, w) => {
  // At 256 wide the brightest ring lies at 0.91 × 128, about 116 from the middle. The last stop is
  // clear and also covers the corners, so the square never shows.
  g.fillStyle = around(g, w / 2, w / 2, 0, w / 2, [
    [0, clear],
    [0.55, clear],
    [0.8, alpha(white, 0.35)],
    [0.91, alpha(white, 0.95)],
    [0.95, alpha(white, 0.5)],
    [1, clear],
  ])
  g.fillRect(0, 0, w, w)
})

/** A cut: thick in the middle, nothing at its ends. */
soft('fx/slash', 460, 130, (g, w, h) => {
  // Both curves share their ends, which makes the points. A quadratic curve passes halfway between
  // its ends and its control point: at h = 130 the middle runs from y 35 to 65, 30 thick. The edge
  // below it runs from 39 to 50 and so stays within the blade.
  const blade = new Path2D(`M24 ${h - 34}Q${w / 2} -26 ${w - 24} ${h - 34}Q${w / 2} 34 24 ${h - 34}Z`)
  const edge = new Path2D(`M40 ${h - 40}Q${w / 2} -12 ${w - 40} ${h - 40}Q${w / 2} 10 40 ${h - 40}Z`)
  glowing(g, 20, () => fill(g, blade, alpha(white, 0.5)))
  glowing(g, 8, () => fill(g, edge, white))
})

soft('fx/streak', 128, 14, (g, w, h) => {
  // The thin tail is at the left and the blunt head at the right, and the gradient brightens the
  // same way, so an unturned streak flies to the right.
  const drop = new Path2D(
    `M2 ${h / 2}Q${w * 0.7} 1 ${w - 8} 2Q${w} ${h / 2} ${w - 8} ${h - 2}Q${w * 0.7} ${h - 1} 2 ${h / 2}Z`,
  )
  fill(g, drop, across(g, 0, 0, w, 0, [clear, alpha(white, 0.6), white]))
})

/** A splinter with a light and a dark side. */
soft('fx/shard', 44, 44, g => {
  // All four facets meet at (27, 26) and share their outer corners; move a point in every path
  // that uses it, or a gap opens.
  fill(g, new Path2D('M6 30L24 4L27 26Z'), white)
  fill(g, new Path2D('M24 4L40 22L27 26Z'), '#B9B9B9')
  fill(g, new Path2D('M6 30L27 26L22 40Z'), '#8E8E8E')
  fill(g, new Path2D('M40 22L27 26L22 40Z'), '#5E5E5E')
})

soft('fx/smoke', 160, 160, (g, w) => {
  const next = random(11)
  for (let i = 0; i < 13; i++) {
    // Three numbers are drawn for each puff, in this order. One more call would shift every puff
    // after it.
    const [turn, far, r] = [next() * 6.283, next() * 38, 24 + next() * 20]
    const [x, y] = [w / 2 + Math.cos(turn) * far, w / 2 + Math.sin(turn) * far]
    fill(g, disc(x, y, r), around(g, x, y, 0, r, [alpha(white, 0.34), alpha(white, 0.16), clear]))
  }
})

/** Long rays of uneven strength; they turn behind what is celebrated. */
soft('fx/rays', 640, 640, (g, w) => {
  const next = random(3)
  const r = w / 2
  for (let i = 0; i < 18; i++) {
    // Each ray has a sector of 20°. It starts at most 6° late and is at most 12.6° wide, so it
    // ends by 18.6° and neighbours do not overlap.
    const from = ((i + next() * 0.3) / 18) * Math.PI * 2
    const to = from + 0.09 + next() * 0.13
    const ray = new Path2D()
    ray.moveTo(r, r)
    ray.lineTo(r + Math.cos(from) * r, r + Math.sin(from) * r)
    ray.lineTo(r + Math.cos(to) * r, r + Math.sin(to) * r)
    fill(g, ray, around(g, r, r, 0, r, [alpha(white, 0.75 - next() * 0.3), alpha(white, 0.28), clear]))
  }
})

/** Light that falls from above; its foot is the brightest. */
soft('fx/beam', 180, 560, (g, w, h) => {
  g.fillStyle = across(g, 0, 0, w, 0, [
    [0, clear],
    [0.3, alpha(white, 0.24)],
    [0.45, alpha(white, 0.9)],
    [0.55, alpha(white, 0.9)],
    [0.7, alpha(white, 0.24)],
    [1, clear],
  ])
  g.fillRect(0, 0, w, h)
  // Comes after the fill because it thins what is already painted. The light grows down to 0.94 of
  // the height, about 526 of 560, and is gone at the very edge.
  fadeBy(
    g,
    w,
    h,
    down(g, 0, h, [
      [0, clear],
      [0.45, alpha(white, 0.5)],
      [0.94, white],
      [1, clear],
    ]),
  )
})

/** A circle of signs, like the rings over the table. */
soft('fx/rune', 380, 380, (g, w) => {
  const c = w / 2
  // Everything below is measured from the middle. The largest ring, 180, stays within the half
  // width of 190.
  g.translate(c, c)
  for (const [r, width] of [
    [180, 3],
    [168, 1.4],
    [122, 2.2],
    [64, 1.6],
  ] as const)
    stroke(g, disc(0, 0, r), white, width)
  // The corners of both squares touch the ring of 122; the second, turned by 45°, makes an
  // eight-pointed star.
  for (const turn of [0, Math.PI / 4]) {
    g.save()
    g.rotate(turn)
    stroke(g, new Path2D('M0 -122L122 0L0 122L-122 0Z'), alpha(white, 0.8), 2)
    g.restore()
  }
  for (let i = 0; i < 24; i++) {
    g.save()
    // The signs stand 15° apart at 145, midway between the rings of 122 and 168. Three kinds take
    // turns, and 24 divides by three, so the pattern closes without a seam.
    g.rotate((i * Math.PI) / 12)
    if (i % 3 === 0) diamond(g, 0, -145, 7, white)
    else stroke(g, new Path2D(i % 3 === 1 ? 'M-5 -154L5 -145L-5 -136' : 'M0 -155V-136M-5 -146H5'), white, 2.4)
    g.restore()
  }
})

/**
 * Returns a painter for one seed. The generator is made anew inside it, so painting again gives
 * the same bolt.
 */
function bolt(seed: number): (g: Pen, w: number, h: number) => void {
  return (g, w, h) => {
    const next = random(seed)
    const way = (x: number, y: number, to: number, end: number, wild: number) => {
      const path = new Path2D()
      path.moveTo(x, y)
      const steps = Math.ceil((end - y) / 42)
      // The number of steps follows the height: the main bolt falls from 6 to 472, and 466 / 42
      // rounds up to 12. The last step gets no sideways throw, so the path ends exactly at its
      // goal.
      for (let i = 1; i <= steps; i++) {
        const share = i / steps
        path.lineTo(x + (to - x) * share + (i < steps ? (next() - 0.5) * wild : 0), y + (end - y) * share)
      }
      return path
    }
    g.lineJoin = 'miter'
    const main = way(w / 2, 6, w / 2, h - 8, 58)
    const branches = [way(w / 2 - 6, h * 0.28, 18, h * 0.56, 26), way(w / 2 + 8, h * 0.46, w - 18, h * 0.74, 26)]
    glowing(g, 18, () => stroke(g, main, alpha(white, 0.6), 9))
    for (const branch of branches) glowing(g, 8, () => stroke(g, branch, alpha(white, 0.85), 2.4))
    // The bright core goes on last, over its own glow and the roots of the branches.
    stroke(g, main, white, 5)
  }
}
soft('fx/bolt_1', 170, 480, bolt(4))
soft('fx/bolt_2', 170, 480, bolt(9))

/** Cracks that run over a seat from the place of the last blow. */
soft('fx/crack', 191, 266, (g, w, h) => {
  const next = random(21)
  // An arm can run up to 7 × 36 = 252, far past the seat, so the plate has to clip it.
  inside(g, plate(4, 4, w - 8, h - 8, 12), () => {
    g.translate(w * 0.54, h * 0.44)
    for (let i = 0; i < 11; i++) {
      let turn = ((i + next() * 0.6) / 11) * Math.PI * 2
      let [x, y] = [0, 0]
      for (let step = 0; step < 7; step++) {
        const far = 16 + next() * 20
        turn += (next() - 0.5) * 0.9
        const to: [number, number] = [x + Math.cos(turn) * far, y + Math.sin(turn) * far]
        // Each step is a path of its own because the width changes: 9, 7.7, 6.4 and so on down to
        // 1.2.
        stroke(g, new Path2D(`M${x} ${y}L${to[0]} ${to[1]}`), white, Math.max(1.2, 9 - step * 1.3))
        ;[x, y] = to
      }
    }
  })
})

/** Light round a plate: 30 wider on every side than what it surrounds. */
nineSlice('fx/edge', 160, 160, 62, (g, w, h) => {
  // The margin of 30 holds the glow; only the area within it matches the plate that is surrounded.
  const shape = plate(30, 30, w - 60, h - 60, 12)
  for (const [blur, width, opacity] of [
    [26, 7, 0.5],
    [12, 5, 0.7],
  ] as const) {
    glowing(g, blur, () => stroke(g, shape, alpha(white, opacity), width))
  }
  stroke(g, shape, white, 3)
})

/** What closes in on a hero's picture from its edges. */
soft('fx/wane', 180, 194, (g, w, h) => {
  // The outer radius, 0.68 × 194 = 132, just reaches the corners, so full white is found only
  // there.
  g.fillStyle = around(g, w / 2, h * 0.5, h * 0.2, h * 0.68, [alpha(white, 0.14), white])
  g.fillRect(0, 0, w, h)
})

/** A dome of cells over a seat. */
soft('fx/dome', 280, 340, (g, w, h) => {
  const shape = new Path2D()
  shape.ellipse(w / 2, h / 2, w / 2 - 14, h / 2 - 14, 0, 0, Math.PI * 2)
  inside(g, shape, () => {
    g.save()
    for (let row = 0; row < 13; row++) {
      for (let column = 0; column < 8; column++) {
        // Odd rows shift by half a column, as in a honeycomb. The grid starts outside the picture
        // and runs past it, so the clip never shows a bare border.
        const [x, y, r] = [column * 42 + (row % 2) * 21 - 8, row * 36 - 40, 22]
        const points = [0, 1, 2, 3, 4, 5].map(i => [
          x + r * Math.sin((i * Math.PI) / 3),
          y + r * Math.cos((i * Math.PI) / 3),
        ])
        stroke(g, new Path2D(`M${points.map(point => point.join(' ')).join('L')}Z`), alpha(white, 0.62), 1.6)
      }
    }
    g.restore()
    g.fillStyle = alpha(white, 0.16)
    g.fillRect(0, 0, w, h)
  })
  // Thins the cells toward the middle. The outline follows after it and so keeps its full
  // strength.
  fadeBy(g, w, h, around(g, w / 2, h / 2, 50, h / 2, [alpha(white, 0.12), alpha(white, 0.55), white]))
  glowing(g, 14, () => stroke(g, shape, alpha(white, 0.9), 4))
})

soft('fx/plus', 40, 40, g => {
  glowing(g, 8, () => fill(g, new Path2D('M16 5H24V16H35V24H24V35H16V24H5V16H16Z'), white))
})

soft('fx/chevron', 84, 60, g => {
  // Points up when unturned; whoever places it reckons its angle from there.
  glowing(g, 8, () => fill(g, new Path2D('M42 8L76 40L66 50L42 29L18 50L8 40Z'), white))
})

/** A tongue of fire: its foot is below, its tip above. */
soft('fx/flame', 90, 150, (g, w, h) => {
  const tongue = new Path2D(`M45 6Q52 44 74 74Q94 122 45 ${h - 8}Q-4 122 18 78Q40 52 45 6Z`)
  glowing(g, 12, () => fill(g, tongue, down(g, 0, h, [clear, alpha(white, 0.45), alpha(white, 0.9)])))
  fill(g, new Path2D('M46 62Q50 86 62 104Q66 134 45 136Q24 134 30 106Q42 90 46 62Z'), alpha(white, 0.9))
  // The fade covers both layers, so the tip of the bright core weakens together with the tongue.
  fadeBy(g, w, h, down(g, 0, h, [alpha(white, 0.2), white, white]))
})

/** The ground of a short word, and the line of light along it. */
soft('fx/strip', 480, 72, (g, w, h) => {
  g.fillStyle = across(g, 0, 0, w, 0, [
    [0, clear],
    [0.2, alpha(white, 0.9)],
    [0.8, alpha(white, 0.9)],
    [1, clear],
  ])
  g.fillRect(0, 0, w, h)
})
soft('fx/line', 480, 10, (g, w, h) => {
  // Bulges to half the height, 5 of 10, in the middle and closes to a point at both ends.
  const line = new Path2D(`M0 ${h / 2}Q${w / 2} 0 ${w} ${h / 2}Q${w / 2} ${h} 0 ${h / 2}Z`)
  fill(g, line, across(g, 0, 0, w, 0, [clear, white, clear]))
})

/** Any glyph as a sign of light. */
family(/^fx\/sign_(.+)$/, match => ({
  w: 160,
  h: 160,
  soft: 1,
  paint: (g, w, h) => {
    // The pattern needs at least one character after "sign_", so match[1] is there. The dim
    // glowing glyph lies under a sharp one of the same size.
    glowing(g, 10, () => glyph(g, match[1]!, w / 2, h / 2, 118, { fill: alpha(white, 0.55) }))
    glyph(g, match[1]!, w / 2, h / 2, 118, { fill: white })
  },
}))
