// Two sides that crash together: a half of the world each, gods who face each other, the light between them.

import { paintClouds, paintLand, paintRays, paintRings, paintSky, paintStar } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { letter, serif } from '#assets/art/core/lettering'
import { outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { Pose, paintFigure } from '#assets/art/figures/figure'
import { portrait } from '#assets/art/figures/portraits'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { sides, tornEdge } from './sides'

/**
 * Builds the clash of two sides as separate layers: torn halves of the world, gods, light, bolt,
 * shards, emblem and the cards of the players. One list of points, the crack, shapes the edges of
 * the halves, the clouds before them and the bolt, so a change to it moves them together. The
 * height here is shared by most layers and the crack runs slightly past both ends of it, so that
 * no gap shows at top or bottom. Halves and clouds take their colours from sides.
 */
const h = 900
/** The crack from top to bottom; x counts from the middle of the screen. */
const crack: [x: number, y: number][] = [
  [128, -10],
  [70, 130],
  [104, 168],
  [40, 292],
  [74, 330],
  [-34, 520],
  [4, 556],
  [-66, 700],
  [-34, 738],
  [-116, 910],
]

/**
 * 1000 from the outer edge to the middle plus the overlap of 240. The crack strays from -116 to
 * 128, so the overlap has room for it on either half.
 */
const halfWidth = 1240
/** How far a half reaches over the middle; the crack cuts it. */
const overlapWidth = 240

for (const [name, side] of Object.entries(sides)) {
  const left = name === 'left'
  // Where the middle of the screen lies within this half: 1000 on the left one, 240 on the right
  // one. The first point of the crack, 128, thus falls on 1128 and on 368, which is the same place
  // once the middles coincide.
  const middle = left ? halfWidth - overlapWidth : overlapWidth
  const torn = () => tornEdge(crack, middle, left ? 0 : halfWidth)

  fixed(`versus/${name}`, halfWidth, h, g =>
    inside(g, torn(), () => {
      const [x, y] = [middle + (left ? -400 : 400), 326]
      paintSky(g, halfWidth, h, side.sky, left ? 5 : 9)
      g.fillStyle = around(g, x, y, 200, 820, [alpha(side.glow, 0.9), alpha(side.glow, 0.3), alpha(side.glow, 0)])
      g.fillRect(0, 0, halfWidth, h)
      paintRays(g, x, y, { from: 150, to: 1300, count: 36, color: side.ray, opacity: 0.3 })
      // The outer edge lies in the dark, so that the light is in the middle.
      const [dark, clear] = [alpha(side.sky[0], 0.9), alpha(side.sky[0], 0)]
      // Left the shade fades from x = 120 to 620, right from 1120 back to 620. A canvas gradient
      // keeps its end colours beyond its ends, so the outer 120 stay fully shaded. Land and star
      // are painted later and are not dimmed by it.
      g.fillStyle = across(g, left ? 120 : halfWidth - 120, 0, left ? 620 : halfWidth - 620, 0, [dark, clear])
      g.fillRect(0, 0, halfWidth, h)
      g.fillStyle = down(g, 0, 220, [dark, clear])
      g.fillRect(0, 0, halfWidth, 220)
      for (const [land, landX, scale] of side.lands)
        paintLand(g, land, landX, 650, scale, down(g, -170, 0, side.stone), alpha('#FFE2A6', 0.5))
      paintRings(g, x, y, 372, 0.5)
      paintStar(g, x, y, 250, side)
      paintClouds(g, halfWidth, h, { y: 640, colors: side.far, size: 0.9, seed: left ? 3 : 8 })
    }),
  )
  /** Before the gods; texts stand on it. */
  fixed(`versus/clouds_${name}`, halfWidth, 340, (g, w, height) => {
    // Shifts up by 560, so the code below uses the coordinates of the full 900 and the picture
    // shows its lowest 340. The torn edge then continues that of the half; clouds at 652 land at
    // 92 here.
    g.translate(0, height - h)
    inside(g, torn(), () => {
      const [light, main, deep] = side.near
      paintClouds(g, w, h, { y: 652, colors: side.near, size: 1.15, seed: left ? 12 : 31 })
      paintClouds(g, w, h, {
        y: 800,
        colors: [mix(light, main, 0.45), mix(main, deep, 0.5), deep],
        seed: left ? 23 : 6,
      })
    })
  })
}

/** The god of a head looks to the middle and is lit from there; a guest leaves his arms outside. */
family(/^versus\/(god|guest)_(left|right)\/(\d+)$/, match => ({
  // Guests stand side by side.
  w: match[1] === 'god' ? 920 : 510,
  h: 860,
  paint: (g, w) => {
    const id = Number(match[3])
    const { hero, seed, style } = portrait(thing('hero', id), id)
    const guest = { weapon: undefined, pose: Pose.upright }
    // A guest loses his weapon and stands upright, an armed god is turned, and an unarmed one
    // keeps the pose of his own style. This is spread after that style below, so it wins.
    const stance = match[1] === 'guest' ? guest : style.weapon ? { pose: Pose.turned } : {}
    g.translate(w / 2, 0)
    // The figure is painted looking left, as the right side needs it. For the left side the canvas
    // is flipped around the middle set by the line before, which turns the light on him as well.
    if (match[2] === 'left') g.scale(-1, 1)
    paintFigure(g, 0, 380, 1.98, hero.force, seed, { ...style, ...stance, yaw: -1 })
  },
}))

/**
 * Goes down the left side of the crack and back up the right one. The offset to each side is 0.35
 * of the width at the ends and the full width at half height: for 12 that is 4.2 and 12. Clamping
 * y keeps the points outside the picture from getting thinner than that. The list is copied before
 * it is reversed, since reverse works in place and other paths read the same crack.
 */
function boltPath(width: number): Path2D {
  const path = new Path2D()
  const thick = (y: number) => width * (0.35 + 0.65 * Math.sin((Math.PI * Math.max(0, Math.min(h, y))) / h))
  for (const [x, y] of crack) path.lineTo(x - thick(y), y)
  for (const [x, y] of [...crack].reverse()) path.lineTo(x + thick(y), y)
  path.closePath()
  return path
}

/** Behind the gods: what shines out of the crack. */
fixed('versus/light', 1100, h, (g, w) => {
  const [x, y] = [w / 2 + 10, 400]
  g.fillStyle = around(g, x, y, 0, 470, [
    [0, 'rgba(255,250,232,1)'],
    [0.2, 'rgba(255,232,180,.62)'],
    [0.5, 'rgba(255,214,160,.16)'],
    [1, 'rgba(255,200,150,0)'],
  ])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 30, to: 520, count: 26, color: '#FFF7E0', opacity: 0.5, width: 0.3, turn: 0.1 })
  const next = random(41)
  g.translate(w / 2, 0)
  // Sparks spread 450 to either side of the middle; the square keeps most of them near the
  // smallest radius of 0.8. The sign of x picks the colour, cool on the left and warm on the
  // right.
  for (let i = 0; i < 60; i++) {
    const [x, y, r] = [(next() - 0.5) * 900, 90 + next() * 560, 0.8 + next() ** 2 * 2.6]
    withShadow(g, x < 0 ? '#7FB8FF' : '#FF7A3A', r * 5, 0, () => fill(g, disc(x, y, r), x < 0 ? '#EAF4FF' : '#FFE0B0'))
  }
})

