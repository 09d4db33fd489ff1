// The large pictures that lead to the modes, the recruits and the shop.
import { paintRays } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  bead,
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
import { glyph } from '#assets/art/core/glyph'
import { forces, outline } from '#assets/art/core/palette'
import { paintUnarmed } from '#assets/art/figures/named'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'

/**
 * One colour in four steps, from the highlight down to the ground. The imported forces are passed
 * to entry in this same shape, so a field added here is also demanded of them.
 */
interface Hue {
  light: string
  main: string
  dark: string
  deep: string
}
const purple: Hue = { light: '#D9B8FF', main: '#7C4BD6', dark: '#35207E', deep: '#120A33' }
const amber: Hue = { light: '#FFE9A8', main: '#D9902F', dark: '#7A3E12', deep: '#2C1408' }

/** The light that everything in an entry comes from. */
interface Stage {
  x: number
  y: number
}

/**
 * Holds no under colour: the ladder and the adventure spread it and each add an under that suits
 * their own ground.
 */
const trophy = { fill: ['#FFFFFF', '#FFE2A6', '#C98A3C'], underWidth: 26 }

/**
 * Registers one picture under lobby/ and paints it in layers: shadowed ground, rays, glow, the
 * art, shades, then the frame. The art runs in the middle of this, so the shades that follow
 * darken its edges too and the rays stay behind it. centre is a share of the width, not a pixel.
 */
function entry(
  path: string,
  w: number,
  h: number,
  hue: Hue,
  centre: number,
  art: (g: Pen, stage: Stage) => void,
): void {
  fixed(`lobby/${path}`, w, h, g => {
    const shape = plate(5, 5, w - 10, h - 10, 14)
    // For the match entry this gives x = 492 * 0.7 = 344.4 and y = 196 * 0.48 = 94.08. Rays, glow
    // and art all take their place from this one point, so they move together when centre changes.
    const stage = { x: w * centre, y: h * 0.48 }
    withShadow(g, 'rgba(2,4,14,.7)', 6, 2, () => fill(g, shape, hue.deep))
    inside(g, shape, () => {
      g.fillStyle = across(g, 0, 0, w, h, [mix(hue.main, hue.dark, 0.3), hue.dark, hue.deep])
      g.fillRect(0, 0, w, h)
      paintRays(g, stage.x, stage.y, { from: 6, to: w * 0.9, count: 18, color: hue.light, opacity: 0.3 })
      g.fillStyle = around(g, stage.x, stage.y, 0, h * 0.95, [
        alpha(hue.light, 0.8),
        alpha(hue.main, 0.4),
        alpha(hue.main, 0),
      ])
      g.fillRect(0, 0, w, h)
      art(g, stage)
      // Art to the right of the middle leaves the left free, and a shade darkens that side. It
      // fades out at 62% of the width, about 305 of the match's 492. Recruit and shop stand at
      // 0.29 and go without it.
      if (centre > 0.5) {
        g.fillStyle = across(g, 0, 0, w * 0.62, 0, [alpha(hue.deep, 0.88), alpha(hue.deep, 0)])
        g.fillRect(0, 0, w, h)
      }
      g.fillStyle = down(g, h * 0.5, h, [alpha(hue.deep, 0), alpha(hue.deep, 0.85)])
      g.fillRect(0, 0, w, h)
    })
    // The frame is drawn after the clip has ended, as a clip to the same shape would cut away the
    // outer half of these strokes. The thin wire lies over the wide outline, which leaves a dark
    // line on both sides of it.
    stroke(g, shape, outline.tile, 6)
    stroke(g, shape, wire(g, 0, h), 3)
    stroke(g, plate(11, 11, w - 22, h - 22, 12), alpha('#FFE7B0', 0.4))
    for (const x of [9, w - 9]) for (const y of [9, h - 9]) bead(g, x, y, 4)
  })
}

entry('match', 492, 196, forces.greek, 0.7, (g, { x, y }) => {
  paintUnarmed(g, '阿努比斯', x + 78, y + 8, 0.9)
  paintUnarmed(g, '索尔', x - 66, y + 8, 0.9)
  glyph(g, 'crossed-swords', x + 6, y + 52, 78, {
    fill: ['#FFFFFF', '#FFE2A6', '#E09A4A'],
    under: '#1A0E2A',
    underWidth: 40,
  })
})
entry('ladder', 240, 160, purple, 0.62, (g, { x, y }) =>
  glyph(g, 'laurels-trophy', x, y - 6, 104, { ...trophy, under: '#2A1A5A' }),
)
entry('adventure', 240, 160, forces.norse, 0.62, (g, { x, y }) =>
  glyph(g, 'drakkar', x, y - 4, 110, { ...trophy, under: '#0C3A42' }),
)
entry('activity', 492, 104, forces.china, 0.76, (g, { x, y }) => {
  paintUnarmed(g, '哪吒', x, y + 12, 0.6)
  glyph(g, 'dragon-spiral', x - 110, y, 84, { fill: alpha('#FFE2A6', 0.55) })
})
// The later keys win over the spread, so recruit keeps the light and deep of purple and replaces
// only main and dark.
entry('recruit', 222, 98, { ...purple, main: '#8E4BE0', dark: '#3E1A86' }, 0.29, (g, { x, y }) =>
  glyph(g, 'sun-priest', x, y, 76, { fill: ['#FFFFFF', '#FFF0C8', '#F0B050'], under: '#3E1A86', underWidth: 30 }),
)
entry('shop', 222, 98, amber, 0.29, (g, { x, y }) =>
  glyph(g, 'shop', x, y, 76, { fill: ['#FFFFFF', '#FFF0C8', '#F0B050'], under: '#7A3E12', underWidth: 30 }),
)

/** The strip under the functions at the bottom. */
fixed('lobby/dock', 400, 96, (g, w, h) => {
  g.fillStyle = down(g, 0, h, ['rgba(20,31,78,.92)', 'rgba(7,11,28,.97)'])
  g.fillRect(0, 2, w, h)
  g.fillStyle = '#FFE7B0'
  g.fillRect(0, 0, w, 2)
  g.fillStyle = alpha('#FFD88C', 0.25)
  g.fillRect(0, 5, w, 1)
})

/** A small button under the modes. */
nineSlice('lobby/plate', 156, 58, 20, (g, w, h) => {
  const shape = plate(4, 4, w - 8, h - 8, 10)
  fill(g, shape, down(g, 0, h, ['#31489A', '#141F4E']))
  stroke(g, shape, outline.panel, 5)
  stroke(g, shape, wire(g, 0, h), 2.2)
})
