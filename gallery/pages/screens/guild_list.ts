// Who looks for a guild: a wall of banners, and the hall of the chosen one.

import { GameStyles } from '#common/GameStyles'
import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, node, sprite } from '#engine'
import { type Arms, fact, guildBanner, hallPanel, nameRibbon } from '#features/guild/hall.pieces'
import { fullScreen, listView } from '#ui/look/frames'
import { inputField } from '#ui/look/inputField'
import { color, commonButton, roundButton, rule } from '#ui/look/look'
import { page } from '../../page'
import { guildTabs, onGround } from '../../parts'

/**
 * The flag and emblem come from Arms, so a whole guild can be passed where only arms are wanted,
 * as guildBanner() and hallPanel() are called below. The policy serves twice: as the ending of a
 * guildJoinSet_ word and as an index into policyTints.
 */
interface Guild extends Arms {
  name: string
  level: number
  members: [count: number, most: number]
  active: number
  policy: 0 | 1 | 2
}
/**
 * The order matters. The first entry shown is the chosen one, and the invitations are cut out by
 * position, so moving an entry can change both pages.
 */
const guilds: Guild[] = [
  { name: '九霄云阙', level: 7, members: [46, 70], active: 8260, policy: 1, flag: 2, emblem: 1 },
  { name: '冬狼之年', level: 8, members: [78, 80], active: 9140, policy: 1, flag: 3, emblem: 5 },
  { name: '奥林匹斯', level: 6, members: [52, 60], active: 6075, policy: 0, flag: 1, emblem: 3 },
  { name: '尼罗河畔', level: 5, members: [31, 50], active: 4380, policy: 0, flag: 4, emblem: 4 },
  { name: '月海', level: 5, members: [44, 50], active: 3920, policy: 0, flag: 5, emblem: 2 },
  { name: '雷霆万钧', level: 4, members: [27, 40], active: 2810, policy: 1, flag: 4, emblem: 3 },
  { name: '蓬莱仙客', level: 4, members: [40, 40], active: 2650, policy: 2, flag: 1, emblem: 4 },
  { name: '渡鸦议会', level: 3, members: [18, 30], active: 1490, policy: 0, flag: 2, emblem: 5 },
]
/**
 * Indexed by policy: 0 is good, 1 is gold, 2 is the pale blue. The legend reads the same array by
 * position, so a reordering here recolours tiles and legend together.
 */
const policyTints = [color.good, color.gold, 0xa9b7dd]

/**
 * Four tiles fill the list's width of 1080 and two rows its height of 720, so the eight guilds fit
 * exactly.
 */
const tile = { w: 270, h: 360 }

/** Below an invitation; its tile is higher by them. */
const answers = { w: 114, h: 48 }

/**
 * The two answers stand at x -62 and 62. At 114 wide they leave a gap of 10 between them.
 */
function answer(name: string, text: string, x: number): Kid {
  return commonButton(name, { text, kind: 'second', ...answers, x, y: -206 })
}

/**
 * One tile serves both tabs. A guild that can be searched for shows its joining policy under the
 * numbers; an invitation leaves that out, moves the numbers to the middle of the plate and adds
 * the two answers.
 */
function guildItem(guild: Guild, selected: boolean, invited = false): Node {
  const { name, level, members, active, policy } = guild
  // The extra height for the answers: 48 + 8 = 56 for an invitation, 0 otherwise.
  const more = invited ? answers.h + 8 : 0
  // Everything hangs in one node that is raised by half the extra height, so the banner keeps its
  // distance from the tile's upper edge. For an invitation 416 high that is 208 - 28 = 180, the
  // same as half of a plain tile of 360. The answers then end at -202, just inside the lower edge
  // at -208.
  const hung = node(
    'hung',
    { y: more / 2 },
    sprite('beam', { picture: 'guild/beam', y: 153 }),
    selected && sprite('selectedNode', { picture: 'guild/glow', scale: 0.64, y: 24 }),
    guildBanner(guild, { scale: 0.64, y: 24 }),
    nameRibbon(name, { scale: 0.58, y: -90 }),
    sprite('plate', { picture: selected ? 'kit/chip_ready' : 'kit/tip', w: 240, h: 62, y: -142 }),
    layout(
      'numbers',
      { gapX: 12, y: invited ? -142 : -130 },
      label('levelLabel', { text: `${level}级`, size: 17, bold: true, color: color.gold, outline: 2 }),
      fact('memberLabel', 'three-friends', members.join('/'), 16),
      fact('activeLabel', 'flame', String(active), 16),
    ),
    !invited &&
      label('joinTypeLabel', {
        text: words_ch[`guildJoinSet_${policy}`],
        size: 16,
        bold: true,
        color: policyTints[policy]!,
        outline: 2,
        y: -156,
      }),
    invited && node('operateNode', {}, answer('join', '加入', -62), answer('reject', '拒绝', 62)),
  )
  const made = node('guildItem', { w: tile.w, h: tile.h + more }, hung)
  made.add(Button, { zoom: 1 })
  return made
}