/** Before gods and clouds: the crack itself. */
fixed('versus/bolt', 420, h, (g, w) => {
  g.translate(w / 2, 0)
  // Three paths of falling width lie on each other, so the white core keeps a golden edge and
  // glow.
  withShadow(g, '#FFD88C', 44, 0, () => fill(g, boltPath(12), '#FFD88C'))
  withShadow(g, '#FFF3CF', 16, 0, () => fill(g, boltPath(8), '#FFF0C4'))
  fill(g, boltPath(4.5), '#FFFFFF')
})

/** What the crash throws about, before everything. */
fixed('versus/shards', 1100, h, (g, w) => {
  g.translate(w / 2, 0)
  const next = random(77)
  for (let i = 0; i < 56; i++) {
    const angle = next() * Math.PI * 2
    // Distances run from 150 to 450, and the exponent favours the near ones. The next line
    // squeezes the circle to a tall ellipse.
    const far = 150 + next() ** 1.4 * 300
    const [x, y] = [10 + Math.cos(angle) * far * 0.72, 400 + Math.sin(angle) * far * 1.1]
    // Shards shrink on their way out: at 150 the random part is scaled by 0.73, at 450 by 0.2, so
    // the largest measure about 12.5 and 5.5.
    const size = 3 + next() * 13 * (1 - far / 560)
    const shard = new Path2D(`M${-size * 1.9} 0L0 ${-size * 0.34}L${size * 1.9} 0L0 ${size * 0.42}Z`)
    g.save()
    g.translate(x, y)
    g.rotate(angle)
    withShadow(g, x < 10 ? '#8FC4FF' : '#FF8A5A', 8, 0, () =>
      fill(g, shard, across(g, -size * 2, 0, size * 2, 0, [x < 10 ? '#BFE0FF' : '#FFC09A', '#FFFFFF'])),
    )
    g.restore()
  }
})

