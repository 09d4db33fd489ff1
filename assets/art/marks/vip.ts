// The levels of divine power: a small mark, and an emblem that gains a part every three levels.

import {
  alpha,
  around,
  disc,
  down,
  fill,
  inside,
  mirrored,
  type Pen,
  plate,
  stroke,
  wire,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { goldText, outline } from '#assets/art/core/palette'
import { seedOf } from '#assets/art/core/random'
import { paintFeather } from '#assets/art/kit/emblems'
import { nineSlice } from '#assets/art/kit/nineSlice'
import { qualityHue, relief } from '#assets/art/things/relief'
import { family } from '#engine/assets/pictures'
import { tones } from './looks'

const { grey, green, blue, purple, red, gold, bronze } = tones

/** From silver to the light of the gods. */
const stones = [grey, grey, bronze, bronze, green, green, blue, blue, purple, purple, red, gold, gold]
family(/^vip\/viplv2?\/V(\d+)$/, match => ({
  w: 72,
  h: 34,
  paint: (g, w, h) => {
    const level = Number(match[1])
    // `stones` has 13 entries, 0 to 12, and the pattern lets only digits through, so the clamped
    // index is always filled. Level 15 takes the gold of 12, while the text below still says V15.
    const { light, main, dark, deep } = stones[Math.min(level, 12)]!
    // The plate starts at 12 to leave room for the sign, which is 30 wide round x 15 and so
    // overlaps its left end. With w at 72 the plate ends at 69.
    const shape = plate(12, 5, w - 15, h - 10, 6)
    fill(g, shape, down(g, 5, h - 5, [main, dark]))
    stroke(g, shape, outline.tile, 4)
    stroke(g, shape, level >= 10 ? wire(g, 0, h) : light, 1.6)
    glyph(g, level >= 10 ? 'crown' : 'cut-diamond', 15, h / 2, 30, {
      fill: ['#FFFFFF', light],
      under: deep,
      underWidth: 44,
    })
    // Centred at 50 and at most 34 wide, the text stays between 33 and 67: clear of the sign on
    // the left and inside the plate on the right.
    letter(g, `V${level}`, w / 2 + 14, h / 2 + 1, {
      size: 22,
      weight: 900,
      font: serif,
      align: 'center',
      color: ['#FFFFFF', light],
      outline: deep,
      outlineWidth: 1.8,
      maxWidth: 34,
    })
  },
}))

/** Three rows, the long feathers behind. */
function wing(g: Pen): void {
  const rows = [
    { count: 9, from: 0.34, to: 2.1, length: 236, width: 26, shades: ['#FFFDF0', '#FFDC96', '#C98A3C'] },
    { count: 8, from: 0.42, to: 2, length: 164, width: 23, shades: ['#FFF3CF', '#F4BC50', '#9A5E26'] },
    { count: 6, from: 0.5, to: 1.9, length: 100, width: 20, shades: ['#FFFDF0', '#FFD88C', '#B0702E'] },
  ]
  for (const { count, from, to, length, width, shades } of rows) {
    // Counts down so that the feather with share 0, the longest of its row, is painted last and
    // lies over its neighbours.
    for (let i = count - 1; i >= 0; i--) {
      // Runs from 0 to 1 along the row, which needs a count of at least 2, since one feather would
      // divide zero by zero. In the first row share 0 gives angle 0.34, length 236 and a root at
      // (44, 0); share 1 gives angle 2.1, length 118 and a root at (54, 44).
      const share = i / (count - 1)
      g.save()
      g.translate(44 + share * 10, 0 + share * 44)
      paintFeather(g, from + (to - from) * share, length * (1 - share * 0.5), width, shades, '#2A1408')
      g.restore()
    }
  }
}

/** A crown of rays round everything. */
function spikes(g: Pen): void {
  g.save()
  // 28 steps of π/14 close the circle. The count has to stay even, or two rays of the same length
  // would meet where the last joins the first.
  for (let i = 0; i < 28; i++) {
    const ray = new Path2D(`M-13-90L0-${i % 2 ? 176 : 206}L13-90Z`)
    stroke(g, ray, '#2A1408', 5)
    fill(g, ray, down(g, -206, -90, i % 2 ? ['#FFD88C', '#9A5E26'] : ['#FFFDF0', '#F0B95C', '#A8662A']))
    g.rotate(Math.PI / 14)
  }
  g.restore()
}

family(/^vip\/emblem\/(\d+)$/, match => ({
  w: 520,
  h: 440,
  paint: (g, w) => {
    // Clamped at both ends, unlike the small mark: emblem 0 is painted as V1 and emblem 15 as V12,
    // number included.
    const level = Math.min(12, Math.max(1, Number(match[1])))
    const { light, main, dark, deep } = stones[level]!
    // From here on the origin is the middle of the shield, which is why the paths below have
    // negative coordinates.
    g.translate(w / 2, 232)
    // The parts change at 4, 7 and 10: wings replace the laurels, a crown replaces the stone at
    // the tip, then the rays join. Rays and wings come before the shield so that it covers their
    // roots.
    if (level >= 10) spikes(g)
    if (level >= 4) mirrored(g, () => wing(g))
    else glyph(g, 'laurels', 0, 16, 300, { fill: goldText, under: '#2A1408', underWidth: 16 })
    const shield = new Path2D('M0-108L84-78V6C84 62 44 96 0 118C-44 96-84 62-84 6V-78Z')
    // Both strokes come before the fill, which hides their inner halves. Outside the edge 9 of the
    // dark line remain, and the wire covers 6 of them, leaving a rim of 3.
    stroke(g, shield, '#1B0F0A', 18)
    stroke(g, shield, wire(g, -108, 118), 12)
    fill(g, shield, around(g, 0, -40, 0, 170, [light, main, dark, deep]))
    g.save()
    g.clip(shield)
    // Sixteen turns of π/8 make a whole one, so the gloss painted after the loop stands upright
    // again without a restore in between. The clip keeps the wedges, 200 long, within the shield.
    for (let i = 0; i < 16; i++) {
      g.rotate(Math.PI / 8)
      fill(g, new Path2D('M-9-200L0 0 9-200Z'), alpha(light, 0.22))
    }
    fill(g, new Path2D('M-84-78L0-108 84-78V-30Q0-6-84-30Z'), 'rgba(255,255,255,.16)')
    g.restore()
    stroke(g, new Path2D('M0-94L72-68V6C72 54 36 84 0 103C-36 84-72 54-72 6V-68Z'), alpha('#FFF3CF', 0.65), 1.6)
    letter(g, `V${level}`, 0, 8, {
      size: 92,
      weight: 900,
      font: serif,
      align: 'center',
      color: ['#FFFFFF', '#FFF3CF', '#FFD88C'],
      outline: deep,
      outlineWidth: 5,
      maxWidth: 136,
    })
    if (level >= 7) glyph(g, 'queen-crown', 0, -146, 112, { fill: goldText, under: '#2A1408', underWidth: 30 })
    else {
      const stone = disc(0, -108, 17)
      stroke(g, stone, '#1B0F0A', 9)
      stroke(g, stone, wire(g, -126, -90), 5)
      fill(g, stone, around(g, -4, -114, 0, 20, ['#FFFFFF', light, main]))
    }
  },
}))

/** What a level brings, as its sign. */
family(/^vip\/perk_([a-z0-9-]+)$/, ([, sign]) => ({
  w: 118,
  h: 118,
  // The sign's name comes straight from the path and also gives the seed, so the variation depends
  // on the name alone.
  paint: (g, w, h) =>
    inside(g, plate(4, 4, w - 8, h - 8, 10), () =>
      relief(g, w, h, sign!, qualityHue(4), seedOf(sign!), { size: 0.66 }),
    ),
}))

/** A hollow with the light of something to collect. */
nineSlice('vip/lit', 240, 200, 20, (g, w, h) => {
  const shape = plate(1.5, 1.5, w - 3, h - 3, 9)
  fill(g, shape, down(g, 0, h, ['rgba(150,96,34,.62)', 'rgba(64,44,62,.55)', 'rgba(16,22,58,.6)']))
  stroke(g, shape, alpha('#FFD88C', 0.8), 1.6)
})
