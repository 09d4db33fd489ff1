/*
 * Builds a login gift card from the common gift card and adds the frame that marks the chosen one.
 */
import { Align, type NodeProps, Opacity, sprite } from '#engine'
import { giftCard } from '#features/quest/pieces/giftCard.pieces'
import { ActSevenLoginRewardItem } from './ActSevenLoginRewardItem'

export const card = { w: 312, h: 366 }

/** `k`: how large is shown what it brings. */
export function loginGift(name: string, props: NodeProps & typeof card, k = 1.5): ActSevenLoginRewardItem {
  const made = giftCard(name, props, ActSevenLoginRewardItem)
  made.layoutItem.size = k
  made.layoutItem.cards = 'open'
  made.node.add(Opacity)
  // Is 8 larger than the card each way, so 4 of it shows on every side.
  made.selectNode = sprite('chosen', { picture: 'kit/quality_4', w: props.w + 8, h: props.h + 8 }).node
  // Inserted at the index of canGet, so the frame is drawn beneath it.
  made.node.addChild(made.selectNode, made.canGet.index)
  made.layoutItem.node.add(Align, { centerY: made.layoutItem.node.y })
  return made
}

export default () => loginGift('login', card).node
