/*
 * Builds the row of a player's letter: the common mail row with the writer's head and name added,
 * and a VIP sign that starts hidden.
 */
import { label, sprite } from '#engine'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { MailPlayerItemComp } from './MailPlayerItemComp'
import { mailRow, rowSize } from './mailRow.pieces'

export default () => {
  const head = Object.assign(userHead(), { x: -150, scale: 0.56 })
  const lbNickName = label('nickname', { size: 20, bold: true, anchorX: 0, x: -104, y: 26 })
  const vipSp = sprite('vip', { active: false })
  const { root, parts } = mailRow('mailPlayerItemView', head, lbNickName, vipSp)
  // Put in at index 0, beneath everything mailRow has laid out, and 88 high in a row of 96.
  root.addChild(sprite('plate', { picture: 'kit/row', w: rowSize.w, h: rowSize.h - 8 }).node, 0)
  root.add(MailPlayerItemComp, { ...parts, userHead: head.need(UserHeadComp), lbNickName, vipSp })
  return root
}
