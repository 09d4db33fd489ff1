// The home of a guild: its banner before the sun, those who lead it beside it, the fire that signing in feeds.

import { words_ch } from '#common/texts/words_ch'
import { Button, button, label, layout, type Node, node, sprite } from '#engine'
import { fire, guildBanner, hallX, listTabs, nameRibbon } from '#features/guild/hall.pieces'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { coverLater, hangPage, hold, listView, section } from '#ui/look/frames'
import { across, sink, standing, tall } from '#ui/look/higher'
import { color, commonButton, gilded, letters, namedButton, panel, roundButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WhenHigher } from '#ui/screen/WhenHigher'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { GuildChief } from './GuildChief'
import { GuildHomeView } from './GuildHomeView'
import { GuildLogs } from './GuildLogs'
import { GuildMyInfoComp } from './GuildMyInfoComp'
import { GuildSignIn } from './GuildSignIn'

/** The middle of what is told beside it. */
const newsX = 496
const headsY = -214
/**
 * The heads take 8 * 80 + 7 * 8 = 696, reaching from -348 to 348, which leaves the counts at -424
 * and 424 clear.
 */
const headsInRow = 8
/** Higher windows have room for another. */
const headRows = 2
const headRowHeight = 104

/**
 * Builds a chief in two pieces: the figure with its brazier, and the plate with role and name.
 * They are returned apart because the root puts the figures before the clouds and the plates after
 * them. side mirrors both, -1 to the left and 1 to the right.
 */
function chief(role: string, side: -1 | 1): { figure: Node; view: GuildChief } {
  const god = sprite('god', { w: 372, h: 496 }).node
  const brazier = fire(side * 24, -92, 1.5).node
  // No hallX here, unlike at the plate: the root hands hallX to standing together with the
  // figures.
  const figure = node('place', { x: side * 304, y: 44 }, god, brazier)
  const nameLabel = label('name', { size: 20, bold: true })
  const plate = sprite(
    'chief',
    { picture: 'kit/chip', w: 256, h: 44, x: hallX + side * 318, y: -126 },
    layout('words', { gapX: 8 }, label('role', { text: role, size: 17, bold: true, color: color.gold }), nameLabel),
  ).node
  // The component sits on the plate but also switches the god and the brazier, which hang in the
  // other piece. The plate is hidden when nobody holds the office, the brazier when somebody does.
  return { figure, view: plate.add(GuildChief, { god: god.add(RuntimeImg), fire: brazier, plate, nameLabel }) }
}

/** Opens what the level allows. */
function levelLine() {
  const levelLabel = label('levelLabel', { ...gilded, size: 24, outline: 2 })
  // Anchored at its left end, so a growing width extends it to the right only. It starts at -72 in
  // a bar 150 wide; with the full width of 144 it ends at 72, leaving 3 at either end.
  const expBar = sprite('fill', { picture: 'kit/bar_gold', h: 10, anchorX: 0, x: -72 }).node
  const expLabel = label('expLabel', { size: 17 })
  const line = sprite(
    'level',
    { picture: 'kit/chip', w: 356, h: 44, x: hallX, y: -126 },
    layout('words', { gapX: 12 }, levelLabel, sprite('bar', { picture: 'kit/bar', w: 150, h: 16 }, expBar), expLabel),
  ).node
  // Makes the whole line clickable, not just its words; the click itself is bound once the view
  // exists.
  line.add(Button)
  return { line, levelLabel, expBar, expLabel }
}

/** Who is there just now. */
function members() {
  // Title and number stand around the line of the heads: at -214 the title lies at -200 and the
  // number at -226. The number starts without text and is written by GuildMyInfoComp.
  const count = (name: string, words: string, tint: number, x: number) => {
    const text = label('count', { size: 24, bold: true, color: tint, outline: 2, y: headsY - 12 })
    const title = label('words', { text: words, size: 16, color: color.text, outline: 2, y: headsY + 14 })
    return { text, part: node(name, { x }, title, text) }
  }
  const all = count('members', '成员', color.ice, -424)
  const online = count('online', '在线', color.good, 424)
  const slot = () => node('slot', { w: 80, h: 86 }, Object.assign(userHead(), { scale: 0.56 }))
  // Makes 2 rows of 8 slots, the first at -214 and the second at -318. The sign-in panel, centred
  // at -363 and 126 high, reaches up to -300, so the second row has no room at the usual height.
  const rows = Array.from({ length: headRows }, (_, i) =>
    layout('heads', { gapX: 8, y: headsY - i * headRowHeight }, ...Array.from({ length: headsInRow }, slot)),
  )
  // The first row stands unconditionally; the second gets 2 * 1 * 104 = 208 as its condition.
  for (const [i, row] of rows.entries()) if (i > 0) row.node.add(WhenHigher, { by: 2 * i * headRowHeight })
  return {
    part: node('members', { x: hallX }, all.part, ...rows, online.part),
    heads: rows.flatMap(row => row.node.children),
    memberLabel: all.text,
    onlineLabel: online.text,
  }
}

