// Interface and battle sounds, voices and music, all made by rule: the same name always sounds the same.
import { soundFamily } from '#engine'
import { random, seedOf } from '../core/random'
import { type Note, play, rustle, sine, soften, triangle } from './synthesis'
import { tone } from './tones'

/**
 * Tones start `gap` apart but last `length`, so they overlap where `length` is greater. Three
 * tones with 0.05 and 0.28 take 2 * 0.05 + 0.28 = 0.38 seconds.
 */
function melody(steps: number[], gap: number, length: number, loud = 0.25): Note[] {
  return steps.map((step, i) => ({ at: i * gap, seconds: length, pitch: tone(step), loud, wave: triangle }))
}

/**
 * Keys must be in lower case, since names are lowered before they are looked up. Notes without
 * `at` start together and sound as layers.
 */
const signals: Record<string, Note[]> = {
  ui_click: [
    { seconds: 0.07, pitch: 1500, to: 900, loud: 0.22 },
    { seconds: 0.1, pitch: tone(7), loud: 0.12 },
  ],
  ui_open: melody([2, 4, 7], 0.05, 0.28, 0.16),
  ui_close: melody([6, 3], 0.05, 0.2, 0.14),
  ui_cancel: melody([4, 1], 0.06, 0.18, 0.16),
  ui_task: melody([2, 5, 7, 9], 0.07, 0.4, 0.2),
  ui_win: melody([0, 2, 4, 5, 7, 10], 0.13, 0.9),
  ui_lose: melody([5, 3, 2, 0], 0.2, 0.9),
  ui_mvp: melody([5, 7, 9, 12], 0.1, 0.8),
  ui_pick: [
    { seconds: 0.16, pitch: 190, to: 70, loud: 0.4 },
    { seconds: 0.06, pitch: 2200, to: 900, loud: 0.14 },
    { at: 0.03, seconds: 0.2, pitch: tone(7), loud: 0.1 },
  ],
  ui_find: melody([5, 10], 0.09, 0.5),
  ui_match: melody([0, 5], 0.1, 0.5),
}

soundFamily(/^base\/sound\/(.+)$/, match => {
  const name = match[1]!
  const notes = signals[name.toLowerCase()] ?? guess(name)
  // The latest end counts, not the sum: the notes of `ui_pick` end at 0.16, 0.06 and 0.23, so it
  // lasts 0.23 seconds.
  const seconds = Math.max(...notes.map(note => (note.at ?? 0) + note.seconds))
  return {
    seconds,
    samples: rate => {
      const samples = new Float32Array(Math.ceil(seconds * rate))
      for (const note of notes) play(samples, rate, note)
      // The noise is over after 70 percent of the length. It has to be added before `soften`,
      // which bends the finished sum into range.
      if (!name.startsWith('ui_')) rustle(samples, rate, 0, seconds * 0.7, 0.5, 0.2)
      return soften(samples)
    },
  }
})

/** A sound that nobody wrote gets a short phrase of its own. */
function guess(name: string): Note[] {
  // The order of these draws is part of the sound: first step, distance of two to four steps, then
  // length. Another draw in between would change what the same name gives.
  const next = random(seedOf(name))
  const first = Math.floor(next() * 6)
  return melody([first, first + 2 + Math.floor(next() * 3)], 0.06, 0.25 + next() * 0.2, 0.18)
}

/** Voices are silent until there are any, but they take their time. */
soundFamily(/^dub\//, match => ({
  seconds: 1.6 + (seedOf(match.input!) % 20) / 10,
  // One silent sample, whatever the rate. How long the voice takes is told by `seconds` alone.
  samples: () => new Float32Array(1),
}))

interface Mood {
  beat: number
  chords: number[]
  /** Share of beats with a note of the harp. */
  busy: number
  drum: boolean
}

const moods: Record<string, Mood> = {
  login: { beat: 0.6, chords: [0, 3, 1, 4], busy: 0.55, drum: false },
  lobby: { beat: 0.5, chords: [0, 2, 4, 1], busy: 0.6, drum: false },
  battle: { beat: 0.36, chords: [0, 1, 3, 1], busy: 0.75, drum: true },
  '1v1fight': { beat: 0.34, chords: [0, 4, 3, 2], busy: 0.8, drum: true },
  fight_force: { beat: 0.4, chords: [1, 0, 2, 4], busy: 0.7, drum: true },
}

/** A harp over held chords; 64 beats that lead into themselves. */
soundFamily(/^music\/(.+)$/, match => {
  const name = match[1]!
  // An unknown name borrows the mood of the lobby, but its harp still differs, because the seed
  // comes from the name.
  const { beat, chords, busy, drum } = moods[name] ?? moods.lobby!
  const beats = 64
  const seconds = beats * beat
  return {
    seconds,
    samples: rate => {
      const samples = new Float32Array(Math.ceil(seconds * rate))
      // Made anew for each call, so the tune starts over and does not depend on the rate.
      const next = random(seedOf(name))
      let step = 5
      for (let i = 0; i < beats; i++) {
        const at = i * beat
        const chord = chords[Math.floor(i / 8) % chords.length]!
        if (i % 8 === 0) {
          for (const part of [chord - 5, chord - 3, chord]) {
            // Nine beats for a chord that changes after eight let the old one fade under the slow
            // rise of the new. The last starts at beat 56 and would end at 65; `play` stops at the
            // end of the buffer. Chord 0 gives the steps -10, -8 and -5, which are -24, -19 and
            // -12 halftones from A.
            play(samples, rate, { at, seconds: beat * 9, pitch: tone(part - 5), loud: 0.1, attack: 0.25, wave: sine })
          }
        }
        if (next() < busy) {
          // The harp wanders at most two steps up or down from its last tone and is held between 2
          // and 12. A beat without a tone leaves `step` as it was.
          step = Math.max(2, Math.min(12, step + Math.floor(next() * 5) - 2))
          play(samples, rate, { at, seconds: beat * 3, pitch: tone(step), loud: 0.12, wave: triangle, attack: 0.01 })
        }
        // A stroke on every second beat, and a stronger one on each eighth, where the chord
        // changes.
        if (drum && i % 2 === 0)
          play(samples, rate, { at, seconds: 0.2, pitch: 110, to: 45, loud: i % 8 ? 0.18 : 0.32 })
      }
      return soften(samples)
    },
  }
})
