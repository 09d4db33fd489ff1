// Looking for opponents: the night before the battle, the ring in which seconds are counted, and the one that runs out.
import { paintClouds, paintRays, paintRings, paintSky, paintVignette } from '#assets/art/backgrounds/scenery'
import { across, alpha, around, diamond, disc, down, fill, stroke, wire, withShadow } from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'

// Paints what the match window is made of: a night sky, banks of cloud, a band, a ring with ticks,
// and the parts of a round timer. The timer's groove and its light are separate pictures with the
// same size, middle and radius, so they fit when stacked. Rings and edges are built by stroking
// one path several times, wide and dark first, then narrower and bright.
fixed('popup/match/matchready_bg', 2000, 900, (g, w, h) => {
  const [x, y] = [w / 2, 270]
  paintSky(g, w, h, ['#04060F', '#0A1030', '#1A1C56', '#2C2468'], 23)
  paintRays(g, x, y, { from: 100, to: 1200, count: 36, color: '#9A8CFF', opacity: 0.1 })
  paintRings(g, x, y, 420, 0.16)
  paintVignette(g, w, h, 0.8)
})

/** Before the god who rises; the answers stand on it. */
fixed('match/clouds', 2000, 340, (g, w, h) => {
  // The farther bank goes first; the lower one with the golden edge then covers its foot.
  paintClouds(g, w, h, { y: 62, colors: ['#4A3E9C', '#1E1C58', '#0B0E2E'], size: 0.9, seed: 18 })
  paintClouds(g, w, h, { y: 190, colors: ['#2A2A74', '#10123C', '#070A20'], seed: 7, edge: '#B98340' })
})

/** The band that runs behind the ring from edge to edge. */
fixed('popup/match/matchready_bg2', 1600, 230, (g, w, h) => {
  g.fillStyle = across(g, 0, 0, w, 0, ['#1A1250', '#4A2AA0', '#7A4AE0', '#4A2AA0', '#1A1250'])
  g.fillRect(0, 10, w, h - 20)
  // A second pass over the same area: light at the top and shade at the foot, without losing the
  // colours that run across.
  g.fillStyle = down(g, 10, h - 10, [alpha('#FFFFFF', 0.16), alpha('#0A0628', 0.1), alpha('#0A0628', 0.6)])
  g.fillRect(0, 10, w, h - 20)
  // The lines mirror each other about the middle of 230. The thick ones, at 8 to 12 and 218 to
  // 222, straddle the band's edges at 10 and 220.
  for (const [y, width, opacity] of [
    [8, 4, 1],
    [18, 1, 0.5],
    [h - 19, 1, 0.5],
    [h - 12, 4, 1],
  ] as const) {
    g.fillStyle = alpha('#FFD88C', opacity)
    g.fillRect(0, y, w, width)
  }
})

fixed('match/ring', 340, 340, (g, w) => {
  const c = w / 2
  fill(
    g,
    disc(c, c, 150),
    around(g, c, c, 0, 150, [alpha('#22387F', 0.9), alpha('#101A3E', 0.94), alpha('#070B1A', 0.96)]),
  )
  stroke(g, disc(c, c, 150), outline.panel, 12)
  stroke(g, disc(c, c, 150), wire(g, 20, w - 20), 6)
  stroke(g, disc(c, c, 134), alpha('#FFD88C', 0.35), 1.4)
  g.translate(c, c)
  // 48 turns of 7.5 degrees end where they began, so the diamonds that follow land on the
  // quarters. Each fourth tick is longer and brighter.
  for (let i = 0; i < 48; i++) {
    g.rotate(Math.PI / 24)
    stroke(g, new Path2D(`M0 -134V${i % 4 ? -127 : -118}`), alpha('#FFD88C', i % 4 ? 0.4 : 0.8), i % 4 ? 1 : 2)
  }
  for (let i = 0; i < 4; i++) {
    g.rotate(Math.PI / 2)
    diamond(g, 0, -150, 11, outline.panel)
    diamond(g, 0, -150, 7.5, '#FFF3CF')
  }
})

/** The time that is left of the ready check, and the groove in which it runs. */
fixed('match/time', 380, 380, (g, w) => {
  const c = w / 2
  // This stroke is there for its glow; the next one covers it on the same circle.
  withShadow(g, '#FFC046', 14, 0, () => stroke(g, disc(c, c, 166), '#FFC046', 13))
  stroke(g, disc(c, c, 166), down(g, 20, w - 20, ['#FFF3CF', '#FFC046', '#E8722C']), 13)
})
fixed('match/groove', 380, 380, (g, w) => {
  const c = w / 2
  fill(g, disc(c, c, 156), around(g, c, c, 0, 156, [alpha('#2C4694', 0.92), alpha('#101A3E', 0.95)]))
  stroke(g, disc(c, c, 166), outline.panel, 26)
  // The channel is 18 wide and the light 13, both at radius 166, so 2.5 stays dark on either side.
  // Change the radius in both pictures or in neither.
  stroke(g, disc(c, c, 166), '#0B1230', 18)
  stroke(g, disc(c, c, 178), alpha('#FFD88C', 0.7), 1.6)
  stroke(g, disc(c, c, 154), alpha('#FFD88C', 0.7), 1.6)
})
fixed('animate/UI/matchReady/readyNode/slider_handle', 56, 56, (g, w) => {
  const c = w / 2
  // Smaller than the dark diamond that follows, so only its glow remains visible.
  withShadow(g, '#FFD88C', 12, 0, () => diamond(g, c, c, 12, '#FFD88C'))
  diamond(g, c, c, 14, outline.panel)
  diamond(g, c, c, 10.5, '#FFF7DC')
})
