// A battle on a lacquered table: cards, bronze, fire, thunder, glass. What hits harder is deeper and lasts longer.

import type { Matter } from '#assets/art/sounds/heard'
import { choir } from '#assets/art/sounds/players/bowed'
import { frame, lacquer, taiko } from '#assets/art/sounds/players/drums'
import { bell, bronze, glass, gong } from '#assets/art/sounds/players/metal'
import { fire, paper, silk, splinters, thunder } from '#assets/art/sounds/players/noise'
import { harp, lyre } from '#assets/art/sounds/players/plucked'
import { type Effect, type Stroke, tone } from './effect'

/**
 * Squaring the chance crowds the splinters toward the start, so they thin out: a draw of 0.5 puts
 * one 0.125 after the given time, at 2600. Each one draws twice, first for its time and then for
 * its pitch.
 */
const shards = (at: number, count: number, chance: () => number): Stroke[] =>
  Array.from({ length: count }, () => [glass, at + chance() ** 2 * 0.5, 0.16, 1500 + chance() * 2200])

/** A blow is seen on its first frame: what is heard later belongs to nothing. */
const strikeSeconds = 0.015

/**
 * The take picks one of three variants and wraps round, so take 4 sounds like take 1. Weight
 * divides the pitches of silk and frame and stretches silk and splinters: at 1.2 the first silk
 * drops from 1500 to 1250. Only the silk starts at once; the hit follows on strikeSeconds.
 */
const cut = (take: number, weight: number): Stroke[] => [
  [silk, 0, 0.9, [1500, 1900, 1250][take % 3]! / weight, 0.13 * weight, -12],
  [frame, strikeSeconds, 1 * weight, [1, 1.12, 0.92][take % 3]! / weight],
  [splinters, strikeSeconds, 0.4, 1300, 0.2 * weight],
  [bronze, strikeSeconds, 0.22, [610, 550, 680][take % 3]],
]

/** Small loudspeakers have no depth: there, wood and bronze tell how heavy a blow is. */
const crash = (take: number): Stroke[] => [
  [lacquer, strikeSeconds, 1, [330, 360, 300][take % 3]],
  [splinters, strikeSeconds, 1.4, 950, 0.45],
  [bronze, strikeSeconds, 0.55, [392, 349, 440][take % 3]],
]

/**
 * Weight reaches the thunder alone: at 1.35 it sinks from 120 to about 89 and its 0.6 grows to
 * 0.81. The bells keep their tones, and the second follows the first by 0.025.
 */
const spell = (take: number, weight: number): Stroke[] => [
  [silk, 0, 0.5, 2200, 0.24, -24],
  [thunder, strikeSeconds, 0.8, 120 / weight, 0.6 * weight],
  [bell, strikeSeconds, 0.24, tone([10, 12, 8][take % 3]!)],
  [bell, 0.04, 0.2, tone([13, 14, 12][take % 3]!)],
]

/** Each card of a combo sounds higher than the one before. */
const combo = (step: number): Effect => ({
  loud: -27 + step,
  // Every step lifts bronze and bell by two tones together, so the space between them stays the
  // same: step 3 has tones 12 and 15. Only the fourth adds the drum.
  strokes: () => [
    [frame, 0, 0.3 + 0.15 * step, 1.2],
    [bronze, 0, 0.5, tone(6 + 2 * step)],
    [bell, 0.05, 0.4, tone(9 + 2 * step)],
    ...(step < 4 ? [] : ([[taiko, 0, 0.7, 1.3]] as const)),
  ],
})

/**
 * Loudness is balanced here by hand: what is heard often lies low, like the draw at -30, and what
 * ends a battle lies highest, with the triumph at -19. A nearer zero is louder.
 */
