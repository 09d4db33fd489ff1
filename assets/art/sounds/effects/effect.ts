import { type Random, random, seedOf } from '#assets/art/core/random'
import { halftones, type Player, tonicHertz } from '#assets/art/sounds/players/wave'
import { chamber, Room } from '#assets/art/sounds/room'

/** Somebody plays a tone, some seconds after the start. */
export type Stroke = readonly [
  player: Player,
  at: number,
  loud: number,
  pitch?: number,
  seconds?: number,
  /** Halftones from which it slides. */
  from?: number,
]

export interface Effect {
  /** Decibels of its loudest moment. */
  loud: number
  /** Each take plays the same thing a little differently. */
  strokes: (take: number, chance: Random) => readonly Stroke[]
}

/** The five tones above D that suit every piece of music here; 5 is the next D. */
export const tone = (step: number) =>
  tonicHertz * halftones([0, 3, 5, 7, 10][((step % 5) + 5) % 5]! + 12 * Math.floor(step / 5))

export function play({ loud, strokes }: Effect, name: string, take: number, seconds: number, rate: number) {
  const chance = random(seedOf(name) + take)
  const room = new Room(rate, seconds)
  for (const [player, at, strength, pitch = 1, length = 0.2, from = 0] of strokes(take, chance)) {
    room.add(player({ pitch, seconds: length, loud: strength, from }, rate, chance), at, strength, 0, 0.16)
  }
  const both = room.hear(chamber)
  return level(both.slice(0, both.length / 2), loud, rate)
}

/** Seconds over which an ear judges how loud something is. */
const loudnessSeconds = 0.2
/** What hisses sounds louder than it is. */
const keen = { pitch: 3000, more: 0.8 }
/** Peaks are bent from here on, and never come higher than the second one. */
const [maxUnbent, maxPeak] = [0.45, 0.75]

/** Makes the loudest moment as loud as told. */
export function level(samples: Float32Array, decibels: number, rate: number): Float32Array {
  const length = Math.floor(loudnessSeconds * rate)
  const below = (pitch: number) => 1 - Math.exp((-Math.PI * 2 * pitch) / rate)
  const deep = below(160)
  const dull = below(keen.pitch)
  const powers = new Float32Array(samples.length)
  let [low, soft, sum, most] = [0, 0, 0, 0]
  for (let i = 0; i < samples.length; i++) {
    low += (samples[i]! - low) * deep
    soft += (samples[i]! - soft) * dull
    powers[i] = (samples[i]! - low + (samples[i]! - soft) * keen.more) ** 2
    sum += powers[i]! - (powers[i - length] ?? 0)
    most = Math.max(most, sum)
  }
  const gain = 10 ** (decibels / 20) / Math.sqrt(most / length + 1e-9)
  return samples.map(sample => bent(sample * gain))
}

/** A hard blow is pressed together instead of making all of it softer. */
function bent(sample: number): number {
  const over = Math.abs(sample) - maxUnbent
  return over > 0
    ? Math.sign(sample) * (maxUnbent + (maxPeak - maxUnbent) * Math.tanh(over / (maxPeak - maxUnbent)))
    : sample
}
