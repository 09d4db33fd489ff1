// Buttons and everything else that can be touched.

import {
  across,
  alpha,
  around,
  diamond,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  rounded,
  stroke,
  wire,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { good, label, outline } from '#assets/art/core/palette'
import { family } from '#engine/assets/pictures'
import { fixed, nineSlice } from './nineSlice'

/**
 * Colours of one button from light to dark: `top` also tints the inner line, and `lip` is the edge
 * that shows beneath the face.
 */
interface ButtonColors {
  top: string
  main: string
  low: string
  lip: string
}

/**
 * Each key becomes a path, `kit/button_` and the key, in the loop below, so renaming a key renames
 * its picture.
 */
export const buttonColors: Record<string, ButtonColors> = {
  primary: { top: '#FFF0B8', main: '#F4BC50', low: '#C57A22', lip: '#5A2C08' },
  second: { top: '#6E92EE', main: '#365BB8', low: '#1E3680', lip: '#0E1B4A' },
  danger: { top: '#FF9A80', main: '#CF3F49', low: '#831A34', lip: '#3E0A1C' },
  special: { top: '#D79BFF', main: '#8746DC', low: '#4C2096', lip: '#220C50' },
  off: { top: '#69748F', main: '#465069', low: '#333B52', lip: '#1C2234' },
}

/**
 * Paints from back to front: lip, face, gloss, inner line, wire. The wire comes last and follows
 * the outline of the lip, so it rims lip and face together.
 */
export function paintButton(g: Pen, w: number, h: number, { top, main, low, lip }: ButtonColors): void {
  // A fifth of the height, but 12 at most: 40 high gives 8, 60 and more give 12.
  const r = Math.min(12, h * 0.2)
  const base = plate(2, 2, w - 4, h - 4, r)
  fill(g, base, lip)
  stroke(g, base, lip, 3)
  const face = down(g, 2, h - 2, [
    [0, top],
    [0.12, mix(top, main, 0.6)],
    [0.5, main],
    [1, low],
  ])
  // The face ends at h - 5 and the base at h - 2, so 3 of the lip stay visible below it.
  fill(g, plate(2, 2, w - 4, h - 7, r), face)
  // The gloss is a plain rectangle over the upper half; the clip gives it the corners of the face.
  inside(g, plate(5, 5, w - 10, h - 12, r - 1), () => {
    g.fillStyle = down(g, 2, h * 0.5, ['rgba(255,255,255,.3)', 'rgba(255,255,255,.06)'])
    g.fillRect(0, 2, w, h * 0.46)
  })
  stroke(g, plate(5.5, 5.5, w - 11, h - 14, r - 1), alpha(top, 0.55))
  stroke(g, base, wire(g, 0, h), 1.8)
}

for (const [kind, colors] of Object.entries(buttonColors)) {
  nineSlice(`kit/button_${kind}`, 140, 60, 24, (g, w, h) => paintButton(g, w, h, colors))
}

nineSlice('kit/tab_on', 90, 54, 20, (g, w, h) => {
  const shape = plate(2, 2, w - 4, h - 4, 10)
  fill(g, shape, down(g, 0, h, ['#FFE9A8', '#E8AE4C', '#B87426']))
  stroke(g, shape, '#FFF3CF', 1.4)
  // At w - 4 it lies within the right 20 that are not stretched sideways, so a wider tab does not
  // widen it.
  diamond(g, w - 4, h / 2, 3, '#FFF3CF')
})
/** Behind the white text of a selected tab. */
nineSlice('kit/tab_selected', 90, 54, 20, (g, w, h) => {
  const shape = plate(2, 2, w - 4, h - 4, 10)
  fill(g, shape, across(g, 0, 0, w, 0, ['#B87426', '#8A5A2C', '#3A2A50']))
  stroke(g, shape, wire(g, 0, h), 2)
})
nineSlice('kit/tab_off', 90, 54, 20, (g, w, h) => {
  const shape = plate(2, 2, w - 4, h - 4, 10)
  fill(g, shape, down(g, 0, h, ['#253670', '#141F4A']))
  stroke(g, shape, alpha(label, 0.5), 1.3)
})

/**
 * Expects a square of `size`. For 56 the radius is 25, and the dark rim, 4 wide, reaches 27 from
 * the middle, 1 short of the edge. The narrower wire on top leaves a dark line on both of its
 * sides.
 */
function roundFace(g: Pen, size: number, colors: [string, string, string]): void {
  const middle = size / 2
  const r = middle - 3
  const shape = disc(middle, middle, r)
  fill(g, shape, around(g, middle, middle - r * 0.6, 0, r * 1.7, colors))
  stroke(g, shape, outline.panel, 4)
  stroke(g, shape, wire(g, 0, size), 2.4)
  stroke(g, disc(middle, middle, r - 5), alpha('#FFD88C', 0.28))
}

// Must stand before the family for `kit/round_` below: that pattern matches this path too, and the
// first match paints. Placed after it, the path would be taken for a glyph called 'close'.
fixed('kit/round_close', 52, 52, (g, w) => {
  roundFace(g, w, ['#FF9A80', '#B8324A', '#3E0A1C'])
  // The two bars form a plus, which the turn by 45 degrees makes a cross. The pen stays moved and
  // turned, so whatever is added after them would be, too.
  g.translate(w / 2, w / 2)
  g.rotate(Math.PI / 4)
  g.fillStyle = '#FFF3DC'
  g.fillRect(-11, -2.2, 22, 4.4)
  g.fillRect(-2.2, -11, 4.4, 22)
})
/** Any glyph on a round button. */
family(/^kit\/round_([a-z0-9-]+)$/, match => ({
  w: 56,
  h: 56,
  paint: (g, w) => {
    roundFace(g, w, ['#4563B8', '#1D2E6C', '#0D1638'])
    // The rest of the path names the glyph: `kit/round_check-mark` shows 'check-mark'. A name with
    // an underscore does not match.
    glyph(g, match[1]!, w / 2, w / 2, w * 0.56, {
      fill: ['#FFFBEA', '#FFD88C', '#D49A4A'],
      under: 'rgba(5,8,24,.55)',
      underWidth: 26,
    })
  },
}))

/** A glyph by itself: gold, or the quiet grey of a hint. */
family(/^kit\/(glyph|hint)_([a-z0-9-]+)$/, match => ({
  w: 48,
  h: 48,
  // The first group picks the colour, the second the glyph: `kit/hint_cancel` is 'cancel' in the
  // label colour.
  paint: (g, w) =>
    glyph(g, match[2]!, w / 2, w / 2, w * 0.92, {
      fill: match[1] === 'glyph' ? ['#FFFBEA', '#FFD88C', '#D49A4A'] : label,
    }),
}))

const bars: Record<string, string[]> = {
  good: ['#B8FFD8', '#2FC586', '#0C5E4C'],
  low: ['#FFB0A0', '#E8434F', '#7A1430'],
  gold: ['#FFF3CF', '#FFC046', '#C2701E'],
  blue: ['#BFE0FF', '#4B8FE8', '#1B3A86'],
}
// At 20 high the vertical inset is capped at 9, which leaves 2 rows to stretch.
nineSlice('kit/bar', 60, 20, 10, (g, w, h) => {
  const shape = rounded(1, 1, w - 2, h - 2, h / 2 - 1)
  fill(g, shape, '#060A1C')
  stroke(g, shape, alpha('#E0B062', 0.7), 1.4)
})
for (const [kind, colors] of Object.entries(bars)) {
  nineSlice(`kit/bar_${kind}`, 40, 16, 8, (g, w, h) => {
    // Filled, not clipped: a clip leaves jagged ends.
    fill(g, rounded(0.5, 0.5, w - 1, h - 1, h / 2), down(g, 0, h, colors))
    // A gloss whose radius is half its height, so its ends are round; on a bar 16 high it is about
    // 4.5 high.
    fill(g, rounded(3, 1.5, w - 6, h * 0.28, h * 0.14), 'rgba(255,255,255,.32)')
  })
}

fixed('kit/check', 28, 28, (g, w, h) => {
  const shape = plate(1.5, 1.5, w - 3, h - 3, 5)
  fill(g, shape, 'rgba(5,9,26,.75)')
  stroke(g, shape, alpha(label, 0.8), 1.5)
})
// Same size and outline as `kit/check`, so showing one in place of the other shifts nothing.
fixed('kit/check_mark', 28, 28, (g, w, h) => {
  const shape = plate(1.5, 1.5, w - 3, h - 3, 5)
  fill(g, shape, down(g, 0, h, ['#FFE9A8', '#D08A30']))
  stroke(g, shape, '#4A2206', 1.5)
  glyph(g, 'check-mark', w / 2, h / 2, w * 0.84, { fill: '#4A2206' })
})
// One painter under two paths. Neither may be registered elsewhere as well, since a second frame
// for a path throws.
for (const done of ['kit/done', 'adventure/wsqz/bg_wancheng']) {
  fixed(done, 64, 64, (g, w, h) => {
    glyph(g, 'check-mark', w / 2, h / 2, w * 0.86, { fill: good, under: '#04130C', underWidth: 40 })
  })
}

/** Beside a field: what was typed there will do, or not. */
fixed('login/loginUI/yes', 32, 32, (g, w) => glyph(g, 'check-mark', w / 2, w / 2, w * 0.9, { fill: good }))
fixed('login/loginUI/no', 32, 32, (g, w) => glyph(g, 'cancel', w / 2, w / 2, w * 0.8, { fill: '#FF6B6B' }))

for (const on of [true, false]) {
  fixed(`kit/switch_${on ? 'on' : 'off'}`, 76, 38, (g, w, h) => {
    const shape = rounded(2, 2, w - 4, h - 4, h / 2 - 2)
    fill(g, shape, down(g, 0, h, on ? ['#0F6A54', '#31C78A'] : ['#0A0F26', '#27335E']))
    stroke(g, shape, outline.tile, 4)
    stroke(g, shape, alpha('#FFD88C', on ? 0.9 : 0.45), 1.6)
    // The centre is 19 from its end, at 57 or at 19 of 76. With a radius of 14 the knob keeps 5
    // from the picture's edge in both states.
    const x = on ? w - 19 : 19
    const knob = disc(x, h / 2, 14)
    fill(
      g,
      knob,
      around(g, x - 4, h / 2 - 6, 1, 18, on ? ['#FFF7DC', '#F0B95C', '#9A5E26'] : ['#C3CEEA', '#69748F', '#333B52']),
    )
    stroke(g, knob, outline.tile, 1.5)
  })
}

fixed('kit/slider_knob', 36, 36, (g, w, h) => {
  diamond(g, w / 2, h / 2, 12, '#2A1810')
  g.translate(w / 2, h / 2)
  g.rotate(Math.PI / 4)
  // Made after the turn, so it follows the turned axes: -10, -10 is now the upper tip of the
  // square and 10, 10 the lower one. The light thus falls from straight above.
  g.fillStyle = across(g, -10, -10, 10, 10, ['#FFF7DC', '#F0B95C', '#9A5E26'])
  g.fillRect(-10, -10, 20, 20)
})

for (const focused of [true, false]) {
  // The paths are `kit/edit_on` and `kit/edit`. Both have the same outline and inset, so focus
  // changes the line and moves nothing.
  nineSlice(`kit/edit${focused ? '_on' : ''}`, 80, 48, 16, (g, w, h) => {
    const shape = plate(1, 1, w - 2, h - 2, 8)
    fill(g, shape, 'rgba(5,9,26,.72)')
    stroke(g, shape, focused ? '#FFD88C' : alpha(label, 0.5), focused ? 2 : 1.4)
  })
}
nineSlice('kit/drop', 80, 42, 16, (g, w, h) => {
  const shape = plate(1, 1, w - 2, h - 2, 7)
  fill(g, shape, down(g, 0, h, ['#1B2A60', '#0E1738']))
  stroke(g, shape, alpha(label, 0.55), 1.4)
})
fixed('kit/arrow_down', 16, 12, (g, w, h) => {
  fill(g, new Path2D(`M1 1H${w - 1}L${w / 2} ${h - 1}Z`), '#FFD88C')
})

/** A badge without a number, and the pill behind one. */
fixed('kit/dot', 20, 20, (g, w, h) => {
  const shape = disc(w / 2, h / 2, 8)
  fill(g, shape, down(g, 0, h, ['#FF8A8A', '#FF4068', '#C4163E']))
  stroke(g, shape, '#FFF3E6', 2)
})
// The kept 12 on the left and right hold the round ends; of the 30 only the 6 in the middle widen
// for a longer number.
nineSlice('kit/dot_pill', 30, 24, 12, (g, w, h) => {
  const shape = rounded(1.5, 1.5, w - 3, h - 3, h / 2 - 1.5)
  fill(g, shape, down(g, 0, h, ['#FF8A8A', '#FF4068', '#C4163E']))
  stroke(g, shape, '#FFF3E6', 2)
})
