/*
 * Builds the two cards of a 2v2 team and joins them under one Team2v2MatchViewComp. Both come from
 * slot, which lays a user part and an invite part over each other and hands the pieces to a
 * Team2v2Item. The leader's card differs by its crown, the member's by being tappable.
 */
import { Button, label, layout, node, sprite } from '#engine'
import { winStreak } from '#features/match/ladder/rank.pieces'
import { middle } from '#ui/look/frames'
import { color, panel } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import ladderInvateComp from './ladderInvateComp.layout'
import { Team2v2Item } from './Team2v2Item'
import { Team2v2MatchViewComp } from './Team2v2MatchViewComp'

const size = { w: 340, h: 452 }

function slot(name: string, x: number, isHost: boolean) {
  const god = sprite('god', { w: 318, h: 424 }).node
  const head = Object.assign(userHead(), { x: -108, y: -150, scale: 0.62 })
  // Made for both cards but placed only on the leader's. The member's component gets null instead,
  // so code that uses hostNode has to allow for that.
  const hostNode = sprite('host', { picture: 'kit/glyph_crown', w: 52, h: 52, x: -126, y: 184 }).node
  const nicknameLabel = label('name', { size: 24, bold: true, outline: 2, anchorX: 0 })
  const title = sprite('title', { w: 132, h: 36, anchorX: 0, active: false }).node
  const rankIcon = sprite('rankIcon', { w: 48, h: 48 })
  const rankNameIcon = sprite('rankName', { w: 112, h: 35 })
  const userInfoNode = node(
    'user',
    {},
    god,
    sprite('plate', { picture: 'kit/title', w: 326, h: 116, y: -156 }),
    head,
    layout(
      'texts',
      { dir: 'column', gapY: 2, anchorX: 0, x: -56, y: -156 },
      nicknameLabel,
      title,
      layout('rank', { gapX: 4, anchorX: 0 }, rankIcon, rankNameIcon),
    ),
    isHost && hostNode,
  )
  const inviteNode = ladderInvateComp()
  const chip = (name: string, text: string, tint: number) =>
    sprite(
      name,
      { picture: 'kit/chip_ready', w: 130, h: 42, x: 88, y: -72, active: false },
      label('words', { text, size: 21, bold: true, color: tint }),
    ).node
  // Both chips lie on the same spot and start hidden, so at most one should be shown at a time.
  const isReadyNode = chip('ready', '已准备', color.good)
  const awayNode = chip('away', '掉线', color.text)
  const streak = winStreak('streak', { x: 150, y: 190, scale: 0.7, active: false })
  const root = panel(name, { ...size, x }, userInfoNode, inviteNode, isReadyNode, awayNode, streak).node
  // Only the member's card gets a Button. The click itself is bound in onLoad of
  // Team2v2MatchViewComp, which listens on this node.
  if (!isHost) root.add(Button, { zoom: 0.98 })
  return root.add(Team2v2Item, {
    hostNode: isHost ? hostNode : null,
    userInfoNode,
    inviteNode,
    userhead: head.need(UserHeadComp),
    god: god.add(RuntimeImg),
    rankIcon,
    rankNameIcon,
    nicknameLabel,
    titleImg: title.add(RuntimeImg),
    isReadyNode,
    awayNode,
    teamLadderStreak: streak,
  })
}

export default () => {
  // The centres lie 358 apart and a card is 340 wide, which leaves a gap of 18.
  const hostComp = slot('leader', -179, true)
  const memberComp = slot('member', 179, false)
  const root = node('team2V2MatchView', { x: 21, y: 48 }, hostComp, memberComp)
  root.add(Team2v2MatchViewComp, { hostComp, memberComp })
  return middle(root, 1.1)
}
