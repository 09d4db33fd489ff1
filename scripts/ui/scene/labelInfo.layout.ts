/*
 * Builds a centred text between two edge nodes on a padded plate, under an opacity root whose
 * LabelInfo is handed both the text and the root.
 */
import { layout, node, opacity, richText, Sprite } from '#engine'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'
import { edgeWidth, LabelInfo, lowestHeight } from './LabelInfo'

/** On a plate as long as the text: it is read whatever lies below. */
export default () => {
  const text = richText('text', { size: 21, lineHeight: 24, align: 'center', color: 0xfff3cf })
  text.node.add(LabelSizeChangeComponent, { addFontSize: 2 })
  // A function, since each end of the plate needs a node of its own.
  const edge = () => node('edge', { w: edgeWidth })
  const plate = layout('plate', { pad: 4 }, edge(), text, edge()).node
  plate.add(Sprite, { picture: 'kit/tip' })
  const root = opacity('labelInfo', { w: 720, h: lowestHeight }, plate)
  root.node.add(LabelInfo, { richText: text, opacity: root })
  return root.node
}
