/*
 * Builds the side panel for inviting friends, with a scrolling list above a row that holds the
 * trumpet count and the button for asking everybody. The window component is attached with its
 * fields first, then fetched from the root.
 */
import { label, layout, sprite } from '#engine'
import { sidePanel } from '#features/match/entry/side.pieces'
import { listView, reachDown } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { LadderInviteWin } from './LadderInviteWin'

export default () => {
  const scrollCtrl = reachDown(listView('friends', { w: 572, h: 690, y: 12 }, { spacingy: 8, spacingx: 6 }))
  const labaNum = label('count', { size: 22, bold: true })
  const all = commonButton('all', { text: '邀请全服玩家', kind: 'second', w: 260, h: 66, size: 24, x: 140, y: -392 })
  const side = sidePanel(
    'ladderInviteWin',
    '邀请好友',
    640,
    scrollCtrl,
    layout(
      'trumpets',
      { gapX: 8, anchorX: 0, x: -270, y: -392 },
      sprite('icon', { picture: 'item/10011', w: 50, h: 50 }),
      label('name', { text: '小喇叭', size: 20 }),
      labaNum,
    ),
    all,
  )
  const root = side.window(LadderInviteWin, { scrollCtrl, labaNum, btnAll: all })
  const window = root.need(LadderInviteWin)
  // Bound here because the handler needs the component instance as its receiver.
  all.node.on('click', window.onClickTrumpInvateAll, window)
  return root
}
