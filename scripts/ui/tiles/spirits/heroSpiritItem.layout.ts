/*
 * Builds the spirit card empty and hands its parts to HeroSpiritItem, which loads the pictures and
 * writes the texts. Mask, status, badge and selection start inactive, until the state of the card
 * calls for them.
 */
import { label, layout, node, sprite } from '#engine'
import { color, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroSpiritItem } from './HeroSpiritItem'

const size = { w: 216, h: 338 }

export default () => {
  const picture = sprite('heroSpirit').node.add(RuntimeImg)
  const mask = sprite('mask', { picture: 'adventure/herospirit/mask', active: false }).node
  const border = sprite('border').node.add(RuntimeImg)
  const skinQuilty = sprite('skinQuilty', { y: 138 })
  // No height is given here, because HeroSpiritItem moves the name up or down depending on whether
  // a level stands below it.
  const nickName = tileName('nickName', { w: 190, size: 26 })
  const level = label('level', { size: 18, bold: true, color: color.gold, outline: 2, y: -142 })
  const statuIcon = sprite('statuIcon', { w: 118, h: 46, y: -58, active: false })
  const newIcon = sprite('newIcon', { x: 84, y: 146, active: false })
  const converItemLayout = layout('converItemLayout', { dir: 'column', gapY: 6, y: -52 })
  // The glow is 60 larger than the card both ways, so it shows around the edge.
  const selectedNode = sprite('selected', {
    picture: 'fx/edge',
    color: 0xffc46a,
    light: true,
    w: 276,
    h: 398,
    active: false,
  }).node
  const root = node(
    'heroSpiritItem',
    size,
    picture,
    mask,
    border,
    skinQuilty,
    nickName,
    level,
    statuIcon,
    newIcon,
    converItemLayout,
    selectedNode,
  )
  root.add(HeroSpiritItem, {
    selectedNode,
    heroSpirit: picture,
    skinQuilty,
    mask,
    nickName,
    level,
    newIcon,
    statuIcon,
    border,
    converItemLayout,
  })
  return root
}
