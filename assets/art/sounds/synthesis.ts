import { type Random, random } from '../core/random'

export type Wave = (phase: number) => number

export const sine: Wave = phase => Math.sin(phase * Math.PI * 2)
export const triangle: Wave = phase => 1 - 4 * Math.abs(((phase + 0.25) % 1) - 0.5)

export interface Note {
  /** Seconds from the start of the sound. */
  at?: number
  seconds: number
  pitch: number
  /** Pitch at its end. */
  to?: number
  loud?: number
  wave?: Wave
  /** Share of the length in which it rises. */
  attack?: number
}

export function pitchOf(halftonesFromA: number): number {
  return 440 * 2 ** (halftonesFromA / 12)
}

export function play(into: Float32Array, rate: number, note: Note): void {
  const { at = 0, seconds, pitch, to = pitch, loud = 0.3, wave = sine, attack = 0.02 } = note
  const first = Math.floor(at * rate)
  const count = Math.floor(seconds * rate)
  let phase = 0
  for (let i = 0; i < count && first + i < into.length; i++) {
    const share = i / count
    phase += (pitch + (to - pitch) * share) / rate
    const rise = Math.min(1, share / attack)
    into[first + i]! += wave(phase) * loud * rise * (1 - share) ** 2
  }
}

/** A breath of noise: dull or bright, rising and falling. */
export function rustle(
  into: Float32Array,
  rate: number,
  at: number,
  seconds: number,
  loud: number,
  bright: number,
): void {
  const next: Random = random(Math.floor(seconds * 1000) + 3)
  const first = Math.floor(at * rate)
  const count = Math.floor(seconds * rate)
  let value = 0
  for (let i = 0; i < count && first + i < into.length; i++) {
    const share = i / count
    value += (next() * 2 - 1 - value) * bright
    into[first + i]! += value * loud * Math.sin(Math.PI * Math.sqrt(share))
  }
}

/** Keeps what many voices add up to within the speakers' range. */
export function soften(samples: Float32Array): Float32Array {
  for (let i = 0; i < samples.length; i++) samples[i] = Math.tanh(samples[i]!)
  return samples
}