function signIn(): GuildSignIn {
  const fire = sprite('fire', { picture: 'guild/fire', x: -396, y: 18, scale: 0.92 }).node
  // Empty at first; GuildSignIn puts the tiles in when it loads, since the rewards come from the
  // quest table.
  const rewards = layout('signInRewardNode', { gapX: -8, x: 76 }).node
  const signInBtn = commonButton('signInBtn', { text: '签到', w: 256, h: 74, x: 326 })
  const made = panel(
    'signIn',
    { w: 968, h: 126, x: hallX, y: -363 },
    fire,
    label('title', { text: '公会签到', ...letters, size: 30, outline: 2.5, anchorX: 0, x: -306, y: 18 }),
    label('desc', { text: '每天来公会坐一坐。', size: 18, color: color.text, anchorX: 0, x: -306, y: -22 }),
    rewards,
    signInBtn,
  ).node.add(GuildSignIn, { fire, signInRewardNode: rewards, signInBtn })
  // The component is passed as the last argument so that clickSignIn runs with it as this.
  signInBtn.node.on('click', made.clickSignIn, made)
  return made
}

function news() {
  // Two lines of 32 fill the height of 64. Anchored at the upper left, the text starts at 306 and
  // runs down to 242, above the tabs at 230.
  const noticeLabel = label('noticeLabel', {
    size: 20,
    lineHeight: 32,
    w: 508,
    h: 64,
    maxWidth: 508,
    align: 'left',
    color: color.ice,
    anchorX: 0,
    anchorY: 1,
    x: -254,
    y: 306,
  })
  const edit = roundButton('btnNoticeNode', 'quill-ink', { w: 48, x: 236, y: 340 })
  // Reaches from 166 down to -368, inside the panel's lower edge at -386. The mark for an empty
  // list shares its centre.
  const logCtrl = listView('logCtrl', { w: 508, h: 534, x: -7, y: -101 }, { spacingy: 8 })
  const empty = Object.assign(noFlag(), { x: -7, y: -101 })
  const activeTabGroup = listTabs('logTabs', { w: 252, x: -142, y: 230 })
  const made = panel(
    'news',
    { w: 560, h: 772, x: newsX, y: -40 },
    section('notice', '公会公告', { x: -254, y: 340, w: 560 }),
    edit,
    noticeLabel,
    activeTabGroup,
    logCtrl,
    empty,
  )
  tall(made, [logCtrl])
  // The notice and its button are returned beside the logs because other components serve them:
  // GuildMyInfoComp writes the text, and GuildHomeView shows or hides the button.
  return { made, noticeLabel, edit, logs: made.node.add(GuildLogs, { activeTabGroup, logCtrl, noFlag: empty }) }
}

/** In the bar. */
function buttons() {
  const rank = namedButton('btnRank', '排行', 'laurel-crown', { w: 52 })
  const mail = namedButton('mailNode', '邮件', 'envelope', { w: 52 })
  const setting = namedButton('settingNode', '设置', 'cog', { w: 52 })
  // Anchored at its right end, so the row extends to the left. 766 lies 10 inside the right edge
  // of the news panel, which is 496 + 280 = 776.
  const root = layout('buttons', { gapX: 20, anchorX: 1, x: 766, y: 414 }, setting, mail, rank)
  root.reverse = true
  return { root, rank, mail, setting }
}

/**
 * Works in three steps whose order matters: the parts are made first, then the components that
 * take them as fields, and last the clicks, which need the finished view.
 */
export default () => {
  // All that guildBanner returns besides the banner goes into GuildMyInfoComp as it is, so its
  // keys have to match the fields there.
  const { banner, ...arms } = guildBanner({ y: 146 })
  const btnNameNode = button('btnNameNode', { picture: 'kit/glyph_quill-ink', w: 34, h: 34, x: 142, y: 6 })
  const { ribbon, nameLabel } = nameRibbon({ x: hallX, y: -66 }, btnNameNode)
  const leader = chief(words_ch.role_type1, -1)
  const viceLeader = chief(words_ch.role_type2, 1)
  const level = levelLine()
  const people = members()
  const fire = signIn()
  const told = news()
  const { root: row, rank, mail, setting } = buttons()
  const clouds = sink(across(sprite('clouds', { picture: 'guild/clouds', y: -435 })), 0.5)
  // The order of the children counts: the figures come before the clouds, the banner and the
  // plates after them.
  const root = node(
    'guildHomeView',
    {},
    standing('chiefs', hallX, [leader.figure, viceLeader.figure], 1000),
    clouds,
    standing('banner', hallX, [banner], 1000),
    ...[ribbon, leader.view, viceLeader.view, level.line].map(part => sink(part, 0.5)),
    sink(people.part, 0.7),
    fire,
    hold('right', told.made),
    hold('right', row),
  )
  const guildInfo = root.add(GuildMyInfoComp, {
    ...arms,
    nameLabel,
    levelLabel: level.levelLabel,
    noticeLabel: told.noticeLabel,
    memberLabel: people.memberLabel,
    onlineLabel: people.onlineLabel,
  })
  // Lies on the same node as guildInfo and drives it: updateView calls the redraw of guildInfo,
  // signIn and logs, so all three must exist by now.
  const view = root.add(GuildHomeView, {
    guildInfo,
    leader: leader.view,
    viceLeader: viceLeader.view,
    expLabel: level.expLabel,
    expBar: level.expBar,
    expBarWidth: 144,
    heads: people.heads,
    mailNode: mail,
    settingNode: setting,
    btnNameNode: btnNameNode.node,
    btnNoticeNode: told.edit.node,
    signIn: fire,
    logs: told.logs,
  })
  // The four buttons of GuildHomeView that depend on rights are bound regardless; updateView
  // decides whether they can be seen.
  rank.on('click', view.clickRank, view)
  mail.on('click', view.clickMail, view)
  setting.on('click', view.clickSetting, view)
  level.line.on('click', view.clickLevel, view)
  btnNameNode.node.on('click', view.clickName, view)
  told.edit.node.on('click', view.clickNotice, view)
  coverLater(hangPage(root))
  return root
}
