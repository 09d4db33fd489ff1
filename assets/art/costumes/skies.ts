// Sky, sun and air round a costume.
import { alpha, around, disc, down, fill, mix, type Pen, type Stops, stroke } from '#assets/art/core/brush'
import type { Scenery } from '#assets/art/figures/portraits'
import type { Costume, Sun } from './costumes'
import { paintDrift, rayOf } from './motifs'

export function sceneryOf(costume: Costume): Scenery {
  const { tones, glow, quality, motif, seed } = costume
  const { main, dark, deep } = tones
  // The sky of legends is dark, so that they shine.
  const day = quality > 4 ? 0 : 0.5
  return {
    sky(g, w, h) {
      // Above quality 4 both day and day / 2 are 0, so the upper two stops get the same colour and
      // the sky changes only towards deep.
      g.fillStyle = down(g, 0, h, [mix(dark, main, day), mix(dark, main, day / 2), deep])
      g.fillRect(0, 0, w, h)
    },
    sun: (g, x, y, r) => paintSun(g, x, y, r, costume),
    air: (g, w, h) => paintDrift(g, w, h * 0.66, glow, { motif, count: 10 + quality * 2, size: 0.07, seed }),
    front(g, w, h) {
      // Besides sparing plain costumes, this keeps the count below positive: quality 4 gives 5
      // pieces and 5 gives 7, but 1 would give -1.
      if (quality < 4) return
      g.save()
      g.translate(0, h * 0.5)
      // Another seed than in air, so that the near layer is not drawn from the same lot as the far
      // one.
      paintDrift(g, w, h * 0.5, glow, { motif, count: quality * 2 - 3, size: 0.13, seed: seed + 1 })
      g.restore()
    },
  }
}

/** The sun of a costume burns in its own rays: petals, flames, crystals. */
function paintSun(g: Pen, x: number, y: number, r: number, costume: Costume): void {
  const { tones, glow, motif, quality, sun, metal } = costume
  const { light, main } = glow
  g.save()
  g.translate(x, y)
  // Added as light, gold stays gold on a blue sky.
  g.globalCompositeOperation = 'screen'
  if (quality > 4) paintBeams(g, r * 4, mix(light, main, 0.6))
  g.fillStyle = around(g, 0, 0, r * 0.7, r * 1.9, [alpha(light, 0.9), alpha(main, 0.5), alpha(main, 0)])
  g.fillRect(-r * 2, -r * 2, r * 4, r * 4)
  // Screen can only brighten, so the dark face of an eclipse would hardly show if this were not
  // set back before the disc.
  g.globalCompositeOperation = 'source-over'
  const { path, count } = rayOf(motif)
  const high = r * (0.24 + quality * 0.07)
  // The rays share 6.6 r, a little more than the circle of 2π * 1.03 r ≈ 6.47 r on which they
  // stand.
  const wide = (r * 6.6) / count
  // Set once in the unit space of a ray, from tip at -1 to foot at 0; the canvas applies each
  // ray's own scale to it when filling.
  g.fillStyle = down(g, -1, 0, [alpha(light, 0.2), alpha(light, 0.95)])
  for (let i = 0; i < count; i++) {
    g.save()
    g.rotate((i / count) * Math.PI * 2)
    g.translate(0, -r * 1.03)
    g.scale(wide, i % 2 ? high * 0.72 : high)
    g.fill(path)
    g.restore()
  }
  const faces: Record<Sun, Stops> = {
    day: [
      [0, '#FFFFFF'],
      [0.5, light],
      [1, main],
    ],
    moon: ['#FFFFFF', '#FFFDF2', mix(light, '#FFFFFF', 0.3)],
    eclipse: [
      [0, mix(tones.deep, tones.dark, 0.7)],
      [0.8, tones.deep],
      [0.93, main],
      [1, '#FFFFFF'],
    ],
  }
  fill(g, disc(0, 0, r), around(g, 0, 0, 0, r, faces[sun]))
  if (sun === 'moon') {
    const craters = new Path2D()
    // Without moveTo a line would join each crater to the next. One path for all of them also
    // keeps the translucent colour even.
    for (const [cx, cy, size] of craterPlaces) {
      craters.moveTo((cx + size) * r, cy * r)
      craters.arc(cx * r, cy * r, size * r, 0, Math.PI * 2)
    }
    fill(g, craters, alpha(mix(light, main, 0.6), 0.4))
  }
  stroke(g, disc(0, 0, r), metal.tones[0], Math.max(1.2, r * 0.03))
  if (sun !== 'moon') stroke(g, disc(0, 0, r * 0.88), alpha(metal.tones[0], 0.5), Math.max(0.8, r * 0.012))
  g.restore()
}

/**
 * Centre and size in parts of the sun's radius. Each crater stays inside the disc: for [0.2, -0.8,
 * 0.13] it is 0.825 + 0.13 = 0.955.
 */
const craterPlaces = [
  [-0.62, -0.42, 0.16],
  [-0.74, 0.06, 0.1],
  [0.6, -0.5, 0.12],
  [0.74, -0.06, 0.17],
  [-0.3, -0.78, 0.09],
  [0.2, -0.8, 0.13],
  [-0.64, 0.46, 0.14],
  [0.66, 0.46, 0.1],
] as const

/** Light that reaches to the frame. */
function paintBeams(g: Pen, far: number, light: string): void {
  // Beams start 20° apart and are 0.15 rad, about 8.6°, wide, so the gaps are wider than the
  // beams.
  const beams = new Path2D()
  for (let i = 0; i < 18; i++) {
    const angle = (i / 18) * Math.PI * 2
    beams.moveTo(0, 0)
    beams.lineTo(Math.sin(angle) * far, Math.cos(angle) * far)
    beams.lineTo(Math.sin(angle + 0.15) * far, Math.cos(angle + 0.15) * far)
  }
  fill(g, beams, alpha(light, 0.34))
}
