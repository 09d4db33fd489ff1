import { Button, node, sprite } from '#engine'
import { HeroSkinInfoItem } from '#features/collection/skin/HeroSkinInfoItem'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

const size = { w: 94, h: 150 }

export default () => {
  const picture = sprite('picture', size).node
  const rareNode = sprite('quality', { y: -64, scale: 0.7 })
  const mask = sprite('shade', { picture: 'battle/select2v2/mask', ...size, active: false }).node
  const selectedNode = sprite('selected', { picture: 'battle/select2v2/select', ...size, active: false }).node
  const frame = sprite('frame', { picture: 'kit/skin_1', ...size })
  const root = node('heroSkinInfoItem', size, picture, frame, mask, selectedNode, rareNode)
  root.add(Button, { zoom: 0.96 })
  root.add(HeroSkinInfoItem, { headImg: picture.add(RuntimeImg), rareNode, selectedNode, mask })
  return root
}
