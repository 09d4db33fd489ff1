// The sun opens, and cards land; each pool of gods has a metal of its own.

import { choir } from '#assets/art/sounds/players/bowed'
import { frame, lacquer, taiko } from '#assets/art/sounds/players/drums'
import { bell, bronze, glass } from '#assets/art/sounds/players/metal'
import { fire, paper, silk } from '#assets/art/sounds/players/noise'
import { harp } from '#assets/art/sounds/players/plucked'
import { type Effect, type Stroke, tone } from './effect'
import { coins } from './interface'

const metals = { 3: bronze, 5: glass }

/** The seals light up one after another, and light grows until it bursts. */
export function opening(pool: number): Effect {
  // Pool 5 halves the start times, so the last seal lights at 0.36 instead of 0.72 seconds;
  // loudness is left alone.
  const haste = pool === 5 ? 0.5 : 1
  // The cast only quiets the type checker: a pool without an entry gives undefined here and falls
  // back to the bell.
  const metal = metals[pool as 3] ?? bell
  return {
    loud: -24,
    strokes: () => [
      [silk, 0.02 * haste, 0.4, 1500, 0.5 * haste, -12],
      ...[0.3, 0.46, 0.6, 0.72].flatMap((at, i): Stroke[] => [
        [metal, at * haste, 0.5, tone([5, 7, 8, 10][i]!) * (metal === glass ? 2 : 1)],
        [frame, at * haste, 0.3 + i * 0.1],
      ]),
      [choir, 0.2 * haste, 0.3, tone(0), 0.9 * haste],
      [choir, 0.3 * haste, 0.3, tone(3), 0.8 * haste],
      [fire, 0.3 * haste, 0.5, 500, 1 * haste],
    ],
  }
}

export function closing(pool: number): Effect {
  // The eighteenth coin starts between 0.765 and 0.795 seconds, depending on chance.
  if (pool === 5) return { loud: -25, strokes: (_, chance) => coins(0, 18, 0.3, chance) }
  return {
    loud: -25,
    // These steps hold only D and the tone seven halftones above it. The harp's last tone starts
    // at 0.29 and the bell repeats its pitch at 0.36.
    strokes: () => [
      ...[0, 3, 5, 8].map((step): Stroke => [choir, 0, 0.12, tone(step), 0.9]),
      ...[5, 8, 10, 13, 15].map((step, i): Stroke => [harp, 0.05 + i * 0.06, 0.4, tone(step), 0.8]),
      [bell, 0.36, 0.24, tone(15)],
    ],
  }
}

const slap = (at: number, loud: number): Stroke[] => [
  [lacquer, at, loud, 250],
  [paper, at, loud * 0.6, 1900, 0.06],
]

export const drawEffects: Record<string, Effect> = {
  draw_one: { loud: -22, strokes: () => [[taiko, 0, 0.5, 1.3], [frame, 0, 0.6, 2.4], ...slap(0.14, 0.9)] },
  draw_ten: {
    loud: -21,
    // Each card calls chance once, so its wood and paper stay together. The shift stays below 0.01
    // seconds, less than the 0.024 between cards, so they land in order.
    strokes: (_, chance) => [
      [taiko, 0, 0.6, 1.3],
      [frame, 0, 0.6, 2.4],
      ...Array.from({ length: 10 }, (_, i) => slap(0.56 + i * 0.024 + chance() * 0.01, 0.5)).flat(),
    ],
  },
}
