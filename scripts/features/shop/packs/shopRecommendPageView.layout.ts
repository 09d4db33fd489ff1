/*
 * Builds the page of packs: a framed stage for the ground, the fan of cards, the list of tabs, the
 * offer with price and button, and the reward panel. The helpers build the larger parts, and the
 * default export hangs them to the sides and hands them to ShopRecommendPageView. The clicks for
 * buying and for the reward are bound last, once that component exists.
 */
import { Align, Blocker, Button, label, layout, Mask, type NodeProps, node, sprite } from '#engine'
import { discountTag, oldPrice } from '#features/shop/shelf/price.pieces'
import { LayoutComp } from '#ui/lists/LayoutComp'
import { hangPage, hold, listView, page, section } from '#ui/look/frames'
import { atFoot } from '#ui/look/higher'
import { color, commonButton, gilded, layer, panel, roundButton, rule } from '#ui/look/look'
import { apart } from '#ui/look/phones'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'
import { ReachDown } from '#ui/screen/ReachDown'
import { Spread } from '#ui/screen/Spread'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { CardFan } from './CardFan'
import { ShopRecommendPageView } from './ShopRecommendPageView'
import { ShopRewardView } from './ShopRewardView'

/** The pack's own ground lies behind the frame. */
function stage(props: NodeProps) {
  const bg = node('bg', { w: props.w! - 10, h: props.h! - 10 })
  // Cuts off grounds that are larger than the stage, such as a home 2000 wide.
  bg.add(Mask)
  const frame = sprite('frame', { picture: 'shop/pack_frame', w: props.w, h: props.h })
  const heading = label('heading', { text: '预置卡组', size: 20, bold: true, outline: 2, anchorX: 1 })
  heading.node.add(Align, { right: 28, top: 30 })
  // Five on each side is what the 10 less in width and height leaves.
  bg.add(Align, { left: 5, right: 5, top: 5, bottom: 5 })
  frame.node.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  return { bg, root: node('stage', props, bg, frame, heading) }
}

/** Opened, it fills what the god leaves free. */
function fan(): CardFan {
  // Added before the toggle, so the cards lie below it.
  const cardNode = node('cards')
  const toggle = sprite('toggle', { x: -150, y: -10 })
  toggle.node.add(Button)
  // CardFan hands this scale on to its cards as seenAt.
  return node('buildCardsNode', { x: 336, y: -268, scale: 0.82 }, cardNode, toggle).add(CardFan, { cardNode, toggle })
}

/** Everything in the pack. */
function rewardView(): ShopRewardView {
  const grid = layout('items', { dir: 'grid', columns: 4, gapX: 14, gapY: 14, scale: 0.68, y: 62 })
  const itemLayout = grid.node.add(LayoutComp, { mTemplateItem: 'prefabs/common/item' })
  const buyInfo = label('buyInfo', { size: 17, color: color.label, y: -112 })
  const price = Object.assign(priceview(), { y: -144 })
  const btn = commonButton('buy', { w: 312, h: 64, size: 27, y: -198 })
  const title = section('title', '礼包内容', { x: -180, y: 214, w: 360 })
  const parts = [title, grid, buyInfo, price, btn]
  // Hidden until toggleReward shows it, and hidden again whenever another pack is chosen.
  const root = panel('reward', { w: 420, h: 490, x: 240, y: -180, active: false }, ...parts).node
  root.add(Blocker)
  const priceComp = price.need(PriceViewComp)
  const view = root.add(ShopRewardView, { itemLayout, buyInfo, priceComp, btn })
  btn.node.on('click', view.buyClick, view)
  return view
}

/** What the chosen pack holds and costs; one of its buttons shows all of it. */
function offer() {
  const grid = layout('itemLayout', { dir: 'grid', columns: 3, gapX: 14, gapY: 14, scale: 0.68, y: 34 })
  const itemLayout = grid.node.add(LayoutComp, { mTemplateItem: 'prefabs/common/item' })
  const disCountView = discountTag('disCountView', { x: -40, y: -90 })
  const originPrice = oldPrice('originPrice', { size: 20, x: 56, y: -90 })
  const price = Object.assign(priceview(), { y: 1, scale: 1.25 })
  // The price is a child of the button, so the page empties the label while the price shows and
  // hides the price for the sold text.
  const btn = commonButton('btn', { kind: 'second', w: 258, h: 66, y: -150 }, price)
  const allSize = apart(44, 66)
  // The right edge stays at 141 whatever the size: x is 119 for 44 and 108 for 66.
  const all = roundButton('all', 'present', { w: allSize, x: 141 - allSize / 2, y: 164 })
  // A larger button moves the name away from itself.
  const packName = label('packName', { ...gilded, size: 26, outline: 2, x: (44 - allSize) / 2, y: 164 })
  const root = panel(
    'offer',
    { w: 306, h: 410, x: 623, y: -221 },
    packName,
    rule('rule', { w: 260, y: 138 }),
    itemLayout,
    disCountView,
    originPrice,
    btn,
    all,
  ).node
  const priceComp = price.need(PriceViewComp)
  // The parts bear the names of the page's fields, since they are spread straight into it.
  return { root, all, parts: { packName, itemLayout, priceComp, btn, disCountView, originPrice } }
}

export default () => {
  // Half of 768 is 384, so the upper edge lies 8 below the top of the page.
  const { bg, root: ground } = stage({ w: 1022, h: 768, x: -63, y: page.top - 8 - 384 })
  const cards = fan()
  // Three tabs take 3 * 104 + 2 * 12 = 336 of the 366 in height, so a fourth is not fully in view
  // at this size.
  const listCtrl = listView(
    'packs',
    // The chosen pack steps out to the left.
    { w: 360, h: 366, x: 616, y: 166 },
    { itemWidth: 300, itemHeight: 104, spacingx: 42, spacingy: 12, loose: true },
  )
  const { root: box, all, parts: shown } = offer()
  const reward = rewardView()
  // In higher windows the offer and the packs above it share the room.
  listCtrl.node.add(ReachDown, { lower: 0.35 })
  box.add(Spread, { h: box.height })
  box.add(ReachDown, { upper: 0.35 })
  ground.add(ReachDown)
  // Later parts lie above earlier ones, so the reward opens over the cards.
  const parts = [
    hold('both', ground),
    hold('right', atFoot(cards).node),
    hold('right', listCtrl),
    hold('right', box),
    hold('right', atFoot(reward)),
  ]
  const root = layer('shopRecommendPageView', ...parts)
  // The page comes into a window that may have seen to its own parts before.
  root.add(NotchScreenAdapter, { listLeft: 45, listRight: 45, isDeep: false })
  hangPage(root)
  const view = root.add(ShopRecommendPageView, {
    bg,
    ...shown,
    cards,
    listCtrl,
    reward,
  })
  view.btn.node.on('click', view.buyClick, view)
  all.node.on('click', view.toggleReward, view)
  return root
}
