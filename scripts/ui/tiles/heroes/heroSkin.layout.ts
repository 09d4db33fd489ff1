/*
 * Builds the tile of a hero's skin, 162 by 260, and hands its parts to HeroSkinComp. The sign of a
 * missing skin and the shade lie over the picture but under both names, while the glow and the
 * small marks lie on top. The shade, the sign and the marks for use, movement and news start
 * hidden.
 */
import { label, type NodeProps, node, sprite } from '#engine'
import { chosenGlow, missingMark, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroSkinComp } from './HeroSkinComp'
import { movingSign } from './movingSign.pieces'

const size = { w: 162, h: 260 }
const mark = (name: string, picture: string, props: NodeProps = {}) =>
  sprite(name, { picture, active: false, ...props })

export default () => {
  const picture = sprite('picture', size).node
  const frame = sprite('frame', size)
  // Four narrower on either side than the ribbon of 152 that holds it.
  const skin_name = label('skinName', { size: 17, bold: true, w: 144, h: 36, maxWidth: 144, align: 'center' })
  const ribbon = sprite('ribbon', { picture: 'kit/chip', w: 152, h: 40, y: -95 }, skin_name)
  const hero_name = tileName('heroName', { w: 140, size: 20, y: -60 })
  const qualityIcon = sprite('quality', { x: -44, y: 112 })
  const dymic = movingSign({ x: 43, y: 112 })
  const isUsing = mark('used', 'battle/hero/bg_shioyngzhong', { y: 78, scale: 0.75 }).node
  // The ready-made mark comes as a node, so it is hidden after it is built and not through its
  // props.
  const notOwnNode = Object.assign(missingMark(size, -28), { active: false })
  const mask = mark('shade', 'battle/select2v2/mask', size).node
  const selectedBorder = chosenGlow('selected', size)
  const newIcon = mark('new', '', { x: 62, y: 122 })
  const root = node(
    'heroSkin',
    size,
    picture,
    frame,
    notOwnNode,
    mask,
    // Whoever lacks a skin wants to know its name.
    hero_name,
    ribbon,
    selectedBorder,
    qualityIcon,
    dymic,
    isUsing,
    newIcon,
  )
  root.add(HeroSkinComp, {
    runtimeImg: picture.add(RuntimeImg),
    frame,
    ribbon,
    skin_name,
    hero_name,
    qualityIcon,
    newIcon,
    selectedBorder,
    isUsing,
    notOwnNode,
    dymic,
    mask,
  })
  return root
}
