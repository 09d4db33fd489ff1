// The mailbox: a letter that Hermes brings, envelopes, and the rows of the list.
import { paintClouds, paintRays, paintRings, paintSun } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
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
import { label, outline } from '#assets/art/core/palette'
import { Pose } from '#assets/art/figures/figure'
import { paintGod } from '#assets/art/figures/named'
import { paintRim } from '#assets/art/kit/frames'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'

/** Hermes brings it. The text stands on the quiet left. */
function paintLetter(g: Pen, w: number, h: number): void {
  const shape = plate(4, 4, w - 8, h - 8, 18)
  // The sun, the god and the clouds hang on this point. It stays 204 from the right edge and drops
  // with the height: 277 in the letter of 770, 385 in the one of 1070.
  const [x, y] = [w - 204, h * 0.36]
  fill(g, shape, across(g, 0, 0, w, 0, ['#141F4E', '#1D2E72', '#4B62C4']))
  inside(g, shape, () => {
    paintRays(g, x, y, { from: 60, to: w, count: 36, color: '#FFE2A6', opacity: 0.3 })
    paintSun(g, x, y - 6, 160, ['#FFFBEA', '#FFE3A0', '#F0A050'])
    paintRings(g, x, y - 6, 236, 0.5)
    paintGod(g, '赫尔墨斯', x, y, 1.52, { emblem: 'envelope', weapon: undefined, pose: Pose.blessing })
    // Placed from the god's point and not from the foot, so the clouds cover him at the same place
    // in both heights.
    paintClouds(g, w, h, { y: y + 278, colors: ['#9AA8F0', '#4258B8', '#1A2A6C'], size: 0.6, seed: 8 })
    const veil = '#0F1840'
    // Painted over the scene to quieten it under the text. It reaches 586 of the 916 pixels, stays
    // nearly opaque up to about 457, then fades out.
    g.fillStyle = across(g, 0, 0, w * 0.64, 0, [
      [0, alpha(veil, 0.97)],
      [0.78, alpha(veil, 0.92)],
      [1, alpha(veil, 0)],
    ])
    g.fillRect(0, 0, w * 0.64, h)
  })
  paintRim(g, w, h, 4)
}
fixed('mail/letter', 916, 770, paintLetter)
fixed('mail/letter_high', 916, 1070, paintLetter)

/** Lies over the letter's foot while there are attachments: they stand in a golden light. */
fixed('mail/tray', 902, 170, (g, w, h) => {
  // The upper corners lie above the picture and are cut away, so the top is straight and only the
  // lower corners are round.
  const shape = plate(-3, -30, w + 6, h + 33, 21)
  inside(g, shape, () => {
    g.fillStyle = down(g, 0, h, ['#1B2252', '#33264A', '#6A441E'])
    g.fillRect(0, 0, w, h)
    // The rays start from a point below the picture, at 255 of a height of 170, and so seem to
    // rise into it.
    paintRays(g, w * 0.5, h * 1.5, { from: 60, to: w * 0.7, count: 60, color: '#FFC65A', opacity: 0.42 })
    g.fillStyle = around(g, w * 0.5, h * 1.2, 0, w * 0.45, [alpha('#FFB43A', 0.6), alpha('#FFB43A', 0)])
    g.fillRect(0, 0, w, h)
    g.fillStyle = across(g, 0, 0, w, 0, [alpha('#FFD88C', 0.2), '#FFE7B0', alpha('#FFD88C', 0.2)])
    g.fillRect(0, 0, w, 2)
    // Its top edge lies outside the picture; only the sides and the foot show.
    stroke(g, plate(4, -30, w - 8, h + 26, 16), alpha('#FFD88C', 0.35))
  })
})

