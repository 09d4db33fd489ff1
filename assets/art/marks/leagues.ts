// The leagues of the ladder: a shield in laurels, richer with each, and the large one that moves.

import { paintRays } from '#assets/art/backgrounds/scenery'
import {
  alpha,
  around,
  at,
  bead,
  diamond,
  down,
  fill,
  inside,
  mirrored,
  mix,
  type Pen,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { goldText } from '#assets/art/core/palette'
import { paintFeather, paintLaurel } from '#assets/art/kit/emblems'
import { fixed } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'
import { pictures, type Tone, tones, word } from './looks'

/**
 * Paints the leagues in two forms: a flat badge in one picture, and a large emblem whose wings and
 * shield are separate pictures so that they can move apart. Both take their sign and tone from
 * leagues, where the index is the league's number. The ranks of the ladder are mapped to the same
 * table, so that a step's name has the colour of its league.
 */
const { gold, blue, green, purple, grey, bronze } = tones

/** By number; nobody has a league before his first match. A number on the shield would be taken for the step. */
export const leagues: [sign: string, tone: Tone][] = [
  ['—', grey],
  ['入', bronze],
  ['初', grey],
  ['中', green],
  ['高', blue],
  ['师', purple],
  ['巅', gold],
]

/**
 * Draws in units of 160 and scales to the wanted size, by 0.4 for the popup's 64. Ornament grows
 * with the league: laurels from 1, a glow from 4, a crown from 5. Numbers above 6 are painted as
 * 6.
 */
function paintLeague(g: Pen, size: number, league: number): void {
  const [sign, { light, main, dark, deep }] = leagues[Math.min(league, 6)]!
  g.scale(size / 160, size / 160)
  if (league >= 4) {
    g.fillStyle = around(g, 80, 80, 0, 80, [alpha(main, 0.6), alpha(main, 0)])
    g.fillRect(0, 0, 160, 160)
  }
  if (league > 0) glyph(g, 'laurels', 80, 78, 150, { fill: [light, main, dark], under: deep, underWidth: 18 })
  const shield = new Path2D('M80 26L122 40V82C122 110 102 126 80 136C58 126 38 110 38 82V40Z')
  fill(g, shield, down(g, 26, 136, [light, main, dark]))
  stroke(g, shield, deep, 6)
  stroke(g, shield, '#FFF3CF', 2)
  letter(g, sign, 80, 80, {
    size: 46,
    weight: 900,
    font: serif,
    align: 'center',
    color: '#FFFDF0',
    outline: deep,
    outlineWidth: 3,
    maxWidth: 66,
  })
  if (league >= 5) glyph(g, 'crown', 80, 20, 42, { fill: goldText, under: deep, underWidth: 40 })
}
family(/^(laddericon\/ladder|popup\/ladder\/ladder_s)_(\d+)$/, match => {
  const size = match[1]!.startsWith('popup') ? 64 : 160
  return { w: size, h: size, paint: g => paintLeague(g, size, Number(match[2])) }
})
// League 0 stands for having no rank: the bare shield with a dash, without laurels.
pictures({
  'base/userinfo/bg_zanwuduanwei': [160, 160, g => paintLeague(g, 160, 0)],
  'base/userinfo/bg_zanwupaiwei': [160, 160, g => paintLeague(g, 160, 0)],
})
/** The 21 steps by name: three in the first leagues, five later, none at the peak. */
const steps = ['入门', '初级', '中级', '高级', '大师'].flatMap((name, i) =>
  [1, 2, 3, 4, 5].slice(0, i < 3 ? 3 : 5).map(step => `${name}${step}`),
)
/**
 * Ranks 1 to 9 go three to a league, so 4 gives ceil(4 / 3) = 2. Ranks 10 to 14 are league 4, 15
 * to 19 are league 5, and higher ones are 6. These bounds must agree with the counts in steps.
 */
const leagueOf = (rank: number) => (rank > 19 ? 6 : rank > 14 ? 5 : rank > 9 ? 4 : Math.ceil(rank / 3))
for (let rank = 1; rank <= 21; rank++) {
  const tone = leagues[leagueOf(rank)]![1]
  // steps holds 3 × 3 + 2 × 5 = 19 names, so ranks 20 and 21 find none and take the name of the
  // peak.
  pictures({ [`popup/ladder/rank_${rank}`]: [140, 44, word(steps[rank - 1] ?? '巅峰', tone, 0.72)] })
}

/** Longer with every league; the feathers overlap from the lowest to the highest. */
function paintWing(g: Pen, league: number, { light, main, dark, deep }: Tone): void {
  // From 0.79 in league 1 to 1.14 in league 6.
  const span = 0.72 + league * 0.07
  const row = (count: number, length: number, width: number, from: number, to: number, colors: string[]) => {
    for (let i = 0; i < count; i++) {
      // Runs from 0 to 1 over the row; a row of a single feather would divide by zero.
      const share = i / (count - 1)
      // The first feather stands at the angle to and the last at from. Length grows on the way
      // from 56 % to the full value, so the last one drawn is the longest and lies on top.
      const angle = to + (from - to) * share
      paintFeather(g, angle, length * (0.56 + 0.44 * share ** 0.8) * span, width, colors, deep)
    }
  }
  // The longest row goes first, so that the shorter ones cover its roots. It has 8 feathers in
  // league 1 and 11 from league 4 on.
  row(7 + Math.min(league, 4), 268, 25, 0.5, 1.95, ['#FFFFFF', light, main, dark])
  row(7, 178, 23, 0.42, 1.8, [light, main, dark])
  row(6, 104, 20, 0.36, 1.7, ['#FFF3CF', '#FFD88C', '#B9762F'])
}

/**
 * Drawn around x 0, from y -122 to 128; the gradients, the bead at the tip and the crest below use
 * the same numbers.
 */
const shield = 'M0-122C30-104 62-98 94-100C100-20 84 62 0 128C-84 62-100-20-94-100C-62-98-30-104 0-122Z'

function paintShield(g: Pen, league: number): void {
  const [sign, { light, main, dark, deep }] = leagues[league]!
  const shape = new Path2D(shield)
  mirrored(g, () => paintLaurel(g))
  // Three strokes of 26, 19 and 5 lie on one line, and the fill then hides their inner halves.
  // Outside remain 13, 9.5 and 2.5: a metal border between two dark edges.
  withShadow(g, 'rgba(4,6,20,.75)', 22, 8, () => stroke(g, shape, '#2A1408', 26))
  stroke(g, shape, wire(g, -122, 128), 19)
  stroke(g, shape, '#5E3F22', 5)
  fill(g, shape, down(g, -120, 128, [main, mix(main, dark, 0.55), deep]))
  inside(g, shape, () => {
    paintRays(g, 0, -8, { from: 20, to: 190, count: 20, color: light, opacity: 0.4 })
    // Darkens the half right of the middle, which makes the shield look ridged.
    g.fillStyle = alpha(deep, 0.28)
    g.fillRect(0, -140, 120, 290)
    g.fillStyle = around(g, 0, -20, 0, 110, [alpha(light, 0.5), alpha(light, 0)])
    g.fillRect(-110, -130, 220, 260)
  })
  // The same outline at 87 % gives a thin line inside the border.
  at(g, 0, 0, 0.87, () => stroke(g, shape, '#FFE7B0', 2.4))
  letter(g, sign, 0, -6, {
    size: 112,
    weight: 900,
    font: serif,
    align: 'center',
    color: ['#FFFFFF', '#FFF0C4', '#F0B95C'],
    outline: deep,
    outlineWidth: 7,
    maxWidth: 138,
  })
  for (const [x, y] of [
    [-92, -98],
    [92, -98],
    [0, 128],
  ] as const)
    bead(g, x, y, 9)
  if (league >= 5) glyph(g, 'crown', 0, -146, 104, { fill: goldText, under: '#2A1408', underWidth: 30 })
  else {
    diamond(g, 0, -122, 19, '#2A1408')
    diamond(g, 0, -122, 15, wire(g, -15, 15))
    diamond(g, 0, -122, 9.5, main)
    diamond(g, -2, -124, 4, '#FFFFFF')
  }
}

/** What the emblem's rig moves: the wings open, then the shield falls before them. */
for (const [league, [, tone]] of leagues.entries()) {
  // League 0 has no moving emblem, so no wings or shield exist under its number.
  if (league === 0) continue
  fixed(`ladder/wings_${league}`, 680, 440, (g, w) => {
    g.translate(w / 2, 272)
    g.lineJoin = 'round'
    mirrored(g, () => at(g, 52, 34, 1, () => paintWing(g, league, tone)))
  })
  fixed(`ladder/shield_${league}`, 420, 420, (g, w, h) => {
    // The origin lies 16 below the middle to make room for the crown: its centre is at 226 - 146 =
    // 80, and half its size of 104 leaves 28 above it.
    g.translate(w / 2, h / 2 + 16)
    g.lineJoin = 'round'
    paintShield(g, league)
  })
}
