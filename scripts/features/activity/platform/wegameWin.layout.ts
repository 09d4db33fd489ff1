/*
 * Lays out the dialog with its card list, claim button and rules panel, and attaches
 * WeGameRewardWin to its root. The clicks are wired afterwards, as their handlers are methods of
 * that component.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, sprite } from '#engine'
import { listView, titledDialog } from '#ui/look/frames'
import { color, commonButton, roundButton } from '#ui/look/look'
import { WeGameRewardWin } from './WeGameRewardWin'

const size = { w: 1120, h: 720 }
const rules = '每个账号可以领取一次。\n礼包中的构筑卡已经拥有时，会转化为碎片。'

export default () => {
  // The window's addPage reads numPage from this list, so 18 is also the number of cards it adds
  // at a time.
  const ctrl = listView('cards', { w: 1000, h: 480, y: 32 }, { spacingx: 8, spacingy: 8, numPage: 18 })
  ctrl.initListCtrl(154, 210)
  const btnNode = commonButton('get', { text: words_ch.btl_getReward, w: 320, h: 76, size: 30, y: -282 }).node
  // Sits 40 in from the left and top edges: x is 40 - 560 = -520 and y is 360 - 40 = 320.
  const promptBtn = roundButton('rules', 'help', { w: 50, x: 40 - size.w / 2, y: size.h / 2 - 40 }).node
  const text = label('text', { text: rules, size: 20, lineHeight: 34, color: color.text, align: 'left' })
  // Starts hidden; hdgz toggles it and any touch away from the button hides it.
  const prompt = sprite('prompt', { picture: 'kit/tip', w: 480, h: 110, x: -250, y: 230, active: false }, text).node
  const hint = label('hint', {
    text: '礼包中可能出现的构筑卡',
    size: 22,
    bold: true,
    color: color.dialog,
    y: size.h / 2 - 58,
  })
  const { root, close } = titledDialog(
    'wegameWin',
    { title: '平台见面礼', ...size },
    hint,
    ctrl,
    btnNode,
    promptBtn,
    prompt,
  )
  const window = root.add(WeGameRewardWin, { ctrl, btnNode, prompt, promptBtn })
  // The third argument becomes `this` inside the handler, which these plain methods need.
  btnNode.on('click', window.getReward, window)
  promptBtn.on('click', window.hdgz, window)
  close.node.on('click', window.onClose, window)
  return root
}
