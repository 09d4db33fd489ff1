// A card seen large: light behind it, two wings that fold out beside it.

import { paintRays, paintRings, paintSunDisc } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  bead,
  down,
  fill,
  glint,
  inside,
  mix,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { gold, outline, quality } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'

/** The light in which a card of this quality stands. */
family(/^card\/halo_([1-5])$/, match => ({
  w: 1500,
  h: 1500,
  paint: (g, w, h) => {
    const { main } = quality(Number(match[1]))
    const [x, y] = [w / 2, h / 2]
    // The last stop is fully transparent at half the width, so the square edge of the picture
    // never shows.
    g.fillStyle = around(g, x, y, 80, w / 2, [
      [0, alpha(main, 0.8)],
      [0.36, alpha(mix(main, '#4563B8', 0.75), 0.6)],
      [0.75, alpha('#22336A', 0.3)],
      [1, alpha('#16224A', 0)],
    ])
    g.fillRect(0, 0, w, h)
    paintRays(g, x, y, { from: 200, to: 680, count: 36, color: mix(main, '#8FA8FF', 0.85), opacity: 0.34 })
    paintSunDisc(g, x, y, 292, ['#FFFBEA', '#FFDF9C', '#E9A055'])
    paintRings(g, x, y, 390, 0.6)
    // Angle, distance and size are drawn in this order for each spark; one more call in between
    // would move all the sparks that follow.
    const next = random(7)
    for (let i = 0; i < 26; i++) {
      const angle = next() * Math.PI * 2
      // With distances from 300 to 630, the factors 1.1 and 0.8 spread the sparks into a wide oval
      // that reaches at most 693 to the side, inside the 750 available.
      const far = 300 + next() * 330
      // Squaring favours small sparks: a draw of 0.5 gives a size of 5.75, while 1 would give 14.
      glint(g, x + Math.cos(angle) * far * 1.1, y + Math.sin(angle) * far * 0.8, 3 + next() ** 2 * 11)
    }
  },
}))

/** A leaf of the altar; the right one is its mirror image. */
fixed('card/wing', 420, 440, (g, w, h) => {
  const shape = plate(16, 10, w - 32, h - 30, 18)
  withShadow(g, 'rgba(2,4,14,.85)', 20, 8, () => fill(g, shape, '#02040E'))
  // Lighter at the left, where the beads sit, and darker to the right: the leaf has a definite
  // hinge side and can't simply be reused unmirrored.
  fill(
    g,
    shape,
    across(g, 16, 0, w - 16, 0, [
      [0, '#1C2C66'],
      [0.7, '#15224F'],
      [1, '#0A1130'],
    ]),
  )
  inside(g, shape, () => {
    g.fillStyle = down(g, 10, 120, ['rgba(120,150,255,.2)', 'rgba(120,150,255,0)'])
    g.fillRect(0, 0, w, 120)
    glyph(g, 'star-swirl', w * 0.4, h * 0.62, 300, { fill: 'rgba(255,216,140,.045)' })
  })
  stroke(g, shape, outline.panel, 6)
  stroke(g, shape, wire(g, 10, h - 20), 3)
  stroke(g, plate(23, 17, w - 46, h - 44, 16), alpha(gold[1], 0.3))
  for (const y of [15, h - 25]) bead(g, 21, y)
})
