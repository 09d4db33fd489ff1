// The window in which diamonds are bought.
import { family } from '#engine'
import { down, fill, inside, plate, rule, stroke } from '../core/brush'
import { nineSlice } from '../kit/nineSlice'
import { medal, pictures, tag, tones } from '../marks/looks'
import { paintHoard } from '../things/hoards'
import { thing } from '../world'

family(/^popup\/recharge\/(\d+)$/, match => ({
  w: 355,
  h: 200,
  paint: (g, w, h) => {
    const count = Number.parseInt(thing('goods', Number(match[1])).name, 10) || 0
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
  const shape = plate(1.5, 1.5, w - 3, h - 3, 7)
  fill(g, shape, down(g, 0, h, ['#E8505A', '#8E1C3C']))
  stroke(g, shape, '#FFD88C', 1.6)
})
pictures({ 'recharge/first': [92, 38, tag('首充', tones.red)] })
pictures({
  'recharge/alipay': [52, 52, medal('支', tones.blue, true)],
  'recharge/wechat': [52, 52, medal('微', tones.green, true)],
})
