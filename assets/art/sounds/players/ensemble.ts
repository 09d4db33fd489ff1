// Who sits where: one orchestra for the whole game, so that all of its music comes from the same hall.
import { bass, choir, strings, strokes } from './bowed'
import { frame, rim, sistrum, tabor, taiko } from './drums'
import { bell, bronze, gong } from './metal'
import { harp, lute, lyre, zither } from './plucked'
import type { Player } from './wave'
import { aulos, bamboo, reed } from './wind'

export interface Seat {
  player: Player
  /** From the octave above the middle of the keyboard. */
  octave?: number
  /** The step from which chords are counted. */
  floor?: number
  /** Counts chords from their roots. */
  rooted?: boolean
  isDrum?: boolean
  loud: number
  /** -1 left to 1 right; high strings sit further to the right by `wide`. */
  side: number
  wide?: number
  far: number
}

export const ensemble = {
  harp: { player: harp, floor: -6, loud: 0.17, side: -0.35, wide: 0.5, far: 0.3 },
  lyre: { player: lyre, floor: -4, loud: 0.26, side: 0.3, wide: 0.3, far: 0.26 },
  zither: { player: zither, floor: -4, loud: 0.15, side: -0.25, wide: 0.5, far: 0.28 },
  lute: { player: lute, floor: -6, loud: 0.2, side: 0.25, far: 0.2 },
  aulos: { player: aulos, loud: 0.085, side: 0.12, far: 0.42 },
  bamboo: { player: bamboo, loud: 0.072, side: 0.14, far: 0.42 },
  reed: { player: reed, loud: 0.072, side: 0.14, far: 0.42 },
  choir: { player: choir, floor: -4, loud: 0.034, side: 0, wide: 0.9, far: 0.6 },
  strings: { player: strings, floor: -5, loud: 0.06, side: 0.05, wide: 0.9, far: 0.45 },
  /** Those of them who step forward. */
  voices: { player: choir, loud: 0.055, side: -0.1, far: 0.5 },
  fiddles: { player: strings, loud: 0.12, side: 0.1, far: 0.36 },
  strokes: { player: strokes, octave: -1, floor: -6, loud: 0.11, side: 0.2, wide: 0.4, far: 0.25 },
  bass: { player: bass, octave: -2, floor: 0, rooted: true, loud: 0.125, side: 0, far: 0.12 },
  frame: { player: frame, isDrum: true, loud: 0.42, side: -0.15, far: 0.22 },
  rim: { player: rim, isDrum: true, loud: 0.6, side: -0.2, far: 0.26 },
  tabor: { player: tabor, isDrum: true, loud: 0.55, side: 0.28, far: 0.24 },
  taiko: { player: taiko, isDrum: true, loud: 0.42, side: 0, far: 0.3 },
  sistrum: { player: sistrum, isDrum: true, loud: 0.16, side: 0.34, far: 0.2 },
  bells: { player: bell, loud: 0.11, side: 0.45, far: 0.5 },
  bronze: { player: bronze, loud: 0.16, side: -0.4, far: 0.45 },
  gong: { player: gong, octave: -2, loud: 0.2, side: -0.1, far: 0.4 },
} satisfies Record<string, Seat>

export type Place = keyof typeof ensemble
