/*
 * Builds the node tree of a deck tile and hands its parts to a DeckTile. The padlock starts hidden
 * and the add sign shown, so a tile that is given neither a hero nor a lock reads as an open
 * place.
 */
import { label, node, sprite } from '#engine'
import { color, tileName, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { DeckTile } from './DeckTile'

const size = { w: 96, h: 134 }

export default () => {
  // Kept as a node, since RuntimeImg is added to it below.
  const img = sprite('hero', size).node
  const frame = sprite('frame', size)
  // A full row is that small.
  const seenAt = 0.9
  // A second line lies over the picture, not below the tile.
  const heroName = tileName('name', { w: 95, size: 18, anchorY: 0, y: -63 })
  heroName.seenAt = seenAt
  const lockNode = sprite('lock', { picture: 'kit/hint_padlock', w: 40, h: 40, y: 14, active: false }).node
  const addNode = sprite('add', { picture: 'base/baseui/bg_tianjia', w: 36, h: 36 }).node
  const rankLabel = label('rank', { size: 16, seenAt, color: color.label, y: -28 })
  const root = node('deckTile', size, well('place', size), img, frame, heroName, lockNode, addNode, rankLabel)
  root.add(DeckTile, { img: img.add(RuntimeImg), frame, heroName, lockNode, addNode, rankLabel })
  return root
}
