/*
 * Builds the empty block of a hero's skins: a name and a grid below it.
 */
import { layout, node } from '#engine'
import { tileName } from '#ui/look/look'
import { SkinListItem } from './SkinListItem'

/** It hangs from its upper left corner. */
export default () => {
  const heroName = tileName('name', { w: 300, size: 32, align: 'left', anchorX: 0, x: 8, y: -34 })
  const content = layout('skins', { dir: 'grid', gapX: 14, gapY: 14, w: 704, anchorX: 0, anchorY: 1, y: -66 })
  // The height is a start value; showHeroSkins replaces it once the tiles are in.
  const root = node('skinListItem', { w: 704, h: 340, anchorX: 0, anchorY: 1 }, heroName, content)
  root.add(SkinListItem, { heroName, content })
  return root
}
