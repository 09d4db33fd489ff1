/*
 * Builds the tab of one private talk: a nickname and a close button over a highlight that starts
 * hidden.
 */
import { label, sprite } from '#engine'
import { roundButton } from '#ui/look/look'
import { PrivateChatItemPC } from './PrivateChatItemPC'

const size = { w: 118, h: 34 }

export default () => {
  const selectedNode = sprite('selected', { picture: 'kit/tab_selected', ...size, active: false }).node
  // Centred at -10 and 86 wide, the name ends at 33, where the close button begins; longer names
  // shrink.
  const nickLab = label('nickname', { size: 15, bold: true, outline: 2, x: -10, w: 86, fit: 'shrink', align: 'center' })
  const close = roundButton('close', 'close', { w: 24, x: 45 })
  const root = sprite('privateChatItemPC', { picture: 'kit/tab_off', ...size }, selectedNode, nickLab, close).node
  const item = root.add(PrivateChatItemPC, { nickLab, selectedNode })
  close.node.on('click', item.onClickClose, item)
  return root
}
