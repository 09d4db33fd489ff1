// The month as the moon's way: its goddess, the days, and the phases that lead to the chests.

import { paintClouds, paintLand, paintNight, paintRays, paintRings, paintSky } from '#assets/art/backgrounds/scenery'
import { alpha, around, disc, down, fill, inside, plate, stroke, wire, withShadow } from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'
import { paintGod } from '#assets/art/figures/named'
import { paintRim } from '#assets/art/kit/frames'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'

const moonlight = '#DCE8FF'

/** The whole panel. Its left third belongs to the goddess, the rest lies in the dark for the days. */
fixed('popup/bg_signin', 1510, 800, (g, w, h) => {
  const shape = plate(5, 5, w - 10, h - 10, 18)
  const [x, y] = [196, 262]
  inside(g, shape, () => {
    paintSky(g, w, h, ['#0A1238', '#1C2F86', '#4A62C8', '#A9B4F0'], 6)
    g.fillStyle = around(g, x, y, 60, 560, [alpha('#E8F0FF', 0.8), alpha('#8FA8FF', 0.3), alpha('#8FA8FF', 0)])
    g.fillRect(0, 0, w, h)
    paintRays(g, x, y, { from: 120, to: 720, count: 32, color: moonlight, opacity: 0.34 })
    paintLand(g, 'pagoda', 8, 590, 1.5, down(g, -170, 0, ['#3A50B4', '#7E90E0']), alpha('#FFE9B8', 0.7))
    paintLand(g, 'pagoda', 290, 590, 1.2, down(g, -170, 0, ['#3A50B4', '#7E90E0']), alpha('#FFE9B8', 0.7))
    paintRings(g, x, y, 232, 0.6)
    withShadow(g, '#E8F0FF', 50, 0, () => fill(g, disc(x, y, 156), '#F4F7FF'))
    fill(g, disc(x, y, 156), down(g, y - 156, y + 156, ['#FFFFFF', '#EEF1FF', '#FFE3B0']))
    for (const [dx, dy, r] of [
      [-92, -60, 24],
      [-112, 22, 15],
      [88, -76, 18],
      [112, -8, 26],
      [-60, 108, 20],
    ] as const)
      fill(g, disc(x + dx, y + dy, r), 'rgba(150,165,215,.28)')
    stroke(g, disc(x, y, 156), '#FFF3CF', 4)
    paintGod(g, '嫦娥', x, y + 14, 1.42)
    paintClouds(g, w, h, { y: 548, colors: ['#C4CCFF', '#5A70D0', '#22327E'], size: 0.62, seed: 9 })
    paintClouds(g, w, h, { y: 640, colors: ['#5468C8', '#22317E', '#0A1034'], size: 0.7, seed: 4 })
    paintNight(g, 350, 480, '#0C1438', 0.94)
  })
  paintRim(g, w, h)
})

/** A day to come, and the one that can be signed. */
const days = {
  bg_unsign: { colors: ['#2C429E', '#141F54'], line: alpha('#8FA6E8', 0.6) },
  bg_signed: { colors: ['#FFF0B8', '#F4BC50', '#B86A20'], line: '#FFFDF0' },
}
const dayShape = (w: number, h: number) => plate(3, 3, w - 6, h - 6, 10)
for (const [name, { colors, line }] of Object.entries(days)) {
  nineSlice(`popup/signin/${name}`, 118, 132, 16, (g, w, h) => {
    const shape = dayShape(w, h)
    fill(g, shape, down(g, 0, h, colors))
    if (name === 'bg_signed')
      inside(g, shape, () =>
        paintRays(g, w / 2, h * 0.56, { from: 10, to: 110, count: 18, color: '#FFFFFF', opacity: 0.6 }),
      )
    stroke(g, shape, outline.tile, 4)
    stroke(g, shape, line, 1.8)
  })
}
/** Lies on the ground of a day with several things. */
nineSlice('signin/gift', 118, 132, 16, (g, w, h) => {
  const shape = dayShape(w, h)
  fill(g, shape, down(g, 0, h, ['#7A4AD0', '#2E1C74']))
  stroke(g, shape, outline.tile, 4)
  stroke(g, shape, '#E8C8FF', 1.8)
})
/** Lies over a day that was signed. */
nineSlice('signin/received', 118, 132, 16, (g, w, h) => fill(g, plate(1, 1, w - 2, h - 2, 10), 'rgba(9,14,38,.6)'))

fixed('signin/glow', 260, 260, (g, w) => {
  const c = w / 2
  g.fillStyle = around(g, c, c, 40, c, [
    [0, alpha('#FFD060', 1)],
    [0.45, alpha('#FFC046', 0.55)],
    [1, alpha('#FFB43A', 0)],
  ])
  g.fillRect(0, 0, w, w)
})

/** From the first sickle to the full moon; dark until the month has come so far. */
family(/^signin\/phase_([1-5])(_dark)?$/, match => ({
  w: 52,
  h: 52,
  paint: (g, w) => {
    const c = w / 2
    const r = 18
    const full = disc(c, c, r)
    const lit = !match[2]
    if (lit) withShadow(g, '#FFE9A8', 8, 0, () => fill(g, full, '#FFE9A8'))
    fill(g, full, down(g, c - r, c + r, ['#1D2A66', '#0A1030']))
    const share = Number(match[1]) / 5
    // The terminator is half an ellipse: hollow before the half moon, full after it.
    const moon = new Path2D()
    moon.arc(c, c, r, -Math.PI / 2, Math.PI / 2)
    moon.ellipse(c, c, Math.abs(1 - 2 * share) * r, r, 0, Math.PI / 2, -Math.PI / 2, share < 0.5)
    fill(g, moon, down(g, c - r, c + r, lit ? ['#FFFFFF', '#FFE9AE', '#F0B050'] : ['#7A88B4', '#4A5888']))
    stroke(g, full, outline.tile, 5)
    stroke(g, full, lit ? wire(g, 6, w - 6) : '#6A7AA8', 2.4)
  },
}))

/** The days in a row. */
nineSlice('signin/streak', 320, 150, 40, (g, w, h) => {
  const shape = plate(5, 5, w - 10, h - 10, 14)
  fill(g, shape, down(g, 0, h, [alpha('#22347E', 0.96), alpha('#0C1438', 0.96)]))
  stroke(g, shape, outline.panel, 5)
  stroke(g, shape, wire(g, 0, h), 2.6)
})
