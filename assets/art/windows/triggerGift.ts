// The pack for a level that was reached: the smith of the gods has it ready on his anvil.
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
  disc,
  down,
  fill,
  glint,
  inside,
  type Pen,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { paintScene } from '#assets/art/kit/openings'

/** Where the sun stands; the smith stands before it. */
const sun = { x: 590, y: 306 }

// Everything is painted back to front, so each call covers part of what came before: sky, glow,
// rays, peaks, rings, sun, clouds and then the two darkenings. Glow, rays, rings and disc take
// their middle from the sun and move with it; peaks, clouds and the dark side have fixed places
// and would have to be moved by hand.
fixed('popup/bg_triggerGift', 2000, 900, (g, w, h) => {
  const { x, y } = sun
  paintSky(g, w, h, ['#140A2C', '#4A1646', '#B03A34', '#FFB45A'], 12)
  // The last stop is the same colour at zero opacity, so the rectangle over the whole canvas shows
  // no rim where the glow ends.
  g.fillStyle = around(g, x, y, 120, 860, [alpha('#FFC060', 0.9), alpha('#F0603A', 0.45), alpha('#F0603A', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 150, to: 1500, count: 44, color: '#FFE0A0', opacity: 0.34 })
  // The stops run from -210 up to 0, the foot of the land, not in canvas coordinates. A canvas
  // gradient follows the transform in force when it is used, so one gradient serves all four peaks
  // at their own scales.
  const stone = down(g, -210, 0, ['#4A1838', '#B8483A'])
  for (const [left, scale] of [
    [90, 1.5],
    [700, 1.3],
    [1180, 1.6],
    [1560, 1.2],
  ] as const)
    paintLand(g, 'peaks', left, 640, scale, stone, alpha('#FFD090', 0.7))
  paintRings(g, x, y, 322, 0.7)
  paintSun(g, x, y, 206, ['#FFFDF0', '#FFE090', '#F58A3C'])
  paintClouds(g, w, h, { y: 610, colors: ['#FF9E5A', '#A83A48', '#3A123C'], size: 0.8, seed: 8 })
  paintNight(g, 860, 1240, '#1E0A2E', 0.86)
  paintShade(g, w, 140, 0, 0.6)
})

const anvil = {
  body: 'M-92 4C-64 44-66 84-88 116L-150 142V186H150V142L88 116C66 84 64 44 92 4Z',
  face: 'M-300-64H232V8H-110C-190 4-262-22-300-64Z',
}

/**
 * Draws around its own origin, so the caller has to translate first: the face spans y -64 to 8 and
 * the foot ends at 186. Each outline is stroked before its fill, which covers the inner half, so
 * about 5 of the 10 units stay visible. The face comes after the body and hides its upper edge.
 */
function paintAnvil(g: Pen): void {
  g.lineJoin = 'round'
  const [body, face] = [new Path2D(anvil.body), new Path2D(anvil.face)]
  stroke(g, body, outline.panel, 10)
  fill(g, body, across(g, -150, 0, 150, 0, ['#54406E', '#2E2048', '#160E2C']))
  stroke(g, body, alpha('#FFB070', 0.65), 2)
  stroke(g, face, outline.panel, 10)
  fill(g, face, down(g, -64, 8, ['#8E7AA8', '#4A3868', '#241A40']))
  inside(g, face, () => {
    g.fillStyle = around(g, 0, -70, 20, 300, ['#FFE9A8', alpha('#FF9A40', 0.7), alpha('#FF7A30', 0)])
    g.fillRect(-300, -64, 540, 80)
  })
  stroke(g, face, wire(g, -64, 8), 3.4)
  // A strip from -66 to -59, painted last so that it lies over the outline and the wire along the
  // top edge.
  fill(g, new Path2D('M-296-66H232V-59H-286Z'), '#FFF3CF')
}

/** Before the smith: the chest stands on its face. */
fixed('triggerGift/anvil', 900, 460, (g, w) => {
  // The line on which the chest stands. The anvil is moved to top + 64 = 260, and its face begins
  // 64 above its origin, so the face lands at 196 and the foot at 446, inside the height of 460.
  const [x, top] = [w / 2, 196]
  g.save()
  g.translate(x, top - 10)
  // Flattens the round glow: its radius of 330 reaches only about 178 up and down, from 186 to
  // about 8, just below the upper edge of the canvas.
  g.scale(1, 0.54)
  g.fillStyle = around(g, 0, 0, 20, 330, [alpha('#FFD070', 0.9), alpha('#FF8A3C', 0.35), alpha('#FF8A3C', 0)])
  g.fillRect(-w / 2, -w / 2, w, w)
  g.restore()
  g.save()
  g.translate(x, top + 64)
  withShadow(g, 'rgba(16,4,24,.7)', 18, 8, () => paintAnvil(g))
  g.restore()
  // All sparks draw from this one sequence, for angle, distance and then size. Another draw or
  // another order changes every spark after it.
  const next = random(9)
  for (let i = 0; i < 70; i++) {
    // Between 1.04 and 1.96 times pi the sine is negative, and y grows downwards, so the sparks
    // fly only upwards from the face.
    const angle = Math.PI * (1.04 + next() * 0.92)
    // The power of 1.5 gathers sparks near the middle: a draw of 0.25 becomes 0.125 and gives 90 +
    // 41 = 131, where a straight scale would give about 172.
    const far = 90 + next() ** 1.5 * 330
    const [sparkX, sparkY] = [x + Math.cos(angle) * far, top + Math.sin(angle) * far * 0.56]
    // Every sixth spark, beginning with the first, is a glint: 12 of the 70. The others are dots,
    // pale for odd numbers and orange for even ones.
    if (i % 6) fill(g, disc(sparkX, sparkY, 1 + next() * 2.4), i % 2 ? '#FFE9A8' : '#FFB04A')
    else glint(g, sparkX, sparkY, 5 + next() * 10, '#FFE0A0')
  }
})

/** Before the anvil's foot. */
fixed('triggerGift/clouds', 2000, 240, (g, w, h) => {
  // The brighter bank lies higher and behind; the darker one has to follow, since it covers the
  // lower part of the first.
  paintClouds(g, w, h, { y: 60, colors: ['#F07A48', '#8E2C48', '#2C0E38'], size: 0.7, seed: 17 })
  paintClouds(g, w, h, { y: 146, colors: ['#8A2E48', '#3C1440', '#160A28'], size: 0.8, seed: 28 })
})

/** What the pack holds lies in its light, what it costs on the dark below. */
nineSlice('triggerGift/pack', 820, 560, 80, (g, w, h) => {
  const y = h * 0.42
  paintScene(g, w, h, down(g, 0, h, ['#8E3040', '#5C1C46', '#2A1038', '#180A2A']), () => {
    paintRays(g, w / 2, y, { from: 30, to: 640, count: 44, color: '#FFC070', opacity: 0.3 })
    g.save()
    g.translate(w / 2, y)
    // Halves the height of the glow. The rectangle below is twice as tall to make up for it: w * 2
    // becomes 820 units, enough to cover the 560 of the picture from the raised middle.
    g.scale(1, 0.5)
    g.fillStyle = around(g, 0, 0, 20, w / 2, [alpha('#FFD080', 0.75), alpha('#F0683C', 0.35), alpha('#F0683C', 0)])
    g.fillRect(-w / 2, -w, w, w * 2)
    g.restore()
    // The dark grows from 350 to 410. Below that the canvas goes on with the last stop, so the
    // rest of the rectangle keeps an even 0.85.
    g.fillStyle = down(g, h - 210, h - 150, [alpha('#180A2A', 0), alpha('#180A2A', 0.85)])
    g.fillRect(0, h - 210, w, 210)
  })
})

/** The seal under the worth of the pack. */
fixed('triggerGift/worth', 250, 250, (g, w) => {
  const c = w / 2
  const points = new Path2D()
  // Steps of 7.5 degrees with radii 119 and 104 in turn give 24 teeth. The first lineTo of an
  // empty path only sets its start, so no moveTo is needed.
  for (let i = 0; i < 48; i++) {
    const r = i % 2 ? 104 : 119
    points.lineTo(c + Math.cos((i * Math.PI) / 24) * r, c + Math.sin((i * Math.PI) / 24) * r)
  }
  points.closePath()
  g.lineJoin = 'round'
  // This fill is there for its shadow; the next one covers the same shape with the gradient and
  // casts none.
  withShadow(g, 'rgba(10,2,20,.8)', 12, 5, () => fill(g, points, '#7A1032'))
  fill(g, points, down(g, 0, w, ['#FF8A72', '#D02E48', '#7A1032']))
  stroke(g, points, outline.panel, 6)
  stroke(g, points, wire(g, 0, w), 3.4)
  // The light sits 40 above the middle. The lowest point of the disc is 131 away from it, so the
  // gradient with its radius of 130 has just reached its darkest colour there.
  fill(g, disc(c, c, 91), around(g, c, c - 40, 10, 130, ['#F0505A', '#B01E3E', '#6A0C2C']))
  stroke(g, disc(c, c, 91), alpha('#FFE2A6', 0.9), 2)
  stroke(g, disc(c, c, 85), alpha('#FFE2A6', 0.35), 1)
})
