import { FunctionId, WarningEvent } from '#common/enums'
import { GameCore } from '#core/GameCore'
import { Align, Button, type Component, type Kid, label, layout, Node, node, progress, Skeleton, sprite } from '#engine'
import { guide } from '#features/guide/overlay.pieces'
import { ActIconItem } from '#features/lobby/ActIconItem'
import { ActivityIcons } from '#features/lobby/ActivityIcons'
import { FocusGuide } from '#features/lobby/FocusGuide'
import { LobbyScene } from '#features/lobby/LobbyScene'
import type { LobbyButtonName } from '#features/lobby/lobbyButtons'
import { ModeEntryComp } from '#features/lobby/ModeEntryComp'
import { ANY_VIP_LEVEL } from '#features/shop/data/UserVipData'
import { marquee } from '#features/social/marquee/marquee.pieces'
import { chatPanel } from '#features/social/pc/chatPanel.pieces'
import { chatStrip } from '#features/social/strip/chatStrip.pieces'
import { WarningComponent } from '#ui/controls/WarningComponent'
import currencyBar from '#ui/look/currencyBar'
import { color, namedButton, panel, roundButton, well } from '#ui/look/look'
import { canvas } from '#ui/look/scene'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeNode } from '#ui/runtime/RuntimeNode'
import { UserHeadComp } from '#ui/tiles/UserHeadComp'
import userHead from '#ui/tiles/userHead.layout'
import { entry, functionButton, opensAtLevel, plateButton } from './lobbyButtons.pieces'

/** A point on the edge of the screen from which things are placed; on phones they are larger. */
function edge(name: string, sides: Partial<Align>, ...kids: Kid[]): Node {
  const made = node(name, { scale: GameCore.isNative ? 1.1 : 1 }, ...kids)
  made.add(Align, sides)
  return made
}

const lobby = () => GameCore.currentScene as LobbyScene

function wired<B extends Component | Node>(button: B, press: LobbyButtonName | ((lobby: LobbyScene) => void)): B {
  const on = button instanceof Node ? button : button.node
  on.on('click', () => (typeof press === 'string' ? lobby().press(press) : press(lobby())))
  return button
}

function player() {
  const head = userHead()
  head.x = 62
  head.y = -64
  head.scale = 0.72
  head.add(Button)
  head.add(WarningComponent, { warningType: WarningEvent.avatar, offsetx: 40, offsety: 40 })
  const nicknameLabel = label('nickname', {
    size: 22,
    bold: true,
    anchorX: 0,
    x: 118,
    y: -42,
    w: 150,
    fit: 'clamp',
    align: 'left',
  })
  const levelLabel = label('level', { size: 16, bold: true })
  const vip = sprite('vip', { w: 76, h: 30, x: 306, y: -42 }).node
  vip.add(Button)
  vip.add(WarningComponent, { warningType: WarningEvent.vipReward, param: ANY_VIP_LEVEL, offsetx: 38, offsety: 16 })
  const title = node('title', { w: 140, h: 25, x: 188, y: -67 })
  const expText = label('exp', { size: 14, color: color.label, anchorX: 0, x: 118, y: -66 })
  const bar = sprite('fill', { picture: 'kit/bar_blue', w: 220, h: 6, anchorX: 0, x: -110 }).node
  const expBar = progress('expBar', { picture: 'kit/bar', w: 224, h: 10, x: 230, y: -85, bar })
  expBar.node.addChild(bar)
  const root = edge(
    'player',
    { left: 0, top: 0 },
    well('plate', { w: 300, h: 78, x: 206, y: -56 }),
    wired(head, 'showUser'),
    sprite('levelPlate', { picture: 'kit/chip', w: 54, h: 26, x: 62, y: -104 }, levelLabel),
    nicknameLabel,
    wired(vip, 'showVipCtrl'),
    title,
    expText,
    expBar,
  )
  return {
    root,
    expText,
    expBar,
    userHead: head.need(UserHeadComp),
    nicknameLabel,
    levelLabel,
    vipLv: vip.add(RuntimeImg),
    titleIcon: title.add(RuntimeNode),
  }
}

