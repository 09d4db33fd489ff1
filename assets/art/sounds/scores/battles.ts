/*
 * Holds four pieces as plain data: a scale, a loudness, and phrases under short keys, each with
 * its chords and one line of text for each instrument that plays in it. Nothing is played here;
 * the only work is joining the shared patterns and the theme into those lines when the module
 * loads. Bars of a melody stand between upright strokes and add up to four beats, a bare number
 * counting as one: 8:1.5 7:.5 6 5 is 1.5 + 0.5 + 1 + 1. A drum bar has sixteen signs, so four fall
 * on a beat. The theme comes back in all four pieces, so a change to it is heard in each.
 */
import type { Score } from './perform'
import { hijaz, minor, phrygian, theme } from './scales'

/**
 * The figure that runs under the duel, in phrases i, a, b, c and e; d and f leave the strokes out.
 * The brackets belong to the pattern, so a phrase adds none, and loudness stays outside them: the
 * same eight entries can be p in c and mf in e, and phrase a becomes mp (0 0 2 0 3 0 2 1). Keep a
 * space between the mark and the pattern, as the phrases do. Four of the eight entries are 0, at
 * the first, second, fourth and sixth place, and the others move above it. A change here reaches
 * all five phrases at once.
 */
const drive = '(0 0 2 0 3 0 2 1)'

/** Two who look into each other's eyes. */
export const duel: Score = {
  scale: minor,
  loud: 0.79,
  phrases: {
    i: {
      chords: '1 1 6 7',
      strokes: `p < ${drive} mf`,
      frame: 'p O...o...O.o.o...',
      taiko: 'mp O...............',
      bass: 'p (0)',
    },
    a: {
      chords: '1 3 6 7',
      lyre: 'f 1 5 7 8 | 5 4 3 1 | 8:1.5 7:.5 6 5 | 7:3 .',
      strokes: `mp ${drive}`,
      strings: 'p =',
      bass: 'mp (0 . 0 2)',
      frame: 'mp O..o..o.O.o.o.o.',
      taiko: 'mp O.........o.....',
      sistrum: 'mp O.o.O.o.O.o.O.oo',
    },
    b: {
      chords: '1 3 6 7',
      lyre: 'f 1 5 7 8 | 10:1.5 9:.5 8 7 | 6 8 10:2 | 9:2 7:2',
      aulos: 'mp .:4 | .:4 | < 6 8 10:2 | mf 9:2 7:2',
      strokes: `mp ${drive}`,
      strings: 'mp =',
      bass: 'mp (0 . 0 2)',
      frame: 'mp O..o..o.O.o.o.o.',
      taiko: 'mp O.........o.....',
      sistrum: 'mp O.o.O.o.O.o.O.oo',
    },
    c: {
      chords: '1 3 4 1',
      aulos: `mf ${theme}`,
      choir: 'mp =',
      strokes: `p ${drive}`,
      bass: 'mp (0 2)',
      tabor: 'p ..o...o...o.o.o.',
      taiko: 'mp O.......o.......',
      sistrum: 'p ..o...o...o...o.',
    },
    d: {
      chords: '1 1 4 7',
      lute: 'mf (0 1 2 3 4 3 2 1) (3 2 1 0 1 2 3 4)',
      frame: 'mf O..oo.o.O.o.o.oo',
      tabor: 'p ....o.......o..o',
      bass: 'mp (0)',
      sistrum: 'p ..o...o...o.o.o.',
    },
    e: {
      chords: '6 7 1 1',
      aulos: 'f 10:1.5 9:.5 8:2 | 9:1.5 8:.5 7:2 | 8 7 5 7 | 8:3 .',
      lyre: 'mf 10:1.5 9:.5 8:2 | 9:1.5 8:.5 7:2 | 8 7 5 7 | 8:3 .',
      choir: 'mf =',
      strokes: `mf ${drive}`,
      bass: 'mf (0 . 0 2)',
      frame: 'mp O..o..o.O.o.o.o.',
      taiko: 'mf O.....o...o.....',
      sistrum: 'mf O.o.O.o.O.o.O.oo',
    },
    f: {
      chords: '4 1 6 7',
      lyre: 'mp 4:2 6:2 | 5:3 . | 6:2 8:2 | 7:3 .',
      strings: 'p =',
      harp: 'p (0 2 3 4 3 2 3 2)',
      bass: 'p (0)',
      frame: 'p O.....o.........',
    },
  },
}

