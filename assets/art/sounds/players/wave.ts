import type { Random } from '#assets/art/core/random'

export interface Tone {
  pitch: number
  seconds: number
  /** 0 to 1: who plays louder also plays brighter. */
  loud?: number
  /** Halftones from which it slides to its pitch. */
  from?: number
}

/** The samples of a tone by itself, which may ring on after its end. */
export type Player = (tone: Tone, rate: number, chance: Random) => Float32Array

/** The tone on which everything stands. */
export const tonicHertz = 293.66

const waveSamples = 2048

/** One period of a wave with these shares of harmonics. */
export function cycle(harmonics: readonly number[]): Float32Array {
  const wave = new Float32Array(waveSamples + 1)
  const sine = (i: number) => Math.sin((i * Math.PI * 2) / waveSamples)
  for (const [n, share] of harmonics.entries()) {
    if (share) for (let i = 0; i <= waveSamples; i++) wave[i]! += share * sine((i * (n + 1)) % waveSamples)
  }
  return wave
}

/** `phase` counts periods, from 0 on. */
export function read(wave: Float32Array, phase: number): number {
  const place = (phase - Math.floor(phase)) * waveSamples
  const i = place | 0
  return wave[i]! + (wave[i + 1]! - wave[i]!) * (place - i)
}

/** Rises from 0 to 1 without a corner. */
export const smooth = (share: number) => {
  const x = Math.max(0, Math.min(1, share))
  return x * x * (3 - 2 * x)
}

export const halftones = (count: number) => 2 ** (count / 12)

/** Lets through what lies around a pitch; the narrower, the longer it rings. */
export function band(pitch: number, width: number, rate: number): (x: number) => number {
  const turn = (Math.PI * 2 * pitch) / rate
  const spread = Math.sin(turn) * (width / pitch / 2)
  const [a, b, c] = [spread / (1 + spread), (2 * Math.cos(turn)) / (1 + spread), (1 - spread) / (1 + spread)]
  let [x1, x2, y1, y2] = [0, 0, 0, 0]
  return x => {
    const y = a * (x - x2) + b * y1 - c * y2
    x2 = x1
    x1 = x
    y2 = y1
    y1 = y
    return y
  }
}

interface Choir {
  /** How many play. */
  count: number
  /** Cents between the highest and the lowest of them. */
  apart: number
  /** Cents by which they waver. */
  waver: number
  rise: number
  fall: number
  /** Hair on strings, breath between lips. */
  air?: number
}

/** Several who play the same tone, never quite together. */
export function together(wave: Float32Array, tone: Tone, rate: number, chance: Random, choir: Choir): Float32Array {
  const { count, apart, waver, air = 0 } = choir
  const { pitch, seconds, from = 0 } = tone
  // Quick notes are also begun and left quickly.
  const rise = Math.min(choir.rise, 0.02 + seconds * 0.22)
  const fall = Math.min(choir.fall, 0.08 + seconds * 0.4)
  const samples = new Float32Array(Math.ceil((seconds + fall) * rate))
  for (let one = 0; one < count; one++) {
    const cents = count > 1 ? (one / (count - 1) - 0.5) * apart : 0
    const speed = 4.6 + chance()
    const start = chance()
    let phase = chance()
    let step = 0
    for (let i = 0; i < samples.length; i++) {
      if (i % 32 === 0) {
        const at = i / rate
        const wavering = Math.sin((at * speed + start) * Math.PI * 2) * waver * smooth(at * 1.6)
        step = (pitch * halftones((cents + wavering) / 100 + from * (1 - smooth(at / 0.12)))) / rate
      }
      phase += step
      samples[i]! += read(wave, phase)
    }
  }
  const hiss = band(6200, 5000, rate)
  for (let i = 0; i < samples.length; i++) {
    const at = i / rate
    if (air) samples[i]! += hiss(chance() * 2 - 1) * air
    samples[i]! *= (smooth(at / rise) * smooth((seconds + fall - at) / fall)) / Math.sqrt(count)
  }
  return samples
}
