/*
 * Builds one tile of the skin strip: picture, frame, shade, glow, quality sign, moving sign and
 * name ribbon, all wired to a HeroSkinInfoItem.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, node, sprite } from '#engine'
import { chosenGlow } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { movingSign } from '#ui/tiles/heroes/movingSign.pieces'
import { HeroSkinInfoItem } from './HeroSkinInfoItem'

/**
 * Picture, shade, glow, frame and root share this size and so cover each other exactly.
 */
const size = { w: 142, h: 228 }
/** Those beside the selected one are smaller. */
const seenAt = 0.85

export default () => {
  const picture = sprite('picture', size).node
  const rareNode = sprite('quality', { x: -36, y: 96, scale: 0.9 })
  const mask = sprite('shade', { picture: 'base/baseui/dusk', ...size, active: false }).node
  const selectedNode = chosenGlow('selected', size)
  const frame = sprite('frame', { picture: 'kit/skin_1', ...size })
  const skinName = label('name', { size: 19, seenAt, bold: true, outline: 2, w: 132, fit: 'shrink', align: 'center' })
  // Both widths stay within the tile's 142; the name is held to 132 and shrinks to fit.
  const ribbon = sprite('ribbon', { picture: 'kit/chip', w: GameCore.isNative ? 140 : 132, h: 36, y: -86 }, skinName)
  const moving = movingSign({ x: 34, y: 96 }, seenAt)
  // Later children lie over earlier ones: the shade darkens picture and frame, while glow, signs
  // and ribbon stay clear of it.
  const root = node('heroSkinInfoItem', size, picture, frame, mask, selectedNode, rareNode, moving, ribbon)
  root.add(Button, { zoom: 0.96 })
  root.add(HeroSkinInfoItem, {
    headImg: picture.add(RuntimeImg),
    frame,
    rareNode,
    moving,
    selectedNode,
    mask,
    skinName,
  })
  return root
}
