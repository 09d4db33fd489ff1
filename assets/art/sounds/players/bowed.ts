// Strings that are bowed, and voices: many who hold one tone.
import { cycle, type Player, together } from './wave'

/** Harmonics up to where they would only hiss. */
function harmonics(pitch: number, share: (n: number, pitch: number) => number): number[] {
  const count = Math.max(1, Math.min(60, Math.floor(9000 / pitch)))
  return Array.from({ length: count }, (_, i) => share(i + 1, pitch * (i + 1)))
}

/** Pitches that a mouth lets through, and how well. */
const vowel = [
  [420, 180, 1],
  [900, 260, 0.5],
  [2700, 500, 0.3],
] as const

const mouth = (pitch: number) =>
  vowel.reduce((sum, [at, width, loud]) => sum + loud / (1 + ((pitch - at) / width) ** 2), 0.05)

function held(share: (n: number, pitch: number) => number, choir: Parameters<typeof together>[4]): Player {
  return (tone, rate, chance) => together(cycle(harmonics(tone.pitch, share)), tone, rate, chance, choir)
}

export const strings = held((n, pitch) => 0.5 / n / (1 + (pitch / 3200) ** 2), {
  count: 3,
  apart: 13,
  waver: 7,
  rise: 0.45,
  fall: 0.7,
  air: 0.12,
})

/** Short strokes that drive. */
export const strokes = held((n, pitch) => 0.5 / n ** 0.9 / (1 + (pitch / 3000) ** 2), {
  count: 2,
  apart: 9,
  waver: 0,
  rise: 0.03,
  fall: 0.16,
})

export const choir = held((n, pitch) => (1.1 * mouth(pitch)) / n ** 0.7, {
  count: 4,
  apart: 18,
  waver: 14,
  rise: 0.6,
  fall: 0.9,
  air: 0.16,
})

/** Its second and third harmonic carry it where small loudspeakers have no depth. */
export const bass = held((n, pitch) => (n < 4 ? 0.42 : 0.8 / n) / (1 + (pitch / 700) ** 2), {
  count: 2,
  apart: 6,
  waver: 4,
  rise: 0.14,
  fall: 0.35,
})
