// A land of the adventure under the pointer: it comes nearer, and its sun shines.
import { rig } from '#engine'
import { breath, by, figure, group, halo, piece } from './pieces'
import { tones } from './tones'

rig(/^UI\/wsqz\/LandId_(\d(?:_h\d{3,4})?)\//, ([, land]) =>
  figure({
    animation: [
      piece({ picture: `wsqz/land_${land}`, solid: true }, { scale: breath(3.2, 1, 1.02) }),
      group('sun', [halo(tones.cream, 420, 3.2, 0.15, 0.45)], { scale: by([0, 1]) }, { y: 90 }),
    ],
  }),
)
