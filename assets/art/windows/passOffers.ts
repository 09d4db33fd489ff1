// What the season's pass sells: its goods, two tickets beside the great reward, and levels.
import { paintClouds, paintRays, paintRings, paintSun } from '#assets/art/backgrounds/scenery'
import { across, alpha, around, down, fill, inside, plate, stroke, wire, withShadow } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { fadeSides } from '#assets/art/core/layers'
import { gold, outline } from '#assets/art/core/palette'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'

/** The goods hang below its awning; its foot is below the screen. */
nineSlice('pass/stall', 980, 700, 60, (g, w, h) => {
  // The plate starts at 10 and is as high as the picture, so its lower edge falls outside and no
  // foot is drawn.
  fill(
    g,
    plate(12, 10, w - 24, h, 0),
    down(g, 0, h, [alpha('#1E1C5C', 0.96), alpha('#141A4C', 0.94), alpha('#0A1030', 0.9)]),
  )
  for (const x of [8, w - 8]) {
    const post = plate(x - 5, 30, 10, h, 0)
    stroke(g, post, outline.panel, 4)
    fill(g, post, across(g, x - 5, 0, x + 5, 0, ['#FFF3CF', '#E0A44C', '#7A4A20']))
  }
  // An odd count gives both ends the same violet cloth. At a width of 980 a strip is 36 wide.
  const [count, foot] = [27, 34]
  const width = (w - 8) / count
  withShadow(g, 'rgba(4,4,24,.8)', 12, 6, () => fill(g, plate(4, 4, w - 8, foot, 0), '#140A30'))
  for (let i = 0; i < count; i++) {
    const left = 4 + i * width
    // The foot ends in half an ellipse 15 deep, so the cloth reaches down to 49, where its
    // gradient ends too.
    const cloth = new Path2D(`M${left} 4h${width}V${foot}a${width / 2} 15 0 0 1 ${-width} 0Z`)
    fill(g, cloth, down(g, 4, foot + 15, i % 2 ? ['#FFF7DC', '#F4D08A', '#C8863A'] : ['#A868F0', '#6A34C0', '#3A1A80']))
    stroke(g, cloth, outline.panel, 2)
  }
  const bar = plate(2, 1, w - 4, 9, 0)
  fill(g, bar, down(g, 1, 10, ['#FFF3CF', '#FFD88C', '#A8642A']))
  stroke(g, bar, outline.panel, 1.6)
})

