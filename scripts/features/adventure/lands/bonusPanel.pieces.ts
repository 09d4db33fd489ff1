import { label, type Node, type NodeProps, node, richText, sprite } from '#engine'
import { color, rule } from '#ui/look/look'
import { BonusPanel } from './BonusPanel'

/** Its place is the middle of its upper edge; `size` is that of its letters. */
export function bonusPanel({ w = 480, h = 224, size = 19, ...props }: NodeProps & { size?: number }): BonusPanel {
  const head = Math.round(size * 3.6)
  const left = 24 - w / 2
  const pveAdditionSpFroce = sprite('pveAdditionSpFroce', { w: size * 3, h: size * 3, x: left + size, y: -head / 2 })
  const pveAdditionLbFroce = label('pveAdditionLbFroce', {
    font: 'serif',
    bold: true,
    size: size * 1.3,
    color: color.gold,
    anchorX: 0,
    x: left + size * 3,
    y: -head / 2,
  })
  const pveAdditionRich = richText('pveAdditionRich', {
    size,
    lineHeight: size * 1.65,
    maxWidth: w - 48,
    anchorX: 0,
    anchorY: 1,
    x: left,
    y: -head - 8,
  })
  const text: Node = node('text', {}, rule('line', { w: w - 40, y: -head }), pveAdditionRich)
  const box = sprite(
    'pveAdditionFlag',
    { picture: 'kit/tip', w, h, anchorY: 1, ...props },
    pveAdditionSpFroce,
    pveAdditionLbFroce,
    text,
  )
  return box.node.add(BonusPanel, { pveAdditionSpFroce, pveAdditionLbFroce, pveAdditionRich, text, folded: head })
}
