// The settings: Apollo plays, and the spheres sound.

import { paintClouds, paintRays, paintRings, paintSun } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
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
import { clear, fadeBy, opaque } from '#assets/art/core/layers'
import { label, outline } from '#assets/art/core/palette'
import { Pose } from '#assets/art/figures/figure'
import { paintGod } from '#assets/art/figures/named'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { family, paintedPicture } from '#engine/assets/pictures'

/** A string that sounds, bent round the lyre. */
function paintWave(g: Pen, x: number, y: number, r: number, swing: number): void {
  // Runs once round in 240 steps with 18 ripples. The squared sine makes them swell five times,
  // between 0.4 and 1 of the swing, and is back at its start after a full turn, so the ends meet
  // without a jump. With r 176 and swing 5 the line stays between 171 and 181.
  const wave = new Path2D()
  for (let i = 0; i <= 240; i++) {
    const angle = (i / 240) * Math.PI * 2
    const at = r + Math.sin(angle * 18) * swing * (0.4 + 0.6 * Math.sin(angle * 2.5) ** 2)
    wave.lineTo(x + Math.cos(angle) * at, y + Math.sin(angle) * at)
  }
  wave.closePath()
  stroke(g, wave, alpha('#FFE2A6', 0.55), 1.6)
}

/** Fits into the right end of a panel 700 high; its left edge fades into the panel. */
function paintGuest(
  g: Pen,
  w: number,
  h: number,
  god: string,
  pose: Pose,
  around: (x: number, y: number) => void,
): void {
  const [x, y] = [w - 216, 270]
  // The plate starts 40 left of the picture, so its left corners are cut away and the right ones
  // alone look round.
  inside(g, plate(-40, 0, w + 40, h, 15), () => {
    g.fillStyle = down(g, 0, h, ['#1C2E7C', '#3350A8', '#7A86D8'])
    g.fillRect(0, 0, w, h)
    paintRays(g, x, y, { from: 80, to: 700, count: 36, color: '#FFE2A6', opacity: 0.32 })
    paintSun(g, x, y, 146, ['#FFFBEA', '#FFE3A0', '#F0A050'])
    // Called between sun and god, so what the caller adds stands before the one and behind the
    // other.
    around(x, y)
    paintGod(g, god, x, y + 14, 1.5, { pose, mood: 'smile' })
    paintClouds(g, w, h, { y: 566, colors: ['#9AA8F0', '#4258B8', '#1A2A6C'], size: 0.62, seed: 8 })
  })
  // Must follow the painting, since it thins what is already there: nothing is left before 20, and
  // from 200 on it is whole.
  fadeBy(g, w, h, across(g, 20, 0, 200, 0, [clear, opaque]))
}

fixed('settings/apollo', 520, 686, (g, w, h) =>
  paintGuest(g, w, h, '阿波罗', Pose.blessing, (x, y) => {
    // Radius and swing. Neighbours keep a gap: the first string reaches 181 at most, the second
    // comes no nearer than 197.
    for (const [r, swing] of [
      [176, 5],
      [206, 9],
      [238, 6],
      [272, 11],
      [310, 7],
    ] as const)
      paintWave(g, x, y, r, swing)
    for (let i = 0; i < 9; i++) {
      const angle = i * 0.7 + 0.3
      const r = [206, 272, 310][i % 3]!
      fill(g, disc(x + Math.cos(angle) * r, y + Math.sin(angle) * r, 3.4), '#FFF3CF')
    }
  }),
)
/** He brings what a code promises. */
fixed('settings/hermes', 520, 686, (g, w, h) =>
  paintGuest(g, w, h, '赫尔墨斯', Pose.upright, (x, y) => paintRings(g, x, y, 250, 0.5)),
)

/** Round the background that is chosen. */
nineSlice('settings/chosen', 120, 120, 30, (g, w, h) => {
  const shape = plate(7, 7, w - 14, h - 14, 12)
  withShadow(g, '#FFD88C', 8, 0, () => stroke(g, shape, '#FFD88C', 5))
  // This line of 7 covers the bright one of 5 and leaves its glow; the wire of 4 then leaves 1.5
  // of dark on either side.
  stroke(g, shape, outline.panel, 7)
  stroke(g, shape, wire(g, 0, h), 4)
})

/** The table of a battle under its sky, near enough to be known again. */
family(/^popup\/settingbg\/battle_bg_(\d+)$/, match => ({
  w: 476,
  h: 230,
  paint: (g, w, h) => {
    // Borrows the painter of the full ground, so a change there shows here too. A ground of the
    // same number must exist.
    const ground = paintedPicture(`popup/battle_bg_${match[1]}`)!
    inside(g, plate(2, 2, w - 4, h - 4, 12), () => {
      const scale = w / 1620
      // Brings the ground's middle to the middle of the width, and its height 437 to 138, six
      // tenths of 230. Moving comes before scaling, so the offsets count in pixels of the small
      // picture.
      g.translate(w / 2 - (ground.w / 2) * scale, h * 0.6 - 437 * scale)
      g.scale(scale, scale)
      ground.paint(g, ground.w, ground.h)
    })
    stroke(g, plate(2, 2, w - 4, h - 4, 12), alpha(label, 0.7), 2)
  },
}))