function paintSeal(g: Pen, x: number, y: number, r: number): void {
  const wax = new Path2D()
  // Steps of 10 degrees; the last returns to the first angle. The two waves move the edge by at
  // most 11% of r, and because they depend on i alone, the wax has the same outline each time.
  for (let i = 0; i <= 36; i++) {
    const angle = (i * Math.PI) / 18
    const edge = r * (1 + 0.06 * Math.sin(i * 2.3) + 0.05 * Math.cos(i * 1.1))
    wax.lineTo(x + Math.cos(angle) * edge, y + Math.sin(angle) * edge)
  }
  // The light spot sits up and to the left of the middle, which makes the wax look raised.
  fill(g, wax, around(g, x - r * 0.3, y - r * 0.4, 0, r * 1.5, ['#FF9A80', '#CF3F49', '#7A1430']))
  stroke(g, wax, '#3E0A1C', r * 0.12)
  stroke(g, disc(x, y, r * 0.72), alpha('#FFC8B8', 0.6), r * 0.08)
  glyph(g, 'sun', x, y, r * 1.2, { fill: ['#FFF3CF', '#FFC046'], under: '#7A1430', underWidth: 30 })
}

fixed('mail/sealed', 84, 68, (g, w, h) => {
  const paper = plate(5, 7, w - 10, h - 14, 5)
  withShadow(g, 'rgba(2,4,14,.7)', 5, 2, () => fill(g, paper, '#C9A66A'))
  fill(g, paper, down(g, 7, h, ['#FFFDF4', '#F5EBD3', '#D8BD8A']))
  // Drawn before the flap, whose sides run close to the inner ends at (36, 34), so the folds seem
  // to come out from under it.
  const folds = new Path2D(`M5 ${h - 8}L36 34M${w - 5} ${h - 8}L${w - 36} 34`)
  stroke(g, folds, '#B08C54', 1.6)
  const flap = new Path2D(`M8 8H${w - 8}L${w / 2} 40Z`)
  fill(g, flap, down(g, 8, 40, ['#FFF6DE', '#E8D0A0']))
  stroke(g, flap, '#B08C54', 1.6)
  stroke(g, paper, outline.tile, 4)
  stroke(g, paper, wire(g, 5, h), 2)
  // Last of all, since it must cover the flap's tip at 40.
  paintSeal(g, w / 2, 38, 13)
})
fixed('mail/opened', 84, 68, (g, w, h) => {
  const flap = new Path2D(`M7 28L${w / 2} 4L${w - 7} 28Z`)
  fill(g, flap, '#22336A')
  stroke(g, flap, outline.tile, 4)
  stroke(g, flap, label, 1.6)
  // The sheet stands between the raised flap and the pocket. It ends at 49 and the pocket dips to
  // 48 in the middle, so no gap shows between them.
  fill(g, plate(15, 15, w - 30, 34, 3), down(g, 15, 48, ['#AEBBDD', '#6A7AA8']))
  const pocket = new Path2D(`M7 28L${w / 2} 48L${w - 7} 28V${h - 6}H7Z`)
  fill(g, pocket, down(g, 28, h, ['#33488E', '#1B2A62']))
  stroke(g, pocket, outline.tile, 4)
  stroke(g, pocket, label, 1.6)
})

/** An unread mail, a read one, and the light over the one that is open. */
const rows = {
  'popup/mail/bg_diban_01': { colors: ['#3450B0', '#1A2966'], line: alpha('#9FB8FF', 0.7) },
  'popup/mail/bg_diban_02': { colors: ['rgba(27,40,92,.9)', 'rgba(15,23,56,.9)'], line: alpha(label, 0.35) },
}
for (const [path, { colors, line }] of Object.entries(rows)) {
  // Both rows share this painter and differ only in the two colours, which run from left to right,
  // and the line.
  nineSlice(path, 240, 96, 18, (g, w, h) => {
    const shape = plate(2, 2, w - 4, h - 4, 10)
    fill(g, shape, across(g, 0, 0, w, 0, colors))
    stroke(g, shape, line, 1.5)
  })
}
nineSlice('mail/selected', 240, 96, 24, (g, w, h) => {
  // The right edge is held 7 from the side, which leaves room for the diamond centred on it.
  const shape = plate(3, 3, w - 10, h - 6, 10)
  // Translucent, so the row below still shows through.
  fill(g, shape, across(g, 0, 0, w, 0, [alpha('#F4BC50', 0.6), alpha('#C57A22', 0.3), alpha('#F4BC50', 0.5)]))
  stroke(g, shape, outline.tile, 5)
  stroke(g, shape, '#FFE7B0', 2.6)
  diamond(g, w - 7, h / 2, 4.5, '#FFF3CF')
})
