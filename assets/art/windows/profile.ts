// The land of the god whom a player shows; his record lies in the night beside it.
import { family } from '#engine'
import {
  homes,
  paintClouds,
  paintLand,
  paintNight,
  paintRays,
  paintRings,
  paintSky,
  paintSunDisc,
} from '../backgrounds/scenery'
import { alpha, around, disc, down, mix, type Pen, stroke } from '../core/brush'
import { type ForceName, forces, gold } from '../core/palette'
import { fixed } from '../kit/nineSlice'

/** The god stands here. */
const axis = 650

const paintDark = (g: Pen) => paintNight(g, axis + 330, axis + 520, '#0A0D22', 0.85)

family(/^profile\/land_(greek|norse|china|egypt|neutral)$/, match => ({
  w: 2000,
  h: 900,
  paint: (g, w, h) => {
    const name = match[1] as ForceName
    const { light, main, dark, deep } = forces[name]
    const y = 330
    paintSky(g, w, h, [mix(deep, '#070B1A', 0.4), dark, mix(dark, main, 0.6), mix(main, light, 0.5)], 14)
    g.fillStyle = around(g, axis, y, 100, 640, [alpha('#FFF0C4', 0.85), alpha(light, 0.3), alpha(main, 0)])
    g.fillRect(0, 0, w, h)
    paintRays(g, axis, y, { from: 160, to: 1100, count: 36, color: '#FFF0C4', opacity: 0.28 })
    paintRings(g, axis, y, 396, 0.5)
    paintSunDisc(g, axis, y, 226, ['#FFFBEA', '#FFDF9C', '#E9A055'])
    const stone = down(g, -170, 0, [mix(dark, main, 0.25), mix(dark, main, 0.85)])
    for (const [x, scale] of [
      [axis - 500, 1.7],
      [axis + 250, 1.5],
    ] as const)
      paintLand(g, homes[name], x, 690, scale, stone, alpha(gold[0], 0.6))
    paintClouds(g, w, h, { y: 680, colors: [mix(main, light, 0.6), main, dark], size: 0.9, seed: 15 })
    paintDark(g)
  },
}))

/** Before the god. */
family(/^profile\/clouds_(greek|norse|china|egypt|neutral)$/, match => ({
  w: 2000,
  h: 300,
  paint: (g, w, h) => {
    const { main, dark, deep } = forces[match[1] as ForceName]
    paintClouds(g, w, h, { y: 70, colors: [main, dark, deep], size: 0.9, seed: 16 })
    paintClouds(g, w, h, {
      y: 170,
      colors: [mix(main, dark, 0.6), mix(dark, deep, 0.5), mix(deep, '#070B1A', 0.5)],
      seed: 18,
    })
    g.globalCompositeOperation = 'source-atop'
    paintDark(g)
  },
}))

/** How much of his battles a player has won: a groove round a number. */
for (let share = 0; share <= 100; share += 5) {
  fixed(`profile/wins_${share}`, 84, 84, (g, w) => {
    const c = w / 2
    const ring = (from: number, to: number) => {
      const path = new Path2D()
      path.arc(c, c, 33, from, to)
      return path
    }
    const start = -Math.PI / 2
    g.lineCap = 'round'
    stroke(g, disc(c, c, 33), '#0A0D1E', 11)
    stroke(g, disc(c, c, 33), '#2A3A7E', 7)
    if (share > 0)
      stroke(g, ring(start, start + (share / 50) * Math.PI), down(g, 0, w, ['#FFF3CF', '#FFC046', '#C2701E']), 7)
  })
}
