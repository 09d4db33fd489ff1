// The pages of goods at special prices, of the day, and of a moment.
import { label, node, richText, sprite } from '#engine'
import { dealSize } from '#features/shop/deals/deal.pieces'
import { ShopDailyPage } from '#features/shop/deals/ShopDailyPage'
import { ShopFlashPage } from '#features/shop/deals/ShopFlashPage'
import { ShopSpecialGiftItem } from '#features/shop/deals/ShopSpecialGiftItem'
import { ShopSpecialPage } from '#features/shop/deals/ShopSpecialPage'
import { countdown, oldPrice } from '#features/shop/shelf/price.pieces'
import { side } from '#features/shop/shelf/shelves.pieces'
import { hold, listView, page } from '#ui/look/frames'
import { commonButton, gilded, panel, roundButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import itemTile from '#ui/tiles/items/item.layout'

/**
 * Object.assign lays these over the list views of the special and the daily page, so both get
 * cells of exactly the size that dealSize gives. The flash page brings its own numbers.
 */
const grid = {
  itemWidth: dealSize.w,
  itemHeight: dealSize.h,
  spacingx: 12,
  spacingy: 16,
  alginHorizonCenter: true,
}

export function specialPage(): ShopSpecialPage {
  // The 402 is half of the 804 height, so the list hangs from page.top + 4. Whoever changes the
  // height must change both numbers.
  const ctrlSpecial = Object.assign(listView('specials', { w: 1344, h: 804, x: 84, y: page.top + 4 - 402 }), grid)
  return node('specialcontent', { active: false }, hold('both', ctrlSpecial)).add(ShopSpecialPage, { ctrlSpecial })
}

/** The player's own offer of the day. */
function superDeal(): ShopSpecialGiftItem {
  const stage = sprite('stage', { y: 185 }).node
  const time = countdown('time', { y: 26 })
  const itemName = label('itemName', {
    ...gilded,
    size: 27,
    outline: 2.5,
    outlineColor: 0x140a1c,
    w: 330,
    fit: 'shrink',
    align: 'center',
    y: -14,
  })
  const item = Object.assign(itemTile(), { scale: 0.9, y: -96 })
  const limitBuyCount = richText('limitBuyCount', { size: 16, bold: true, y: -174 })
  const disCountLb = label('disCountLb', { size: 21, bold: true, color: 0xfff3e0, outline: 1.5 })
  // The label is a child of the sprite, so it moves and disappears together with the disCount
  // node.
  const disCount = sprite('disCount', { picture: 'shop/discount', x: -46, y: -222 }, disCountLb).node
  const orgainPrice = oldPrice('orgainPrice', { size: 22, x: 52, y: -222 })
  const btnBuy = commonButton('btnBuy', { w: 312, h: 70, size: 30, y: -314 })
  const all = roundButton('all', 'present', { w: 48, x: 108, y: -96 })
  const parts = [stage, time.node, itemName, item, limitBuyCount, disCount, orgainPrice, btnBuy, all]
  // The tree takes time.node, but the component takes time.words. The round button is in the tree
  // only, since its press is wired below.
  const deal = panel('shopDailySuperInfo', { ...side, active: false }, ...parts).node.add(ShopSpecialGiftItem, {
    stage: stage.add(RuntimeImg),
    itemName,
    limitTime: time.words,
    itemComp: item.need(ItemComp),
    disCount,
    disCountLb,
    orgainPrice,
    limitBuyCount,
    btnBuy,
  })
  // The component exists only once the panel is built, so the presses are wired last, with deal
  // passed along as the receiver of its methods.
  btnBuy.node.on('click', deal.buyShopItem, deal)
  all.node.on('click', deal.showPack, deal)
  return deal
}

export function dailyPage(): ShopDailyPage {
  // With 332 less width and a centre 166 further left than on the special page, the left edge
  // stays at -588 (-82 - 506, like 84 - 672), and the room on the right goes to the offer panel.
  const ctrlSpecialDaily = Object.assign(listView('dailies', { w: 1012, h: 804, x: -82, y: page.top + 4 - 402 }), grid)
  const shopDailySuperInfo = superDeal()
  const parts = [hold('both', ctrlSpecialDaily), hold('right', shopDailySuperInfo)]
  return node('specialdailycontent', { active: false }, ...parts).add(ShopDailyPage, {
    ctrlSpecialDaily,
    shopDailySuperInfo,
  })
}

export function flashPage(): ShopFlashPage {
  // Four cells fit in a row: 4 × 326 + 3 × 14 = 1346 of 1364. One row of 640 fits the height of
  // 680.
  const ctrl = listView(
    'sales',
    { w: 1364, h: 680, x: 84, y: -46 },
    { raw: 1, itemWidth: 326, itemHeight: 640, spacingx: 14, spacingy: 14, alginHorizonCenter: true },
  )
  return node('seckillcontent', { active: false }, hold('both', ctrl)).add(ShopFlashPage, { ctrl })
}
