// The deck editor: a lacquer altar with eight hollows before the god, and the vault of cards beside them.

import {
  homes,
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintSky,
  paintStars,
  paintSunDisc,
} from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  bead,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { type ForceName, forces, gold, outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'
import { family, paintedPicture } from '#engine/assets/pictures'

/** The land of the deck's hero; he stands in the middle. */
family(/^deck\/land_(greek|norse|china|egypt|neutral)$/, match => ({
  w: 1140,
  h: 900,
  paint: (g, w, h) => {
    const name = match[1] as ForceName
    const { light, main, dark, deep } = forces[name]
    const x = w / 2
    paintSky(g, w, h, [mix(deep, '#070B1A', 0.3), dark, mix(dark, main, 0.55), mix(main, light, 0.35)], 14)
    paintRays(g, x, 274, { from: 120, to: 760, count: 32, color: light, opacity: 0.3 })
    g.fillStyle = around(g, x, 274, 110, 360, [alpha('#FFF3CF', 0.8), alpha(light, 0.28), alpha(main, 0)])
    g.fillRect(0, 0, w, 640)
    paintSunDisc(g, x, 274, 150, ['#FFFBEA', '#FFDF9C', '#E9A055'])
    paintRings(g, x, 274, 292, 0.45)
    const stone = down(g, -170, 0, [mix(dark, main, 0.2), mix(dark, main, 0.75)])
    paintLand(g, homes[name], x - 400, 700, 1.5, stone, alpha(gold[0], 0.6))
    paintLand(g, homes[name], x + 190, 700, 1.3, stone, alpha(gold[0], 0.6))
    paintClouds(g, w, h, { y: 690, colors: [mix(main, light, 0.6), main, dark], size: 0.9, seed: 15 })
    paintClouds(g, w, h, { y: 780, colors: [main, dark, deep], size: 1.1, seed: 16 })
  },
}))

/** The table of the battle, small enough for one god; red on the way through a land. */
const lacquers = {
  altar: ['#4A6AD2', '#22378A', '#132158', '#0D1640'],
  altar_war: ['#D8584A', '#8A2436', '#4C1230', '#2A0B20'],
} as const
const paintAltar = (g: Pen, w: number, h: number, [light, main, dark, deep]: readonly string[]) => {
  const [x, y, width, height] = [18, 12, w - 36, h - 46]
  withShadow(g, 'rgba(2,4,14,.8)', 26, 12, () => fill(g, plate(x, y + 14, width, height, 34), '#02040E'))
  fill(g, plate(x, y + 13, width, height, 34), down(g, h - 70, h - 18, ['#B98340', '#3A2414']))
  stroke(g, plate(x, y + 13, width, height, 34), outline.panel, 3)
  const slab = plate(x, y, width, height, 34)
  fill(
    g,
    slab,
    around(g, w / 2, y, 20, w * 0.72, [
      [0, light!],
      [0.35, main!],
      [0.8, dark!],
      [1, deep!],
    ]),
  )
  inside(g, slab, () => {
    paintRings(g, w / 2, h * 0.46, 300, 0.26)
    paintRays(g, w / 2, y, { from: 40, to: 560, count: 28, color: '#FFE2A6', opacity: 0.13 })
    paintStars(g, w, h, 50, 9)
  })
  stroke(g, slab, outline.panel, 7)
  stroke(g, slab, wire(g, y, y + height), 3.6)
  stroke(g, plate(x + 9, y + 9, width - 18, height - 18, 33), alpha(gold[1], 0.4), 1.2)
  for (const side of [x + 9, x + width - 9]) for (const end of [y + 9, y + height - 9]) bead(g, side, end, 5.5)
}
for (const [name, colors] of Object.entries(lacquers))
  fixed(`deck/${name}`, 660, 452, (g, w, h) => paintAltar(g, w, h, colors))

/** Where a card may lie: cut into the lacquer, with the sign of the card's back at its bottom. */
fixed('popup/buildwin/no_card_bg', 154, 210, (g, w, h) => {
  const shape = plate(4, 4, w - 8, h - 8, 12)
  fill(g, shape, down(g, 0, h, ['rgba(3,6,20,.86)', 'rgba(8,15,48,.7)']))
  inside(g, shape, () => {
    g.fillStyle = down(g, 0, 34, ['rgba(0,0,8,.7)', 'rgba(0,0,8,0)'])
    g.fillRect(0, 0, w, 34)
  })
  stroke(g, shape, alpha(gold[1], 0.7), 1.8)
  g.globalAlpha = 0.5
  g.translate(w / 2, h / 2)
  stroke(g, disc(0, 0, 44), gold[2], 1.6)
  for (let i = 0; i < 16; i++) {
    g.rotate(Math.PI / 8)
    fill(g, new Path2D(`M-4-25L0${i % 2 ? -34 : -40}L4-25Z`), gold[1])
  }
  fill(g, disc(0, 0, 21), gold[1])
  fill(g, disc(6, -4, 15), '#0B1436')
})

/** A hero's deck on his tile: the card is golden when it is full, until then it fills up. */
for (let eighths = 0; eighths <= 8; eighths++) {
  fixed(`deck/pile_${eighths}`, 52, 68, (g, w, h) => {
    const shape = plate(4, 4, w - 8, h - 8, 8)
    const level = 4 + (h - 8) * (1 - eighths / 8)
    const isFull = eighths === 8
    fill(g, shape, '#070B1E')
    inside(g, shape, () => {
      g.fillStyle = down(g, level, h, isFull ? ['#FFF3CF', '#FFC046', '#B8701E'] : ['#9CC4FF', '#3E74D8', '#1E3C94'])
      g.fillRect(0, level, w, h)
    })
    fill(g, new Path2D(`M${w / 2} 20L38 ${h / 2} ${w / 2} 48 14 ${h / 2}Z`), isFull ? '#8A4E12' : '#B9C6E6')
    stroke(g, shape, outline.tile, 7)
    stroke(g, shape, isFull ? gold[0] : '#B9C6E6', 3)
  })
}

/** Fills the free slots, or empties the full deck. */
for (const [path, sign] of Object.entries({ addall: 'card-draw', clearall: 'trash-can' })) {
  fixed(`popup/buildwin/${path}`, 56, 56, (g, w, h) => paintedPicture(`kit/round_${sign}`)?.paint(g, w, h))
}

/** The night in which the collection lies; a gold wire parts it from the god's land. */
fixed('deck/vault', 1120, 900, (g, w, h) => {
  paintSky(g, w, h, ['#080E28', '#101C48', '#14225A', '#0B1334'], 31)
  paintRings(g, w * 0.4, h * 0.56, 470, 0.1)
  g.fillStyle = across(g, 0, 0, 70, 0, ['rgba(3,5,16,.75)', 'rgba(3,5,16,0)'])
  g.fillRect(0, 0, 70, h)
  g.fillStyle = outline.panel
  g.fillRect(0, 0, 7, h)
  g.fillStyle = across(g, 2, 0, 5, 0, [gold[0], gold[2], gold[3]])
  g.fillRect(2, 0, 3, h)
})

/** Lets the last row of a list sink into the night. */
fixed('deck/sink', 16, 90, (g, w, h) => {
  g.fillStyle = down(g, 0, h, ['rgba(7,11,30,0)', 'rgba(7,11,30,.92)'])
  g.fillRect(0, 0, w, h)
})

/** What was won lies before the fog from which it came. */
fixed('deck/vault_war', 620, 900, (g, w, h) => {
  paintSky(g, w, h, ['#0A0A26', '#1C1644', '#2A2260', '#1A1F5A'], 37)
  paintClouds(g, w, h, { y: 610, colors: ['#6470CC', '#2F3C92', '#18215E'], size: 0.7, seed: 51 })
  paintClouds(g, w, h, { y: 720, colors: ['#3E4AA4', '#1E2870', '#0E153E'], size: 0.95, seed: 52 })
  g.fillStyle = across(g, 0, 0, 60, 0, ['rgba(3,5,16,.75)', 'rgba(3,5,16,0)'])
  g.fillRect(0, 0, 60, h)
  g.fillStyle = outline.panel
  g.fillRect(0, 0, 7, h)
  g.fillStyle = across(g, 2, 0, 5, 0, [gold[0], gold[2], gold[3]])
  g.fillRect(2, 0, 3, h)
})
