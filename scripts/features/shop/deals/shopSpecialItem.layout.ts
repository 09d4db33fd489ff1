import { label, sprite } from '#engine'
import { deal } from './deal.pieces'
import { ShopSpecialItem } from './ShopSpecialItem'

export default () => {
  const lb_sellout = label('lb_sellout', { size: 14, bold: true, color: 0xffd88c })
  const sellOutNode = sprite('sellOut', { picture: 'kit/chip', w: 112, h: 26, x: 96, y: 176 }, lb_sellout).node
  const limit = { picture: 'shop/paper', w: 100, h: 28 }
  return deal('shopSpecialItem', ShopSpecialItem, { kind: 'special', limit }, { sellOutNode, lb_sellout }, sellOutNode)
    .node
}
