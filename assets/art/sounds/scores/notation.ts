// How scores are written. A melody names steps of the scale: `5` lasts a beat, `5:2` two, `.` is a rest, `~5` slides up
// into its tone, and `|` divides bars. `(0 2 3 2)` divides each bar evenly among the tones of its chord, counted from
// below; several groups take turns. `=` holds the chord. Drums read `O..o`: strong and soft strokes in even parts of a
// bar. `pp` to `f` say how loud it goes on, and `<` lets it grow until the next mark.

export interface Written {
  /** Beats from the start of the phrase. */
  at: number
  beats: number
  /** 1 is the keynote. */
  step: number
  loud: number
  slides: boolean
}

export interface Chord {
  at: number
  beats: number
  root: number
  /** Steps above the root that belong to it. */
  tones: readonly number[]
}

/** Steps above the root; what is not named is a triad. */
const kinds: Record<string, readonly number[]> = {
  '': [0, 2, 4],
  2: [0, 1, 4],
  4: [0, 3, 4],
  5: [0, 4],
  7: [0, 2, 4, 6],
  9: [0, 1, 2, 4],
}

const marks: Record<string, number> = { pp: 0.4, p: 0.55, mp: 0.7, mf: 0.85, f: 1 }

const words = (text: string) => text.split(/[\s|]+/).filter(Boolean)

/** `1 6^7 5^4:2 5:2`: a root for each bar, or for so many beats. */
export function readChords(text: string, bar: number): Chord[] {
  let at = 0
  return words(text).map(word => {
    const [, root, kind = '', beats] = word.match(/^(\d)(?:\^(\d))?(?::([\d.]+))?$/)!
    const chord = { at, beats: beats ? Number(beats) : bar, root: Number(root), tones: kinds[kind]! }
    at += chord.beats
    return chord
  })
}

/** The tones of the chord from the step `floor` upwards, or from its root. */
function ladder({ root, tones }: Chord, floor: number, rooted: boolean): (n: number) => number {
  const steps: number[] = []
  const start = rooted ? floor + ((((root - floor) % 7) + 7) % 7) : floor
  for (let step = start; steps.length < 12; step++) if (tones.includes((((step - root) % 7) + 7) % 7)) steps.push(step)
  return n => steps[n]!
}

interface Reader {
  bar: number
  bars: number
  floor: number
  rooted?: boolean
}

/** A line of a score as notes, in their order. */
export function readLine(text: string, chords: readonly Chord[], reader: Reader) {
  const { floor, rooted = false } = reader
  const notes: Written[] = []
  const parts = text.match(/\([^)]*\)|[^\s|]+/g)!
  const groups = parts.filter(part => part.startsWith('(')).map(group => words(group.slice(1, -1)))
  let loud = marks.mf!
  let grows = -1
  let at = 0
  const add = (at: number, beats: number, step: number, slides = false) => notes.push({ at, beats, step, loud, slides })
  for (const part of parts) {
    if (part in marks) {
      const growing = grows < 0 ? [] : notes.slice(grows)
      for (const [i, note] of growing.entries()) note.loud += ((marks[part]! - note.loud) * i) / growing.length
      grows = -1
      loud = marks[part]!
    } else if (part === '<') grows = notes.length
    else if (part === '=') hold(chords, floor, rooted, add)
    // The first one plays them all.
    else if (part.startsWith('(')) takeTurns(groups.splice(0), chords, reader, add)
    else {
      const [, slides, name, beats = '1'] = part.match(/^(~?)(-?\d+|\.)(?::([\d.]+))?$/)!
      if (name !== '.') add(at, Number(beats), Number(name), slides === '~')
      at += Number(beats)
    }
  }
  return notes
}

type Add = (at: number, beats: number, step: number) => void

/** A bar for each group, until the phrase is over. */
function takeTurns(
  groups: readonly string[][],
  chords: readonly Chord[],
  { bar, bars, floor, rooted = false }: Reader,
  add: Add,
): void {
  if (groups.length === 0) return
  for (let i = 0; i < bars; i++) {
    const group = groups[i % groups.length]!
    for (const [n, tone] of group.entries()) {
      const now = (i + n / group.length) * bar
      const chord = chords.findLast(one => one.at <= now + 0.001)!
      if (tone !== '.') add(now, bar / group.length, ladder(chord, floor, rooted)(Number(tone)))
    }
  }
}

/** Tones that the next chord shares go on. */
function hold(chords: readonly Chord[], floor: number, rooted: boolean, add: Add): void {
  const tonesOf = (chord: Chord) => {
    // Neighbours among the tones are for a harp; held, they would rub against each other.
    const tones = chord.tones.length > 3 ? kinds['']! : chord.tones
    const tone = ladder({ ...chord, tones }, floor, rooted)
    return rooted ? [tone(0)] : [0, 1, 2].map(tone)
  }
  for (const [i, chord] of chords.entries()) {
    for (const step of tonesOf(chord)) {
      if (i > 0 && tonesOf(chords[i - 1]!).includes(step)) continue
      let end = i + 1
      while (end < chords.length && tonesOf(chords[end]!).includes(step)) end++
      const last = chords[end - 1]!
      add(chord.at, last.at + last.beats - chord.at, step)
    }
  }
}

/** `O..o` in even parts of each bar; several words take turns. */
export function readStrokes(text: string, bar: number, bars: number): Written[] {
  const notes: Written[] = []
  let loud = marks.mf!
  const patterns = words(text).filter(word => {
    loud = marks[word] ?? loud
    return !(word in marks)
  })
  for (let i = 0; i < bars; i++) {
    const pattern = patterns[i % patterns.length]!
    const part = bar / pattern.length
    for (const [n, stroke] of [...pattern].entries()) {
      if (stroke === '.') continue
      const strong = stroke === stroke.toUpperCase()
      notes.push({
        at: i * bar + n * part,
        beats: part,
        step: 1,
        loud: loud * (strong ? 1 : 0.5),
        slides: false,
      })
    }
  }
  return notes
}
