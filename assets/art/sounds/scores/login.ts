import type { Score } from './perform'
import { dorian, theme } from './scales'

/** A night full of stars, before which somebody stands for the first time. */
export const login: Score = {
  scale: dorian,
  loud: 0.82,
  phrases: {
    i: {
      chords: '1^9 4 1^9 4',
      harp: 'p (0 2 4 5 6 5 4 2) (0 2 3 4 5 4 3 2)',
      choir: 'pp =',
      bells: 'p .:3 12 | .:2 11:2 | .:3 8 | .:2 9:2',
    },
    a: {
      chords: '1 3 4:2 3:2 1',
      aulos: `mp ${theme}`,
      harp: 'p (0 2 3 4 5 4 3 2)',
      choir: 'pp =',
      bass: 'p (0)',
    },
    b: {
      chords: '1 7 1 5',
      aulos: 'mp < 1:2 5:2 | 7:1.5 8:.5 9:2 | mf 10:1.5 9:.5 8:2 | mp 5:3 .',
      harp: 'p (0 2 3 4 5 4 3 2)',
      choir: 'p =',
      bass: 'p (0)',
      bells: 'p .:4 | .:4 | .:2 15:2 | .:2 12:2',
    },
    c: {
      chords: '4 1 7 5',
      voices: 'mp 8:3 7 | 5:4 | < 4 5 7:2 | mf 5:4',
      strings: 'p =',
      harp: 'p (0 . 2 . 3 . 4 .) (5 4 3 2 3 2 1 0)',
      bass: 'p (0)',
      taiko: 'pp O...............  ................',
    },
    d: {
      chords: '1 7 3 5',
      aulos: 'mp < 5 7 8:2 | 9 7 9:2 | 10 8 12:2 | f 12:3 .',
      choir: 'p < = f',
      strings: 'p < = f',
      harp: 'mp (0 1 2 3 4 5 6 7) (7 6 5 4 3 2 1 0)',
      bass: 'mp (0 2)',
      taiko: 'p O............... O............... O.......o....... O...o...o.o.oooo',
    },
    e: {
      chords: '1 3 4:2 3:2 1',
      aulos: 'mf 8:2 12:2 | 14:1.5 15:.5 12:2 | mf 11:2 10:2 | 8:4',
      strings: 'mp =',
      voices: `mf ${theme}`,
      harp: 'mp (0 2 4 6 7 6 4 2)',
      bells: 'mp 8:2 12:2 | 14:1.5 15:.5 12:2 | 11:2 10:2 | 8:4',
      bass: 'mf (0 2)',
      taiko: 'mp O............... O.......o.......',
      gong: 'mp 1:16',
    },
    f: {
      chords: '1^9 4 1^9 1',
      harp: 'p (0 2 4 5 6 5 4 2) (0 2 3 4 5 4 3 2)',
      aulos: 'p .:4 | .:2 8:2 | 7 5:3 | .:4',
      choir: 'pp =',
      bass: 'pp (0)',
    },
  },
}
