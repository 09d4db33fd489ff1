// Where every adventure begins: four islands over the clouds, each with what it promises.
import {
  type Land,
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintSky,
  paintStar,
} from '#assets/art/backgrounds/scenery'
import { across, alpha, around, at, down, glint, mix, type Pen, type Stops } from '#assets/art/core/brush'
import { clear, faded, opaque } from '#assets/art/core/layers'
import { forces } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { Pose, paintFigure } from '#assets/art/figures/figure'
import { gods } from '#assets/art/figures/gods'
import { fixed } from '#assets/art/kit/nineSlice'
import { paintTreasure } from '#assets/art/things/hoards'
import { paintIsland, paintWay } from './islands'
import { landLook } from './lands'
import { paintShip } from './ship'

/**
 * The sky's glow, rays and rings share this middle; the light on the clouds takes only its x.
 */
const sunX = 660
const sunY = 380

/** From the lands of the morning to those of the night. */
const horizon: [Land, x: number, scale: number, color: string][] = [
  ['peaks', 110, 1.4, '#B4443E'],
  ['pagoda', 262, 1.5, '#A03A3C'],
  ['peaks', 840, 1.2, '#A0446A'],
  ['temple', 1010, 0.9, '#7A3F7C'],
  ['peaks', 1180, 1.5, '#53408C'],
  ['peaks', 1560, 1.3, '#343A86'],
  ['hall', 1420, 1, '#3C3A8A'],
  ['pyramid', 1690, 1, '#2A347C'],
]

