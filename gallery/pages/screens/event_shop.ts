// A trader on the way: his goods lie on a rug, and he tells of the one that is looked at.

import { ItemDataMgr } from '#common/ItemDataMgr'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { floor, fullScreen } from '#ui/look/frames'
import { color, commonButton, well } from '#ui/look/look'
import { page } from '../../page'
import { buildCard, itemSlot, onGround } from '../../parts'
import { purse } from './adventure'

/** By row of the shop: what the player has of it. */
const goods: [id: number, owned: number][] = [
  [130, 3],
  [131, 1],
  [132, 0],
  [134, 0],
  [135, 0],
  [136, 0],
  [139, 1],
  [141, 0],
]
/**
 * Gets the frame on its cell, and its ware is the one the trader describes.
 */
const chosen = 132
const soldOut = 135
/**
 * Goes to the purse and also decides which prices are out of reach.
 */
const coins = 24
/**
 * Only the refresh cost is read from this event.
 */
const eventId = 1141
/** It halves every price. */
const discount = ItemDataMgr.getItemDataById.bind(null, 6000021)

/**
 * Four cells of 228 with gaps of 14 are 954 wide, and the eight goods fill two rows, 582 high.
 */
const cell = { w: 228, h: 284 }
const buildCardTag = 11
const useAtOnceTag = 12

/**
 * The row itself must exist, but it may have no tags; that counts as not tagged.
 */
const tagged = (id: number, tag: number) => !!ShopDataMgr.getShopDataById(id)!.ClientTags?.includes(tag)
/**
 * Goes from the shop row to the first item of its pack, so picture and praise describe the ware
 * and not the offer.
 */
const wareOf = (id: number) => ItemDataMgr.getItemDataById(ShopDataMgr.getShopDataById(id)!.ItemPack![0]!.Id)!

function picture(id: number): Node {
  const { Id, EffectId = 0, QualityType } = wareOf(id)
  const size = { w: 138, h: 138 }
  // A build card is drawn as the card itself, found by the EffectId of the ware; other wares get
  // their item picture in a quality frame.
  if (!tagged(id, buildCardTag))
    return node(
      'item',
      { y: 20 },
      sprite('shopImg', { picture: `item/${Id}`, ...size }),
      sprite('frame', { picture: `kit/quality_${QualityType}`, ...size }),
    )
  return buildCard(EffectId, { scale: 0.7, y: 20 })
}

/** The full price is crossed out beside what is to pay. */
function price(id: number): Kid {
  const full = ShopDataMgr.getShopDataById(id)!.Price!
  // The discount's EffectId is the percentage that is left to pay, and fractions are dropped. At
  // 50, a price of 25 becomes 12. With 24 coins a full price of 48 can just be paid, while 50
  // comes to 25 and turns the bad colour.
  const now = Math.floor((full * discount()!.EffectId!) / 100)
  // The line through the full price grows with its digits: 26 wide for two, 36 for three.
  const price = layout(
    'priceview',
    { gapX: 10 },
    sprite('icon', { picture: 'kit/round_two-coins', w: 34, h: 34 }),
    label('price', {
      text: String(now),
      size: 25,
      bold: true,
      color: now > coins ? color.bad : color.gold,
      outline: 2,
    }),
    label(
      'full',
      { text: String(full), size: 18, color: color.label },
      sprite('line', { picture: 'kit/scroll', color: 0xb4bedc, w: 6 + String(full).length * 10, h: 2 }),
    ),
  )
  return well('pay', { w: 194, h: 46, y: -108 }, price)
}

