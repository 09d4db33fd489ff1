/*
 * Builds the node tree of the lobby and hands its parts to LobbyScene. Builders make the regions
 * and return a root together with the parts needed later; the default export puts the roots on a
 * canvas and spreads the parts into LobbyScene. Buttons of features come from buttonsOf by place,
 * while the big entries are written out here. Presses look up the current scene when they happen,
 * because LobbyScene is added last. Searches by name and for dots need the finished tree, so they
 * follow the call of canvas.
 */
import { FunctionId, WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { LobbyButton } from '#core/LobbyButton'
import {
  Align,
  Button,
  type Component,
  type Kid,
  label,
  layout,
  Node,
  node,
  Opacity,
  progress,
  Skeleton,
  sprite,
} from '#engine'
import { anyVipLevel } from '#features/shop/data/UserVipData'
import { chatPanel } from '#features/social/pc/chatPanel.pieces'
import { chatStrip } from '#features/social/strip/chatStrip.pieces'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { guide } from '#ui/guide/overlay.pieces'
import currencyBar from '#ui/look/currencyBar'
import { color, namedButton, panel, roundButton, well } from '#ui/look/look'
import { apart, minThumbSize, vipSign } from '#ui/look/phones'
import { canvas } from '#ui/look/scene'
import { marquee } from '#ui/marquee/marquee.pieces'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeNode } from '#ui/runtime/RuntimeNode'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { ActivityIcons } from './ActivityIcons'
import type { BtnFunComp } from './BtnFunComp'
import { FocusGuide } from './FocusGuide'
import { LobbyScene } from './LobbyScene'
import { buttonsOf } from './lobbyButtons'
import { entry, functionButton, opensAtLevel, plateButton } from './lobbyButtons.pieces'
import { ModeEntryComp } from './ModeEntryComp'

/** A point on the edge of the screen from which things are placed; on phones they are larger. */
function edge(name: string, sides: Partial<Align>, ...kids: Kid[]): Node {
  // The scale also stretches the offsets of the kids: the head at x 62 lies 62 from the left edge
  // on a desktop and 68.2 on a phone.
  const made = node(name, { scale: GameCore.isNative ? 1.1 : 1 }, ...kids)
  made.add(Align, sides)
  return made
}

/**
 * Looked up at the moment of a press, since no LobbyScene exists while the layout is being built.
 * The cast checks nothing, so call it from handlers and not from the builders.
 */
const lobby = () => GameCore.currentScene as LobbyScene

/**
 * Gives back what it was given, with its type, so a call can stand inside a list of kids. It
 * listens for 'click' and adds no Button itself, which is why player() adds one to the plain
 * nodes.
 */
function wired<B extends Component | Node>(button: B, press: (lobby: LobbyScene) => void): B {
  const on = button instanceof Node ? button : button.node
  on.on('click', () => press(lobby()))
  return button
}