const letters = [
  { text: 'V', x: -68, y: -34, colors: ['#FFFFFF', '#CFE6FF', '#4B8FE8', '#1B3A86'], glow: '#7FB8FF' },
  { text: 'S', x: 66, y: 42, colors: ['#FFF7DC', '#FFC08A', '#E8434F', '#7A1430'], glow: '#FF7A4A' },
]
function paintLetter(g: Pen, { text, x, y, colors, glow }: (typeof letters)[number]): void {
  const look = { size: 232, weight: 900, font: serif, align: 'center' } as const
  at(g, x, y, 1, () => {
    // Slants the letter once for all layers, so they stay aligned: a point 86 above the centre
    // moves 12 to the right.
    g.transform(1, 0, -0.14, 1, 0, 0)
    withShadow(g, glow, 34, 0, () =>
      letter(g, text, 0, 0, { ...look, color: '#14081C', outline: '#14081C', outlineWidth: 15 }),
    )
    letter(g, text, 0, 0, { ...look, color: '#FFD88C', outline: '#8A5A2C', outlineWidth: 10 })
    letter(g, text, 0, 0, { ...look, color: '#FFD88C', outline: '#FFE9B4', outlineWidth: 7 })
    letter(g, text, 0, 0, { ...look, color: '#14081C', outline: '#2A1020', outlineWidth: 3 })
    letter(g, text, 0, 0, { ...look, color: down(g, -86, 86, colors) })
  })
}
fixed('versus/emblem', 520, 420, (g, w, height) => {
  g.translate(w / 2, height / 2)
  for (const one of letters) paintLetter(g, one)
})

/** The ground of a player's card: the own one is gilt. */
const cards = {
  1: { top: '#3E62C4', low: '#0E1A4E', rim: null },
  2: { top: '#54457E', low: '#171030', rim: '#D6D0EE' },
}
// A rim of null stands for gilt: the border then comes from wire and the inner line is gold.
// Otherwise both use the given silver.
for (const [n, { top, low, rim }] of Object.entries(cards)) {
  nineSlice(`popup/match/matchstart_bg_${n}`, 640, 160, 24, (g, w, height) => {
    const shape = plate(5, 5, w - 10, height - 10, 14)
    withShadow(g, 'rgba(2,4,14,.8)', 8, 3, () => fill(g, shape, '#0A0D1E'))
    fill(g, shape, down(g, 0, height, [alpha(top, 0.96), alpha(low, 0.97)]))
    stroke(g, shape, outline.panel, 6)
    stroke(g, shape, rim ? down(g, 0, height, ['#FFFFFF', rim, '#56648C', rim]) : wire(g, 0, height), 3)
    stroke(g, plate(12, 12, w - 24, height - 24, 12), alpha(rim ?? '#FFD88C', 0.35))
  })
}
