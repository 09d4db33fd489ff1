import { layout, node } from '#engine'
import { commonButton } from '#ui/look/look'
import { TableMenuItem } from './TableMenuItem'
import { TableMenuViewMobie } from './TableMenuViewMobie'

const gap = 12
/** Sets the last of five apart: whoever is tapped there by mistake is out of the guild at once. */
const apart = 14

/** `step` leads from each of the five to the next. */
export default (w = 108, step = w + gap) => {
  const items = [0, 1, 2, 3, 4].map(i => {
    // Five stand where they are, beside a member of the guild; up to four are put in pairs into the seat of a room.
    const isLast = i === 4
    const x = (i - 2) * step + (isLast ? apart : -apart)
    const made = commonButton(`entry${i + 1}`, { kind: isLast ? 'danger' : 'second', w, h: 58, size: 22, x })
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
