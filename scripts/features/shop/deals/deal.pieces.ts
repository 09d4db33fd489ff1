// A good for money: its name, what is in the pack, and a button with the price.
import { type Fields, type Kid, node, richText, sprite, type Type } from '#engine'
import { rewardStrip } from '#ui/look/frames'
import { commonButton, tileName } from '#ui/look/look'
import { lettered } from '#ui/look/phones'
import type { DealItem } from './DealItem'

/**
 * Shared by the root and its ground picture, so the two stay the same size.
 */
export const dealSize = { w: 320, h: 372 }

interface DealLook {
  /** By which the ground is painted. */
  kind: 'special' | 'daily'
  limit: { picture: string; w: number; h: number }
}

/**
 * Builds the shared parts, hangs them and the caller's kids under one root, then adds the
 * component with its fields filled. The caller's own fields are spread after the shared ones, so a
 * field of the same name would replace the shared part.
 */
export function deal<C extends DealItem>(
  name: string,
  type: Type<C>,
  { kind, limit }: DealLook,
  own: Fields<C>,
  ...kids: Kid[]
): C {
  const shopName = tileName('shopName', { size: 25, w: 290, fit: 'shrink', y: 146 })
  const buyLimitLabel = richText('buyLimitLabel', { size: 15, bold: true })
  // What lettered returns is spread after limit, so its size takes the place of the plain w and h.
  const buyLimitNode = sprite('buyLimit', { y: 110, ...limit, ...lettered(limit.w, limit.h, 1.25) }, buyLimitLabel).node
  const itemLayout = rewardStrip('items', { y: 14 })
  const bonusLabel = richText('bonusLabel', { size: 18, bold: true, outline: 1.5 })
  const bonusNode = sprite('bonus', { picture: 'shop/bonus', w: 172, h: 40, y: -78 }, bonusLabel).node
  const btnBuy = commonButton('btnBuy', { kind: 'second', w: 268, h: 62, size: 26, y: -138 })
  const root = node(
    name,
    dealSize,
    sprite('ground', { picture: `shop/deal_${kind}`, ...dealSize }),
    shopName,
    buyLimitNode,
    itemLayout,
    bonusNode,
    btnBuy,
    ...kids,
  )
  const parts = { shopName, buyLimitNode, buyLimitLabel, itemLayout, bonusNode, bonusLabel, btnBuy }
  const made = root.add(type, { ...parts, ...own } as Fields<C>)
  // The component is passed as the context, so buyShopItem runs with it as this.
  btnBuy.node.on('click', made.buyShopItem, made)
  return made
}
