import { label, layout, type NodeProps, node, sprite } from '#engine'
import { signs } from '#ui/look/look'
import { DesignValues } from './DesignValues'

function value(picture: string, w: number) {
  const light = sprite('light', { picture: 'kit/chip_ready', w: w + 4, h: 44, active: false }).node
  const number = label('number', { size: 25, bold: true, outline: 2, anchorX: 0, x: 2 - w / 2 + 38 })
  const icon = sprite('icon', { picture, w: 34, h: 34, x: 20 - w / 2 })
  return { root: node('value', { w, h: 44 }, light, icon, number), number, light }
}

/** In two rows, or all side by side. */
export function designValues({
  hasWords = false,
  rows = 2,
  ...props
}: NodeProps & { hasWords?: boolean; rows?: 1 | 2 } = {}) {
  const width = rows === 2 ? 92 : 74
  const [atk, hp] = [signs.attack, signs.life].map(picture => value(picture, hasWords ? 160 : width))
  const stats = [0, 1, 2].map(stat => value(`base/card/attri_${stat}`, width))
  const fight = [atk!.root, hp!.root]
  const attributes = stats.map(each => each.root)
  const lines =
    rows === 1
      ? [layout('values', { gapX: 2 }, ...fight, ...attributes)]
      : [layout('fight', { gapX: 8, y: 27 }, ...fight), layout('attributes', { gapX: 8, y: -27 }, ...attributes)]
  return node('designValues', props, ...lines).add(DesignValues, {
    atkLabel: atk!.number,
    hpLabel: hp!.number,
    stats: stats.map(each => each.number),
    lights: stats.map(each => each.light),
    hasWords,
  })
}
