/*
 * Builds the question for a suit: four plates in a row, a confirm button below, and the clicks
 * that lead to SelectSuitWin. The order of the plates matters, since a plate's index plus one is
 * the suit that is sent.
 */
import { Button, sprite } from '#engine'
import { commonButton, windowRoot } from '#ui/look/look'
import { question } from './operate.pieces'
import { SelectSuitWin } from './SelectSuitWin'

export default () => {
  const { title, desc, timebar, veil, box } = question('panel', { w: 900, h: 470 })
  const suits = [1, 2, 3, 4].map(suit => {
    const sign = sprite('suit', { picture: `card/suit_${suit}`, w: 84, h: 84 })
    // Counting from 2.5 centres the row: suits 1 to 4 stand at x -270, -90, 90 and 270.
    const props = { picture: 'battle/selectwin/bg_diban_weixuanzhong', w: 150, h: 150, x: (suit - 2.5) * 180, y: -6 }
    // Two of the suits are as dark as the plate.
    const light = sprite('light', { picture: 'fx/glow', color: 0xfff3cf, w: 170, h: 170 })
    const plate = sprite(`suit_${suit}`, props, light, sign)
    plate.node.add(Button)
    return plate
  })
  const confirm = commonButton('confirm', { text: '确定', w: 200, h: 60, y: -170 })
  const root = windowRoot('selectSuitWin', {}, veil, box, title, desc, timebar, ...suits, confirm)
  const window = root.add(SelectSuitWin, { title, desc, timebar, suits, confirm })
  for (const [i, { node }] of suits.entries()) node.on('click', () => window.selectSuit(null, i + 1))
  confirm.node.on('click', window.onConfirm, window)
  return root
}