/**
 * Field and button are placed within one node, so the pair moves as a whole. The field ends at 165
 * and the button begins at 174.
 */
function search(): Kid {
  const { field } = inputField('editBox', { w: 330, h: 50, hint: '输入公会名称', size: 20 })
  return node('search', { x: 550, y: 407 }, field, roundButton('searchBtn', 'magnifying-glass', { w: 52, x: 200 }))
}

/**
 * Only the arms, the name and the level follow the guild; the leader and the notice are the same
 * text for whichever guild is passed. The notice is anchored at its top, so it grows downwards
 * from -154. Three lines of 34 end at -256, above the button's edge at -282; a fourth would reach
 * into it.
 */
function chosen(guild: Guild): Kid {
  return hallPanel(
    'guildInfoComp',
    guild,
    { x: 556, y: -42 },
    layout(
      'who',
      { gapX: 22, y: -106 },
      label('levelLabel', { text: `${guild.level}级`, size: 22, bold: true, color: color.gold }),
      layout(
        'leader',
        { gapX: 8 },
        label('role', { text: words_ch.role_type1, size: 18, color: color.label }),
        label('leaderLabel', { text: '云中君', size: 22, bold: true, color: GameStyles.color_gender_1 }),
      ),
    ),
    rule('rule', { w: 360, y: -134 }),
    label('noticeLabel', {
      text: '每晚八点集结，缺人的喊一声。冬狼之年冲进前十，奖励人人有份！',
      size: 20,
      lineHeight: 34,
      maxWidth: 360,
      color: color.text,
      anchorY: 1,
      y: -154,
    }),
    commonButton('btnJoin', { text: '申请加入', w: 380, h: 80, size: 30, y: -322 }),
  )
}

/** What the colours under the banners mean, or what can be done. */
function legend(tab: 0 | 1): Kid {
  const { guild_list_title_1, guild_list_title_2, guildJoinSet_0, guildJoinSet_1, guildJoinSet_2 } = words_ch
  // Each word takes the tint at its own index. On the first tab that is the colour of the policy
  // it names; on the second, accepting borrows the first tint and refusing the second.
  const words = tab === 0 ? [guildJoinSet_0, guildJoinSet_1, guildJoinSet_2] : ['加入', '拒绝']
  const title = tab === 0 ? guild_list_title_1 : guild_list_title_2
  return layout(
    'legend',
    { gapX: 18, anchorX: 0, x: -764, y: -402 },
    label('listTitleLabel', { text: title, size: 18, bold: true, color: color.ice, outline: 2 }),
    ...words.map((text, i) => label('meaning', { text, size: 17, color: policyTints[i]!, outline: 2 })),
  )
}

function guildWin(tab: 0 | 1): Node {
  const invited = tab === 1
  // slice() leaves out the end index, so the invitations are the entries 1, 2 and 3. At least one
  // guild must remain, because shown[0] is passed to chosen() without a check.
  const shown = invited ? guilds.slice(1, 4) : guilds
  const list = listView('ctrl', { w: 1080, h: 720, x: -236, y: -1 })
  // Only the width is given: plain tiles are 360 high and invitations 416, so tile.h would not
  // hold for both.
  list.initListCtrl(tile.w, 0, 0, 0)
  // The chosen tile is found by identity with the same object that chosen() receives, which keeps
  // the list and the panel in agreement.
  for (const guild of shown) list.addItem(guildItem(guild, guild === shown[0], invited))
  list.resizeContent()
  // A kid may be false, which is how the search field and the refresh button drop out for
  // invitations.
  const { root } = fullScreen(
    'GuildWin',
    '公会',
    list,
    chosen(shown[0]!),
    guildTabs(tab, [words_ch.guild_tab_1, words_ch.guild_tab_2]),
    !invited && search(),
    legend(tab),
    !invited && roundButton('refreshNode', 'clockwise-rotation', { w: 58, x: -196, y: -402 }),
    commonButton('btnGuildAutoJoin', { text: '快速加入', kind: 'second', w: 220, h: 62, x: -42, y: -402 }),
    commonButton('btnGuildCreate', { text: '创建公会', kind: 'second', w: 220, h: 62, x: 194, y: -402 }),
  )
  return onGround('guild/wall', root)
}

/**
 * guildWin() needs its tab, so each page wraps the call in a function, and importing the module
 * builds no screen.
 */
export default [page('guild_list', () => guildWin(0)), page('guild_invitations', () => guildWin(1))]
