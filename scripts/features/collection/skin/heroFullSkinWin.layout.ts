/*
 * Builds the full-screen view of a skin: backdrop, figure and clouds lie behind the frame, and the
 * strip of skins is held at the right. HeroFullSkinWin receives the parts whose pictures change.
 */
import { Align, node, Sprite, sprite } from '#engine'
import { behind, framed, fullScreen, hold } from '#ui/look/frames'
import { across, atFoot, standing } from '#ui/look/higher'
import { backdrop } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { HeroFullSkinWin } from './HeroFullSkinWin'
import { HeroSkinSlideComp } from './HeroSkinSlideComp'

/** Left of the middle: his skins lie on the right. */
const godX = -180

export default () => {
  const land = backdrop('land', 'profile/open_neutral')
  // The backdrop's focus and the figure share godX, so that moving one moves the other.
  land.need(Cover).focusX = godX
  const art = sprite('god', { w: 900, h: 900 }).node
  const clouds = across(sprite('clouds', { picture: 'profile/haze_neutral', w: 2000, h: 300 }))
  clouds.node.add(Align, { bottom: -150 })
  const skins = node('skins').add(HeroSkinSlideComp, { spacingx: 10 })
  const frame = fullScreen('heroFullSkinWin', '', hold('right', atFoot(node('aside', { x: 780, y: -306 }, skins))))
  // Backdrop, figure and clouds are handed over in this order, from the farthest to the nearest.
  behind(frame, land, standing('figure', godX, [art]), clouds.node)
  // Nothing lies over the picture.
  frame.root.child('bar')!.active = false
  return framed(frame, HeroFullSkinWin, { land: land.need(Sprite), clouds, skinImg: art.add(RuntimeImg), skins })
}
