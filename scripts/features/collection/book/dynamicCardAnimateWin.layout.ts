/*
 * Builds a window that sets an animated card on the left beside its effect on the right, each
 * played by its own RuntimeSpine. The parts are made first and then handed to
 * DynamicCardAnimateWin as its fields. The close button is wired last, because its handler belongs
 * to the component that add returns.
 */
import { label, node, sprite } from '#engine'
import { closeButton, color, scrim, tileName, windowRoot } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { DynamicCardAnimateWin } from './DynamicCardAnimateWin'

/** The great moment plays in the light; what darkens the table then does not darken the card beside it. */
const effectX = 260

export default () => {
  const cardSpine = node('art', { scale: 1.5 }).add(RuntimeSpine)
  const frame = sprite('frame', { w: 370, h: 510 })
  const cardName = tileName('name', { w: 320, size: 48, y: -152 })
  // Art, frame and name hang on one node, so its x moves them together.
  const card = node('card', { x: -400 }, cardSpine, frame, cardName)
  const effectSpine = node('effect', { x: effectX }).add(RuntimeSpine)
  const words = label('text', {
    text: '拥有动态构筑卡后，对战中会有这样的表现',
    size: 22,
    bold: true,
    color: color.gold,
  })
  const promptNode = sprite('prompt', { picture: 'kit/toast', w: 640, h: 56, y: -360 }, words).node
  const close = closeButton({ x: 700, y: 380 })
  const halo = sprite('halo', { picture: 'card/halo_4', x: effectX })
  const root = windowRoot('dynamicCardAnimateWin', {}, scrim(), halo, effectSpine, card, promptNode, close)
  const window = root.add(DynamicCardAnimateWin, { cardSpine, frame, cardName, effectSpine, promptNode })
  close.node.on('click', window.onClose, window)
  return root
}
