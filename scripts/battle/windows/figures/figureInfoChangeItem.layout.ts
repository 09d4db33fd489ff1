/*
 * Lays out the dealt identity, an arrow and the present identity in a row, the present one
 * slightly larger; FigureInfoChangItem fills in both pictures later.
 */
import { layout, sprite } from '#engine'
import { FigureInfoChangItem } from './FigureInfoChangItem'

export default () => {
  const figureOriginal = sprite('dealt', { w: 52, h: 52 })
  const figureSp = sprite('now', { w: 60, h: 60 })
  const arrow = sprite('becomes', { picture: 'kit/glyph_play-button', w: 22, h: 22 })
  const root = layout('figureInfoChangeItem', { gapX: 8 }, figureOriginal, arrow, figureSp).node
  root.add(FigureInfoChangItem, { figureSp, figureOriginal })
  return root
}
