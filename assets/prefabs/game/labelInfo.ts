import { opacity, richText, sprite } from '#engine'
import { LabelInfo } from '#ui/LabelInfo'
import { LabelSizeChangeComponent } from '#ui/LabelSizeChangeComponent'

export default () => {
  const text = richText('text', { size: 22, align: 'center', color: 0xfff3cf, outline: 2 })
  text.node.add(LabelSizeChangeComponent, { addFontSize: 2 })
  const root = opacity('labelInfo', { w: 720, h: 54 }, sprite('strip', { picture: 'kit/toast', w: 720, h: 46 }), text)
  root.node.add(LabelInfo, { richText: text, opacity: root })
  return root.node
}
