// Pictures of light. They are white and get their colour from whoever shows them.
import { alpha, around, disc, down, fill, stroke } from '#assets/art/core/brush'
import { random } from '#assets/art/core/random'
import { soft } from './nineSlice'

const white = '#FFFFFF'

// The light reaches zero at w / 2, just where the circle touches the edges, so no square shows.
soft('fx/glow', 256, 256, (g, w) => {
  g.fillStyle = around(g, w / 2, w / 2, 0, w / 2, [
    [0, alpha(white, 0.95)],
    [0.25, alpha(white, 0.5)],
    [0.6, alpha(white, 0.12)],
    [1, alpha(white, 0)],
  ])
  g.fillRect(0, 0, w, w)
})

soft('fx/ring', 256, 256, (g, w) => {
  const c = w / 2
  // With a radius of 112 the soft band of 24 reaches 124 of 128 and is not cut off.
  stroke(g, disc(c, c, c - 16), alpha(white, 0.25), 24)
  stroke(g, disc(c, c, c - 16), white, 5)
})

soft('fx/burst', 320, 320, (g, w) => {
  const next = random(5)
  g.translate(w / 2, w / 2)
  for (let i = 0; i < 28; i++) {
    g.save()
    // While next() stays between 0 and 1, each ray keeps to its own 28th of the circle and none
    // changes places.
    g.rotate(((i + next() * 0.8) / 28) * Math.PI * 2)
    const near = 30 + next() ** 1.4 * 50
    // At most 80 + 24 + 50 = 154, which stays inside the 160 from centre to edge.
    const far = near + 24 + next() * 50
    const half = 1.4 + next() * 3
    const ray = new Path2D(`M0 ${-near}L${half} ${-far * 0.85}L0 ${-far}L${-half} ${-far * 0.85}Z`)
    fill(g, ray, down(g, -near, -far, [alpha(white, 0), alpha(white, 0.85), white]))
    g.restore()
  }
})

// Both blades wind the same way, so their crossing is filled; with one reversed, the centre would
// be a hole.
soft('fx/spark', 48, 48, (g, w) => {
  const c = w / 2
  g.fillStyle = around(g, c, c, 0, c, [alpha(white, 0.7), alpha(white, 0)])
  g.fillRect(0, 0, w, w)
  fill(
    g,
    new Path2D(`M${c} 4L${c + 4} ${c}L${c} ${w - 4}L${c - 4} ${c}ZM4 ${c}L${c} ${c - 4}L${w - 4} ${c}L${c} ${c + 4}Z`),
    white,
  )
})
