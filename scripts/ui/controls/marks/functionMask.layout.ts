/*
 * Builds the cover for locked modes: the reason lies in the mask, the mask in a clickable root.
 * The root starts without a size; FuncOpenComponet's setData gives it one.
 */
import { Button, label, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { FuncOpenComponet } from './FuncOpenComponet'

export default () => {
  const levelLimit = label('reason', {
    size: 26,
    bold: true,
    lineHeight: 34,
    color: color.gold,
    outline: 2.5,
    align: 'center',
  })
  const mask = sprite('mask', { picture: 'battle/select2v2/mask' }, levelLimit)
  const root = node('functionMask', {}, mask)
  root.add(Button, { zoom: 1 })
  const view = root.add(FuncOpenComponet, { levelLimit, mask })
  root.on('click', view.onClick, view)
  return root
}
