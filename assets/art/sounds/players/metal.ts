// Bells and gongs: partials that do not fit each other, high ones short and low ones long.
import { type Player, smooth } from './wave'

/** Pitch, loudness and length of a partial, measured by the lowest. */
type Partial = readonly [ratio: number, loud: number, lasts: number]

interface Metal {
  seconds: number
  partials: readonly Partial[]
  /** Seconds until the higher partials have woken. */
  wakes?: number
  /** Share of the pitch by which each partial beats against its twin. */
  beats?: number
}

function metal({ seconds, partials, wakes = 0, beats = 0.0012 }: Metal): Player {
  return ({ pitch, loud = 0.7 }, rate, chance) => {
    const samples = new Float32Array(Math.ceil(seconds * rate))
    for (const [ratio, share, lasts] of partials) {
      const high = pitch * ratio
      if (high > rate * 0.42) continue
      const bright = share * (ratio > 1.5 ? 0.45 + loud * 0.8 : 1)
      const turn = (high * Math.PI * 2) / rate
      const twin = turn * (1 + beats * (0.6 + chance()))
      const [start, other] = [chance() * 6.3, chance() * 6.3]
      const end = Math.min(samples.length, Math.ceil(seconds * lasts * rate))
      const fade = 10 ** (-3 / end)
      let left = bright * 0.5
      const wake = wakes * (1 - 1 / ratio) * rate
      for (let i = 0; i < end; i++) {
        left *= fade
        const woken = wake > 0 ? smooth(i / wake) : 1
        samples[i]! += (Math.sin(i * turn + start) + Math.sin(i * twin + other) * 0.7) * left * woken
      }
    }
    for (let i = 0; i < samples.length; i++) samples[i]! *= smooth(i / rate / 0.0015)
    return samples
  }
}

export const bell = metal({
  seconds: 2.2,
  partials: [
    [1, 0.8, 1],
    [2.76, 0.28, 0.4],
    [5.4, 0.1, 0.16],
  ],
})

/** Bronze that has been cast, not hammered: the third sounds with it, softly. */
export const bronze = metal({
  seconds: 2.8,
  partials: [
    [0.5, 0.3, 1],
    [1, 0.7, 0.9],
    [1.5, 0.16, 0.5],
    [2, 0.34, 0.5],
    [3.01, 0.16, 0.3],
    [4.17, 0.1, 0.2],
    [5.43, 0.05, 0.12],
  ],
})

export const glass = metal({
  seconds: 0.9,
  partials: [
    [1, 0.6, 1],
    [2.32, 0.34, 0.5],
    [4.25, 0.18, 0.3],
  ],
  beats: 0.004,
})

export const gong = metal({
  seconds: 5,
  partials: [
    [1, 0.8, 1],
    [1.48, 0.4, 0.9],
    [2.02, 0.44, 0.85],
    [2.67, 0.26, 0.7],
    [3.31, 0.24, 0.6],
    [4.09, 0.2, 0.55],
    [5.13, 0.16, 0.46],
    [6.4, 0.13, 0.4],
    [7.9, 0.1, 0.34],
    [9.7, 0.07, 0.3],
  ],
  wakes: 0.5,
  beats: 0.006,
})
