// The first seven days: northern lights over the goddess who waits at their end.
import { paintAurora } from '#assets/art/backgrounds/aurora'
import {
  paintClouds,
  paintLand,
  paintNight,
  paintRays,
  paintRings,
  paintShade,
  paintSky,
  paintSun,
} from '#assets/art/backgrounds/scenery'
import { across, alpha, around, down, inside, plate, rule } from '#assets/art/core/brush'
import { clear, fadeBy, opaque } from '#assets/art/core/layers'
import { gold } from '#assets/art/core/palette'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { paintScene } from '#assets/art/kit/openings'

/** Where the sun stands; the goddess stands before it. */
const sun = { x: 1496, y: 286 }

fixed('popup/bg_sevenDays', 2000, 900, (g, w, h) => {
  const { x, y } = sun
  paintSky(g, w, h, ['#070B2C', '#101E6A', '#14509A', '#3AC0B4'], 18)
  // The rays start at 150, inside the sun's radius of 182, so the sun painted later hides their
  // inner ends.
  paintRays(g, x, y, { from: 150, to: 900, count: 36, color: '#6AF0E0', opacity: 0.22 })
  paintAurora(g, w, { y: 430, height: 400, wave: 0.6, colors: ['#18D890', '#4A3CF0'], opacity: 0.62 })
  paintAurora(g, w, { y: 270, height: 260, wave: 2.4, colors: ['#18A8D8', '#B030E0'], opacity: 0.6 })
  // The glow is gone at 360, and its clear last colour carries on from there, so filling the whole
  // picture adds nothing farther out.
  g.fillStyle = around(g, x, y, 120, 360, [alpha('#FFF0C0', 0.8), alpha('#9AF0D0', 0.22), alpha('#9AF0D0', 0)])
  g.fillRect(0, 0, w, h)
  const stone = down(g, -210, 0, ['#16407A', '#4AA0AC'])
  // The peaks come first and the hall before them, with the same foot at 590. The clouds follow
  // later at 560, so they can lie over that foot.
  for (const [left, scale] of [
    [980, 1.3],
    [1640, 1.4],
  ] as const)
    paintLand(g, 'peaks', left, 590, scale, stone, alpha('#E8FFF4', 0.6))
  paintLand(g, 'hall', 1170, 590, 1, down(g, -170, 0, ['#123468', '#3A8C9C']), alpha('#FFE2A6', 0.7))
  paintRings(g, x, y, 300, 0.7)
  paintSun(g, x, y, 182, ['#FFFFFA', '#FFF0C0', '#F6C070'])
  paintClouds(g, w, h, { y: 560, colors: ['#D8FFF0', '#4AA4B0', '#14406E'], size: 0.7, seed: 6 })
  paintNight(g, 1330, 1090, '#0A1238', 0.93)
  paintShade(g, w, 140, 0, 0.6)
})

/** The way of the points lies on it. */
fixed('sevenDays/ground', 2000, 250, (g, w, h) => {
  g.fillStyle = down(g, 0, h, ['#1E3A86', '#14245E', '#0A1034'])
  g.fillRect(0, 0, w, h)
  // The rays spring from 60 above the strip, at the same x as the sun of the background, so both
  // seem to have one source. The square plate keeps them within the picture.
  inside(g, plate(0, 0, w, h, 0), () =>
    paintRays(g, sun.x, -60, { from: 60, to: 1500, count: 60, color: '#8FE8E0', opacity: 0.16 }),
  )
  // Bright in the middle and weaker at both ends. Below this line of 3 a fainter one of 1 lies at
  // height 7, with 4 left free between them.
  g.fillStyle = across(g, 0, 0, w, 0, [alpha(gold[1], 0.3), '#FFF0C4', alpha(gold[1], 0.3)])
  g.fillRect(0, 0, w, 3)
  g.fillStyle = alpha(gold[1], 0.35)
  g.fillRect(0, 7, w, 1)
})

/** Before the goddess. */
fixed('sevenDays/clouds', 1000, 200, (g, w, h) => {
  paintClouds(g, w, h, { y: 60, colors: ['#E4FFF4', '#4AA4B0', '#1E3A86'], size: 0.6, seed: 14 })
  // The left 220 of 1000 fade in; the right edge stays whole.
  fadeBy(g, w, h, across(g, 0, 0, w * 0.22, 0, [clear, opaque]))
})

/** The great prize at the end of the way. */
nineSlice('sevenDays/prize', 430, 176, 60, (g, w, h) => {
  paintScene(g, w, h, across(g, 0, 0, w, h, ['#F4BC58', '#A85A3A', '#4A2450']), () => {
    // At a height of 176 the centre is 88, 88, so rays and glow have their heart in the middle of
    // the left square.
    paintRays(g, 88, h / 2, { from: 20, to: 460, count: 30, color: '#FFF6D0', opacity: 0.5 })
    g.fillStyle = around(g, 88, h / 2, 10, 150, [alpha('#FFF3CF', 0.85), alpha('#FFD060', 0)])
    g.fillRect(0, 0, w, h)
    // Darkens from 150 to 230 and holds that shade to the right edge, where the overlong rectangle
    // is cut off.
    g.fillStyle = across(g, 150, 0, 230, 0, [alpha('#2A1038', 0), alpha('#2A1038', 0.6)])
    g.fillRect(150, 0, w, h)
    rule(g, 170, h / 2 + 8, w - 190, 0.7, 1.5)
  })
})
