// What lies over the cards of a battle's table, and what its seats are made of.
import {
  across,
  alpha,
  around,
  diamond,
  disc,
  down,
  fill,
  inside,
  mirrored,
  plate,
  rule,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { medal, qualityTone, tones } from '#assets/art/marks/looks'

/** Dusk runs down over a card that cannot be used: eight pictures of its way. */
const duskSteps = 8
for (let step = 1; step <= duskSteps; step++) {
  fixed(`card/cardui_mask_${step}`, 154, 210, (g, w, h) => {
    const shape = plate(2, 2, w - 4, h - 4, 11)
    const far = (step / duskSteps) * 1.3
    inside(g, shape, () => {
      const dusk = (share: number) => alpha('#1A2660', 0.56 * share)
      const edge = (way: number) => Math.min(1, Math.max(0, way))
      fill(
        g,
        shape,
        across(g, 0, 0, w * 0.5, h, [
          [0, dusk(1)],
          [edge(far - 0.3), dusk(1)],
          [edge(far), dusk(step === duskSteps ? 1 : 0)],
          [1, dusk(step === duskSteps ? 1 : 0)],
        ]),
      )
    })
  })
}

fixed('card/huanxiangbianzhi_icon', 84, 84, medal('magic-swirl', tones.purple))

/** Below the picture of a seat: where its numbers stand. */
nineSlice('battle/seat/foot', 150, 66, 20, (g, w, h) => {
  const shape = plate(3, -20, w - 6, h + 17, 11)
  inside(g, shape, () => {
    g.fillStyle = down(g, 0, h, ['#16225A', '#0B1232', '#070B1C'])
    g.fillRect(0, 0, w, h)
    rule(g, 10, 0, w - 20, 0.8, 1.4)
  })
})

nineSlice('battle/operate/button_off', 140, 60, 24, (g, w, h) => {
  const shape = plate(3, 3, w - 6, h - 6, 11)
  fill(g, shape, 'rgba(8,13,44,.5)')
  stroke(g, shape, alpha('#8694B6', 0.45), 1.5)
})

/** What a hidden hero has lost, pinned to the corner of his card. */
fixed('battle/hero/hurtbg', 50, 34, (g, w, h) => {
  const shape = plate(3, 3, w - 6, h - 6, 7)
  fill(g, shape, down(g, 0, h, ['#8E2434', '#4A1022']))
  stroke(g, shape, '#0A0D1E', 4)
  stroke(g, shape, wire(g, 0, h), 1.8)
})

/** Rides on the end of the time that is left. */
fixed('battle/operate/seconds', 42, 42, (g, w, h) => {
  const shape = disc(w / 2, h / 2, w / 2 - 3)
  fill(g, shape, around(g, w / 2, 12, 0, 30, ['#2C428E', '#0D1638']))
  stroke(g, shape, '#0A0D1E', 4)
  stroke(g, shape, wire(g, 0, h), 2.2)
})

/** A piece of equipment in the list of a seat, by quality. */
for (let quality = 1; quality <= 5; quality++) {
  const { main, dark } = qualityTone(quality)
  nineSlice(`battle/equip/bg_quality_${quality}`, 110, 24, 11, (g, w, h) => {
    const shape = plate(1, 1, w - 2, h - 2, 5)
    fill(g, shape, across(g, 0, 0, w, 0, [alpha('#0A0D1E', 0.94), alpha(dark, 0.94)]))
    stroke(g, shape, '#0A0D1E', 2.4)
    stroke(g, shape, main, 1.2)
  })
}

/** Round a boss, whom no player's border suits. */
fixed('battle/seat/boss', 182, 304, (g, w, h) => {
  const { light, main, dark, deep } = tones.red
  const shape = plate(15, 18, w - 30, h - 36, 13)
  withShadow(g, main, 12, 0, () => stroke(g, shape, outline.tile, 9))
  stroke(g, shape, down(g, 0, h, [light, main, dark, main, dark]), 6)
  stroke(g, plate(20, 23, w - 40, h - 46, 12), alpha('#FFD88C', 0.6))
  g.save()
  g.translate(w / 2, 0)
  mirrored(g, () => {
    const horn = new Path2D('M14 28C44 32 62 20 64 2 74 26 54 46 14 40Z')
    fill(g, horn, down(g, 0, 40, ['#FFF3CF', '#D98A4A', deep]))
    stroke(g, horn, outline.tile, 2)
  })
  g.restore()
  for (const [x, y, r] of [
    [w / 2, 26, 12],
    [15, h - 20, 9],
    [w - 15, h - 20, 9],
  ] as const) {
    diamond(g, x, y, r + 3, outline.tile)
    diamond(g, x, y, r, main)
    diamond(g, x, y, r / 2.5, '#FFF3CF')
  }
})
