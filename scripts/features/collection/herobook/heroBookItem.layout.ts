import { Button, node, richText, Skeleton, sprite } from '#engine'
import { HeroBookItem } from '#features/collection/herobook/HeroBookItem'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

export default () => {
  const light = node('light')
  light.add(Skeleton)
  const head = sprite('head', { w: 112, h: 112, y: 8 }).node
  const nameText = richText('name', { size: 20, bold: true, outline: 3 })
  const plate = sprite('plate', { picture: 'kit/chip', w: 250, h: 42, y: -76 }, nameText)
  const warningNode = sprite('mark', { picture: 'base/baseui/icon_warning', x: 52, y: 62, active: false }).node
  const root = node('heroBookItem', { w: 260, h: 190 }, light, head, plate, warningNode)
  root.add(Button, { zoom: 0.97 })
  root.add(HeroBookItem, { icon: light.add(RuntimeSpine), head: head.add(RuntimeImg), nameText, warningNode })
  return root
}
