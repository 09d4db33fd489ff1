// Tickets: as money in counters and on buttons, where an item's tile would be too heavy, and as things.
import { down, fill, type Pen, stroke, wire, withShadow } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'

/**
 * Each row runs from light through main to dark. All three make the body's gradient from top to
 * bottom, and the last is used again for the shadow, the perforation and the backing of the signs,
 * so a new colour needs all three places filled.
 */
const ticketColors = {
  violet: ['#E9C0FF', '#9A50EA', '#4C2096'],
  green: ['#BFFBE6', '#2FA98E', '#12565C'],
  pink: ['#FFC2D6', '#D84A7C', '#74183E'],
  blue: ['#BFE0FF', '#4B8FE8', '#1B3A86'],
  red: ['#FFC8A8', '#E2503E', '#84162E'],
  gold: ['#FFF3B8', '#F2B23C', '#94521C'],
}
export type TicketColor = keyof typeof ticketColors

/** 100 wide, with its middle at 0, 0. A part is torn off when it is used. */
export function paintTicket(g: Pen, color: TicketColor, paintSign: (g: Pen) => void): void {
  const colors = ticketColors[color]
  // The turn is not undone here: paintSign draws tilted along with the ticket, and g stays turned
  // for the caller.
  g.rotate(-0.2)
  const shape = new Path2D(
    'M-47-31H18A6 6 0 0 0 30-31H47V-18A6 6 0 0 0 47-6A6 6 0 0 0 47 6A6 6 0 0 0 47 18V31H30A6 6 0 0 0 18 31H-47V18A6 6 0 0 0-47 6A6 6 0 0 0-47-6A6 6 0 0 0-47-18Z',
  )
  withShadow(g, 'rgba(2,4,14,.7)', 6, 3, () => fill(g, shape, colors[2]!))
  fill(g, shape, down(g, -31, 31, colors))
  stroke(g, shape, outline.panel, 7)
  stroke(g, shape, wire(g, -31, 31), 4)
  const seam = new Path2D()
  // Five dashes, at y -20, -11, -2, 7 and 16; the last ends at 21. They are centred on x 24, in
  // line with the round notches in the upper and lower edges.
  for (let y = -20; y < 22; y += 9) seam.rect(22.5, y, 3, 5)
  fill(g, seam, colors[2]!)
  paintSign(g)
}

export const ticketSign = (sign: string, color: TicketColor) => (g: Pen) => {
  // The sign sits at -13, near the middle of the part left of the perforation, and the star marks
  // the stub that tears off.
  glyph(g, sign, -13, 0, 54, { fill: ['#FFFFFF', '#FFE9B0'], under: ticketColors[color][2]!, underWidth: 44 })
  glyph(g, 'round-star', 36, 0, 15, { fill: '#FFF3C0', under: ticketColors[color][2]!, underWidth: 70 })
}

const tickets: Record<number, [sign: string, color: TicketColor]> = {
  4777779: ['sun-priest', 'violet'],
  4666669: ['anvil', 'green'],
  4555559: ['ample-dress', 'pink'],
  10039: ['angel-wings', 'blue'],
}
for (const [id, [sign, color]] of Object.entries(tickets)) {
  fixed(`kit/ticket_${id}`, 48, 48, g => {
    g.translate(24, 24)
    // The ticket's 100 units become 47, nearly the whole width of the 48 box.
    g.scale(0.47, 0.47)
    paintTicket(g, color, ticketSign(sign, color))
  })
}
