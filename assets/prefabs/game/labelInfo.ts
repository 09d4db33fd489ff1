/*
 * Builds a toast strip with centred rich text on it. LabelInfo is given the object made by
 * `opacity`, not just its node, while the caller receives the node.
 */
import { opacity, richText, sprite } from '#engine'
import { LabelSizeChangeComponent } from '#ui/controls/LabelSizeChangeComponent'
import { LabelInfo } from '#ui/scene/LabelInfo'

export default () => {
  const text = richText('text', { size: 22, align: 'center', color: 0xfff3cf, outline: 2 })
  text.node.add(LabelSizeChangeComponent, { addFontSize: 2 })
  const root = opacity('labelInfo', { w: 720, h: 54 }, sprite('strip', { picture: 'kit/toast', w: 720, h: 46 }), text)
  root.node.add(LabelInfo, { richText: text, opacity: root })
  return root.node
}
