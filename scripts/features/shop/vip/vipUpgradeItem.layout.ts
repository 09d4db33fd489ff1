/*
 * Lays out one privilege line: a sign and rich text on a row, with rays, a star and a mark for
 * what is new. These three start hidden, and VipUpgradeItem receives them to show.
 */
import { Align, opacity, richText, sprite } from '#engine'
import { RichtextComp } from '#ui/controls/labels/RichtextComp'
import { color } from '#ui/look/look'
import { VipUpgradeItem } from './VipUpgradeItem'

export default () => {
  const rays = sprite('rays', { picture: 'fx/rays', color: 0xffc046, light: true, active: false })
  const sign = sprite('sign', { picture: 'kit/glyph_laurel-crown', w: 34, h: 34, x: 36 })
  const star = sprite('star', { picture: 'fx/spark', color: 0xfff3cf, w: 40, h: 40, x: 50, y: 12, active: false })
  const rich = richText('rich', { size: 19, color: color.text, anchorX: 0, x: 70 })
  rich.node.add(RichtextComp)
  const newIcon = sprite('new', { picture: 'base/item/icon_new', active: false })
  newIcon.node.add(Align, { right: 12 })
  // Anchored at its left end, so the x of the parts counts from there.
  const { node } = sprite(
    'vipUpgradeItem',
    { picture: 'kit/row', w: 508, h: 58, anchorX: 0 },
    opacity('light', { value: 90 }, rays),
    sign,
    star,
    rich,
    newIcon,
  )
  node.add(VipUpgradeItem, { rays: rays.node, sign, star, newIcon, rich })
  return node
}
