/*
 * Puts an empty column into a tip and adds the given menu component, which receives that column as
 * ndParent.
 */
import { layout, type Type } from '#engine'
import { tip } from '#ui/look/tip'
import type { MouseMenu } from './MouseMenu'

export function mouseMenu(name: string, type: Type<MouseMenu>) {
  const ndParent = layout('entries', { dir: 'column', anchorX: 0, anchorY: 1 }).node
  const root = tip(name, {}, ndParent)
  root.add(type, { ndParent })
  return root
}
