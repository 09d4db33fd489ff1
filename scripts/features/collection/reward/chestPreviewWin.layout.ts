/*
 * Lays one list into a titled dialog and hands it to ChestWin as its `listCtrl`.
 */
import { ChestWin } from '#features/collection/bag/ChestWin'
import { framed, listView, titledDialog } from '#ui/look/frames'

export default () => {
  const listCtrl = listView('contents', { w: 760, h: 440, y: -14 }, { spacingy: 8 })
  return framed(titledDialog('chestPreviewWin', { title: '宝箱预览', w: 860, h: 540 }, listCtrl), ChestWin, {
    listCtrl,
  })
}
