// The window in which diamonds are bought.

import { paintClouds, paintRays, paintSky, paintSunDisc } from '#assets/art/backgrounds/scenery'
import { at, down, fill, inside, plate, rule, stroke } from '#assets/art/core/brush'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { borrowed, medal, pictures, tag, tones } from '#assets/art/marks/looks'
import { paintHoard } from '#assets/art/things/hoards'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'

family(/^popup\/recharge\/(\d+)$/, match => ({
  w: 355,
  h: 200,
  paint: (g, w, h) => {
    // The number at the start of the goods' name sets the size of the hoard: a name that begins
    // with 60 gives 60, whatever follows the digits. A name without leading digits gives NaN,
    // which becomes 0. The lookup runs when the picture is painted, not when this module loads.
    const count = Number.parseInt(thing('goods', Number(match[1])).name, 10) || 0
    // The plate reaches 24 below the picture, so the upper corners are round and the foot is cut
    // straight; the rule at h - 2 closes it.
    inside(g, plate(4, 4, w - 8, h + 20, 10), () => {
      paintHoard(g, w, h, count)
      rule(g, 10, h - 2, w - 20, 0.95, 2)
    })
  },
}))

nineSlice('recharge/cell', 120, 120, 20, (g, w, h) => {
  fill(g, plate(4, 4, w - 8, h - 8, 10), down(g, 0, h, ['#1C2F7A', '#131F52', '#0B1230']))
})
/** Behind what the first purchase adds. */
nineSlice('recharge/present', 80, 35, 16, (g, w, h) => {
  // The inset of 1.5 leaves room for the outer half of the 1.6 wide stroke, which would otherwise
  // be clipped at the edge.
  const shape = plate(1.5, 1.5, w - 3, h - 3, 7)
  fill(g, shape, down(g, 0, h, ['#E8505A', '#8E1C3C']))
  stroke(g, shape, '#FFD88C', 1.6)
})
pictures({ 'recharge/first': [92, 38, tag('首充', tones.red)] })
pictures({
  'recharge/alipay': [52, 52, medal('支', tones.blue, true)],
  'recharge/wechat': [52, 52, medal('微', tones.green, true)],
})

/** Sun and moon watch over the cards for a week and a month. */
const guards = {
  week: {
    god: '阿波罗',
    sky: ['#1A1038', '#5A2A58', '#C86A3A', '#FFC46A'],
    disc: ['#FFF9E4', '#FFDF9C', '#E9A055'],
    clouds: ['#F0A878', '#8A4468', '#2A1640'],
  },
  month: {
    god: '嫦娥',
    sky: ['#070B20', '#122052', '#3A4CA8', '#9C8ED8'],
    disc: ['#FFFFFF', '#DCE6FF', '#98A8E8'],
    clouds: ['#8A94E0', '#36459C', '#0E1745'],
  },
} as const
for (const [name, { god, sky, disc, clouds }] of Object.entries(guards)) {
  // The god's box is 340 wide at scale 0.87, about 296, and starts at 22, so its middle falls on
  // 170, the centre of disc and rays. Move them together. The clouds come after the god and cover
  // his lower part.
  fixed(`cards/${name}`, 522, 300, (g, w, h) => {
    inside(g, plate(0, 0, w, h + 30, 14), () => {
      paintSky(g, w, h, [...sky], 7)
      paintRays(g, 170, 150, { from: 90, to: 560, count: 28, color: disc[1], opacity: 0.2 })
      paintSunDisc(g, 170, 150, 100, [...disc])
      at(g, 22, 20, 0.87, () => borrowed(`god/${god}`)(g, 340, h))
      paintClouds(g, w, h, { y: 262, colors: [...clouds], size: 0.5, seed: 12 })
      rule(g, 10, h - 2, w - 20, 0.95, 2)
    })
  })
}
