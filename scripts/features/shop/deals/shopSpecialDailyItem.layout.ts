/*
 * Builds the daily deal through deal, with no parts of its own.
 */
import { deal } from './deal.pieces'
import { ShopSpecialDailyItem } from './ShopSpecialDailyItem'

export default () => {
  const limit = { picture: 'kit/chip', w: 160, h: 28 }
  return deal('shopSpecialDailyItem', ShopSpecialDailyItem, { kind: 'daily', limit }, {}).node
}
