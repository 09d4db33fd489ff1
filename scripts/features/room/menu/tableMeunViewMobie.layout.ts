import { layout, node } from '#engine'
import { commonButton } from '#ui/look/look'
import { TableMenuItem } from './TableMenuItem'
import { TableMenuViewMobie } from './TableMenuViewMobie'

const button = { w: 108, h: 58 }
const gap = 12
/** Sets the last of five apart: whoever is tapped there by mistake is out of the guild at once. */
const apart = 14

export default () => {
  const items = [0, 1, 2, 3, 4].map(i => {
    // Five stand where they are, beside a member of the guild; up to four are put in pairs into the seat of a room.
    const isLast = i === 4
    const x = (i - 2) * (button.w + gap) + (isLast ? apart : -apart)
    const made = commonButton(`entry${i + 1}`, { ...button, kind: isLast ? 'danger' : 'second', size: 22, x })
    made.isPlayClick = false
    const item = made.node.add(TableMenuItem, { lbTitle: made.label! })
    made.node.on('click', item.onClickItem, item)
    return made.node
  })
  const row = layout('entries', { dir: 'grid', gapY: gap, anchorY: 0.3, enabled: false }, ...items)
  const layout2 = node('more', { active: false })
  const root = node('tableMeunViewMobie', {}, row, layout2)
  root.add(TableMenuViewMobie, { items, layout: row, layout2 })
  return root
}
