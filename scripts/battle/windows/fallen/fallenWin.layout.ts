/*
 * Builds the dialog for a player who has fallen and wires its two buttons to the window. Only
 * cause and note are handed to FallenWin, since these are the texts that its show may change.
 */
import { label } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { FallenWin } from './FallenWin'

const steel = [0xf0f4ff, 0x9db4e8, 0x4a62a8]

export default () => {
  const word = label('word', {
    text: '落败',
    font: 'brush',
    size: 110,
    gradient: steel,
    outline: 8,
    outlineColor: 0x121a40,
    y: 76,
  })
  // Stays empty until show sets it; a cause wider than 560 is shrunk to fit.
  const cause = label('cause', { size: 24, color: color.text, w: 560, align: 'center', fit: 'shrink', y: -12 })
  // This text stands unless the game mode lets players create tables, in which case show replaces
  // it.
  const note = label('note', { text: '战斗仍在继续，现在离开不影响奖励', size: 20, color: color.label, y: -52 })
  const watch = commonButton('watch', { text: '观战', kind: 'second', w: 200, h: 60, x: -120, y: -124 })
  const leave = commonButton('leave', { text: '离开', w: 200, h: 60, x: 120, y: -124 })
  const frame = titledDialog('fallenWin', { title: '你的神灵', w: 640, h: 400 }, word, cause, note, watch, leave)
  const root = framed(frame, FallenWin, { cause, note })
  const window = root.need(FallenWin)
  // To watch is simply to close the dialog; leave closes it too, and then quits the battle.
  watch.node.on('click', window.onClose, window)
  leave.node.on('click', window.leave, window)
  return root
}
