/*
 * Builds the tab from back to front: selection, picture, mask, name and sold mark. The missing x
 * values come from ShopFirstRecommonTab, which places the parts whenever its selection is set.
 */
import { Button, node, sprite } from '#engine'
import { tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ShopFirstRecommonTab } from './ShopFirstRecommonTab'

export default () => {
  const selectNode = sprite('selectNode', { picture: 'shop/selected', w: 330, h: 134 }).node
  const itemIcon = sprite('itemIcon').node
  // Mask and mark stay hidden until updateLimitInfo finds the pack sold out.
  const maskIcon = sprite('maskIcon', { w: 292, h: 96, active: false }).node
  const packName = tileName('name', { size: 20, w: 150, fit: 'shrink' })
  const sold = sprite('sold', { picture: 'popup/shop/bg_bought', y: -25, active: false }).node
  const root = node('shopFirstRecommenItem', { w: 300, h: 104 }, selectNode, itemIcon, maskIcon, packName, sold)
  root.add(Button)
  root.add(ShopFirstRecommonTab, {
    selectNode,
    itemIcon: itemIcon.add(RuntimeImg),
    maskIcon: maskIcon.add(RuntimeImg),
    packName,
    sold,
  })
  return root
}
