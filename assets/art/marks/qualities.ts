// Frames and grounds that tell how rare a thing is, or of which force.

import { across, alpha, down, fill, mix, type Pen, plate, stroke } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { forceOrder, forces, outline, quality } from '#assets/art/core/palette'
import { qualityFrame } from '#assets/art/kit/frames'
import { nineSlice, sameAs } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'
import { pictures, rim, tones } from './looks'

// Registers the frames, tip heads and backgrounds that show quality or force. The loop paints
// qualities 1 to 5 in several sizes, and sameAs then gives some of them further paths, so that one
// drawing serves several windows. Colours come from quality by number or from forces by name, and
// grounds are filled before the frame or outline is stroked over their edge.
for (let n = 1; n <= 5; n++) {
  sameAs(`kit/quality_${n}`, [`base/item/quality_${n}`], 118)
  pictures({
    [`base/quality/card_quailty_${n}`]: [154, 210, (g, w, h) => qualityFrame(g, w, h, n, 11)],
    [`kit/hero_${n}`]: [191, 266, (g, w, h) => qualityFrame(g, w, h, n)],
    [`kit/skin_${n}`]: [162, 260, (g, w, h) => qualityFrame(g, w, h, n, 11)],
  })
  nineSlice(`popup/tips/tips_0${n}`, 240, 120, 18, (g, w, h) => paintGround(g, w, h, n))
}
/** Holds a hero's picture together below any frame. */
pictures({ 'battle/hero/border': [191, 266, (g, w, h) => stroke(g, plate(4, 4, w - 8, h - 8, 12), outline.tile, 7)] })
// Two-valued names borrow from the five qualities: hero_0 looks like quality 3 and hero_1 like
// quality 5. The tips below follow the same choice.
sameAs('kit/quality_1', ['base/item/quality_card_1'], 118)
sameAs('kit/quality_3', ['base/item/quailty_hero_0'], 118)
sameAs('kit/quality_5', ['base/item/quailty_hero_1'], 118)
sameAs('popup/tips/tips_01', ['popup/tips/tips_card_01'])
sameAs('popup/tips/tips_03', ['popup/tips/tips_hero_00'])
sameAs('popup/tips/tips_05', ['popup/tips/tips_hero_01'])
pictures({ 'base/item/selected': [130, 130, rim(tones.gold)] })

/** The head of a tip, in the colour of what it describes. */
function paintGround(g: Pen, w: number, h: number, n: number): void {
  const { main, dark } = quality(n)
  const shape = plate(2, 2, w - 4, h - 4, 10)
  // Runs from left to right, from the dark tone warmed by a quarter of the main one to a much
  // darker blue.
  fill(g, shape, across(g, 0, 0, w, 0, [mix(dark, main, 0.25), mix(dark, '#0A1030', 0.55)]))
  stroke(g, shape, outline.tile, 4)
  stroke(g, shape, main, 1.6)
}

family(/^(tips\/herotips\/hero_bg|battle\/ui\/force_bg)_(\d)$/, match => ({
  w: 420,
  h: 560,
  slice: [24, 24, 24, 24],
  paint: (g, w, h) => {
    // The digit is a place in forceOrder; one beyond its end gives the neutral force.
    const { light, main, dark, deep, badge } = forces[forceOrder[Number(match[2])] ?? 'neutral']
    const shape = plate(3, 3, w - 6, h - 6, 14)
    fill(g, shape, down(g, 0, h, [mix(dark, main, 0.2), dark, deep]))
    // Tips are stretched, and their middle with them.
    if (!match[1]!.startsWith('tips')) glyph(g, badge, w / 2, h * 0.36, w * 0.7, { fill: alpha(light, 0.08) })
    stroke(g, shape, outline.panel, 5)
    stroke(g, shape, mix(main, light, 0.4), 2)
  },
}))

family(/^hero_skinbook\/skinbg_(\d)$/, match => ({
  w: 220,
  h: 340,
  paint: (g, w, h) => {
    // Digits above 5 are painted as 5, while 0 passes through unchanged.
    const n = Math.min(5, Number(match[1]))
    fill(g, plate(4, 4, w - 8, h - 8, 12), down(g, 0, h, [quality(n).dark, '#0B1230']))
    qualityFrame(g, w, h, n)
  },
}))
