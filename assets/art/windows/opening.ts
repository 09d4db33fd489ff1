// The film before the first name: the gods on cards of their own, and who swallowed the sun.
import {
  homes,
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintSky,
  paintSun,
  paintSunDisc,
} from '#assets/art/backgrounds/scenery'
import { alpha, around, disc, down, fill, inside, mix, plate, stroke, wire, withShadow } from '#assets/art/core/brush'
import { type ForceName, forces, outline } from '#assets/art/core/palette'
import { Pose } from '#assets/art/figures/figure'
import { paintGod } from '#assets/art/figures/named'
import { fixed, soft } from '#assets/art/kit/nineSlice'

/** Who speaks for his land, and how large he stands on his card. */
const speakers: [ForceName, name: string, scale: number][] = [
  ['greek', '宙斯', 1.5],
  ['norse', '索尔', 1.5],
  ['china', '孙悟空', 1.5],
  ['egypt', '阿努比斯', 1.5],
]

// One card for each speaker. The force gives the colours and the buildings, so it has to be a key
// of both forces and homes.
for (const [force, name, scale] of speakers) {
  fixed(`opening/${force}`, 380, 700, (g, w, h) => {
    const { light, main, dark, deep } = forces[force]
    const shape = plate(8, 8, w - 16, h - 16, 22)
    // The dark plate is there for its shadow and is covered by the scene; the margin of 8 gives
    // the shadow some room.
    withShadow(g, alpha('#02040E', 0.8), 8, 0, () => fill(g, shape, outline.panel))
    inside(g, shape, () => {
      paintSky(g, w, h, [deep, dark, mix(dark, main, 0.7), light], 7)
      paintRays(g, w / 2, 260, { from: 100, to: 700, count: 28, color: light, opacity: 0.34 })
      paintRings(g, w / 2, 260, 186, 0.6)
      paintSun(g, w / 2, 260, 138, [mix(light, '#FFFFFF', 0.6), light, main])
      // Runs from -170 to 0, in the buildings' own space and not the card's, so one gradient
      // serves both.
      const stone = down(g, -170, 0, [mix(dark, main, 0.4), dark])
      // The same building stands twice, larger on the left and smaller on the right. The left one
      // starts outside the card and is trimmed by its shape.
      paintLand(g, homes[force], -36, 566, 1.1, stone, alpha('#FFE2A6', 0.6))
      paintLand(g, homes[force], 262, 566, 0.9, stone, alpha('#FFE2A6', 0.6))
      paintGod(g, name, w / 2, 282, scale, { pose: Pose.upright })
      // These come after the god, so they close over his lower part. The second bank is lower and
      // darker and lies in front of the first.
      paintClouds(g, w, h, { y: 560, colors: [main, dark, deep], size: 0.8, seed: 5 })
      paintClouds(g, w, h, { y: 632, colors: [dark, deep, deep], size: 0.9, seed: 9 })
    })
    // The frame follows the clip, or half of its width would be cut away.
    stroke(g, shape, outline.panel, 9)
    stroke(g, shape, wire(g, 8, h - 8), 5)
    stroke(g, plate(19, 19, w - 38, h - 38, 18), alpha('#FFD88C', 0.5), 1.4)
  })
}

/** The back of all of them: a sun with the moon before it. */
fixed('opening/back', 380, 700, (g, w, h) => {
  const [x, y] = [w / 2, h / 2]
  // Plate and frame have the measures of the cards' fronts, so the outline stays put when one
  // replaces the other.
  const shape = plate(8, 8, w - 16, h - 16, 22)
  withShadow(g, alpha('#02040E', 0.8), 8, 0, () => fill(g, shape, outline.panel))
  inside(g, shape, () => {
    g.fillStyle = around(g, x, y, 0, 420, ['#3B56B8', '#1C2E74', '#0D1640'])
    g.fillRect(0, 0, w, h)
    paintRays(g, x, y, { from: 130, to: 460, count: 32, color: '#FFD88C', opacity: 0.26 })
    paintRings(g, x, y, 164, 0.9)
    paintSunDisc(g, x, y, 78, ['#FFF7DC', '#F0B95C', '#9A5E26'])
    // Covers the sun off its middle. The shift of about 28 and the radius of 56 reach 84, past the
    // sun's 78, so the upper right edge is hidden and a crescent stays at the lower left.
    fill(g, disc(x + 24, y - 14, 56), '#101A48')
  })
  stroke(g, shape, outline.panel, 9)
  stroke(g, shape, wire(g, 8, h - 8), 5)
  stroke(g, plate(19, 19, w - 38, h - 38, 18), alpha('#FFD88C', 0.5), 1.4)
})

