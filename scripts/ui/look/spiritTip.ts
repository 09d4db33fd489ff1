/*
 * Lays out a picture with a name and a description to its right, then puts the caller's component
 * on the root, with these parts as its fields.
 */
import { type Node, richText, sprite, type Type } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { SpiritTip } from '#ui/tips/SpiritTip'
import { color, tileName } from './look'
import { enlarge } from './phones'
import { tip } from './tip'

/**
 * Left edge of both texts. The picture, 240 wide around 136, ends at 256, which leaves a gap of
 * 26.
 */
const textsX = 282

/** A spirit and what it can do, beside the pointer. */
export function spiritTip<C extends SpiritTip>(name: string, type: Type<C>): Node {
  const picture = sprite('picture', { w: 240, h: 320, x: 136, y: -176 }).node
  const spiritNameLabel = tileName('name', { w: 430, size: 30, anchorX: 0, x: textsX, y: -44, align: 'left' })
  const words = { size: 17, lineHeight: 26, maxWidth: 452, color: color.text, anchorX: 0, anchorY: 1 }
  const spellDesc = richText('skills', { ...words, x: textsX, y: -80 })
  enlarge(spellDesc)
  const root = tip(name, { w: 756, h: 352 }, picture, spiritNameLabel, spellDesc)
  root.add(type, { spiritImg: picture.add(RuntimeImg), spiritNameLabel, bgTransform: root, spellDesc } as object)
  return root
}