/** What is on for a while. Each icon comes and goes by itself. */
function activities() {
  const token = label('active', { size: 13, color: color.good, outline: 2, y: -48 })
  const offerTime = label('offerTime', { size: 13, color: color.good, outline: 2, y: -48 })
  const centre = wired(functionButton(FunctionId.EVENTS, '活动', { warning: WarningEvent.actWeekCard }), 'showActivity')
  const first = wired(
    functionButton(FunctionId.FIRST_CHARGE_BONUS, '首充', { warning: WarningEvent.firstCharge }),
    'showFirstActivity',
  )
  const seven = wired(
    functionButton(FunctionId.SEVEN_DAY_CHALLENGE, '七日任务', { warning: WarningEvent.sevenDay }),
    'showSevenActivity',
  )
  const journey = wired(
    functionButton(FunctionId.RookieJourney, '新手历程', { warning: WarningEvent.newBielevel }),
    lobby => lobby.onClickNewBie(),
  )
  const gods = wired(functionButton(FunctionId.ZSL, '诸神令', {}, token), 'clickZSL')
  const opening = wired(functionButton(FunctionId.KAIFU, '开服活动', { warning: WarningEvent.kaifu }), 'showKaifu')
  const offer = wired(
    functionButton(FunctionId.PUSH_NOTIFICATION_BUNDLE, '推送礼包', {}, offerTime),
    'showTiggerActivity',
  )
  const tomorrow = wired(functionButton(0, '次日奖励', { picture: 'lobby/ui/24' }), 'clickMrfl')
  const wegame = wired(functionButton(0, '平台礼包', { picture: 'lobby/ui/18' }), 'clickWegame')
  const buttons = [centre, first, seven, journey, gods, opening, offer]
  const row = node('activities', { x: 376, y: -59 }, ...buttons, tomorrow, wegame)
  row.add(ActivityIcons)
  return {
    root: edge('top', { left: 0, top: 0 }, row),
    buttons,
    actFirstRecharge: first.node,
    actTirgger: offer.node.add(ActIconItem, { label: offerTime }),
    mrflNode: tomorrow.node,
    xslcNode: journey.node,
    wegame: wegame.node,
    zslLabelNode: token,
  }
}

function leftColumn() {
  const buttons = [
    wired(functionButton(FunctionId.SIGN_IN, '签到', { warning: WarningEvent.signin }), 'showSignin'),
    wired(functionButton(FunctionId.QUEST, '任务', { warning: WarningEvent.quest_win_lobby }), 'showDailyQuest'),
    wired(functionButton(FunctionId.ADVENTURE_PASS, '通行证', { warning: WarningEvent.pbpass }), 'showBattlePass'),
    wired(functionButton(FunctionId.LEADERBOARD, '排行'), 'showRank'),
    wired(functionButton(FunctionId.ANNOUNCE, '公告', { warning: WarningEvent.announce }), 'onClickAnnounce'),
  ]
  const column = layout('functions', { dir: 'column', gapY: 4, anchorY: 1, x: 62, y: -136 }, ...buttons)
  return { root: edge('left', { left: 0, top: 0 }, column), buttons }
}

function modes() {
  const normalEntry = wired(
    entry('match', { text: '匹配', size: 46, sub: '休闲对局 · 2 至 8 人', w: 492, h: 196, x: -270, y: -234 }),
    lobby => lobby.showNormal(),
  )
  const ladderEntry = wired(
    entry('ladder', {
      text: '天梯',
      sub: '赛季排位',
      w: 240,
      h: 160,
      x: -396,
      y: -426,
      warning: WarningEvent.ladderTotal,
    }),
    'showLadder',
  )
  const adventureEntry = wired(
    entry('adventure', { text: '冒险', sub: '诸神之地', w: 240, h: 160, x: -144, y: -426 }),
    'showPve',
  )
  const activityEntry = wired(entry('activity', { text: '活动模式', w: 492, h: 104, x: -270, y: -572 }), 'showJJC')
  const buttons = [
    wired(plateButton(FunctionId.SAISHI, 'medal', '赛事'), 'clickCompetition'),
    wired(plateButton(FunctionId.CAIQUAN, 'fist', '猜拳'), 'clickCaiquan'),
    wired(plateButton(FunctionId.WORKSHOP, 'anvil', '创意工坊'), 'clickWorkShop'),
  ]
  const plates = layout('plates', { gapX: 6, anchorX: 1, x: -24, y: -669 }, ...buttons)
  const root = edge('modes', { right: 0, top: 0 }, normalEntry, ladderEntry, adventureEntry, activityEntry, plates)
  return {
    root,
    buttons,
    entryComp: root.add(ModeEntryComp, { normalEntry, ladderEntry, adventureEntry, activityEntry }),
  }
}

function dock() {
  const friends = wired(
    functionButton(0, '好友', { picture: 'kit/glyph_three-friends', warning: WarningEvent.friend }),
    'showSocial',
  )
  friends.node.name = 'friends'
  const functions = [
    wired(functionButton(0, '神灵', { picture: 'kit/glyph_spartan-helmet' }), 'showBook'),
    wired(functionButton(FunctionId.READINESS, '构筑'), 'showBuild'),
    wired(functionButton(FunctionId.PERFECT_CODEX, '图鉴', { warning: WarningEvent.illustrated }), 'onClickMenu'),
    wired(functionButton(FunctionId.BAG, '背包', { warning: WarningEvent.item }), 'showBag'),
    wired(functionButton(FunctionId.GUILD_HALL, '公会'), 'showGuild'),
    friends,
  ]
  const recruit = wired(
    entry('recruit', {
      text: '招募',
      size: 36,
      textX: 44,
      w: 222,
      h: 98,
      x: -367,
      y: 65,
      warning: WarningEvent.recruit,
    }),
    'showRecruit',
  )
  const shop = wired(
    entry('shop', {
      text: '商城',
      size: 36,
      textX: 44,
      w: 222,
      h: 98,
      x: -135,
      y: 65,
      warning: WarningEvent.shopDailySign,
    }),
    'showShop',
  )
  const strip = sprite('strip', { picture: 'lobby/dock', h: 96 })
  // Past both edges: long phones move what is aligned inwards.
  strip.node.add(Align, { left: -60, right: -60, bottom: 0 })
  const buttons = [
    ...functions,
    opensAtLevel(FunctionId.RECRUITMENT, recruit, -36),
    opensAtLevel(FunctionId.SHOP, shop, -36),
  ]
  const row = layout('functions', { gapX: GameCore.isNative ? 2 : 14, anchorX: 0, x: 432, y: 52 }, ...functions)
  return {
    roots: [strip, edge('dock', { left: 0, bottom: 0 }, row), edge('trade', { right: 0, bottom: 0 }, recruit, shop)],
    buttons,
    friendNode: friends.node,
  }
}

