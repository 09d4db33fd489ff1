import { random, seedOf } from '#assets/art/core/random'
import { barsOfPhrase } from '#assets/art/sounds/pieces'
import { ensemble, type Place, type Seat } from '#assets/art/sounds/players/ensemble'
import { halftones, tonicHertz } from '#assets/art/sounds/players/wave'
import { Room, temple } from '#assets/art/sounds/room'
import { readChords, readLine, readStrokes, type Written } from './notation'

/** What each place plays in four bars. */
export type Phrase = { chords: string; scale?: readonly number[] } & Partial<Record<Place, string>>

export interface Score {
  /** Halftones of its seven steps. */
  scale: readonly number[]
  /** Halftones from D to its keynote. */
  key?: number
  /** Brings it to the loudness of all others. */
  loud?: number
  phrases: Readonly<Record<string, Phrase>>
}

export interface Time {
  /** Seconds of a beat. */
  beat: number
  /** Beats of a bar. */
  bar: number
  bars?: number
}

/** Halftones above the keynote. */
export const height = (scale: readonly number[], step: number) =>
  scale[(((step - 1) % 7) + 7) % 7]! + 12 * Math.floor((step - 1) / 7)

export function notesOf(phrase: Phrase, place: Place, bar: number, bars = barsOfPhrase): Written[] {
  const { isDrum, floor = 1, rooted }: Seat = ensemble[place]
  const text = phrase[place]!
  if (isDrum) return readStrokes(text, bar, bars)
  return readLine(text, readChords(phrase.chords, bar), { bar, bars, floor, rooted })
}

/** Nobody plays like a clock, nor every note alike. */
const maxDelaySeconds = 0.007
const strengthSpread = 0.1

/** A phrase, which rings on for `rest` seconds: the left channel and then the right one. */
export function perform(score: Score, name: string, time: Time, rest: number, rate: number): Float32Array {
  const { beat, bar, bars = barsOfPhrase } = time
  const { key = 0, loud: all = 1 } = score
  const phrase = score.phrases[name]!
  const { chords: _, scale = score.scale, ...parts } = phrase
  const room = new Room(rate, bars * bar * beat + rest)
  for (const place of Object.keys(parts) as Place[]) {
    const { player, octave = 0, isDrum, loud, side, wide = 0, far }: Seat = ensemble[place]
    const chance = random(seedOf(name + place))
    for (const note of notesOf(phrase, place, bar, bars)) {
      const up = height(scale, note.step)
      const pitch = isDrum ? 1 : tonicHertz * halftones(up + key + 12 * octave)
      const strength =
        note.loud * (stress(note.at % bar) + (chance() - 0.5) * strengthSpread) * arch(note.at / (bars * bar))
      const tone = { pitch, seconds: note.beats * beat, loud: strength, from: note.slides ? -2 : undefined }
      const at = note.at * beat + chance() * maxDelaySeconds
      room.add(player(tone, rate, chance), at, loud * strength * all, side + wide * ((up - 7) / 24), far)
    }
  }
  return room.hear(temple)
}

/** A phrase breathes in and out. */
const arch = (share: number) => 0.9 + 0.16 * Math.sin(Math.PI * share)

const stress = (at: number) => (at < 0.01 ? 1 : at % 1 < 0.01 ? 0.92 : 0.82)
