/*
 * Lays out the window of the player's own guild. Four page nodes fill the frame, with the tabs
 * held at the left, the money at the right and the disband strip in the bar. MyGuildWin receives
 * the controllers of the pages and the other pieces as parts.
 */
import { layout, node, richText, Sprite, sprite } from '#engine'
import { guildTabs } from '#features/guild/hall.pieces'
import { GuildMemberViewCtrl } from '#features/guild/members/GuildMemberViewCtrl'
import { GuildShopViewCtrl } from '#features/guild/shop/GuildShopViewCtrl'
import { GuildTaskViewCtrl } from '#features/guild/tasks/GuildTaskViewCtrl'
import { cover, framed, fullScreen, hang, hold } from '#ui/look/frames'
import { backdrop } from '#ui/look/look'
import { DisbandWarning } from './DisbandWarning'
import { GuildHomeViewCtrl } from './GuildHomeViewCtrl'
import { MyGuildWin } from './MyGuildWin'

/** In the bar, where pages that spend nothing leave room. */
function disbandWarning(): DisbandWarning {
  const countdown = richText('countdown', { size: 17, w: 500, fit: 'shrink', align: 'center' })
  const strip = sprite('disBanGuildNode', { picture: 'kit/toast', w: 520, h: 36, x: 300, y: 407 }, countdown)
  return strip.node.add(DisbandWarning, { countdown })
}

export default () => {
  const tabGroup = guildTabs()
  const warning = disbandWarning()
  const ground = backdrop('ground')
  const money = layout('money', { gapX: 16, anchorX: 1, x: 776, y: 407 }).node
  // The keys are also the names of the parts, since the object is spread into them below. A
  // renamed key must be renamed in MyGuildWin as well.
  const pages = {
    mainCtrl: node('mainCtrl').add(GuildHomeViewCtrl),
    taskCtrl: node('taskCtrl').add(GuildTaskViewCtrl),
    memberCtrl: node('memberCtrl').add(GuildMemberViewCtrl),
    shopCtrl: node('shopCtrl').add(GuildShopViewCtrl),
  }
  const places = Object.values(pages)
  const frame = fullScreen('myGuildWin', '公会', ...places, hold('left', tabGroup), warning, hold('right', money))
  cover(frame, ...places.map(page => page.node))
  // Index 0 puts the backdrop before the other children of the root, so it is drawn behind them.
  frame.root.addChild(ground, 0)
  return framed(hang(frame), MyGuildWin, {
    ground: ground.need(Sprite),
    tabGroup,
    disbandWarning: warning,
    money,
    ...pages,
  })
}
