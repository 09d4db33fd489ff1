/*
 * Builds the full-screen friends window: tabs and two buttons at the left, the tiles of people in
 * the middle, and above them the counts by state, the search and a button for other suggestions.
 * Small helpers make the pieces and hand back the labels and fields that FriendWin has to reach.
 * The clicks are connected last, because their handlers belong to the FriendWin that `framed` has
 * put on the root.
 */
import { WarningEvent } from '#common/GameEnum'
import { GameStyles } from '#common/GameStyles'
import { words_ch } from '#common/texts/words_ch'
import { Label, label, layout, node, sprite } from '#engine'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { framed, fullScreen, hang, hold, listView, page, section, tabStrip } from '#ui/look/frames'
import { inputField } from '#ui/look/inputField'
import { commonButton } from '#ui/look/look'
import { FriendWin } from './FriendWin'
import { GuildNames } from './GuildNames'
import { tileSize } from './person.pieces'

const { text_green, text_red, text_gray } = GameStyles

/** How many are free, busy or away. */
function friendStates() {
  // A new label for each call, since one node can have only one place in the row.
  const count = () => label('count', { size: 17 })
  const light = (color: number) => sprite('light', { picture: 'friends/light', w: 16, h: 16, color })
  const [lbFree, lbBusy, lbAway] = [count(), count(), count()]
  const counts = [light(text_green), lbFree, light(text_red), lbBusy, light(text_gray), lbAway]
  // Anchored at its right end, so a longer count pushes the row to the left and the end stays at
  // 780.
  return { states: layout('states', { gapX: 10, anchorX: 1, x: 780, y: 326 }, ...counts).node, lbFree, lbBusy, lbAway }
}

/** For new friends, by name or number. */
function searching() {
  const look = { hint: words_ch.name_or_id, glyph: 'magnifying-glass', w: 380, h: 58, x: -74, size: 20 }
  const { field, edit } = inputField('nameOrId', look)
  const search = commonButton('search', { text: '搜索', w: 140, h: 58, x: 200 })
  return { searchNode: node('searching', { w: 540, h: 58, x: 504, y: 406 }, field, search), edit, search }
}

/** Below the tabs: who asks for friendship, and who is blocked. */
function listButtons() {
  const place = { w: 180, h: 60, x: -686 }
  const requests = commonButton('requests', { text: words_ch.FriendWin1, ...place, y: -302 })
  // The offsets stay just inside half the button's size, which is 90 by 30.
  requests.node.add(WarningComponent, { warningType: WarningEvent.friend, offsetx: 82, offsety: 24 })
  const blocked = commonButton('blockList', { text: words_ch.FriendWin, kind: 'second', ...place, y: -376 })
  return { requests, blocked }
}

export default () => {
  const tabs = tabStrip('tabs', { w: 180, h: 64, x: -776, y: page.top }) as TabGroup
  const { requests, blocked } = listButtons()
  const heading = section('heading', '', { x: -577, y: 326 })
  const counts = friendStates()
  // The cells take the size of the tile itself, which differs on phones. Five phone tiles with
  // their gaps need 5 * 262 + 4 * 12 = 1358, exactly the width of the list; of the smaller ones
  // six fit, with 6 * 212 + 5 * 12 = 1332.
  const { w: itemWidth, h: itemHeight } = tileSize()
  const tile = { itemWidth, itemHeight, spacingx: 12, spacingy: 12 }
  const ctrl = listView('people', { w: 1358, h: 746, x: 102, y: -70 }, tile)
  // Has the x of the list, so the sign stands over its middle.
  const empty = Object.assign(noFlag(), { x: 102 })
  const { searchNode, edit, search } = searching()
  // Ends at 150 + 75 = 225, just before the search, which begins at 504 - 270 = 234. Both are held
  // at the right, so the gap stays.
  const change = commonButton('change', { text: '换一批', kind: 'second', w: 150, h: 58, x: 150, y: 406 })
  const frame = fullScreen(
    'friendWin',
    '好友',
    hold('left', tabs),
    hold('left', requests),
    hold('left', blocked),
    hold('left', heading),
    hold('right', counts.states),
    hold('both', ctrl),
    empty,
    hold('right', searchNode),
    hold('right', change),
  )
  const root = framed(hang(frame), FriendWin, {
    tabGroup: tabs,
    lbHeading: heading.node.getDeep(Label)!,
    ...counts,
    ctrl,
    editNameOrId: edit,
    searchNode,
    noFlag: empty,
    changNode: change.node,
  })
  root.add(GuildNames)
  const window = root.need(FriendWin)
  requests.node.on('click', window.onClickAcceptList, window)
  blocked.node.on('click', window.onClickOpenBlockList, window)
  search.node.on('click', window.onClickSearchPlayer, window)
  change.node.on('click', window.onClickChangeRecommon, window)
  return root
}
