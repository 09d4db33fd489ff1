// Whole backgrounds. They are wider than the design, so that long screens see no edge; the middle stays in the middle.

import { alpha, down, mix, type Pen } from '#assets/art/core/brush'
import { type ForceName, forces } from '#assets/art/core/palette'
import { fixed, soft } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'
import {
  homes,
  type Land,
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintShade,
  paintSky,
  paintSun,
  paintSunDisc,
  paintSunlight,
  paintVignette,
} from './scenery'

const w = 2000
const h = 900
const middle = w / 2
const sunny = '#FFE2A6'

/**
 * Paints the far peaks first and the nearer lands over them; only the lands get the sunny edge.
 * The y is the line on which the lands stand, with the peaks 8 lower.
 */
export function paintHorizon(g: Pen, y: number): void {
  const far = down(g, -210, 0, ['#4656AA', '#8578C6'])
  for (const [x, scale] of [
    [-80, 1.2],
    [300, 0.9],
    [700, 0.8],
    [1160, 1],
    [1540, 1.3],
  ] as const)
    paintLand(g, 'peaks', x, y + 8, scale, far)
  const near = down(g, -170, 0, ['#2B3A86', '#5156B2'])
  const edge = alpha(sunny, 0.55)
  const lands: [Land, number, number][] = [
    ['temple', 210, 1.2],
    ['hall', 430, 0.8],
    ['pagoda', 1310, 1.25],
    ['pagoda', 1250, 0.8],
    ['pyramid', 1480, 1.05],
  ]
  for (const [name, x, scale] of lands) paintLand(g, name, x, y, scale, near, edge)
}

/** The sky over the sea of clouds; sun, gods and nearer banks are pictures of their own. */
fixed('popup/bg_lobby', w, h, g => {
  paintSky(g, w, h, ['#070B20', '#122052', '#33489C', '#8E78C4'], 4)
  paintHorizon(g, 632)
  // The first bank lies at 640, close to the horizon at 632, and hides the feet of the lands. The
  // second is lower and darker and must come after it, as the nearer one.
  paintClouds(g, w, h, { y: 640, colors: ['#A6A2E6', '#5A62BE', '#2A3786'], size: 0.7, seed: 3 })
  paintClouds(g, w, h, { y: 720, colors: ['#7480D2', '#2E409A', '#0E1745'], seed: 12 })
  paintShade(g, w, 130, 0, 0.85)
  paintShade(g, w, 700, h, 0.8)
})

fixed('bg/sky', w, h, g => {
  paintSky(g, w, h, ['#060919', '#0E1A48', '#2C3F92', '#8A6AB4'], 8)
  paintHorizon(g, 624)
  paintClouds(g, w, h, { y: 610, colors: ['#A9A6EA', '#5A62BE', '#2A3786'], size: 0.8, seed: 3 })
  paintShade(g, w, 130, 0, 0.8)
})

const sun: [string, string, string] = ['#FFF9E4', '#FFDF9C', '#E9A055']
soft('bg/sun', 1000, 1000, (g, size) => paintSun(g, size / 2, size / 2, 206, sun))
/** The title's sun in two pictures: its light has no edges, so few pixels are enough. */
soft('bg/sunlight', 1140, 1140, (g, size) => paintSunlight(g, size / 2, size / 2, 235, sun), 0.25)
// The disc has the same radius, 235, as the sunlight above, so the two fit together when their
// middles meet. In 480 pixels that leaves a margin of 5 on each side.
fixed('bg/sun_disc', 480, 480, (g, size) => paintSunDisc(g, size / 2, size / 2, 235, sun))
soft(
  'bg/rays',
  1600,
  1600,
  (g, size) => paintRays(g, size / 2, size / 2, { from: 180, to: 800, count: 32, color: sunny, opacity: 0.15 }),
  0.5,
)
fixed('bg/rings', 820, 820, (g, size) => paintRings(g, size / 2, size / 2, 400, 0.4))

/** Banks of clouds from far to near; they drift, so they are wider than the widest screen. */
const banks = [
  { colors: ['#7480D2', '#2E409A', '#0E1745'] as [string, string, string], size: 1, seed: 12 },
  { colors: ['#4A5CB8', '#1B2A70', '#080D26'] as [string, string, string], size: 1.2, seed: 23 },
  { colors: ['#3F52AE', '#16235E', '#070B20'] as [string, string, string], size: 1.1, seed: 25 },
]
// The names count from 1: the first bank becomes bg/clouds_1. The order of the list is thus part
// of the names, and moving a bank changes what each path shows.
banks.forEach((bank, i) => {
  fixed(`bg/clouds_${i + 1}`, 2300, 330, (g, width, height) => paintClouds(g, width, height, { y: 110, ...bank }))
})

/** A god's own page. */
const skies: Record<ForceName, [string, string, string, string]> = {
  greek: ['#081028', '#163070', '#3A68C0', '#A8C8F0'],
  norse: ['#06141C', '#0E3A44', '#2A7A78', '#9CDCC8'],
  china: ['#16080E', '#4A1420', '#9A3430', '#F0A078'],
  egypt: ['#120A16', '#3A2020', '#8A4E22', '#E0A04A'],
  neutral: ['#0C0A20', '#241C54', '#54409C', '#B8A0E0'],
}
function paintHome(g: Pen, width: number, height: number, name: ForceName, seed: number): void {
  const force = forces[name]
  const sky = skies[name]
  // At the height of 900 the ground lies at 666 and the scale is 1.5.
  const ground = height * 0.74
  paintSky(g, width, height, sky, seed)
  paintRays(g, width / 2, height * 0.4, { from: 120, to: width * 0.7, count: 30, color: sunny, opacity: 0.18 })
  const stone = down(g, -140, 0, [mix(force.dark, force.main, 0.3), mix(force.main, sky[3], 0.3)])
  const edge = alpha(sunny, 0.6)
  const scale = height / 600
  // The same building stands there twice: a large one near the left edge and a smaller one right
  // of the middle, at 0.66 of the width.
  paintLand(g, homes[name], width * 0.08, ground, 1.3 * scale, stone, edge)
  paintLand(g, homes[name], width * 0.66, ground, scale, stone, edge)
  const bank = (colors: [string, string, string], y: number, size: number, at: number) =>
    paintClouds(g, width, height, { y, colors, size, seed: at })
  // Both banks follow the lands and cover their feet. The second lies 81 lower at the height of
  // 900, is larger and darker, and has a seed of its own, so that its shapes do not repeat the
  // first.
  bank([mix(sky[3], '#FFFFFF', 0.2), force.main, force.dark], ground, 0.8, seed + 1)
  bank([force.main, force.dark, force.deep], ground + height * 0.09, 1.1, seed + 2)
}
// The pattern lets only the five names of the lands through, and the cast to ForceName below rests
// on that. A new land has to be added here as well as to the skies.
family(/^bg\/home_(greek|norse|china|egypt|neutral)$/, match => ({
  w,
  h,
  paint: g => paintHome(g, w, h, match[1] as ForceName, 14),
}))

/** Full-screen windows bring their own sky. */
fixed('bg/window', w, h, g => {
  paintSky(g, w, h, ['#0A1130', '#122052', '#1E2F74', '#16225A'], 21)
  // The rings are centred across the picture but sit at 480, a little below its middle at 450. The
  // vignette comes last and darkens them together with the sky.
  paintRings(g, middle, 480, 560, 0.08)
  paintVignette(g, w, h, 0.55)
})
