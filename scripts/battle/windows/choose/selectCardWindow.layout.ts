/*
 * Builds the window in which cards are chosen: the question, an empty node for the card areas, and
 * a strip with both buttons that fill moves below them.
 */
import { layout, node } from '#engine'
import { commonButton, windowRoot } from '#ui/look/look'
import { question } from './operate.pieces'
import { SelectCardWindow } from './SelectCardWindow'

/** Everything hangs from the upper edge: the panel grows downwards with the zones. */
export default () => {
  const { title, desc, timebar, veil, box } = question('panel', { w: 1120, h: 300 })
  // With the anchor at the top, y 0 is the upper edge. The places from question count from the
  // middle, so they are set again: the title goes from 102 to -48.
  box.node.anchorY = 1
  title.node.y = -48
  desc.node.y = -92
  timebar.node.y = -126
  const content = node('content', { y: -168 })
  const cancel = commonButton('cancel', { text: '取消', kind: 'second', w: 190, h: 56 })
  const confirm = commonButton('confirm', { text: '确定', w: 190, h: 56 })
  const operate = node('operate', { w: 600, h: 84 }, layout('buttons', { gapX: 50, y: -20 }, cancel, confirm))
  const root = windowRoot('selectCardWindow', {}, veil, box)
  // These hang in the box and not in the root, so they follow when its y is set.
  for (const part of [title.node, desc.node, timebar.node, content, operate]) box.node.addChild(part)
  const parts = { win: box.node, title, desc, timebar, content, operate }
  const window = root.add(SelectCardWindow, { ...parts, confirm, cancel })
  confirm.node.on('click', window.onConfirm, window)
  cancel.node.on('click', window.onCancel, window)
  return root
}
