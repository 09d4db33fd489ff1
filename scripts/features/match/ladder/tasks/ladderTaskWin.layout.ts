/*
 * Builds the reward window, with the player's rank and the season's dates at the left and the tabs
 * above them. The node for the pages is still empty here; LadderTaskWin gets it together with the
 * tab group and the parts of the rank.
 */
import { GameCore } from '#core/GameCore'
import { label, node, sprite } from '#engine'
import { rankView } from '#features/match/ladder/rank.pieces'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { framed, fullScreen, hang, hold, page, tabStrip } from '#ui/look/frames'
import { LadderTaskWin } from './LadderTaskWin'

/**
 * Middle of the rank column. The tab strip is 312 wide and placed half of that further left, at
 * -776, so both follow when this number moves.
 */
const left = -620

export default () => {
  const ranklv = sprite('ranklv')
  const plate = sprite('title', { picture: 'kit/title', w: 180, h: 56, y: -82, scale: 0.88 }, ranklv)
  const rank = rankView('rank', 0.62, plate.node)
  const seasonDuration = label('season', { size: 16, w: 350, align: 'center', y: -226 })
  const standing = node(
    'standing',
    { x: left, y: -30 },
    sprite('sun', { picture: 'ladder/sun', scale: 0.62 }),
    rank.root,
    sprite('strip', { picture: 'kit/toast', w: 380, h: GameCore.isNative ? 66 : 34, y: -226 }),
    seasonDuration,
  )
  const tabs = tabStrip('tabs', { w: 312, h: 60, x: left - 156, y: 350 }) as TabGroup
  const content = node('pages', { w: 1264, h: page.height, x: 168, y: -30 })
  const frame = fullScreen(
    'ladderTaskWin',
    '天梯奖励',
    hold('left', standing),
    hold('both', content, { top: 85, bottom: 25 }),
    hold('left', tabs),
  )
  return framed(hang(frame), LadderTaskWin, {
    tabGroup: tabs,
    content,
    rankNode: rank.root,
    rankIcon: rank.emblem,
    ladderStars: rank.ladderStars,
    topStar: rank.topStar,
    ranklv,
    seasonDuration,
  })
}
