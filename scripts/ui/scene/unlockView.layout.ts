import { GameCore } from '#core/GameCore'
import { label, layout, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { UnlockView } from './UnlockView'

export default () => {
  const sign = sprite('sign', { picture: 'kit/glyph_padlock', w: 26, h: 26 })
  const words = label('words', { size: 18, bold: true, color: color.gold, outline: 2.5 })
  // The names of entries stand at their left; on phones they are wider.
  const x = GameCore.isNative ? -8 : -24
  const lockNode = layout('lock', { gapX: 4, anchorX: 0, x, active: false }, sign, words).node
  const root = node('unlockView', {}, lockNode)
  root.add(UnlockView, { lb_unlock: words, lockNode })
  return root
}
