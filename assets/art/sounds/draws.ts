// What is heard while something is drawn: the sun opens, cards land, and one of the rarest is among them.
import { soundFamily } from '#engine'
import { random } from '../core/random'
import { play, rustle, sine, soften, triangle } from './synthesis'
import { tone } from './tones'

/** Adds itself to the samples at this rate. */
type Voice = (into: Float32Array, rate: number) => void

/**
 * The noise gets only the first 0.4 of the time, so the falling tone is left to ring out alone.
 */
const thud =
  (at: number, loud: number, seconds = 0.5): Voice =>
  (into, rate) => {
    play(into, rate, { at, seconds, pitch: 150, to: 38, loud, wave: sine, attack: 0.01 })
    rustle(into, rate, at, seconds * 0.4, loud * 0.9, 0.12)
  }

/** A card that is slapped on the table. */
const slap =
  (at: number): Voice =>
  (into, rate) => {
    rustle(into, rate, at, 0.06, 0.7, 0.7)
    play(into, rate, { at, seconds: 0.12, pitch: 210, to: 90, loud: 0.26 })
  }

/**
 * The upper tone lies slightly beside the octave, at 2.01 instead of 2, so the two rub against
 * each other; it also ends first, at 0.7 of 1.2 seconds.
 */
const bell =
  (at: number, step: number, loud: number): Voice =>
  (into, rate) => {
    play(into, rate, { at, seconds: 1.2, pitch: tone(step), loud, wave: triangle, attack: 0.004 })
    play(into, rate, { at, seconds: 0.7, pitch: tone(step) * 2.01, loud: loud * 0.5, attack: 0.004 })
  }

/** A hammer on the anvil: its tones do not fit each other. */
const anvil =
  (at: number, step: number, loud: number): Voice =>
  (into, rate) => {
    // Higher partials are weaker and die sooner: the three last about 0.8, 0.53 and 0.41 seconds.
    for (const [partial, share] of [
      [1, 1],
      [2.76, 0.6],
      [5.4, 0.35],
    ] as const)
      play(into, rate, {
        at,
        seconds: 0.8 / partial ** 0.4,
        pitch: tone(step) * partial,
        loud: loud * share,
        attack: 0.002,
      })
    rustle(into, rate, at, 0.05, loud * 2, 0.8)
  }

/**
 * Two short tones, the second 0.03 later and two steps higher, make one clink.
 */
const coin =
  (at: number, step: number, loud: number): Voice =>
  (into, rate) => {
    play(into, rate, { at, seconds: 0.35, pitch: tone(step + 10), loud: loud * 0.7, attack: 0.002 })
    play(into, rate, { at: at + 0.03, seconds: 0.3, pitch: tone(step + 12), loud: loud * 0.5, attack: 0.002 })
  }

/** Grows until it breaks off, as light does before it bursts. */
const swell =
  (at: number, seconds: number, loud: number): Voice =>
  (into, rate) => {
    // Made anew with a fixed seed on each call, so the wind is the same every time the sound is
    // rendered.
    const next = random(9)
    const first = Math.floor(at * rate)
    const count = Math.floor(seconds * rate)
    let [phase, wind] = [0, 0]
    for (let i = 0; i < count && first + i < into.length; i++) {
      const share = i / count
      // The pitch climbs from 110 to 330. Adding it up sample by sample keeps the wave unbroken
      // while it changes; computing the phase from time and current pitch would bend the climb.
      phase += (110 + 220 * share ** 2) / rate
      // Follows the noise lazily at first and closely at the end, so the wind grows from dull to
      // bright.
      wind += (next() * 2 - 1 - wind) * (0.05 + 0.5 * share)
      // Stays at 1 until the last twentieth, then drops straight to 0: the swell breaks off, but
      // without a click.
      const end = Math.min(1, (1 - share) * 20)
      into[first + i]! += (sine(phase) * 0.6 + sine(phase * 1.503) * 0.4 + wind) * loud * share ** 2 * end
    }
  }

const chord = (steps: readonly number[], loud: number): Voice[] =>
  steps.map(step => (into, rate) => {
    play(into, rate, { seconds: 2.2, pitch: tone(step), loud, wave: sine, attack: 0.08 })
  })

/** Each pool strikes its own note when a seal lights up. */
const strikes: Record<string, typeof bell> = { 3: anvil, 5: coin }

/**
 * Four strikes climb by two steps each while the swell grows beneath them. Pool 5 does it in half
 * the time: its strikes fall at 0.15, 0.23, 0.3 and 0.36, and its swell ends at 0.63 instead of
 * 1.26.
 */
function opening(pool: string): Voice[] {
  const strike = strikes[pool] ?? bell
  const haste = pool === '5' ? 0.5 : 1
  const notes = [0.3, 0.46, 0.6, 0.72].map((at, i) => strike(at * haste, 3 + i * 2, 0.2))
  return [
    (into, rate) => rustle(into, rate, 0.04, 0.42 * haste, 0.5, 0.25),
    ...notes,
    swell(0.3 * haste, 0.96 * haste, 0.55),
  ]
}

/**
 * Pool 5 ends in a shower of 14 coins, one every 0.06 seconds, on steps that a fixed seed picks;
 * every other pool gets a held chord with two late bells.
 */
function closing(pool: string): Voice[] {
  if (pool !== '5') return [...chord([0, 3, 5, 7], 0.12), bell(0.05, 12, 0.08), bell(0.16, 14, 0.06)]
  const next = random(4)
  return Array.from({ length: 14 }, (_, i) => coin(i * 0.06, Math.floor(next() * 5), 0.16))
}

const voices: Record<string, Voice[]> = {
  one: [thud(0, 0.5), slap(0.14)],
  ten: [thud(0, 0.6, 0.7), ...Array.from({ length: 10 }, (_, i) => slap(0.58 + i * 0.022))],
  rare: [thud(0, 0.7, 0.9), ...[5, 7, 9, 10, 12, 14].map((step, i) => bell(0.02 + i * 0.055, step, 0.16))],
}

soundFamily(/^base\/sound\/draw_(?:(start|end)(\d)|one|ten|rare)$/, ([name, step, pool = '']) => {
  // For one, ten and rare the pattern captures no step, so the end of the name is the key into
  // voices. A new word in the pattern needs an entry there, which the assertion takes for granted.
  const all =
    step === 'start' ? opening(pool) : step === 'end' ? closing(pool) : voices[name.slice('base/sound/draw_'.length)]!
  // Long enough for the longest voice, the chord of 2.2 seconds; a voice that rings further needs
  // more here.
  const seconds = 2.4
  return {
    seconds,
    samples: rate => {
      const samples = new Float32Array(Math.ceil(seconds * rate))
      for (const voice of all) voice(samples, rate)
      return soften(samples)
    },
  }
})
