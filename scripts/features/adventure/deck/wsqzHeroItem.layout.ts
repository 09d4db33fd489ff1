/*
 * Takes the common hero tile of the party and slips a hidden ring in as its first child, for
 * WsqzHeroItem to switch.
 */
import { sprite } from '#engine'
import { heroParts } from '#features/adventure/zone/party.pieces'
import { WsqzHeroItem } from './WsqzHeroItem'

export default () => {
  const { root, parts } = heroParts('wsqzHeroItem', {})
  const ring = sprite('selectedNode', { picture: 'adventure/party/chosen', scale: 0.94, active: false }).node
  root.addChild(ring, 0)
  root.add(WsqzHeroItem, { ...parts, selectedNode: ring })
  return root
}
