import type { Score } from './perform'
import { dorian, hijaz, minor } from './scales'

/** Seven eighths, as they are danced by the sea. */
export const greek: Score = {
  scale: dorian,
  loud: 0.87,
  phrases: {
    i: {
      chords: '1 4 1 4',
      lyre: 'p (0 2 3 4 3 2 3)',
      frame: 'p O..o.o.',
    },
    a: {
      chords: '1 3 4 1',
      aulos: 'mf 1:1.5 5:2 | 7:1.5 8 5 | 4:1.5 3:2 | 1:3 .:.5',
      lyre: 'p (0 2 3 4 3 2 3)',
      bass: 'p (0)',
      frame: 'mp O..o.o.',
    },
    b: {
      chords: '1 7 3 5',
      aulos: 'mf 1:1.5 5:2 | 7:1.5 8 9 | 10:1.5 8 9 | 7:3 .:.5',
      lyre: 'p (0 2 3 4 3 2 3)',
      strings: 'p =',
      bass: 'p (0)',
      frame: 'mp O..o.o. O..o.oo',
    },
    c: {
      chords: '4 1 7 1',
      lyre: 'f 8:1.5 9 8 | 5:1.5 8:2 | 9:1.5 8 7 | 8:3 .:.5',
      harp: 'mp (0 2 3 2 3 4 3)',
      bass: 'p (0)',
      tabor: 'p O..o.o. O.oo.o.',
    },
    d: {
      chords: '3 7 4 1',
      aulos: 'p .:3.5 | .:1.5 7 9 | 8:1.5 6:2 | 5:3 .:.5',
      harp: 'mp (0 2 3 4 5 4 3)',
      strings: 'p =',
      bass: 'p (0)',
    },
  },
}

/** Long ships, and a light that moves over the ice. */
export const norse: Score = {
  scale: minor,
  loud: 0.9,
  phrases: {
    i: {
      chords: '1^5 1^5 6 7',
      choir: 'pp < = p',
      strokes: 'p (0 . 1 0 1 .)',
      taiko: 'p O.....o.....',
    },
    a: {
      chords: '1^5 3 4 1^5',
      fiddles: 'f 1:2 5 | 7:1.5 8:.5 5 | 4:2 3 | 1:3',
      harp: 'p (0 1 2 3 2 1)',
      bass: 'p (0)',
      taiko: 'p O.....o.....',
    },
    b: {
      chords: '1^5 3 6 7',
      fiddles: 'f 1:2 5 | 7:1.5 8:.5 10 | 10:2 8 | 9:3',
      choir: 'p =',
      harp: 'p (0 1 2 3 2 1)',
      bass: 'mp (0)',
      taiko: 'p O.....o...o.',
    },
    c: {
      chords: '6 3 7 1',
      voices: 'mf 8:2 6 | 7:2 5 | 7:1.5 8:.5 9 | 8:3',
      strings: 'p =',
      bass: 'mp (0)',
      taiko: 'mp O.....o.O...',
    },
    d: {
      chords: '4 1 6 7^5',
      aulos: 'mp 4:2 6 | 5:3 | 6:2 8 | 7:3',
      harp: 'mp (0 2 3 4 3 2)',
      strings: 'pp =',
    },
  },
}

/** Mist between mountains: five tones are enough. */
export const china: Score = {
  scale: minor,
  loud: 1.1,
  phrases: {
    i: {
      chords: '1 3 1 4^4',
      zither: 'mp (0 1 2 3 4 . . .) (5 4 3 2 1 . . .)',
      bronze: 'pp 8:4 | .:4 | 5:4 | .:4',
    },
    a: {
      chords: '1 3 4^4 1',
      bamboo: 'mf 1:2 ~5:2 | 7:1.5 8:.5 5:2 | ~4:2 3:2 | 1:3 .',
      zither: 'mp (0 2 3 4 3 2 3 2)',
      bass: 'p (0)',
    },
    b: {
      chords: '1 3 7^4 1',
      bamboo: 'mf 8 10 ~12:2 | 10:1.5 8:.5 7:2 | 7 8 10 ~11 | 8:3 .',
      zither: 'mp (0 2 3 4 3 2 3 2)',
      strings: 'pp =',
      bass: 'p (0)',
      tabor: 'pp O.......o.......',
    },
    c: {
      chords: '3 1 4^4 7^4',
      zither: 'f 10 ~12 10:.5 8:.5 7 | ~8:2 5:2 | 4 5 7:.5 8:.5 ~11 | 10 7:3',
      harp: 'p (0 . 2 . 3 . 2 .)',
      bronze: 'p 10:4 | 8:4 | 8:4 | 7:4',
      bass: 'p (0)',
    },
    d: {
      chords: '1 4^4 3 1',
      bamboo: 'p .:2 5:2 | 4:3 . | 3 5 7:2 | 8:3 .',
      zither: 'p (0 1 2 3 4 5 . .)',
      strings: 'pp =',
    },
  },
}

/** Sand that has kept the warmth of the day. */
export const egypt: Score = {
  scale: hijaz,
  loud: 0.98,
  phrases: {
    i: {
      chords: '1 1 2 1',
      lute: 'mp (0 . 2 3 0 3 2 .)',
      frame: 'mp O.......O.......',
      rim: 'p ..o...o...o.o...',
    },
    a: {
      chords: '1 1^7 4 1',
      reed: 'mf 1:2 ~5:2 | 7:1.5 8:.5 5:2 | 4:2 3:2 | 1:3 .',
      lute: 'mp (0 . 2 3 0 3 2 .)',
      bass: 'p (0 2)',
      frame: 'mp O.......O.......',
      rim: 'p ..o...o...o.o...',
      sistrum: 'mp O.ooO.ooO.ooO.oo',
    },
    b: {
      chords: '1 7 2 1',
      reed: 'mf 5 ~6 5:2 | 4:1.5 5:.5 ~7:2 | 6 5 4 2 | 3:2 1:2',
      lute: 'mp (0 . 2 3 0 3 2 .)',
      strings: 'p =',
      bass: 'p (0 2)',
      frame: 'mp O.......O.......',
      rim: 'p ..o...o...o.o...',
      sistrum: 'mp O.ooO.ooO.ooO.oo',
    },
    c: {
      chords: '4 1 7 1',
      lute: 'f 8 9:.5 8:.5 6 4 | 5 4:.5 3:.5 5:2 | 7 9:.5 7:.5 6 4 | ~5:2 3:2',
      choir: 'p =',
      bass: 'p (0)',
      frame: 'mp O.....O.O.......',
      rim: 'p ....o.......o.o.',
      sistrum: 'p ....O.......O...',
    },
    d: {
      chords: '2 1 7 1',
      reed: 'p 6:3 5 | 5:4 | 4:2 2:2 | 1:3 .',
      harp: 'mp (0 2 3 4 3 2 3 2)',
      strings: 'pp =',
    },
  },
}
