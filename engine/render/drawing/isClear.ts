import type { Container } from 'pixi.js'

/** By its own look and all above it: a scene that was never drawn has no other signs yet. */
export function isClear(view: Container): boolean {
  for (let above: Container | null = view; above; above = above.parent) {
    if (above.alpha === 0 || above.visible === false) return false
  }
  return true
}