/** Dawn rises behind the campaign; the right side is still night. */
fixed('popup/bg_adventure', 2000, 900, (g, w, h) => {
  paintSky(g, w, h, ['#070B1E', '#1C1B50', '#5A3A7C', '#C86A6A'], 21)
  const { light, main } = forces.china
  // The glow ends 980 from the sun, at x 1640, so the right end of the sky keeps its night
  // colours.
  g.fillStyle = around(g, sunX, sunY, 120, 980, [alpha('#FFD79A', 0.95), alpha(main, 0.62), alpha('#7C1F4C', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, sunX, sunY, { from: 190, to: 1500, count: 40, color: '#FFE9BE', opacity: 0.26 })
  paintRings(g, sunX, sunY, 372, 0.5)
  // Every land stands at 620 and is painted before the clouds, whose first bank at 600 comes over
  // their feet. Later entries cover earlier ones where they overlap.
  for (const [land, x, scale, color] of horizon)
    paintLand(g, land, x, 620, scale, down(g, -200, 0, [mix(color, '#FFD2B8', 0.16), color]), alpha('#FFE9BE', 0.4))
  const bank = (y: number, colors: [string, string, string], size: number, seed: number) =>
    paintClouds(g, w, h, { y, colors, size, seed })
  // From back to front: each bank lies lower, is larger and darker, and must be painted after the
  // one before it.
  bank(600, ['#B77BB0', '#5B4696', '#2B2C70'], 0.8, 31)
  bank(720, ['#6D5BB4', '#37387F', '#171F56'], 1.1, 32)
  bank(830, ['#46489A', '#20286A', '#0B1236'], 1.3, 33)
  // A second light, painted after the clouds so that it falls on them; the first one lies behind
  // them.
  g.fillStyle = around(g, sunX, 700, 0, 640, [alpha(light, 0.5), alpha(main, 0.35), alpha(main, 0)])
  g.fillRect(0, 0, w, h)
})

/**
 * Squaring the draw keeps most sparks small: 0.5 gives a size of 7, while the limit is 16. Callers
 * pass less than the picture's height to keep sparks out of its lower part.
 */
function paintSparks(g: Pen, w: number, h: number, count: number, color: string, seed: number): void {
  const next = random(seed)
  for (let i = 0; i < count; i++) glint(g, next() * w, next() * h, 4 + next() ** 2 * 12, color)
}

/** The way to the god of the first land, from island to island. */
fixed('adventure/hub/wsqz', 1120, 860, (g, w, h) => {
  const look = landLook(1)
  const { light, main, dark, deep } = forces[look.force]
  const [x, y] = [700, 330]
  paintStar(g, x, y, 236, { sun: look.sun, corona: '#FFE2A6', glow: main })
  // The pose is spread last, so it wins over whatever the god or the land's style says.
  const god = { ...gods[look.god]!, ...look.style, pose: Pose.turned }
  // The figure dissolves between 560 and 640, where the clouds begin. It has to be painted on the
  // part it is given, not on g, for the mask to act on it alone.
  faded(g, w, h, down(g, 560, 640, [opaque, clear]), part => paintFigure(part, x, y + 34, 1.96, look.force, 77, god))
  // The left end lies beyond the edge of all but the longest screens.
  const ends: Stops = [
    [0, clear],
    [0.05, opaque],
    [0.83, opaque],
    [1, clear],
  ]
  faded(g, w, h, across(g, 0, 0, w, 0, ends), part => {
    paintClouds(part, w, h, { y: 590, colors: [light, main, dark], size: 0.8, seed: 8 })
    paintClouds(part, w, h, { y: 690, colors: [mix(main, dark, 0.25), dark, deep], size: 1.1, seed: 9 })
  })
  // Heights on the map count upwards, so y is negative here and is negated for the canvas. The id
  // seeds the island's shape, and type 5 gives it a radius of 144 before the scale of 0.62.
  const stops = [
    { id: 5, type: 5, x: 390, y: -566, next: [9] },
    { id: 9, type: 5, x: 982, y: -582, next: [] },
  ]
  for (const stop of stops) at(g, stop.x, -stop.y, 0.62, () => paintIsland(g, stop, look))
  // Takes the stops as they are, since paintWay turns y round itself. It measures from the full
  // radii, not from the scaled islands.
  paintWay(g, stops[0]!, stops[1]!, '#FFF0CC')
  paintSparks(g, w, 560, 12, '#FFD88C', 5)
})

/** The temple where heroes live on as light. Its spirit stands on it. */
fixed('adventure/hub/yld', 440, 420, (g, w) => {
  const look = landLook(3)
  // Type 1 gets no building or peaks, which keeps the island's middle free.
  at(g, w / 2, 190, 1.06, () => paintIsland(g, { id: 31, type: 1, x: 0, y: 0, next: [] }, look))
})

/** A ship of the north, under sail. */
fixed('adventure/hub/ylyz', 640, 460, (g, w, h) => {
  const { light, main, dark } = forces.norse
  at(g, w / 2 - 10, 312, 1.03, () => paintShip(g, forces.norse))
  // Painted after the ship, so the clouds lie over its lower part. They are gone 300 from the
  // middle, 20 short of the picture's sides.
  faded(g, w, h, around(g, w / 2, 360, 150, 300, [opaque, clear]), part =>
    paintClouds(part, w, h, { y: 356, colors: [light, main, dark], size: 0.56, seed: 44 }),
  )
})

/** Gold that grows while a spirit guards it. */
fixed('adventure/hub/baoku', 440, 420, (g, w) => {
  const look = landLook(4)
  const x = w / 2
  // The glow's radius equals the height of its middle, so it fades out just at the upper edge; the
  // rays stop at 158 for the same reason.
  g.fillStyle = around(g, x, 160, 0, 160, [alpha('#FFF3CF', 0.95), alpha('#FFC046', 0.45), alpha('#FFC046', 0)])
  g.fillRect(0, 0, w, 330)
  paintRays(g, x, 160, { from: 20, to: 158, count: 20, color: '#FFE7A0', opacity: 0.6 })
  at(g, x, 200, 1.06, () => paintIsland(g, { id: 12, type: 1, x: 0, y: 0, next: [] }, look))
  // Comes after the island, because the hoard lies on it.
  at(g, x, 222, 0.74, () => paintTreasure(g))
  paintSparks(g, w, 230, 7, '#FFF3CF', 6)
})
