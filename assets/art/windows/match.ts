// Looking for opponents: the ring in which seconds are counted, and the one that runs out.
import { alpha, around, diamond, disc, down, fill, stroke, wire, withShadow } from '../core/brush'
import { outline } from '../core/palette'
import { fixed } from '../kit/nineSlice'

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
  withShadow(g, '#FFC046', 14, 0, () => stroke(g, disc(c, c, 166), '#FFC046', 13))
  stroke(g, disc(c, c, 166), down(g, 20, w - 20, ['#FFF3CF', '#FFC046', '#E8722C']), 13)
})
fixed('match/groove', 380, 380, (g, w) => {
  const c = w / 2
  fill(g, disc(c, c, 156), around(g, c, c, 0, 156, [alpha('#2C4694', 0.92), alpha('#101A3E', 0.95)]))
  stroke(g, disc(c, c, 166), outline.panel, 26)
  stroke(g, disc(c, c, 166), '#0B1230', 18)
  stroke(g, disc(c, c, 178), alpha('#FFD88C', 0.7), 1.6)
  stroke(g, disc(c, c, 154), alpha('#FFD88C', 0.7), 1.6)
})
fixed('animate/UI/matchReady/readyNode/slider_handle', 56, 56, (g, w) => {
  const c = w / 2
  withShadow(g, '#FFD88C', 12, 0, () => diamond(g, c, c, 12, '#FFD88C'))
  diamond(g, c, c, 14, outline.panel)
  diamond(g, c, c, 10.5, '#FFF7DC')
})