/**
 * One drum bar of sixteen signs with its blows at 0, 6 and 12, so the gaps are 6, 6 and 4, which
 * is three, three, two when halved. Other lines of the battle lean on the same places: the strokes
 * (0 . . 0 . . 0 .) have entries at 0, 3 and 6 of eight, and the fiddles' 1:1.5 5:1.5 7 begins
 * notes at beats 0, 1.5 and 3 of four. Move a blow and they no longer meet. Phrases i and b add a
 * second bar after a space; phrase f spells this bar out itself, so a change here does not reach
 * it.
 */
const march = 'O.....O.....O...'

/** Many at one table: three, three, two, as the great drums like it. */
export const battle: Score = {
  scale: minor,
  loud: 0.83,
  phrases: {
    i: {
      chords: '1 1 6 7',
      taiko: `mp ${march} O.....O...o.O.oo`,
      strokes: 'p < (0 0 0 2 0 0 3 0) mp',
      choir: 'pp < = p',
    },
    a: {
      chords: '1 6 3 7',
      fiddles: 'f 1:1.5 5:1.5 7 | 8:1.5 5:1.5 4 | 3:1.5 4:1.5 5 | 7:3 .',
      lute: 'mp (0 2 3 0 2 3 4 3)',
      strokes: 'p (0 . . 0 . . 0 .)',
      bass: 'mp (0)',
      taiko: `mp ${march}`,
      tabor: 'p ..o.o...o.o...o.',
      sistrum: 'mp ..o.O.o...O.o.O.',
    },
    b: {
      chords: '1 6 7 1',
      fiddles: 'f 1:1.5 5:1.5 7 | 8:1.5 10:1.5 9 | 9:1.5 8:1.5 7 | 8:3 .',
      choir: 'p =',
      lute: 'mp (0 2 3 0 2 3 4 3)',
      strokes: 'p (0 . . 0 . . 0 .)',
      bass: 'mp (0)',
      taiko: `mp ${march} O.....O...o.O.oo`,
      tabor: 'p ..o.o...o.o...o.',
      sistrum: 'mp ..o.O.o...O.o.O.',
    },
    c: {
      chords: '4 1 6 7',
      voices: 'mf 8:3 6 | 5:4 | 6 8 10:2 | 9:4',
      harp: 'mp (0 2 3 4 3 2 3 2)',
      bass: 'mp (0)',
      frame: 'p O.....o.....o...',
    },
    d: {
      chords: '1 3 4 1',
      aulos: `mf ${theme}`,
      strings: 'p =',
      lute: 'mp (0 2 3 0 2 3 4 3)',
      bass: 'mp (0)',
      frame: 'mp O..o..O..o..O.o.',
      sistrum: 'p ..o...o...o...o.',
    },
    e: {
      chords: '6 7 3 1',
      voices: 'f 8:1.5 10:1.5 12 | 11:1.5 9:1.5 7 | 10:1.5 8:1.5 7 | 8:3 .',
      strings: 'mf =',
      strokes: 'mf (0 0 0 2 0 0 3 0)',
      bass: 'mf (0)',
      taiko: `mf ${march}`,
      tabor: 'mp ..o.o...o.o...o.',
      sistrum: 'mf O.o.O.o.O.o.O.o.',
    },
    f: {
      chords: '1 1 1 7',
      taiko: 'mf O.....O.....O... O.o...O.o...O.oo',
      tabor: 'mp ..o.o...o.o...o. ....oooo....oooo',
      strokes: 'mp (0 . . 0 . . 0 .)',
      rim: 'p ....o.......o...',
      sistrum: 'mp ....O.......O...',
    },
  },
}

