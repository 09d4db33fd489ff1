// The first charge: the falcon god spreads his wings over three days of gifts.
import {
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintShade,
  paintSky,
  paintSun,
  paintVignette,
} from '#assets/art/backgrounds/scenery'
import { alpha, around, at, down, fill, glint, type Pen, stroke, withShadow } from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { paintFeather } from '#assets/art/kit/emblems'
import { fixed } from '#assets/art/kit/nineSlice'

/** Where the sun stands; the god stands before it. */
const sun = { x: 1000, y: 262 }

fixed('popup/bg_firstCharge', 2000, 900, (g, w, h) => {
  // Glow, rays, rings and disc all take this one centre; moving the sun moves them together.
  const { x, y } = sun
  paintSky(g, w, h, ['#0B0A2A', '#2A1C66', '#8A3A7A', '#F08A5A'], 24)
  g.fillStyle = around(g, x, y, 120, 900, [alpha('#FFC870', 0.9), alpha('#F0705A', 0.4), alpha('#F0705A', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 160, to: 1300, count: 44, color: '#FFE9B0', opacity: 0.42 })
  const stone = down(g, -170, 0, ['#5A2C78', '#C86A6E'])
  const edge = alpha('#FFE2A6', 0.75)
  for (const [left, scale] of [
    [170, 1.9],
    [560, 1.2],
    [1180, 1.2],
    [1420, 2],
  ] as const)
    paintLand(g, 'pyramid', left, 560, scale, stone, edge)
  paintRings(g, x, y, 330, 0.7)
  // Comes after the pyramids, so the disc covers whatever of them reaches into it, and before the
  // clouds, which may cover the disc.
  paintSun(g, x, y, 226, ['#FFFEF4', '#FFE6A0', '#F79A4C'])
  paintClouds(g, w, h, { y: 540, colors: ['#FFB88A', '#B0507E', '#4A2470'], size: 0.8, seed: 8 })
  paintClouds(g, w, h, { y: 700, colors: ['#A0487E', '#4A2474', '#160F40'], seed: 15 })
  paintShade(g, w, 560, h, 0.72)
  paintShade(g, w, 130, 0, 0.6)
  paintVignette(g, w, h, 0.5)
})

/**
 * Painted in this order, longest first, so each shorter row lies over the roots of the one before.
 */
const tiers = [
  { count: 17, length: 330, width: 34, colors: ['#FFF0B8', '#F2B24A', '#2E57C8', '#16246E'] },
  { count: 15, length: 224, width: 32, colors: ['#FFE9A8', '#35C0B4', '#126A84'] },
  { count: 13, length: 138, width: 30, colors: ['#FFF3CF', '#F2724A', '#9A2440'] },
  { count: 13, length: 74, width: 26, colors: ['#FFFBEA', '#FFD070', '#B8742A'] },
]

/** From the shoulder to the tip. */
const bone = (t: number) => ({ x: 70 + t * 376, y: 60 - Math.sin(t * 2.1) * 190 + t * t * 60 })

/** The arm of the wing, thinner towards its tip. */
function armShape(half: number): Path2D {
  const shape = new Path2D()
  const points = Array.from({ length: 25 }, (_, i) => i / 24)
  // Out along the upper side, then back along the lower one, to close a single outline. The half
  // width shrinks to 0.3 of itself at the tip: 13 becomes 3.9.
  for (const t of points) shape.lineTo(bone(t).x, bone(t).y - half * (1 - t * 0.7))
  // Reverses the array in place, which does no harm here because the points are not read again.
  for (const t of points.reverse()) shape.lineTo(bone(t).x, bone(t).y + half * (1 - t * 0.7))
  shape.closePath()
  return shape
}

/** The feathers hang down at the body and point outwards at the tip. */
function paintWing(g: Pen): void {
  for (const { count, length, width, colors } of tiers) {
    for (let i = 0; i < count; i++) {
      // Runs from 0 to 1 with both ends included, so 17 feathers stand 1/16 apart. A row needs at
      // least two, or this divides zero by zero.
      const t = i / (count - 1)
      const { x, y } = bone(t)
      // Feathers are longest a little beyond the middle of the arm: of a length of 330, about 257
      // is used at the shoulder, 356 near t = 0.58 and 301 at the tip.
      const reach = length * (0.62 + 0.46 * Math.sin(0.35 + t * 2.1))
      at(g, x, y, 1, () => paintFeather(g, Math.PI * (0.99 - t * 0.6), reach, width, colors, '#1A0E30'))
    }
  }
  g.lineJoin = 'round'
  // The outline goes first and the fill covers its inner half, so 3 of its 6 units stay visible.
  stroke(g, armShape(13), outline.panel, 6)
  fill(g, armShape(13), down(g, -150, 70, ['#FFF3CF', '#F0B95C', '#A8642A']))
  // Lifts the thin highlight above the middle of the arm. The shift is not undone here, so the
  // caller has to wrap this method in save and restore.
  g.translate(0, -5)
  fill(g, armShape(3), '#FFFBEA')
}

/** Both wings; the god stands in their middle. */
fixed('firstCharge/wings', 1500, 600, (g, w) => {
  for (const side of [-1, 1]) {
    g.save()
    g.translate(w / 2, 230)
    // A scale of -1 mirrors the wing, so one drawing serves both sides. Without the restore below,
    // the second wing would start from the first one's shifted and mirrored origin.
    g.scale(side, 1)
    withShadow(g, 'rgba(20,8,50,.55)', 10, 6, () => paintWing(g))
    g.restore()
  }
  const next = random(4)
  // Squaring the draw favours small glints: 0.5 gives 7.25, and the size stays below 17.
  for (let i = 0; i < 26; i++) glint(g, 40 + next() * (w - 80), 20 + next() * 420, 4 + next() ** 2 * 13, '#FFF3CF')
})

/** Hides where the god's figure ends. */
fixed('firstCharge/clouds', 2000, 420, (g, w, h) => {
  paintClouds(g, w, h, { y: 60, colors: ['#FFC694', '#B2527E', '#3A1E68'], size: 0.66, seed: 21 })
  // The second bank starts lower and is painted over the first, so it reads as the nearer one.
  paintClouds(g, w, h, { y: 190, colors: ['#8E4480', '#3A1E6A', '#120D38'], size: 0.9, seed: 5 })
  paintShade(g, w, 150, h, 0.6)
})
