// A player in the lists of friends, requests and blocked people.

import { GameCore } from '#core/GameCore'
import { Button, label, type Node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { lettered, vipSign } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { SocialUserItem } from './SocialUserItem'

interface Places {
  head: [x: number, y: number, scale: number]
  name: [x: number, y: number]
  /** Where there is room for it */
  guild?: [x: number, y: number]
  title: [x: number, y: number]
  rank?: [x: number, y: number]
  vip: [x: number, y: number]
  /** Of the names */
  width?: number
}

/** Of a friend's tile: three buttons lie side by side on it. On phones the guild has a line of its own. */
export const tileSize = () => (GameCore.isNative ? { w: 262, h: 362 } : { w: 212, h: 332 })

/** Fills the root with his head, names and marks. */
export function person(root: Node, { head, name, guild, title, rank, vip, width = 190 }: Places): SocialUserItem {
  const face = Object.assign(userHead(), { x: head[0], y: head[1], scale: head[2] })
  face.add(Button)
  const lbLevel = label('text', { size: 15, bold: true })
  const level = sprite('level', { picture: 'kit/chip', w: 46, h: 24, x: head[0], y: head[1] - 64 * head[2] }, lbLevel)
  const lbNickName = label('name', { size: 21, bold: true, outline: 2, w: width, fit: 'shrink', align: 'center' })
  const [guildX, guildY] = guild ?? [0, 0]
  const lbGroupName = label('guild', { size: 14, color: color.label, x: guildX, y: guildY, active: !!guild })
  const titleIcon = sprite('title', {
    ...lettered(150, 41),
    x: title[0],
    y: title[1],
  })
  const rankImg = rank && sprite('rank', { w: 54, h: 54, x: rank[0], y: rank[1] }).node
  const vipImg = vipSign({ w: 56, h: 22, x: vip[0], y: vip[1] })
  Object.assign(lbNickName.node, { x: name[0], y: name[1] })
  for (const part of [face, level.node, lbNickName.node, lbGroupName.node, titleIcon.node, rankImg, vipImg]) {
    if (part) root.addChild(part)
  }
  const view = root.add(SocialUserItem, {
    userHead: face.need(UserHeadComp),
    lbLevel,
    lbNickName,
    lbGroupName,
    rankRuntime: rankImg?.add(RuntimeImg) ?? null,
    titleIcon,
    vipLv: vipImg.add(RuntimeImg),
  })
  face.on('touch-end', view.onClickUserInfo, view)
  return view
}