/** Four lands take the theme from each other, and the drums hold them together. */
export const forces: Score = {
  scale: minor,
  loud: 0.76,
  phrases: {
    i: {
      chords: '1 1 6 7',
      frame: 'mp O..o..o.O...o.o.',
      harp: 'mp (0 2 3 4 5 4 3 2)',
      strings: 'pp < = p',
      bass: 'p (0)',
    },
    g: {
      chords: '1 3 4 1',
      lyre: `f ${theme}`,
      aulos: 'mp .:2 8 9 | 10:2 8:2 | 6:2 5:2 | 5:3 .',
      harp: 'p (0 2 3 4 3 2 3 2)',
      bass: 'mp (0 2)',
      frame: 'mp O..o..o.O...o.o.',
      sistrum: 'p ..o...o...o...o.',
    },
    n: {
      chords: '1^5 3^5 4^5 1^5',
      fiddles: `f ${theme}`,
      choir: 'pp =',
      strokes: 'mp (0 . 0 1 0 . 0 1)',
      bass: 'mp (0)',
      taiko: 'mp O.....o.O.......',
      frame: 'p O..o..o.O...o.o.',
    },
    c: {
      chords: '1 3 4^4 1',
      bamboo: 'mf 8:2 ~12:2 | 14:1.5 15:.5 12:2 | ~11:2 10:2 | 8:3 .',
      zither: 'mf (0 1 2 3 4 3 2 1) (5 4 3 2 1 2 3 4)',
      bronze: 'p 8:4 | 10:4 | 11:4 | 8:4',
      bass: 'mp (0)',
      tabor: 'p O..o..o.O...o.o.',
      sistrum: 'p ....O.......O...',
    },
    e: {
      chords: '1 1^7 4 1',
      scale: hijaz,
      reed: 'mf 1:2 ~5:2 | 7:1.5 8:.5 5:2 | 4 5:.5 4:.5 3:2 | ~1:3 .',
      lute: 'mp (0 . 2 3 0 3 2 .)',
      bass: 'mp (0 2)',
      frame: 'mp O.......O.......',
      rim: 'mp ..o...o...o.o...',
      sistrum: 'mp O.ooO.ooO.ooO.oo',
    },
    t: {
      chords: '6 7 1 1',
      fiddles: 'f 10:1.5 9:.5 8:2 | 9:1.5 8:.5 7:2 | 8 7 5 7 | 8:3 .',
      lyre: 'f 10:1.5 9:.5 8:2 | 9:1.5 8:.5 7:2 | 8 7 5 7 | 8:3 .',
      choir: 'mf =',
      bass: 'mf (0 2)',
      taiko: 'mf O.....o.O...o...',
      frame: 'mp O..o..o.O...o.o.',
      sistrum: 'mf O.o.O.o.O.o.O.o.',
    },
  },
}

/** Something that is older than the gods. */
export const boss: Score = {
  scale: phrygian,
  loud: 0.86,
  phrases: {
    i: {
      chords: '1^5 1^5 2 1^5',
      strokes: 'mp (0 . . . 0 . 0 .)',
      taiko: 'mf O............... O.......O.o.o...',
      choir: 'p < = mf',
      gong: 'mp 1:16',
    },
    a: {
      chords: '1^5 7 4 1^5',
      strokes: `f ${theme}`,
      strings: 'p =',
      bass: 'mf (0)',
      taiko: 'mf O...o...O.......',
      rim: 'p ....o.......o...',
    },
    b: {
      chords: '1^5 2 7 1^5',
      voices: 'mf 5:2 8:2 | 9:3 8 | 7:2 5:2 | 5:4',
      strokes: 'mp (0 0 . 0 0 . 0 .)',
      bass: 'mf (0)',
      taiko: 'mf O...o...O..o..o.',
      rim: 'p ....o.......o...',
    },
    c: {
      chords: '6 7 1 2',
      voices: 'f 10:2 8:2 | 11:2 9:2 | 12:2 10:2 | 9:4',
      strings: 'mf =',
      strokes: 'mf (0 0 . 0 0 . 0 .)',
      bass: 'mf (0)',
      taiko: 'f O...o...O..o..o.',
      gong: 'p 1:16',
    },
    d: {
      chords: '1^5 1^5 2 1^5',
      reed: 'mp 5:2 ~6 5 | 3:3 . | 2:2 ~3 2 | 1:3 .',
      harp: 'p (0 . 2 . 3 . 2 .)',
      bass: 'p (0)',
      taiko: 'p O...............',
    },
  },
}
