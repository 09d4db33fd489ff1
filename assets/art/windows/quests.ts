// The day as the sun's way over the four worlds, and the rows of its tasks.
import { paintClouds, paintLand, paintRays, paintShade, paintSky, paintSun } from '#assets/art/backgrounds/scenery'
import { across, alpha, around, disc, down, fill, inside, plate, rule, stroke, wire } from '#assets/art/core/brush'
import { clear, fadeBy, opaque } from '#assets/art/core/layers'
import { outline } from '#assets/art/core/palette'
import { paintRim } from '#assets/art/kit/frames'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'

const width = 2000
/**
 * Sky and sun share this height, so the sun can be moved sideways over the sky without a change of
 * level.
 */
const height = 276

/** The horizon of the four worlds; the sun is a picture of its own, for it moves. */
fixed('quests/sky', width, height, (g, w, h) => {
  paintSky(g, w, h, ['#0A1030', '#1A2C78', '#4A56B8', '#B58AC8'], 14)
  const far = down(g, -150, 0, ['#3C4CA6', '#8A74C4'])
  for (const [x, scale] of [
    [150, 1],
    [600, 0.8],
    [960, 1],
    [1380, 0.9],
    [1660, 1],
  ] as const)
    paintLand(g, 'peaks', x, 206, scale, far)
  // The nearer row is painted after the peaks on the same foot of 206, and it alone gets a bright
  // edge.
  const near = down(g, -150, 0, ['#2A3A8C', '#6A60BC'])
  const edge = alpha('#FFE2A6', 0.65)
  for (const [name, x] of [
    ['temple', 508],
    ['hall', 790],
    ['pagoda', 1160],
    ['pyramid', 1400],
  ] as const)
    paintLand(g, name, x, 206, 1.15, near, edge)
  paintShade(g, w, 70, 0, 0.7)
  // Left of 200 the dark stays at 0.9, for a gradient keeps its first colour before its start; it
  // is gone at 520, where the rectangle ends.
  g.fillStyle = across(g, 200, 0, 520, 0, [alpha('#080D28', 0.9), alpha('#080D28', 0)])
  g.fillRect(0, 0, 520, h)
})

fixed('quests/sun', 1000, height, (g, w, h) => {
  const [x, y] = [w / 2, 118]
  // The glow's radius is half the width, 500, far more than the height, so the picture cuts it
  // above and below.
  g.fillStyle = around(g, x, y, 40, w / 2, [
    [0, alpha('#FFE3A0', 0.95)],
    [0.3, alpha('#FFB45A', 0.5)],
    [1, alpha('#FF9A5A', 0)],
  ])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 80, to: w / 2, count: 36, color: '#FFF0C0', opacity: 0.55 })
  paintSun(g, x, y, 92, ['#FFFDF0', '#FFE6A4', '#F2A24E'])
  // The light ends before the picture does.
  fadeBy(g, w, h, around(g, x, y, w * 0.2, w * 0.47, [opaque, clear]))
})

fixed('quests/clouds', width, 110, (g, w, h) => {
  paintClouds(g, w, h, { y: 38, colors: ['#8E8CE0', '#3C4CB0', '#18246A'], size: 0.6, seed: 31 })
  // Lower and darker than the row before, and painted over it as the nearer one.
  paintClouds(g, w, h, { y: 74, colors: ['#3E50B4', '#17246A', '#0A1030'], size: 0.62, seed: 12 })
  g.fillStyle = across(g, 0, 0, w, 0, [alpha('#FFD88C', 0.15), '#FFE7B0', alpha('#FFD88C', 0.15)])
  g.fillRect(0, h - 2, w, 2)
})

/** What a task adds to the day: a small sun with room for its number. */
fixed('quests/score', 84, 84, (g, w) => {
  const c = w / 2
  // The rays begin at 24, under the face with its radius of 29, so no gap opens between them; they
  // end at 42, the edge of the picture.
  paintRays(g, c, c, { from: 24, to: 42, count: 16, color: '#FFE2A6', opacity: 1, width: 0.6 })
  const face = disc(c, c, 29)
  fill(g, face, down(g, c - 29, c + 29, ['#FFFDF0', '#FFE3A0', '#EE9E46']))
  stroke(g, face, outline.panel, 5)
  stroke(g, face, wire(g, 8, w - 8), 2.6)
  stroke(g, disc(c, c, 24), alpha('#B5652E', 0.45), 1.2)
})

/** The week's chests stand in the evening. */
nineSlice('quests/week', 340, 400, 60, (g, w, h) => {
  const shape = plate(4, 4, w - 8, h - 8, 18)
  fill(g, shape, down(g, 0, h, ['#4A3A9C', '#232A74', '#0E1640']))
  inside(g, shape, () => {
    paintRays(g, w / 2, 10, { from: 20, to: 420, count: 28, color: '#D8C8FF', opacity: 0.22 })
    rule(g, 20, 72, w - 40, 0.7, 1.5)
  })
  paintRim(g, w, h, 4)
})

/**
 * The keys become the names quests/row and quests/row_ready. The plain row lets a little of its
 * ground through at 0.96, the ready one is opaque.
 */
const rows = {
  row: { colors: [alpha('#2A3E98', 0.96), alpha('#131E50', 0.96)], line: alpha('#8FA6E8', 0.45) },
  row_ready: { colors: ['#B4782E', '#5A3C4E', '#2C3474'], line: '#FFE0A0' },
}
for (const [name, { colors, line }] of Object.entries(rows)) {
  nineSlice(`quests/${name}`, 1168, 108, 20, (g, w, h) => {
    // Inset and radius take 14 units, which fit into the margin of 20 that does not stretch.
    const shape = plate(3, 3, w - 6, h - 6, 11)
    fill(g, shape, across(g, 0, 0, w, 0, colors))
    stroke(g, shape, outline.tile, 4)
    stroke(g, shape, line, 1.8)
  })
}
