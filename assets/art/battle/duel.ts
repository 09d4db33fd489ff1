// A duel: two halves of sky break against each other across the table.

import { paintClouds, paintRays, paintRings, paintSky } from '#assets/art/backgrounds/scenery'
import { alpha, around, disc, down, fill, inside, plate, stroke, wire, withShadow } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { headOf, Pose, paintFigure } from '#assets/art/figures/figure'
import { portrait } from '#assets/art/figures/portraits'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { sides, tornEdge } from './sides'

/**
 * Height of the whole field; pictures of another height call theirs `height` so as not to hide
 * this one.
 */
const h = 258
const halfWidth = 1240
/**
 * Each half reaches this far past the meeting line. The crack swings from -44 to 62 around it, so
 * both torn edges fit within their pictures.
 */
const overlapWidth = 140
/** Where the halves meet, from top to bottom; x counts from the middle. */
const crack = [
  [62, -10],
  [30, 62],
  [50, 88],
  [-8, 172],
  [14, 196],
  [-44, 268],
] as const

// Both halves come from the same steps, mirrored through `left`; only colours and seeds differ
// otherwise.
for (const [name, side] of Object.entries(sides)) {
  const left = name === 'left'
  // The meeting line in the picture's own x: 1240 - 140 = 1100 on the left, 140 on the right. Laid
  // line on line, the halves span 2200.
  const middle = left ? halfWidth - overlapWidth : overlapWidth
  // Builds the path when a picture is painted, not when the module loads; the field and its clouds
  // are cut by the same edge.
  const torn = () => tornEdge(crack, middle, left ? 0 : halfWidth)
  fixed(`duel/${name}`, halfWidth, h, g =>
    inside(g, torn(), () => {
      // Outwards from the meeting line: x is 510 on the left and 730 on the right.
      const sun = middle + (left ? -590 : 590)
      paintSky(g, halfWidth, h, side.sky, left ? 5 : 9)
      // Centred on the meeting line, as the rays are, so the light of both halves comes from one
      // point.
      g.fillStyle = around(g, middle, h / 2, 0, 760, [
        alpha(side.glow, 0.95),
        alpha(side.glow, 0.3),
        alpha(side.glow, 0),
      ])
      g.fillRect(0, 0, halfWidth, h)
      paintRays(g, middle, h / 2, { from: 60, to: 1000, count: 44, color: side.ray, opacity: 0.4 })
      paintRings(g, sun, 120, 190, 0.5)
      g.fillStyle = around(g, sun, 120, 80, 300, [alpha(side.corona, 0.6), alpha(side.corona, 0)])
      g.fillRect(0, 0, halfWidth, h)
      fill(g, disc(sun, 120, 128), down(g, -10, 250, side.sun))
      stroke(g, disc(sun, 120, 128), '#FFF3CF', 2.5)
      paintClouds(g, halfWidth, h, { y: 216, colors: side.far, size: 0.5, seed: left ? 3 : 8 })
    }),
  )
  /** Before the gods. */
  fixed(`duel/clouds_${name}`, halfWidth, 90, (g, w, height) => {
    // Shows the lowest 90 of the field: everything moves up by 168, so clouds at y 224 appear at
    // 56 and the torn edge still matches the half behind.
    g.translate(0, height - h)
    inside(g, torn(), () => paintClouds(g, w, h, { y: 224, colors: side.near, size: 0.6, seed: left ? 12 : 31 }))
  })
}

/** The god of a side, cut where the field ends; he looks to the middle. */
family(/^duel\/god_(left|right)\/(\d+)$/, match => ({
  w: 460,
  h: 340,
  paint: (g, w) => {
    const id = Number(match[2])
    const { hero, seed, style } = portrait(thing('hero', id), id)
    // Whatever he wears on his head reaches over the upper edge.
    const { top } = headOf(hero.force, seed, style)
    // Aims at 146 for the scaled `top`, within limits: a top of 100 gives 1.46, while 120 would
    // give 1.22 and is held at 1.36.
    const scale = Math.max(1.36, Math.min(1.48, 146 / top))
    g.translate(w / 2, 0)
    // Both gods are painted with the same yaw, so the left one is mirrored to face the other. The
    // origin must already be in the middle, or he would be flipped out of the picture.
    if (match[1] === 'left') g.scale(-1, 1)
    // Putting the origin at 14 + top * scale leaves 14 free above a point that is `top` high. The
    // overrides follow the spread so that they win over the portrait's own style.
    paintFigure(g, 0, 14 + top * scale, scale, hero.force, seed, {
      ...style,
      weapon: undefined,
      pose: Pose.upright,
      yaw: -1,
    })
  },
}))

/** The edges of the field. */
fixed('duel/edge', 400, 10, (g, w) => {
  g.fillStyle = '#1B0F0A'
  g.fillRect(0, 0, w, 10)
  // The dark stays visible as a line above and below the wire.
  g.fillStyle = wire(g, 2, 8)
  g.fillRect(0, 2, w, 5)
})

/** Lifts the field off the table. */
fixed('duel/shade', 16, 400, (g, w, height) => {
  g.fillStyle = down(g, 0, height, [
    'rgba(4,6,18,0)',
    'rgba(4,6,18,.8)',
    'rgba(4,6,18,.8)',
    'rgba(4,6,18,.8)',
    'rgba(4,6,18,0)',
  ])
  g.fillRect(0, 0, w, height)
})

