// The lacquer table on which the cards lie: long between two players, round for more.
import { paintRays, paintRings } from '#assets/art/backgrounds/scenery'
import {
  alpha,
  around,
  at,
  disc,
  down,
  fill,
  inside,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph, interfaceGlyph } from '#assets/art/core/glyph'
import { outline } from '#assets/art/core/palette'
import { fixed, nineSlice, soft } from '#assets/art/kit/nineSlice'

const lacquer = ['#22388C', '#1A2C78', '#111D52']
/** How far the side of the board is seen below its top. */
const boardThickness = 20

/** `shape` draws the board's outline `down` below its top and `inset` from its rim. */
function paintBoard(g: Pen, h: number, shape: (down: number, inset: number) => Path2D): void {
  withShadow(g, 'rgba(2,4,16,.85)', 26, 16, () => fill(g, shape(boardThickness, 0), '#1B0F0A'))
  fill(g, shape(boardThickness, 0), down(g, h - 90, h, ['#E0B062', '#8A5A2C', '#3A2414']))
  stroke(g, shape(boardThickness, 0), outline.panel, 3)
  const top = shape(0, 0)
  fill(g, top, down(g, 0, h, lacquer))
  inside(g, top, () => {
    for (const width of [70, 44, 22]) stroke(g, top, 'rgba(4,8,34,.3)', width)
  })
  stroke(g, top, outline.panel, 9)
  stroke(g, top, wire(g, 0, h), 5)
  stroke(g, shape(0, 13), alpha('#FFD88C', 0.5), 1.4)
}

nineSlice('battle/table/long', 420, 300, 130, (g, w, h) => {
  const [x, y] = [34, 34]
  const [wide, high] = [w - 2 * x, h - 2 * y - boardThickness]
  paintBoard(g, h, (down, inset) =>
    plate(x + inset, y + inset + down, wide - 2 * inset, high - 2 * inset, 54 - inset / 3),
  )
  // The player's own things stand before the lower corners.
  for (const [cx, sign] of [
    [x + 14, 'sun'],
    [w - x - 14, 'moon'],
  ] as const) {
    const cy = y + 14
    const coin = disc(cx, cy, 25)
    fill(g, coin, around(g, cx, cy - 10, 0, 34, ['#4563B8', '#1D2E6C', '#0D1638']))
    stroke(g, coin, outline.panel, 6)
    stroke(g, coin, wire(g, cy - 25, cy + 25), 3)
    glyph(g, sign, cx, cy, 30, interfaceGlyph)
  }
})

fixed('battle/table/round', 1280, 520, (g, w, h) => {
  const [cx, cy] = [w / 2, (h - boardThickness) / 2]
  paintBoard(g, h, (down, inset) => {
    const path = new Path2D()
    path.ellipse(cx, cy + down, cx - 34 - inset, cy - 34 - inset * 0.7, 0, 0, Math.PI * 2)
    return path
  })
})

/** Where the eye rests: the sun that is inlaid in the middle, as flat as the table is seen. */
fixed('battle/table/sun', 1040, 380, (g, w, h) => {
  at(g, w / 2, h / 2, 1, () => {
    g.scale(1, h / w)
    inside(g, disc(0, 0, w / 2), () => {
      paintRays(g, 0, 0, { from: 150, to: w / 2, count: 32, color: '#9FB4FF', opacity: 0.13, width: 0.6 })
      paintRings(g, 0, 0, w / 2 - 8, 0.42)
      for (let i = 0; i < 16; i++) {
        const ray = new Path2D(`M-18-130L0${i % 2 ? -176 : -222}L18-130Z`)
        fill(g, ray, alpha('#FFD88C', i % 2 ? 0.1 : 0.2))
        stroke(g, ray, alpha('#FFD88C', 0.5), 1.6)
        g.rotate(Math.PI / 8)
      }
      // A sun out of which the moon takes a bite, as on the backs of the cards.
      for (const r of [122, 112]) stroke(g, disc(0, 0, r), alpha('#FFD88C', 0.55), 2)
      const crescent = new Path2D('M34-84A90 90 0 1 0 34 84 76 76 0 1 1 34-84Z')
      fill(g, crescent, alpha('#FFD88C', 0.24))
      stroke(g, crescent, alpha('#FFD88C', 0.6), 2)
    })
  })
})
soft('battle/table/light', 900, 420, (g, w, h) => {
  at(g, w / 2, h / 2, 1, () => {
    g.scale(1, h / w)
    fill(
      g,
      disc(0, 0, w / 2),
      around(g, 0, 0, 0, w / 2, ['rgba(140,176,255,.6)', 'rgba(96,132,245,.3)', 'rgba(80,110,230,0)']),
    )
  })
})
/** Where no card lies yet. */
fixed('battle/table/slot', 96, 128, (g, w, h) => {
  fill(g, plate(3, 3, w - 6, h - 6, 9), 'rgba(6,10,38,.45)')
  stroke(g, plate(3, 3, w - 6, h - 6, 9), alpha('#FFD88C', 0.5), 1.6)
  glyph(g, 'card-discard', w / 2, h / 2, 44, { fill: alpha('#FFD88C', 0.4) })
})

/** Falls on whoever acts. */
soft('battle/seat/spotlight', 420, 520, (g, w, h) => {
  at(g, w / 2, h / 2, 1, () => {
    g.scale(1, h / w)
    fill(
      g,
      disc(0, 0, w / 2),
      around(g, 0, 0, 60, w / 2, ['rgba(255,226,140,.95)', 'rgba(255,190,90,.4)', 'rgba(255,170,70,0)']),
    )
  })
})
