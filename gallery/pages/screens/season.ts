// The seasons of a player's ladder, side by side; a touched one slides to the left and tells more.

import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, type Node, node, sprite } from '#engine'
import { selectBuildItem } from '#features/collection/deck/selectBuildItem.layout'
import { fullScreen, listView, section } from '#ui/look/frames'
import { color, gold, panel, roundButton, tileName } from '#ui/look/look'
import { page } from '../../page'
import { filter, onGround, profileTabs } from '../../parts'

/**
 * `id` and `league` go into picture names, for the card and for the wings and shield. `rank` is
 * plain text and is not derived from the league.
 */
interface Season {
  id: number
  name: string
  dates: string
  league: number
  rank: string
  games: number
  wins: number
  best: number
}
const seasons: Season[] = [
  { id: 1, name: '序章', dates: '2000/01/01-2024/12/31', league: 2, rank: '初级3', games: 84, wins: 41, best: 1290 },
  {
    id: 2,
    name: '雷霆之年',
    dates: '2025/01/01-2025/12/31',
    league: 4,
    rank: '高级2',
    games: 342,
    wins: 188,
    best: 2840,
  },
  {
    id: 3,
    name: '冬狼之年',
    dates: '2026/01/01-2026/12/31',
    league: 6,
    rank: '巅峰',
    games: 286,
    wins: 172,
    best: 8460,
  },
]
/**
 * The records of the third season, whose card stands beside them in details(). They add up to it:
 * 118 + 96 + 41 + 31 are its 286 games and 81 + 58 + 22 + 11 its 172 wins, so a change here calls
 * for one there.
 */
const heroes: [hero_id: number, build_cards: number[], total_count: number, win_count: number][] = [
  [52, [1114, 1130, 1123, 1018, 1012, 1033, 1053, 1030], 118, 81],
  [4, [1132, 1013, 1022, 1024, 1044, 1030, 1025, 1007], 96, 58],
  [13, [1005, 1133, 1051, 1024, 1027, 1017, 1046, 1032], 41, 22],
  [24, [1134, 1015, 1020, 1036, 1048, 1040, 1047, 1054], 31, 11],
]

/**
 * The captions may end in a full-width colon, meant for use before a value. Here the caption
 * stands below the number, so the colon is cut; replace() with a string removes the first one it
 * finds.
 */
function number(name: string, caption: string, value: string, x: number): Kid {
  return node(
    name,
    { x, y: -268 },
    label('value', { text: value, font: 'serif', bold: true, size: 34, color: color.ice, outline: 2 }),
    label('caption', { text: caption.replace('：', ''), size: 17, color: 0xa2afc8, y: -34 }),
  )
}

/**
 * `x` moves the whole card and defaults to the middle, so the list and the detail page can share
 * this builder.
 */
function seasonCard({ id, name, dates, league, rank, games, wins, best }: Season, x = 0): Node {
  const title = tileName('seasonName', { w: 400, size: 42, y: 306 })
  title.text = name
  // The win rate is worked out here and not stored: 172 wins in 286 games give 60.1%. A season
  // without games would divide 0 by 0 and print NaN%.
  const made = sprite(
    'userLadderItemView',
    { picture: `season/card_${id}`, x, y: -23 },
    title,
    label('dates', { text: dates, size: 16, color: color.text, outline: 2, y: 270 }),
    sprite('wings', { picture: `ladder/wings_${league}`, w: 462, h: 299, y: -10 }),
    sprite('shield', { picture: `ladder/shield_${league}`, w: 286, h: 286, y: -44 }),
    sprite(
      'rank',
      { picture: 'kit/title', w: 220, h: 56, y: -188 },
      label('text', { text: rank, font: 'serif', bold: true, size: 28, gradient: gold, outline: 2 }),
    ),
    number('games', words_ch.userinfo_game_count, String(games), -134),
    number('rate', words_ch.winrate, `${((wins / games) * 100).toFixed(1)}%`, 0),
    number('best', words_ch.UserLadderItemComp, String(best), 134),
  ).node
  // The Button sits on the card's outer node, so the whole card takes the touch.
  made.add(Button, { zoom: 1.02 })
  return made
}

