// Hoards of diamonds, from a handful to the treasure of the gods.
import { paintRays } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  bead,
  down,
  fill,
  glint,
  type Pen,
  plate,
  stroke,
  wire,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { goldText, type Hue, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'

/**
 * Cut for a half width of 15 round 0, 0: the flat top lies at -12, the widest line at -4 and the
 * tip at 15. Together they fill the outline in diamondGem, so a change to either needs the other.
 */
const facets = [
  ['M-8-12L-15-4-5.5-4Z', '#4FB4FF'],
  ['M-8-12L-5.5-4 0-12Z', '#DDF6FF'],
  ['M0-12L-5.5-4H5.5Z', '#A4E2FF'],
  ['M0-12L5.5-4 8-12Z', '#F4FDFF'],
  ['M8-12L5.5-4H15Z', '#3C9CF4'],
  ['M-15-4H-5.5L0 15Z', '#2B86EE'],
  ['M-5.5-4H5.5L0 15Z', '#7FD0FF'],
  ['M5.5-4H15L0 15Z', '#1B5CC4'],
] as const

/** A cut diamond of this half width. */
export function diamondGem(g: Pen, x: number, y: number, r: number, turn = 0): void {
  g.save()
  g.translate(x, y)
  g.rotate(turn)
  g.scale(r / 15, r / 15)
  g.lineJoin = 'round'
  const whole = new Path2D('M-8-12H8L15-4 0 15-15-4Z')
  // Painted first, so that the facets cover the inner half of this line.
  stroke(g, whole, '#0B1C52', 3)
  for (const [shape, color] of facets) fill(g, new Path2D(shape), color)
  stroke(g, whole, alpha('#E6FAFF', 0.7), 0.7)
  g.restore()
}

/** A gold piece that lies on a heap. */
export function paintCoin(g: Pen, x: number, y: number, r: number, turn: number): void {
  g.save()
  g.translate(x, y)
  g.rotate(turn)
  // The coin is seen at a slant: a radius of 10 gives a face that reaches 4.6 up and down from its
  // middle, and a rim 2.4 thick.
  const [high, thick] = [r * 0.46, r * 0.24]
  const side = new Path2D(`M${-r} 0V${thick}A${r} ${high} 0 0 0 ${r} ${thick}V0Z`)
  fill(g, side, across(g, -r, 0, r, 0, ['#8A4A14', '#F0B040', '#7A3E10']))
  stroke(g, side, '#4A2208', 1.6)
  const face = new Path2D()
  face.ellipse(0, 0, r, high, 0, 0, Math.PI * 2)
  fill(g, face, across(g, -r, -high, r, high, ['#FFF7D0', '#FFCF58', '#D8862A']))
  stroke(g, face, '#6A3A12', 1.6)
  const inner = new Path2D()
  inner.ellipse(0, 0, r * 0.68, high * 0.68, 0, 0, Math.PI * 2)
  stroke(g, inner, '#B0641A', 2)
  g.restore()
}

/** Rows of gems, the highest and farthest first. */
function heap(g: Pen, x: number, y: number, rows: number, r: number, seed: number): void {
  // A gem takes four draws in a fixed order: sideways, size, height, turn. One draw more or less
  // would shift the numbers of the gems after it and change how the heaps look.
  const next = random(seed)
  for (let row = 0; row < rows; row++) {
    // Row 0 holds one gem and the next rows one more each, so 4 rows make 10. Lower rows come
    // later and overlap the upper ones; y is the middle of the lowest.
    for (let i = 0; i <= row; i++) {
      // Hides the imported across inside this loop. With r at 27, neighbours stand 40.5 apart
      // before the shake.
      const across = (i - row / 2) * r * 1.5 + (next() - 0.5) * r * 0.4
      const size = r * (0.84 + next() * 0.3)
      diamondGem(g, x + across, y - (rows - 1 - row) * r * 0.92 + (next() - 0.5) * r * 0.24, size, (next() - 0.5) * 0.9)
    }
  }
}

function band(g: Pen, x: number, y: number, w: number, h: number): void {
  const shape = plate(x, y, w, h, 3)
  fill(g, shape, wire(g, y, y + h))
  stroke(g, shape, '#3A1E0C', 1.6)
}

/** The lid stands open behind the gems, the front hides their feet. */
function chest(g: Pen, x: number, y: number, w: number, gems: () => void): void {
  const h = w * 0.4
  // y is the floor, and the front reaches up to h. The curve's control point lies at 2.25 h but
  // its peak at 2 h, halfway to the ends at 1.75 h, and there the fill begins: 152 above the floor
  // for a width of 190.
  const lid = new Path2D(
    `M${x - w / 2} ${y - h}L${x - w * 0.46} ${y - h * 1.75}Q${x} ${y - h * 2.25} ${x + w * 0.46} ${y - h * 1.75}L${x + w / 2} ${y - h}Z`,
  )
  fill(g, lid, down(g, y - h * 2, y - h, ['#6A3A8E', '#2A1450']))
  stroke(g, lid, outline.panel, 9)
  stroke(g, lid, wire(g, y - h * 2.1, y - h), 5)
  gems()
  const front = plate(x - w / 2, y - h, w, h, 7)
  fill(g, front, down(g, y - h, y, ['#7C48B0', '#45227C', '#220F4A']))
  stroke(g, front, outline.panel, 8)
  stroke(g, front, wire(g, y - h, y), 4.4)
  for (const side of [-0.34, 0.34]) band(g, x + side * w - w * 0.035, y - h + 2, w * 0.07, h - 4)
  band(g, x - w / 2 + 3, y - h - 1, w - 6, h * 0.18)
  for (const side of [-0.46, -0.34, 0.34, 0.46]) bead(g, x + side * w, y - h * 0.16, w * 0.016)
  const lock = plate(x - w * 0.075, y - h * 0.94, w * 0.15, h * 0.5, 5)
  fill(g, lock, wire(g, y - h, y - h * 0.4))
  stroke(g, lock, '#3A1E0C', 2)
  diamondGem(g, x, y - h * 0.68, w * 0.042)
}

/** In a box of 100 round 0, 0. */
export function paintGemChest(g: Pen): void {
  // At half scale a chest of 190 is 95 wide and stands on 46, inside the box. The lowest gems have
  // their middles near -72, just under the front's edge at -76, so the front hides about their
  // lower halves.
  at(g, 0, 46, 0.5, () => chest(g, 0, 0, 190, () => heap(g, 0, -72, 4, 27, 9)))
}

/** From a handful to the treasure of the gods. */
const hoards: ((g: Pen, x: number, y: number) => void)[] = [
  (g, x, y) => {
    diamondGem(g, x - 40, y - 26, 31, -0.42)
    diamondGem(g, x + 42, y - 24, 28, 0.46)
    diamondGem(g, x, y - 44, 42)
  },
  (g, x, y) => heap(g, x, y - 20, 3, 32, 5),
  (g, x, y) => {
    heap(g, x, y - 20, 4, 29, 8)
  },
  (g, x, y) => chest(g, x, y, 168, () => heap(g, x, y - 58, 3, 26, 4)),
  (g, x, y) => {
    chest(g, x, y - 8, 190, () => {
      heap(g, x - 48, y - 74, 3, 24, 4)
      heap(g, x + 48, y - 74, 3, 24, 7)
      heap(g, x, y - 76, 4, 25, 9)
    })
    diamondGem(g, x - 116, y - 12, 22, -0.5)
    diamondGem(g, x + 118, y - 10, 20, 0.5)
  },
  (g, x, y) => {
    chest(g, x, y - 8, 206, () => {
      heap(g, x - 54, y - 80, 3, 25, 4)
      heap(g, x + 54, y - 80, 3, 25, 7)
      diamondGem(g, x, y - 122, 54)
    })
    glyph(g, 'queen-crown', x, y - 180, 62, { fill: goldText, under: '#3A1E0C', underWidth: 34 })
    for (const side of [-1, 1]) {
      diamondGem(g, x + side * 128, y - 16, 26, side * 0.5)
      diamondGem(g, x + side * 160, y - 8, 17, side * -0.4)
    }
  },
]
/** The largest of them, standing on 0, 0. */
export const paintTreasure = (g: Pen): void => hoards.at(-1)!(g, 0, 0)

const warm: Hue = ['#FFF0C0', '#E09A3A', '#7A3E1E', '#1C1236']
const cold: Hue = ['#BFE4FF', '#3F78E0', '#1C3A94', '#0E1840']
/**
 * The least count for each hoard, in rising order. The list runs side by side with hoards and with
 * the scales in paintHoard: a new step needs an entry in all three.
 */
const steps = [60, 300, 680, 980, 1280, 3280]

/** The hoard for this many diamonds before its light. */
export function paintHoard(g: Pen, w: number, h: number, count: number): void {
  // The last step reached wins: 700 passes 60, 300 and 680 and gives 2. Below 60 nothing is found,
  // and the -1 becomes 0, the handful.
  const step = Math.max(
    0,
    steps.findLastIndex(least => count >= least),
  )
  const x = w / 2
  const y = h * 0.5
  const [light, main, dark, deep] = step === hoards.length - 1 ? warm : cold
  g.fillStyle = down(g, 0, h, [dark, dark, deep])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 10, to: w * 0.75, count: 20, color: light, opacity: 0.24 + step * 0.03, turn: 0.1 })
  g.fillStyle = around(g, x, y, 0, 190, [alpha(light, 0.8), alpha(main, 0.42), alpha(main, 0)])
  g.fillRect(0, 0, w, h)
  g.fillStyle = around(g, x, h - 16, 0, 150, ['rgba(4,8,30,.6)', 'rgba(4,8,30,0)'])
  g.fillRect(0, h - 50, w, 50)
  // The larger ones need the room above.
  at(g, x, h - 14, [1, 1, 1, 1, 0.9, 0.8][step]!, () => hoards[step]!(g, 0, 0))
  // The count is the seed of the glints. Their number grows from 4 at the first step to 14 at the
  // last.
  const next = random(count)
  for (let i = 0; i < 4 + step * 2; i++)
    glint(g, x + (next() - 0.5) * w * 0.8, 24 + next() * (h - 70), 4 + next() * 9, '#DCF2FF')
}
