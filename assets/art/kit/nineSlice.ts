import { family } from '#engine'
import type { Pen } from '../core/brush'

type Paint = (g: Pen, w: number, h: number) => void

/** A frame that is painted once at this size; its middle stretches, the rim of `inset` keeps its shape. */
export function nineSlice(path: string, w: number, h: number, inset: number, paint: Paint): void {
  const insetY = Math.min(inset, Math.floor(h / 2) - 1)
  family(new RegExp(`^${path}$`), () => ({ w, h, slice: [inset, insetY, inset, insetY], paint }))
}

export function fixed(path: string, w: number, h: number, paint: Paint): void {
  family(new RegExp(`^${path}$`), () => ({ w, h, paint }))
}