/**
 * Within this module the name hides the browser's global `window`. The kids come first and the
 * filter and tabs after them, so these stay on top; `season` picks the ground picture.
 */
function window(season: number, ...kids: Kid[]): Node {
  const { root } = fullScreen(
    'UserInfoWin',
    '个人信息',
    ...kids,
    filter(words_ch.ladderType_1, { w: 180, x: -456, y: 407 }),
    profileTabs(3),
  )
  return onGround(`season/ground_${season}`, root)
}

/**
 * `i - 1` centres exactly three cards, at -496, 0 and 496. Another season would need a new offset
 * and step, or the row would lean to the right.
 */
const list = () => window(3, ...seasons.map((season, i) => seasonCard(season, (i - 1) * 496)))

/** A number in its flame or wreath, with its name beside it. */
function feat(name: string, text: string, count: number, picture: string, x: number): Kid {
  // Numbers above 99 shrink from 46 to 38 to stay inside the sign: 172 is set at 38, while 4 and
  // 11 keep 46. The laurels are square, any other sign is 150 high.
  return node(
    name,
    { x, y: 272 },
    sprite('sign', { picture, w: 132, h: picture === 'kit/laurels' ? 132 : 150, x: -64 }),
    label('count', {
      text: String(count),
      font: 'serif',
      bold: true,
      size: count > 99 ? 38 : 46,
      gradient: gold,
      outline: 3,
      x: -64,
      y: -14,
    }),
    label('text', { text: text.replace('：', ''), size: 20, bold: true, color: color.text, anchorX: 0, x: 0, y: -6 }),
  )
}

/** The other seasons wait behind the card; a touch on them leads back. */
function back(): Kid {
  // Distance is made of scale and tint: season 1 is smaller, darker and further left. It comes
  // first, so season 2 overlaps it, and the open card, added after back(), covers both.
  const behind = (id: number, x: number, scale: number, tint: number) =>
    sprite('season', { picture: `season/card_${id}`, color: tint, x, y: -23, scale })
  return node(
    'back',
    {},
    behind(1, -566, 0.84, 0x5a6490),
    behind(2, -476, 0.92, 0x8890b8),
    roundButton('button', 'return-arrow', { w: 72, x: -690, y: -23 }),
  )
}

function details(): Node {
  // As wide as the factor below assumes: 836 appears for the list, the scale and the wrapper, and
  // must stay the same in all three.
  const heroList = listView('heroes', { w: 836, h: 484, x: -4, y: -96 }, { spacingy: 8 })
  for (const [hero_id, build_cards, total_count, win_count] of heroes) {
    const row = selectBuildItem()
    // A plain object with the record's field names stands in for the record; the cast passes it
    // off as the type heroRecord expects.
    row.heroRecord = { hero_id, build_cards, total_count, win_count } as typeof row.heroRecord
    // Fits the row to the list whatever its own width: a row 1045 wide would get 0.8.
    const scale = 836 / row.node.width
    row.node.scale = scale
    // Scaling does not change a node's own width and height, so the row goes into a wrapper that
    // has the scaled size. Without it the list would space the rows by their unscaled height.
    heroList.addItem(node('row', { w: 836, h: row.node.height * scale }, row.node))
  }
  // Has to follow the loop, so that the content's size takes in all the rows.
  heroList.resizeContent()
  // Season 3 is meant in both places: as the number for the ground and as index 2 in `seasons`.
  // The 172 wins in the panel repeat that season's figure and must follow it. The panel covers
  // -112 to 776, to the right of the card.
  return window(
    3,
    back(),
    seasonCard(seasons[2]!, -372),
    panel(
      'battleInfo',
      { w: 888, h: 712, x: 332, y: -23 },
      feat('streak', '连胜场次：', 4, 'ladder/streak', -276),
      feat('wins', '胜场：', 172, 'kit/laurels', 16),
      feat('maxStreak', '最大连胜：', 11, 'ladder/streak', 280),
      section('favourites', '常用神灵', { x: -418, y: 172, w: 900 }),
      heroList,
    ),
  )
}

export default [page('season', list), page('season_detail', details)]
