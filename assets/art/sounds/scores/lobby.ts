import type { Score } from './perform'
import { major, theme } from './scales'

/** Home, above a sea of clouds: nobody is in a hurry here. */
export const lobby: Score = {
  scale: major,
  key: 3,
  loud: 1.04,
  phrases: {
    i: {
      chords: '1^9 4^7 1^9 4^7',
      harp: 'p (0 2 4 5 6 5 4 2) (0 2 3 4 5 4 3 2)',
      strings: 'pp =',
      bells: 'pp .:4 | .:2 12:2 | .:4 | .:2 10:2',
    },
    a: {
      chords: '1 3 4^7 1',
      aulos: `mp ${theme.replace('1:4', '1:3 .')}`,
      harp: 'p (0 2 3 4 3 2 3 2) (0 2 3 4 5 4 3 2)',
      strings: 'pp =',
      bass: 'p (0 2)',
    },
    b: {
      chords: '1 3 6 5^4:2 5:2',
      aulos: 'mp 1:2 5:2 | 7:1.5 8:.5 9:2 | 8 7 5 6 | 5:3 .',
      harp: 'p (0 2 3 4 5 4 3 2) (0 2 4 5 4 3 2 3)',
      strings: 'p =',
      bass: 'p (0 2)',
    },
    c: {
      chords: '6 3 4 1',
      lyre: 'mf 6 8 10:1.5 9:.5 | 7 8 5:2 | 4 6 8:1.5 7:.5 | 6 5:3',
      harp: 'p (0 . 2 . 3 . 2 .)',
      choir: 'pp =',
      bass: 'p (0)',
    },
    d: {
      chords: '2 5 6 5',
      lyre: 'mf 2 4 6:1.5 5:.5 | 5 7 9:2 | 10:1.5 9:.5 8 7 | 9:2 5:2',
      aulos: 'p .:4 | .:2 7:2 | 6:4 | 5:3 .',
      harp: 'p (0 2 3 4 3 2 3 2) (0 1 2 4 3 2 4 3)',
      strings: 'p =',
      bass: 'p (0 2)',
    },
    g: {
      chords: '4 5 3 6',
      strings: 'pp =',
      aulos: 'mp 8:1.5 9:.5 10:2 | 9:1.5 8:.5 7:2 | 7 8 9 5 | 6:3 .',
      harp: 'mp (0 2 3 4 5 4 3 2)',
      bass: 'mp (0 2)',
      bells: 'pp .:3 13 | .:3 12 | .:4 | .:2 10 13',
    },
    h: {
      chords: '4 5 1 1^4:2 1:2',
      strings: 'p =',
      choir: 'pp =',
      aulos: 'mf 8:1.5 9:.5 10:2 | 9:1.5 10:.5 11:2 | mp 10:2 8:2 | 5:3 .',
      harp: 'mp (0 2 3 4 5 4 3 2)',
      bass: 'mp (0 2)',
    },
    e: {
      chords: '1 3 4^7 1',
      lyre: `mf ${theme}`,
      bells: `p ${theme}`,
      aulos: 'p .:2 5 6 | 7:2 9:2 | 8:2 6:2 | 5:3 .',
      harp: 'p (0 2 4 5 4 2 3 2) (0 2 3 4 5 6 4 3)',
      strings: 'pp =',
      bass: 'p (0 2)',
    },
    f: {
      chords: '4 1 2^7:2 5:2 1',
      aulos: 'mp 4 5 6:2 | 5:4 | p 4 3 2:2 | 1:3 .',
      harp: 'p (0 2 3 4 3 2 3 2) (0 2 3 4 5 4 3 2) (0 2 3 2 0 2 3 2) (0 2 4 5 7 . . .)',
      strings: 'pp =',
      bass: 'p (0)',
    },
  },
}
