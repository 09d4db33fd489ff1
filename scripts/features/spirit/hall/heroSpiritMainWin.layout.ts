/*
 * Lays out the hall: tabs, boxes and the recruit button in one row, the list of cards beneath, and
 * the count of owned kinds above at the right. Each group is held to a side of the screen. The
 * window gets the controls it reads or fills as fields, and the clicks are wired afterwards.
 */
import { OwnFilterType, WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { label, layout, sprite } from '#engine'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { framed, fullScreen, hang, hold, listView, tabStrip } from '#ui/look/frames'
import { checkBox, color, commonButton } from '#ui/look/look'
import { HeroSpiriMainWin } from './HeroSpiriMainWin'

const rowY = 316

/**
 * The value also goes into the node's name, as in box_2, by which the box can be found.
 */
const box = (text: string, value: OwnFilterType) =>
  Object.assign(checkBox(`box_${value}`, { text, w: 124 }), { boxValue: value })

export default () => {
  const tabGroup = tabStrip('tabs', { w: 118, h: 54, across: true, x: -677, y: rowY + 27 })
  const newBox = box('新获得', OwnFilterType.New)
  const ownBox = box(words_ch.owned, OwnFilterType.Own)
  const notOwnBox = box('未拥有', OwnFilterType.notOwn)
  const boxes = layout('boxes', { gapX: 6, anchorX: 1, x: 498, y: rowY }, newBox, ownBox, notOwnBox)
  const recruit = commonButton('recruit', { text: '召唤英灵', w: 188, h: 60, x: 634, y: rowY })
  // Half the button is 94 by 30, so the mark sits 10 and 8 units in from its upper right corner.
  recruit.node.add(WarningComponent, { warningType: WarningEvent.heroSpiritRecruit, offsetx: 84, offsety: 22 })
  // The top edge is at -81 + 369 = 288, just under the row of tabs.
  const ctrl = listView('list', { w: 1520, h: 738, y: -81 }, { alginHorizonCenter: true })
  const count = label('count', { size: 24, bold: true, color: color.gold })
  const counts = layout(
    'counts',
    { gapX: 10, anchorX: 1, x: 772, y: 406 },
    sprite('sign', { picture: 'kit/glyph_angel-wings', w: 36, h: 36 }),
    label('text', { text: words_ch.owned, size: 19, color: color.label }),
    count,
  )
  const frame = fullScreen(
    'heroSpiritMainWin',
    '英灵',
    hold('left', tabGroup),
    hold('right', boxes),
    hold('right', recruit),
    hold('both', ctrl),
    hold('right', counts),
  )
  const root = framed(hang(frame), HeroSpiriMainWin, { tabGroup, newBox, ownBox, notOwnBox, ctrl, count })
  const window = root.need(HeroSpiriMainWin)
  // An arrow function for each box, because the window must be told which one was tapped.
  for (const each of [newBox, ownBox, notOwnBox]) each.node.on('click', () => window.clickCheckbox(each))
  recruit.node.on('click', window.onClickRecurit, window)
  return root
}
