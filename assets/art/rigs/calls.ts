// What is told to everybody: the bell of the server, the trumpet of a player.
import { rig } from '#engine'
import { by, figure, piece, ring } from './pieces'
import { tones } from './tones'

const signs = { guangbo: 'ringing-bell', laba: 'megaphone' }
const callSeconds = 1.2

for (const [name, glyph] of Object.entries(signs)) {
  rig(new RegExp(`^UI/xitongbobao/${name}/`), () => {
    const swing = by([0, 0], [0.1, 12], [0.25, -10], [0.4, 7], [0.55, -4], [0.7, 0, 'sineOut'], [callSeconds, 0])
    return figure({
      animation: [
        ring(tones.gold, 70, { seconds: 0.8 }, 'ring'),
        piece({ picture: `kit/glyph_${glyph}`, solid: true, w: 38, h: 38 }, { angle: swing }),
      ],
    })
  })
}
