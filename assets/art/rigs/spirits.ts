// Spirits that rise to a new level, become others, or are called.
import { rig } from '#engine'
import { beam, by, figure, flash, halo, piece, ring, rising, sparks } from './pieces'
import { tones } from './tones'

const { white, cream, gold } = tones
const ice = 0x7fc8ff

/** A level more. */
rig(/^UI\/ylsj\/sjgx$/, () =>
  figure({
    animation: [
      flash(gold, 260, { seconds: 0.24 }),
      ring(gold, 300, { seconds: 0.4 }, 'ring'),
      beam(cream, 90, 260, { seconds: 0.3 }),
      sparks({ color: cream, count: 14, reach: 150, seconds: 0.5, size: 0.8 }),
    ],
  }),
)

/** What was gained lands at the end of the bar. */
rig(/^UI\/ylsj\/xgx$/, () =>
  figure({
    animation: [
      flash(ice, 120, { seconds: 0.24 }),
      sparks({ color: white, count: 8, reach: 60, seconds: 0.34, size: 0.5 }),
    ],
  }),
)

/** Experience on its way. */
rig(/^UI\/ylsj\/tuowei$/, () =>
  figure({
    animation: [
      halo(ice, 110, 0.3, 0.7, 1),
      halo(white, 44, 0.3, 0.9, 1),
      sparks({ color: ice, count: 10, reach: 60, seconds: 0.3001, size: 0.5, weight: 0 }),
    ],
  }),
)

/** The glass of the old one flies past, and the new one stands before the sun. */
rig(/^UI\/ylcs\/ylcs$/, () =>
  figure({
    animation: [
      piece(
        { picture: 'adventure/souls/reborn', solid: true, scale: 0 },
        {
          scale: by([0, 0.2], [0.36, 1.06, 'backOut'], [1.46, 1.12]),
          fade: by([0, 0], [0.1, 1], [1.1, 1], [1.46, 0]),
        },
      ),
      flash(white, 1500, { at: 0.12, seconds: 0.5 }),
      ring(gold, 1500, { at: 0.3, seconds: 0.6 }),
      piece(
        { picture: 'adventure/souls/splinters', solid: true, scale: 0 },
        {
          scale: by([0.16, 0.2], [0.6, 1, 'expoOut'], [1.46, 1.1]),
          fade: by([0.16, 0], [0.2, 1], [0.9, 1], [1.46, 0]),
        },
      ),
      rising({ color: cream, count: 30, width: 900, height: 800, at: 0.2, seconds: 1.26, size: 1.3 }),
    ],
  }),
)