/** Lies over full-screen windows, so that a conversation can go on there. At the mouse it is written to at once. */
function chat() {
  if (!GameCore.isNative) return { root: edge('social', { left: 0, bottom: 0 }, chatPanel()) }
  const { root, box, unread, chatTicker } = chatStrip()
  wired(box, lobby => lobby.showChat())
  return { root: edge('social', { left: 0, bottom: 0 }, root), newPrivateChat: unread, chatTicker }
}

/** Currencies and the system buttons, in the corner above every window. */
function banner() {
  const round = (name: string, glyph: string, text: string, x: number) =>
    namedButton(name, text, glyph, { w: 56, x, y: 1 })
  const mail = round('mail', 'envelope', '邮件', 158)
  mail.add(WarningComponent, { warningType: WarningEvent.mail, offsetx: 20, offsety: 20 })
  const menu = roundButton('icon', 'hamburger-menu', { w: 56 }).node
  // The icon turns, its name does not.
  const more = node(
    'menu',
    { x: 286, y: 1 },
    menu,
    label('name', { text: '更多', size: 14, bold: true, outline: 2, y: -40 }),
  )
  const system = node(
    'sysnode',
    {},
    wired(mail, 'showMail'),
    wired(round('setting', 'cog', '设置', 222), 'showSetting'),
    more,
  )
  const root = node(
    'banner',
    { w: 700, h: 90, scale: GameCore.isNative ? 1.15 : 1 },
    Object.assign(currencyBar(), { x: 64 }),
    system,
  )
  root.add(Align, { right: 0, top: 0 })
  wired(menu, lobby => lobby.showMore())
  return { root, moreIcon: menu }
}

/** Opens below the menu button. */
function moreMenu() {
  const wiki = wired(functionButton(0, '百科', { picture: 'kit/glyph_scroll-unfurled' }), 'clickglz')
  const buttons = [
    wired(functionButton(FunctionId.COMPENDIUM, '宝典'), 'showBaoDian'),
    wired(functionButton(0, '兑换码', { picture: 'kit/glyph_ticket' }), 'clickChangeCode'),
    wired(functionButton(0, '预组商店', { picture: 'kit/glyph_card-pickup' }), 'clickCardPrefabShop'),
    wiki,
  ]
  const menu = layout('buttons', { gapX: 10, pad: 16 }, ...buttons)
  const box = panel('more', { w: 420, h: 124, x: -230, y: -150, active: false }, menu).node
  return { root: edge('moreMenu', { right: 0, top: 0 }, box), buttons, blackSettingNode: box, steamGlzNode: wiki.node }
}

export default () => {
  const { root: playerRoot, ...playerParts } = player()
  const { root: activityRoot, buttons: activityButtons, ...activityParts } = activities()
  const left = leftColumn()
  const { root: modesRoot, buttons: modeButtons, entryComp } = modes()
  const { roots: dockRoots, buttons: dockButtons, friendNode } = dock()
  const { root: social, ...chatParts } = chat()
  const { root: bannerRoot, moreIcon } = banner()
  const { root: moreRoot, buttons: moreButtons, ...moreParts } = moreMenu()
  const living = node('living', { x: -202, y: 98 })
  living.add(Skeleton, { path: 'UI/aobing/aobing' }).play('animation', { loop: true })
  const gift = wired(functionButton(0, '领取', { picture: 'lobby/ui/18', x: -400, y: -170, active: false }), lobby =>
    lobby.clickGift(),
  ).node

  const root = canvas([living, playerRoot, activityRoot, left.root, modesRoot, ...dockRoots, gift, moreRoot], {
    banner: bannerRoot,
    social,
    // Between the buttons of both sides
    marqueeinfo: marquee(-66),
    guide: guide(),
  })
  const focusGuide = root.add(FocusGuide, {
    newbeeNode: activityParts.xslcNode,
    newBeegiftNode: gift,
    entryNormalNode: entryComp.normalEntry,
  })
  root.add(LobbyScene, {
    ...playerParts,
    ...activityParts,
    ...chatParts,
    ...moreParts,
    moreIcon,
    friendNode,
    entryComp,
    focusGuide,
    buttons: [...activityButtons, ...left.buttons, ...modeButtons, ...dockButtons, ...moreButtons],
  })
  return root
}
