// Light round the collections of the illustrated book, once they are complete.
import { rig } from '#engine'
import { figure, flash, halo, ring } from './pieces'
import { tones } from './tones'

const { gold, cream } = tones

rig(/^UI\/heroCollection\/heroCollection_\d+$/, () =>
  figure({
    lock: [],
    loop: [halo(gold, 210, 2.4)],
    hover: [halo(gold, 250, 1.2, 0.6, 1), ring(cream, 180, { seconds: 1.2 })],
    click: [flash(cream, 240)],
  }),
)
