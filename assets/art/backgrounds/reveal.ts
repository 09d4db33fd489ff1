// The burst of light from which something new steps out, and what rewards lie on.
import { across, alpha, around, disc, down, fill, glint, stroke, wire } from '#assets/art/core/brush'
import { gold, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'
import { paintClouds, paintRays, paintRings, paintShade, paintSky, paintSun } from './scenery'

fixed('popup/bg_newget', 2000, 900, (g, w, h) => {
  const [x, y] = [w / 2 - 240, 372]
  paintSky(g, w, h, ['#14060F', '#3C0E24', '#8A2432', '#E0713E'], 21)
  g.fillStyle = around(g, x, y, 100, 900, ['rgba(255,236,180,.9)', 'rgba(255,170,90,.4)', 'rgba(120,20,40,0)'])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 150, to: 1500, count: 40, color: '#FFF0C0', opacity: 0.34 })
  paintSun(g, x, y, 286, ['#FFFEF4', '#FFE9A8', '#FF9E4A'])
  paintRings(g, x, y, 430, 0.6)
  paintClouds(g, w, h, { y: 676, colors: ['#FFC08A', '#C24A3A', '#5A1228'], size: 0.9, seed: 8 })
  paintShade(g, w, 120, 0, 0.6)
})

/** Before whatever stands there. */
fixed('popup/newget_clouds', 2000, 440, (g, w, h) => {
  paintClouds(g, w, h, { y: 120, colors: ['#E8744A', '#8A2234', '#2A0A1C'], size: 1.15, seed: 31 })
  paintClouds(g, w, h, { y: 200, colors: ['#8A2A38', '#3A0E24', '#14060F'], size: 1.2, seed: 6 })
})

/** Darkens the side on which the texts stand. */
fixed('popup/newget_side', 720, 16, (g, w, h) => {
  g.fillStyle = across(g, 0, 0, w, 0, ['rgba(20,4,16,0)', 'rgba(20,4,16,.82)', 'rgba(20,4,16,.82)'])
  g.fillRect(0, 0, w, h)
})

/** Behind something smaller than the sun: the rays begin near their middle. */
fixed('bg/burst', 1400, 1400, (g, size) =>
  paintRays(g, size / 2, size / 2, { from: 50, to: 700, count: 32, color: '#FFE2A6', opacity: 0.2 }),
)
/** Lies on the sun under golden signs. */
fixed('bg/medal', 300, 300, (g, size) => {
  const c = size / 2
  fill(g, disc(c, c, 140), around(g, c, c, 10, 140, ['#3B56B8', '#1C2E74', '#0D1640']))
  stroke(g, disc(c, c, 140), outline.panel, 8)
  stroke(g, disc(c, c, 140), wire(g, 0, size), 5)
  stroke(g, disc(c, c, 126), alpha(gold[1], 0.4), 1.5)
})
/** Holds what was received, from one side of the screen to the other. */
fixed('bg/band', 2200, 560, (g, w, h) => {
  const [x, y] = [w / 2, h / 2]
  g.fillStyle = down(g, 0, h, ['#1B2A6E', '#0E1745', '#16225A'])
  g.fillRect(0, 0, w, h)
  g.fillStyle = around(g, x, y, 0, 860, ['rgba(112,140,255,.6)', 'rgba(70,96,214,.26)', 'rgba(40,60,160,0)'])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 70, to: 1150, count: 36, color: '#AFC2FF', opacity: 0.26 })
  paintRings(g, x, y, 420, 0.3)
  const next = random(15)
  for (let i = 0; i < 46; i++) glint(g, x + (next() - 0.5) * 1700, next() * h, 3 + next() ** 3 * 13)
})
