/*
 * Builds a narrow, closed window of the hall: the god's picture, his name and condition, the
 * keystone with his level, and marks for locked, received and due. The whole window is one Button,
 * and NewbieLevelItem gets the parts to fill and switch.
 */
import { Button, label, node, sprite } from '#engine'
import { letters } from '#ui/look/look'
import { keystone, light, size, superRare } from './hallWindow.pieces'
import { NewbieLevelItem } from './NewbieLevelItem'

/** A window of the hall that waits beside the open one. */
export default () => {
  const runtime = sprite('picture')
  const lock = sprite('lock', { picture: 'challenge/lock', y: -70 }).node
  const getIcon = sprite('received', { picture: 'kit/done', w: 84, h: 84, y: -60 }).node
  const rareImg = superRare({ y: -140 })
  const heroName = label('name', { ...letters, size: 36, w: 164, align: 'center', y: -188 })
  // 168 in a window 200 wide leaves 16 free on both sides.
  const condition = label('condition', { size: 17.5, color: 0xc6d0f4, outline: 2, w: 168, align: 'center', y: -242 })
  const top = keystone()
  const ground = light(size.narrow)
  // Half the height is 300, so the dot sits at 316, just above the window's top edge.
  const warnNode = sprite('dot', { picture: 'kit/dot', x: 40, y: size.h / 2 + 16 }).node
  const root = node(
    'god',
    { w: size.narrow, h: size.h, y: size.y },
    ground,
    runtime,
    lock,
    getIcon,
    rareImg,
    heroName,
    condition,
    top.keystone,
    warnNode,
  )
  root.add(Button, { zoom: 0.98 })
  const parts = { runtime, heroName, condition, rareImg, lock, getIcon, warnNode, ...top, light: ground }
  root.add(NewbieLevelItem, parts)
  return root
}