/**
 * All that is returned beside root is spread into LobbyScene, so these keys are the names under
 * which the scene receives them.
 */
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
    y: -35,
    w: 150,
    lines: 1,
    align: 'left',
  })
  const levelLabel = label('level', { size: 16, bold: true })
  // A phone's sign is wider, and the longest names reach up to it.
  const vip = vipSign({ w: 76, h: 30, x: GameCore.isNative ? 316 : 306, y: -37 })
  vip.add(Button)
  vip.add(WarningComponent, { warningType: WarningEvent.vipReward, param: anyVipLevel, offsetx: 38, offsety: 16 })
  const title = node('title', { w: 140, h: 35, x: 182, y: -65 })
  const expText = label('exp', { size: 14, color: color.label, anchorX: 0, x: 118, y: -63 })
  // The fill starts at its left end: x -110 with a width of 220 reaches to 110, inside a track
  // that runs from -112 to 112. That leaves a rim of 2 on both sides, as do the heights 6 and 10.
  const bar = sprite('fill', { picture: 'kit/bar_blue', w: 220, h: 6, anchorX: 0, x: -110 }).node
  const expBar = progress('expBar', { picture: 'kit/bar', w: 224, h: 10, x: 230, y: -87, bar })
  expBar.node.addChild(bar)
  const root = edge(
    'player',
    { left: 0, top: 0 },
    well('plate', { w: 300, h: 78, x: 206, y: -56 }),
    wired(head, lobby => lobby.showUser()),
    sprite('levelPlate', { picture: 'kit/chip', w: 54, h: 26, x: 62, y: -104 }, levelLabel),
    nicknameLabel,
    wired(vip, lobby => lobby.showVipCtrl()),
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

/** The buttons that features have at one place. */
function ofFeatures(place: LobbyButton['place'], make: typeof functionButton = functionButton): BtnFunComp[] {
  // The name goes two ways: make builds the button with it, and a press passes it to
  // LobbyScene.tap. The list keeps the order in which buttonsOf sorted it.
  return buttonsOf(place).map(([name, button]) => {
    const made = make(name, button)
    made.node.on('click', () => lobby().tap(name))
    return made
  })
}

/** What is on for a while. Each icon comes and goes by itself. */
function activities() {
  const buttons = ofFeatures('events')
  // A plain node and not a layout as at the other places; ActivityIcons joins it once the buttons
  // are its children.
  const row = node('activities', { x: 376, y: -59 }, ...buttons)
  row.add(ActivityIcons)
  return { root: edge('top', { left: 0, top: 0 }, row), buttons }
}

function leftColumn() {
  const buttons = ofFeatures('column')
  // Anchored at its top, the column grows downwards as features are added. It begins at -136, 19
  // below the level plate, which ends at -117.
  const column = layout('functions', { dir: 'column', gapY: 4, anchorY: 1, x: 62, y: -136 }, ...buttons)
  return { root: edge('left', { left: 0, top: 0 }, column), buttons }
}

/**
 * The entries form a block from x -516 to -24. The match entry fills it with 492; below it, ladder
 * (-516 to -276) and adventure (-264 to -24) share it with a gap of 12. Rows lie 14 apart: match
 * ends at -332, the next begins at -346. Whoever changes a size has to move the neighbours by
 * hand.
 */
function modes() {
  // On the name of the entry, where a hint above it has room.
  const entryNormalNode = node('focusPlace', { x: -145, y: -45 })
  const normalEntry = wired(
    entry(
      'match',
      { text: '匹配', size: 46, sub: '休闲对局 · 2 或 4 人', w: 492, h: 196, x: -270, y: -234 },
      entryNormalNode,
    ),
    lobby => lobby.showNormal(),
  )
  const ladderEntry = wired(
    entry('ladder', {
      text: words_ch.lobby_ladder,
      sub: '赛季争锋',
      w: 240,
      h: 160,
      x: -396,
      y: -426,
      warning: WarningEvent.ladderTotal,
    }),
    lobby => lobby.showLadder(),
  )
  const adventureEntry = wired(
    entry('adventure', { text: '冒险', sub: '外神驱逐', w: 240, h: 160, x: -144, y: -426 }),
    lobby => lobby.showPve(),
  )
  const activityEntry = wired(
    entry('activity', { text: words_ch.lobby_activity, w: 492, h: 104, x: -270, y: -572 }),
    lobby => lobby.showJJC(),
  )
  const buttons = ofFeatures('plates', plateButton)
  // Anchored at its right end on -24, the edge of the block above, so further plates push the row
  // to the left.
  const plates = layout('plates', { gapX: 6, anchorX: 1, x: -24, y: -669 }, ...buttons)
  const root = edge('modes', { right: 0, top: 0 }, normalEntry, ladderEntry, adventureEntry, activityEntry, plates)
  return {
    root,
    buttons,
    entryNormalNode,
    entryComp: root.add(ModeEntryComp, { normalEntry, ladderEntry, adventureEntry, activityEntry }),
  }
}

function dock() {
  // These stand in the row at the left, while recruit and shop are fixed entries in the right
  // corner, with their own edge called 'trade'.
  const functions = ofFeatures('dock')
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
    lobby => lobby.showRecruit(),
  )
  const shop = wired(
    entry('shop', {
      text: words_ch.lobby_shop,
      size: 36,
      textX: 44,
      w: 222,
      h: 98,
      x: -135,
      y: 65,
      warning: WarningEvent.shopDailySign,
    }),
    lobby => lobby.showShop(),
  )
  const strip = sprite('strip', { picture: 'lobby/dock', h: 96 })
  // Past both edges: long phones move what is aligned inwards.
  strip.node.add(Align, { left: -60, right: -60, bottom: 0 })
  // Needs a child called 'title' in the node that entry made; the same node is passed whole and by
  // that child.
  const opens = (id: FunctionId, to: Node) => opensAtLevel(id, to, [to.child('title')!], { x: 38, y: -23 })
  // Longer than the row below by two: recruit and shop open at a level as well, so LobbyScene gets
  // them in the same list, though they are placed elsewhere.
  const buttons = [...functions, opens(FunctionId.RECRUITMENT, recruit), opens(FunctionId.SHOP, shop)]
  const row = layout('functions', { gapX: GameCore.isNative ? 2 : 14, anchorX: 0, x: 432, y: 52 }, ...functions)
  return {
    roots: [strip, edge('dock', { left: 0, bottom: 0 }, row), edge('trade', { right: 0, bottom: 0 }, recruit, shop)],
    buttons,
  }
}

/** Lies over full-screen windows, so that a conversation can go on there. At the mouse it is written to at once. */
function chat() {
  // Wraps the view of either platform alike, with the Opacity on the wrapper and not on the view.
  const corner = (view: Node) => {
    const social = edge('social', { left: 0, bottom: 0 }, view)
    social.add(Opacity)
    return social
  }
  // At a desktop there is nothing beside root, so LobbyScene gets neither newPrivateChat nor
  // chatTicker there.
  if (!GameCore.isNative) return { root: corner(chatPanel()) }
  const { root, box, unread, chatTicker } = chatStrip()
  wired(box, lobby => lobby.showChat())
  return { root: corner(root), newPrivateChat: unread, chatTicker }
}

