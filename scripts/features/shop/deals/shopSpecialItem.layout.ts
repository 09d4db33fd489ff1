/*
 * Builds the special deal through deal and adds a sold-out tag in its upper right.
 */
import { label, sprite } from '#engine'
import { lettered } from '#ui/look/phones'
import { deal } from './deal.pieces'
import { ShopSpecialItem } from './ShopSpecialItem'

export default () => {
  const lb_sellout = label('lb_sellout', { size: 14, bold: true, color: 0xffd88c })
  const tag = lettered(112, 26, 1.3)
  // Subtracting half the width keeps the right edge at 152, whatever width lettered gives; the
  // deal itself ends at 160.
  const sellOutNode = sprite('sellOut', { picture: 'kit/chip', ...tag, x: 152 - tag.w / 2, y: 176 }, lb_sellout).node
  const limit = { picture: 'shop/paper', w: 100, h: 28 }
  // The tag is passed twice: as a field for the component and as a child for the root.
  return deal('shopSpecialItem', ShopSpecialItem, { kind: 'special', limit }, { sellOutNode, lb_sellout }, sellOutNode)
    .node
}
