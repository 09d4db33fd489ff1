/*
 * Builds a row of the private talk, 780 by 120, with a head, a name line, a level chip and a time.
 * The root's view gets the parts by reference, while the channel sign, nickname and VIP sign share
 * one layout.
 */
import { Button, label, layout, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { vipSign } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { ChatPrivateItem } from './ChatPrivateItem'

export default () => {
  const head = Object.assign(userHead(), { scale: 0.62 })
  head.add(Button)
  const spChannel = sprite('channel', { w: 48, h: 24 })
  const lbNickName = label('nickname', { size: 18, bold: true })
  const vip = vipSign({ w: 56, h: 22 })
  const name = layout('name', { gapX: 8 }, spChannel, lbNickName, vip)
  const lbLevel = label('text', { size: 14, bold: true })
  const bgLevel = sprite('level', { picture: 'kit/chip', w: 40, h: 22 }, lbLevel).node
  const lbTime = label('time', { size: 14, color: color.label })
  const root = node('chatPrivateItem', { w: 780, h: 120 }, name, head, bgLevel, lbTime)
  const view = root.add(ChatPrivateItem, {
    userHead: head.need(UserHeadComp),
    lbLevel,
    bgLevel,
    lbNickName,
    spChannel,
    lbTime,
    layout: name,
    vipLv: vip.add(RuntimeImg),
  })
  // Head and nickname lead to the same handler. The view goes along as context because the method
  // is handed over unbound.
  for (const about of [head, lbNickName.node]) about.on('touch-end', view.onClickUserInfo, view)
  return root
}
