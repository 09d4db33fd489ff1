/*
 * Builds the dialog that shows one card enlarged beside its type and description and asks whether
 * it should join the deck. The default export makes the parts, sets them into a titled frame and
 * gives the ones that change to WsqzCardPromptWin. Clicks are bound last, because the component
 * they call is on the root only after framed has run.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, node, richText } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { checkBox, color, commonButton } from '#ui/look/look'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import buildcardview from '#ui/tiles/cards/buildcardview.layout'
import { WsqzCardPromptWin } from './WsqzCardPromptWin'

export default () => {
  const card = buildcardview()
  const typeLabel = label('typeLabel', { size: 22, bold: true, color: color.gold, anchorX: 0, x: -110, y: 150 })
  const words = { size: 22, lineHeight: 34, maxWidth: 470, color: color.ice }
  const descText = richText('descText', { ...words, anchorX: 0, anchorY: 1, x: -110, y: 124 })
  const box = checkBox('checkBox', { text: '本次登录不在提示', w: 260, x: -82, y: -56 })
  // No text is given here, unlike for cancel; this button is also among the parts handed to the
  // window, and cancel is not.
  const confirmBtn = commonButton('confirmBtn', { w: 240, h: 68, x: 250, y: -170 })
  const cancel = commonButton('cancel', { text: '取消', kind: 'second', w: 240, h: 68, x: -10, y: -170 })
  const frame = titledDialog(
    'wsqzCardPromptWin',
    { title: words_ch.wsqz_buildcard_tab_0, w: 860, h: 500 },
    node('large', { x: -270, y: 6, scale: 1.5 }, card),
    typeLabel,
    descText,
    label('question', { text: '已获得新的战争构造卡是否加入卡组', size: 21, anchorX: 0, x: -110, y: -14 }),
    box,
    confirmBtn,
    cancel,
  )
  const parts = { card: card.need(BuildCardComp), descText, typeLabel, checkBox: box, confirmBtn }
  const root = framed(frame, WsqzCardPromptWin, parts)
  const window = root.need(WsqzCardPromptWin)
  confirmBtn.node.on('click', window.clickConfirm, window)
  cancel.node.on('click', window.clickCancel, window)
  box.node.on('click', window.clickBox, window)
  return root
}
