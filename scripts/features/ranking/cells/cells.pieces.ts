// What every row of a ranking is put together from.

import { Button, label, layout, type NodeProps, node, sprite } from '#engine'
import { color, digits } from '#ui/look/look'
import { vipSign } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { LeagueCell } from './LeagueCell'
import { PlayerCell } from './PlayerCell'
import { RankCell } from './RankCell'

/**
 * Handed to the digits together with their picture path in rankCell.
 */
const digitWidth = 25

/**
 * Medal, digits and words lie on one another in the same node. RankCell.rank decides which of them
 * is seen, so medal and words start hidden. rankNumBg stays null here, and a row that has such a
 * ground must set it itself.
 */
export function rankCell(props: NodeProps = {}): RankCell {
  const rankLabel = digits('digits', 0, -2)
  rankLabel.setOriginData('base/rank/{1}', digitWidth)
  const topRankSp = sprite('medal', { active: false })
  const rankNumNode = label('none', { text: '未上榜', size: 18, color: color.text, active: false }).node
  return node('rank', props, rankLabel, topRankSp, rankNumNode).add(RankCell, {
    rankLabel,
    topRankSp,
    rankNumNode,
  })
}

/** From the middle of the head on. */
export function playerCell(props: NodeProps = {}): PlayerCell {
  const head = Object.assign(userHead(), { scale: 0.66 })
  // PlayerCell.onLoad listens for the click on this very node, so the Button sits on the head and
  // not on the whole player.
  head.add(Button)
  // Anchored at its left edge, so a name of any length begins at x 66. One wider than 200 shrinks
  // instead of running on.
  const nicknameLabel = label('nickname', {
    size: 24,
    bold: true,
    outline: 2,
    w: 200,
    fit: 'shrink',
    align: 'left',
    anchorX: 0,
    x: 66,
    y: 17,
  })
  const levelLabel = label('level', { size: 18, color: color.text })
  const vip = vipSign({ w: 60, h: 28 })
  // Begins at x 66 as the name above does. PlayerCell hides the vip sign at level 0, which leaves
  // the level alone here.
  const honours = layout('honours', { gapX: 10, anchorX: 0, x: 66, y: -20 }, levelLabel, vip)
  return node('player', props, head, nicknameLabel, honours).add(PlayerCell, {
    userHead: head.need(UserHeadComp),
    nicknameLabel,
    levelLabel,
    vipLv: vip.add(RuntimeImg),
  })
}

/**
 * The emblem stands on the left. The name of the league and the stars share x 42, so the stars
 * stay centred under the name however many digits the count has.
 */
export function leagueCell(props: NodeProps = {}): LeagueCell {
  const ladderRankImg = sprite('emblem', { w: 84, h: 84, x: -48 })
  const rankNameSp = sprite('rankName', { w: 112, h: 35, x: 42, y: 17 })
  const rankStarIcon = sprite('star', { picture: 'popup/ladder/start', w: 26, h: 26 }).node
  const rankStarLabel = label('count', { size: 20, bold: true, color: color.gold, outline: 2 })
  const stars = layout('stars', { gapX: 3, x: 42, y: -19 }, rankStarIcon, rankStarLabel)
  return node('league', props, ladderRankImg, rankNameSp, stars).add(LeagueCell, {
    ladderRankImg,
    rankNameSp,
    rankStarIcon,
    rankStarLabel,
  })
}
