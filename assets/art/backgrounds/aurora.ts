// The northern lights.
import { alpha, down, type Pen } from '#assets/art/core/brush'

export interface Curtain {
  /** Where it ends below. */
  y: number
  /**
   * The greatest height: each strip reaches between half of it and the whole.
   */
  height: number
  wave: number
  colors: [low: string, high: string]
  opacity: number
}

/** Light that hangs from the sky in folds. */
export function paintAurora(g: Pen, w: number, { y, height, wave, colors: [low, high], opacity }: Curtain): void {
  const step = 5
  g.save()
  // Light is added to what lies below, so the curtain can only brighten the sky. The restore at
  // the end brings back the caller's way of painting.
  g.globalCompositeOperation = 'lighter'
  for (let x = 0; x < w; x += step) {
    const fold = Math.sin(x / 170 + wave) + 0.5 * Math.sin(x / 61 + wave * 2)
    // The fold lies between -1.5 and 1.5, so the foot strays at most 101 from y: 51 by the fold
    // and 50 by the slow wave.
    const foot = y + fold * 34 + Math.sin(x / 420 + wave) * 50
    const top = foot - height * (0.75 + 0.25 * Math.sin(x / 37 + wave * 3))
    const light = opacity * (0.55 + 0.45 * Math.sin(x / 23 + fold * 2))
    g.fillStyle = down(g, top, foot + 26, [
      [0, alpha(high, 0)],
      [0.5, alpha(high, light * 0.45)],
      [0.88, alpha(low, light)],
      [1, alpha(low, 0)],
    ])
    g.fillRect(x, top, step, foot + 26 - top)
  }
  g.restore()
}
