/*
 * Paints a glowing disc with rays and rings, where the seed picks one of four ray patterns and a
 * slight rotation. The glow goes down first, then the rays, then the disc and its rings.
 */
import { alpha, around, disc, down, fill, type Pen, stroke } from '#assets/art/core/brush'
import { random } from '#assets/art/core/random'
import type { Tones } from './Person'

/** The sun that every god stands before. */
export function paintHalo(g: Pen, x: number, y: number, r: number, { light, main }: Tones, seed: number): void {
  const next = random(seed + 3)
  const kind = Math.floor(next() * 4)
  // The counts are all even, so long and short rays still alternate where the circle closes.
  const spikes = [24, 16, 32, 12][kind]!
  g.save()
  g.globalAlpha = 0.95
  g.fillStyle = around(g, x, y, 0, r * 1.9, [
    [0, alpha(light, 0.85)],
    [0.35, alpha(main, 0.55)],
    [0.6, alpha(main, 0.2)],
    [1, alpha(main, 0)],
  ])
  // The glow is transparent by 1.9 radii, inside this square of 2, so its corners don't show.
  g.fillRect(x - r * 2, y - r * 2, r * 4, r * 4)
  g.translate(x, y)
  g.rotate(next() * 0.3)
  const wide = r * (kind === 1 ? 0.1 : kind === 3 ? 0.16 : 0.05)
  for (let i = 0; i < spikes; i++) {
    g.save()
    g.rotate((i / spikes) * Math.PI * 2)
    g.fillStyle = down(g, -r * 1.02, -r * 1.5, [alpha(light, 0.75), alpha(light, 0)])
    // At r 100 the rays start at 102 and end at 150 or 128; kind 2 has blunt bars, the others
    // points.
    const far = r * (i % 2 ? 1.28 : 1.5)
    g.beginPath()
    g.moveTo(-wide, -r * 1.02)
    g.lineTo(wide, -r * 1.02)
    g.lineTo(kind === 2 ? wide : 0, -far)
    if (kind === 2) g.lineTo(-wide, -far)
    g.fill()
    g.restore()
  }
  fill(
    g,
    disc(0, 0, r),
    around(g, 0, 0, 0, r, [
      [0, '#FFFBEA'],
      [0.45, alpha(light, 0.95)],
      [1, alpha(main, 0.9)],
    ]),
  )
  stroke(g, disc(0, 0, r), '#FFE7B0', Math.max(1.2, r * 0.028))
  stroke(g, disc(0, 0, r * 0.9), alpha('#FFFFFF', 0.45), Math.max(0.8, r * 0.01))
  stroke(g, disc(0, 0, r * 1.12), alpha('#FFE2A6', 0.5), Math.max(0.8, r * 0.012))
  g.restore()
}