function good([id, owned]: (typeof goods)[number]): Node {
  const { Name } = ShopDataMgr.getShopDataById(id)!
  // Having a build card closes the offer, with a mask and a large label. Other goods can be owned
  // and still bought, so they only show how many there are.
  const isOwned = owned > 0 && tagged(id, buildCardTag)
  const isGone = id === soldOut
  // Order matters here: the mask covers picture and price, while the owned, sold out and
  // use-at-once marks come later and stay bright. The name shown is the part after the last dot,
  // or the whole name if it has none.
  return node(
    Name,
    cell,
    sprite('bgImg', { picture: 'wsqz/shopitem_bg', ...cell }),
    id === chosen && sprite('selectedNode', { picture: 'shop/selected', w: cell.w + 32, h: cell.h + 32 }),
    label('nameLabel', {
      text: Name.split('·').at(-1)!,
      font: 'serif',
      bold: true,
      size: 22,
      color: color.gold,
      y: 116,
    }),
    picture(id),
    owned > 0 &&
      !isOwned &&
      label('ownLabel', { text: `${words_ch.owned}x${owned}`, size: 16, color: color.good, outline: 2, y: -66 }),
    price(id),
    (isOwned || isGone) && sprite('maskSp', { picture: 'shop/dark', ...cell }),
    isOwned && label('ownLabel', { text: words_ch.owned, size: 26, bold: true, outline: 3, y: 26 }),
    isGone && sprite('soldOutNode', { picture: 'shop/sold', y: 30 }),
    tagged(id, useAtOnceTag) &&
      sprite(
        'useAtOnce',
        { picture: 'shop/paper', w: 78, h: 26, x: -62, y: 82 },
        label('text', { text: '即买即用', size: 15, bold: true, color: 0x6a2a14 }),
      ),
  )
}

/** What he says of the chosen good. */
function praise(): Kid {
  const { Name, Desc = '' } = wareOf(chosen)
  // Left edge of both texts, 24 inside the plate of 440. The description hangs from its top, so
  // more lines grow downwards and leave the name alone.
  const left = -196
  return sprite(
    'praise',
    { picture: 'kit/tip', w: 440, h: 150, x: -554, y: -252 },
    label('name', { text: Name, font: 'serif', bold: true, size: 28, color: color.gold, anchorX: 0, x: left, y: 42 }),
    richText('desc', { text: Desc, size: 20, lineHeight: 30, maxWidth: 396, anchorX: 0, anchorY: 1, x: left, y: 16 }),
  )
}

function discountInUse(): Kid {
  const { Id, Name, Desc = '' } = discount()!
  return node(
    'inUse',
    { x: -744, y: -402 },
    itemSlot({ item_id: Id, count: 1 }, 64),
    label('name', { text: Name, size: 20, bold: true, color: color.gold, anchorX: 0, x: 44, y: 14 }),
    label('desc', { text: Desc, size: 16, color: color.ice, anchorX: 0, x: 44, y: -14 }),
  )
}

function refreshButton(): Kid {
  // The first requirement must exist for this event; its count is what the button shows.
  const { Count } = WSQZDataMgr.getEventData(eventId)!.ShopRefreshItemReq![0]!
  const button = commonButton(
    'refresh',
    { text: '刷新', kind: 'second', w: 216, h: 68, size: 26, x: 438, y: -402 },
    sprite('icon', { picture: 'kit/round_brain', w: 36, h: 36, x: 42 }),
    label('cost', { text: String(Count), size: 22, bold: true, outline: 2, x: 76 }),
  )
  // The caption is moved left once the button exists, to make room for the icon at 42 and the cost
  // at 76.
  button.labelNode!.node.x = -30
  return button
}

function shop(): Node {
  // The floor comes after the trader and the rug to cover their lower ends, and before the
  // discount, the buttons and the purse, which stand on it.
  const { root } = fullScreen(
    'eventShop',
    '商店',
    sprite('trader', { picture: 'adventure/shop/trader', x: -540, y: -56 }),
    sprite('rug', { picture: 'adventure/shop/rug', x: 238, y: 4 }),
    layout('itemContent', { dir: 'grid', columns: 4, gapX: 14, gapY: 14, x: 238, y: 8 }, ...goods.map(good)),
    praise(),
    floor(92),
    discountInUse(),
    label('refreshLabel', {
      text: words_ch.wsqz_refresh_count_unLimit,
      size: 18,
      color: color.label,
      anchorX: 1,
      x: 316,
      y: -402,
    }),
    refreshButton(),
    commonButton('buyBtn', { text: '购买', w: 216, h: 68, size: 28, x: 668, y: -402 }),
    purse(coins),
  )
  return onGround('popup/bg_eventshop', root)
}

export default [page('event_shop', shop)]
