// Those who belong to a guild, those who want to, and which role they have.

import { GameStyles } from '#common/GameStyles'
import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, node, sprite } from '#engine'
import { fact, hallPanel } from '#features/guild/hall.pieces'
import { fullScreen, listView } from '#ui/look/frames'
import { color, commonButton, gold, rule } from '#ui/look/look'
import { page } from '../../page'
import { guildTabs, onGround, head as playerHead, wordTabs } from '../../parts'

/**
 * The number is part of the icon's name and of the role_type words, and a key of grounds. Lower
 * numbers stand out more: 1 has a ground of its own, and 1 and 2 have gold titles. The dialog in
 * guild_applications uses the same type.
 */
export type Role = 1 | 2 | 3
/**
 * Two fields speak by their absence: without female the name takes the first gender colour, and
 * without away the member counts as present.
 */
interface Member {
  name: string
  female?: true
  head: number
  border: number
  role: Role
  active: number
  week: number
  total: number
  /** How long ago; nothing for who is there. */
  away?: string
}
/**
 * Nothing sorts these. They are written in order of role and, within it, of falling activity,
 * which agrees with the role sorter that headline() marks as chosen. The members page picks its
 * chosen row by index, so a new entry near the top changes who is selected.
 */
const members: Member[] = [
  { name: '云中君', head: 900062, border: 100081, role: 1, active: 940, week: 620, total: 48_260 },
  { name: '晨露', female: true, head: 900018, border: 100079, role: 2, active: 860, week: 580, total: 39_140 },
  { name: '大闹天宫', head: 900052, border: 100080, role: 2, active: 715, week: 430, total: 35_780, away: '25分钟' },
  { name: '月下听潮', female: true, head: 900003, border: 100082, role: 3, active: 680, week: 410, total: 27_350 },
  { name: '北境白狼', head: 900026, border: 100079, role: 3, active: 555, week: 360, total: 25_900 },
  { name: '观星者', head: 900061, border: 100078, role: 3, active: 520, week: 350, total: 18_420 },
  { name: '醉卧桃林', head: 900019, border: 100082, role: 3, active: 310, week: 180, total: 12_060, away: '5小时' },
  { name: '三太子', head: 900057, border: 100078, role: 3, active: 120, week: 60, total: 9_870, away: '2天' },
]

/** The middle of the lists. */
export const listX = 232
/**
 * The selection frame and the width of the list are derived from this size.
 */
const row = { w: 1072, h: 84 }
/**
 * Measured from the middle of a row. Rows and headline both read these and both stand around
 * listX, which is what keeps the titles above their figures; a column is moved here, not in one of
 * them.
 */
const columns = { role: -490, head: -408, name: -352, active: -72, week: 98, total: 262, status: 438 }
/**
 * The Record type makes the compiler ask for a ground as soon as another role is added.
 */
const grounds: Record<Role, string> = { 1: 'quests/row_ready', 2: 'quests/row', 3: 'quests/row' }

/** What can be done about a member covers the figures of the chosen row. */
function menu(): Kid {
  // Each text is the button's name as well. Five buttons of 118 with four gaps of 12 take 638 of
  // the 684 in width; a sixth would need 768 and overflow. Centred on 188, the menu spans -154 to
  // 530, from right of the name's start to just inside the row's edge at 536.
  const entries = ['查看信息', '添加好友', '私聊', '职位任命', '踢出成员']
  return sprite(
    'menu',
    { picture: 'kit/tip', w: 684, h: 76, x: 188 },
    layout(
      'entries',
      { gapX: 12 },
      ...entries.map(text => commonButton(text, { text, kind: 'second', w: 118, h: 54, size: 21 })),
    ),
  )
}

/**
 * The member is compared by the caller; the row only learns whether it is chosen, and then adds
 * the menu and the frame.
 */
function memberRow(
  { name, female, head: face, border, role, active, week, total, away }: Member,
  chosen: boolean,
): Node {
  // The tint and the height have defaults for the plain figures. The activity score overrides
  // both, because it is raised by 12 to leave room for its bar.
  const number = (id: string, count: number, x: number, tint = color.text, y = 0) =>
    label(id, { text: String(count), size: 22, bold: true, color: tint, x, y })
  // The bar is 120 wide and its fill at most 116, which leaves 2 at each end. An activity of 1000
  // fills it, so 940 gives 116 * 940 / 1000 = 109.04; higher scores would run past the end. The
  // fill is anchored on its left at columns.active - 58, so it grows to the right only.
  const made = sprite(
    'guildMemberItem',
    { picture: grounds[role], ...row },
    sprite('postitlesp', { picture: `guild/icon_leader/icon_${role}`, x: columns.role }),
    playerHead(face, border, { x: columns.head, scale: 0.54 }),
    label('nickname', {
      text: name,
      size: 23,
      bold: true,
      color: female ? GameStyles.color_gender_2 : GameStyles.color_gender_1,
      outline: 2,
      anchorX: 0,
      x: columns.name,
      y: 14,
    }),
    label('postitle', {
      text: words_ch[`role_type${role}`],
      size: 17,
      color: role < 3 ? color.gold : 0xa9b7dd,
      anchorX: 0,
      x: columns.name,
      y: -17,
    }),
    number('activeScore', active, columns.active, color.gold, 12),
    sprite('bar', { picture: 'kit/bar', w: 120, h: 10, x: columns.active, y: -16 }),
    sprite('fill', {
      picture: 'kit/bar_gold',
      w: (116 * active) / 1000,
      h: 6,
      anchorX: 0,
      x: columns.active - 58,
      y: -16,
    }),
    number('weekScore', week, columns.week),
    number('totalScore', total, columns.total),
    label('onlineStatus', {
      text: away ? away + words_ch.GuildMemberItemComp : words_ch.user_statu_1,
      size: 19,
      bold: !away,
      color: away ? 0xa9b7dd : GameStyles.color_green,
      x: columns.status,
    }),
    chosen && menu(),
    chosen && sprite('selectedNode', { picture: 'shop/selected', w: row.w + 30, h: row.h + 30 }),
  ).node
  made.add(Button, { zoom: 1 })
  return made
}

