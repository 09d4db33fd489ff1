// What lies over the cards of a battle's table.
import { across, alpha, fill, inside, plate } from '../core/brush'
import { fixed } from '../kit/nineSlice'
import { sign, tones } from '../marks/looks'

/** Dusk runs down over a card that cannot be used: eight pictures of its way. */
const steps = 8
for (let step = 1; step <= steps; step++) {
  fixed(`card/cardui_mask_${step}`, 154, 210, (g, w, h) => {
    const shape = plate(2, 2, w - 4, h - 4, 11)
    const far = (step / steps) * 1.3
    inside(g, shape, () => {
      const dusk = (share: number) => alpha('#1A2660', 0.56 * share)
      const edge = (way: number) => Math.min(1, Math.max(0, way))
      fill(
        g,
        shape,
        across(g, 0, 0, w * 0.5, h, [
          [0, dusk(1)],
          [edge(far - 0.3), dusk(1)],
          [edge(far), dusk(step === steps ? 1 : 0)],
          [1, dusk(step === steps ? 1 : 0)],
        ]),
      )
    })
  })
}

fixed('card/huanxiangbianzhi_icon', 84, 84, sign('magic-swirl', tones.purple))
