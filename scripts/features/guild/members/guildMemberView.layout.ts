/*
 * Builds the window in which a player sees the own guild: facts and notice at the left, the lists
 * of members and of recommended players at the right, tabs above them. The helpers build the parts
 * and hand back the nodes and arrows that need wiring. The default export places them under one
 * root, gives them to GuildMemberView as its fields, and then connects the clicks to that view.
 * Both lists share one middle, so the headline and the tabs are placed from the same numbers.
 */
import { words_ch } from '#common/texts/words_ch'
import { Button, label, layout, node, sprite } from '#engine'
import { fact, hallPanel, listTabs } from '#features/guild/hall.pieces'
import { GuildMyInfoComp } from '#features/guild/home/GuildMyInfoComp'
import { TableMenuViewMobie } from '#features/room/menu/TableMenuViewMobie'
import tableMenu from '#features/room/menu/tableMeunViewMobie.layout'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { coverLater, hangPage, hold, listView, reachDown } from '#ui/look/frames'
import { tall } from '#ui/look/higher'
import { color, commonButton, gilded, rule } from '#ui/look/look'
import { GuildMemberView } from './GuildMemberView'
import { GuildSortType } from './MemberOrder'
import { columns, memberRow } from './members.pieces'

/** The middle of the lists. */
const listX = 232
const quiet = 0xa9b7dd

/** The own guild, and what a member can do about it. */
function ownGuild() {
  // The facts in this row come from three sources: a plain label for the level, and two pieces
  // from fact, of which the row goes into the layout and the text goes to the component.
  const levelLabel = label('level', { ...gilded, size: 28, outline: 2 })
  const members = fact('members', 'three-friends', 21)
  const online = fact('online', 'campfire', 21, color.good)
  const there = label('there', { text: words_ch.user_statu_1, size: 21, bold: true, color: color.good, outline: 2 })
  // Index 1 puts the word right behind the first child of the row instead of at its end.
  online.row.addChild(there.node, 1)
  const size = { w: 186, h: 66, size: 25 }
  const btnExitGruop = commonButton('btnExitGruop', { text: '退出公会', kind: 'second', ...size })
  const btnSendJoin = commonButton('btnSendJoin', { text: '发布招募', ...size })
  const buttons = layout('buttons', { gapX: 12, y: -326 }, btnExitGruop, btnSendJoin)
  // With anchorY 1 the notice hangs from its upper edge, 12 below the rule at -142, so a longer
  // text grows downwards and leaves the rule alone.
  const look = { size: 20, lineHeight: 32, maxWidth: 360, color: color.text, anchorY: 1, y: -154 }
  const noticeLabel = label('noticeLabel', look)
  const { hall, arms, nameLabel } = hallPanel(
    'own',
    { x: -556, y: -42 },
    layout('facts', { gapX: 28, y: -108 }, levelLabel, members.row, online.row),
    rule('rule', { w: 360, y: -142 }),
    noticeLabel,
    buttons,
  )
  tall(hall, [], [buttons])
  // GuildMyInfoComp gets the labels themselves under its own field names; a renamed key here has
  // to be renamed there as well.
  const parts = { ...arms, nameLabel, levelLabel, noticeLabel, memberLabel: members.text, onlineLabel: online.text }
  return { own: hall.add(GuildMyInfoComp, parts), btnSendJoin, btnExitGruop }
}

/**
 * The titles take their x from columns, and the row has the same middle as the lists, so a column
 * moved there moves its title too.
 */
function headline() {
  const title = (text: string, x: number) => label('title', { text, size: 18, bold: true, color: quiet, x })
  // The button sits on the layout around title and arrow, so a click on either one sorts. The
  // arrow is returned apart from the button because the view gets the arrows by sort type.
  const sorter = (name: string, text: string, x: number) => {
    const arrow = sprite('direction', { picture: 'kit/arrow_down', w: 18, h: 13 })
    const made = layout(name, { gapX: 6, x }, label('title', { text, size: 18, bold: true, color: color.gold }), arrow)
    made.node.add(Button)
    return { button: made.node, arrow }
  }
  const role = sorter('sortRoleType', '职位', columns.role + 14)
  const state = sorter('sortState', '状态', columns.status)
  const row = node(
    'headline',
    { x: listX, y: 262 },
    role.button,
    title('本周活跃', columns.active),
    title('本周战功', columns.week),
    title('累计战功', columns.total),
    state.button,
  )
  return { row, role, state }
}

/** Covers the figures of the row that it belongs to. */
function memberMenu(): TableMenuViewMobie {
  // The menu starts inactive and stands at 232 + 190 = 422, over the right half of the list.
  const menu = Object.assign(tableMenu(122, 128), { x: listX + 190, active: false })
  // Index 0 draws the ground behind the entries that the menu already has; added at the end it
  // would cover them.
  menu.addChild(sprite('ground', { picture: 'kit/tip', w: 684, h: 76 }).node, 0)
  return menu.need(TableMenuViewMobie)
}

export default () => {
  const { own, btnSendJoin, btnExitGruop } = ownGuild()
  const { row, role, state } = headline()
  // The list begins at 232 - 536 = -304, and 168 further the tabs get their x of -136.
  const tabGroup = listTabs('lists', { w: 352, x: listX - memberRow.w / 2 + 168, y: 344 })
  const memberNode = listView('memberNode', { w: memberRow.w, h: 668, x: listX, y: -96 }, { spacingy: 8 })
  // Both lists end at the same height: -96 - 334 and -74 - 356 are both -430. This one starts 44
  // higher, in the space that the headline takes above the members.
  const recommendNode = listView('recommendNode', { w: memberRow.w, h: 712, x: listX, y: -74 })
  // 526 by 136 is the size that guildPlayerItem.layout gives its ground, so the two have to change
  // together. Two such items take 1052 of the 1072 in width.
  recommendNode.initListCtrl(526, 136, 6, 10)
  const empty = Object.assign(noFlag(words_ch.userinfo_noplay), { x: listX })
  const btnRefresh = commonButton('btnRefresh', { text: '换一批', kind: 'second', w: 200, h: 60, x: listX, y: -396 })
  const menu = memberMenu()
  // Children are drawn in this order: the veil lies behind everything, and the menu comes last so
  // that it covers the rows.
  const root = node(
    'guildMemberView',
    {},
    sprite('veil', { picture: 'kit/scrim', w: 3200, h: 1800 }),
    hold('left', own),
    row,
    reachDown(memberNode),
    reachDown(recommendNode),
    empty,
    btnRefresh,
    tabGroup,
    menu,
  )
  // The two sort buttons are not handed over; the view knows them by their arrows, keyed by
  // GuildSortType.
  const view = root.add(GuildMemberView, {
    own,
    tabGroup,
    headline: row,
    arrows: { [GuildSortType.RoleType]: role.arrow, [GuildSortType.State]: state.arrow },
    memberNode,
    recommendNode,
    noFlag: empty,
    btnRefresh,
    btnSendJoin,
    btnExitGruop,
    menu,
  })
  // The clicks can be wired only now, as they need the view both for its methods and as their
  // this.
  role.button.on('click', view.onClickSortRoleType, view)
  state.button.on('click', view.onClickSortState, view)
  btnRefresh.node.on('click', view.onClickRefresh, view)
  btnSendJoin.node.on('click', view.onClickSendJoin, view)
  btnExitGruop.node.on('click', view.onClickExitGuild, view)
  coverLater(hangPage(root))
  return root
}
