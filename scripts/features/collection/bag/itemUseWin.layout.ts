/*
 * Builds the dialog in which a number of one thing is used or sold: its tile and name, a count
 * picker, a line about the sale and a confirm button.
 */
import { label, richText } from '#engine'
import { countSelect } from '#ui/look/controls'
import { framed, titledDialog } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { ItemUseWin } from './ItemUseWin'

export default () => {
  const icon = Object.assign(item(), { y: 116 })
  const itemName = label('name', { size: 24, bold: true, outline: 2, y: 34 })
  const picker = countSelect('countSelect', { y: -26 })
  const soldLabel = richText('sale', { size: 20, lineHeight: 28, maxWidth: 680, align: 'center', y: -84 })
  // Made without a text, unlike the confirm buttons of the neighbouring dialogs.
  const confirmBtn = commonButton('confirm', { w: 220, h: 68, y: -156 })
  const frame = titledDialog(
    'itemUseWin',
    { title: '使用道具', w: 720, h: 440 },
    icon,
    itemName,
    picker,
    soldLabel,
    confirmBtn,
  )
  // The title goes along with the other parts, as the same dialog serves for use and for sale and
  // the window can word it.
  const parts = {
    soldLabel,
    countSelect: picker,
    itemComp: icon.need(ItemComp),
    itemName,
    title: frame.title,
    confirmBtn,
  }
  const root = framed(frame, ItemUseWin, parts)
  const window = root.need(ItemUseWin)
  confirmBtn.node.on('click', window.confirmClick, window)
  return root
}
