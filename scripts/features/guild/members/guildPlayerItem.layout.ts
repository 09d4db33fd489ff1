/*
 * Builds the card of one player, with head, name, level, league and two buttons, and binds its
 * parts to GuildPlayerItemComp. The component fills the card with data; here both buttons are
 * connected to its handlers once it exists.
 */
import { label, sprite } from '#engine'
import { color, commonButton } from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { GuildPlayerItemComp } from './GuildPlayerItemComp'

export default () => {
  const head = Object.assign(userHead(), { x: -200, scale: 0.74 })
  // The name runs from -134 to 86 and shrinks to fit, so a long one stops short of the league
  // picture, which begins at 128 - 29 = 99.
  const nickname = label('nickname', {
    size: 23,
    bold: true,
    w: 220,
    fit: 'shrink',
    align: 'left',
    anchorX: 0,
    x: -134,
    y: 34,
  })
  const level = label('level', { size: 18, color: color.gold, anchorX: 0, x: -134, y: 4 })
  const league = sprite('rankRuntime', { w: 58, h: 58, x: 128, y: 30 }).node
  const rankNameSp = sprite('rankNameSp', { w: 90, h: 28, x: 204, y: 30 })
  const btnReject = commonButton('btnReject', { text: '拒绝', kind: 'second', w: 120, h: rounded(50), x: 22, y: -30 })
  // No text is given here, unlike for the button beside it.
  const btnApply = commonButton('btnApply', { kind: 'second', w: 150, h: rounded(50), x: 168, y: -30 })
  const parts = [head, nickname, level, league, rankNameSp, btnReject, btnApply]
  const root = sprite('guildPlayerItem', { picture: 'quests/row', w: 526, h: 136 }, ...parts).node
  const row = root.add(GuildPlayerItemComp, {
    userHead: head.need(UserHeadComp),
    nickname,
    level,
    rankRuntime: league.add(RuntimeImg),
    rankNameSp,
    btnReject,
    btnApply,
  })
  btnApply.node.on('click', row.onClickButton, row)
  btnReject.node.on('click', row.onClickReject, row)
  return root
}
