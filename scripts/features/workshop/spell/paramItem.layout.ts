/*
 * Builds one choosable value: a chip with its name on it, and a hidden mark of the same size that
 * ParamItem gets to switch.
 */
import { Button, label, sprite } from '#engine'
import { ParamItem } from './ParamItem'

export default () => {
  const mark = sprite('mark', { picture: 'kit/chip_ready', w: 150, h: 60, active: false }).node
  const nameLabel = label('name', { text: '0', size: 23, bold: true, w: 130, fit: 'shrink', align: 'center' })
  const root = sprite('paramItem', { picture: 'kit/chip', w: 150, h: 60 }, mark, nameLabel).node
  root.add(Button, { zoom: 0.96 })
  root.add(ParamItem, { nameLabel, mark })
  return root
}
