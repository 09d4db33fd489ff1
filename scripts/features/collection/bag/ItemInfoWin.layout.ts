/*
 * Builds the window from a scrim that acts as a button and an enlarged `ItemNativeTips` in front
 * of it, which `ItemInfoWin` gets as its `item`.
 */
import { Button } from '#engine'
import { scrim, windowRoot } from '#ui/look/look'
import { ItemNativeTips } from '#ui/tips/ItemNativeTips'
import tips from '#ui/tips/ItemNativeTips.layout'
import { ItemInfoWin } from './ItemInfoWin'

/** A touch anywhere beside it closes it. */
export default () => {
  const ground = scrim()
  ground.node.add(Button, { zoom: 1 })
  const item = tips()
  item.scale = 1.25
  // Half of the scaled width to the left: 400 wide gives -250.
  item.x = (-item.width * item.scaleX) / 2
  const root = windowRoot('ItemInfoWin', {}, ground, item)
  const window = root.add(ItemInfoWin, { item: item.need(ItemNativeTips) })
  ground.node.on('click', window.onClose, window)
  return root
}
