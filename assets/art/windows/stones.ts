// The three stones of the guessing game, each cut from what it stands for.
import { paintRays } from '#assets/art/backgrounds/scenery'
import {
  alpha,
  around,
  at,
  bead,
  down,
  fill,
  glint,
  inside,
  mix,
  type Pen,
  plate,
  stroke,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'

/**
 * Builds three framed stones and registers them as pictures named after the keys of the table. An
 * entry brings four colours and its own painters for sign and grain; the loop at the end supplies
 * the common plate, lays the grain first, then shade and rays, then the sign, so that the sign
 * stands clear of the pattern. The patterns take their variety from seeded sequences, so one more
 * call to a sequence shifts what is drawn after it.
 */
interface Stone {
  sign(g: Pen, x: number, y: number, size: number, colors: Stone['colors']): void
  /** From light to dark. */
  colors: [string, string, string, string]
  /** What the plate is made of. */
  grain(g: Pen, w: number, h: number): void
}

/** Slabs of rock, with fire in the cracks. */
function paintRock(g: Pen, w: number, h: number): void {
  const next = random(11)
  const columns = 4
  const size = w / columns
  // The bend comes from the corner's own place in the grid and not from next, so slabs that share
  // a corner compute the same point and meet without a gap.
  const corner = (x: number, y: number) => {
    const bend = random(x * 31 + y * 7 + 5)
    return [(x + bend() * 0.7 - 0.35) * size, (y + bend() * 0.7 - 0.35) * size] as const
  }
  // The grid begins one row and one column outside the picture and runs one column past the right
  // edge, because a bent corner can move inward by up to 0.35 of a slab, about 25 of 72.5.
  for (let y = -1; y * size < h; y++) {
    for (let x = -1; x <= columns; x++) {
      const slab = new Path2D()
      for (const [dx, dy] of [
        [0, 0],
        [1, 0],
        [1, 1],
        [0, 1],
      ] as const) {
        slab.lineTo(...corner(x + dx, y + dy))
      }
      slab.closePath()
      fill(g, slab, alpha(next() < 0.5 ? '#FFE0B0' : '#1A0A04', 0.06 + next() * 0.16))
      stroke(g, slab, alpha('#1A0A04', 0.75), 5)
      stroke(g, slab, alpha('#FF9A3C', 0.55), 1.4)
    }
  }
}

/** A boulder, and how much light each of its faces takes. */
const boulder = 'M40 150L16 104 44 48 98 18 152 34 186 88 176 146 120 174 66 172Z'
/**
 * Drawn in a box of 200. Neighbouring faces repeat the same corner points, and the outer ones
 * repeat those of the outline above, so a moved point must change wherever it occurs. The light
 * comes from the upper left: 0.95 there, 0.08 at the lower right.
 */
const faces: [path: string, light: number][] = [
  ['M44 48L98 18 88 76Z', 0.95],
  ['M98 18L152 34 136 88 88 76Z', 0.75],
  ['M152 34L186 88 136 88Z', 0.5],
  ['M44 48L88 76 62 118 16 104Z', 0.7],
  ['M88 76L136 88 112 132 62 118Z', 0.55],
  ['M136 88L186 88 176 146 112 132Z', 0.26],
  ['M16 104L62 118 66 172 40 150Z', 0.36],
  ['M62 118L112 132 120 174 66 172Z', 0.2],
  ['M112 132L176 146 120 174Z', 0.08],
]
function paintBoulder(g: Pen, x: number, y: number, size: number, [light, main, , deep]: Stone['colors']): void {
  at(g, x - size / 2, y - size / 2, size / 200, () => {
    g.lineJoin = 'round'
    // The line of 16 is centred on the outline. The faces cover its inner half, which leaves a
    // dark rim of 8 and the glow.
    withShadow(g, alpha(main, 0.9), 24, 0, () => stroke(g, new Path2D(boulder), deep, 16))
    for (const [path, share] of faces) {
      const face = new Path2D(path)
      fill(g, face, mix('#6A3A20', light, share))
      stroke(g, face, alpha(deep, 0.5), 2)
    }
  })
}

/** Folded steel, polished across. */
function paintSteel(g: Pen, w: number, h: number): void {
  const next = random(4)
  // The lines lean left by 0.6 of the height, 210 of 350, so some must start beyond the right edge
  // to reach the lower right corner. Inside this loop at is a number and hides the brush function
  // of that name.
  for (let at = -h; at < w + h; at += 5 + next() * 16) {
    stroke(
      g,
      new Path2D(`M${at} 0L${at - h * 0.6} ${h}`),
      alpha(next() < 0.6 ? '#FFFFFF' : '#0B1E40', 0.1 + next() * 0.2),
      1 + next() * 5,
    )
  }
  fill(g, new Path2D(`M${w * 0.62} 0H${w * 0.86}L${w * 0.26} ${h}H${w * 0.02}Z`), alpha('#FFFFFF', 0.2))
}

/** Silk in the dark: threads from corner to corner, wet with dew. */
function paintSilk(g: Pen, w: number, h: number): void {
  const next = random(8)
  const threads = 9
  // The first web opens right and down from the upper left corner; half a turn sends the second
  // left and up from the lower right one.
  for (const [x, y, turn] of [
    [0, 0, 0],
    [w, h, Math.PI],
  ] as const) {
    const end = (i: number, r: number) => {
      const angle = turn + (i / threads) * (Math.PI / 2)
      return [x + Math.cos(angle) * r, y + Math.sin(angle) * r] as const
    }
    for (let i = 0; i <= threads; i++)
      stroke(g, new Path2D(`M${x} ${y}L${end(i, h * 0.8).join(' ')}`), alpha('#F0DCFF', 0.3), 1.3)
    for (let r = 34; r < h * 0.8; r += 26) {
      for (let i = 0; i < threads; i++) {
        // The third point lies half a step between two threads and at 0.93 of the ring, so it
        // pulls the curve inward and the thread sags.
        const [from, to, low] = [end(i, r), end(i + 1, r), end(i + 0.5, r * 0.93)]
        stroke(g, new Path2D(`M${from.join(' ')}Q${low.join(' ')} ${to.join(' ')}`), alpha('#F0DCFF', 0.34), 1.3)
        if (next() < 0.16) bead(g, ...from, 2.6)
      }
    }
  }
}

/**
 * Makes a sign painter from the name of a glyph, so the table can hold it in the same field as
 * paintBoulder.
 */
const relief =
  (name: string): Stone['sign'] =>
  (g, x, y, size, [light, main, , under]) =>
    glyph(g, name, x, y, size, { fill: [light, light, main], under, underWidth: 30, glow: alpha(main, 0.8) })

const stones: Record<string, Stone> = {
  rock: { sign: paintBoulder, colors: ['#FFE6C0', '#D98A48', '#7A3A1A', '#2A1008'], grain: paintRock },
  blade: {
    sign: relief('broadsword'),
    colors: ['#FFFFFF', '#8CC4F2', '#2F62A8', '#0B1E44'],
    grain: paintSteel,
  },
  web: {
    sign: relief('spider-web'),
    colors: ['#F6E4FF', '#B46CF0', '#5C2A9E', '#1C0A44'],
    grain: paintSilk,
  },
}

for (const [name, { sign, colors, grain }] of Object.entries(stones)) {
  const [light, main, dark, deep] = colors
  fixed(`stones/${name}`, 290, 350, (g, w, h) => {
    const shape = plate(14, 14, w - 28, h - 28, 22)
    withShadow(g, alpha(main, 0.9), 13, 0, () => fill(g, shape, deep))
    fill(g, shape, down(g, 0, h, [main, dark, deep]))
    inside(g, shape, () => {
      grain(g, w, h)
      const y = h * 0.43
      g.fillStyle = around(g, w / 2, y, 20, 150, [alpha(deep, 0.95), alpha(deep, 0.72), alpha(deep, 0)])
      g.fillRect(0, 0, w, h)
      paintRays(g, w / 2, y, { from: 20, to: 130, count: 20, color: light, opacity: 0.3 })
      // The name stands in its shade.
      g.fillStyle = down(g, h * 0.66, h * 0.84, [alpha(deep, 0), alpha(deep, 0.96)])
      g.fillRect(0, h * 0.66, w, h * 0.34)
      // The sign spans 186 round a middle of 150.5, down to about 243, while the shade for the
      // name begins at 231. Painted after the shade, its foot stays bright.
      sign(g, w / 2, y, 186, colors)
      glint(g, w * 0.7, y - 62, 16, light)
    })
    // These strokes wait until the clip has ended, since it would cut off their outer halves.
    stroke(g, shape, outline.panel, 9)
    stroke(g, shape, down(g, 0, h, [light, main, dark, main, light]), 5)
    stroke(g, plate(24, 24, w - 48, h - 48, 20), alpha(light, 0.45), 1.4)
  })
}
