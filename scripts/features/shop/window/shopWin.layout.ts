/*
 * Builds the shop window as a tree of nodes and binds it to ShopWin. The tab strip, the pages and
 * the recharge entry are made first, then the frame takes them in, and at last the root gets the
 * ShopWin component with the pages as its fields.
 */
import { Button, node, sprite } from '#engine'
import { ShopFirstView } from '#features/shop/packs/ShopFirstView'
import { goodsPage } from '#features/shop/shelf/shelves.pieces'
import { cover, framed, fullScreen, hang, hold, page, tabStrip } from '#ui/look/frames'
import { backdrop, tileName } from '#ui/look/look'
import { leastThumbSize } from '#ui/look/phones'
import { dailyPage, flashPage, specialPage } from './deals.pieces'
import { ShopCardsPage } from './ShopCardsPage'
import { ShopWin } from './ShopWin'

/** Where the diamonds come from. */
function rechargeEntry() {
  const words = tileName('words', { size: 26, w: 160, y: -42 })
  words.text = '充值'
  const entry = sprite(
    'recharge',
    { picture: 'shop/recharge', x: -686, y: -348 },
    sprite('frame', { picture: 'kit/quality_4', w: 180, h: 156 }),
    words,
  ).node
  entry.add(Button)
  return entry
}

export default () => {
  const tabGroup = tabStrip('tabGroup', { w: 180, x: -776, y: page.top, thumb: leastThumbSize })
  const first = node('firstcontent', { active: false })
  const cards = node('cards', { x: 84, y: -46 })
  const goods = goodsPage()
  // The keys become fields of ShopWin through the spread below, and their order is also the order
  // of the page nodes in the frame.
  const pages = {
    firstMain: first.add(ShopFirstView, { pageContent: first }),
    goods,
    special: specialPage(),
    daily: dailyPage(),
    cards: node('monthcardcontent', { active: false }, cards).add(ShopCardsPage, { content: cards }),
    flash: flashPage(),
  }
  const recharge = rechargeEntry()
  const all = Object.values(pages).map(each => each.node)
  const frame = fullScreen('shopWin', '商城', hold('left', tabGroup), hold('left', recharge), ...all)
  cover(frame, ...all)
  // Goes in at index 0 because the frame has its children by now; added at the end it would come
  // after them.
  frame.root.addChild(backdrop('background', 'popup/bg_shop'), 0)
  const root = framed(hang(hang(frame), ...all), ShopWin, {
    tabGroup,
    ...pages,
    shopItemInfo: goods.shopItemInfo,
  })
  recharge.on('click', () => root.need(ShopWin).gotoCharge())
  return root
}
