import type { Pen } from '#assets/art/core/brush'
import { family } from '#engine/assets/pictures'

type Paint = (g: Pen, w: number, h: number) => void

interface Frame {
  w: number
  h: number
  slice?: [number, number, number, number]
  soft?: number
  paint: Paint
}

/** Every picture that has a path of its own, for the gallery. */
export const frames: ReadonlyMap<string, Frame> = new Map()

function frame(path: string, made: Frame): void {
  if (frames.has(path)) throw new Error(`${path} has two painters`)
  ;(frames as Map<string, Frame>).set(path, made)
  family(new RegExp(`^${path}$`), () => made)
}

/** A frame that is painted once at this size; its middle stretches, the rim of `inset` keeps its shape. */
export function nineSlice(path: string, w: number, h: number, inset: number, paint: Paint): void {
  const insetY = Math.min(inset, Math.floor(h / 2) - 1)
  frame(path, { w, h, slice: [inset, insetY, inset, insetY], paint })
}

export function fixed(path: string, w: number, h: number, paint: Paint): void {
  frame(path, { w, h, paint })
}

/** Light, smoke: what has no edges is painted once for all sizes; the largest in a `share` of their pixels. */
export function soft(path: string, w: number, h: number, paint: Paint, share = 1): void {
  frame(path, { w, h, soft: share, paint })
}

/** Paths that show a frame of the kit, at a size of their own where one is given. */
export function sameAs(name: string, paths: string[], w?: number, h?: number): void {
  const made = frames.get(name)
  if (!made) throw new Error(`${name} has no painter yet`)
  for (const path of paths) frame(path, { ...made, ...(w && { w, h: h ?? w }) })
}
