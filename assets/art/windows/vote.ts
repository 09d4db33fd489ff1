// The vote hall: the gods' assembly under the stars, a podium for the design in front, and the cards of the others.
import {
  paintClouds,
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
  inside,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph, interfaceGlyph } from '#assets/art/core/glyph'
import { clear, fadeBy, fadeSides, opaque } from '#assets/art/core/layers'
import { letter, serif } from '#assets/art/core/lettering'
import { type ForceName, forces, outline } from '#assets/art/core/palette'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'

/** Where the leader stands in the background. */
const stage = { x: 474, y: 270 }

/**
 * Hangs a cloth 78 wide around x, with a point 34 below its length. A negative top puts the upper
 * edge outside the canvas, so the banner seems to come from above the picture.
 */
function paintBanner(g: Pen, x: number, top: number, length: number, name: ForceName): void {
  const { main, dark, deep, light, badge } = forces[name]
  const w = 78
  const cloth = new Path2D(
    `M${x - w / 2} ${top}H${x + w / 2}V${top + length}L${x} ${top + length + 34}L${x - w / 2} ${top + length}Z`,
  )
  withShadow(g, 'rgba(2,4,14,.7)', 14, 6, () => fill(g, cloth, deep))
  fill(g, cloth, across(g, x - w / 2, 0, x + w / 2, 0, [dark, main, dark]))
  inside(g, cloth, () => {
    // Darkest at the top and gone at the end of the length, so that the badge near the point stays
    // bright.
    g.fillStyle = down(g, top, top + length, [alpha('#05081A', 0.55), alpha('#05081A', 0)])
    g.fillRect(x - w / 2, top, w, length)
  })
  stroke(g, cloth, outline.panel, 5)
  stroke(g, cloth, wire(g, top, top + length), 2.4)
  // The shared glyph style is spread first, so the fill and under colour of this force replace the
  // ones it may bring.
  glyph(g, badge, x, top + length - 30, 52, { ...interfaceGlyph, fill: ['#FFFBEA', light], under: deep })
}

// The banners follow the sun and so hang before it, while the clouds come later and lie before
// everything at the stage.
fixed('vote/hall', 2000, 900, (g, w, h) => {
  const { x, y } = stage
  paintSky(g, w, h, ['#070B20', '#141F5C', '#3A3E9C', '#A888D0'], 52)
  paintRays(g, x, y, { from: 150, to: 1000, count: 36, color: '#FFE2A6', opacity: 0.24 })
  paintRings(g, x, y, 300, 0.5)
  paintSun(g, x, y, 168, ['#FFFBEA', '#FFE3A0', '#F0A050'])
  // With a width of 78, the inner pair covers 103 to 181 from the middle and the outer pair 187 to
  // 265, which leaves a gap of 6. The inner ones are shorter and end at 204 with their point, the
  // outer ones at 330.
  paintBanner(g, x - 142, -10, 180, 'norse')
  paintBanner(g, x + 142, -10, 180, 'egypt')
  paintBanner(g, x - 226, -10, 306, 'greek')
  paintBanner(g, x + 226, -10, 306, 'china')
  paintClouds(g, w, h, { y: 630, colors: ['#A6A2E6', '#5A62BE', '#2A3786'], size: 0.8, seed: 7 })
  paintClouds(g, w, h, { y: 750, colors: ['#5A6AC8', '#22338C', '#0B1238'], size: 1.1, seed: 16 })
  paintNight(g, x + 230, x + 420, '#0A0F30', 0.88)
  paintShade(g, w, 150, 0, 0.8)
})

/** Hides where the leader's figure ends. */
fixed('vote/mist', 620, 220, (g, w, h) => {
  paintClouds(g, w, h, { y: 70, colors: ['#B4B0F0', '#5A62BE', '#22307C'], size: 0.62, seed: 9 })
  // Both fades take away from what is already painted, so they have to follow the clouds. The
  // second one starts at 132 and lets the mist end softly at the lower edge.
  fadeSides(g, w, h, 0.16)
  fadeBy(g, w, h, down(g, h * 0.6, h, [opaque, clear]))
})

/** A block of marble on its base; what the leader has earned is written on it. */
fixed('vote/podium', 520, 330, (g, w, h) => {
  const steps: [half: number, top: number][] = [
    [246, 262],
    [202, 16],
  ]
  // The wide base comes first and the tall block is set over its middle, leaving 44 of the base on
  // each side. Both end at 318, because the height takes off the top and another 12, which is room
  // for the shadow.
  for (const [half, top] of steps) {
    const shape = plate(w / 2 - half, top, half * 2, h - top - 12, 12)
    withShadow(g, 'rgba(2,4,14,.8)', 16, 6, () => fill(g, shape, '#05081A'))
    fill(g, shape, down(g, top, h, ['#3A52B4', '#1C2E7C', '#101A50']))
    inside(g, shape, () => {
      g.fillStyle = down(g, top, top + 30, [alpha('#FFE9B0', 0.7), alpha('#FFE9B0', 0)])
      g.fillRect(0, top, w, 30)
    })
    stroke(g, shape, outline.panel, 6)
    stroke(g, shape, wire(g, top, h), 3)
  }
  // Runs 8 inside the block on all sides: 16 becomes 24 at the top, 318 becomes 310 at the foot,
  // and the half width of 202 becomes 194.
  stroke(g, plate(w / 2 - 194, 24, 388, h - 44, 11), alpha('#FFD88C', 0.35))
})

/** The first of all designs. */
fixed('vote/first', 150, 110, (g, w, h) => {
  const colors = { fill: ['#FFFBEA', '#FFD88C', '#C98A3C'], under: '#2A1408', underWidth: 40 }
  // The wreath has to be first: the coin covers its middle and the numeral stands on the coin.
  glyph(g, 'laurels', w / 2, h / 2, 106, colors)
  const coin = disc(w / 2, h / 2 - 4, 25)
  fill(g, coin, around(g, w / 2, h / 2 - 20, 0, 44, ['#FFF3CF', '#F0B95C', '#9A5E26']))
  stroke(g, coin, outline.panel, 5)
  // The coin reaches from 26 to 76, and the wire gradient from 25 to 77, so the whole rim lies
  // within its colours.
  stroke(g, coin, wire(g, h / 2 - 30, h / 2 + 22), 2.4)
  letter(g, '1', w / 2, h / 2 - 5, { size: 36, weight: 900, font: serif, align: 'center', color: '#4A2206' })
})

/** Under the tile of a design and its two numbers. */
nineSlice('vote/card', 120, 160, 26, (g, w, h) => {
  const shape = plate(3, 3, w - 6, h - 6, 13)
  // Only for the shadow, which falls into the margin of 3 and downwards; the gradient covers this
  // dark fill at once.
  withShadow(g, 'rgba(2,4,14,.8)', 8, 4, () => fill(g, shape, '#0A0D1E'))
  fill(g, shape, down(g, 0, h, ['#2C3F92', '#1A2868', '#111B4A']))
  stroke(g, shape, alpha('#9FB4F0', 0.55), 1.5)
})
