// Openings through which something is seen.
import { type Fill, fill, inside, type Pen, plate, withShadow } from '#assets/art/core/brush'
import { paintRim } from './frames'

/** A window's panel with a picture in it. */
export function paintScene(g: Pen, w: number, h: number, ground: Fill, draw: () => void): void {
  const shape = plate(5, 5, w - 10, h - 10, 18)
  withShadow(g, 'rgba(2,4,14,.8)', 12, 4, () => fill(g, shape, ground))
  inside(g, shape, draw)
  paintRim(g, w, h)
}

/** The shape of a niche: round above, flatter where it is wide and does not rise as much. */
export function arch(x: number, y: number, w: number, h: number, rise = w / 2): Path2D {
  const top = y + rise
  return new Path2D(`M${x} ${y + h}V${top}A${w / 2} ${rise} 0 0 1 ${x + w} ${top}V${y + h}Z`)
}