/** Currencies and the system buttons, in the corner above every window. */
function banner() {
  // One step serves both sides of the setting button at 222, so mail and menu stay equally far
  // from it: a step of 64 puts them at 158 and 286.
  const systemStep = apart(64, minThumbSize)
  const round = (name: string, glyph: string, text: string, x: number) =>
    namedButton(name, text, glyph, { w: 56, x, y: 1 })
  const mail = round('mail', 'envelope', '邮件', 222 - systemStep)
  mail.add(WarningComponent, { warningType: WarningEvent.mail, offsetx: 20, offsety: 20 })
  // The press, the dot and the turning belong to this inner node, which leaves as moreIcon; the
  // node around it carries the position and the name.
  const menu = roundButton('icon', 'hamburger-menu', { w: 56 }).node
  // The icon turns, its name does not.
  const more = node(
    'menu',
    { x: 222 + systemStep, y: 1 },
    menu,
    label('name', { text: '更多', size: 14, bold: true, outline: 2, y: -40 }),
  )
  const system = node(
    'sysnode',
    {},
    wired(mail, lobby => lobby.showMail()),
    wired(round('setting', 'cog', '设置', 222), lobby => lobby.showSetting()),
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
  const buttons = ofFeatures('menu')
  const menu = layout('buttons', { gapX: 10, pad: 16 }, ...buttons)
  // Closed at first. Its upper edge is 106 below the corner and so clears the banner, which is 90
  // high; on phones the two become 116.6 and 103.5.
  const box = panel('more', { w: 420, h: 124, x: -230, y: -168, active: false }, menu).node
  return { root: edge('moreMenu', { right: 0, top: 0 }, box), buttons, blackSettingNode: box }
}

/**
 * Collects the dots of a whole branch, the node's own before those of its children; a branch
 * without any gives an empty list. Whether a node is active is not asked, so the closed menu is
 * searched too.
 */
const dotsOf = (part: Node): WarningComponent[] => [
  ...(part.get(WarningComponent) ? [part.need(WarningComponent)] : []),
  ...part.children.flatMap(dotsOf),
]

export default () => {
  const { root: playerRoot, ...playerParts } = player()
  const { root: activityRoot, buttons: activityButtons } = activities()
  const left = leftColumn()
  const { root: modesRoot, buttons: modeButtons, entryComp, entryNormalNode } = modes()
  const { roots: dockRoots, buttons: dockButtons } = dock()
  const { root: social, ...chatParts } = chat()
  const { root: bannerRoot, moreIcon } = banner()
  const { root: moreRoot, buttons: moreButtons, ...moreParts } = moreMenu()
  // The icon gets the dots that lie behind the closed menu, so moreMenu() must have built its
  // buttons before this line.
  moreIcon.add(WarningComponent, { hidden: dotsOf(moreRoot), offsetx: 20, offsety: 20 })
  const living = node('living', { x: -202, y: 98 })
  living.add(Skeleton, { path: 'UI/aobing/aobing' }).play('animation', { loop: true })
  // Inactive at first, and not among the buttons given to LobbyScene: FocusGuide receives its node
  // instead.
  const gift = wired(
    functionButton('gift', { text: '领取', picture: 'lobby/ui/18' }, { x: -400, y: -170, active: false }),
    lobby => lobby.clickGift(),
  ).node

  // What a window may cover goes into the list; the banner and the chat, which stay above windows,
  // are passed by name.
  const root = canvas([living, playerRoot, activityRoot, left.root, modesRoot, ...dockRoots, gift, moreRoot], {
    banner: bannerRoot,
    social,
    // Between the buttons of both sides
    marqueeinfo: marquee(-66),
    guide: guide(),
  })
  // Found by the node name made from the function's id, so a feature with this id has to have its
  // button at 'events'.
  const newbeeNode = activityRoot.find(`function${FunctionId.RookieJourney}`)!
  // The filter leaves out a dot that sits on newbeeNode itself; dots on children of that node
  // would stay in the list.
  const focusGuide = root.add(FocusGuide, {
    newbeeNode,
    recruitNode: root.find('trade')!.child('recruit')!,
    dots: dotsOf(root).filter(({ node }) => node !== newbeeNode),
    newBeegiftNode: gift,
    entryNormalNode,
  })
  // Comes last because it takes the results of everything above, focusGuide and entryComp
  // included. A builder with buttons of its own has to be added to this list, or the scene does
  // not receive them.
  root.add(LobbyScene, {
    ...playerParts,
    ...chatParts,
    ...moreParts,
    moreIcon,
    entryComp,
    focusGuide,
    buttons: [...activityButtons, ...left.buttons, ...modeButtons, ...dockButtons, ...moreButtons],
  })
  return root
}
