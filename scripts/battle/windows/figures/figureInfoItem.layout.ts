/*
 * Builds a framed head with the seat above it and the identity below.
 */
import { label, node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { FigureInfoItem } from './FigureInfoItem'

export default () => {
  // The hood stands for a hero not yet known, until FigureInfoItem loads the real head into this
  // same node.
  const head = sprite('head', { picture: 'kit/glyph_hood', w: 70, h: 70 }).node
  const figureSp = sprite('figure', { w: 84, h: 30, y: -44 })
  const seatLabel = label('seat', { size: 15, bold: true, outline: 2, y: 46 })
  const frame = sprite('frame', { picture: 'kit/quality_5', w: 80, h: 80 })
  const root = node('figureInfoItem', { w: 90, h: 110 }, head, frame, figureSp, seatLabel)
  root.add(FigureInfoItem, { heroHeadImg: head.add(RuntimeImg), figureSp, seatLabel })
  return root
}
