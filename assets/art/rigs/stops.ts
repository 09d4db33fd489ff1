// What stirs at the stops of a zone: light that runs out over the ground, in the colour of what waits there.
import { rig } from '#engine'
import { figure, halo, later, ring } from './pieces'
import { tones } from './tones'

const { ember, violet, red, teal, green, gold } = tones
const colors: Record<string, number> = { monster: ember, elite: violet, boss: red, explorer: teal, shop: green }
const waveSeconds = 0.9

rig(/^wsqz\/wsqz_(\w+)\//, ([, kind = '']) => {
  const color = colors[kind] ?? gold
  const waves = [0, 0.25].flatMap(at => later(at, [ring(color, 190, { seconds: waveSeconds - 0.25 }, 'ring')]))
  return figure({ animation: [halo(color, 150, waveSeconds, 0, 0.5), ...waves] })
})
