/*
 * Builds one entry of the menu: a title over a hidden highlight, on a root that is a button and
 * passes its click to the entry's component.
 */
import { Button, label, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { MouseItemPC } from './MouseItemPC'

/** The menu is as wide as its entries. */
const size = { w: 110, h: 42 }

export default () => {
  const lbTitle = label('text', { size: 18, color: color.text })
  const hovered = sprite('Checkmark', { picture: 'kit/row_selected', w: size.w - 8, h: size.h - 6, active: false })
  // Half of 110 puts the centre at 55, so the entry begins at 0.
  const root = node('mouseItemPC', { ...size, x: size.w / 2 }, hovered, lbTitle)
  root.add(Button, { zoom: 1 })
  const item = root.add(MouseItemPC, { lbTitle })
  root.on('click', item.onClickItem, item)
  return root
}
