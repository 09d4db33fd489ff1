// The night of the best: three plinths in the light of one sun, under a wreath.
import { paintClouds, paintNight, paintRays, paintRings, paintSky, paintSun } from '#assets/art/backgrounds/scenery'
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
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { paintWreath } from '#assets/art/kit/emblems'
import { fixed, nineSlice, sameAs } from '#assets/art/kit/nineSlice'
import { qualityHue, relief } from '#assets/art/things/relief'

/** The champion stands here. */
const championX = 690

/** Tabs and list lie in it. */
function paintDark(g: Pen): void {
  // The spans run outward from the champion at 690: 940 to 1120 on the right, then 430 to 250 on
  // the left, which is why the second pair descends. Moving championX moves both with it.
  paintNight(g, championX + 250, championX + 430, '#080A24', 0.84)
  paintNight(g, championX - 260, championX - 440, '#080A24', 0.6)
}

// Paint order is depth here: sky and glow, then rays and rings, then the sun with its wreath, then
// two cloud banks, the lower and darker one last. What shares the champion's light is placed by
// championX and y, so these must change together.
fixed('popup/bg_rank', 2000, 900, (g, w, h) => {
  const y = 300
  paintSky(g, w, h, ['#080A24', '#1C1A5A', '#4A3A9C', '#A06AB8'], 27)
  g.fillStyle = around(g, championX, y, 80, 720, [alpha('#FFD890', 0.7), alpha('#C07AB0', 0.28), alpha('#4A3A9C', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, championX, y, { from: 120, to: 1200, count: 40, color: '#FFE9B4', opacity: 0.3 })
  paintRings(g, championX, y, 380, 0.45)
  paintSun(g, championX, y, 176, ['#FFFBEA', '#FFE3A4', '#F0A860'])
  paintWreath(g, championX, y, 236)
  paintClouds(g, w, h, { y: 690, colors: ['#C49AD8', '#5A4AB4', '#241C64'], size: 0.9, seed: 9 })
  paintClouds(g, w, h, { y: 800, colors: ['#5A52B8', '#241E6C', '#0A0A2A'], size: 1.1, seed: 14 })
  // Laid over the finished scene, so the clouds darken too. The two cloud pictures below are also
  // 2000 wide and run the same function, so their dark falls at the same x as here.
  paintDark(g)
})

interface Metal {
  light: string
  main: string
  dark: string
  deep: string
}
/**
 * Order is rank: index 0 is the first place. The same index picks the plinth height and, plus one,
 * the numeral and the number in the picture names.
 */
const metals: Metal[] = [
  { light: '#FFF3CF', main: '#FFCE57', dark: '#A8662A', deep: '#4A2408' },
  { light: '#FFFFFF', main: '#B9C6E6', dark: '#5A6A9A', deep: '#1C2648' },
  { light: '#FFE0C0', main: '#E0905A', dark: '#8A4626', deep: '#3A180C' },
]

/**
 * The outline grows with the numeral: 78 gives about 4.3 and 34 gives about 1.9, so the plinth and
 * the small badge keep the same look.
 */
function paintNumeral(g: Pen, n: number, x: number, y: number, size: number, { light, main, dark, deep }: Metal): void {
  letter(g, String(n), x, y, {
    size,
    weight: 900,
    font: serif,
    align: 'center',
    color: ['#FFFFFF', light, main, dark],
    outline: deep,
    outlineWidth: size * 0.055,
  })
}

metals.forEach((metal, i) => {
  const { light, main, dark, deep } = metal
  /** The god stands behind it; name and stars are written below the number. */
  const height = [330, 300, 290][i]!
  // Index 0 is falsy, so the first plinth alone is 214 wide and the others 186. With the heights
  // above, the sizes are 214 by 330, 186 by 300 and 186 by 290.
  fixed(`rank/plinth_${i + 1}`, i ? 186 : 214, height, (g, w, h) => {
    const x = w / 2
    // The body starts at 30 and ends 60 below the picture, so its lower corners and bottom edge
    // are cut off and the plinth seems to go on downwards.
    const body = plate(16, 30, w - 32, h + 30, 10)
    withShadow(g, 'rgba(4,4,24,.7)', 20, 6, () => fill(g, body, '#0B1230'))
    fill(g, body, down(g, 30, h, ['#33489C', '#1A2660', '#0B1030']))
    inside(g, body, () => {
      g.fillStyle = around(g, x, 84, 0, w * 0.7, [alpha(main, 0.6), alpha(main, 0.14), alpha(main, 0)])
      g.fillRect(0, 0, w, h)
      paintRays(g, x, 84, { from: 30, to: 260, count: 26, color: light, opacity: 0.26 })
      g.fillStyle = across(g, 16, 0, w - 16, 0, [
        alpha('#050820', 0.6),
        alpha('#050820', 0),
        alpha('#050820', 0),
        alpha('#050820', 0.6),
      ])
      g.fillRect(0, 0, w, h)
    })
    stroke(g, body, outline.panel, 7)
    // Drawn over the 7 wide dark stroke on the same path, this 3.4 wide metal leaves 1.8 of dark
    // showing on either side. In the other order the dark would bury it.
    stroke(g, body, down(g, 30, h, [light, main, dark, main]), 3.4)
    stroke(g, plate(24, 38, w - 48, h + 30, 9), alpha(light, 0.35), 1.2)
    // The lower slab comes first, from 22 to 35, and hides the top edge of the body at 30. The
    // upper, wider one runs from 4 to 24 and overlaps it by 2, so no gap opens between them.
    for (const [inset, top, thick] of [
      [9, 22, 13],
      [2, 4, 20],
    ] as const) {
      const slab = plate(inset, top, w - 2 * inset, thick, 5)
      fill(g, slab, across(g, inset, 0, w - inset, 0, [dark, main, light, '#FFFFFF', light, main, dark]))
      stroke(g, slab, outline.panel, 3)
    }
    paintNumeral(g, i + 1, x, 86, 78, metal)
  })

  /** The place in a row. */
  fixed(`base/rank/rank_${i + 1}`, 72, 72, (g, w) => {
    const c = w / 2
    glyph(g, 'laurels', c, c + 1, 70, { fill: [light, main, dark], under: deep, underWidth: 26 })
    paintNumeral(g, i + 1, c, c - 2, 34, metal)
  })
  // The corners end 13 from the edge, 3 of inset and 10 of radius, and so stay within the margin
  // of 20 when the row is stretched.
  nineSlice(`base/rank/bg_db_0${i + 1}`, 240, 110, 20, (g, w, h) => {
    const shape = plate(3, 3, w - 6, h - 6, 10)
    fill(g, shape, across(g, 0, 0, w, 0, [alpha(main, 0.62), alpha(dark, 0.62), alpha('#141C4C', 0.9)]))
    g.fillStyle = down(g, 4, h * 0.5, [alpha('#FFFFFF', 0.2), alpha('#FFFFFF', 0)])
    inside(g, shape, () => g.fillRect(0, 0, w, h * 0.5))
    stroke(g, shape, outline.tile, 4)
    stroke(g, shape, down(g, 0, h, [light, main, dark]), 2)
    diamond(g, 4, h / 2, 4, light)
  })
})

// The first three prizes reuse the metal rows: 3 gives base/rank/bg_db_03. Places 4 and 5 share
// the plain row.
for (let n = 1; n <= 5; n++) {
  sameAs(n <= 3 ? `base/rank/bg_db_0${n}` : 'kit/row', [`popup/competition/bg_prize_${n}`])
}

/** Prizes that are sent by post. */
for (const prize of ['trophy', 'medal']) {
  fixed(`competition/prize/${prize}`, 120, 120, (g, w, h) => relief(g, w, h, prize, qualityHue(4), 1))
}

/** Hides where the gods end, and where the plinths begin. */
const banks: Record<string, [string, string, string]> = {
  behind: ['#E0B8E0', '#7A62C8', '#2E2478'],
  before: ['#8A70D0', '#33287E', '#0A0A2A'],
}
for (const [name, colors] of Object.entries(banks)) {
  fixed(`rank/clouds_${name}`, 2000, 460, (g, w, h) => {
    paintClouds(g, w, h, { y: 70, colors, size: name === 'behind' ? 0.62 : 0.8, seed: name === 'behind' ? 8 : 21 })
    // From here on paint lands just where clouds already are, so the night darkens them and leaves
    // the gaps transparent. It must follow the clouds; before them there would be nothing to paint
    // on.
    g.globalCompositeOperation = 'source-atop'
    paintDark(g)
  })
}

/** Falls through the light while the champions stand there. */
fixed('rank/glitter', 760, 620, (g, w, h) => {
  const next = random(61)
  for (let i = 0; i < 90; i++) {
    // The powers bend the even spread: a draw of 0.5 gives y of about 252 instead of 310, so
    // flecks gather near the top, and a radius of 2.65 between 1.4 and 6.4, so large ones are
    // rare.
    const [x, y, r] = [next() * w, next() ** 1.3 * h, 1.4 + next() ** 2 * 5]
    const color = ['#FFF3CF', '#FFD88C', '#FFCB5B', '#ECD6FF'][i % 4]!
    g.save()
    g.translate(x, y)
    g.rotate(next() * 3)
    // Squashes the fleck along its own axis, since the turn is set before the scale. The varied
    // flatness makes the flecks look as if they tumble.
    g.scale(1, 0.4 + next() * 0.6)
    withShadow(g, color, 6, 0, () => diamond(g, 0, 0, r * 0.7, alpha(color, 0.5 + next() * 0.5)))
    g.restore()
  }
})

/** Under the rewards, which lie on the left: the list on the right can still be read. */
fixed('rank/shade', 2000, 900, (g, w, h) => {
  // Pairs of place and colour: the shade is nearly even up to 960, thins out until 1320 and stays
  // at .3 from there to the right edge.
  g.fillStyle = across(g, 0, 0, w, 0, [
    [0, 'rgba(4,6,18,.8)'],
    [0.48, 'rgba(4,6,18,.72)'],
    [0.66, 'rgba(4,6,18,.3)'],
    [1, 'rgba(4,6,18,.3)'],
  ])
  g.fillRect(0, 0, w, h)
})
