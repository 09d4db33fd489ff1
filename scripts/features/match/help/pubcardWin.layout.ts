/*
 * Builds the full-screen window of the public cards, with the two tab rows above the list, and
 * hands all three to PubcardWin.
 */
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { framed, fullScreen, hang, hold, listView, tabStrip } from '#ui/look/frames'
import { PubcardWin } from './PubcardWin'

const tab = { w: 140, h: 54, across: true }
/** The thirteen of a suit fill two rows. */
const card = { w: 203, h: 277 }

export default () => {
  const tabGroupType = tabStrip('kinds', { ...tab, x: -706, y: 346 }) as TabGroup
  const tabGroupSuit = tabStrip('suits', { ...tab, x: 110, y: 346 }) as TabGroup
  // Seven cards fit across: 7 * 203 + 6 * 13 = 1499 of 1530. Two rows take 2 * 277 + 18 = 572 of
  // 690, and a page of 28 makes four rows.
  const ctrl = listView(
    'cards',
    { w: 1530, h: 690, y: -72 },
    { itemWidth: card.w, itemHeight: card.h, spacingx: 13, spacingy: 18, numPage: 28 },
  )
  const frame = fullScreen(
    'pubcardWin',
    '公共牌',
    hold('left', tabGroupType),
    hold('right', tabGroupSuit),
    hold('both', ctrl),
  )
  return framed(hang(frame), PubcardWin, { tabGroupType, tabGroupSuit, ctrl })
}
