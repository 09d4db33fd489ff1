// The ladder: the sun behind the league's emblem, stars, and the modes of the match window.

import { paintRays, paintSun } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  diamond,
  disc,
  down,
  fill,
  inside,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { forces, outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'
import { modes } from '#assets/art/marks/lands'
import { family } from '#engine/assets/pictures'

/**
 * Draws the ladder's pictures as canvas vector paint and registers them by path, most under a
 * fixed name and the mode plates through a name pattern. Both stars come from one outline centred
 * on the origin, so their painters move the origin before drawing. The mode plates share one
 * painter, which takes its colours from the land's force and its size from the picture name. Paint
 * goes on from back to front, so the order of the calls decides what stays visible.
 */
function starShape(r: number, waist = 0.5): Path2D {
  const shape = new Path2D()
  for (let i = 0; i < 10; i++) {
    // Even steps are tips at r, odd ones notches at r * waist: with r 30 and waist 0.5 that is 30
    // and 15. The quarter turn taken off the angle puts the first tip at the top.
    const far = r * (i % 2 ? waist : 1)
    const angle = (i * Math.PI) / 5 - Math.PI / 2
    shape.lineTo(Math.cos(angle) * far, Math.sin(angle) * far)
  }
  shape.closePath()
  return shape
}
fixed('popup/ladder/start', 84, 84, (g, w) => {
  // The upper tip reaches 30 above the origin but the lower ones only about 24 below it, so the 2
  // extra pixels bring the star nearer the middle.
  g.translate(w / 2, w / 2 + 2)
  g.lineJoin = 'round'
  const r = 30
  // The outline goes first: the fill then hides its inner half and leaves 4 of the 8 pixels
  // outside, with the glow around them.
  withShadow(g, '#FFC046', 11, 0, () => stroke(g, starShape(r), '#3E1E08', 8))
  fill(g, starShape(r), down(g, -r, r, ['#FFF7DC', '#FFD25E', '#E8922C']))
  // Every point has a bright side and a dark one.
  for (let i = 0; i < 5; i++) {
    g.save()
    g.rotate((i * Math.PI * 2) / 5)
    // A triangle from the middle to a tip and on to the next notch, about (8.8, -12.1) for r 30.
    // Its 0.5 must equal the default waist of starShape, or the shading misses the notch.
    fill(
      g,
      new Path2D(`M0 0L0 ${-r}L${r * 0.5 * Math.sin(Math.PI / 5)} ${-r * 0.5 * Math.cos(Math.PI / 5)}Z`),
      alpha('#8A3E0C', 0.4),
    )
    g.restore()
  }
  stroke(g, starShape(r), '#FFF3CF', 1.8)
})
fixed('popup/ladder/bg_start', 84, 84, (g, w) => {
  g.translate(w / 2, w / 2 + 2)
  g.lineJoin = 'round'
  // Middle and radius equal those of the filled star, so the two pictures coincide when one lies
  // on the other.
  stroke(g, starShape(30), outline.tile, 8)
  fill(g, starShape(30), down(g, -30, 30, ['#0A1030', '#1E2E6E']))
  stroke(g, starShape(30), alpha('#FFD88C', 0.75), 1.8)
})

/** The sun of the ladder, with the ring on which the stars stand; its middle is that of the emblem. */
fixed('ladder/sun', 1000, 900, (g, w, h) => {
  const [x, y] = [w / 2, h / 2]
  paintRays(g, x, y, { from: 150, to: 448, count: 36, color: '#FFE2A6', opacity: 0.4 })
  paintSun(g, x, y, 208, ['#FFF6D2', '#FFD071', '#F08A3C'])
  for (const [r, width, opacity] of [
    [238, 2, 0.8],
    [246, 1, 0.45],
    [330, 1.4, 0.4],
  ] as const)
    stroke(g, disc(x, y, r), alpha('#FFD88C', opacity), width)
  g.translate(x, y)
  // The turns add up: 60 steps of 6 degrees make a full circle. Ticks run inwards from the
  // outermost ring at 330, and each fifth is twice as long, 16 instead of 8.
  for (let i = 0; i < 60; i++) {
    g.rotate(Math.PI / 30)
    stroke(g, new Path2D(`M0 -330V${i % 5 ? -322 : -314}`), alpha('#FFD88C', 0.45), i % 5 ? 1 : 2)
  }
})

function paintMode(g: Pen, w: number, h: number, id: number, chosen: boolean): void {
  // An id without an entry takes entry 2, so that one has to exist.
  const [sign, name] = modes[id] ?? modes[2]!
  const force = forces[name]
  const shape = plate(12, 12, w - 24, h - 24, 14)
  // A tall plate of 212 gives 136, a low one of 122 gives 82. The middle moves with the size,
  // which keeps the sign's right side about 50 from the edge.
  const size = Math.min(136, h - 40)
  const [x, y] = [w - 50 - size / 2, h / 2]
  const { light, main, dark, deep } = force
  if (chosen) withShadow(g, '#FFD88C', 14, 0, () => fill(g, shape, '#FFD88C'))
  fill(g, shape, across(g, 12, 0, w, 0, chosen ? [dark, main, dark] : [deep, dark, deep]))
  inside(g, shape, () => {
    paintRays(g, x, y, { from: 20, to: 360, count: 26, color: light, opacity: chosen ? 0.45 : 0.2 })
    g.fillStyle = around(g, x, y, 0, 130, [alpha(light, chosen ? 0.8 : 0.3), alpha(light, 0)])
    g.fillRect(0, 0, w, h)
    g.fillStyle = down(g, h * 0.5, h, [alpha(deep, 0), alpha(deep, 0.85)])
    g.fillRect(0, h * 0.5, w, h)
  })
  // A dark copy, shifted by 3 and 6, has to come before the sign to serve as its shadow.
  glyph(g, sign, x + 3, y + 6, size, { fill: alpha(deep, 0.6), under: alpha(deep, 0.6), underWidth: 26 })
  glyph(g, sign, x, y, size, {
    fill: chosen ? ['#FFFFFF', '#FFE9B4', '#E8A84C'] : [light, main],
    under: deep,
    underWidth: 20,
  })
  stroke(g, shape, outline.panel, 6)
  stroke(g, shape, chosen ? '#FFE7B0' : wire(g, 12, h), chosen ? 4 : 2.4)
  stroke(g, plate(19, 19, w - 38, h - 38, 12), alpha(chosen ? '#FFFFFF' : '#FFD88C', 0.3))
  if (!chosen) return
  // Sits on the plate's right edge; the larger dark diamond leaves a border round the light one.
  diamond(g, w - 12, h / 2, 9, outline.panel)
  diamond(g, w - 12, h / 2, 6, '#FFF3CF')
}

/** The modes between which the match window changes, by id. Groups of many modes show lower ones. */
family(/^ladder\/mode_(\d+)(_low)?(_on)?$/, ([, id, low, on]) => ({
  w: 420,
  h: low ? 122 : 212,
  // For "ladder/mode_3_low_on" the id is 3, the height 122 and the plate chosen. "_low" must stand
  // before "_on", or the name does not match.
  paint: (g, w, h) => paintMode(g, w, h, Number(id), !!on),
}))

/** Wins in a row stand in a flame. */
fixed('ladder/streak', 132, 150, (g, w, h) => {
  g.fillStyle = around(g, w / 2, h / 2, 0, w / 2, [alpha('#FF9A3A', 0.75), alpha('#FF9A3A', 0)])
  g.fillRect(0, 0, w, h)
  glyph(g, 'flame', w / 2, h / 2 - 4, 126, {
    fill: ['#FFD25E', '#FF8A3A', '#D8303E'],
    under: '#3A0A14',
    underWidth: 22,
  })
  // Darkens the lower middle of the flame and fades out at its own radius, so no edge shows.
  fill(
    g,
    disc(w / 2, h / 2 + 20, 27),
    around(g, w / 2, h / 2 + 20, 0, 27, [alpha('#7A1420', 0.95), alpha('#7A1420', 0)]),
  )
})