function headline(): Kid {
  const title = (text: string, x: number) => label('title', { text, size: 18, bold: true, color: 0xa9b7dd, x })
  // A sorter differs from a plain title by its arrow and its button. The one in use is gold with a
  // coloured arrow, the other pale with a grey one.
  const sorter = (name: string, text: string, x: number, chosen: boolean) => {
    const made = layout(
      name,
      { gapX: 6, x },
      label('title', { text, size: 18, bold: true, color: chosen ? color.gold : 0xa9b7dd }),
      sprite('direction', { picture: 'kit/arrow_down', w: 18, h: 13, grey: !chosen }),
    )
    // layout() returns a component, so the button goes on its node; memberRow() has already
    // unwrapped its sprite and adds the button directly.
    made.node.add(Button)
    return made
  }
  // The list's upper edge is at -96 + 334 = 238, so the headline at 262 sits 24 above it.
  return node(
    'headline',
    { x: listX, y: 262 },
    sorter('sortRoleType', '职位', columns.role + 14, true),
    title('本周活跃', columns.active),
    title('本周战功', columns.week),
    title('累计战功', columns.total),
    sorter('sortState', '状态', columns.status, false),
  )
}

/**
 * The argument is an index into the three texts. The dot has a fixed place and does not follow the
 * chosen list.
 */
function lists(chosen: number): Kid {
  const texts = [words_ch.member_tab_1, words_ch.member_tab_2, words_ch.member_tab_3]
  return node(
    'lists',
    { x: listX, y: 318 },
    wordTabs(texts, chosen, { picture: 'kit/tab_selected', w: 352, h: 52, size: 21 }),
    sprite('dot', { picture: 'kit/dot', x: 171, y: 21 }),
  )
}

/** The own guild, and what a member can do about it. */
function own(): Kid {
  // The name, arms, level and member count are written out here and equal the first guild in
  // guild_list. Changing one of them there leaves this panel as it is.
  return hallPanel(
    'own',
    { name: '九霄云阙', flag: 2, emblem: 1 },
    { x: -556, y: -42 },
    layout(
      'facts',
      { gapX: 28, y: -108 },
      label('level', { text: '7级', font: 'serif', size: 28, bold: true, gradient: gold, outline: 2 }),
      fact('members', 'three-friends', '46/70', 21),
      fact('online', 'campfire', `${words_ch.user_statu_1} 14`, 21, color.good),
    ),
    rule('rule', { w: 360, y: -142 }),
    commonButton('btnSendJoin', { text: '发布招募', w: 380, h: 80, size: 30, y: -216 }),
    commonButton('btnExitGruop', { text: '退出公会', kind: 'second', w: 380, h: 62, y: -312 }),
  )
}

/**
 * The common frame of the member list and of the applications in guild_applications. The list
 * number marks one of the three lists, while the 2 for guildTabs() belongs to the tabs of the
 * whole guild screen. The caller's kids come after the veil and the own guild.
 */
export function memberPage(list: number, ...kids: Kid[]): Node {
  const { root } = fullScreen(
    'MyGuildWin',
    '公会',
    sprite('veil', { picture: 'kit/scrim', w: 2100, h: 900 }),
    own(),
    lists(list),
    ...kids,
    guildTabs(2),
  )
  return onGround('guild/wall', root)
}

/**
 * Without an argument no row matches, which is how the role dialog gets a list without a
 * selection. The match is by identity, so it takes an entry of members itself; a copy with equal
 * fields would select nothing.
 */
export function memberList(chosen?: Member): Node {
  // Eight rows of 84 with seven gaps of 8 need 728, more than the 668 in view, so resizeContent()
  // has to run after the last row to take in the whole length.
  const list = listView('memberNode', { w: row.w, h: 668, x: listX, y: -96 }, { spacingy: 8 })
  for (const member of members) list.addItem(memberRow(member, member === chosen))
  list.resizeContent()
  return memberPage(0, headline(), list)
}

/**
 * Index 3 is the fourth member, whose figures lie under the menu on this page.
 */
export default [page('guild_members', () => memberList(members[3]))]
