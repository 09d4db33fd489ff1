// Who tells a story looks out of a niche that is as round as his sun.
import { paintClouds, paintRays } from '#assets/art/backgrounds/scenery'
import { alpha, around, bead, diamond, down, fill, type Pen, stroke, wire, withShadow } from '#assets/art/core/brush'
import { gold, outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'
import { arch } from '#assets/art/kit/openings'

/** The middle of the arch in the picture, and the half width of the niche. */
const [x, y, r] = [250, 246, 204]

/** Its foot is below the picture. */
const niche = (radius: number) => arch(x - radius, y - radius, 2 * radius, 700)

function paintNiche(g: Pen, h: number): void {
  withShadow(g, '#FFC046', 20, 0, () => stroke(g, niche(r), gold[2], 8))
  stroke(g, niche(r), outline.panel, 13)
  stroke(g, niche(r), wire(g, y - r, h), 7)
  stroke(g, niche(r - 10), alpha(gold[1], 0.55), 1.4)
  stroke(g, niche(r + 13), alpha(gold[1], 0.6), 1.4)
  for (let i = 0; i <= 36; i++) {
    const [across, up] = [Math.cos((i * Math.PI) / 36), Math.sin((i * Math.PI) / 36)]
    const far = r + (i % 6 ? 20 : 27)
    const tick = new Path2D(`M${x + across * (r + 14)} ${y - up * (r + 14)}L${x + across * far} ${y - up * far}`)
    stroke(g, tick, alpha(gold[1], i % 6 ? 0.5 : 0.9), i % 6 ? 1.2 : 2.2)
  }
  for (const side of [-1, 1]) bead(g, x + side * r, y, 8)
  diamond(g, x, y - r, 13, outline.panel)
  diamond(g, x, y - r, 9.5, down(g, y - r - 12, y - r + 12, ['#FFFBEA', '#FFCE6A', '#A8612A']))
}
fixed('adventure/story/niche', 500, 640, (g, _w, h) => paintNiche(g, h))

/** Light behind the one who speaks. */
fixed('adventure/story/light', 1040, 1040, (g, w) => {
  const c = w / 2
  g.fillStyle = around(g, c, c, 150, c, [
    [0, alpha('#FFE2A6', 0.66)],
    [0.3, alpha('#FFCE8A', 0.34)],
    [0.64, alpha('#FFB85A', 0.09)],
    [1, alpha('#FFB85A', 0)],
  ])
  g.fillRect(0, 0, w, w)
  paintRays(g, c, c, { from: 190, to: 510, count: 40, color: '#FFF0CC', opacity: 0.3, width: 0.6 })
})

/** The niches rise out of them. */
fixed('adventure/story/clouds', 2000, 190, (g, w, h) => {
  paintClouds(g, w, h, { y: 62, colors: ['#8C86D8', '#43469A', '#1A2260'], size: 0.7, seed: 31 })
  paintClouds(g, w, h, { y: 124, colors: ['#5054AE', '#262E78', '#0F1844'], size: 0.8, seed: 17 })
})

/** The next line waits for a tap. */
fixed('adventure/story/next', 44, 44, (g, w) => {
  const c = w / 2
  const mark = new Path2D(`M${c - 13} ${c - 8}H${c + 13}L${c} ${c + 10}Z`)
  g.lineJoin = 'round'
  withShadow(g, '#FFC046', 8, 0, () => stroke(g, mark, outline.panel, 5))
  fill(g, mark, down(g, c - 8, c + 10, ['#FFF7DC', '#FFCE6A', '#C9782A']))
})