/** Behind the great reward of the season; it fades into any ground. */
fixed('pass/dawn', 1600, 1200, (g, w, h) => {
  const [x, y] = [w / 2, 480]
  // The glow ends 760 from the centre and the rays at 780, both short of the 800 to the sides, so
  // neither is cut there.
  g.fillStyle = around(g, x, y, 120, 760, [alpha('#FFC878', 0.95), alpha('#B060C0', 0.5), alpha('#4A3AA8', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 150, to: 780, count: 44, color: '#FFF0C0', opacity: 0.5 })
  paintRings(g, x, y, 330, 0.8)
  paintSun(g, x, y, 218, ['#FFFFF6', '#FFE8A8', '#F8A450'])
})

/** Before the feet of who stands there. */
fixed('pass/dawn_clouds', 1600, 580, (g, w, h) => {
  paintClouds(g, w, h, { y: 60, colors: ['#FFD0C0', '#B878C4', '#3E3698'], size: 0.7, seed: 4 })
  paintClouds(g, w, h, { y: 130, colors: ['#7A50B4', '#2E2C84', '#10143E'], size: 0.8, seed: 15 })
  // Comes after both rows of clouds, so that they fade together.
  fadeSides(g, w, h, 0.25)
})

/** Where the stub with the price is torn off. */
const tearY = 530
function ticketShape(w: number, h: number): Path2D {
  const [inset, corner, notch] = [10, 22, 17]
  const [right, low] = [w - inset, h - inset]
  const shape = new Path2D()
  // The arcs are centred on the corners and run counter-clockwise, which bites them out of the
  // ticket instead of rounding it. Canvas joins one arc to the next with a straight line, so their
  // order round the shape has to stay.
  shape.arc(inset, inset, corner, Math.PI / 2, 0, true)
  shape.arc(right, inset, corner, Math.PI, Math.PI / 2, true)
  // The notch spans 513 to 547. Its place does not follow h, so a ticket has to be high enough to
  // keep the lower corners below it; with 680 they begin at 648.
  shape.arc(right, tearY, notch, -Math.PI / 2, Math.PI / 2, true)
  shape.arc(right, low, corner, -Math.PI / 2, Math.PI, true)
  shape.arc(inset, low, corner, 0, -Math.PI / 2, true)
  shape.arc(inset, tearY, notch, Math.PI / 2, -Math.PI / 2, true)
  shape.closePath()
  return shape
}

const tickets = {
  ticket: { colors: ['#7A5AE0', '#3A2A9C', '#1C1858', '#12103C'], light: '#D8C8FF', sign: 'ticket' },
  ticket_rich: { colors: ['#F6B458', '#B4483E', '#5E1A4A', '#240C34'], light: '#FFF0C0', sign: 'queen-crown' },
} as const
for (const [name, { colors, light, sign }] of Object.entries(tickets)) {
  fixed(`pass/${name}`, 420, 680, (g, w, h) => {
    const shape = ticketShape(w, h)
    g.lineJoin = 'round'
    withShadow(g, 'rgba(2,4,14,.85)', 16, 6, () => fill(g, shape, '#02040E'))
    // The list is readonly through as const; the spread hands over a changeable copy.
    fill(g, shape, down(g, 0, h, [...colors]))
    inside(g, shape, () => {
      paintRays(g, w / 2, 82, { from: 20, to: 520, count: 34, color: light, opacity: 0.42 })
      g.fillStyle = around(g, w / 2, 82, 10, 190, [alpha(light, 0.8), alpha(light, 0)])
      g.fillRect(0, 0, w, 300)
      // Beyond 230 the gradient keeps its last colour, so everything down to the foot has the same
      // 0.6 of dark.
      g.fillStyle = down(g, 150, 230, [alpha(colors[3], 0), alpha(colors[3], 0.6)])
      g.fillRect(0, 150, w, h)
    })
    glyph(g, sign, w / 2, 82, 112, {
      fill: ['#FFFDF0', '#FFDC86', '#D08A30'],
      under: '#3A1420',
      underWidth: 26,
      rotate: sign === 'ticket' ? -0.08 : 0,
    })
    stroke(g, shape, outline.panel, 7)
    stroke(g, shape, wire(g, 0, h), 3.4)
    // The dashes stay set on the pen, so the outlines must be stroked before. The line starts at
    // 34, 7 units clear of the notch, which ends at 27.
    g.setLineDash([9, 9])
    stroke(g, new Path2D(`M34 ${tearY}H${w - 34}`), alpha(gold[1], 0.75), 2.4)
  })
}

/** Lies over the foot of a framed god, so that the name can be read. */
fixed('pass/dusk', 414, 240, (g, w, h) => {
  fill(
    g,
    plate(0, -h, w, 2 * h, 17),
    down(g, 0, h, [alpha('#0B1230', 0), alpha('#0B1230', 0.85), '#0B1230', '#0B1230']),
  )
})

/** From one level to another. */
fixed('pass/steps', 940, 216, (g, w, h) => {
  const [x, y] = [w / 2, h / 2]
  const shape = plate(3, 3, w - 6, h - 6, 14)
  fill(g, shape, across(g, 0, 0, w, 0, ['#1C2460', '#4A3498', '#B0608A', '#FFB870']))
  inside(g, shape, () => {
    paintRays(g, w - 146, y, { from: 60, to: 900, count: 40, color: '#FFF0C0', opacity: 0.36 })
    g.fillStyle = around(g, w - 146, y, 30, 260, [alpha('#FFF0C0', 0.9), alpha('#FFC060', 0)])
    g.fillRect(0, 0, w, h)
    paintClouds(g, w, h, { y: h - 26, colors: ['#C88AC0', '#5A409C', '#1E1C5C'], size: 0.36, seed: 9 })
  })
  stroke(g, shape, outline.panel, 6)
  stroke(g, shape, wire(g, 0, h), 2.4)
  const count = 7
  for (let i = 0; i < count; i++) {
    // An arrow is 48 wide, hence the 24 back; with seven of them the row runs from 296 to 644,
    // centred on 470.
    const left = x + (i - (count - 1) / 2) * 50 - 24
    const arrow = new Path2D(`M${left} ${y - 26}h24l24 26l-24 26h-24l24 -26Z`)
    // Rises from 0.3 for the first arrow over 0.65 for the fourth to 1 for the last. The count has
    // to stay above 1, for it is divided by count - 1.
    g.globalAlpha = 0.3 + (0.7 * i) / (count - 1)
    stroke(g, arrow, outline.panel, 6)
    fill(g, arrow, down(g, y - 26, y + 26, ['#FFF7DC', '#FFCF68', '#C87A28']))
    g.globalAlpha = 1
  }
})
