/*
 * Lays out the deck window: tabs on the left, the cards and lines of the deck in the middle, and
 * the offer panel on the right. Three helpers build the middle, the shop half and the quest half,
 * and return their parts under the names of the window's fields, so the results can be spread
 * straight into the component. The two halves share one panel, and the window shows one of them at
 * a time. Clicks are connected last, once the component exists.
 */
import { label, layout, node, sprite } from '#engine'
import { oldPrice } from '#features/shop/shelf/price.pieces'
import { side } from '#features/shop/shelf/shelves.pieces'
import { framed, fullScreen, hold, listView, page, section, tabStrip } from '#ui/look/frames'
import { backdrop, color, commonButton, panel } from '#ui/look/look'
import { leastThumbSize } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import buildBigCard from '#ui/tiles/cards/buildbigcardview.layout'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { ShopCardPrefabWin } from './ShopCardPrefabWin'
import { ShopCardTips } from './ShopCardTips'

/** The cards of a deck: one large, the others beside it, and what the deck is good for below them. */
function contents() {
  // One place for both the large card and the overlay, which also copies the card's size and so
  // covers it exactly.
  const at = { x: -408, y: 126 }
  const card = Object.assign(buildBigCard(), at)
  const cardFg = node('cardFg', { ...at, w: card.width, h: card.height }).add(ShopCardTips)
  // With four columns, a deck of eight leaves seven cards here: a row of four and a row of three.
  const cardLayout = layout('cardLayout', { dir: 'grid', columns: 4, gapX: 12, gapY: 12, x: 78, y: 126 }).node
  const listDescView = listView('desc', { w: 940, h: 240, x: -92, y: -290 }, { spacingy: 8 })
  return { card, cardFg, cardLayout, listDescView }
}

function shopPart() {
  const xiajiaTime = label('xiajiaTime', { size: 17, bold: true, color: 0xffd88c, outline: 1.5, y: 20 })
  const orginprice = oldPrice('orginprice', { size: 22, sign: true, y: -14 })
  const newPriceLabel = label('newPriceLabel', { size: 18, color: color.label })
  const price = priceview()
  const priceRow = layout('price', { gapX: 6, y: -54 }, newPriceLabel, price)
  // Groups the countdown, the old price and the price row, so that the window can hide them with
  // one switch.
  const priceNode = node('priceNode', { y: -170 }, xiajiaTime, orginprice, priceRow)
  const btnBuy = commonButton('btnBuy', { text: '购买', w: 312, h: 66, size: 28, y: -314 })
  const heroes = layout('heroes', { gapX: -6, y: 28 }).node
  const suits = section('suits', '适合神灵', { x: -150, y: 112, w: 300 })
  const shopNode = node('shopNode', {}, suits, heroes, priceNode, btnBuy)
  const priceViewComp = price.need(PriceViewComp)
  // The keys must match the fields of ShopCardPrefabWin, which is why heroes is handed on as
  // heroList.
  return { shopNode, heroList: heroes, xiajiaTime, priceNode, orginprice, newPriceLabel, priceViewComp, btnBuy }
}

function questPart() {
  const words = { size: 23, bold: true, color: color.text, w: 300, maxWidth: 300, align: 'center' } as const
  const questCompleCondition = label('condition', { ...words, y: 52 })
  const medal = sprite(
    'medal',
    { picture: 'bg/medal', w: 250, h: 250, y: -122 },
    sprite('sign', { picture: 'kit/glyph_laurels-trophy', w: 150, h: 150 }),
  )
  // Stands at the same height as the button below it. The window leaves this text empty whenever
  // it shows the button, so they do not overlap.
  const questStatusLabel = label('status', { size: 26, bold: true, color: color.gold, outline: 2, y: -314 })
  const btn_quest = commonButton('btn_quest', { text: '领取', w: 312, h: 66, size: 28, y: -314 })
  const goal = section('goal', '获得条件', { x: -150, y: 112, w: 300 })
  const questNode = node('questNode', {}, goal, questCompleCondition, medal, questStatusLabel, btn_quest)
  return { questNode, questCompleCondition, questStatusLabel, btn_quest }
}

export default () => {
  const tabGroup = tabStrip('tabGroup', { w: 180, x: -776, y: page.top, thumb: leastThumbSize })
  const logo = sprite('logo', { y: 270, scale: 0.8 }).node
  // Lies about where the price row ends up, -170 - 54 = -224. For a shop deck it has words only
  // while the price is hidden.
  const shopAllOwnCard = label('shopAllOwnCard', {
    size: 22,
    bold: true,
    color: color.gold,
    outline: 2,
    lineHeight: 32,
    align: 'center',
    y: -230,
  })
  // The card is taken out because the component wants its BuildBigCardComp and not the node; the
  // other parts fit as they are.
  const { card, ...cards } = contents()
  const shop = shopPart()
  const quest = questPart()
  // Lies outside both halves, as the owned text serves shop and quest decks alike.
  const offer = panel('offer', side, logo, shop.shopNode, quest.questNode, shopAllOwnCard)
  // The overlay comes after the card, so that it lies on top and receives the touches.
  const frame = fullScreen(
    'shopCardPrefabWin',
    '预组商店',
    hold('left', tabGroup),
    card,
    cards.cardFg,
    cards.cardLayout,
    cards.listDescView,
    hold('right', offer),
  )
  // Index 0 puts the backdrop behind everything the frame already holds.
  frame.root.addChild(backdrop('background', 'popup/bg_shopFirst'), 0)
  const root = framed(frame, ShopCardPrefabWin, {
    tabGroup,
    logo: logo.add(RuntimeImg),
    card: card.need(BuildBigCardComp),
    ...cards,
    ...shop,
    ...quest,
    shopAllOwnCard,
  })
  // The component is there only after framed has added it, so the clicks are bound here and not in
  // the helpers.
  const window = root.need(ShopCardPrefabWin)
  shop.btnBuy.node.on('click', window.onBuy, window)
  quest.btn_quest.node.on('click', window.questReward, window)
  return root
}
