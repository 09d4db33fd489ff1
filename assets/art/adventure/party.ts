// The gods who travel together: the place of who is still missing.
import { alpha, around, disc, fill, stroke, withShadow } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { gold } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'

/** Nobody stands here yet. */
fixed('adventure/party/free', 200, 200, (g, w) => {
  const c = w / 2
  g.fillStyle = around(g, c, c, 30, c, [alpha('#FFC046', 0.6), alpha('#FFC046', 0.24), alpha('#FFC046', 0)])
  g.fillRect(0, 0, w, w)
  fill(g, disc(c, c, 56), around(g, c, c - 14, 0, 70, ['#22336A', '#0E1630', '#070B1A']))
  g.save()
  g.setLineDash([17, 9.4])
  withShadow(g, '#FFC046', 9, 0, () => stroke(g, disc(c, c, 58.8), gold[1], 5))
  g.restore()
  stroke(g, disc(c, c, 50), alpha(gold[1], 0.4), 1.4)
})
/** Over the head of who may take the place. */
fixed('adventure/party/join', 44, 44, (g, w) => {
  const c = w / 2
  withShadow(g, '#FFC046', 5, 0, () => fill(g, disc(c, c, 17), '#4A2206'))
  fill(g, disc(c, c, 17), around(g, c - 4, c - 6, 0, 26, ['#FFF0B8', '#F4BC50', '#B86A1C']))
  stroke(g, disc(c, c, 17), '#4A2206', 1.6)
  glyph(g, 'health-normal', c, c, 22, { fill: '#4A2206' })
})

/** Light round the head of the god who is looked at. */
fixed('adventure/party/chosen', 150, 150, (g, w) => {
  const c = w / 2
  g.fillStyle = around(g, c, c, 40, c, [alpha('#FFE7A0', 0.95), alpha('#FFC046', 0.45), alpha('#FFC046', 0)])
  g.fillRect(0, 0, w, w)
  stroke(g, disc(c, c, 52), '#FFF3CF', 4)
})