/** Blacker than the night, with a rim of its own fire. */
fixed('opening/chaos', 760, 760, (g, w) => {
  const c = w / 2
  // Fades out at 370, just inside the picture's half width of 380, so no square edge shows.
  g.fillStyle = around(g, c, c, 210, 370, [alpha('#C23A8C', 0.75), alpha('#6A1E8C', 0.3), alpha('#3A1060', 0)])
  g.fillRect(0, 0, w, w)
  // The rays begin at 236, under the disc of 246 painted next, which hides their roots.
  paintRays(g, c, c, { from: 236, to: 372, count: 46, color: '#FF7A8C', opacity: 0.5, width: 0.34 })
  withShadow(g, '#FF5A7A', 26, 0, () => fill(g, disc(c, c, 246), '#0A0414'))
  // The same disc again, without the glow; its lighter spot is up and to the left, which gives the
  // black some roundness.
  fill(g, disc(c, c, 246), around(g, c - 40, c - 60, 20, 300, ['#1E0C34', '#0C0518', '#04020A']))
  stroke(g, disc(c, c, 246), '#FFB48C', 3)
})

/** What opens in it, with the sun inside. */
fixed('opening/eye', 460, 270, (g, w, h) => {
  g.translate(w / 2, h / 2)
  // The lids are drawn about the origin, 392 wide in a picture of 460, which leaves room for the
  // glow.
  const lids = new Path2D('M-196 6C-130-70-60-104 0-104 70-104 140-62 196-14 132 56 66 96 0 96-66 96-136 62-196 6Z')
  withShadow(g, '#FF3A6A', 34, 0, () => fill(g, lids, '#3A0A1C'))
  inside(g, lids, () => {
    g.fillStyle = around(g, 0, -4, 20, 200, ['#FFF3CF', '#FFC04C', '#E8503A', '#5A1038'])
    g.fillRect(-230, -135, 460, 270)
    paintRays(g, 0, -4, { from: 24, to: 190, count: 40, color: '#FFF3CF', opacity: 0.5, width: 0.4 })
    // The slit runs from -112 to 104, past the lids at -104 and 96, so the clip makes it touch
    // both.
    fill(g, new Path2D('M0-112C26-60 30 50 0 104-30 50-26-60 0-112Z'), '#0A0414')
    // Comes after the pupil so that the upper lid's shade falls on it too.
    g.fillStyle = down(g, -104, -30, [alpha('#14061E', 0.9), alpha('#14061E', 0)])
    g.fillRect(-230, -135, 460, 110)
  })
  stroke(g, lids, '#FFB48C', 4)
})

/** The light that leaves the world with the sun. */
soft(
  'opening/doom',
  2000,
  900,
  (g, w, h) => {
    // Brightest at 40% of the height; the radius of 1120 carries the change of colour almost to
    // the lower corners.
    g.fillStyle = around(g, w / 2, h * 0.4, 60, w * 0.56, ['#4A1648', '#240A34', '#08040F'])
    g.fillRect(0, 0, w, h)
  },
  0.1,
)

/** Below the words. */
soft(
  'opening/shade',
  2000,
  300,
  (g, w, h) => {
    // The colour stays the same and only its opacity grows, from clear at the top to solid at the
    // foot.
    g.fillStyle = down(g, 0, h, [alpha('#050818', 0), alpha('#050818', 0.78), '#050818'])
    g.fillRect(0, 0, w, h)
  },
  0.1,
)
