// Who has won together stands before the sun of his force, above its home.

import {
  homes,
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintShade,
  paintSky,
  paintSun,
} from '#assets/art/backgrounds/scenery'
import { alpha, around, mix } from '#assets/art/core/brush'
import { forceOrder, forces, gold } from '#assets/art/core/palette'
import { family } from '#engine/assets/pictures'

// Paints the backdrop for a shared win from the colours and home land of one force, whose number
// is the digit in the picture's path. Sky, glow, rays, sun and rings share one centre; the two
// lands come next, and the clouds after them cover their feet. A shade along the top ends it.
family(/^popup\/illustratedbook\/mainwin\/force_(\d)$/, match => ({
  w: 2000,
  h: 900,
  paint: (g, w, h) => {
    // The captured digit is an index into forceOrder; one beyond its end takes the neutral force
    // instead of failing.
    const name = forceOrder[Number(match[1])] ?? 'neutral'
    const { light, main, dark, deep } = forces[name]
    const [x, y] = [w / 2, 420]
    paintSky(g, w, h, [mix(deep, '#070B1A', 0.4), dark, mix(dark, main, 0.7), mix(main, light, 0.5)], 21)
    g.fillStyle = around(g, x, y, 100, 900, [alpha('#FFF3CF', 0.95), alpha(light, 0.36), alpha(main, 0)])
    g.fillRect(0, 0, w, h)
    paintRays(g, x, y, { from: 150, to: 1500, count: 44, color: '#FFF0C0', opacity: 0.42 })
    paintSun(g, x, y, 300, ['#FFFEF4', '#FFEDB4', '#F8AE54'])
    paintRings(g, x, y, 460, 0.5)
    const stone = mix(dark, main, 0.35)
    for (const [left, scale] of [
      [x - 760, 1.6],
      [x + 470, 1.5],
    ] as const)
      paintLand(g, homes[name], left, 720, scale, stone, alpha(gold[0], 0.7))
    paintClouds(g, w, h, { y: 690, colors: [mix(main, light, 0.6), main, dark], size: 0.95, seed: 8 })
    paintClouds(g, w, h, { y: 790, colors: [main, dark, deep], size: 1.15, seed: 31 })
    paintShade(g, w, 150, 0, 0.55)
  },
}))
