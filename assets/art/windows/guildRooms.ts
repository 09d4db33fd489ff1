// The other rooms of a guild: the wall where banners hang, and what its windows show of the hall.

import { paintClouds, paintRays, paintSky, paintVignette } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  down,
  fill,
  inside,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { clear, fadeBy, opaque } from '#assets/art/core/layers'
import { gold, outline } from '#assets/art/core/palette'
import { paintWreath } from '#assets/art/kit/emblems'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { arch } from '#assets/art/kit/openings'
import { medal, type Tone, tones } from '#assets/art/marks/looks'
import { family } from '#engine/assets/pictures'
import { paintBeam, paintColumn, paintHall } from './guild'
import { paintGood } from './shop'

/** Behind banners and lists: the hall at night, quiet, with the last light low between its columns. */
fixed('guild/wall', 2000, 900, (g, w, h) => {
  const sun = w / 2
  paintSky(g, w, h, ['#0A1030', '#1A2A70', '#4A54B4', '#C88CB0'], 9)
  g.fillStyle = around(g, sun, 700, 0, 900, [alpha('#FFD08A', 0.7), alpha('#D87A9A', 0.3), alpha('#2A3C94', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, sun, 760, { from: 100, to: 1300, count: 40, color: '#FFD9A0', opacity: 0.12 })
  paintClouds(g, w, h, { y: 720, colors: ['#8A74C8', '#33429C', '#131E54'], size: 0.8, seed: 41 })
  // One on either side of each banner of a list.
  for (let x = 224 - 270; x < w; x += 270)
    paintColumn(g, { sun, x, top: 70, bottom: 850, half: 30, stone: ['#121E58', '#2C3C8E', '#8074C0'] })
  paintClouds(g, w, h, { y: 828, colors: ['#3E4CA4', '#16225E', '#080D26'], seed: 8 })
  g.fillStyle = down(g, 0, h, [alpha('#070B20', 0.4), alpha('#070B20', 0.1), alpha('#070B20', 0)])
  g.fillRect(0, 0, w, h)
  paintVignette(g, w, h, 0.4)
})

/** What banners hang from; pieces beside each other join. */
fixed('guild/beam', 270, 54, (g, w, h) => paintBeam(g, 0, w, h))

/** Round the banner that is chosen; as large as the banner and 40 more on every side. */
fixed('guild/glow', 400, 520, (g, w, h) => {
  const cloth = new Path2D(`M70 66V${h - 136}L${w / 2} ${h - 62}L${w - 70} ${h - 136}V66Z`)
  for (const blur of [44, 34, 24, 12]) withShadow(g, '#FFD88C', blur, 0, () => fill(g, cloth, '#FFE9A8'))
})

function paintView(g: Pen, w: number, h: number, scale: number): void {
  inside(g, plate(0, 0, w, h + 40, 16), () =>
    at(g, w / 2 - 708 * scale, -96 * scale, scale, () => paintHall(g, 2000, 900)),
  )
  // It sinks into the panel.
  fadeBy(g, w, h, down(g, h - 130, h, [opaque, 'rgba(0,0,0,.2)', clear]))
}

/** The hall, seen through a panel. */
fixed('guild/view', 426, 520, (g, w, h) => paintView(g, w, h, 0.66))

/** The whole hall, with the sun in its middle: where tasks hang. */
fixed('guild/court', 2000, 900, (g, w, h) => {
  const sun = w / 2
  paintHall(g, w, h, sun, [431, 431])
  for (const side of [-1, 1])
    paintColumn(g, {
      sun,
      x: sun + side * 800,
      top: 146,
      bottom: 860,
      half: 62,
      stone: ['#0E1A54', '#2A3A8E', '#8A80C8'],
    })
  paintBeam(g, 0, w, 148)
  paintClouds(g, w, h, { y: 830, colors: ['#3E4CA4', '#16225E', '#080D26'], size: 1.1, seed: 8 })
  paintVignette(g, w, h, 0.5)
})

/** The wreath of the best guild; its banner hangs before it. */
fixed('guild/wreath', 780, 780, (g, w, h) => paintWreath(g, w / 2, h / 2, 300))

const parchment = ['#FFF9E8', '#F5E6C4', '#E2C896']

/** A task on its scroll; a bounty is edged in red. */
function paintScroll(g: Pen, w: number, h: number, { main, dark, deep }: Tone): void {
  const sheet = new Path2D(`M26 24H${w - 26}V${h - 24}H26Z`)
  withShadow(g, 'rgba(6,8,32,.75)', 24, 12, () => fill(g, sheet, parchment[1]!))
  fill(g, sheet, down(g, 0, h, parchment))
  inside(g, sheet, () => {
    paintRays(g, w / 2, 132, { from: 70, to: h, count: 36, color: main, opacity: 0.2 })
    for (const [from, to] of [
      [26, 60],
      [w - 26, w - 60],
    ] as const) {
      g.fillStyle = across(g, from, 0, to, 0, [alpha('#8A5A2C', 0.4), alpha('#8A5A2C', 0)])
      g.fillRect(Math.min(from, to), 0, 34, h)
    }
  })
  stroke(g, sheet, outline.panel, 3)
  stroke(g, plate(38, 40, w - 76, h - 80, 14), main, 3)
  stroke(g, plate(44, 46, w - 88, h - 92, 12), alpha(dark, 0.5), 1.2)
  for (const y of [6, h - 34]) {
    const rod = plate(10, y, w - 20, 28, 6)
    fill(g, rod, down(g, y, y + 28, [main, dark, deep]))
    stroke(g, rod, outline.panel, 3)
    for (const x of [4, w - 26]) {
      const end = plate(x, y - 4, 22, 36, 5)
      fill(g, end, down(g, y - 4, y + 32, [gold[0], gold[1], gold[3]]))
      stroke(g, end, outline.panel, 3)
    }
  }
}
nineSlice('guild/task', 360, 560, 90, (g, w, h) => paintScroll(g, w, h, tones.blue))
nineSlice('guild/task_bounty', 420, 620, 90, (g, w, h) => paintScroll(g, w, h, tones.red))

/** What is to be done, by the condition of the task. */
const deeds: Record<number, string> = {
  8: 'anvil',
  13: 'crossed-swords',
  14: 'trophy-cup',
  15: 'chat-bubble',
  17: 'shop',
  36: 'horned-helm',
}
family(/^guild\/deed_(\d+)$/, match => ({
  w: 160,
  h: 160,
  paint: (g, w, h) => {
    const tone = match[1] === '14' ? tones.red : tones.blue
    medal(deeds[Number(match[1])] ?? 'tied-scroll', tone)(g, w, h)
  },
}))

/** Flatter than half a circle. */
const niche = (w: number, h: number, inset: number) =>
  arch(inset, inset, w - 2 * inset, h - inset, (w / 2 - inset) * 0.86)

/** Round the niche of the chosen good; 30 more on every side. */
fixed('guild/good_glow', 272, 274, (g, w, h) => {
  g.translate(30, 30)
  for (const blur of [30, 18, 9]) withShadow(g, '#FFD88C', blur, 0, () => fill(g, niche(w - 60, h - 60, 4), '#FFE9A8'))
})

/** A good of the guild's shop in its niche. */
family(/^guild\/good\/(\d+)$/, match => ({
  w: 212,
  h: 214,
  paint: (g, w, h) => {
    inside(g, niche(w, h, 6), () => {
      paintGood(g, w, h, match[1]!, { size: 0.62, middle: 0.54 })
      g.fillStyle = down(g, h - 70, h, [alpha('#0A0D1E', 0), alpha('#0A0D1E', 0.75)])
      g.fillRect(0, h - 70, w, 70)
    })
    stroke(g, niche(w, h, 6), outline.tile, 9)
    stroke(g, niche(w, h, 6), wire(g, 0, h), 5)
    stroke(g, niche(w, h, 14), alpha(gold[1], 0.45), 1.2)
  },
}))
