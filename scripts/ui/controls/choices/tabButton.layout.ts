/*
 * Builds a tab's node with a centred label, and hands that label to TabButton, whose string setter
 * writes to it.
 */
import { Button, label, sprite } from '#engine'
import { color } from '#ui/look/look'
import { TabButton } from './TabButton'

export default () => {
  const lb_tab = label('text', { size: 21, bold: true, color: color.ice, w: 150, align: 'center' })
  const root = sprite('tabButton', { picture: 'base/baseui/tab_bg', w: 176, h: 58 }, lb_tab).node
  root.add(Button, { zoom: 1 })
  root.add(TabButton, { lb_tab })
  return root
}
