/*
 * Builds the full-screen friends window: tabs and two buttons on the left, the list of people
 * beside them, search and change above the list. The pieces are made first, placed in the frame as
 * children, and then given by reference to FriendWin, whose methods answer the four buttons.
 * GuildNames joins it on the same root and is handed no parts.
 */
import { node } from '#engine'
import { FriendWin } from '#features/social/friends/FriendWin'
import { GuildNames } from '#features/social/friends/GuildNames'
import type { TabGroup } from '#ui/controls/TabGroup'
import { framed, fullScreen, hold, listView, page, tabStrip } from '../../../common/_frames'
import { inputField } from '../../../common/_inputField'
import { commonButton } from '../../../common/_look'
import noFlag from '../../../common/noFlag'

export default () => {
  const tabs = tabStrip('tabs', { w: 180, h: 64, x: -776, y: page.top }) as TabGroup
  const tile = { itemWidth: 212, itemHeight: 332, spacingx: 12, spacingy: 12 }
  // Six tiles of 212 with five gaps of 12 take 1332 of the 1358; a wider tile or gap soon costs a
  // column.
  const ctrl = listView('people', { w: 1358, h: 790, x: 102, y: -48 }, tile)
  // Shares the x of the list, so that it is centred on the list and not on the screen.
  const empty = Object.assign(noFlag(), { x: 102 })
  const requests = commonButton('requests', { text: '申请列表', w: 180, h: 60, x: -686, y: -302 })
  const blocked = commonButton('blockList', { text: '黑名单', kind: 'second', w: 180, h: 60, x: -686, y: -376 })
  const look = { hint: '昵称或ID', glyph: 'magnifying-glass', w: 380, h: 58, x: -74, size: 20 }
  const { field, edit } = inputField('nameOrId', look)
  const search = commonButton('search', { text: '搜索', w: 140, h: 58, x: 200 })
  // Field and button share one node, so the single reference `searchNode` covers both.
  const searchNode = hold('right', node('searching', { w: 540, h: 58, x: 504, y: 406 }, field, search))
  const change = commonButton('change', { text: '换一批', kind: 'second', w: 150, h: 58, x: 150, y: 406 })
  hold('right', change)
  const frame = fullScreen(
    'friendWin',
    '好友',
    hold('left', tabs),
    hold('left', requests),
    hold('left', blocked),
    hold('both', ctrl),
    empty,
    searchNode,
    change,
  )
  const root = framed(frame, FriendWin, {
    tabGroup: tabs,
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
