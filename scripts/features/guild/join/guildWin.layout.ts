// Who looks for a guild: a wall of banners, and the hall of the chosen one.
import { words_ch } from '#common/texts/words_ch'
import { label, layout, node } from '#engine'
import { guildTabs, hallPanel } from '#features/guild/hall.pieces'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { framed, fullScreen, hang, hold, listView, reachDown } from '#ui/look/frames'
import { tall } from '#ui/look/higher'
import { inputField } from '#ui/look/inputField'
import { backdrop, color, commonButton, roundButton, rule } from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { GuildInfoComp } from './GuildInfoComp'
import { policyColors } from './GuildItemComp'
import { GuildWin } from './GuildWin'

/**
 * Builds the hall of the chosen guild and returns its component, not its node. The click on the
 * join button is wired here, after `hall.add`, because the component does not exist before.
 */
function chosenGuild(): GuildInfoComp {
  const levelLabel = label('levelLabel', { size: 22, bold: true, color: color.gold })
  const leaderLabel = label('leaderLabel', { size: 22, bold: true })
  const role = label('role', { text: words_ch.role_type1, size: 18, color: color.label })
  // The anchor at the upper edge keeps the first line in place, 20 below the rule at -134, and a
  // longer notice grows downwards to the button.
  const noticeLabel = label('noticeLabel', {
    size: 20,
    lineHeight: 34,
    maxWidth: 360,
    color: color.text,
    anchorY: 1,
    y: -154,
  })
  const btnJoin = commonButton('btnJoin', { text: words_ch.guild_apply, w: 380, h: 80, size: 30, y: -322 })
  const joinLevel = label('joinLevel', { size: 20, bold: true, outline: 2, color: color.gold, y: 58 })
  // The needed level hangs on the button itself, so its y of 58 counts from there and it moves
  // along with the button. That is why it is missing among the parts given to `hallPanel`.
  btnJoin.node.addChild(joinLevel.node)
  const who = layout('who', { gapX: 22, y: -106 }, levelLabel, layout('leader', { gapX: 8 }, role, leaderLabel))
  const line = rule('rule', { w: 360, y: -134 })
  const { hall, arms, nameLabel } = hallPanel('guildInfoComp', { x: 556, y: -42 }, who, line, noticeLabel, btnJoin)
  tall(hall, [], [btnJoin])
  const info = hall.add(GuildInfoComp, { ...arms, nameLabel, levelLabel, leaderLabel, noticeLabel, btnJoin, joinLevel })
  btnJoin.node.on('click', info.clickJoin, info)
  return info
}

/**
 * Returns the box as a node, for its place in the frame, and `edit` and `searchBtn` apart from it,
 * because the caller can wire their events only once the window exists.
 */
function searching() {
  const { field, edit } = inputField('editBox', { w: 330, h: 50, hint: '输入公会名称', size: 20 })
  const searchBtn = roundButton('searchBtn', 'magnifying-glass', { w: 52, x: 200 })
  return { editbg: node('search', { w: 460, h: 54, x: 550, y: 407 }, field, searchBtn), edit, searchBtn }
}

/** What the colours of the banners' words mean. */
function legend() {
  const listTitleLabel = label('listTitleLabel', { size: 18, bold: true, color: color.ice, outline: 2 })
  // The index does double duty: it picks the colour and has to agree with the number at the end of
  // the text's key. Reordering the texts would give them the wrong colours.
  const meanings = [words_ch.guildJoinSet_0, words_ch.guildJoinSet_1, words_ch.guildJoinSet_2].map((text, i) =>
    label('meaning', { text, size: 17, color: policyColors[i as keyof typeof policyColors], outline: 2 }),
  )
  const place = { gapX: 18, anchorX: 0, x: -764, y: -402 }
  // Both keys are names of fields in GuildWin, because the caller spreads this object into the
  // window.
  return { legend: layout('legend', place, listTitleLabel, ...meanings).node, listTitleLabel }
}

/**
 * Makes the parts, sets them in a full-screen frame, adds GuildWin with references to them and
 * wires the events last.
 */
export default () => {
  const tabGroup = guildTabs()
  const ctrl = listView('ctrl', { w: 1080, h: 720, x: -236, y: -1 }, { loose: true })
  // 270 is also the width of an item's root in the guildItem layout, and the list's 1080 is four
  // times that. Whoever changes one of the three should look at the others.
  ctrl.initListCtrl(270, 0, 0, 0)
  const guildInfoComp = chosenGuild()
  const empty = noFlag()
  const { editbg, edit, searchBtn } = searching()
  const meanings = legend()
  const refresh = roundButton('refreshNode', 'clockwise-rotation', { w: rounded(58), x: -196, y: -402 })
  // What the two lower buttons share; they differ only in text and x. `as const` keeps 'second' a
  // literal type instead of widening it to string.
  const second = { kind: 'second', w: 220, h: 62, y: -402 } as const
  const quickJoin = commonButton('btnGuildAutoJoin', { text: '快速加入', ...second, x: -42 })
  const create = commonButton('btnGuildCreate', { text: '创建公会', ...second, x: 194 })
  const frame = fullScreen(
    'guildWin',
    '公会',
    hold('both', reachDown(ctrl)),
    empty,
    hold('right', guildInfoComp),
    hold('left', tabGroup),
    hold('right', editbg),
    hold('left', meanings.legend),
    hold('right', refresh),
    hold('right', quickJoin),
    hold('right', create),
  )
  frame.root.addChild(backdrop('ground', 'guild/wall'), 0)
  // The keys are the window's own field names, so several parts are renamed on the way, such as
  // `quickJoin` and `empty`.
  const root = framed(hang(frame), GuildWin, {
    tabGroup,
    ...meanings,
    guildInfoComp,
    btnGuildCreate: create,
    btnGuildAutoJoin: quickJoin,
    ctrl,
    noFlag: empty,
    refreshNode: refresh.node,
    editbg,
    editBox: edit,
  })
  // The window can be fetched only after `framed` has added it. Each handler below is given it as
  // its `this`. The search button and the 'entered' event of the field lead to the same search,
  // while typing alone goes to `onTextChanged`.
  const window = root.need(GuildWin)
  searchBtn.node.on('click', window.clickSearch, window)
  edit.node.on('entered', window.clickSearch, window)
  edit.node.on('changed', window.onTextChanged, window)
  refresh.node.on('click', window.prepareList, window)
  quickJoin.node.on('click', window.clickAutoJoin, window)
  create.node.on('click', window.clickCreate, window)
  return root
}
