/*
 * Builds the dialog for choosing rewards from a gift: a list of tiles above a confirm button, both
 * handed to ItemChooseGiftWin.
 */
import { framed, listView, snug, titledDialog } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { ItemChooseGiftWin } from './ItemChooseGiftWin'

export default () => {
  const cells = { itemWidth: 118, itemHeight: 118, spacingx: 34, spacingy: 50, alginHorizonCenter: true }
  const ctrl = listView('items', { w: 800, h: 400, y: 30 }, cells)
  const confirmBtn = commonButton('confirm', { text: '确定', w: 220, h: 68, y: -228 })
  const frame = titledDialog('itemChooseGiftWin', { title: '选择奖励', w: 900, h: 580 }, ctrl, confirmBtn)
  const root = framed(snug(frame, ctrl, 200, confirmBtn), ItemChooseGiftWin, { ctrl, confirmBtn })
  // The click can be bound only now, after framed has put the component on the root.
  const window = root.need(ItemChooseGiftWin)
  confirmBtn.node.on('click', window.clickConfirm, window)
  return root
}
