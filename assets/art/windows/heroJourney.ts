// Seven days on the road with one god, under the seven stars that show the way.

import {
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintShade,
  paintSky,
  paintStars,
} from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  disc,
  down,
  fill,
  mix,
  type Pen,
  plate,
  stroke,
  withShadow,
} from '#assets/art/core/brush'
import { clear, fadeBy, opaque } from '#assets/art/core/layers'
import { forces, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { headOf, paintFigure } from '#assets/art/figures/figure'
import { type Portrait, portrait } from '#assets/art/figures/portraits'
import { fixed, soft } from '#assets/art/kit/nineSlice'
import { paintScene } from '#assets/art/kit/openings'
import { pictures, tones, word } from '#assets/art/marks/looks'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'

// The second line of words replaces only light and main and keeps the other shades of gold.
pictures({
  'newbie/logo_herotravel': [420, 110, word('与神同行', tones.gold)],
  'journey/reward': [420, 40, word('七日圆满 · 永久相伴', { ...tones.gold, light: '#FFF3CF', main: '#FFE0A0' }, 0.7)],
})

/** Dust of stars from the lower left to the upper right. */
function paintMilkyWay(g: Pen, w: number, h: number): void {
  const next = random(77)
  // Three draws added together gather around 0 and seldom come near -1.5 or 1.5, which makes the
  // band dense in the middle and thin at its edges.
  const spread = () => next() + next() + next() - 1.5
  g.save()
  // Light is added up here, so patches of only 0.058 opacity grow into a glow where they overlap.
  // The restore at the end keeps this mode from reaching the stars and peaks painted next.
  g.globalCompositeOperation = 'lighter'
  for (let i = 0; i < 200; i++) {
    const t = next()
    // t runs along the band: in a picture 900 high its middle falls from 774 at the left edge to
    // 54 at the right.
    const [x, y, r] = [t * w, h * (0.86 - t * 0.8) + spread() * 120, 60 + next() * 120]
    const tint = ['#8A6AF0', '#D07AD8', '#4A8AF0', '#F0B0C8'][i % 4]!
    g.fillStyle = around(g, x, y, 0, r, [alpha(tint, 0.058), alpha(tint, 0)])
    g.fillRect(x - r, y - r, 2 * r, 2 * r)
  }
  for (let i = 0; i < 1500; i++) {
    const t = next()
    g.fillStyle = alpha('#F4F0FF', 0.2 + next() * 0.6)
    // The fourth power keeps most stars small: a draw of 0.5 gives about 0.96, and only draws
    // close to 1 come near 3.4.
    const size = 0.8 + next() ** 4 * 2.6
    g.fillRect(t * w, h * (0.86 - t * 0.8) + spread() * 150, size, size)
  }
  g.restore()
}

fixed('journey/sky', 2000, 900, (g, w, h) => {
  paintSky(g, w, h, ['#04061C', '#100E46', '#2C1A70', '#6A3C96'], 8)
  paintMilkyWay(g, w, h)
  paintStars(g, w, h * 0.8, 160, 21)
  const stone = down(g, -190, 0, ['#1A1450', '#3C2878'])
  for (const [x, scale] of [
    [-40, 1.5],
    [620, 1.1],
    [1020, 1.4],
    [1560, 1.6],
  ] as const)
    paintLand(g, 'peaks', x, 800, scale, stone, alpha('#D8C8FF', 0.5))
  paintClouds(g, w, h, { y: 770, colors: ['#8A6AC8', '#4A3090', '#1A1250'], size: 0.8, seed: 33, edge: '#E8D8FF' })
  paintShade(g, w, 150, 0, 0.6)
})

/** Before the traveller. */
fixed('journey/clouds', 1160, 420, (g, w, h) => {
  paintClouds(g, w, h, { y: 66, colors: ['#A884DC', '#54389C', '#1E1458'], size: 0.72, seed: 16, edge: '#F0E4FF' })
  paintClouds(g, w, h, { y: 150, colors: ['#5A3CA4', '#241866', '#0C0A30'], size: 0.9, seed: 4, edge: '#C8B4F0' })
  // The fade works on what is already painted, so it must follow both layers of cloud. It starts
  // at 66% of the width and is complete at the right edge.
  fadeBy(g, w, h, across(g, w * 0.66, 0, w, 0, [opaque, clear]))
})

/**
 * The moon, its rays and the figure share one centre and one scale, and the figure comes last to
 * stand before the light. The rays reach 1.4 times the radius, which callers must leave room for.
 */
function paintTraveller(g: Pen, x: number, y: number, scale: number, { hero, seed, style }: Portrait): void {
  const r = 124 * scale
  const { light, main } = forces[hero.force]
  paintRays(g, x, y, { from: r * 0.8, to: r * 1.4, count: 40, color: '#E4DCFF', opacity: 0.5 })
  // Painted for the halo; the next fill covers the disc itself.
  withShadow(g, '#D8CCFF', 60, 0, () => fill(g, disc(x, y, r), '#EDE8FF'))
  fill(g, disc(x, y, r), down(g, y - r, y + r, ['#FFFFFF', '#DCD6FF', mix(main, '#8A7AE0', 0.6)]))
  stroke(g, disc(x, y, r), '#FFF3CF', 4)
  stroke(g, disc(x, y, r - 13), alpha('#6A54B8', 0.4), 1.5)
  paintRings(g, x, y, r * 1.26, 0.5)
  g.fillStyle = around(g, x, y, r * 0.2, r, [alpha(light, 0.5), alpha(light, 0)])
  g.fillRect(x - r, y - r, 2 * r, 2 * r)
  paintFigure(g, x, y, scale, hero.force, seed, style)
}
/** Whoever was chosen, before the moon. */
family(/^newbie\/hero\/(\d+)$/, ([, id]) => ({
  w: 900,
  h: 860,
  // At scale 1.9 the moon's radius is about 236 and its rays reach 329.8, just inside the 330
  // above the centre.
  paint: (g, w) => paintTraveller(g, w / 2, 330, 1.9, portrait(thing('hero', Number(id)), Number(id))),
}))

/** Whoever can be chosen. */
family(/^newbie\/(\d\d?)$/, ([, id]) => ({
  w: 240,
  h: 470,
  paint: (g, w, h) => {
    const made = portrait(thing('hero', Number(id)), Number(id))
    const { main, dark, deep } = forces[made.hero.force]
    paintScene(g, w, h, down(g, 0, h, [deep, mix(dark, '#2C1A70', 0.4), main]), () => {
      paintStars(g, w, h, 60, Number(id))
      // Keeps the head within 170 above the centre at 205, so 35 stay free at the top. A head 200
      // high gives 0.85; one 150 high would give 1.13 and is held at 1.06.
      const scale = Math.min(1.06, 170 / headOf(made.hero.force, made.seed, made.style).top)
      // The portrait and its style are copied, so leaving out the weapon doesn't change the
      // original.
      paintTraveller(g, w / 2, 205, scale, { ...made, style: { ...made.style, weapon: undefined } })
      // Laid over the figure: the dark grows from 263 to 376 and stays that strong down to the
      // lower edge.
      g.fillStyle = down(g, h * 0.56, h * 0.8, [alpha(deep, 0), alpha(deep, 0.95)])
      g.fillRect(0, h * 0.56, w, h)
    })
  },
}))

/**
 * Sixteen corners, 22.5 degrees apart and starting at the top. Odd ones are the waist; of the even
 * ones, 0, 4, 8 and 12 are the long points up, right, down and left, and the rest are the short
 * diagonals.
 */
function starShape(long: number, short: number, waist: number): Path2D {
  const path = new Path2D()
  for (let i = 0; i < 16; i++) {
    const r = i % 2 ? waist : i % 4 ? short : long
    path.lineTo(Math.sin((i * Math.PI) / 8) * r, -Math.cos((i * Math.PI) / 8) * r)
  }
  path.closePath()
  return path
}

/** A day of the journey; those to come are faint. */
const stars = {
  btn_qh_b: { rays: ['#FFFFFF', '#FFE08A', '#E8963A'], face: ['#FFFDF0', '#FFE3A0', '#EE9E46'], glow: '#FFD870' },
  btn_qh_c: { rays: ['#8A8CD8', '#4A4AA0', '#2A2870'], face: ['#4A4AA8', '#28286E', '#14144A'], glow: '' },
} as const
// The glow is both a colour and a switch: it decides whether there is a halo and which colour the
// rim of the face has.
for (const [name, { rays, face, glow }] of Object.entries(stars)) {
  fixed(`popup/newBie/${name}`, 140, 140, (g, w) => {
    g.translate(w / 2, w / 2)
    g.lineJoin = 'round'
    const star = starShape(62, 44, 27)
    if (glow) withShadow(g, glow, 14, 0, () => fill(g, star, glow))
    // The outline comes before the fill, which covers its inner half and leaves 2.5 outside the
    // star.
    stroke(g, star, outline.tile, 5)
    fill(g, star, down(g, -60, 60, [...rays]))
    // A radius of 29 is a little more than the star's waist of 27, so the face hides the inner
    // corners.
    stroke(g, disc(0, 0, 29), outline.tile, 6)
    fill(g, disc(0, 0, 29), down(g, -29, 29, [...face]))
    stroke(g, disc(0, 0, 29), glow ? '#FFF8DC' : '#8A8CD8', 2.4)
  })
}
/** Round the day whose task is shown. */
fixed('journey/chosen', 260, 260, (g, w) => {
  const c = w / 2
  g.fillStyle = around(g, c, c, 10, c, [alpha('#FFF3C0', 0.95), alpha('#FFC860', 0.35), alpha('#FFC860', 0)])
  g.fillRect(0, 0, w, w)
  paintRays(g, c, c, { from: 40, to: c, count: 24, color: '#FFFBEA', opacity: 0.6 })
  // Both rings lie outside the star's longest points, which reach 62.
  stroke(g, disc(c, c, 76), '#FFF3CF', 3)
  stroke(g, disc(c, c, 83), alpha('#FFD88C', 0.7), 1.4)
})
/** From one star to the next. */
soft('journey/thread', 300, 16, (g, w, h) => {
  // The line is 3.2 high in a picture of 16, which leaves 6.4 above and below for its soft edge.
  withShadow(g, '#FFFFFF', 6, 0, () => fill(g, plate(2, h / 2 - 1.6, w - 4, 3.2, 1), '#FFFFFF'))
})
