/*
 * Checks the scores as they are written and then as they sound. One table lays out each phrase of
 * the pieces and of the moments with its score and its time, and two tests walk that table without
 * making a sample. Another compares the written phrases with the forms that call for them. The
 * last two ask `madeSound` for samples and measure their power, their peak and their edges.
 */
import { expect, test } from 'vitest'
import { madeSound } from '#engine/assets/sounds'
import './index'
import { moments } from './effects/moments'
import { cardSounds, effects, momentTimes } from './heard'
import { type MusicName, pieces } from './pieces'
import { ensemble, type Place, type Seat } from './players/ensemble'
import { scores } from './scores/index'
import { height, notesOf, type Phrase, type Score, type Time } from './scores/perform'

const rate = 32_000

interface Part {
  name: string
  score: Score
  phrase: Phrase
  time: Time
}
const parts: Part[] = [
  ...Object.entries(scores).flatMap(([piece, score]) =>
    Object.entries(score.phrases).map(([letter, phrase]) => ({
      name: `${piece}.${letter}`,
      score,
      phrase,
      time: pieces[piece as MusicName],
    })),
  ),
  ...Object.entries(momentTimes).map(([name, time]) => ({
    name,
    score: moments,
    phrase: moments.phrases[name as keyof typeof momentTimes],
    time,
  })),
]
const placesOf = ({ chords: _, scale: __, ...lines }: Phrase) => Object.entries(lines) as [Place, string][]

test('every bar of a melody has its beats', () => {
  for (const { name, phrase, time } of parts) {
    for (const [place, line] of placesOf(phrase)) {
      if (!line.includes('|')) continue
      const bars = line.split('|').map(bar => {
        // Marks such as `mf` match nothing here, and a tone without a length counts one beat, so
        // `8 12 .:2` gives 1 + 1 + 2 = 4. The space after a tone is only looked at, not taken,
        // because the next match has to begin with it.
        const notes = [...bar.matchAll(/(?:^|\s)~?(?:-?\d+|\.)(?::([\d.]+))?(?=\s|$)/g)]
        return notes.reduce((sum, [, beats = '1']) => sum + Number(beats), 0)
      })
      expect(bars, `${name} ${place}`).toEqual(Array(time.bars ?? 4).fill(time.bar))
    }
  }
})

test('nothing rubs on the strong beats', () => {
  // Distances in halftones. Both orders of a pair are tried below, and the negative one matches
  // none of these.
  const harsh = [1, 6, 13]
  const found: string[] = []
  for (const { name, score, phrase, time } of parts) {
    if (score === scores.boss) continue // he may
    const heard = placesOf(phrase).flatMap(([place]) => {
      const { isDrum, octave = 0 }: Seat = ensemble[place]
      if (isDrum) return []
      // The key of the score is left out: it moves all places alike, so the distances between them
      // stay the same.
      return notesOf(phrase, place, time.bar, time.bars).map(note => ({
        ...note,
        pitch: height(phrase.scale ?? score.scale, note.step) + octave * 12,
      }))
    })
    for (let beat = 0; beat < time.bar * (time.bars ?? 4); beat += time.bar) {
      // A tone that ends exactly on the beat is gone, and one that starts there counts: two beats
      // from beat 2 are over at beat 4.
      const now = heard.filter(({ at, beats }) => at <= beat && at + beats > beat).map(({ pitch }) => pitch)
      if (now.some(low => now.some(high => harsh.includes(high - low)))) found.push(`${name} beat ${beat}: ${now}`)
    }
  }
  expect(found).toEqual([])
})

test('every phrase that was written is played', () => {
  for (const [name, { form }] of Object.entries(pieces)) {
    // A form may repeat a letter, so the set comes first. A phrase left out of the form fails just
    // like a letter without a phrase.
    expect([...new Set(form)].sort(), name).toEqual(Object.keys(scores[name as MusicName].phrases).sort())
  }
})

/** Decibels of all samples together. */
const power = (samples: Float32Array) =>
  10 * Math.log10(samples.reduce((sum, sample) => sum + sample ** 2, 0) / samples.length)

const peak = (samples: Float32Array) => samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)

test('all music is equally loud, and leaves room for the sounds', async () => {
  for (const [name, { form }] of Object.entries(pieces)) {
    const samples = await madeSound(`resruntime/music/${name}/${form[1]}`).samples(rate)
    expect(power(samples), name).toBeGreaterThan(-29)
    expect(power(samples), name).toBeLessThan(-22)
    expect(peak(samples), name).toBeLessThan(0.8)
  }
})

test('every sound can be heard, and begins and ends without a click', async () => {
  const names = [...Object.keys(effects), ...Object.keys(momentTimes), 'draw_start1', 'draw_end5', 'nobody_wrote_this']
  const paths = names.flatMap(name => madeSound(`base/sound/${name}`).takes ?? `base/sound/${name}`)
  for (const path of [...paths, ...cardSounds, 'dub/usecard_legend']) {
    const { samples, stereo } = madeSound(path)
    const both = await samples(rate)
    // The channels lie one after the other, so the first half is the whole left one.
    const left = stereo ? both.subarray(0, both.length / 2) : both
    expect(peak(left), path).toBeGreaterThan(0.05)
    expect(peak(left), path).toBeLessThan(0.9)
    expect(Math.abs(left[0]!), path).toBeLessThan(0.01)
    expect(Math.abs(left.at(-1)!), path).toBeLessThan(0.001)
  }
})
