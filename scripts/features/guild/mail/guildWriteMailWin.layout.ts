/*
 * Lays out the dialog for a letter to the guild: title, content, a counter of characters, and a
 * lower row with the stamps, the cost and the send button. GuildWriteMailWin receives the parts
 * and fills them, and the events of the fields and the button are tied to it at the end.
 */
import { label, layout, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { inputField } from '#ui/look/inputField'
import { color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { GuildWriteMailWin } from './GuildWriteMailWin'

const maxTitleLength = 20

export default () => {
  const title = inputField('editMessageTitle', { w: 720, h: 60, y: 172, max: maxTitleLength })
  // No limit is given here, because the window sets that of the content when it is shown.
  const content = inputField('editMessageContent', { w: 720, h: 236, y: 10, size: 22, mode: 'lines' })
  const wordNum = label('wordNum', { size: 18, color: color.label, anchorX: 1, x: 356, y: -132 })
  const stamp = sprite('myItemSp', { w: 44, h: 44 }).node
  const myItemLb = label('myItemLb', { size: 24, bold: true, outline: 2 })
  const freeCount = label('freeCount', { size: 18, color: color.text })
  const costIcon = sprite('consumeSp', { w: 36, h: 36 }).node
  const consumeLb = label('consumeLb', { size: 18, color: color.text })
  const costWords = label('words', { text: '本次消耗', size: 18, color: color.text })
  // Words, icon and amount share one node so that the window can switch the whole cost on or off
  // at once. It stands in the same row as `freeCount`, and only one of the two is active at a
  // time.
  const consumeNode = layout('consumeNode', { gapX: 6 }, costWords, costIcon, consumeLb).node
  const sendBtn = commonButton('sendBtn', { text: '发送', w: 240, h: 70, x: 236, y: -194 })
  const frame = titledDialog(
    'guildWriteMailWin',
    { title: '公会邮件', w: 820, h: 500 },
    title.field,
    content.field,
    wordNum,
    layout('stamps', { gapX: 12, anchorX: 0, x: -356, y: -194 }, stamp, myItemLb, freeCount, consumeNode),
    sendBtn,
  )
  // Both icons begin as sprites without a picture. The RuntimeImg added to each loads the item's
  // icon later, when the id is known.
  const root = framed(frame, GuildWriteMailWin, {
    wordNum,
    editMessageContent: content.edit,
    editMessageTitle: title.edit,
    sendBtn,
    myItemLb,
    myItemSp: stamp.add(RuntimeImg),
    freeCount,
    consumeNode,
    consumeLb,
    consumeSp: costIcon.add(RuntimeImg),
  })
  const window = root.need(GuildWriteMailWin)
  // Each field reports to its own method, so that the shared counter knows whose limit applies.
  title.edit.node.on('changed', window.onTextTitleChange, window)
  content.edit.node.on('changed', window.onTextChange, window)
  sendBtn.node.on('click', window.onSendClick, window)
  return root
}
