/*
 * Builds the window of the advanced rewards: the great reward in a showcase at the left; the list,
 * the gift and the buy button at the right. The parts are made first, then placed in the frame,
 * then given to BattlepassAdvanceRewardWin under the names of its fields. The clicks are connected
 * last, because they need the finished component.
 */
import { label, mask, node, richText, sprite } from '#engine'
import { BattleBigRewardComp } from '#features/battlepass/window/BattleBigRewardComp'
import { oldPrice } from '#features/shop/shelf/price.pieces'
import { framed, listView, section, titledDialog } from '#ui/look/frames'
import { color, commonButton, letters, panel } from '#ui/look/look'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { BattlepassAdvanceRewardWin } from './BattlepassAdvanceRewardWin'

const size = { w: 1320, h: 760 }
/**
 * Shared by the showcase and the picture behind it. The scene, 408 wide, ends at -430 + 204 =
 * -226, clear of the list, which begins at 212 - 390 = -178.
 */
const godX = -430

/** Goods that make up for levels that were not reached. */
function gift() {
  const giftLabel = label('name', { font: 'serif', size: 26, bold: true, color: color.gold, anchorX: 0, x: -356 })
  const originPrice = oldPrice('originPrice', { x: 76 })
  const price = priceview()
  // The price view sits inside the button, so the button itself carries the current price; the old
  // price stands beside it in the panel.
  const buy = commonButton('buy', { kind: 'second', w: 200, h: 60, x: 262 }, price)
  const root = panel('gift', { w: 780, h: 92, x: 212, y: -176 }, giftLabel, originPrice, buy)
  return { giftNode: root.node, giftLabel, originPrice, priceView: price.need(PriceViewComp), buy }
}

export default () => {
  const superRare = node('light', { y: 40 })
  const god = sprite('god', { w: 600, h: 800, scale: 0.86 })
  const caption = label('caption', { size: 21, bold: true, color: color.gold, outline: 2.5, y: -226 })
  const itemName = label('name', { ...letters, size: 46, outline: 4, y: -272 })
  // Its corners would stand out of the frame's, which curve inwards.
  const scene = mask('scene', { w: 408, h: 658, y: -3 }, god)
  const dusk = sprite('dusk', { picture: 'pass/dusk', y: -235 })
  const showcase = node('showcase', { x: godX }, superRare, scene, dusk, caption, itemName)
  const biggestRewardImg = showcase.add(BattleBigRewardComp, { runtimeBg: god, itemName, caption, superRare })
  const rewordContent = listView('rewards', { w: 780, h: 378, x: 212, y: 72 }, { spacingx: 12, spacingy: 12 })
  rewordContent.initListCtrl(106, 106)
  // Anchored at its right end, so a longer countdown grows to the left and stays within the frame,
  // whose half width is 660.
  const remainLeft = richText('left', { size: 20, anchorX: 1, x: 596, y: 296 })
  // Anchored at its left end, 8 to the right of the hourglass, which ends at 448 + 20 = 468.
  const leftTime = label('days', { ...letters, size: 36, anchorX: 0, x: 476, y: -296 })
  // `buy` is no field of the window and is taken out here; the rest has the names of fields and is
  // spread into the component below.
  const { buy, ...offer } = gift()
  const buyBtn = commonButton('showBuy', { text: '购买进阶通行证', w: 360, h: 80, size: 30, x: 212, y: -296 })
  const frame = titledDialog(
    'bpAdvanceRewardWin',
    { title: '进阶奖励', ...size },
    sprite('dawn', { picture: 'gifts/day_ready', w: 428, h: 700, x: godX, y: -12 }),
    biggestRewardImg,
    section('all', '本赛季进阶奖励', { w: 320, x: -180, y: 296 }),
    remainLeft,
    rewordContent,
    offer.giftNode,
    buyBtn,
    sprite('hourglass', { picture: 'kit/glyph_hourglass', w: 40, h: 40, x: 448, y: -296 }),
    leftTime,
  )
  const root = framed(frame, BattlepassAdvanceRewardWin, {
    biggestRewardImg,
    rewordContent,
    remainLeft,
    leftTime,
    buyBtn,
    ...offer,
  })
  const window = root.need(BattlepassAdvanceRewardWin)
  // Two different buttons: this one leads to the window that sells the pass, the next one buys the
  // gift at once.
  buyBtn.node.on('click', window.showBuy, window)
  buy.node.on('click', window.clickBuyGift, window)
  return root
}
