import { label, node, sprite } from '#engine'
import { closeButton, color, scrim, windowRoot } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { DynamicCardAnimateWin } from './DynamicCardAnimateWin'

export default () => {
  const cardSpine = node('card', { x: -400, scale: 1.5 }).add(RuntimeSpine)
  const effectSpine = node('effect', { x: 260 }).add(RuntimeSpine)
  const words = label('text', {
    text: '拥有动态构筑卡后，对战中会有这样的表现',
    size: 22,
    bold: true,
    color: color.gold,
  })
  const promptNode = sprite('prompt', { picture: 'kit/toast', w: 640, h: 56, y: -360 }, words).node
  const close = closeButton({ x: 700, y: 380 })
  const halo = sprite('halo', { picture: 'card/halo_4' })
  const root = windowRoot('dynamicCardAnimateWin', {}, scrim(), halo, cardSpine, effectSpine, promptNode, close)
  const window = root.add(DynamicCardAnimateWin, { cardSpine, effectSpine, promptNode })
  close.node.on('click', window.onClose, window)
  return root
}
