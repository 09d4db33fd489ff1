// What may happen at a stop: a card for every kind of event, and what is no thing but lies on such a card.

import { paintClouds, paintRays, paintRings, paintStars } from '#assets/art/backgrounds/scenery'
import { alpha, around, disc, down, fill, inside, mix, plate, rule, stroke } from '#assets/art/core/brush'
import { fixed } from '#assets/art/kit/nineSlice'
import { paintScene } from '#assets/art/kit/openings'
import { qualityHue, relief } from '#assets/art/things/relief'
import { family } from '#engine/assets/pictures'

type Colors = [light: string, main: string, dark: string, deep: string]
/** By kind of event; the colours are those of the signs on the map. */
const kinds: Record<number, Colors> = {
  3: ['#C6FFE0', '#22A87A', '#0C5A4C', '#04201E'],
  4: ['#FFD0C0', '#DE4048', '#76142E', '#2A0614'],
  5: ['#C2FFFA', '#2AA6B4', '#0E566E', '#051E30'],
}
/** Going on as if nothing was there. */
const onward: Colors = ['#E2DCFF', '#7C6EE0', '#342C86', '#110E38']

family(/^adventure\/event\/card_(\d+)$/, match => ({
  w: 330,
  h: 490,
  paint: (g, w, h) => {
    const [light, main, dark, deep] = kinds[Number(match[1])] ?? onward
    const [x, y, r] = [w / 2, 168, 104]
    const ground = down(g, 0, h, [
      [0, mix(dark, deep, 0.5)],
      [0.36, mix(dark, main, 0.45)],
      [0.62, dark],
      [1, deep],
    ])
    paintScene(g, w, h, ground, () => {
      paintStars(g, w, 200, 40, Number(match[1]))
      paintRays(g, x, y, { from: 60, to: 380, count: 28, color: light, opacity: 0.34 })
      g.fillStyle = around(g, x, y, 60, 220, [alpha(light, 0.85), alpha(main, 0.3), alpha(main, 0)])
      g.fillRect(0, 0, w, h)
      fill(g, disc(x, y, r), down(g, y - r, y + r, ['#FFFBEA', '#FFDF9C', '#E9A055']))
      stroke(g, disc(x, y, r), '#FFF3CF', 3)
      paintRings(g, x, y, r + 26, 0.7)
      paintClouds(g, w, h, { y: 268, colors: [mix(main, light, 0.4), mix(main, dark, 0.4), dark], size: 0.42, seed: 7 })
      paintClouds(g, w, h, { y: 300, colors: [mix(main, dark, 0.3), mix(dark, deep, 0.4), deep], size: 0.5, seed: 12 })
      g.fillStyle = down(g, 296, 356, [alpha(deep, 0), alpha(deep, 0.94)])
      g.fillRect(0, 296, w, h)
      rule(g, 30, 374, w - 60, 0.9, 1.6)
    })
  },
}))

/** Over a card that can no longer be chosen. */
fixed('adventure/event/shade', 330, 490, (g, w, h) => fill(g, plate(1, 1, w - 2, h - 2, 20), 'rgba(8,10,32,.66)'))

/** By number: a trader's blanket, the road. */
const signs = ['', 'swap-bag', 'footsteps']
family(/^wsqz\/eventReward\/(\d+)$/, match => ({
  w: 118,
  h: 118,
  paint: (g, w, h) => {
    const id = Number(match[1])
    inside(g, plate(4, 4, w - 8, h - 8, 12), () =>
      relief(g, w, h, signs[id] ?? 'compass', qualityHue(id === 1 ? 2 : 1), id),
    )
  },
}))
