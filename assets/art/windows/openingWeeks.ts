// The first four weeks: a ship with a sail for each of them, which the player loads with chests.
import { paintClouds, paintLand, paintRays, paintShade, paintStars, paintSun } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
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
import { glyph } from '#assets/art/core/glyph'
import { type ForceName, forces, outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'
import { forceTone, medal } from '#assets/art/marks/looks'

/** Where the sky ends. */
const horizonY = 500

/**
 * The outline is drawn round the zero point, 32 units to either side, then placed and scaled, so a
 * size of 0.7 gives a gull about 45 units wide.
 */
function paintGull(g: Pen, x: number, y: number, size: number): void {
  at(g, x, y, size, () => {
    const wings = new Path2D('M-32-8Q-16-24 0 0 16-24 32-8 14-14 0 8-14-14-32-8Z')
    fill(g, wings, '#FFFFFF')
    stroke(g, wings, '#1E5A94', 2)
  })
}

// Painted from back to front. The sea follows rays, sun, lands and clouds because it hides
// whatever of them reaches below the horizon at 500.
fixed('popup/bg_kaifu', 2000, 900, (g, w, h) => {
  g.fillStyle = down(g, 0, horizonY, ['#0E3A8C', '#2A86C8', '#8ADCE0', '#FFF3C8'])
  g.fillRect(0, 0, w, horizonY)
  paintStars(g, w, 200, 60, 5)
  paintRays(g, 1000, horizonY - 40, { from: 160, to: 1300, count: 44, color: '#FFF9DC', opacity: 0.26 })
  paintSun(g, 1000, horizonY - 60, 190, ['#FFFFF4', '#FFF0B4', '#FFC46A'])
  // Measured from a land's own foot, not from the top of the picture. Canvas gradients follow the
  // transform in force when they fill, so this one serves lands of different places and scales.
  const stone = down(g, -170, 0, ['#3A94B8', '#A8E0D8'])
  for (const [name, x, scale] of [
    ['temple', 236, 1.1],
    ['peaks', 420, 0.7],
    ['pagoda', 1560, 1.1],
    ['peaks', 1640, 0.8],
  ] as const)
    paintLand(g, name, x, horizonY + 4, scale, stone, alpha('#FFFBEA', 0.7))
  paintClouds(g, w, horizonY, {
    y: 420,
    colors: ['#FFFFFF', '#C4F0EC', '#8AD4DC'],
    size: 0.5,
    seed: 15,
    edge: '#FFF3D0',
  })
  g.fillStyle = down(g, horizonY, h, ['#5AD0C8', '#1C90AE', '#0E4C8A', '#0A2258'])
  g.fillRect(0, horizonY, w, h)
  // Only the lower half of this circle is filled, as the sun's light on the water. It reaches 520
  // down and the sea is 400 deep, so an opacity of about 0.19 is left at the bottom edge.
  g.fillStyle = around(g, 1000, horizonY, 20, 520, [alpha('#FFF6CC', 0.8), alpha('#FFF6CC', 0)])
  g.fillRect(0, horizonY, w, h)
  for (const [x, y, size] of [
    [268, 168, 1],
    [318, 140, 0.7],
    [1706, 196, 0.9],
    [1012, 150, 0.6],
  ] as const)
    paintGull(g, x, y, size)
  paintShade(g, w, 150, 0, 0.55)
})

/** A row of waves; the nearer ones are darker. */
function paintWaves(g: Pen, w: number, h: number, y: number, length: number, colors: string[]): void {
  // The line starts one wave to the left of the picture and ends beyond its right side, which
  // keeps its ends and the sides of the filled area out of sight.
  const path = new Path2D()
  path.moveTo(-length, y)
  for (let x = -length; x < w + length; x += length) {
    path.bezierCurveTo(
      x + length * 0.3,
      y + 4,
      x + length * 0.42,
      y - length * 0.2,
      x + length * 0.62,
      y - length * 0.16,
    )
    // The first control point lies back at 0.52, left of the crest at 0.62, so the line curls
    // under the crest before it runs out level where the next wave begins.
    path.bezierCurveTo(x + length * 0.52, y - length * 0.08, x + length * 0.7, y + 6, x + length, y)
  }
  // Copied before the area is closed; otherwise the light stroke would also run down the sides and
  // along the bottom.
  const crest = new Path2D(path)
  path.lineTo(w + length, h)
  path.lineTo(-length, h)
  path.closePath()
  fill(g, path, down(g, y - length * 0.2, h, colors))
  stroke(g, crest, '#F4FFF4', 3)
}
/** Before the ship; the tasks lie on them. */
fixed('kaifu/waves', 2000, 420, (g, w, h) => {
  paintWaves(g, w, h, 40, 150, ['#7AE4D4', '#2AA4B4', '#14689C'])
  paintWaves(g, w, h, 84, 210, ['#3CB8BC', '#14789E', '#0C3C78'])
  paintWaves(g, w, h, 138, 270, ['#1C86A8', '#0E4A86', '#081E50'])
})

/** The ship's side is high enough for the chests that hang there; stem and stern curl upwards. */
fixed('kaifu/ship', 1596, 420, (g, w) => {
  const deckY = 176
  // The left end has fixed places and the right end is counted from the width, so a wider picture
  // only lengthens the straight deck and keel. The heights are fixed and fit 420.
  const hull = new Path2D(
    `M58 34C96 40 96 92 128 132 152 162 196 ${deckY} 260 ${deckY}H${w - 260}` +
      `C${w - 190} ${deckY} ${w - 150} 160 ${w - 126} 128 ${w - 100} 92 ${w - 104} 44 ${w - 60} 30` +
      `C${w - 40} 110 ${w - 70} 230 ${w - 150} 330 ${w - 190} 372 ${w - 260} 400 ${w - 330} 412H330` +
      'C240 404 170 372 126 318 70 244 46 130 58 34Z',
  )
  g.lineJoin = 'round'
  withShadow(g, 'rgba(4,20,60,.6)', 18, 8, () => fill(g, hull, '#3A1408'))
  fill(g, hull, down(g, 60, 412, ['#E8743A', '#B83A34', '#6A1A38']))
  inside(g, hull, () => {
    for (let y = 30; y < 412; y += 34) {
      g.fillStyle = alpha('#2E0818', 0.3)
      g.fillRect(0, y, w, 2.5)
      g.fillStyle = alpha('#FFD8A0', 0.16)
      g.fillRect(0, y + 2.5, w, 2)
    }
    g.fillStyle = around(g, w / 2, 120, 100, 900, [alpha('#FFE2A0', 0.34), alpha('#2E0818', 0.3)])
    g.fillRect(0, 0, w, 420)
    // The rail along which the chests hang.
    g.fillStyle = down(g, deckY, deckY + 22, ['#FFF0B8', '#E8AE4C', '#9A5A22'])
    g.fillRect(0, deckY, w, 20)
    g.fillStyle = '#4A1A0C'
    g.fillRect(0, deckY + 20, w, 3)
  })
  stroke(g, hull, outline.panel, 9)
  stroke(g, hull, wire(g, 20, 412), 5)
  for (const x of [58, w - 60]) {
    fill(g, disc(x, 34, 25), around(g, x - 6, 26, 0, 30, ['#FFFDF0', '#FFD060', '#B86A1C']))
    stroke(g, disc(x, 34, 25), outline.panel, 4)
    glyph(g, 'sun', x, 34, 38, { fill: '#7A3410' })
  }
  for (let x = 280; x < w - 250; x += 60) bead(g, x, deckY + 10, 5)
})

/**
 * The order is the order of the weeks: the place in this list plus one becomes the number of a
 * sail and of a seal, so egypt belongs to sail_4 and day4.
 */
const realms: ForceName[] = ['greek', 'norse', 'china', 'egypt']
const [sailWidth, sailHeight] = [330, 290]

/** The sail of a week hangs from its yard; it glows while it is chosen. */
function paintSail(g: Pen, w: number, h: number, name: ForceName, isChosen: boolean): void {
  const { light, main, dark, deep, badge } = forces[name]
  const c = w / 2
  // The mast comes before the sail and is mostly covered by it; it shows again below the sail's
  // foot, which at the middle lies at 266 of 290.
  g.fillStyle = across(g, c - 8, 0, c + 8, 0, ['#F0B868', '#A8602C', '#5A2C18'])
  g.fillRect(c - 8, 12, 16, h)
  bead(g, c, 12, 9)
  const sail = new Path2D(
    `M40 36H${w - 40}C${w - 22} 100 ${w - 14} 160 ${w - 28} ${h - 44}Q${c} ${h - 4} 28 ${h - 44}C14 160 22 100 40 36Z`,
  )
  g.lineJoin = 'round'
  if (isChosen) withShadow(g, '#FFF0A0', 24, 0, () => stroke(g, sail, '#FFE9A8', 12))
  stroke(g, sail, outline.panel, 8)
  fill(g, sail, down(g, 30, h, isChosen ? [mix(main, light, 0.35), main, dark] : [main, dark, deep]))
  inside(g, sail, () => {
    // Seven strips of about 44 units, of which those numbered 0, 2, 4 and 6 are lit, so both edges
    // end on a light one.
    for (let i = 0; i < 7; i += 2) {
      const x = 10 + (i * (w - 20)) / 7
      g.fillStyle = alpha(light, isChosen ? 0.3 : 0.14)
      g.fillRect(x, 0, (w - 20) / 7, h)
    }
    g.fillStyle = across(g, 20, 0, w - 20, 0, [alpha(deep, 0.5), alpha(light, 0.22), alpha(deep, 0.5)])
    g.fillRect(0, 0, w, h)
  })
  stroke(g, sail, isChosen ? wire(g, 30, h) : alpha(light, 0.6), isChosen ? 5 : 2)
  glyph(g, badge, c, 122, 128, {
    fill: isChosen ? ['#FFFFFF', '#FFE9A8', '#F0B44C'] : [light, main],
    under: deep,
    underWidth: 26,
  })
  // The yard spans 22 to 42 and comes last, so it hides the sail's upper edge at 36.
  const yard = plate(14, 22, w - 28, 20, 6)
  fill(g, yard, down(g, 22, 42, ['#FFE2A0', '#C8823A', '#6A3418']))
  stroke(g, yard, outline.panel, 3)
}
realms.forEach((name, i) => {
  fixed(`kaifu/sail_${i + 1}`, sailWidth, sailHeight, (g, w, h) => paintSail(g, w, h, name, false))
  fixed(`kaifu/sail_${i + 1}_on`, sailWidth, sailHeight, (g, w, h) => paintSail(g, w, h, name, true))
})

/** The seal of a week. */
realms.forEach((name, i) => {
  fixed(`newbie/day${i + 1}`, 64, 64, medal(forces[name].badge, forceTone(name)))
})
