// The emblem of a VIP level: it breathes, gives way, and the next one strikes in.
import { rig } from '#engine'
import { by, figure, flash, type Key, piece, ring } from './pieces'
import { rising, shards, sparks } from './swarms'

const goldColor = 0xffd88c
const bronzeColor = 0xe0a44c
const breathSeconds = 1.2

rig(/^UI\/vip\/vip(\d+)$/, match => {
  const emblem = (moves: Record<'scale', Key[]> & { fade?: Key[] }) =>
    piece({ picture: `vip/emblem/${match[1]}`, solid: true }, moves)
  return figure({
    loop: [
      emblem({ scale: by([0, 1], [breathSeconds / 2, 1.015, 'sineInOut'], [breathSeconds, 1, 'sineInOut']) }),
      rising({ color: goldColor, count: 7, width: 360, height: 240, seconds: breathSeconds }),
    ],
    enter: [
      flash(goldColor, 900, { at: 0.12, seconds: 0.4 }),
      emblem({
        scale: by([0, 1.9], [0.14, 0.94, 'sineIn'], [0.2, 0.94], [0.36, 1.04, 'sineOut'], [0.6, 1, 'sineInOut']),
        fade: by([0, 0], [0.08, 1]),
      }),
      ring(goldColor, 760, { at: 0.14, seconds: 0.5 }),
      sparks({ color: goldColor, count: 26, reach: 420, at: 0.14, seconds: 0.8 }),
    ],
    exit: [
      emblem({
        scale: by([0, 1], [0.25, 1.06, 'sineOut'], [0.6, 0.7, 'sineIn']),
        fade: by([0, 1], [0.35, 1], [0.6, 0]),
      }),
      flash(goldColor, 620, { at: 0.2, seconds: 0.3 }),
      shards({ color: bronzeColor, count: 16, reach: 340, at: 0.24, seconds: 0.36 }),
    ],
  })
})

/** Behind the record of whoever has a high level: only light, so that it fits a panel of any height. */
rig(/^UI\/vip_personalbg\//, () =>
  figure({
    animation: [
      piece({ picture: 'fx/glow', color: goldColor, w: 700, h: 760 }, { fade: by([0, 0.2], [2.5, 0.36], [5, 0.2]) }),
      rising({ color: goldColor, count: 26, width: 640, height: 700, seconds: 5 }),
    ],
  }),
)
