// Where a player sees himself as the others see him, and the shelf of what he can wear.
import {
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintShade,
  paintSky,
  paintSun,
} from '#assets/art/backgrounds/scenery'
import { alpha, around, down, fill, inside, plate, stroke, withShadow } from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { paintScene } from '#assets/art/kit/openings'

// Paints the backdrop for a player's figure and the two states of a shelf place. The backdrop is
// built from far to near around one middle: sky, rays, rings and sun, then buildings, two banks of
// clouds and a shade at the foot. The shelf loop runs one painter twice, and the chosen flag alone
// decides name suffix, colours, glow and line widths.
fixed('profile/mirror', 500, 744, (g, w, h) => {
  paintScene(g, w, h, '#02040E', () => {
    const [x, y] = [w / 2, 376]
    paintSky(g, w, h, ['#10123A', '#3A2A7C', '#8A5AB0', '#F0A88A'], 17)
    paintRays(g, x, y, { from: 120, to: 560, count: 36, color: '#FFE9B4', opacity: 0.34 })
    paintRings(g, x, y, 236, 0.5)
    paintSun(g, x, y, 196, ['#FFFBEA', '#FFDF9C', '#E9A055'])
    // Given relative to the foot of a building, so both buildings share it whatever their place
    // and scale.
    const stone = down(g, -170, 0, ['#5A3A8C', '#B87AA0'])
    paintLand(g, 'temple', -70, 640, 1.2, stone, alpha('#FFE2A6', 0.5))
    paintLand(g, 'pagoda', 372, 640, 1.3, stone, alpha('#FFE2A6', 0.5))
    paintClouds(g, w, h, { y: 620, colors: ['#D8A0C0', '#6A4AA4', '#241C5C'], size: 0.6, seed: 5 })
    paintClouds(g, w, h, { y: 690, colors: ['#7A5AB4', '#2E2470', '#0C0E30'], size: 0.7, seed: 8 })
    paintShade(g, w, 600, h, 0.6)
  })
})

/** One place on the shelf; light falls on what lies there. */
for (const chosen of [false, true]) {
  nineSlice(`profile/shelf${chosen ? '_chosen' : ''}`, 220, 220, 28, (g, w, h) => {
    const shape = plate(8, 8, w - 16, h - 16, 12)
    // A shadow without offset spreads evenly and becomes a halo. It has to come before the real
    // fill, which covers the plain gold under it; the inset of 8 leaves it room.
    if (chosen) withShadow(g, '#FFD88C', 12, 0, () => fill(g, shape, '#FFD88C'))
    fill(g, shape, down(g, 0, h, chosen ? ['#6A4E9C', '#3C2E78', '#1C1A50'] : ['#24387C', '#16245A', '#0C1438']))
    inside(g, shape, () => {
      g.fillStyle = around(g, w / 2, h * 0.46, 0, w * 0.56, [
        alpha('#FFE2A6', chosen ? 0.55 : 0.26),
        alpha('#FFD88C', 0),
      ])
      g.fillRect(0, 0, w, h)
    })
    stroke(g, shape, outline.tile, 5)
    // Narrower than the dark line before it, so a dark rim stays on both sides.
    stroke(g, shape, chosen ? '#FFE7B0' : '#5A70B8', chosen ? 3.6 : 1.8)
    stroke(g, plate(14, 14, w - 28, h - 28, 10), alpha('#FFE7B0', chosen ? 0.4 : 0.14))
  })
}
