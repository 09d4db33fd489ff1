/*
 * Builds a small box with the prompt, the uses left, the time, the item and two buttons, and ties
 * them to TmzsWin.
 */
import { timeBar } from '#battle/hand/cards/ownHand.pieces'
import { label, node, richText } from '#engine'
import { color, commonButton, panel, windowRoot } from '#ui/look/look'
import { Currencyitemcomp } from '#ui/tiles/money/Currencyitemcomp'
import currencyitemview from '#ui/tiles/money/currencyitemview.layout'
import { TmzsWin } from './TmzsWin'

const size = { w: 760, h: 300 }

/** The cards it is about stay in sight. */
export default () => {
  const text_prompt = richText('prompt', { size: 22, bold: true, align: 'center', y: 84 })
  const lb_remainCount = label('remaining', { size: 19, color: color.label, y: 44 })
  const bar = timeBar('timebar', 420)
  bar.node.y = 2
  // The assignment returns the same node it places, so item can go into the box and still be asked
  // for its component below.
  const item = Object.assign(currencyitemview(), { x: 0, y: -44 })
  const close = commonButton('close', { text: '不更换', kind: 'second', w: 190, h: 58, x: -120, y: -104 })
  const useBtn = commonButton('use', { text: '更换', w: 190, h: 58, x: 120, y: -104 })
  const box = node('box', { y: 20 }, panel('panel', size), text_prompt, lb_remainCount, bar, item, close, useBtn)
  // The null stands where the other question windows pass their veil, so none is laid over the
  // table.
  const root = windowRoot('tmzsWin', {}, null, box)
  const window = root.add(TmzsWin, {
    timeBar: bar,
    lb_remainCount,
    text_prompt,
    itemComp: item.need(Currencyitemcomp),
    useBtn,
  })
  // This leads to clickClose and not straight to onClose, so that the cancel is sent as well.
  close.node.on('click', window.clickClose, window)
  useBtn.node.on('click', window.clickUse, window)
  return root
}
