// What a draw is made of: the backs of the gods' cards, the light that tells what lies below, and the burst of the rarest.
import {
  across,
  alpha,
  around,
  bead,
  diamond,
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
import { glyph } from '#assets/art/core/glyph'
import { forces, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { fixed, soft } from '#assets/art/kit/nineSlice'

const white = '#FFFFFF'

interface Back {
  ground: [string, string, string]
  disc: [string, string]
  /** Upper and lower corners, from left to right. */
  corners: [string, string, string, string]
  emblem: (g: Pen, x: number, y: number) => void
}

/** A closed card: an emblem in its medallion, and signs in the corners. */
function paintBack(g: Pen, w: number, h: number, { ground, disc: hollow, corners, emblem }: Back): void {
  const [x, y] = [w / 2, h / 2]
  const shape = plate(4, 4, w - 8, h - 8, 12)
  fill(g, shape, around(g, x, y, 0, 170, ground))
  inside(g, shape, () => {
    g.save()
    g.translate(x, y)
    for (let i = 0; i < 24; i++) {
      g.fillStyle = across(g, 0, -60, 0, -190, [alpha('#FFE2A6', 0.32), alpha('#FFE2A6', 0)])
      g.fill(new Path2D('M-5-60L5-60 12-190-12-190Z'))
      g.rotate(Math.PI / 12)
    }
    g.restore()
  })
  corners.forEach((sign, i) => {
    glyph(g, sign, i % 2 ? w - 34 : 34, i < 2 ? 40 : h - 40, 26, { fill: alpha('#FFD88C', 0.75) })
  })
  fill(g, disc(x, y, 64), around(g, x, y, 0, 64, hollow))
  stroke(g, disc(x, y, 64), outline.panel, 6)
  stroke(g, disc(x, y, 64), wire(g, y - 64, y + 64), 3)
  stroke(g, disc(x, y, 57), alpha('#FFD88C', 0.5))
  emblem(g, x, y)
  for (const end of [26, h - 26]) diamond(g, x, end, 5, '#FFD88C')
  stroke(g, shape, outline.tile, 7)
  stroke(g, shape, wire(g, 0, h), 4)
  stroke(g, plate(11, 11, w - 22, h - 22, 11), alpha('#FFE7B0', 0.6), 1.2)
  for (const beadX of [9, w - 9]) for (const beadY of [9, h - 9]) bead(g, beadX, beadY)
}

/** The gate of the four lands, closed. */
fixed('battle/hero/back', 186, 260, (g, w, h) =>
  paintBack(g, w, h, {
    ground: ['#5A49C8', '#2A2A86', '#0E1244'],
    disc: ['#3D3AA8', '#12154C'],
    corners: [forces.greek.badge, forces.norse.badge, forces.egypt.badge, forces.china.badge],
    emblem(g, x, y) {
      for (let i = 0; i < 16; i++) {
        g.save()
        g.translate(x, y)
        g.rotate((i * Math.PI) / 8)
        fill(g, new Path2D(`M-6-30L0${i % 2 ? -46 : -56}L6-30Z`), i % 2 ? '#FFD88C' : '#C98A3C')
        g.restore()
      }
      fill(g, disc(x, y, 31), around(g, x - 6, y - 10, 0, 36, ['#FFFBEA', '#F6C866', '#9A5E26']))
      fill(g, disc(x + 9, y - 5, 22), '#1C1E66')
    },
  }),
)

/** The forge, and what comes out of it. */
fixed('base/card/bg_tongyongcard', 183, 246, (g, w, h) =>
  paintBack(g, w, h, {
    ground: ['#B8562E', '#6A2434', '#240C22'],
    disc: ['#7A3030', '#2A0E20'],
    corners: ['broadsword', 'shield', 'crown', 'lightning-trio'],
    emblem: (g, x, y) =>
      glyph(g, 'anvil-impact', x, y, 92, { fill: ['#FFF7DC', '#FFD88C', '#C98A3C'], under: '#3A0A18', underWidth: 22 }),
  }),
)

/** Round a card of 186 x 260; white, so that it takes the colour of the quality. */
fixed('fx/card_glow', 346, 420, (g, w, h) => {
  const shape = plate(84, 84, w - 168, h - 168, 12)
  for (const [blur, opacity] of [
    [76, 0.8],
    [40, 0.9],
    [16, 1],
  ] as const)
    withShadow(g, alpha(white, opacity), blur, 0, () => fill(g, shape, white))
})

/** Light that leaks from below the card. */
fixed('fx/card_rays', 620, 620, (g, w) => {
  const next = random(12)
  g.translate(w / 2, w / 2)
  for (let i = 0; i < 44; i++) {
    g.save()
    g.rotate(((i + next() * 0.7) / 44) * Math.PI * 2)
    const far = 190 + next() * 115
    const half = 4 + next() * 12
    fill(
      g,
      new Path2D(`M-3-40L3-40L${half} ${-far}L${-half} ${-far}Z`),
      down(g, -90, -far, [alpha(white, 0.5), alpha(white, 0)]),
    )
    g.restore()
  }
})

/** The burst behind the rarest. */
soft('fx/flare', 1500, 1500, (g, w) => {
  const next = random(7)
  const c = w / 2
  g.fillStyle = around(g, c, c, 0, c, [
    [0, '#FFFFFF'],
    [0.14, 'rgba(255,246,214,.95)'],
    [0.3, 'rgba(255,206,120,.62)'],
    [0.6, 'rgba(255,150,130,.2)'],
    [1, 'rgba(210,110,255,0)'],
  ])
  g.fillRect(0, 0, w, w)
  g.translate(c, c)
  for (let i = 0; i < 64; i++) {
    g.save()
    g.rotate(((i + next() * 0.8) / 64) * Math.PI * 2)
    const far = 300 + next() ** 2 * 440
    const half = 3 + next() * 16
    const light = [alpha('#FFFDF0', 0.85), alpha('#FFE2A0', 0.45), alpha('#FFC860', 0)]
    fill(g, new Path2D(`M-2-60L2-60L${half} ${-far}L${-half} ${-far}Z`), down(g, -80, -far, light))
    g.restore()
  }
})

/** Pieces of the broken back, on their way out. */
fixed('fx/splinters', 1100, 820, (g, w, h) => {
  const next = random(41)
  for (let i = 0; i < 74; i++) {
    const turn = next() * Math.PI * 2
    const way = 0.4 + next() ** 0.8 * 0.58
    const size = (5 + next() * 17) * (1.25 - way * 0.7)
    g.save()
    g.translate(w / 2 + Math.cos(turn) * way * (w / 2), h / 2 + Math.sin(turn) * way * (h / 2))
    g.rotate(turn + (next() - 0.5) * 1.2)
    const piece = new Path2D(
      `M${-size} 0L${-size * 0.2} ${-size * 0.42}L${size * 1.3} ${size * 0.1}L${-size * 0.1} ${size * 0.36}Z`,
    )
    fill(g, piece, across(g, -size, 0, size, 0, ['#FFFDF0', '#FFD36E', '#C47A1E']))
    stroke(g, piece, '#FFF7DC', 1)
    g.restore()
  }
})

/** A stripe of light that runs over a card of 186 x 260 as it turns. */
fixed('fx/sheen', 186, 260, (g, w, h) => {
  inside(g, plate(5, 5, w - 10, h - 10, 12), () => {
    g.fillStyle = across(g, 0, h * 0.75, w, h * 0.25, [
      [0.68, alpha(white, 0)],
      [0.78, alpha(white, 0.7)],
      [0.83, alpha(white, 0.15)],
      [0.86, alpha(white, 0.45)],
      [0.94, alpha(white, 0)],
    ])
    g.fillRect(0, 0, w, h)
  })
})
