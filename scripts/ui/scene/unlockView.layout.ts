import { label, layout, sprite } from '#engine'
import { color } from '#ui/look/look'
import { UnlockView } from '#ui/scene/UnlockView'

export default () => {
  const sign = sprite('sign', { picture: 'kit/glyph_padlock', w: 26, h: 26 })
  const words = label('words', { size: 18, bold: true, color: color.gold, outline: 2.5 })
  const lockNode = layout('lock', { gapX: 4, active: false }, sign, words).node
  const root = layout('unlockView', {}, lockNode).node
  root.add(UnlockView, { lb_unlock: words, lockNode })
  return root
}
