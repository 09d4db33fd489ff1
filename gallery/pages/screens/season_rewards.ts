// What the places of the ladder earn; the ranking itself stays in sight beside it.

import { ModeDataMgr } from '#common/ModeDataMgr'
import { words_ch } from '#common/words_ch'
import { label, layout, type Node, node, sprite } from '#engine'
import { listView } from '#ui/look/frames'
import { closeButton, color, panel, titlePlate } from '#ui/look/look'
import { page } from '../../page'
import { head, itemSlot, wordTabs } from '../../parts'
import { rankWin } from './ranking'

/**
 * At a width of 768 the panel spans -776 to -8, so it fills the left half of the 1600-wide page
 * and leaves the right half to the ranking.
 */
const panelX = -392
const rowW = 700
/** The group in which the player stands now. */
const ownGroup = 6
/** The gods of those who have the first places now. */
const champions = [13, 27, 24]

interface Group {
  index: number
  text: string
  rewards: { Id?: number; Count?: number }[]
}

/** The first three shine, each in its metal. */
function row({ index, text, rewards }: Group): Node {
  // The height falls from 124 to 98 to 72, and `size` carries it over to the champion's scale and
  // offsets. For place 1 it is 124 / 136, about 0.91, which puts the portrait at x 350 - 89 = 261.
  const first = index <= 3
  const h = index === 1 ? 124 : first ? 98 : 72
  const size = h / 136
  // Places after the third share background 4. The own head sits at x 286, almost where a champion
  // stands, so `ownGroup` has to stay above 3 to keep the two apart.
  return sprite(
    'rankRewardItem',
    { picture: `base/rank/bg_db_0${Math.min(index, 4)}`, w: rowW, h },
    first && sprite('light', { picture: 'fx/glow', color: 0xffd070, light: true, w: 260, h: h * 1.5, x: -250 }),
    first
      ? sprite('rankSp', { picture: `base/rank/rank_${index}`, w: h * 0.82, h: h * 0.82, x: -250 })
      : label('rankLabel', { text, font: 'serif', bold: true, size: 34, color: color.ice, outline: 2, x: -250 }),
    first &&
      sprite('champion', {
        picture: `profile/fighter/${champions[index - 1]}`,
        x: rowW / 2 - 98 * size,
        y: 78 * size + 6 - h / 2,
        scaleX: -size,
        scaleY: size,
      }),
    index === ownGroup && head(900061, 100078, { x: 286, scale: 0.5 }),
    layout(
      'rewards',
      { gapX: 12, anchorX: 0, x: -152 },
      ...rewards.map(({ Id, Count }) => itemSlot({ item_id: Id!, count: Count! }, h - (first ? 22 : 14))),
    ),
  ).node
}

function rankRewardWin(): Node {
  const list = listView('list', { w: rowW, h: 632, y: -29 }, { spacingy: 8 })
  // Horns and feathers reach over the first row.
  list.addItem(node('room', { w: rowW, h: 12 }), null, true)
  // A missing table gives an empty list with only the spacer in it.
  const rows = ModeDataMgr.getRankRewardById(1) ?? []
  // Neighbours with the same index become one row, made from the first of them: 1, 1, 2 gives two
  // rows. Equal indexes must therefore stand together in the table. At `i` 0 there is no previous
  // entry, so the first one is added.
  rows.forEach(({ ClientRewardIndex: index, RankDesc, Reward }, i) => {
    if (index !== rows[i - 1]?.ClientRewardIndex)
      list.addItem(row({ index: index!, text: RankDesc!, rewards: Reward! }), null, true)
  })
  list.resizeContent()
  return node(
    'page',
    { w: 1600, h: 900 },
    rankWin(),
    sprite('shade', { picture: 'rank/shade', w: 2000, h: 900 }),
    panel(
      'RankRewardWin',
      { w: 768, h: 788, x: panelX, y: -44 },
      titlePlate('排行奖励', { w: 380, y: 390 }).plate,
      wordTabs([words_ch.ladderType_1, words_ch.ladderType_2], 0, { gapX: 10, w: 222, h: 58, y: 320 }),
      list,
      label('note', { text: '赛季结束后，奖励通过邮件发放', size: 18, color: color.label, y: -366 }),
      closeButton({ x: 374, y: 384 }),
    ),
  )
}

export default [page('season_rewards', rankRewardWin)]
