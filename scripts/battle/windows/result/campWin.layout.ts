/*
 * Builds the window for a winning camp, and the parts it has in common with the campZszbWin
 * layout. campParts makes fresh nodes at each call and returns both the ones a window must reach
 * and body, the children in their order. The default export adjusts those nodes, adds the camp's
 * sign, and gives them to CampWin.
 */
import { layout, Sprite, sprite } from '#engine'
import { backdrop, commonButton, reserve, windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CampWin } from './CampWin'

/** Those who won side by side before the sun, under the name of their camp. */
export function campParts() {
  const ground = backdrop('ground', 'popup/illustratedbook/mainwin/force_0')
  const title = sprite('title', { y: 276, scale: 1.05 }).node
  const userContent = layout('winners', { gapX: 44, y: 66, scale: 1.05 }).node
  const go = commonButton('continue', { text: '继续', w: 300, h: 78, size: 32, y: -384 })
  const wreath = sprite('wreath', { picture: 'mvp/wreath', y: 44, scale: 1.26 })
  // The second is mirrored and smaller: scaleX -0.8 with scaleY 0.8, since a negative height would
  // turn it upside down.
  const gold = [1, -0.8].map(scaleX => sprite('gold', { picture: 'mvp/gold', scaleX, scaleY: Math.abs(scaleX) }))
  // Or the table is seen again before the windows that follow.
  const following = reserve('popup/bg_mvp', 'popup/gameresult_bg')
  const body = [following, wreath, ...gold, title, userContent, go]
  return { ground, title, userContent, go, body }
}

export default () => {
  const { ground, title, userContent, go, body } = campParts()
  // Replaces the place and size from campParts for this window alone.
  Object.assign(userContent, { y: 34, scale: 1.28 })
  const forceAni = sprite('force', { w: 76, h: 76, y: 388 })
  const root = windowRoot('campWin', {}, ground, ...body, forceAni)
  const forceBg = ground.need(Sprite)
  const window = root.add(CampWin, { titleIcon: title.add(RuntimeImg), userContent, forceAni, forceBg })
  go.node.on('click', window.onClose, window)
  return root
}
