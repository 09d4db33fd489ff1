/*
 * Builds the row for one guild member. The places across come from the shared `columns` and the
 * size from `memberRow`, so changes there move this row as well. The background sprite is the
 * root, and GuildMemberItemComp on it receives the parts and fills them.
 */
import { Button, label, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { GuildMemberItemComp } from './GuildMemberItemComp'
import { columns, memberRow } from './members.pieces'

/**
 * Length of a full bar. The fill, its frame and the component's `barWidth` all use it and so stay
 * in step.
 */
const bar = 116

export default () => {
  const number = (name: string, x: number, tint = color.text, y = 0) =>
    label(name, { size: 22, bold: true, color: tint, x, y })
  const postitlesp = sprite('postitlesp', { x: columns.role }).node
  // Sets place and scale on the head's own node and returns that same node.
  const head = Object.assign(userHead(), { x: columns.head, scale: 0.54 })
  // Name and role share this left edge and stand one above the other.
  const left = { anchorX: 0, x: columns.name }
  const nickname = label('nickname', { size: 23, bold: true, outline: 2, ...left, y: 14 })
  const postitle = label('postitle', { size: 17, ...left, y: -17 })
  const activeScore = number('activeScore', columns.active, color.gold, 12)
  // Anchored at its left end, 58 left of the frame's middle, so it grows to the right when the
  // component sets its width. The frame is 4 wider, which leaves 2 at each end.
  const activeBar = sprite('fill', { picture: 'kit/bar_gold', h: 6, anchorX: 0, x: -bar / 2 }).node
  const weekScore = number('weekScore', columns.week)
  const totalScore = number('totalScore', columns.total)
  const onlineStatus = label('onlineStatus', { size: 19, x: columns.status })
  // Reaches 15 beyond the row on each side.
  const look = { picture: 'shop/selected', w: memberRow.w + 30, h: memberRow.h + 30 }
  const selectedNode = sprite('selectedNode', look).node
  const ground = sprite(
    'guildMemberUserItem',
    { picture: 'quests/row', ...memberRow },
    postitlesp,
    head,
    nickname,
    postitle,
    activeScore,
    sprite('bar', { picture: 'kit/bar', w: bar + 4, h: 10, x: columns.active, y: -16 }, activeBar),
    weekScore,
    totalScore,
    onlineStatus,
    selectedNode,
  )
  ground.node.add(Button, { zoom: 1 })
  // Takes the sprite itself, not just its node, because the component changes the picture for the
  // leader.
  ground.node.add(GuildMemberItemComp, {
    ground,
    postitlesp: postitlesp.add(RuntimeImg),
    userHead: head.need(UserHeadComp),
    postitle,
    nickname,
    activeScore,
    activeBar,
    barWidth: bar,
    weekScore,
    totalScore,
    onlineStatus,
    selectedNode,
  })
  return ground.node
}
