// Who wants to join a guild, and which role somebody gets.

import { words_ch } from '#common/words_ch'
import { Button, label, type Node, type NodeProps, sprite } from '#engine'
import { listView, titledDialog } from '#ui/look/frames'
import { color, commonButton, gold } from '#ui/look/look'
import { page } from '../../page'
import { head as playerHead } from '../../parts'
import { listX, memberList, memberPage, type Role } from './guild_members'

/**
 * The league and rank numbers are parts of picture names, so each needs a picture of its own:
 * league 4 gives laddericon/ladder_4 and rank 12 gives popup/ladder/rank_12.
 */
const applicants = [
  { name: '长安旧雨', head: 900021, border: 100079, level: 41, league: 5, rank: 17 },
  { name: '瓦尔哈拉', head: 900013, border: 100080, level: 37, league: 4, rank: 13 },
  { name: '青丘', head: 900033, border: 100077, level: 24, league: 3, rank: 9 },
  { name: '赫尔墨斯的信使', head: 900009, border: 100081, level: 33, league: 4, rank: 12 },
  { name: '沉默的法老', head: 900024, border: 100082, level: 55, league: 6, rank: 20 },
]

/**
 * The parameter type is taken from the applicants array, so a field added there is available here
 * without a second declaration. Name and level share the left edge x -134 through anchorX 0, which
 * keeps them aligned however long the name is.
 */
function applicantTile({ name, head: face, border, level, league, rank }: (typeof applicants)[number]): Node {
  return sprite(
    'guildPlayerItem',
    { picture: 'quests/row', w: 526, h: 136 },
    playerHead(face, border, { x: -200, scale: 0.74 }),
    label('nickname', { text: name, size: 23, bold: true, color: color.ice, anchorX: 0, x: -134, y: 34 }),
    label('level', { text: `${level}级`, size: 18, color: color.gold, anchorX: 0, x: -134, y: 4 }),
    sprite('rankRuntime', { picture: `laddericon/ladder_${league}`, w: 58, h: 58, x: 128, y: 30 }),
    sprite('rankNameSp', { picture: `popup/ladder/rank_${rank}`, w: 90, h: 28, x: 204, y: 30 }),
    commonButton('btnReject', { text: '拒绝', kind: 'second', w: 120, h: 50, x: 22, y: -30 }),
    commonButton('btnApply', { text: words_ch.btl_joinApply, kind: 'second', w: 150, h: 50, x: 168, y: -30 }),
  ).node
}

/**
 * The list is set up with the tile's own size, 526 by 136, before the tiles go in, and
 * resizeContent() follows the last one. Two tiles take 1052 of the 1072 in width. A change to the
 * tile's size has to be made here as well.
 */
function applications(): Node {
  const list = listView('recommendNode', { w: 1072, h: 712, x: listX, y: -74 })
  list.initListCtrl(526, 136, 6, 10)
  for (const applicant of applicants) list.addItem(applicantTile(applicant))
  list.resizeContent()
  // The 1 is an index into the three list names of lists() in guild_members, so the second one is
  // marked.
  return memberPage(1, list)
}

/**
 * The current and the chosen role are independent: a tile can carry the frame, the label, both or
 * neither. The role number also picks the icon and the word, as in icon_2 and role_type2.
 */
function roleTile(role: Role, props: NodeProps, current: Role, chosen: Role): Node {
  // The caller's props are spread last, so they add the position and would also win over the
  // picture and size given here.
  const made = sprite(
    'guildRoleItem',
    { picture: role === chosen ? 'kit/row_ready' : 'kit/row', w: 210, h: 250, ...props },
    role === chosen && sprite('selectedNode', { picture: 'shop/selected', w: 246, h: 286 }),
    sprite('roleIcon', { picture: `guild/icon_leader/icon_${role}`, w: 116, h: 116, y: 34 }),
    label('nameLabel', {
      text: words_ch[`role_type${role}`],
      font: 'serif',
      size: 28,
      bold: true,
      gradient: gold,
      outline: 2,
      y: -62,
    }),
    role === current && label('currentLab', { text: '当前职位', size: 17, color: color.good, y: -98 }),
  ).node
  made.add(Button, { zoom: 1 })
  return made
}

/**
 * The dialog lies over the member list with nobody chosen, so no row shows its menu. "as const"
 * keeps 1, 2 and 3 as literals that fit Role. The tiles land at x -226, 0 and 226, which leaves 16
 * between tiles 210 wide; role 3 is the current one and role 2 the chosen one.
 */
function roleWin(): Node {
  const screen = memberList()
  const roles = ([1, 2, 3] as const).map((role, i) => roleTile(role, { x: (i - 1) * 226, y: 26 }, 3, 2))
  const confirm = commonButton('btnConfrim', { text: words_ch.confirm, w: 260, h: 70, y: -174 })
  screen.addChild(titledDialog('GuildRoleRightWin', { title: '职位任命', w: 780, h: 500 }, ...roles, confirm).root)
  return screen
}

export default [page('guild_applications', applications), page('guild_role', roleWin)]
