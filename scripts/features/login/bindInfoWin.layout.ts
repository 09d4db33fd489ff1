/*
 * Builds the dialog in which the player confirms a binding: three lines without text go to
 * BindInfoWin as labels, and its methods take the clicks on the confirming button and the cross.
 */
import { label, layout } from '#engine'
import { closeButton, color, commonButton, dialog, titlePlate, well } from '#ui/look/look'
import { BindInfoWin } from './BindInfoWin'

export default () => {
  // Created empty, since the account is not known here; shrink is there for a text wider than 480.
  const line = (name: string) => label(name, { size: 22, w: 480, h: 30, fit: 'shrink', align: 'center' })
  const lbAccount = line('phone')
  const lbRailname = line('platformName')
  const lbRailid = line('platformId')
  const lines = layout('lines', { dir: 'column', gapY: 14 }, lbAccount, lbRailname, lbRailid)
  const close = closeButton({ x: 320, y: 190 })
  const confirm = commonButton('confirm', { text: '确认绑定', w: 240, y: -134 })
  const root = dialog(
    'bindInfoWin',
    { w: 640, h: 380 },
    titlePlate('确认绑定', { y: 190 }).plate,
    label('note', { text: '请确认以下账号，绑定后不能更换', size: 18, color: color.label, y: 124 }),
    well('well', { w: 540, h: 160, y: 10 }, lines),
    confirm,
    close,
  )
  const window = root.add(BindInfoWin, { lbAccount, lbRailname, lbRailid })
  confirm.node.on('click', window.clickConfirm, window)
  close.node.on('click', window.onClose, window)
  return root
}