export const battleEffects: Record<string, Effect> = {
  ui_combo_1: combo(1),
  ui_combo_2: combo(2),
  ui_combo_3: combo(3),
  ui_combo_4: combo(4),
  /** It is heard for every card that anybody gets: soft, and without a hiss. */
  ui_draw: { loud: -30, strokes: take => [[paper, 0, 0.8, [1400, 1650, 1250, 1500][take], 0.12, -12]] },
  ui_play: { loud: -28, strokes: take => [[silk, 0, 0.8, [1300, 1500, 1150][take], 0.24, -12]] },
  ui_land: {
    loud: -25,
    // The take indexes these lists directly, without wrapping, so lists within one effect are kept
    // equally long. Take 2 gives lacquer at 215 and frame at 1, the deepest pair.
    strokes: take => [
      [lacquer, 0, 1, [230, 250, 215][take]],
      [paper, 0, 0.6, 1700, 0.07],
      [frame, 0, 0.5, [1.1, 1.2, 1][take]],
    ],
  },
  ui_discard: {
    loud: -28,
    strokes: take => [
      [paper, 0, 0.4, [760, 680][take], 0.16, 10],
      [lacquer, 0.06, 0.9, [250, 270][take]],
    ],
  },
  ui_equip: {
    loud: -25,
    // The silk leads in; both metals and the frame arrive around 0.05, and the lacquer closes at
    // 0.14 like a catch snapping shut.
    strokes: () => [
      [silk, 0, 0.3, 2800, 0.12, -10],
      [bronze, 0.05, 0.7, tone(8)],
      [bronze, 0.07, 0.4, tone(13)],
      [frame, 0.05, 0.6],
      [lacquer, 0.14, 0.5, 260],
    ],
  },
  ui_burn: { loud: -26, strokes: () => [[fire, 0, 1, 340, 1]] },
  ui_crack: {
    loud: -26,
    // Three cracks, each stronger and deeper than the last: the splinters go 0.7, 0.85, 1 and
    // 1500, 1300, 1100. Chance is drawn once for each, so the wood differs a little every time.
    strokes: (_, chance) =>
      [0, 0.3, 0.6].flatMap((at, i): Stroke[] => [
        [splinters, at, 0.7 + i * 0.15, 1500 - i * 200, 0.22],
        [lacquer, at, 0.9, 190 + chance() * 50],
      ]),
  },
  ui_shatter: {
    loud: -21,
    strokes: (_, chance) => [
      [taiko, 0, 0.7, 1.3],
      [splinters, 0, 1, 1500, 0.8],
      ...shards(0, 12, chance),
      [gong, 0.02, 0.3, 110],
    ],
  },
  ui_attack: { loud: -23, strokes: take => cut(take, 1) },
  ui_attack_big: {
    loud: -20,
    // Cut and crash get the same take, so their variants change together. The gong comes a little
    // after the hit, behind the wood and bronze.
    strokes: take => [...cut(take, 1.2), ...crash(take), [taiko, strikeSeconds, 0.5, 1.35], [gong, 0.04, 0.2, 130]],
  },
  ui_magicATK: { loud: -23, strokes: take => spell(take, 1) },
  ui_magicATK_big: {
    loud: -20,
    strokes: take => [...spell(take, 1.35), ...crash(take), [taiko, strikeSeconds, 0.5, 1.35], [gong, 0.05, 0.25, 98]],
  },
  /** Bronze on bronze: it rings, and nothing breaks. */
  ui_parry: {
    loud: -22,
    // The second bronze lies about 1.59 times above the first in every take. Change the two lists
    // together, or the takes will ring in different intervals.
    strokes: take => [
      [bronze, 0, 1, [740, 690, 800][take]],
      [bronze, 0.01, 0.7, [1180, 1100, 1270][take]],
      [frame, 0, 0.7, 1.2],
      [silk, 0.03, 0.5, 2600, 0.16, 14],
    ],
  },
  /** A power opens its eyes. */
  ui_awaken: {
    loud: -23,
    strokes: () => [
      [taiko, 0, 0.6, 1.2],
      [gong, 0, 0.2, 146],
      [choir, 0, 0.18, tone(5), 0.7],
      [choir, 0.06, 0.16, tone(10), 0.7],
      ...[8, 10, 13].map((step, i): Stroke => [bronze, i * 0.07, 0.4, tone(step)]),
    ],
  },
  ui_heal: {
    loud: -26,
    // The harp climbs in steps of 0.07 over the held choir, and the bell on tone 15 comes after
    // its last note, at 0.21, as the top of the climb.
    strokes: () => [
      [choir, 0, 0.12, tone(5), 0.5],
      [choir, 0.05, 0.12, tone(8), 0.5],
      ...[5, 8, 10, 13].map((step, i): Stroke => [harp, i * 0.07, 0.5, tone(step), 0.6]),
      [bell, 0.3, 0.16, tone(15)],
    ],
  },
  /** The word comes down on the third tenth of a second. */
  ui_triumph: {
    loud: -19,
    // Silk alone fills the time before the word lands. Drum, gong, bronze and the first choir all
    // sit on 0.3; if the word moves, they must move together, and the bells from 0.46 on with
    // them.
    strokes: () => [
      [silk, 0, 0.6, 900, 0.3, 14],
      [taiko, 0.3, 1, 1.2],
      [gong, 0.3, 0.4, 146],
      ...[5, 8, 10].map((step): Stroke => [bronze, 0.3, 0.4, tone(step)]),
      ...[10, 13, 15].map((step, i): Stroke => [bell, 0.46 + i * 0.1, 0.35, tone(step)]),
      [choir, 0.3, 0.16, tone(5), 0.9],
      [choir, 0.34, 0.14, tone(8), 0.9],
    ],
  },
  ui_downfall: {
    loud: -21,
    // The blow falls on 0.3 as in the triumph, but the tones that follow sink, 5, 3, 0, and lie
    // 0.18 apart instead of 0.1.
    strokes: () => [
      [silk, 0, 0.5, 700, 0.3, -10],
      [taiko, 0.3, 0.9, 1.6],
      [gong, 0.3, 0.5, 73],
      ...[5, 3, 0].map((step, i): Stroke => [lyre, 0.4 + i * 0.18, 0.6, tone(step), 0.9]),
    ],
  },
  ui_win_small: {
    loud: -24,
    strokes: () => [
      [frame, 0, 0.5],
      [bronze, 0, 0.5, tone(5)],
      [bronze, 0.12, 0.6, tone(8)],
      [bell, 0.24, 0.5, tone(10)],
    ],
  },
  ui_lose_small: {
    loud: -25,
    // The gaps widen, 0.16 and then 0.18, while the tones sink to 0; the frame falls with the last
    // one to close it.
    strokes: () => [
      [lyre, 0, 0.8, tone(3), 0.7],
      [lyre, 0.16, 0.8, tone(2), 0.7],
      [lyre, 0.34, 0.8, tone(0), 1],
      [frame, 0.34, 0.5],
    ],
  },
}

