/*
 * Builds the row of one option, a button as a whole. Box and arrow share one place, as OptionItem
 * shows just one of them.
 */
import { Button, label, sprite } from '#engine'
import { apart } from '#ui/look/phones'
import { OptionItem } from './OptionItem'

const w = 370

export default () => {
  // Counted from the row's middle: the name starts at 58 - 185 = -127 and is 294 wide, leaving 18
  // free on the right.
  const nameLabel = label('name', { size: 21, w: w - 76, fit: 'shrink', align: 'left', anchorX: 0, x: 58 - w / 2 })
  const tick = sprite('tick', { picture: 'kit/check_mark', w: 26, h: 26, active: false }).node
  const box = sprite('box', { picture: 'kit/check', w: 28, h: 28, x: 30 - w / 2 }, tick).node
  const arrow = sprite('arrow', { picture: 'kit/arrow_down', x: 30 - w / 2, angle: 90 }).node
  const root = sprite('optionItem', { picture: 'kit/row', w, h: apart(56) }, box, arrow, nameLabel).node
  root.add(Button, { zoom: 0.98 })
  root.add(OptionItem, { nameLabel, box, tick, arrow })
  return root
}
