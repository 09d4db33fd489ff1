import { Sprite, sprite } from '#engine'
import type { BuildCardView } from '#ui/tiles/cards/BuildCardView'

/** Dims a card that the player has already, and says so at its edge. What the deck is about stays to be seen. */
export function markOwned({ node, blackBg }: BuildCardView, isOwned: boolean, place = { x: -40, y: 48 }): void {
  blackBg.active = isOwned
  blackBg.need(Sprite).picture = 'base/baseui/dusk'
  const tag = node.child('tag_own') ?? node.addChild(sprite('tag_own', { picture: 'popup/shop/own', ...place }).node)
  tag.active = isOwned
}
