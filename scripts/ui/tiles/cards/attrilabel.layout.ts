/*
 * Builds a titled block of text that hangs from its top left corner. The content starts at -44, 8
 * below the title's bar of 36, and grows downwards from there as its lines wrap at 636.
 */
import { label, node, richText, sprite } from '#engine'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'
import { color } from '#ui/look/look'
import { AttriLabel } from './AttriLabel'

export default () => {
  const bg = sprite('bg', { picture: 'kit/row', w: 636, h: 36, anchorX: 0, anchorY: 1 }).node
  const titleLabel = label('title', { size: 20, bold: true, color: color.gold, anchorX: 0, x: 12, y: -18 })
  const contentLabel = richText('content', {
    size: 18,
    lineHeight: 28,
    color: color.text,
    maxWidth: 636,
    anchorX: 0,
    anchorY: 1,
    y: -44,
  })
  for (const { node: text } of [titleLabel, contentLabel]) text.add(LabelSizeChangeComponent, { addFontSize: 2 })
  const root = node('attrilabel', { w: 636, h: 80, anchorX: 0, anchorY: 1 }, bg, titleLabel, contentLabel)
  root.add(AttriLabel, { bg, titleLabel, contentLabel })
  return root
}
