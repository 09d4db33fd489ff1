import type { Score } from './perform'
import { bright, dorian, minor } from './scales'

/** The film before the first name, twelve bars: each of its scenes has two. */
export const opening: Score = {
  scale: dorian,
  loud: 0.8,
  phrases: {
    // The sun rises; then four who each play something else.
    a: {
      chords: '1^9 3 1 7',
      harp: 'mp (0 2 4 5 6 5 4 2) (0 2 3 4 5 4 3 2)',
      choir: 'p < = mf',
      aulos: 'mf 1:2 5:2 | 7:1.5 8:.5 6:2 | .:4 | .:4',
      lyre: 'f .:4 | .:4 | 8 12 .:2 | .:4',
      fiddles: 'f .:4 | .:4 | .:2 5 8 | .:4',
      bamboo: 'f .:4 | .:4 | .:4 | 9 11 .:2',
      reed: 'f .:4 | .:4 | .:4 | .:2 11 9',
      taiko: 'f . . O.O. O.O.',
      bass: 'mp (0)',
    },
    // The sun is swallowed. Then the four play together.
    b: {
      scale: minor,
      chords: '1^5 6 4 1',
      strokes: 'mp < (0 0 0 0 0 0 0 0) f',
      strings: 'p < = f',
      gong: 'f 1:4 | 1:4 | .:4 | .:4',
      taiko: 'f O... O.oo O.o. OOOO....',
      voices: 'f .:4 | .:4 | 4:2 6:2 | 8:4',
      fiddles: 'f .:4 | .:4 | 4:2 6:2 | 8:4',
      bells: 'f .:4 | .:4 | .:4 | 8:.5 10:.5 12:.5 15:.5 .:2',
      bass: 'mf (0)',
    },
    // One card in the night, and whoever takes it.
    c: {
      scale: bright,
      chords: '1^9 4 7 1',
      harp: 'mp (0 . 2 . 4 . 5 .) (0 . 2 . 3 . 4 .) (0 1 2 3 4 5 6 7) (8 . . . . . . .)',
      choir: 'pp < = f',
      bells: 'mp .:3 12 | .:2 11:2 | .:4 | 15:4',
      lyre: 'f .:4 | .:4 | 9:2 11:2 | 12:4',
      fiddles: 'f .:4 | .:4 | 9:2 11:2 | 12:4',
      taiko: 'f . ....oooo O.o. O...',
      gong: 'f .:4 | .:4 | 7:4 | 8:4',
      bass: 'mp (0)',
    },
  },
}
