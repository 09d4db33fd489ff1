/*
 * Builds the chip for a converted card's name; a long name shrinks to fit 140 of the chip's 148
 * units.
 */
import { label, sprite } from '#engine'
import { CardConvertView } from './CardConvertView'

export default () => {
  const targetLabel = label('name', {
    w: 140,
    fit: 'shrink',
    align: 'center',
    size: 28,
    bold: true,
    color: 0xffe8b1,
    outline: 2,
  })
  const root = sprite('cardConvertView', { picture: 'kit/chip', w: 148, h: 50, y: -77 }, targetLabel).node
  root.add(CardConvertView, { targetLabel })
  return root
}
