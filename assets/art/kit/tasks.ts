// What every activity shows its tasks, gifts and days on.
import { paintRays } from '#assets/art/backgrounds/scenery'
import { alpha, around, down, fill, plate, stroke, withShadow } from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'
import { fixed, nineSlice } from './nineSlice'
import { paintScene } from './openings'

/** A day's gifts; the ready one shines. */
const gifts = {
  day: { colors: ['#3A3E9E', '#1E2262', '#10143E'], light: '#B8C4FF', opacity: 0.2 },
  day_ready: { colors: ['#EFA445', '#AC4A2E', '#5A1E48'], light: '#FFF6D0', opacity: 0.6 },
}
for (const [name, { colors, light, opacity }] of Object.entries(gifts)) {
  nineSlice(`gifts/${name}`, 430, 236, 60, (g, w, h) =>
    paintScene(g, w, h, down(g, 0, h, colors), () => {
      paintRays(g, w / 2, h * 0.56, { from: 20, to: 330, count: 30, color: light, opacity })
      g.fillStyle = around(g, w / 2, h * 0.56, 10, 190, [alpha(light, opacity), alpha(light, 0)])
      g.fillRect(0, 0, w, h)
    }),
  )
}

/** A task as a card; light falls in from above. */
const cards = {
  card: { colors: ['#3450AC', '#1D2C74', '#111A4A'], color: '#A9BEFF', opacity: 0.16 },
  card_ready: { colors: ['#B4702C', '#8A4640', '#4A2450'], color: '#FFE6B0', opacity: 0.22 },
}
for (const [name, { colors, ...light }] of Object.entries(cards)) {
  nineSlice(`quests/${name}`, 500, 232, 60, (g, w, h) =>
    paintScene(g, w, h, down(g, 0, h, colors), () =>
      paintRays(g, w / 2, -120, { from: 80, to: 460, count: 48, ...light }),
    ),
  )
}

/** Over what was taken: a card, and the row of a task. */
nineSlice('gifts/taken', 430, 236, 60, (g, w, h) => fill(g, plate(6, 6, w - 12, h - 12, 18), 'rgba(9,12,38,.5)'))
nineSlice('quests/row_taken', 1168, 108, 20, (g, w, h) => fill(g, plate(3, 3, w - 6, h - 6, 11), 'rgba(8,12,36,.5)'))
/** Round a card that can be touched; 29 wider on every side. */
nineSlice('gifts/glow', 200, 200, 70, (g, w, h) => {
  const shape = plate(34, 34, w - 68, h - 68, 18)
  for (const blur of [30, 14]) withShadow(g, '#FFD060', blur, 0, () => stroke(g, shape, '#FFE9A8', 5))
})

/** A day of several. */
const days = {
  day: { colors: ['#31499E', '#18245E'], line: '#9FB4F0', opacity: 0.7 },
  day_on: { colors: ['#FFE9A8', '#E8AE4C', '#B87426'], line: '#FFF6D8', opacity: 1 },
  day_locked: { colors: ['#1C2650', '#10183A'], line: '#8694B6', opacity: 0.35 },
}
for (const [name, { colors, line, opacity }] of Object.entries(days)) {
  nineSlice(`quests/${name}`, 148, 66, 20, (g, w, h) => {
    const shape = plate(3, 3, w - 6, h - 6, 11)
    stroke(g, shape, outline.tile, 5)
    fill(g, shape, down(g, 0, h, colors))
    stroke(g, shape, alpha(line, opacity), 2)
    stroke(g, plate(8, 8, w - 16, h - 16, 9), alpha(line, opacity * 0.3))
  })
}
/** From the chosen day down to what it holds. */
fixed('quests/day_pointer', 44, 22, (g, w, h) => {
  const shape = new Path2D(`M4 0H${w - 4}L${w / 2} ${h - 3}Z`)
  stroke(g, shape, outline.tile, 5)
  fill(g, shape, down(g, 0, h, ['#C98430', '#F4C465']))
  stroke(g, new Path2D(`M4 0L${w / 2} ${h - 3}L${w - 4} 0`), '#FFF6D8', 2)
})
