/*
 * Builds the row of one friend in the list beside the sheet: head, name, VIP sign and title over a
 * ground the size of a mail row. The parts are handed to MailFriendItemComp; the highlight starts
 * hidden.
 */
import { GameCore } from '#core/GameCore'
import { label, layout, node, sprite } from '#engine'
import { vipSign } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeNode } from '#ui/runtime/RuntimeNode'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { MailFriendItemComp } from './MailFriendItemComp'
import { rowSize } from './mailRow.pieces'

export default () => {
  const head = Object.assign(userHead(), { x: -150, scale: 0.56 })
  const selectedNode = sprite('selected', { picture: 'mail/selected', ...rowSize, active: false }).node
  const lbNickName = label('nickname', { size: 20, bold: true })
  const vip = vipSign({ w: 56, h: 28 })
  // Its letters are in the picture.
  const title = node('title', GameCore.isNative ? { w: 210, h: 57, x: 1, y: -22 } : { w: 132, h: 36, x: -38, y: -20 })
  // Held at its left end, so a long name grows to the right and pushes the sign along instead of
  // running under the head.
  const nameRow = layout('name', { gapX: 8, anchorX: 0, x: -104 }, lbNickName, vip).node
  const root = sprite('mailFriendItemView', { picture: 'kit/row', ...rowSize }, selectedNode, head, nameRow, title).node
  // The name row goes along as a node of its own, besides the label inside it.
  root.add(MailFriendItemComp, {
    selectedNode,
    userHead: head.need(UserHeadComp),
    lbNickName,
    nameRow,
    runSpineNode: title.add(RuntimeNode),
    vipLv: vip.add(RuntimeImg),
  })
  return root
}
