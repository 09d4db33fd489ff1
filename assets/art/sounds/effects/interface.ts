// Lacquer under the finger, silk for what opens and closes, and a string or a bell that says what it was.
import { frame, lacquer } from '#assets/art/sounds/players/drums'
import { bell, bronze, glass } from '#assets/art/sounds/players/metal'
import { paper, silk } from '#assets/art/sounds/players/noise'
import { harp, lyre } from '#assets/art/sounds/players/plucked'
import { type Effect, type Stroke, tone } from './effect'

/** Coins that fall on coins. */
export const coins = (at: number, count: number, loud: number, chance: () => number): Stroke[] =>
  Array.from({ length: count }, (_, i) => [glass, at + i * 0.045 + chance() * 0.03, loud, 1500 + chance() * 900])

/**
 * Each tone is a little louder than the one before, but the last stays below `loud`: three steps
 * get 0.8, 0.867 and 0.933 of it. No steps give no strokes.
 */
const run = (steps: readonly number[], gap: number, loud: number, at = 0): Stroke[] =>
  steps.map((step, i) => [harp, at + i * gap, loud * (0.8 + (0.2 * i) / steps.length), tone(step), 0.4])

/**
 * The names must also stand in `effects` of heard.ts, which sets their seconds and takes. Where a
 * list is indexed by `take`, it needs as many entries as there are takes, because the `!` hides a
 * missing one from the type checker. `level` sets the final loudness of the whole mix, so the
 * numbers in the strokes mostly balance them against each other.
 */
export const interfaceEffects: Record<string, Effect> = {
  ui_click: {
    loud: -28,
    strokes: take => [
      [lacquer, 0, 0.8, [520, 560, 500, 540][take]],
      [harp, 0.006, 0.3, tone([10, 8, 12, 9][take]!), 0.1],
    ],
  },
  ui_open: {
    loud: -28,
    // Both takes rise by seven halftones: steps 5 to 8 are 12 to 19 above the tonic, steps 7 to 10
    // are 17 to 24.
    strokes: take => [
      [silk, 0, 0.35, 1500, 0.3, -14],
      [harp, 0.04, 0.5, tone([5, 7][take]!), 0.4],
      [harp, 0.11, 0.6, tone([8, 10][take]!), 0.5],
    ],
  },
  ui_close: {
    loud: -29,
    // The mirror of opening: the slide has the opposite sign, and both takes fall by seven
    // halftones.
    strokes: take => [
      [silk, 0, 0.35, 700, 0.26, 14],
      [harp, 0.02, 0.5, tone([8, 7][take]!), 0.2],
      [harp, 0.09, 0.5, tone([5, 4][take]!), 0.3],
    ],
  },
  ui_cancel: {
    loud: -28,
    strokes: () => [
      [lacquer, 0, 0.8, 380],
      [lyre, 0.01, 0.4, tone(4), 0.2],
      [lyre, 0.08, 0.4, tone(2), 0.2],
    ],
  },
  ui_task: { loud: -28, strokes: () => [[paper, 0, 0.5, 2100, 0.34, -9], ...run([5, 8, 10], 0.07, 0.5, 0.12)] },
  ui_mail: {
    loud: -28,
    strokes: () => [
      [paper, 0, 0.6, 2600, 0.16],
      [paper, 0.13, 0.4, 1900, 0.12],
      [bell, 0.16, 0.3, tone(10)],
      [bell, 0.25, 0.3, tone(13)],
    ],
  },
  ui_shop: {
    loud: -28,
    strokes: (_, chance) => [
      ...coins(0, 8, 0.5, chance),
      [harp, 0.05, 0.3, tone(5), 0.5],
      [harp, 0.12, 0.3, tone(8), 0.5],
    ],
  },
  ui_collect: {
    loud: -28,
    strokes: () => [[frame, 0, 0.25], [paper, 0.02, 0.5, 1500, 0.26, 7], ...run([3, 5, 8], 0.06, 0.5, 0.08)],
  },
  ui_reward: {
    loud: -24,
    // The run's last tone starts at 0.33 seconds; bronze, bell and coins follow at 0.38, 0.4 and
    // 0.42, so the climb is complete before they answer.
    strokes: (_, chance) => [
      [silk, 0, 0.3, 2400, 0.5, -20],
      ...run([5, 7, 8, 10, 12, 13, 15], 0.055, 0.5),
      [bell, 0.4, 0.4, tone(15)],
      [bell, 0.5, 0.3, tone(18)],
      [bronze, 0.38, 0.4, tone(5)],
      ...coins(0.42, 8, 0.1, chance),
    ],
  },
  ui_sendcard: {
    loud: -27,
    strokes: () => [0, 1, 2, 3, 4].map(i => [paper, i * 0.055, 0.5 + i * 0.05, 950 + i * 110, 0.09]),
  },
  ui_pick: {
    loud: -26,
    // The bell's steps lie five above the harp's, which is exactly one octave in every take.
    strokes: take => [
      [lacquer, 0, 0.9, 300],
      [frame, 0, 0.35],
      [harp, 0.01, 0.5, tone([5, 7, 8][take]!), 0.5],
      [bell, 0.03, 0.12, tone([10, 12, 13][take]!)],
    ],
  },
  ui_find: {
    loud: -25,
    strokes: () => [
      [frame, 0, 0.6],
      [silk, 0, 0.3, 1400, 0.6, -16],
      [bronze, 0.02, 0.5, tone(5)],
      [bronze, 0.2, 0.6, tone(8)],
      ...run([5, 8, 10, 13], 0.07, 0.35, 0.1),
    ],
  },
  refine_save: {
    loud: -25,
    strokes: (_, chance) => [
      [frame, 0, 0.5],
      [bronze, 0, 0.5, tone(8)],
      [bell, 0.02, 0.3, tone(13)],
      [bell, 0.16, 0.3, tone(15)],
      ...coins(0.2, 4, 0.1, chance),
    ],
  },
  ui_match: {
    loud: -26,
    strokes: take => [
      [frame, 0, 0.6],
      [bronze, 0, 0.5, tone([5, 3][take]!)],
      [harp, 0.05, 0.4, tone([10, 8][take]!), 0.5],
    ],
  },
}
