// How far a run has come: every zone from above, and the chest behind the last one.

import { paintRays } from '#assets/art/backgrounds/scenery'
import { across, alpha, around, at, down, glint, inside, plate } from '#assets/art/core/brush'
import { clear, fadeBy, opaque } from '#assets/art/core/layers'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'
import { borrowed, pictures, stamp, tones } from '#assets/art/marks/looks'
import { family } from '#engine/assets/pictures'

/** A whole zone, small; it fades into the row that tells of it. */
family(/^wsqz\/mapInfo\/zone_(\d+_\d+)$/, match => ({
  w: 520,
  h: 222,
  paint: (g, w, h) => {
    inside(g, plate(2, 2, w + 40, h - 4, 10), () => {
      at(g, 0, -8, 1, () => borrowed(`wsqz/mapZone/zone_${match[1]}`)(g, w, h))
    })
    // The name of the zone stands there.
    inside(g, plate(2, 2, w + 40, h - 4, 10), () => {
      g.fillStyle = down(g, h * 0.52, h, [alpha('#0B1034', 0), alpha('#0B1034', 0.88)])
      g.fillRect(0, h * 0.52, w, h)
    })
    fadeBy(g, w, h, across(g, w * 0.66, 0, w, 0, [opaque, clear]))
  },
}))

/** Nothing is left to fight there. */
pictures({ 'adventure/mapInfo/expelled': [156, 74, stamp('已驱逐', tones.green)] })

/** Light behind the chests that wait at the end; it lies inside their panel. */
fixed('adventure/mapInfo/hoard', 924, 254, (g, w, h) => {
  inside(g, plate(0, 0, w, h, 15), () => {
    paintRays(g, w / 2, h / 2, { from: 20, to: 560, count: 44, color: '#FFE2A6', opacity: 0.3 })
    g.fillStyle = around(g, w / 2, h / 2, 0, 420, [alpha('#FFC860', 0.62), alpha('#E08A3A', 0.24), alpha('#E08A3A', 0)])
    g.fillRect(0, 0, w, h)
  })
})

/** Behind the seal of a run that is won. */
fixed('adventure/runEnd/veil', 2000, 900, (g, w, h) => {
  const [x, y] = [w / 2, 370]
  g.fillStyle = '#080820'
  g.fillRect(0, 0, w, h)
  g.fillStyle = around(g, x, y, 60, 720, [alpha('#FFD28A', 0.72), alpha('#C8643C', 0.28), alpha('#5A2A6A', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 120, to: 820, count: 48, color: '#FFE9BE', opacity: 0.36 })
  const next = random(91)
  for (let i = 0; i < 60; i++) glint(g, next() * w, next() * h * 0.9, 3 + next() ** 3 * 14)
})