/** What is heard when a card acts, by what it is made of. */
const matters: Record<Matter, Effect['strokes']> = {
  thunder: () => [
    [thunder, 0, 1, 90, 1.4],
    [taiko, 0.02, 0.5, 1.3],
  ],
  fire: () => [
    [silk, 0, 0.5, 900, 0.3, -14],
    [fire, 0.1, 1, 300, 1.1],
    [taiko, 0.14, 0.4, 1.3],
  ],
  strings: () => [5, 7, 8, 10, 12].map((step, i): Stroke => [harp, i * 0.08, 0.5, tone(step), 0.7]),
  // The plain cut of ui_attack with one more bronze on a fixed tone, so a change to cut is heard
  // here as well.
  blade: take => [...cut(take, 1), [bronze, 0.02, 0.5, tone(8)]],
  shield: () => [
    [frame, 0, 0.8],
    [bronze, 0, 0.6, tone(0)],
    [bronze, 0.02, 0.7, tone(5)],
    [lacquer, 0, 0.5, 370],
  ],
  // The splinters of glass start at 0.05, after the drum and the first break, and there are half
  // as many as in ui_shatter.
  stone: (_, chance) => [[taiko, 0, 0.5, 1.3], [splinters, 0, 1, 1100, 0.7], ...shards(0.05, 6, chance)],
  wind: () => [
    [silk, 0, 0.9, 1500, 0.45, -14],
    [silk, 0.24, 0.6, 1100, 0.4, 12],
    [harp, 0.2, 0.3, tone(10), 0.5],
  ],
  // The take shifts both bells and the choir by the same number of tones, so the chord keeps its
  // shape: take 1 gives 6, 9 and 1. No list is read, so it works for any number of takes.
  magic: take => [
    [silk, 0, 0.4, 1700, 0.5, -16],
    [bell, 0.1, 0.4, tone(5 + take)],
    [bell, 0.2, 0.35, tone(8 + take)],
    [choir, 0, 0.12, tone(take), 0.6],
  ],
}

/**
 * All matters share one loudness, a little below a plain attack at -23; the record above must name
 * every matter, so this lookup finds strokes for each.
 */
export const cardEffect = (matter: Matter): Effect => ({ loud: -26, strokes: matters[matter] })
