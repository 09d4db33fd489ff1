// A window over the battle's table: the cards of somebody else.
import { paintRays } from '#assets/art/backgrounds/scenery'
import { alpha, around, disc, down, fill, plate, stroke, withShadow } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'

/** Darkness over the table, only so deep that everything can still be read. */
fixed('battle/selectwin/veil', 8, 8, g => {
  g.fillStyle = 'rgba(4,6,18,.46)'
  g.fillRect(0, 0, 8, 8)
})

/** Behind a chosen card; it is 38 wider on every side. */
nineSlice('battle/selectwin/glow', 230, 286, 66, (g, w, h) => {
  const shape = plate(38, 38, w - 76, h - 76, 11)
  for (const blur of [34, 22, 12]) withShadow(g, '#FFCB5B', blur, 0, () => fill(g, shape, '#FFD88C'))
  stroke(g, shape, '#FFF7DC', 7)
})

/** Where the cards of a zone lie, with its name on the left. */
nineSlice('battle/selectwin/zone', 240, 120, 40, (g, w, h) => {
  const shape = plate(1, 1, w - 2, h - 2, 10)
  fill(g, shape, 'rgba(5,9,26,.55)')
  stroke(g, shape, alpha('#6E86D0', 0.4), 1.2)
})

/** The spell that asks, on its rays. */
fixed('battle/selectwin/spell', 236, 236, (g, w) => {
  const c = w / 2
  g.fillStyle = around(g, c, c, 20, c, ['rgba(255,216,140,.6)', 'rgba(255,216,140,.16)', 'rgba(255,216,140,0)'])
  g.fillRect(0, 0, w, w)
  paintRays(g, c, c, { from: 30, to: c, count: 18, color: '#FFE9B0', opacity: 0.5 })
})

/** Under the seconds that are left. */
fixed('battle/selectwin/time', 44, 44, (g, w) => {
  const shape = disc(w / 2, w / 2, 19)
  fill(g, shape, '#0D1534')
  stroke(g, shape, '#FFD88C', 2.4)
})

/** On a card that is chosen. */
fixed('battle/selectwin/mark', 64, 64, (g, w) => {
  const c = w / 2
  const shape = disc(c, c, 25)
  withShadow(g, 'rgba(4,6,18,.8)', 8, 3, () => fill(g, shape, '#5A2C08'))
  fill(g, shape, down(g, 7, 57, ['#FFF0B8', '#F4BC50', '#C57A22']))
  stroke(g, shape, '#3A1808', 5)
  stroke(g, shape, '#FFF3CF', 2.2)
  glyph(g, 'check-mark', c, c, 40, { fill: '#4A2206' })
})
