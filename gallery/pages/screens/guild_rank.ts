// The ranking of guilds: the banner of the chosen one in a wreath, all of them beside it, the own one below.

import { GameStyles } from '#common/GameStyles'
import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { fact, guildBanner, nameRibbon } from '#features/guild/hall.pieces'
import { fullScreen, listView } from '#ui/look/frames'
import { color, panel } from '#ui/look/look'
import { page } from '../../page'
import { guildTabs, onGround } from '../../parts'

/**
 * Unlike the guilds in guild_list, these carry no arms, so champion() names the flag and emblem
 * itself.
 */
interface Guild {
  rank: number
  name: string
  level: number
  members: [count: number, most: number]
}
/**
 * The rank is read from the entry, not from its position, so both have to be kept in step when a
 * guild is inserted.
 */
const guilds: Guild[] = [
  { rank: 1, name: '冬狼之年', level: 10, members: [98, 100] },
  { rank: 2, name: '凌霄宝殿', level: 9, members: [90, 90] },
  { rank: 3, name: '奥林匹斯', level: 9, members: [83, 90] },
  { rank: 4, name: '尼罗河畔', level: 8, members: [78, 80] },
  { rank: 5, name: '世界树下', level: 8, members: [71, 80] },
  { rank: 6, name: '月海', level: 8, members: [66, 80] },
  { rank: 7, name: '雷霆万钧', level: 7, members: [70, 70] },
]
/**
 * Kept out of the list above, since its rank of 12 lies beyond the seven shown. rankRow()
 * recognises this very object, not its name.
 */
const own: Guild = { rank: 12, name: '九霄云阙', level: 7, members: [46, 70] }

const hallX = -292
/**
 * The middle of the panel. The headline, the list and the own row all stand 6 to the left of it,
 * so their columns agree.
 */
const listX = 462
const row = { w: 576, h: 88 }

/**
 * The first three ranks have pictures, and from 4 on the number is written. Both stand at x -236,
 * under the first title of the headline.
 */
function place(rank: number): Kid {
  if (rank <= 3) return sprite('topRankSp', { picture: `base/rank/rank_${rank}`, x: -236 })
  return label('rankLabel', {
    text: String(rank),
    font: 'serif',
    size: 34,
    bold: true,
    color: color.ice,
    outline: 2.5,
    x: -236,
  })
}

/**
 * The props carry a position for the own row, which stands alone; rows in the list are placed by
 * the list and pass none.
 */
function rankRow(guild: Guild, selected: boolean, props: NodeProps = {}): Node {
  const { rank, name, level, members } = guild
  // The own guild is tested first, so it would keep its own ground even among the first three.
  // Otherwise rank 2 gives base/rank/bg_db_02 and rank 4 the plain row. The fixed 0 in the name is
  // enough because only single digits get there.
  const ground = guild === own ? 'kit/row_selected' : rank <= 3 ? `base/rank/bg_db_0${rank}` : 'quests/row'
  // The member count is wrapped in a node of its own, which carries the x of 204 that puts it
  // under its title.
  const made = sprite(
    'guildRankItem',
    { picture: ground, ...row, ...props },
    selected && sprite('selectedNode', { picture: 'shop/selected', w: row.w + 32, h: row.h + 32 }),
    place(rank),
    label('nameLabel', { text: name, size: 25, bold: true, color: color.ice, outline: 2, anchorX: 0, x: -168 }),
    label('guildLevel', { text: `${level}级`, size: 22, bold: true, color: color.gold, outline: 2, x: 78 }),
    node('members', { x: 204 }, fact('guildMemberCount', 'three-friends', members.join('/'), 20)),
  ).node
  made.add(Button, { zoom: 1 })
  return made
}

/** The first guild is chosen when the list arrives. */
function champion(): Kid {
  const fire = (x: number) => sprite('fire', { picture: 'guild/fire', x, y: -130, scale: 1.2 })
  // Name, level and arms are written out here and not taken from the list, so they have to match
  // the entry with rank 1, now 冬狼之年 at level 10. The row marked in the list and this half of the
  // screen agree only through that.
  return node(
    'guildInfo',
    { x: hallX },
    sprite('wreath', { picture: 'guild/wreath', y: 52, scale: 0.84 }),
    fire(-348),
    fire(348),
    guildBanner({ flag: 3, emblem: 5 }, { y: 112, scale: 1.15 }),
    nameRibbon('冬狼之年', { y: -134, scale: 1.15 }),
    sprite(
      'facts',
      { picture: 'kit/chip', w: 420, h: 50, y: -210 },
      layout(
        'words',
        { gapX: 26 },
        label('levelLabel', { text: '10级', size: 22, bold: true, color: color.gold }),
        layout(
          'leader',
          { gapX: 8 },
          label('role', { text: words_ch.role_type1, size: 18, color: 0xa9b7dd }),
          label('leaderLabel', { text: '北境白狼', size: 22, bold: true, color: GameStyles.color_gender_1 }),
        ),
      ),
    ),
    panel(
      'notice',
      { w: 780, h: 124, y: -338 },
      label('noticeLabel', {
        text: '狼群从不落单。新人先来火边坐坐，每晚九点一起远征，周末争霸战见！',
        size: 22,
        lineHeight: 36,
        maxWidth: 560,
        color: color.text,
      }),
    ),
  )
}

function headline(): Kid {
  // The x values repeat those in rankRow(): -236 for the rank, 78 for the level and 204 for the
  // members. The guild title is centred at -146, while the names below begin at -168.
  const title = (text: string, x: number) => label('title', { text, size: 18, bold: true, color: 0xa9b7dd, x })
  return node(
    'headline',
    { x: listX - 6, y: 312 },
    title('排名', -236),
    title('公会', -146),
    title('等级', 78),
    title('成员', 204),
  )
}

function guildRankWin(): Node {
  // Seven rows of 88 with six gaps of 8 take 664, while 566 are in view, so the content is
  // measured after the last row is in.
  const list = listView('list', { w: row.w, h: 566, x: listX - 6, y: 6 }, { spacingy: 8 })
  // The selection follows the rank, not the position in the array.
  for (const guild of guilds) list.addItem(rankRow(guild, guild.rank === 1))
  list.resizeContent()
  // The panel comes before the headline and the list because it is their ground. The own row is a
  // kid of the screen and not of the list, so it stays in place below while the list moves.
  const { root } = fullScreen(
    'GuildRankWin',
    '排行',
    champion(),
    panel('rankNode', { w: 628, h: 776, x: listX, y: -42 }),
    headline(),
    list,
    rankRow(own, false, { x: listX - 6, y: -364 }),
    guildTabs(0, [words_ch.rank_tab_1, words_ch.rank_tab_2]),
    label('lbTimeDesc', { text: '每日凌晨更新', size: 18, color: 0xa9b7dd, anchorX: 1, x: 772, y: 407 }),
  )
  return onGround('guild/hall', root)
}

export default [page('guild_rank', guildRankWin)]
