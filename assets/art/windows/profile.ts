// The land of the god whom a player shows; his record lies in the night beside it.

import {
  homes,
  paintClouds,
  paintLand,
  paintNight,
  paintRays,
  paintRings,
  paintSky,
  paintSunDisc,
} from '#assets/art/backgrounds/scenery'
import { alpha, around, disc, down, inside, mix, type Pen, plate, stroke, wire } from '#assets/art/core/brush'
import { layer } from '#assets/art/core/layers'
import { type ForceName, forces, gold, outline } from '#assets/art/core/palette'
import { paintGod } from '#assets/art/figures/named'
import { fixed } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'

/** The god stands here; in an open land nothing lies beside him. */
const godX = 650
const openAxis = 820

/**
 * Land and clouds use the same range, 980 to 1170, so the darkness lines up where the two pictures
 * lie over each other.
 */
const paintDark = (g: Pen) => paintNight(g, godX + 330, godX + 520, '#0A0D22', 0.85)

// The pattern admits five names, and the cast to ForceName below rests on that. A new one also
// needs its entry in forces and homes.
family(/^profile\/(land|open)_(greek|norse|china|egypt|neutral)$/, match => ({
  w: 2000,
  h: 900,
  paint: (g, w, h) => {
    const isOpen = match[1] === 'open'
    const name = match[2] as ForceName
    const { light, main, dark, deep } = forces[name]
    const [x, y] = [isOpen ? openAxis : godX, 330]
    paintSky(g, w, h, [mix(deep, '#070B1A', 0.4), dark, mix(dark, main, 0.6), mix(main, light, 0.5)], 14)
    g.fillStyle = around(g, x, y, 100, 640, [alpha('#FFF0C4', 0.85), alpha(light, 0.3), alpha(main, 0)])
    g.fillRect(0, 0, w, h)
    paintRays(g, x, y, { from: 160, to: 1100, count: 36, color: '#FFF0C4', opacity: 0.28 })
    paintRings(g, x, y, 396, 0.5)
    paintSunDisc(g, x, y, 226, ['#FFFBEA', '#FFDF9C', '#E9A055'])
    const stone = down(g, -170, 0, [mix(dark, main, 0.25), mix(dark, main, 0.85)])
    // The places are counted from the axis, so the lands move along with the sun: the first stands
    // at 150 when the axis is 650, and at 320 in an open land.
    for (const [way, scale] of [
      [-500, 1.7],
      [250, 1.5],
      [-880, 1.3],
      [680, 1.9],
    ] as const)
      paintLand(g, homes[name], x + way, 690, scale, stone, alpha(gold[0], 0.6))
    paintClouds(g, w, h, { y: 680, colors: [mix(main, light, 0.6), main, dark], size: 0.9, seed: 15 })
    // Comes last so that it covers the clouds too.
    if (!isOpen) paintDark(g)
  },
}))

/** Before the god; haze lies in an open land. */
family(/^profile\/(clouds|haze)_(greek|norse|china|egypt|neutral)$/, match => ({
  w: 2000,
  h: 300,
  paint: (g, w, h) => {
    const { main, dark, deep } = forces[match[2] as ForceName]
    paintClouds(g, w, h, { y: 70, colors: [main, dark, deep], size: 0.9, seed: 16 })
    paintClouds(g, w, h, {
      y: 170,
      colors: [mix(main, dark, 0.6), mix(dark, deep, 0.5), mix(deep, '#070B1A', 0.5)],
      seed: 18,
    })
    if (match[1] === 'haze') return
    // Paints the night only where clouds already are. Without it the clear parts would turn dark
    // as well and shade the land behind a second time.
    g.globalCompositeOperation = 'source-atop'
    paintDark(g)
  },
}))

/** Whoever has not fought yet: the gods have left him the place in the sun. */
const waiting: [name: string, x: number, scale: number][] = [
  ['阿努比斯', -268, 0.56],
  ['索尔', -142, 0.62],
  ['雅典娜', 142, 0.62],
  ['孙悟空', 268, 0.56],
]
fixed('profile/dawn', 688, 240, (g, w, h) => {
  const shape = plate(4, 4, w - 8, h - 8, 16)
  const [x, y] = [w / 2, 122]
  inside(g, shape, () => {
    paintSky(g, w, h, ['#0B1238', '#2A2C7C', '#9A5AA8', '#FFB070'], 33)
    g.fillStyle = around(g, x, y, 20, 380, [alpha('#FFF0C4', 0.95), alpha('#FFB468', 0.5), alpha('#FFB468', 0)])
    g.fillRect(0, 0, w, h)
    paintRays(g, x, y, { from: 80, to: 460, count: 32, color: '#FFF0C4', opacity: 0.4 })
    paintSunDisc(g, x, y, 84, ['#FFFBEA', '#FFE3A0', '#F0A050'])
    for (const [name, away, scale] of waiting) {
      // Each figure gets a layer of its own, because source-in clears whatever lies outside the
      // fill and the figure: the god's outline stays and one colour replaces all of his.
      const shadow = (color: string) =>
        layer(g, w, h, pen => {
          paintGod(pen, name, x + away, 112, scale)
          pen.globalCompositeOperation = 'source-in'
          pen.fillStyle = color
          pen.fillRect(0, 0, w, h)
        })
      // The sun lights the edge that is turned to it.
      g.drawImage(shadow('#FFE2A6'), -Math.sign(away) * 2, -1, w, h)
      // Covers the bright copy except where that one is shifted, 2 units towards the middle and 1
      // up, which leaves a thin lit edge.
      g.drawImage(shadow('#1B1A52'), 0, 0, w, h)
    }
    paintClouds(g, w, h, { y: 178, colors: ['#E0A0B0', '#6A4EA4', '#1C2260'], size: 0.5, seed: 9 })
    g.fillStyle = down(g, h - 74, h - 34, [alpha('#0A0D2A', 0), alpha('#0A0D2A', 0.9)])
    g.fillRect(0, h - 74, w, 74)
  })
  stroke(g, shape, outline.panel, 5)
  stroke(g, shape, wire(g, 0, h), 2.4)
})

/** How much of his battles a player has won: a groove round a number. */
for (let share = 0; share <= 100; share += 5) {
  // The pictures are made in steps of 5 from wins_0 to wins_100, so a share has to be rounded to
  // such a step before it goes into the name.
  fixed(`profile/wins_${share}`, 84, 84, (g, w) => {
    const c = w / 2
    const ring = (from: number, to: number) => {
      const path = new Path2D()
      path.arc(c, c, 33, from, to)
      return path
    }
    // Angle zero points to the right; a quarter turn back starts the ring at the top.
    const start = -Math.PI / 2
    g.lineCap = 'round'
    stroke(g, disc(c, c, 33), '#0A0D1E', 11)
    stroke(g, disc(c, c, 33), '#2A3A7E', 7)
    // A share of 50 gives half a turn and 100 a full one; at 0 only the empty groove stays.
    if (share > 0)
      stroke(g, ring(start, start + (share / 50) * Math.PI), down(g, 0, w, ['#FFF3CF', '#FFC046', '#C2701E']), 7)
  })
}
