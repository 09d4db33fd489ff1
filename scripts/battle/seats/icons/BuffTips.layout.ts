/*
 * Builds the tip of a buff: icon and name in the head, the kind at the right edge, source and
 * effect below. BuffTips gets these parts, fills them and replaces the height given here.
 */
import { GameCore } from '#core/GameCore'
import { label, layout, richText, sprite } from '#engine'
import { color, gilded } from '#ui/look/look'
import { enlarge } from '#ui/look/phones'
import { tip } from '#ui/look/tip'
import { BuffTips } from './BuffTips'

/**
 * Anchored at the top left, so longer texts grow downwards from their y. The width of 288 is that
 * of the tip, 320, less 16 on each side.
 */
const text = { size: 17, lineHeight: 25, maxWidth: 288, color: color.text, anchorX: 0, anchorY: 1, x: 16 }

export default () => {
  const icon = sprite('icon', { w: 32, h: 32 })
  const buffName = label('name', { ...gilded, size: 21, outline: 2 })
  const typeName = label('kind', { size: 15, color: color.label, anchorX: 1, x: 304, y: -28 })
  const head = layout('head', { gapX: 8, anchorX: 0, x: 16, y: -28 }, icon, buffName)
  const orgin = richText('source', { ...text, y: -52 })
  // Phones have the source in a line of its own.
  const desc = richText('effect', { ...text, y: GameCore.isNative ? -80 : -52 })
  const root = tip('BuffTips', { w: 320, h: 120 }, head, typeName, orgin, desc)
  enlarge(typeName, orgin, desc)
  root.add(BuffTips, { icon, buffName, typeName, desc, orgin })
  return root
}
