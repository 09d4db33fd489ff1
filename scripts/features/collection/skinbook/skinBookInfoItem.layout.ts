import { Button, node, sprite } from '#engine'
import { SkinBookInfoItem } from '#features/collection/skinbook/SkinBookInfoItem'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

const size = { w: 191, h: 266 }

export default () => {
  const ground = sprite('ground', size).node
  const art = sprite('art', size).node
  const qualityIcon = sprite('quality', { x: -56, y: 112 })
  const root = node('skinBookInfoItem', size, ground, art, qualityIcon)
  root.add(Button, { zoom: 0.97 })
  root.add(SkinBookInfoItem, { bg: ground.add(RuntimeImg), img: art.add(RuntimeImg), qualityIcon })
  return root
}
