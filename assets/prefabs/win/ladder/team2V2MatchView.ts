/*
 * Builds the view of a team of two as a pair of panels, leader and member. `slot` makes either
 * one, with the user's info, an invitation, a ready mark and a win streak, and returns its
 * Team2v2Item. The view component works with these two items rather than with their nodes.
 */
import { Button, label, layout, node, sprite } from '#engine'
import { Team2v2Item } from '#features/match/team/Team2v2Item'
import { Team2v2MatchViewComp } from '#features/match/team/Team2v2MatchViewComp'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/UserHeadComp'
import { color, panel } from '../../common/_look'
import userHead from '../../common/userHead'
import { winStreak } from './_rank'

const size = { w: 340, h: 452 }

function slot(name: string, x: number, isHost: boolean) {
  const head = Object.assign(userHead(), { y: 104, scale: 1.2 })
  // Made for both slots but attached only for the host. For the member, the child list below gets
  // `false` and the item gets null, so code using `hostNode` must allow for null.
  const hostNode = sprite('host', { picture: 'kit/glyph_crown', w: 52, h: 52, x: -122, y: 176 }).node
  const nicknameLabel = label('name', { size: 28, bold: true, outline: 2, w: 300, align: 'center', y: -20 })
  const title = sprite('title', { w: 165, h: 45, y: -62 }).node
  const rankIcon = sprite('rankIcon', { w: 64, h: 64 })
  const rankNameIcon = sprite('rankName', { w: 140, h: 44 })
  const userInfoNode = node(
    'user',
    {},
    head,
    nicknameLabel,
    title,
    layout('rank', { gapX: 6, y: -120 }, rankIcon, rankNameIcon),
    isHost && hostNode,
  )
  // Takes up the same area as the user's info and both start active; choosing between them is left
  // to the item, which gets both nodes.
  const inviteNode = node(
    'invite',
    {},
    sprite('sign', { picture: 'base/baseui/invite', w: 120, h: 120, y: 30 }),
    label('words', { text: '邀请队友', size: 24, bold: true, color: color.gold, y: -62 }),
  )
  const isReadyNode = sprite(
    'ready',
    { picture: 'kit/chip_ready', w: 150, h: 44, y: -182, active: false },
    label('words', { text: '已准备', size: 21, bold: true, color: color.good }),
  ).node
  const streak = winStreak('streak', { x: 150, y: 190, scale: 0.7, active: false })
  const root = panel(name, { ...size, x }, userInfoNode, inviteNode, isReadyNode, streak).node
  // Only the member's panel can be pressed; the leader's has no Button.
  if (!isHost) root.add(Button, { zoom: 0.98 })
  return root.add(Team2v2Item, {
    hostNode: isHost ? hostNode : null,
    userInfoNode,
    inviteNode,
    userhead: head.need(UserHeadComp),
    rankIcon,
    rankNameIcon,
    nicknameLabel,
    titleImg: title.add(RuntimeImg),
    isReadyNode,
    teamLadderStreak: streak,
  })
}

export default () => {
  // The panels are 340 wide and their middles 358 apart, so a gap of 18 stays between them; a
  // wider panel needs new x values.
  const hostComp = slot('leader', -158, true)
  const memberComp = slot('member', 200, false)
  // `add` returns the component, so `.node` leads back to the root that the caller expects.
  return node('team2V2MatchView', {}, hostComp, memberComp).add(Team2v2MatchViewComp, { hostComp, memberComp }).node
}
