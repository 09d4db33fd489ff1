// What stands on the lobby's function buttons, by function id.

import { around, disc, fill, stroke, wire } from '#assets/art/core/brush'
import { glyph, interfaceGlyph } from '#assets/art/core/glyph'
import { outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'

/**
 * The keys are the numbers in the picture's path. A function without a row here still gets a
 * picture, with the star-swirl that the family below falls back on.
 */
const signs: Record<number, string> = {
  1: 'calendar',
  2: 'tied-scroll',
  3: 'megaphone',
  4: 'ticket',
  5: 'sun',
  6: 'compass',
  7: 'sun-priest',
  8: 'poker-hand',
  9: 'rule-book',
  10: 'greek-temple',
  11: 'laurel-crown',
  12: 'knapsack',
  13: 'crossed-swords',
  14: 'coliseum',
  15: 'drakkar',
  16: 'laurels-trophy',
  17: 'shop',
  18: 'present',
  19: 'anvil',
  20: 'seven-pointed-star',
  21: 'hourglass',
  22: 'price-tag',
  23: 'book-aura',
  24: 'chest',
  25: 'queen-crown',
  26: 'fist',
  27: 'trail',
  28: 'party-popper',
  20027: 'medal',
}
/** Functions that come and go; they stand on a round of their own. */
const passing = new Set([5, 18, 20, 21, 22, 24, 25, 27, 28, 20027])

// One pattern answers for every numbered button, so a new function needs no registration, only a
// row in signs if it should have its own sign. The padlock's path has no number at its end and is
// therefore registered by itself further down.
family(/^lobby\/ui\/(\d+)$/, match => {
  const id = Number(match[1])
  const sign = signs[id] ?? 'star-swirl'
  return {
    w: 64,
    h: 64,
    paint: (g, w) => {
      const middle = w / 2
      // Lasting functions show the bare sign at 86% of the width, about 55 of 64. The early return
      // keeps the round below for the passing ones.
      if (!passing.has(id)) {
        glyph(g, sign, middle, middle, w * 0.86, interfaceGlyph)
        return
      }
      // The radius is 32 - 3 = 29. The outline of width 4 reaches 2 further out, to 31, and so
      // stays within the picture.
      const shape = disc(middle, middle, middle - 3)
      fill(g, shape, around(g, middle, middle * 0.5, 0, middle * 1.6, ['#B26CF0', '#5A2CA0', '#1E1048']))
      stroke(g, shape, outline.panel, 4)
      stroke(g, shape, wire(g, 0, w), 2.6)
      // Smaller than a bare sign, about 36 of 64, so that it fits inside the rim of the round.
      glyph(g, sign, middle, middle, w * 0.56, { fill: ['#FFFDF0', '#FFD88C', '#F0A04C'] })
    },
  }
})

/** The padlock on a function that is not open yet. */
fixed('lobby/ui/bg_suozi', 30, 30, (g, w) => {
  glyph(g, 'padlock', w / 2, w / 2, w * 0.94, {
    fill: ['#F4F7FF', '#A9B6D6', '#5F6C92'],
    under: '#0A0D1E',
    underWidth: 40,
  })
})