/** Behind the cards: the light of the clash. */
fixed('duel/light', 900, h, (g, w, height) => {
  g.translate(w / 2, height / 2)
  // The radius of 280 exceeds half the height, so the light is cut at the field's upper and lower
  // edges but fades out freely to the sides.
  g.fillStyle = around(g, 0, 0, 0, 280, [
    [0, 'rgba(255,252,240,1)'],
    [0.28, 'rgba(255,236,184,.85)'],
    [0.6, 'rgba(255,206,130,.3)'],
    [1, 'rgba(255,200,130,0)'],
  ])
  g.fillRect(-w / 2, -height / 2, w, height)
  paintRays(g, 0, 0, { from: 40, to: 280, count: 22, color: '#FFFBEA', opacity: 0.75, width: 0.3, turn: 0.1 })
})

/** Before the cards: where their edges meet. */
fixed('duel/clash', 300, 340, (g, w, height) => {
  g.translate(w / 2, height / 2)
  const star = new Path2D(
    'M0-138L9-16 56-34 17-4 92 14 15 13 28 66 2 22-12 132-14 18-66 42-22 6-98-12-18-12-42-58-9-18Z',
  )
  // The wide glow first, then the tight one; the second star covers the first and leaves only its
  // glow.
  withShadow(g, '#FFB84A', 40, 0, () => fill(g, star, '#FFE9B0'))
  withShadow(g, '#FFF3CF', 14, 0, () => fill(g, star, '#FFFDF2'))
})

/** Pressed on a card: how the duel went for it. */
const seals = {
  1: { text: '胜', light: '#FFF3CF', main: '#F4BC50', dark: '#A85A1C', ink: '#5A1408' },
  2: { text: '负', light: '#E4EAF8', main: '#8694B6', dark: '#39425E', ink: '#161C30' },
  3: { text: '平', light: '#CFE4FF', main: '#5C8EE8', dark: '#1E3680', ink: '#0B1438' },
}
// The keys become the last part of the picture's name, so result 1 is painted as
// `base/card/result_1`.
for (const [result, { text, light, main, dark, ink }] of Object.entries(seals)) {
  fixed(`base/card/result_${result}`, 96, 96, (g, w) => {
    g.translate(w / 2, w / 2)
    const edge = new Path2D()
    // 32 points at radii 43 and 37 in turn make sixteen teeth. On an empty path the first lineTo
    // only sets the starting point.
    for (let i = 0; i < 32; i++) {
      const [angle, r] = [(i * Math.PI) / 16, i % 2 ? 37 : 43]
      edge.lineTo(Math.cos(angle) * r, Math.sin(angle) * r)
    }
    edge.closePath()
    g.lineJoin = 'round'
    withShadow(g, 'rgba(10,4,20,.7)', 8, 3, () => fill(g, edge, ink))
    stroke(g, edge, ink, 5)
    fill(g, edge, down(g, -43, 43, [light, main, dark]))
    // The colours run the other way here, dark above and light below; the smaller disc covers all
    // but a ring of 2.5, which looks like a groove.
    fill(g, disc(0, 0, 31), down(g, -31, 31, [dark, main, light]))
    fill(g, disc(0, 0, 28.5), down(g, -28, 28, [light, main]))
    letter(g, text, 0, 1, { size: 40, weight: 900, font: serif, align: 'center', color: ink })
  })
}

/** Below a god: who has put down the card. */
for (const [name, colors] of Object.entries({ left: ['#3E62C4', '#0E1A4E'], right: ['#A83448', '#3A0A1C'] })) {
  nineSlice(`duel/name_${name}`, 200, 46, 30, (g, w, height) => {
    const shape = plate(4, 4, w - 8, height - 8, 11)
    // This dark fill casts the shadow and is then covered by the gradient.
    withShadow(g, 'rgba(2,4,14,.8)', 8, 3, () => fill(g, shape, '#0A0D1E'))
    fill(g, shape, down(g, 0, height, colors))
    stroke(g, shape, '#1B0F0A', 5)
    stroke(g, shape, wire(g, 0, height), 2.4)
  })
}

/** Where a card will lie. */
fixed('duel/place', 174, 230, (g, w, height) => {
  const shape = plate(12, 12, w - 24, height - 24, 11)
  fill(g, shape, down(g, 0, height, ['rgba(22,42,120,.86)', 'rgba(8,16,58,.86)']))
  glyph(g, 'card-play', w / 2, height / 2, 92, {
    fill: ['#FFFBEA', '#FFD88C', '#CE9042'],
    under: '#0C1434',
    underWidth: 30,
  })
  // Set after the sign is painted, so that only the frame is dashed.
  g.setLineDash([20, 11])
  withShadow(g, '#FFCB5B', 12, 0, () => stroke(g, shape, '#FFD88C', 4))
})

/** Round a card that has won; a card that has lost breaks. */
fixed('duel/won', 230, 286, (g, w, height) => {
  // The margin of 30 equals the largest blur, which gives the glow room inside the picture. What
  // remains for the plate is 170 by 226.
  const shape = plate(30, 30, w - 60, height - 60, 12)
  for (const blur of [30, 18]) withShadow(g, '#FFCB5B', blur, 0, () => fill(g, shape, '#FFD88C'))
  stroke(g, shape, '#FFF7DC', 6)
})
fixed('duel/lost', 154, 210, g => {
  // The branches start at corners of the long crack, such as 52,104, so they join it without a
  // gap.
  const lines = new Path2D(
    'M0 96L34 84 52 104 82 78 106 96 154 62M52 104L60 146 44 176 50 210M82 78L76 40 94 0M106 96L122 132 154 146',
  )
  g.lineJoin = 'round'
  // The broad dark stroke goes first and leaves a border of 2 on each side of the light one.
  stroke(g, lines, 'rgba(10,6,24,.9)', 6)
  stroke(g, lines, '#FFB08A', 2)
})
