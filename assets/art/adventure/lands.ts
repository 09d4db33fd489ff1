// The four lands of the adventure: a slanted window into each, with the god who keeps it, and the view of one land.

import {
  type Land,
  paintClouds,
  paintLand,
  paintNight,
  paintRays,
  paintRings,
  paintSky,
  paintStar,
} from '#assets/art/backgrounds/scenery'
import {
  alpha,
  around,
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
import { glyph } from '#assets/art/core/glyph'
import { type ForceName, forces, outline } from '#assets/art/core/palette'
import { random, seedOf } from '#assets/art/core/random'
import { type FigureStyle, Pose, paintFigure } from '#assets/art/figures/figure'
import { gods } from '#assets/art/figures/gods'
import { fixed } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'

export interface LandLook {
  force: ForceName
  god: string
  style?: Partial<FigureStyle>
  sights: [Land, x: number, scale: number][]
  /** From the top of the sky to the horizon. */
  sky: [string, string, string, string]
  sun: [string, string, string]
}

/** By number of the land, from 1 on. */
const lands: LandLook[] = [
  {
    force: 'china',
    god: '哪吒',
    style: { yaw: 0.7 },
    sights: [
      ['peaks', 120, 1.15],
      ['pagoda', -6, 1.6],
      ['pagoda', 318, 1.15],
    ],
    sky: ['#1C0716', '#6E1730', '#CF4534', '#FFB27A'],
    sun: ['#FFF8E2', '#FFD79A', '#F08A4E'],
  },
  {
    force: 'norse',
    god: '奥丁',
    style: { yaw: 0.7 },
    sights: [
      ['peaks', 130, 1.15],
      ['hall', -40, 1.5],
    ],
    sky: ['#04141E', '#0E4450', '#2A9A8A', '#B6F6DC'],
    sun: ['#FBFFF8', '#CFFBEA', '#6FD6BC'],
  },
  {
    force: 'greek',
    god: '雅典娜',
    style: { yaw: -0.7 },
    sights: [
      ['peaks', -60, 1.15],
      ['temple', 276, 1.5],
      ['temple', -20, 1.1],
    ],
    sky: ['#070D30', '#173C98', '#4A8CE8', '#C6E4FF'],
    sun: ['#FFFEF4', '#FFEBB8', '#F2B868'],
  },
  {
    force: 'egypt',
    god: '阿努比斯',
    style: { yaw: -0.7 },
    sights: [
      ['pyramid', 190, 1.8],
      ['pyramid', -110, 1.4],
    ],
    sky: ['#1E0C0E', '#70381A', '#D8912E', '#FFE09A'],
    sun: ['#FFFDEE', '#FFE39A', '#F0A03C'],
  },
]
export const landLook = (land: number): LandLook => lands[(land + 3) % 4]!

/** How far the upper edge of a window lies to the right of the lower one. */
const slant = 54

/** The plate of the game, leaning; it lies in the middle of its picture. */
function slanted(x: number, y: number, w: number, h: number, r: number): Path2D {
  const [top, low] = [y, y + h].map(at => x + slant * (1 - at / (h + 2 * y))) as [number, number]
  return plate(top, y, w, h, r, low)
}

/** The land itself: sky, sun, sights and far clouds. */
function paintHorizon(
  g: Pen,
  w: number,
  h: number,
  x: number,
  y: number,
  r: number,
  look: LandLook,
  ground = h * 0.66,
): void {
  const { light, main, dark, deep } = forces[look.force]
  paintSky(g, w, h, look.sky, seedOf(look.god))
  g.fillStyle = around(g, x, y, r * 0.5, r * 3.6, [alpha(light, 0.75), alpha(main, 0.3), alpha(main, 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: r * 0.6, to: r * 6, count: 30, color: '#FFF0CC', opacity: 0.3 })
  paintRings(g, x, y, r * 1.42, 0.55)
  paintStar(g, x, y, r, { sun: look.sun, corona: look.sun[1], glow: main })
  const stone = mix(dark, main, 0.35)
  look.sights.forEach(([land, at, scale], i) =>
    paintLand(
      g,
      land,
      at,
      ground,
      scale,
      down(g, -200, 0, [mix(stone, light, 0.25 - i * 0.08), mix(stone, deep, i * 0.2)]),
      alpha('#FFE9BE', 0.65),
    ),
  )
}

/** The height of a window into a land, in the design's own shape. */
const designHeight = 766

/** A land in the list; where it is locked the window greys it. Higher screens name their own height. */
family(/^wsqz\/land_(\d)(?:_h(\d{3,4}))?$/, match => ({
  w: 435,
  h: Number(match[2] ?? designHeight),
  paint: (g, w, h) => {
    const more = h - designHeight
    const near = 1 + more / 1500
    const look = landLook(Number(match[1]))
    const { light, main, dark, deep } = forces[look.force]
    const shape = slanted(5, 5, w - slant - 10, h - 10, 18)
    const [x, y] = [w / 2 + 8, 304 + more * 0.62]
    const [ground, front, dusk] = [0.66, 0.77, 0.68].map(share => share * designHeight + more) as [
      number,
      number,
      number,
    ]
    withShadow(g, 'rgba(2,4,14,.8)', 12, 5, () => fill(g, shape, deep))
    inside(g, shape, () => {
      paintHorizon(g, w, h, x, y - 22, 138 * near, look, ground)
      paintSparks(g, w, h * 0.6, Number(match[1]))
      const god = gods[look.god]!
      const stance = god.weapon ? { pose: Pose.turned } : {}
      paintFigure(g, x, y, 1.42 * near, look.force, seedOf(look.god) % 9973, { ...god, ...stance, ...look.style })
      paintClouds(g, w, h, { y: ground, colors: [light, main, dark], size: 0.8, seed: 3 + Number(match[1]) })
      paintClouds(g, w, h, {
        y: front,
        colors: [mix(main, dark, 0.2), dark, deep],
        size: 0.95,
        seed: 12 + Number(match[1]),
      })
      g.fillStyle = down(g, dusk, h, [alpha(deep, 0), alpha(deep, 0.88), alpha(deep, 0.96)])
      g.fillRect(0, dusk, w, h)
    })
    stroke(g, shape, outline.panel, 8)
    stroke(g, shape, wire(g, 0, h), 4)
    stroke(g, slanted(14, 14, w - slant - 28, h - 28, 16), alpha('#FFE7B0', 0.45), 1.2)
  },
}))

/** A land that was chosen: its god stands left of the middle, and the right stays quiet for words. */
family(/^wsqz\/land_bg_(\d)$/, match => ({
  w: 2000,
  h: 900,
  paint: (g, w, h) => {
    const look = landLook(Number(match[1]))
    const { light, main, dark, deep } = forces[look.force]
    const [x, y] = [w / 2 - 90, 384]
    const sights = look.sights.flatMap(([land, , scale], i): [Land, number, number][] => [
      [land, 300 + i * 190, scale * 1.15],
      [land, 1290 + i * 260, scale * 1.25],
    ])
    paintHorizon(g, w, h, x, y - 40, 236, { ...look, sights })
    paintClouds(g, w, h, { y: h * 0.66, colors: [light, main, dark], size: 1, seed: 5 })
    const god = gods[look.god]!
    const stance = god.weapon ? { pose: Pose.turned } : {}
    paintFigure(g, x, y, 2.02, look.force, seedOf(look.god) % 9973, { ...god, ...stance, ...look.style })
    paintClouds(g, w, h, {
      y: h * 0.8,
      colors: [mix(light, main, 0.6), mix(main, dark, 0.5), dark],
      size: 1.1,
      seed: 14,
    })
    paintClouds(g, w, h, { y: h * 0.92, colors: [mix(main, dark, 0.3), dark, deep], size: 1.25, seed: 23 })
    paintNight(g, w / 2 + 120, w / 2 + 460, deep, 0.82)
  },
}))

function paintSparks(g: Pen, w: number, h: number, seed: number): void {
  const next = random(seed * 71)
  for (let i = 0; i < 26; i++) {
    const [x, y, r] = [next() * w, next() * h, 0.8 + next() ** 2 * 2.4]
    g.fillStyle = around(g, x, y, 0, r * 5, [alpha('#FFF3CF', 0.9), alpha('#FFD88C', 0.25), alpha('#FFD88C', 0)])
    g.fillRect(x - r * 5, y - r * 5, r * 10, r * 10)
  }
}

/** The sign of a land, also of its blessing. */
for (const [i, force] of ['neutral' as const, ...lands.map(land => land.force)].entries()) {
  fixed(`base/baseui/land_spell_${i}`, 64, 64, (g, w, h) => {
    const { light, main, dark, deep, badge } = forces[force]
    const shape = disc(w / 2, h / 2, 27)
    fill(g, shape, around(g, w / 2, 14, 0, 46, [main, dark, deep]))
    stroke(g, shape, outline.panel, 7)
    stroke(g, shape, wire(g, 5, 59), 3.4)
    stroke(g, disc(w / 2, h / 2, 22), alpha(light, 0.5), 1.2)
    glyph(g, badge, w / 2, h / 2, 35, { fill: ['#FFFFFF', light], under: deep, underWidth: 34 })
  })
}

/** A map of a land on the way through it: cleared, running, still ahead. */
const steps = { done: '#31F797', now: '#FFD88C', ahead: '#8694B6' }
for (const [name, color] of Object.entries(steps)) {
  fixed(`wsqz/step_${name}`, 40, 40, (g, w) => {
    const c = w / 2
    const gem = new Path2D(`M${c} ${c - 12}L${c + 12} ${c} ${c} ${c + 12} ${c - 12} ${c}Z`)
    const lit = name !== 'ahead'
    if (name === 'now') withShadow(g, '#FFC860', 10, 0, () => fill(g, gem, '#FFD88C'))
    fill(g, gem, lit ? down(g, c - 12, c + 12, ['#FFFFFF', color, mix(color, '#0A1030', 0.45)]) : '#141B3C')
    stroke(g, gem, outline.tile, 4)
    stroke(g, gem, name === 'ahead' ? alpha(color, 0.8) : '#FFF3CF', 1.6)
    if (name === 'done') stroke(g, new Path2D(`M${c - 5} ${c}L${c - 1} ${c + 4} ${c + 6} ${c - 4}`), '#06281C', 2.6)
  })
}

/** Light round the land under the pointer. */
fixed('wsqz/land_light', 475, 806, (g, w, h) => {
  g.translate(20, 20)
  const shape = slanted(5, 5, w - 40 - slant - 10, h - 50, 18)
  withShadow(g, '#FFC860', 20, 0, () => stroke(g, shape, '#FFE7B0', 7))
  withShadow(g, '#FFD88C', 9, 0, () => stroke(g, shape, '#FFF3CF', 4))
})
