// Friends who come in time.
import { paintRays, paintRings, paintSun } from '#assets/art/backgrounds/scenery'
import { across, alpha, around, diamond, down, fill, glint, stroke, withShadow } from '#assets/art/core/brush'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'

/** The sun that rises behind them. */
fixed('guide/arrival', 1600, 1200, (g, w, h) => {
  const [x, y] = [w / 2, 550]
  g.fillStyle = around(g, x, y, 100, 780, ['rgba(255,214,130,.9)', 'rgba(255,160,80,.34)', 'rgba(255,150,80,0)'])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 200, to: 800, count: 30, color: '#FFF3CF', opacity: 0.5 })
  paintRings(g, x, y, 400, 0.6)
  paintSun(g, x, y, 290, ['#FFFEF4', '#FFE6A4', '#F4A24E'])
  // A seeded source gives the same glints on each painting. Every glint takes three numbers in
  // turn, for angle, distance and size, so another draw in between would move all that follow.
  const next = random(7)
  for (let i = 0; i < 26; i++) {
    const turn = next() * Math.PI * 2
    const far = 320 + next() * 330
    // Distances start at 320, outside the sun's 290, but the height is pressed to 0.8, so glints
    // above or below can come as near as 256.
    glint(g, x + Math.cos(turn) * far, y + Math.sin(turn) * far * 0.8, 5 + next() * 13)
  }
})

/** What is said, from edge to edge. */
fixed('guide/band', 2000, 410, (g, w, h) => {
  // The closed form is for filling; `edge` repeats the same curve without the sides, so that the
  // gold runs along the top only. Change both together.
  const wing = `M0 44Q520 10 1000 30Q1480 10 2000 44V${h}H0Z`
  const shape = new Path2D(wing)
  withShadow(g, 'rgba(2,3,16,.9)', 26, -4, () => fill(g, shape, '#0A0D1E'))
  fill(g, shape, down(g, 20, 250, ['#3550B0', '#182868', '#0A1138']))
  g.fillStyle = around(g, w / 2, 40, 10, 620, ['rgba(130,170,255,.5)', 'rgba(130,170,255,0)'])
  g.fill(shape)
  const edge = new Path2D('M0 44Q520 10 1000 30Q1480 10 2000 44')
  stroke(g, edge, '#1B0F0A', 10)
  stroke(g, edge, across(g, 0, 0, w, 0, ['#8A5A2C', '#FFD88C', '#FFFBEA', '#FFD88C', '#8A5A2C']), 5)
  stroke(g, new Path2D('M0 60Q520 26 1000 46Q1480 26 2000 60'), alpha('#FFD88C', 0.4), 1.5)
  // Three diamonds, each inside the last, sit at 1000, 30, where the two halves of the curve meet.
  diamond(g, w / 2, 30, 15, '#1B0F0A')
  diamond(g, w / 2, 30, 11, '#FFE2A6')
  diamond(g, w / 2, 30, 4, '#FFFFFF')
})
