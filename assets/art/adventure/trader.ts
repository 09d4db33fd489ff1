// The trader who is always at the next crossroads: his parasol, his rug, and the evening around them.
import { paintClouds, paintLand, paintRays, paintRings, paintSky, paintStar } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  diamond,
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
import { gold, outline } from '#assets/art/core/palette'
import { type FigureStyle, Pose, paintFigure } from '#assets/art/figures/figure'
import { Chest } from '#assets/art/figures/torso'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { paintLantern } from '#assets/art/things/lantern'

/** He sits before the moon. */
const [x, y] = [460, 340]

const lights = ['#FF8A4A', '#FFC046', '#F0586A', '#54D8B4', '#FFB05A', '#8CB4FF']

fixed('popup/bg_eventshop', 2000, 900, (g, w, h) => {
  paintSky(g, w, h, ['#080A22', '#1E1C58', '#5C3A86', '#E08A7A'], 44)
  g.fillStyle = around(g, x, y, 120, 780, [alpha('#FFE2A6', 0.85), alpha('#E08A6A', 0.35), alpha('#7A3A86', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 180, to: 1400, count: 40, color: '#FFE9BE', opacity: 0.2 })
  paintRings(g, x, y, 352, 0.5)
  paintStar(g, x, y, 216, { sun: ['#FFFEF2', '#FFE7B0', '#F0AE6A'], corona: '#FFE2A6', glow: '#E08A6A' })
  const stone = down(g, -200, 0, ['#7A5AA8', '#3E2E78'])
  for (const [left, scale] of [
    [-160, 0.9],
    [640, 0.9],
    [1130, 1.5],
    [1640, 1.2],
  ] as const)
    paintLand(g, 'peaks', left, 660, scale, stone, alpha('#FFE9BE', 0.5))
  paintClouds(g, w, h, { y: 660, colors: ['#C48AB4', '#6A4A98', '#2A2468'], size: 0.9, seed: 3 })
  paintClouds(g, w, h, { y: 770, colors: ['#6E56AC', '#332C7A', '#121440'], size: 1.1, seed: 8 })
  g.fillStyle = across(g, 760, 0, 1300, 0, [alpha('#0A0D2A', 0), alpha('#0A0D2A', 0.62)])
  g.fillRect(760, 0, w, h)
  // A rope of lanterns from one post to the next.
  for (let from = 140, i = 0; from < w; from += 430) {
    stroke(g, new Path2D(`M${from} 70Q${from + 215} 190 ${from + 430} 70`), '#2A1830', 3)
    for (const share of [0.14, 0.38, 0.62, 0.86]) {
      const sag = 70 + 240 * share * (1 - share)
      paintLantern(g, from + 430 * share, sag - 3, 0.68, lights[i++ % lights.length]!)
    }
  }
})

/** Red and ivory, with charms that hang from its rim. */
function paintParasol(g: Pen, middle: number, top: number): void {
  const [rx, ry, panels] = [306, 152, 10]
  const low = top + ry
  stroke(g, new Path2D(`M${middle} ${top}V${low + 420}`), outline.panel, 13)
  stroke(g, new Path2D(`M${middle} ${top}V${low + 420}`), '#B98340', 8)
  const edge = (i: number) => middle - rx + (2 * rx * i) / panels
  const canopy = new Path2D(
    `M${middle - rx} ${low}C${middle - rx * 0.86} ${top + 18} ${middle - 70} ${top + 6} ${middle} ${top}`,
  )
  canopy.bezierCurveTo(middle + 70, top + 6, middle + rx * 0.86, top + 18, middle + rx, low)
  for (let i = panels; i > 0; i--) canopy.quadraticCurveTo((edge(i) + edge(i - 1)) / 2, low + 26, edge(i - 1), low)
  canopy.closePath()
  withShadow(g, 'rgba(8,6,30,.6)', 18, 8, () => fill(g, canopy, '#7A1C34'))
  inside(g, canopy, () => {
    for (let i = 0; i < panels; i++) {
      const panel = new Path2D(
        `M${middle} ${top - 6}Q${(edge(i) + middle) / 2 + (edge(i) - middle) * 0.22} ${top + 30} ${edge(i)} ${low + 2}L${edge(i)} ${low + 40}H${edge(i + 1)}V${low + 2}Q${(edge(i + 1) + middle) / 2 + (edge(i + 1) - middle) * 0.22} ${top + 30} ${middle} ${top - 6}Z`,
      )
      fill(g, panel, i % 2 ? down(g, top, low, ['#FFF6DC', '#F0D2A0']) : down(g, top, low, ['#F0705A', '#A8243C']))
      stroke(g, panel, alpha('#3A0C1C', 0.55), 1.6)
    }
    g.fillStyle = across(g, middle - rx, 0, middle + rx, 0, [alpha('#1A0A30', 0), alpha('#1A0A30', 0.4)])
    g.fillRect(middle - rx, top - 10, 2 * rx, ry + 50)
  })
  stroke(g, canopy, outline.panel, 6)
  stroke(g, canopy, wire(g, top, low + 20), 3)
  diamond(g, middle, top - 6, 11, outline.panel)
  diamond(g, middle, top - 6, 8, gold[1])
  for (const [share, charm] of [
    [0.17, 'round-potion'],
    [0.83, 'tied-scroll'],
  ] as const) {
    const left = middle - rx + 2 * rx * share
    stroke(g, new Path2D(`M${left} ${low + 4}V${low + 42}`), '#2A1810', 2)
    glyph(g, charm, left, low + 70, 60, {
      fill: ['#FFFBEA', '#FFD88C', '#CE9042'],
      under: '#3A1428',
      underWidth: 34,
    })
  }
}

const trader: FigureStyle = {
  head: 4,
  emblem: 'two-coins',
  pose: Pose.blessing,
  chest: Chest.lapels,
  mood: 'smile',
  yaw: 0.7,
  look: { age: 'grown', patch: false, pet: '', hair: '#8A5A34' },
}

fixed('adventure/shop/trader', 700, 820, (g, w) => {
  const middle = w / 2
  paintParasol(g, middle, 26)
  paintFigure(g, middle, 330, 1.62, 'norse', 11, trader)
})

/** What is for sale lies on it. */
fixed('adventure/shop/rug', 1076, 690, (g, w, h) => {
  const [left, top, width, height] = [22, 6, w - 44, h - 18]
  for (let at = top + 5; at < top + height - 2; at += 9) {
    for (const [from, to] of [
      [left, 3],
      [left + width, w - 3],
    ] as const) {
      stroke(g, new Path2D(`M${from} ${at}Q${(from + to) / 2} ${at + 4} ${to} ${at + 2}`), '#0A0D1E', 5)
      stroke(g, new Path2D(`M${from} ${at}Q${(from + to) / 2} ${at + 4} ${to} ${at + 2}`), '#F0D2A0', 2.6)
    }
  }
  const band = (inset: number, fills: string[]) => {
    const shape = new Path2D()
    shape.rect(left + inset, top + inset, width - 2 * inset, height - 2 * inset)
    fill(g, shape, down(g, top, top + height, fills))
    return shape
  }
  withShadow(g, 'rgba(2,4,14,.85)', 16, 8, () => band(0, ['#7A1C34', '#5A1030']))
  stroke(g, band(0, ['#A8324A', '#6A1636']), outline.panel, 5)
  stroke(g, band(4, ['#A8324A', '#6A1636']), gold[2], 2)
  const gems = (inset: number, size: number, step: number, color: string) => {
    const [across, high] = [width - 2 * inset, height - 2 * inset]
    const [columns, rows] = [Math.round(across / step), Math.round(high / step)]
    for (let i = 0; i <= columns; i++)
      for (const edge of [0, high]) diamond(g, left + inset + (across * i) / columns, top + inset + edge, size, color)
    for (let i = 1; i < rows; i++)
      for (const edge of [0, across]) diamond(g, left + inset + edge, top + inset + (high * i) / rows, size, color)
  }
  gems(17, 6.4, 30, '#FFD88C')
  gems(17, 3.2, 30, '#7A1C34')
  stroke(g, band(30, ['#1E6A72', '#123E56']), gold[1], 1.6)
  const field = band(38, ['#3A1A4E', '#241042', '#180A30'])
  stroke(g, field, gold[2], 2)
  inside(g, field, () => {
    const lattice = new Path2D()
    for (let i = -12; i < 24; i++) {
      lattice.moveTo(left + i * 74, top)
      lattice.lineTo(left + i * 74 + height, top + height)
      lattice.moveTo(left + i * 74, top + height)
      lattice.lineTo(left + i * 74 + height, top)
    }
    stroke(g, lattice, alpha('#E08AA0', 0.16), 1.6)
    g.fillStyle = around(g, w / 2, h / 2, 40, w * 0.56, [alpha('#E0687A', 0.3), alpha('#E0687A', 0)])
    g.fillRect(0, 0, w, h)
  })
})

/** A good on the rug. */
nineSlice('wsqz/shopitem_bg', 120, 140, 24, (g, w, h) => {
  const shape = plate(3, 3, w - 6, h - 6, 12)
  withShadow(g, 'rgba(2,4,14,.8)', 5, 2, () => fill(g, shape, '#0B1230'))
  fill(g, shape, down(g, 0, h, ['#33489C', '#1A2760', '#0D1536']))
  stroke(g, shape, outline.tile, 5)
  stroke(g, shape, wire(g, 0, h), 2.2)
})
