// The home of a guild: its banner before the sun, those who lead it beside it, the fire that signing in feeds.

import { GameStyles } from '#common/GameStyles'
import { words_ch } from '#common/words_ch'
import { button, hex, type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { guildBanner, nameRibbon } from '#features/guild/hall.pieces'
import { fullScreen, listView, section } from '#ui/look/frames'
import { color, commonButton, gold, panel, roundButton } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { guildTabs, head as playerHead } from '../../parts'

/** The middle of the hall. */
const hallX = -292
/** The middle of what is told beside it. */
const newsX = 496

interface Member {
  name: string
  female?: true
  level: number
  head: number
  border: number
}
const leader: Member = { name: '云中君', level: 60, head: 900062, border: 100081 }
const viceLeader: Member = { name: '晨露', female: true, level: 54, head: 900018, border: 100079 }
const members: Record<string, Member> = {
  monkey: { name: '大闹天宫', level: 52, head: 900052, border: 100080 },
  prince: { name: '三太子', level: 39, head: 900057, border: 100078 },
  moon: { name: '月下听潮', female: true, level: 47, head: 900003, border: 100082 },
  fox: { name: '青丘', female: true, level: 24, head: 900033, border: 100077 },
  peach: { name: '醉卧桃林', level: 36, head: 900019, border: 100082 },
  wolf: { name: '北境白狼', level: 51, head: 900026, border: 100079 },
}
const online = [leader, viceLeader, ...Object.values(members)]

const news: [member: Member, age: string, text: string, detail?: string][] = [
  [members.monkey!, '8分钟', words_ch.GuildMemberLogGetHero, '宙斯'],
  [members.moon!, '26分钟', words_ch.GuildMemberLogMVP, '单人排位'],
  [members.fox!, '1小时', words_ch.GuildMemberLogGetBuildCard, '如意金箍棒'],
  [members.prince!, '3小时', words_ch.GuildMemberLogVIPActivate],
  [members.peach!, '5小时', words_ch.GuildMemberLogMVP, '势力排位'],
  [leader, '9小时', words_ch.GuildMemberLogGetHero, '西王母'],
]

function genderColor({ female }: Member): string {
  return female ? GameStyles.hex_text_gender_2 : GameStyles.hex_text_gender_1
}

/** Only here: the other pages need the place for money. */
function officerButtons(): Kid {
  const buttons: [name: string, glyph: string, text: string][] = [
    ['btnRank', 'laurel-crown', '排行'],
    ['mailNode', 'envelope', '邮件'],
    ['settingNode', 'cog', '设置'],
  ]
  return node(
    'officerButtons',
    { x: 740, y: 414 },
    ...buttons.map(([name, glyph, text], i) =>
      node(
        name,
        { x: (i - 2) * 72 },
        roundButton('button', glyph, { w: 52 }),
        label('text', { text, size: 14, bold: true, outline: 2, y: -35 }),
      ),
    ),
  )
}

function chief(role: string, member: Member, god: number, side: -1 | 1): { figure: Kid; plate: Kid } {
  const x = hallX + side * 304
  return {
    figure: sprite('god', { picture: `hero_transparent/${god}`, w: 372, h: 496, x, y: 44 }),
    plate: sprite(
      'chief',
      { picture: 'kit/chip', w: 222, h: 44, x: hallX + side * 318, y: -126 },
      layout(
        'words',
        { gapX: 8 },
        label('role', { text: role, size: 17, bold: true, color: color.gold }),
        label('name', { text: member.name, size: 20, bold: true }),
      ),
    ),
  }
}

/** The cloth hangs from the bar; name and level lie over its lower end. */
function banner(): Kid {
  return node(
    'guildInfo',
    { x: hallX },
    guildBanner({ flag: 2, emblem: 1 }, { y: 146 }),
    nameRibbon(
      '九霄云阙',
      { y: -66 },
      button('btnNameNode', { picture: 'kit/glyph_quill-ink', w: 34, h: 34, x: 142, y: 6 }),
    ),
  )
}

function levelLine(): Kid {
  return sprite(
    'level',
    { picture: 'kit/chip', w: 356, h: 44, x: hallX, y: -126 },
    layout(
      'words',
      { gapX: 12 },
      label('levelLabel', { text: '7级', font: 'serif', bold: true, size: 24, gradient: gold, outline: 2 }),
      sprite(
        'bar',
        { picture: 'kit/bar', w: 150, h: 16 },
        sprite('fill', { picture: 'kit/bar_gold', w: 90, h: 10, anchorX: 0, x: -72 }),
      ),
      label('expLabel', { text: '4260/7000', size: 17 }),
    ),
  )
}

/** Who is there just now. */
function onlineMembers(): Kid {
  const count = (name: string, text: string, words: string, tint: number, x: number) =>
    node(
      name,
      { x },
      label('words', { text: words, size: 16, color: color.text, outline: 2, y: 14 }),
      label('count', { text, size: 24, bold: true, color: tint, outline: 2, y: -12 }),
    )
  return node(
    'members',
    { x: hallX, y: -214 },
    count('memberLabel', '46/70', '成员', color.ice, -424),
    ...online.map((member, i) =>
      playerHead(member.head, member.border, { x: (i - (online.length - 1) / 2) * 88, scale: 0.56 }),
    ),
    count('online', '14', '在线', color.good, 424),
  )
}

/** Shows while the guild is about to be disbanded; the label counts down. */
function disbandWarning(): Kid {
  return sprite(
    'disBanGuildNode',
    { picture: 'kit/toast', w: 700, h: 36, x: hallX, y: -274, active: false },
    richText('countdown', { text: words_ch.guildJieSan.replace('{0}', '47:59:58'), size: 18 }),
  )
}

function reward(item_id: number, count: number): Node {
  const made = Object.assign(createItem()!.need(ItemComp), { item: { item_id, count } }).node
  return Object.assign(made, { scale: 0.8 })
}

function signIn(): Kid {
  return panel(
    'signIn',
    { w: 968, h: 126, x: hallX, y: -363 },
    sprite('guildSignSpine', { picture: 'guild/fire', x: -396, y: 18, scale: 0.92 }),
    label('title', {
      text: '公会签到',
      font: 'serif',
      bold: true,
      size: 30,
      gradient: gold,
      outline: 2.5,
      anchorX: 0,
      x: -306,
      y: 18,
    }),
    label('desc', { text: '每天来公会坐一坐。', size: 18, color: color.text, anchorX: 0, x: -306, y: -22 }),
    layout('signInRewardNode', { gapX: -8, x: 76 }, reward(10032, 50), reward(100099, 200)),
    commonButton('signInBtn', { text: '签到', w: 256, h: 74, x: 326 }),
  )
}

function newsRow([member, age, text, detail = '']: (typeof news)[number]): Node {
  const content = text.replace('{0}', genderColor(member)).replace('{1}', member.name).replace('{2}', detail)
  const left = { anchorX: 0, x: -156 }
  return sprite(
    'guildMemebeLog',
    { picture: 'kit/row', w: 508, h: 100 },
    playerHead(member.head, member.border, { x: -206, scale: 0.58 }),
    layout(
      'who',
      { ...left, gapX: 10, y: 29 },
      label('lbNickName', { text: member.name, size: 20, bold: true, color: hex(genderColor(member)) }),
      label('lbLevel', { text: `${member.level}级`, size: 15, color: color.label }),
    ),
    label('lbStatus', { text: `${age}前`, size: 15, color: color.label, anchorX: 1, x: 238, y: 29 }),
    richText('lbContent', {
      ...left,
      text: content,
      size: 17,
      lineHeight: 25,
      maxWidth: 396,
      align: 'left',
      anchorY: 1,
      y: 11,
    }),
  ).node
}

function newsPanel(): Kid {
  const list = listView('logCtrl', { w: 508, h: 534, x: -7, y: -101 }, { spacingy: 8 })
  for (const entry of news) list.addItem(newsRow(entry))
  list.resizeContent()
  const logTab = (text: string, x: number, chosen = false) =>
    sprite(
      text,
      { picture: chosen ? 'kit/tab_selected' : 'kit/tab_off', w: 256, h: 50, x, y: 204 },
      label('text', { text, size: 21, bold: true, color: chosen ? 0xffffff : 0xb9c6e6 }),
    )
  return panel(
    'news',
    { w: 560, h: 772, x: newsX, y: -40 },
    section('notice', '公会公告', { x: -254, y: 340, w: 560 }),
    roundButton('btnNoticeNode', 'quill-ink', { w: 48, x: 236, y: 340 }),
    label('noticeLabel', {
      text: '每晚八点集结，缺人的喊一声。冬狼之年冲进前十，奖励人人有份！',
      size: 20,
      lineHeight: 32,
      maxWidth: 508,
      align: 'left',
      color: color.ice,
      anchorX: 0,
      anchorY: 1,
      x: -254,
      y: 306,
    }),
    logTab(words_ch.myGuild_Active_tab_2, -132, true),
    logTab(words_ch.myGuild_Active_tab_1, 132),
    list,
  )
}

function myGuildWin(): Node {
  const left = chief(words_ch.role_type1, leader, 62, -1)
  const right = chief(words_ch.role_type2, viceLeader, 18, 1)
  const { root } = fullScreen(
    'MyGuildWin',
    '公会',
    left.figure,
    right.figure,
    sprite('clouds', { picture: 'guild/clouds', y: -285 }),
    banner(),
    left.plate,
    right.plate,
    levelLine(),
    onlineMembers(),
    disbandWarning(),
    signIn(),
    newsPanel(),
    guildTabs(0),
    officerButtons(),
  )
  root.addChild(sprite('hall', { picture: 'guild/hall', w: 2000, h: 900 }).node, 0)
  return root
}

export default [page('guild', myGuildWin)]
