/*
 * Builds the node of one option and hands its background and name to MultiSelectComp. On native
 * platforms it is 88 high instead of 56.
 */
import { GameCore } from '#core/GameCore'
import { Align, Button, label, node, sprite } from '#engine'
import { MultiSelectComp } from './MultiSelectComp'

export default () => {
  const h = GameCore.isNative ? 88 : 56
  const bg = sprite('bg', { picture: 'kit/button_second', w: 112, h })
  bg.node.add(Align, { left: 0, right: 0 })
  const nameLabel = label('name', { size: 23, bold: true, color: 0xf3f1e6, y: 1 })
  const root = node('multiSelectItem', { w: 112, h }, bg, nameLabel)
  root.add(Button)
  root.add(MultiSelectComp, { bg, nameLabel })
  return root
}
