import { Sprite, sprite } from '#engine'
import type { BuildCardView } from '#ui/tiles/cards/BuildCardView'

/** Dims a card that the player has already, and says so in its corner. What the deck is about stays to be seen. */
export function markOwned({ node, blackBg }: BuildCardView, isOwned: boolean): void {
  blackBg.active = isOwned
  blackBg.need(Sprite).picture = 'base/baseui/dusk'
  // On the other side stands what the card asks of a god.
  const place = { x: node.width / 2 - 46, y: node.height / 2 - 20 }
  const tag = node.child('tag_own') ?? node.addChild(sprite('tag_own', { picture: 'popup/shop/own', ...place }).node)
  tag.active = isOwned
}
