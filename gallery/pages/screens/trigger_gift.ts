// A pack for a level that was reached, for a few hours at a better price.

import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { label, layout, type Node, node, sprite } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { countdown, oldPrice } from '#features/shop/shelf/price.pieces'
import { NumLabel } from '#ui/controls/NumLabel'
import { fullScreen } from '#ui/look/frames'
import { commonButton, gold } from '#ui/look/look'
import { page } from '../../page'
import { onGround, ribbon } from '../../parts'
import { rewardTiles } from '../../questParts'

const offer = 121
const smithX = -410
/** The middle of what the pack says. */
const packX = 330

function smith(): Node {
  return node(
    'smith',
    { x: smithX },
    sprite('god', { picture: 'god/赫菲斯托斯', w: 600, h: 800, scale: 1, y: 40 }),
    sprite('anvil', { picture: 'triggerGift/anvil', y: -236 }),
    sprite('chest', { picture: 'kit/chest_ready', w: 236, h: 236, y: -106 }),
    sprite('clouds', { picture: 'triggerGift/clouds', x: -smithX, y: -424 }),
  )
}

function worth(share: number): Node {
  const numLabel = node('numLabel', { x: -16, y: 10 }).add(NumLabel)
  numLabel.setOriginData('popup/activity/tiggerGift/{1}', 60)
  numLabel.init(60, -24)
  numLabel.num = share
  return sprite(
    'worth',
    { picture: 'triggerGift/worth', scale: 0.84, x: 352, y: 262, angle: 8 },
    numLabel,
    label('percent', { text: '%', size: 30, bold: true, gradient: gold, outline: 3, x: 58, y: 0 }),
    label('caption', { text: '超值', size: 26, bold: true, color: 0xffe9c0, outline: 2, y: -50 }),
  ).node
}

function pack(): Node {
  const { Name, ItemPack = [], Price = 0, SpecialPrice = 0 } = ShopDataMgr.getShopDataById(offer)!
  const old = oldPrice('oldPrice', { size: 26, x: -152, y: -106 })
  old.priceLabel.color = 0xd8c8e0
  old.text = `￥${Price / 100}`
  const time = countdown('time', { w: 230, scale: 1.2, x: 44, y: -106 })
  time.words.text = StringUtils.Format(words_ch.limit_time_end, '05:42:18')
  return sprite(
    'pack',
    { picture: 'triggerGift/pack', w: 820, h: 590, x: packX, y: -62 },
    ribbon(Name, { size: 42, w: 600, h: 92, x: -40, y: 274 }),
    layout('itemLayout', { gapX: 26, y: 56 }, ...rewardTiles(ItemPack, 1.36)),
    old,
    time.node,
    commonButton('btnBuy', { text: `￥${SpecialPrice / 100}`, w: 380, h: 88, size: 40, y: -192 }),
    worth(Math.ceil((Price / SpecialPrice) * 100)),
  ).node
}

export default [
  page('trigger_gift', () =>
    onGround('popup/bg_triggerGift', fullScreen('triggerGift', '限时礼包', smith(), pack()).root),
  ),
]
