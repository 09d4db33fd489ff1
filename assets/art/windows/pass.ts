// The season's track: a sunrise behind its showcase, the ground of both rows, and the cells of the levels.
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
import {
  across,
  alpha,
  around,
  bead,
  disc,
  down,
  fill,
  inside,
  plate,
  rule,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { gold, outline } from '#assets/art/core/palette'
import { paintRim } from '#assets/art/kit/frames'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'

/** Where the sun stands; the showcase stands before it. */
const sun = { x: 800, y: 272 }

fixed('popup/bg_battlepass', 2000, 900, (g, w, h) => {
  paintSky(g, w, h, ['#0A1034', '#2A3396', '#7E5CC0', '#F2A27A'], 17)
  g.fillStyle = around(g, sun.x, sun.y, 120, 900, [alpha('#FFD08A', 0.85), alpha('#E888A0', 0.35), alpha('#E888A0', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, sun.x, sun.y, { from: 160, to: 1250, count: 40, color: '#FFF0C0', opacity: 0.42 })
  const stone = down(g, -150, 0, ['#4A4AA6', '#B07ABC'])
  const edge = alpha('#FFE9B8', 0.7)
  // The lands share a foot at 470, which the clouds at 424 cover later. Rings and sun are painted
  // after the lands and so lie over them.
  paintLand(g, 'peaks', 180, 470, 1.2, stone)
  paintLand(g, 'temple', 400, 470, 1.7, stone, edge)
  paintLand(g, 'peaks', 1000, 470, 1, stone)
  paintLand(g, 'temple', 1130, 470, 1.3, stone, edge)
  paintLand(g, 'peaks', 1420, 470, 1.3, stone)
  paintRings(g, sun.x, sun.y, 330, 0.6)
  paintSun(g, sun.x, sun.y, 214, ['#FFFEF4', '#FFE9AE', '#F6AC60'])
  paintClouds(g, w, h, { y: 424, colors: ['#FFD8C0', '#C088C8', '#4A3E9C'], size: 0.8, seed: 8 })
  // Darkens from 480 towards the left edge and from 1240 towards the right one, which leaves the
  // middle round the sun at 800 clear.
  paintNight(g, 480, 0, '#0A1034', 0.92)
  paintNight(g, w - 760, w, '#0A1034', 0.88)
  paintShade(g, w, 150, 0, 0.7)
})

/** Both rows lie on it: the advanced one in golden light, the common one in the blue below. */
fixed('pass/ground', 2000, 470, (g, w, h) => {
  // The stop at 0.46 lies 216 units down, just below the 198 to which the golden rays are cut.
  g.fillStyle = down(g, 0, h, [
    [0, '#4E3A9E'],
    [0.24, '#2E2A7C'],
    [0.46, '#182258'],
    [1, '#0A1030'],
  ])
  g.fillRect(0, 0, w, h)
  // The rays start from a point 160 above the picture, so they fall downwards over the whole
  // width. Their length of 1100 is enough for the farthest corner of the strip, about 1062 away.
  inside(g, plate(0, 0, w, 198, 0), () =>
    paintRays(g, w / 2, -160, { from: 100, to: 1100, count: 60, color: '#FFC65A', opacity: 0.16 }),
  )
  g.fillStyle = across(g, 0, 0, w, 0, [alpha(gold[1], 0.3), '#FFF0C4', alpha(gold[1], 0.3)])
  g.fillRect(0, 0, w, 3)
  g.fillStyle = alpha(gold[1], 0.35)
  g.fillRect(0, 7, w, 1)
  g.fillStyle = 'rgba(5,9,26,.6)'
  g.fillRect(0, h - 92, w, 92)
  rule(g, 0, h - 93, w, 0.6, 1.5)
})

/** The columns come out of the shade behind it. */
fixed('pass/edge', 26, 364, (g, w, h) => {
  g.fillStyle = across(g, 0, 0, w, 0, ['rgba(10,12,44,.7)', 'rgba(10,12,44,0)'])
  g.fillRect(0, 0, w, h)
  // Zero opacity at both ends lets the line run out instead of being cut off.
  g.fillStyle = down(g, 0, h, [alpha(gold[1], 0), gold[1], gold[2], alpha(gold[1], 0)])
  g.fillRect(0, 0, 2.5, h)
})

/**
 * The keys are part of the picture names, so renaming one renames its picture. Two colours or
 * three may be given, since the gradient spreads over as many as it gets.
 */
const cells = {
  bg_db_g_01: { colors: ['#F6CC78', '#C07A38', '#6E3A3E'], line: '#FFF0C4' },
  bg_db_g_02: { colors: ['#E0AC58', '#A4602E', '#5A2E3A'], line: '#FFF0C4' },
  bg_db_d_01: { colors: ['#3E5CC4', '#182660'], line: '#8FA6E8' },
  bg_db_d_02: { colors: ['#2E48A4', '#121C4C'], line: '#8FA6E8' },
}
for (const [name, { colors, line }] of Object.entries(cells)) {
  // The margin of 16 holds the whole corner, which takes 2 of inset and 10 of radius, so
  // stretching leaves the rounding alone.
  nineSlice(`popup/battlepass/${name}`, 122, 150, 16, (g, w, h) => {
    const shape = plate(2, 2, w - 4, h - 4, 10)
    fill(g, shape, down(g, 0, h, colors))
    stroke(g, shape, outline.tile, 4)
    stroke(g, shape, alpha(line, 0.7), 1.5)
  })
}

/** Over a cell whose reward was taken. */
nineSlice('pass/taken', 122, 150, 16, (g, w, h) => fill(g, plate(2, 2, w - 4, h - 4, 10), 'rgba(8,12,36,.5)'))

/** Round a cell with something to take. */
nineSlice('pass/ready', 150, 178, 40, (g, w, h) => {
  // The picture is 28 units wider and higher than a cell. Laid centrally, its plate at 16 falls on
  // the cell's own plate: 14 of overhang plus the cell's inset of 2. The overhang is room for the
  // glow.
  const shape = plate(16, 16, w - 32, h - 32, 10)
  for (const blur of [12, 6]) withShadow(g, '#FFD060', blur, 0, () => stroke(g, shape, '#FFD060', 4))
  stroke(g, shape, '#FFF3CF', 3)
})

/** The level's number on the line between the rows. */
const marks = {
  /** reached, with something left to take */
  bg_qh_a: { colors: ['#F0B04A', '#B86A1E', '#7A3E12'], line: '#FFF3CF' },
  /** not reached */
  bg_qh_b: { colors: ['#2E4490', '#1B2A66', '#101A44'], line: '#8694B6' },
  /** all taken */
  bg_qh_c: { colors: ['#7A6450', '#4E3E3C', '#2C2630'], line: '#C79A5C' },
}
for (const [name, { colors, line }] of Object.entries(marks)) {
  nineSlice(`popup/battlepass/${name}`, 84, 42, 20, (g, w, h) => {
    // Both slanted ends take 14 units, less than the margin of 20, so only the straight part
    // between them stretches with the width.
    const shape = new Path2D(`M14 3H${w - 14}L${w - 3} ${h / 2}L${w - 14} ${h - 3}H14L3 ${h / 2}Z`)
    fill(g, shape, down(g, 0, h, colors))
    stroke(g, shape, outline.tile, 5)
    stroke(g, shape, line, 2)
  })
}

/** The next great reward, at the end of the track. */
fixed('pass/featured', 236, 372, (g, w, h) => {
  const shape = plate(5, 5, w - 10, h - 10, 18)
  fill(g, shape, down(g, 0, h, ['#F0B45A', '#8A3E5E', '#1E2466']))
  inside(g, shape, () => {
    paintRays(g, w / 2, 118, { from: 30, to: 330, count: 30, color: '#FFF0C0', opacity: 0.5 })
    g.fillStyle = around(g, w / 2, 118, 20, 150, [alpha('#FFF3CF', 0.9), alpha('#FFD060', 0)])
    g.fillRect(0, 0, w, h)
  })
  paintRim(g, w, h)
})

/** The advanced pass: a ticket of gold. */
fixed('pass/offer', 360, 196, (g, w, h) => {
  const shape = plate(5, 5, w - 10, h - 10, 18)
  fill(g, shape, across(g, 0, 0, w, h, ['#8E4CE0', '#5A2CB0', '#2C1470']))
  inside(g, shape, () => {
    // Rays, glow and ticket share the centre 282, 74; move one and the others have to follow.
    paintRays(g, 282, 74, { from: 20, to: 420, count: 26, color: '#F0C8FF', opacity: 0.45 })
    g.fillStyle = around(g, 282, 74, 10, 130, [alpha('#FFF0C0', 0.85), alpha('#FFC8FF', 0)])
    g.fillRect(0, 0, w, h)
    glyph(g, 'ticket', 282, 74, 138, {
      fill: ['#FFFDF0', '#FFDC86', '#D08A30'],
      under: '#4A1E10',
      underWidth: 26,
      rotate: -0.08,
    })
    // Comes after the ticket, so whatever of it lies below 116 is darkened too.
    g.fillStyle = down(g, h - 80, h, [alpha('#1A0C44', 0), alpha('#1A0C44', 0.75)])
    g.fillRect(0, h - 80, w, 80)
  })
  paintRim(g, w, h)
})

/** Round the number of the player's level, which lies on the dark between the branches. */
fixed('pass/laurels', 152, 116, (g, w, h) => {
  g.translate(w / 2, h / 2)
  // Stretches the wreath and the dark patch over its middle alike: the patch's radius of 44
  // becomes about 59 to the sides and stays 44 up and down.
  g.scale(1.34, 1)
  glyph(g, 'laurels', 0, 0, 108, { fill: ['#E0B062', '#A8763A', '#6E4420'], under: '#0C1434', underWidth: 20 })
  g.fillStyle = around(g, 0, 0, 18, 44, [alpha('#0A1030', 0.95), alpha('#0A1030', 0)])
  g.fillRect(-44, -44, 88, 88)
})

fixed('pass/lock', 36, 36, (g, w) => {
  const face = disc(w / 2, w / 2, 15)
  fill(g, face, down(g, 0, w, ['#6A3A8C', '#2A1450']))
  stroke(g, face, outline.tile, 4)
  stroke(g, face, gold[1], 1.8)
  glyph(g, 'padlock', w / 2, w / 2 - 0.5, 19, { fill: ['#FFFBEA', '#FFD88C'] })
})

/** Round a level with a great reward. */
nineSlice('pass/great', 134, 162, 50, (g, w, h) => {
  // With 6 units of overhang round a cell, this plate runs one unit outside the cell's own.
  const shape = plate(7, 7, w - 14, h - 14, 11)
  stroke(g, shape, outline.tile, 7)
  stroke(g, shape, wire(g, 0, h), 4)
  for (const x of [11, w - 11]) for (const y of [11, h - 11]) bead(g, x, y, 5)
  const crest = new Path2D('M0 0L13 8 40 7 24 17 0 27-24 17-40 7-13 8Z')
  // The crest is drawn round a middle of zero. The shift comes after frame and beads because it
  // applies to everything painted later.
  g.translate(w / 2, 0)
  fill(g, crest, down(g, 0, 27, ['#FFFDF0', '#FFCE57', '#96601C']))
  stroke(g, crest, outline.tile, 1.6)
})
