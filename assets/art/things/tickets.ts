// Tickets as money: in counters and on buttons, where an item's tile would be too heavy.
import { down, fill, plate, stroke, wire, withShadow } from '../core/brush'
import { glyph } from '../core/glyph'
import { outline } from '../core/palette'
import { fixed } from '../kit/nineSlice'

const tickets: Record<number, [sign: string, colors: string[]]> = {
  4777779: ['sun-priest', ['#E9C0FF', '#9A50EA', '#4C2096']],
  4666669: ['anvil', ['#BFFBE6', '#2FA98E', '#12565C']],
  4555559: ['ample-dress', ['#FFC2D6', '#D84A7C', '#74183E']],
  10039: ['angel-wings', ['#BFE0FF', '#4B8FE8', '#1B3A86']],
}
for (const [id, [sign, colors]] of Object.entries(tickets)) {
  fixed(`kit/ticket_${id}`, 48, 48, (g, w) => {
    g.translate(w / 2, w / 2)
    g.rotate(-0.2)
    const shape = plate(-22, -15, 44, 30, 5)
    withShadow(g, 'rgba(2,4,14,.7)', 3, 1.5, () => fill(g, shape, colors[2]!))
    fill(g, shape, down(g, -15, 15, colors))
    stroke(g, shape, outline.panel, 3.6)
    stroke(g, shape, wire(g, -15, 15), 2)
    glyph(g, sign, 0, 0, 25, { fill: ['#FFFFFF', '#FFE9B0'], under: colors[2], underWidth: 44 })
  })
}
