import { sprite } from '#engine'
import type { BuildCardView } from '#ui/tiles/BuildCardView'

/** Darkens a card that the player has already, and says so in its corner. */
export function markOwned({ node, blackBg }: BuildCardView, isOwned: boolean): void {
  blackBg.active = isOwned
  const { width, height } = node
  const place = { x: 44 - width / 2, y: height / 2 - 22 }
  const tag = node.child('tag_own') ?? node.addChild(sprite('tag_own', { picture: 'popup/shop/own', ...place }).node)
  tag.active = isOwned
}
