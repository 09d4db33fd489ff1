/*
 * Puts the profile window together from a tab strip, four page holders and a separate layer for
 * their grounds.
 */
import { node, type Type } from '#engine'
import { UserInfoViewCtrl } from '#features/profile/info/UserInfoViewCtrl'
import { UserBattleInfoCtrl } from '#features/profile/records/UserBattleInfoCtrl'
import { UserLadderCtrl } from '#features/profile/seasons/UserLadderCtrl'
import { UserTitleCtrl } from '#features/profile/titles/UserTitleCtrl'
import { cover, framed, fullScreen, hold, tabStrip } from '#ui/look/frames'
import type { ProfilePageCtrl } from './ProfilePageCtrl'
import { UserInfoWin } from './UserInfoWin'

/**
 * The order is that of the tab values 0 to 3 in UserInfoWin.
 */
const holders: Type<ProfilePageCtrl>[] = [UserInfoViewCtrl, UserBattleInfoCtrl, UserTitleCtrl, UserLadderCtrl]

export default () => {
  const tabGroup = tabStrip('tabs', { w: 148, h: 54, across: true, x: 226, y: 434 })
  const grounds = node('grounds')
  // Holders start inactive, and all share one grounds node.
  const pages = holders.map(Holder => node('page', { active: false }).add(Holder, { grounds }))
  const frame = fullScreen('userInfoWin', '个人信息', ...pages, hold('right', tabGroup, { top: 16 }))
  // Index 0 makes it the first child, behind the pages and the tabs.
  frame.root.addChild(grounds, 0)
  cover(frame, grounds, ...pages.map(page => page.node))
  return framed(frame, UserInfoWin, { tabGroup, pages })
}
