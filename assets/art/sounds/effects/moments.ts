// Great moments are short pieces of music: the theme's first notes, and how it went on.
import type { MomentName } from '#assets/art/sounds/heard'
import type { Phrase, Score } from '#assets/art/sounds/scores/perform'
import { bright, dorian, minor } from '#assets/art/sounds/scores/scales'

/**
 * Eight marks for one bar, where the other bars of the line that uses it have four. It must stay
 * free of spaces, since spaces part the bars there.
 */
const roll = 'oooooooo'

/** Decibels of the greatest; the others stay below them. */
export const glory: Partial<Record<MomentName, number>> = {
  ui_win: -19,
  draw_rare: -18,
  ui_MVP: -20,
  ui_matchwait: -20,
}

/**
 * The keys must be exactly those of `momentTimes` in heard.ts, which holds the beat, the bar and
 * the number of bars; the parts carry the names of seats in ensemble.ts. What is written has to
 * fill those bars. In melodies a bare step lasts one beat and `:2` two, so the fiddles of `ui_win`
 * have 4 + 4 + 4 + 4 beats for its four bars. In chords a bare number fills a whole bar: `1 7:2
 * 4:2 1 1` is four bars too. A phrase with a `scale` of its own departs from `bright`.
 */
export const moments: Score & { phrases: Record<MomentName, Phrase> } = {
  scale: bright,
  phrases: {
    ui_win: {
      chords: '1 7:2 4:2 1 1',
      fiddles: 'f 1 5 7 8 | 9:2 11:2 | 10:4 | .:4',
      lyre: 'f 8 12 14 15 | 16:2 18:2 | 17:4 | .:4',
      strokes: 'f (0 0 0 0) (0 0 0 0) (0 . . .) (. . . .)',
      choir: 'mp < = f',
      harp: 'mf (. . . .) (0 2 4 6) (0 1 2 3 4 5 6 7) (8 . . . . . . .)',
      bells: 'mf .:4 | .:4 | 12 11 10:2 | 8:4',
      bass: 'f (0)',
      taiko: 'f O... O.o. O... ....',
      gong: 'f .:8 8:8',
    },
    ui_lose: {
      scale: minor,
      chords: '1 4:2 6:2 1 1',
      lyre: 'mf 8 7 5:2 | 4:2 3:2 | 1:4 | .:4',
      strings: 'mp < = p',
      bass: 'mp (0) (0 2) (0) (.)',
      taiko: 'p O... .... O... ....',
      gong: 'p .:8 1:8',
    },
    ui_MVP: {
      chords: '1 7:2 1:2',
      lyre: 'f 1:.5 5:.5 7 8:2 | 9 11 10:2',
      fiddles: 'f 1:.5 5:.5 7 8:2 | 9 11 10:2',
      choir: 'mf =',
      bells: 'mf .:4 | 9 11 10 15',
      bass: 'mf (0)',
      taiko: 'f O... o.O.',
    },
    ui_matchwait: {
      scale: dorian,
      chords: '1^5 1^5 7 1',
      taiko: `f O... O.o. O.oo ${roll}`,
      strokes: 'mf < (0 0 0 0 0 0 0 0) f',
      fiddles: 'f 1:2 5:2 | 7:1.5 8:.5 5:2 | 9:2 11:2 | 12:4',
      choir: 'mp < = f',
      bronze: 'f 8:4 | 8:4 | 9:4 | 12:4',
      bass: 'mf (0)',
      gong: 'f 1:16',
    },
    draw_rare: {
      chords: '1 7 4 1',
      taiko: 'f O... O... O.o. O...',
      harp: 'f (0 1 2 3 4 5 6 7) (0 2 3 4 5 6 7 8) (8 7 6 5 4 5 6 7) (8 . . . . . . .)',
      voices: 'f 8:2 12:2 | 14:1.5 15:.5 12:2 | 11:2 13:2 | 12:4',
      strings: 'f =',
      bells: 'f 15 12 15 19 | 16 14 16 21 | .:4 | 15:4',
      bass: 'f (0)',
      gong: 'f 8:16',
    },
    level_up: {
      chords: '1 7:2 1:2',
      lyre: 'f 1 5 7 8 | 9 11 12:2',
      harp: 'mf (0 2 4 6) (1 3 5 7)',
      choir: 'mp =',
      bells: 'mf .:4 | .:2 15:2',
      bass: 'mf (0)',
      taiko: 'mf O... ..O.',
    },
    vip_up: {
      chords: '1 4:2 1:2',
      bronze: 'f 8 12 14 15 | 13:2 15:2',
      harp: 'f (0 2 4 6) (1 3 5 7)',
      choir: 'mf =',
      bass: 'mf (0)',
      taiko: 'mf O... ..O.',
    },
    open_function: {
      scale: dorian,
      chords: '1^5 4:2 1:2',
      bronze: 'f 1:4 | 8:2 12:2',
      harp: 'mf (0 1 2 3) (2 4 6 8)',
      choir: 'p < = mf',
      bass: 'mf (0)',
      frame: 'mf O... ..O.',
    },
    merge: {
      scale: dorian,
      chords: '1^5 1',
      harp: 'f (0 1 2 3 4 5 6 7) (8 . . .)',
      choir: 'p < = mf',
      bronze: 'f .:4 | 8:4',
      bells: 'mf .:4 | 12:4',
      frame: 'mf .... O...',
    },
    legend: {
      scale: dorian,
      chords: '1^5 1^5',
      taiko: 'f O... ....',
      gong: 'f 1:8',
      voices: 'f 8:2 12:6',
      bronze: 'mf 8:8',
      harp: 'mf (. 3 4 5 6 7 8 9) (. . . .)',
    },
  },
}
