// Light round the collections of the illustrated book: once they are complete, and round the plates that lead there.
import { rig } from '#engine'
import { breath, edge, figure, flash, halo, ring } from './pieces'
import { runners } from './swarms'
import { tones } from './tones'

const { gold, cream } = tones

rig(/^UI\/heroCollection\/heroCollection_\d+$/, () =>
  figure({
    lock: [],
    loop: [halo(gold, 330, 2.4)],
    hover: [halo(gold, 370, 1.2, 0.6, 1), ring(cream, 260, { seconds: 1.2 })],
    click: [flash(cream, 340)],
  }),
)

rig(/^UI\/collectionPlate$/, () =>
  figure({ animation: [edge(gold, 440, 660, breath(3.2, 0.5, 0.9)), runners(cream, 440, 660, 4, 3.2)] }),
)

/** Round a card, in the colour of its quality. */
const qualities: Record<string, number> = { xytj: 0x31c7ff, sstj: 0xed7efe, cstj: gold }
rig(/^UI\/gouzhutujian\/\w+\/(\w+)$/, ([, quality = '']) => {
  const color = qualities[quality] ?? gold
  return figure({ animation: [edge(color, 262, 356, breath(2.4, 0.5, 1)), runners(cream, 262, 356, 3, 2.4)] })
})
