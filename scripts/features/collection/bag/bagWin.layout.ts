/*
 * Builds the bag, with tabs and a list of tiles beside the details of the chosen thing, and hands
 * them to BagWin, which also gets the clicks on sell and use.
 */
import { GameCore } from '#core/GameCore'
import { framed, fullScreen, goldTabs, hang, hold, listView, tabStrip } from '#ui/look/frames'
import { BagWin } from './BagWin'
import { itemInfo } from './itemInfo.pieces'

export default () => {
  // Seven tiles of 118 with six gaps of 35 take 1036 of the 1106. Native platforms get more room
  // between the rows.
  const ctrl = listView(
    'items',
    { w: 1106, h: 740, x: -258, y: -80 },
    { itemWidth: 118, itemHeight: 118, spacingx: 35, spacingy: GameCore.isNative ? 66 : 50 },
  )
  // Seven tiles are as wide as the four tabs.
  const tabGroup = goldTabs(tabStrip('tabs', { w: 253, h: 52, across: true, x: -657, y: 336 }))
  const { info, btnSold, btnUse } = itemInfo()
  const frame = fullScreen('bagWin', '背包', hold('both', ctrl), hold('left', tabGroup), hold('right', info))
  const root = framed(hang(frame), BagWin, { ctrl, tabGroup, itemInfo: info })
  const window = root.need(BagWin)
  btnSold.node.on('click', window.sellClick, window)
  btnUse.node.on('click', window.useClick, window)
  return root
}
