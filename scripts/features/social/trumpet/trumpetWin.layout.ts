/*
 * Lays out the trumpet window and connects its controls: two choices with their item counts, the
 * input field, the counter of remaining characters and the send button. The parts are handed to
 * TrumpetWin by name, and the events are attached afterwards because their handlers belong to that
 * component.
 */
import { label, layout, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { emblem, inputField } from '#ui/look/inputField'
import { checkBox, color, commonButton } from '#ui/look/look'
import { readable } from '#ui/look/phones'
import { TrumpetWin } from './TrumpetWin'

function choice(text: string, item: number) {
  // Room for the box plus two readable units per character: with three characters and a unit of 18
  // that is 22 + 108 = 130.
  const box = checkBox(text, { text, w: 22 + 2 * text.length * readable(1, 18) })
  const count = label('count', { size: 22, bold: true, color: color.gold })
  const icon = sprite('icon', { picture: `item/${item}`, w: 54, h: 54 })
  return { box, count, root: layout(text, { gapX: 8 }, box, icon, count) }
}

export default () => {
  const large = choice('大喇叭', 10012)
  const small = choice('小喇叭', 10011)
  const choices = layout('kinds', { gapX: 60, y: 72 }, large.root, small.root)
  const { field, edit } = inputField('message', { hint: '点击输入', w: 640, h: 66, y: 0 })
  const wordNum = label('remaining', { size: 16, color: color.label, y: -50 })
  const sendBtn = commonButton('send', { text: '发送', w: 200, h: 62, y: -136 })
  const frame = titledDialog(
    'trumpetWin',
    { title: '喇叭', w: 760, h: 470 },
    emblem('megaphone', 128),
    choices,
    field,
    wordNum,
    sendBtn,
  )
  // Large before small, as TrumpetWin reads both lists by index.
  const toggleContaniner = [large.box, small.box]
  const trumpetNums = [large.count, small.count]
  const root = framed(frame, TrumpetWin, { wordNum, editMessage: edit, toggleContaniner, trumpetNums, sendBtn })
  const window = root.need(TrumpetWin)
  // Index 0 is passed as '1' and index 1 as '2', the numbers toggleEvent expects.
  toggleContaniner.forEach((box, i) => box.node.on('click', touch => window.toggleEvent(touch, String(i + 1))))
  edit.node.on('changed', window.onTextChange, window)
  sendBtn.node.on('click', window.onSendClick, window)
  return root
}
