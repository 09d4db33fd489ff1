// The friends' window: its night sky, and rows lit by what a friend is doing.
import { paintClouds, paintRays, paintRings, paintSky, paintVignette } from '#assets/art/backgrounds/scenery'
import { alpha, around, bead, down, fill, inside, plate, rule, stroke, wire } from '#assets/art/core/brush'
import { label, outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'

/** Behind full-screen windows without a picture of their own. */
fixed('popup/bg/bg', 2000, 900, (g, w, h) => {
  paintSky(g, w, h, ['#060A1A', '#101B48', '#24347C', '#4A4FA0'], 21)
  // The centre lies at 918, just below the picture's 900, so rays and rings rise from under the
  // lower edge and their middle is never seen.
  paintRays(g, w * 0.58, h * 1.02, { from: 120, to: w * 0.8, count: 40, color: '#FFE2A6', opacity: 0.13 })
  paintRings(g, w * 0.58, h * 1.02, 620, 0.3)
  paintClouds(g, w, h, { y: h * 0.86, colors: ['#6A70C8', '#2A3A8E', '#101C4A'], size: 0.9, seed: 11 })
  paintClouds(g, w, h, { y: h * 0.96, colors: ['#3A4AA0', '#16225A', '#070B1A'], seed: 12 })
  paintVignette(g, w, h, 0.5)
})

/** A friend's card: light streams from behind the head, in the colour of what he is doing. */
const cards = {
  free: { top: '#4E78E0', low: '#16245E', light: '#FFE9A8', edge: '#52E68D' },
  playing: { top: '#8A3A7E', low: '#241A52', light: '#FFB0A0', edge: '#FF5A75' },
  offline: { top: '#26304F', low: '#10172F', light: '#8694B6', edge: '#56648C' },
}
// The key becomes part of the picture's path, as in friends/card_free, so renaming a key renames
// the picture.
for (const [name, { top, low, light, edge }] of Object.entries(cards)) {
  const away = name === 'offline'
  fixed(`friends/card_${name}`, 212, 332, (g, w, h) => {
    const shape = plate(4, 4, w - 8, h - 8, 12)
    const [x, y] = [w / 2, 90]
    fill(g, shape, down(g, 0, h, [top, low, '#0B1230']))
    inside(g, shape, () => {
      // Rays and glow share the centre at height 90. The clip of the card's shape keeps both from
      // spilling over its rounded edge.
      paintRays(g, x, y, { from: 30, to: 210, count: 24, color: light, opacity: away ? 0.1 : 0.42 })
      g.fillStyle = around(g, x, y, 20, 120, [alpha(light, away ? 0.12 : 0.75), alpha(light, 0)])
      g.fillRect(0, 0, w, 230)
      g.fillStyle = down(g, 130, 200, [alpha('#0B1230', 0), alpha('#0B1230', 0.82)])
      // Below 200 the gradient holds its last colour, so the whole foot stays at 0.82. The
      // rectangle runs past the bottom, where the clip cuts it.
      g.fillRect(0, 130, w, h)
      rule(g, 12, h - 66, w - 24, away ? 0.2 : 0.5)
    })
    stroke(g, shape, outline.tile, 6)
    stroke(g, shape, away ? alpha(label, 0.55) : wire(g, 0, h), 2.6)
    // An offline card ends here, without the coloured inner line and the four beads.
    if (away) return
    stroke(g, plate(9, 9, w - 18, h - 18, 11), alpha(edge, 0.55))
    for (const at of [8, w - 8]) for (const below of [8, h - 8]) bead(g, at, below, 4)
  })
}

/** White, for a state's colour. */
fixed('friends/light', 18, 18, (g, w) => {
  // Full white up to 0.45 of the radius, about 4 of 9 units, then a soft fall to nothing. The
  // corners lie beyond the last stop and stay transparent.
  g.fillStyle = around(g, w / 2, w / 2, 0, w / 2, [
    [0, '#FFFFFF'],
    [0.45, '#FFFFFF'],
    [0.6, 'rgba(255,255,255,.35)'],
    [1, 'rgba(255,255,255,0)'],
  ])
  g.fillRect(0, 0, w, w)
})
