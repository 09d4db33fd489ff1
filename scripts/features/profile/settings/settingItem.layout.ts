/*
 * Builds one tile with a picture, a name plate, a frame for the chosen state and a mark for the
 * one in use, and hands the parts that change to SettingComp.
 */
import { Button, label, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { SettingComp } from './SettingComp'

const [w, h] = [476, 230]

export default () => {
  const picture = sprite('runtime', { w, h }).node
  // At 488 by 242 it leaves a rim of 6 around the picture.
  const selectNode = sprite('selectNode', { picture: 'settings/chosen', w: w + 12, h: h + 12, active: false }).node
  const modeName = label('modeName', { size: 19, bold: true })
  // Offsets count from the centre: the plate lies at -156, -79 and the mark at 174, 81, in the
  // opposite corner.
  const plate = sprite('name', { picture: 'kit/chip', w: 130, h: 40, x: -w / 2 + 82, y: -h / 2 + 36 }, modeName)
  const useing = sprite(
    'useing',
    { picture: 'kit/chip_ready', w: 96, h: 36, x: w / 2 - 64, y: h / 2 - 34, active: false },
    label('text', { text: '使用中', size: 17, bold: true, outline: 2 }),
  ).node
  const root = sprite('settingItem', { w, h }, picture, selectNode, plate, useing).node
  root.add(Button, { zoom: 1 })
  root.add(SettingComp, { runtime: picture.add(RuntimeImg), modeName, selectNode, useing })
  return root
}
