/*
 * Builds the prefab of the item preview, with three holders on the same spot for a picture, an
 * effect and a tile or sticker, and the name below; ItemPreviewTips fills at most one holder per
 * show.
 */
import { node, opacity, sprite } from '#engine'
import { tileName } from '#ui/look/look'
import { tip } from '#ui/look/tip'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeNode } from '#ui/runtime/RuntimeNode'
import { ItemPreviewTips } from './ItemPreviewTips'

/**
 * Same size as previewSize in ItemPreviewTips, to which pictures are fitted.
 */
const stage = { w: 320, h: 260, x: 176, y: -150 }

export default () => {
  const picture = sprite('picture', stage).node
  const effect = opacity('effect', stage).node
  const holder = node('tile', stage)
  const itemName = tileName('name', { w: 320, x: 176, y: -306 })
  const root = tip('ItemPreviewTips', { w: 352, h: 334 }, picture, effect, holder, itemName)
  root.add(ItemPreviewTips, {
    item: picture.add(RuntimeImg),
    effNode: effect.add(RuntimeNode),
    itemNode: holder.add(RuntimeNode),
    itemName,
  })
  return root
}
