/*
 * Builds the dialog for picking a part of a skill: tabs above, two lists side by side, and below
 * them the preview with its button. The parts are handed to AddEcaWin as its fields, and the
 * button is bound once that component exists.
 */
import { label, richText, sprite } from '#engine'
import { framed, listView, tabStrip, titledDialog } from '#ui/look/frames'
import { color, commonButton, well } from '#ui/look/look'
import { AddEcaWin } from './AddEcaWin'

export default () => {
  const tabGroup = tabStrip('groups', { w: 158, h: 56, across: true, x: -332, y: 268 })
  // The order counts: the left list becomes firstChildCtrl and the right one secChildCtrl.
  const lists = [-202, 202].map(x => listView('options', { w: 374, h: 330, x, y: 36 }, { spacingy: 6 }))
  const priviewText = richText('preview', {
    size: 21,
    lineHeight: 32,
    maxWidth: 560,
    color: color.text,
    anchorX: 0,
    x: -400,
    y: -218,
  })
  // At the same place as the preview. AddEcaWin fills one and empties the other, so they do not
  // overlap.
  const hint = label('hint', { size: 21, color: color.label, anchorX: 0, x: -400, y: -218 })
  const confirmBtn = commonButton('confirm', { text: '确定', w: 200, h: 66, x: 304, y: -218 })
  // Later parts are drawn over earlier ones, so the anvil shows only where the right list has no
  // rows.
  const frame = titledDialog(
    'addEcaWin',
    { title: '', w: 900, h: 620 },
    tabGroup,
    ...[-202, 202].map(x => well('ground', { w: 394, h: 350, x, y: 36 })),
    // Many choices have nothing more to choose.
    sprite('nothing', { picture: 'kit/hint_anvil', color: 0x34406c, w: 190, h: 190, x: 202, y: 36 }),
    ...lists,
    well('ground', { w: 600, h: 96, x: -120, y: -218 }),
    priviewText,
    hint,
    confirmBtn,
  )
  const root = framed(frame, AddEcaWin, {
    titleLabel: frame.title,
    tabGroup,
    firstChildCtrl: lists[0]!,
    secChildCtrl: lists[1]!,
    priviewText,
    hint,
    confirmBtn,
  })
  const window = root.need(AddEcaWin)
  confirmBtn.node.on('click', window.clickComfirm, window)
  return root
}
