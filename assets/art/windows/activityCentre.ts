// The activity centre: a feast above the clouds, to which the messenger of the gods brings his gifts.
import {
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintShade,
  paintSky,
  paintSun,
} from '#assets/art/backgrounds/scenery'
import { alpha, around, at, bead, down, fill, glint, type Pen, stroke, withShadow } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { type ForceName, forces, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'

/** Where the sun stands; the messenger stands before it. */
const sun = { x: 440, y: 356 }

fixed('popup/activity/passcard', 2000, 900, (g, w, h) => {
  const { x, y } = sun
  paintSky(g, w, h, ['#0A2070', '#1A4CC0', '#4A90F0', '#FFE0B8'], 40)
  // Added light keeps the blue of the morning clear.
  g.globalCompositeOperation = 'lighter'
  g.fillStyle = around(g, x, y, 120, 760, [alpha('#FFC060', 0.8), alpha('#E88A50', 0.3), alpha('#E88A50', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 150, to: 1700, count: 48, color: '#FFD890', opacity: 0.3 })
  g.globalCompositeOperation = 'source-over'
  const stone = down(g, -170, 0, ['#4A74D0', '#B8C4F4'])
  const edge = alpha('#FFF6D8', 0.8)
  paintLand(g, 'temple', 160, 640, 1.3, stone, edge)
  paintLand(g, 'temple', 560, 640, 1.2, stone, edge)
  paintLand(g, 'pagoda', 1790, 640, 1.7, stone, edge)
  paintRings(g, x, y, 292, 0.7)
  paintSun(g, x, y, 184, ['#FFFFFA', '#FFF0B8', '#FFBE62'])
  paintClouds(g, w, h, { y: 640, colors: ['#FFF4E0', '#A8B8F0', '#4A68C8'], size: 0.8, seed: 3 })
  paintShade(g, w, 150, 0, 0.5)
})

/** Before the messenger's feet. */
fixed('activity/clouds', 2000, 260, (g, w, h) => {
  paintClouds(g, w, h, { y: 60, colors: ['#FFF8EA', '#A8B8F4', '#3E5CC0'], size: 0.7, seed: 17 })
  paintClouds(g, w, h, { y: 150, colors: ['#8EA4F0', '#3450B4', '#14246A'], size: 0.8, seed: 28 })
})

function paintPennant(g: Pen, name: ForceName): void {
  const { light, main, dark, deep, badge } = forces[name]
  const cloth = new Path2D('M-19 0H19V34L0 48L-19 34Z')
  withShadow(g, 'rgba(8,14,50,.5)', 6, 4, () => fill(g, cloth, dark))
  fill(g, cloth, down(g, 0, 48, [dark, main]))
  stroke(g, cloth, outline.panel, 4)
  stroke(g, cloth, '#FFE2A6', 1.8)
  glyph(g, badge, 0, 20, 25, { fill: ['#FFFFFF', light], under: deep, underWidth: 30 })
}

/** Flags of the four lands on a golden rope, from one side to the other. */
fixed('activity/flags', 2000, 84, (g, w) => {
  const names: ForceName[] = ['greek', 'china', 'egypt', 'norse']
  const span = 250
  const rope = (x: number) => 6 + 16 * Math.sin((Math.PI * (x % span)) / span)
  const line = new Path2D()
  for (let x = 0; x <= w; x += 8) line.lineTo(x, rope(x))
  for (let i = 0; i < w / 50; i++) {
    const x = 25 + i * 50
    at(g, x, rope(x), 1, () => paintPennant(g, names[i % names.length]!))
  }
  stroke(g, line, outline.panel, 6)
  stroke(g, line, '#FFD88C', 3)
  for (let x = 0; x <= w; x += span) bead(g, x, 6, 6)
})

/** Round the chests that he has brought. */
fixed('activity/sparks', 480, 300, (g, w, h) => {
  const next = random(12)
  for (let i = 0; i < 16; i++) glint(g, 20 + next() * (w - 40), 20 + next() * (h - 40), 5 + next() ** 2 * 13, '#FFF3CF')
})
