import { Align, node, sprite } from '#engine'
import { HeroFullSkinWin } from '#features/collection/skin/HeroFullSkinWin'
import { HeroSkinSlideComp } from '#features/collection/skin/HeroSkinSlideComp'
import { framed, fullScreen, grounded } from '#ui/look/frames'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

export default () => {
  const art = sprite('god', { w: 900, h: 900 }).node
  art.add(Align, grounded)
  const sun = sprite('sun', { picture: 'card/halo_4' })
  const skins = node('skins', { y: -350 }).add(HeroSkinSlideComp, { spacingx: 10 })
  skins.node.add(Align, { bottom: 100 })
  const parts = { skinImg: art.add(RuntimeImg), skins }
  const frame = fullScreen('heroFullSkinWin', '', sun, art, skins)
  // Nothing lies over the picture.
  frame.root.child('bar')!.active = false
  return framed(frame, HeroFullSkinWin, parts)
}
