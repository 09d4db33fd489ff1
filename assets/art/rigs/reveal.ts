// Around somebody or something new: what bursts when the light falls on a god, and how a card gleams by its quality.
import { rig } from '#engine'
import { lights } from './draws'
import { beam, breath, by, figure, flash, type Key, type Piece, piece, rays, ring } from './pieces'
import { rising, shards, sparks } from './swarms'
import { tones } from './tones'

const { cream, gold } = tones

/** When the shape before the sun turns into a god. */
const revealSeconds = 0.5

/** Small lights that keep rising. */
const embers = (seconds: number, at = 0) =>
  rising({ color: 0xffe2a6, count: 22, width: 900, height: 620, at, seconds, size: 1.1 })

rig(/^UI\/newGet\/dawn/, () =>
  figure({
    animation: [
      piece(
        { picture: 'fx/flare', scale: 0 },
        {
          scale: by([revealSeconds - 0.06, 0.2], [revealSeconds, 1.1], [1.5, 1.35, 'sineOut']),
          angle: by([revealSeconds, 0], [1.5, 22, 'sineOut']),
          fade: by([revealSeconds - 0.06, 0], [revealSeconds, 1], [revealSeconds + 0.2, 0.6], [1.5, 0, 'sineOut']),
        },
      ),
      ring(gold, 1500, { at: revealSeconds, seconds: 0.6 }, 'ring'),
      ring(gold, 1900, { at: revealSeconds + 0.08, seconds: 0.7 }, 'burst'),
      piece(
        { picture: 'fx/splinters', solid: true, scale: 0 },
        {
          scale: by([revealSeconds, 0.2], [1.9, 1.3, 'expoOut']),
          angle: by([revealSeconds, 0], [1.9, 12]),
          fade: by([revealSeconds, 0], [revealSeconds + 0.01, 1], [1.1, 1], [1.9, 0]),
        },
      ),
      sparks({ color: cream, count: 46, reach: 900, weight: 300, at: revealSeconds, seconds: 0.9, size: 2 }),
      shards({ color: gold, count: 26, reach: 760, weight: 420, at: revealSeconds, seconds: 1.2, size: 1.2 }),
      embers(3, 0.8),
    ],
    loop: [embers(5)],
  }),
)

/** When the number of a new level comes down on its medal. */
export const strikeSeconds = 0.22

/** A level is reached, or a status: light bursts from under the number, then small lights keep rising. */
rig(/^UI\/levelup\/levelup$/, () => {
  const burst = (color: number) => [
    flash(cream, 760, { at: strikeSeconds, seconds: 0.35 }),
    ring(color, 1100, { at: strikeSeconds, seconds: 0.6 }),
    ring(cream, 900, { at: strikeSeconds + 0.06, seconds: 0.5 }, 'burst'),
    sparks({ color, count: 34, reach: 620, weight: 420, at: strikeSeconds, seconds: 1.1, size: 1.7 }),
    embers(2.4, 0.5),
  ]
  return figure({ animation: burst(gold), loop: [embers(5)], animation2: burst(tones.violet), loop2: [embers(5)] })
})

/** Behind the card: before the sun only what covers it has a colour. The better the card, the more rays. */
function gleam(quality: number, seconds: number, turn: number, fade: (low: number, high: number) => Key[]): Piece[] {
  const color = lights[quality]!
  const size = 760 + quality * 110
  const wheel = (from: number, way: number, k: number) =>
    piece(
      { picture: 'fx/card_rays', color, w: size * k, h: size * k, solid: true },
      { angle: by([0, from], [seconds, from + way]), fade: fade(0.5, 0.85) },
    )
  const aura = piece({ picture: 'fx/glow', color, w: 940, h: 1120, solid: true }, { fade: fade(0.6, 0.8) })
  return quality < 2 ? [aura] : [aura, wheel(0, turn, 1), wheel(-20, -turn, 0.9)]
}

rig(/^UI\/newGet\/shanguang(\d)_2/, ([, quality]) => {
  const q = Number(quality)
  const roundSeconds = 4
  return figure({
    animation: [
      rays(lights[q]!, 1100 + q * 120, { seconds: 0.9 }, 0.9),
      ...gleam(q, 0.9, 0, low => by([0, 0], [0.3, 0], [0.9, low])),
    ],
    loop: [
      ...gleam(q, roundSeconds, 8, (low, high) => breath(roundSeconds, low, high)),
      rising({ color: cream, count: q * 6, width: 460, height: 640, seconds: roundSeconds, size: 1.3 }),
    ],
  })
})

rig(/^UI\/newGet\/shanguang(\d)_1/, ([, quality]) => {
  const q = Number(quality)
  const color = lights[q]!
  const seconds = 0.8
  return figure({
    animation: [
      flash(cream, 900 + q * 200, { seconds: 0.3 }),
      ring(color, 900 + q * 120, { at: 0.04, seconds: 0.5 }, 'ring'),
      ...(q < 3 ? [] : [beam(cream, 420, 1300, { seconds: 0.5 }), ring(color, 1300, { at: 0.12, seconds }, 'burst')]),
      sparks({ color: cream, count: 10 + q * 8, reach: 420 + q * 60, weight: 420, seconds, size: 1.6 }),
      shards({ color, count: q * 6, reach: 380 + q * 50, seconds, size: 1.1 }),
    ],
  })
})
