/*
 * Builds the node tree of the activity window and ties it to ActivityCenterWin. The tab bar, the
 * page of cards and the scenery go into one full-screen frame, and the window then gets the tab
 * group and the pages it switches between.
 */
import { label, type Node, sprite } from '#engine'
import { ActPasscardView } from '#features/shop/cards/ActPasscardView'
import actPasscardView from '#features/shop/cards/actPasscardView.layout'
import { barTabs, framed, fullScreen, hang } from '#ui/look/frames'
import { across, standing } from '#ui/look/higher'
import { backdrop, letters } from '#ui/look/look'
import { ActivityCenterWin } from './ActivityCenterWin'

/** The messenger of the gods, and what he brings every day. */
function gifts(): Node {
  const words = label('text', { text: '天天有礼', ...letters, size: 40, y: 5 })
  return standing('gifts', -560, [
    sprite('god', { picture: 'god/赫尔墨斯', w: 600, h: 800, scale: 0.84, y: -26 }),
    across(sprite('clouds', { picture: 'activity/clouds', x: 560, y: -320 })),
    sprite('sparks', { picture: 'activity/sparks', y: -180 }),
    sprite('left', { picture: 'base/baseui/reward', w: 150, h: 150, x: -126, y: -216 }),
    sprite('right', { picture: 'base/baseui/reward', w: 150, h: 150, x: 126, y: -216 }),
    sprite('middle', { picture: 'kit/chest_ready', w: 196, h: 196, y: -240 }),
    sprite('ribbon', { picture: 'kit/ribbon_red', w: 430, h: 84, y: -372 }, words),
  ])
}

export default () => {
  const { root: bar, tabGroup } = barTabs('tabs', { w: 184, x: -512 })
  // Starts inactive, since the window brings a page up only when its tab is chosen.
  const cards = Object.assign(actPasscardView(), { x: 230, y: -74, active: false })
  const flags = across(sprite('flags', { picture: 'activity/flags', y: 318 }))
  const frame = fullScreen('activityCenterWin', '活动中心', flags, gifts(), cards, bar)
  frame.root.addChild(backdrop('ground', 'popup/activity/passcard'), 0)
  // The order of the pages must follow the values of the tabs: the window takes pages[value - 1],
  // so the cards of tab 1 stand first.
  return framed(hang(frame), ActivityCenterWin, { tabGroup, pages: [cards.need(ActPasscardView)] })
}
