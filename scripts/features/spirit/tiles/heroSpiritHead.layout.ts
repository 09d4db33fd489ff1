import { node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroSpiritHeadItem } from './HeroSpiritHeadItem'

export default () => {
  const headSprite = sprite('head', { w: 104, h: 104 })
  const qualityIcon = sprite('qualityIcon', { w: 116, h: 116, active: false })
  const statu = sprite('statu', { y: -34, scale: 0.8, active: false })
  const root = node('heroSpiritHead', { w: 116, h: 116 }, headSprite, qualityIcon, statu)
  root.add(HeroSpiritHeadItem, { head: headSprite.node.add(RuntimeImg), headSprite, qualityIcon, statu })
  return root
}
