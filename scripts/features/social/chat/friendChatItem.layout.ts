/*
 * Builds a row of the partner list, 270 by 84, with head, level, name, status, rank, VIP sign and
 * unread count. The selection mark and the unread pill are handed to the view as nodes, the texts
 * as labels. Only the placing of rank and VIP sign depends on the platform.
 */
import { GameCore } from '#core/GameCore'
import { label, node, sprite } from '#engine'
import { vipSign } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { FriendChatItem } from './FriendChatItem'

const size = { w: 270, h: 84 }

export default () => {
  const head = Object.assign(userHead(), { x: -96, y: 2, scale: 0.5 })
  const selectNode = sprite('selected', { picture: 'mail/selected', ...size, active: false }).node
  const lbLevel = label('level', { size: 13, bold: true, outline: 2, x: -96, y: -30 })
  const lbNickName = label('nickname', {
    size: 17,
    bold: true,
    anchorX: 0,
    x: -58,
    y: 17,
    w: 120,
    fit: 'shrink',
    align: 'left',
  })
  const lbStatus = label('status', { size: 14, anchorX: 0, x: -58, y: -14 })
  // On phones the sign is larger, and the rank stands above it.
  const rankSmall = sprite('rank', GameCore.isNative ? { w: 42, h: 42, x: 88, y: 19 } : { w: 44, h: 44, x: 104 })
  // Off phones the sign spans 32 to 80 and the rank 82 to 126, side by side. On phones it moves
  // below the rank, so the two positions have to be changed together.
  const vip = vipSign({ w: 48, h: 19, x: GameCore.isNative ? 84 : 56, y: GameCore.isNative ? -21 : -14 })
  const lbUnRead = label('count', { size: 13, bold: true })
  // The pill ends at 137, 2 beyond the row's right edge, and its top meets the row's top at 42.
  const ndUnRead = sprite('unread', { picture: 'kit/dot_pill', w: 30, h: 24, x: 122, y: 30 }, lbUnRead).node
  const ground = sprite('ground', { picture: 'kit/row', ...size })
  const texts = [lbLevel, lbNickName, lbStatus]
  const root = node('friendChatItem', size, ground, selectNode, head, ...texts, rankSmall, vip, ndUnRead)
  root.add(FriendChatItem, {
    userHead: head.need(UserHeadComp),
    lbLevel,
    lbNickName,
    lbStatus,
    rankSmall,
    vipLv: vip.add(RuntimeImg),
    lbUnRead,
    ndUnRead,
    selectNode,
  })
  return root
}
