/*
 * Builds one menu row: a label over a highlight that starts hidden. The root carries both Button
 * and MouseItemPC, and its click goes to the latter.
 */
import { Button, label, node, sprite } from '#engine'
import { MouseItemPC } from '#features/social/pc/MouseItemPC'
import { color } from '../../../common/_look'

const size = { w: 150, h: 42 }

export default () => {
  const lbTitle = label('text', { size: 19, color: color.text })
  const hovered = sprite('Checkmark', { picture: 'kit/row_selected', ...size, active: false })
  const root = node('mouseItemPC', size, hovered, lbTitle)
  // A zoom of 1 leaves the row at its size when pressed.
  root.add(Button, { zoom: 1 })
  const item = root.add(MouseItemPC, { lbTitle })
  root.on('click', item.onClickItem, item)
  return root
}
