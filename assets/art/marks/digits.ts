// Numbers made of one picture for each character.

import { letter, serif } from '#assets/art/core/lettering'
import { family } from '#engine/assets/pictures'

/**
 * Colours run from the light top to the dark foot of a character, and the outline is darker than
 * all of them.
 */
interface Ink {
  colors: string[]
  outline: string
}

/**
 * The keys are the letters that the patterns below accept as [wgryb]. A new ink needs its letter
 * there as well, or no path will ever reach it.
 */
const inks: Record<string, Ink> = {
  w: { colors: ['#FFFFFF', '#E9F2FD', '#B9C6E6'], outline: '#070B1C' },
  g: { colors: ['#F4FFF0', '#71FFB4', '#1FA86A'], outline: '#04201A' },
  r: { colors: ['#FFF3CF', '#FF8A5A', '#E02A4A'], outline: '#2E0818' },
  y: { colors: ['#FFF7DC', '#FFD88C', '#E0A44C'], outline: '#2A1408' },
  b: { colors: ['#F4FAFF', '#8FC4FF', '#3A6AD8'], outline: '#0B1438' },
}
/** By the kind of damage: other, of the body, of magic, and what heals. */
const damage = [inks.y!, inks.r!, { colors: ['#FFF3FF', '#D79BFF', '#7A3AE0'], outline: '#1A0A40' }, inks.g!]

interface Row {
  /** Room for one digit, as number labels count it. */
  w: number
  size: number
  ink: Ink
}

/**
 * Registers a family in which each character is its own picture. The last group of the pattern
 * must be the character to draw; groups before it are for row, which picks size and ink. In
 * battle/ui/hurt_2_7 row sees the 2 and the picture shows 7. In battle/ui/hurt_7 the first group
 * is undefined, and the kind falls back to 1, red.
 */
function digits(paths: RegExp, row: (match: RegExpMatchArray) => Row): void {
  family(paths, match => {
    const { w, size, ink } = row(match)
    return {
      w,
      h: Math.ceil(size * 1.16),
      // The height is 1.16 times the size, rounded up, so 26 gives 31. The width is fixed by the
      // row, whatever the character, and maxWidth holds wide ones 1 short of each edge.
      paint: (g, width, height) =>
        letter(g, match.at(-1)!, width / 2, height * 0.52, {
          size,
          weight: 900,
          font: serif,
          align: 'center',
          color: ink.colors,
          outline: ink.outline,
          outlineWidth: Math.max(1.6, size * 0.07),
          maxWidth: width - 2,
        }),
    }
  })
}

/**
 * The brackets make this the capturing group that digits reads last, so it has to end each
 * pattern. It takes exactly one character, and the backslashes are doubled because this is a
 * string and not a regular expression.
 */
const sign = '([\\d+\\-.%])'
digits(new RegExp(`^battle/hero/([wgryb])_${sign}$`), match => ({ w: 19, size: 26, ink: inks[match[1]!]! }))
digits(new RegExp(`^base/card/attri_([wgryb])_${sign}$`), match => ({ w: 19, size: 25, ink: inks[match[1]!]! }))
digits(new RegExp(`^base/rank/${sign}$`), () => ({ w: 25, size: 34, ink: inks.y! }))
digits(new RegExp(`^battle/ui/([wgryb])_${sign}$`), match => ({ w: 45, size: 66, ink: inks[match[1]!]! }))
// These lie half over each other.
digits(new RegExp(`^battle/ui/hurt_(?:(\\d)_)?${sign}$`), match => ({
  w: 46,
  size: 46,
  ink: damage[Number(match[1] ?? 1)] ?? inks.r!,
}))
digits(new RegExp(`^popup/activity/tiggerGift/${sign}$`), () => ({ w: 60, size: 88, ink: inks.y! }))
digits(new RegExp(`^popup/match/${sign}$`), () => ({ w: 98, size: 128, ink: inks.y! }))
digits(new RegExp(`^popup/shop/${sign}$`), () => ({ w: 30, size: 44, ink: inks.y! }))
// The 0 belongs to the name and is not drawn: bg_sz_05 shows a 5.
digits(new RegExp(`^popup/activity/sevenDay/bg_sz_0${sign}$`), () => ({ w: 60, size: 76, ink: inks.y! }))
