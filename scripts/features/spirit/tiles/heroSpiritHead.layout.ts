/*
 * Builds the head tile that HeroSpiritHeadItem draws into. Ring, status sign and level plate start
 * hidden, so a tile without a spirit shows none of them.
 */
import { label, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroSpiritHeadItem } from './HeroSpiritHeadItem'

export default () => {
  const headSprite = sprite('head', { w: 104, h: 104 })
  const qualityIcon = sprite('qualityIcon', { w: 116, h: 116, active: false })
  const statu = sprite('statu', { y: 2, scale: 0.8, active: false })
  const level = label('level', { size: 17, bold: true, color: color.gold })
  const levelPlate = sprite('levelPlate', { picture: 'kit/chip', w: 72, h: 28, y: -44, active: false }, level).node
  const root = node('heroSpiritHead', { w: 116, h: 116 }, headSprite, qualityIcon, statu, levelPlate)
  // It sits on the same node as the head's sprite: one loads the picture, the other takes the
  // tint.
  const head = headSprite.node.add(RuntimeImg)
  root.add(HeroSpiritHeadItem, { head, headSprite, qualityIcon, statu, level, levelPlate })
  return root
}
