/*
 * Builds the match window: mode tabs on the left, the page of the selected mode in the middle and
 * on the right, and shortcuts to other windows. Small functions each make one region, and the
 * larger ones return its root together with parts, the named pieces that LadderWin works with.
 * matchPage merges these into one object, and the default export hands them to framed along with
 * the window's own pieces. Nodes that only need a listener travel beside parts. Listeners come
 * last, because their handlers, and some of the nodes, are read from the finished LadderWin.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Align, Button, designHeight, label, layout, type Node, node, richText, Skeleton, sprite } from '#engine'
import { LadderProtectComp } from '#features/match/ladder/LadderProtectComp'
import { rankView, winStreak } from '#features/match/ladder/rank.pieces'
import { ModeSelectComp } from '#features/match/modes/ModeSelectComp'
import modeSelectItem from '#features/match/modes/modeSelectItem.layout'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { cover, framed, fullScreen, hang, hold, middle, reachDown, section, spreadDown } from '#ui/look/frames'
import {
  backdrop,
  checkBox,
  color,
  commonButton,
  gilded,
  namedButton,
  panel,
  roundButton,
  titlePlate,
  well,
} from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { Cover } from '#ui/screen/Cover'
import { deckPlace, deckStrip } from '#ui/tiles/decks/deckStrip.pieces'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { LadderWin } from './LadderWin'
import { type QuestSlot, type RewardSlot, SeasonPreview } from './SeasonPreview'
import { startButton } from './startButton.pieces'

/** What counts its places from the middle of the design keeps them, seen from the foot. */
const atFoot = { bottom: designHeight / 2 }
/** The middle between the modes and the season. */
const centre = 21
/**
 * Middles of the side columns: a mode tab 420 wide around -582 reaches from -792 to -372, and the
 * season panel, 360 wide around 606, from 426 to 786.
 */
const left = -582
const right = 606

// The middle: a rank, or the player himself

function rankPanel() {
  // The plate starts without words and is passed into the rank view; its label goes out as
  // labelScoreName, for LadderWin to fill.
  const { plate, words } = titlePlate('', { w: 216, y: -134 })
  const view = rankView('rank', 1.06, plate.node)
  const streak = winStreak('streak', { x: centre + 290, y: 260 })
  const seasonDuration = label('time', { size: 16 })
  const head = Object.assign(userHead(), { scale: 0.54 })
  // Anchored at its right end, 52 left of the middle of the head, so a long name grows away from
  // the head.
  const userName = label('nickname', { size: 24, bold: true, color: 0xffcb5b, outline: 2, anchorX: 1, x: -52 })
  const root = node(
    'ladderUser',
    {},
    middle(node('rankPlace', { x: centre, y: 92 }, view.root)),
    streak,
    sprite(
      'strip',
      { picture: 'kit/toast', w: GameCore.isNative ? 660 : 560, h: 34, x: centre, y: -220 },
      seasonDuration,
    ),
    hold('right', node('player', { x: 746, y: 407 }, head, userName)),
  )
  // These keys must match the fields of LadderWin, since framed receives them unchanged through
  // matchPage.
  const parts = {
    ladderUserInfoNode: root,
    rankNode: view.root,
    ladderScoreIcon: view.emblem,
    ladderStars: view.ladderStars,
    topStar: view.topStar,
    labelScoreName: words,
    ladderWinStreak: streak,
    seasonDuration,
    userHeadComp: head.need(UserHeadComp),
    userName,
  }
  return { root, parts }
}

function casualPanel() {
  const ring = node('ring', { y: 20 })
  ring.add(Skeleton)
  // Has no picture of its own; the RuntimeImg added to it below is there to load one.
  const god = sprite('god', { w: 600, h: 800, scale: 0.86, y: 40 }).node
  const head = Object.assign(userHead(), { x: -196, scale: 0.62 })
  const name = label('name', { size: 28, bold: true, color: 0xffcb5b, outline: 2, anchorX: 0 })
  const title = sprite('title', { w: 165, h: 45, anchorX: 0, x: -4 })
  const rankIcon = sprite('rankIcon', { w: 62, h: 62, x: 196, y: 12 })
  const rankName = label('rankName', { ...gilded, size: 20, outline: 2, x: 196, y: -28 })
  const plate = sprite(
    'player',
    { picture: 'kit/title', w: 540, h: 112, y: -252 },
    head,
    layout('honours', { dir: 'column', gapY: 2, anchorX: 0, x: -134 }, name, title),
    rankIcon,
    rankName,
  )
  const root = middle(node('normalUser', { x: centre, y: 80 }, ring, god, plate))
  const parts = {
    normalUserinfoNode: root,
    normalUserHeadComp: head.need(UserHeadComp),
    normalUserName: name,
    titleImg: title,
    normalRankIcon: rankIcon,
    normalRankName: rankName,
    normalBgSpine: ring.add(RuntimeSpine),
    god: god.add(RuntimeImg),
  }
  return { root, parts }
}

// On the right: the season's rewards and the protection of the rank

function rewardSlot(): RewardSlot {
  // The tile sits in a node of its own that carries the offset and the scale of 0.7, so the tile's
  // own transform stays untouched.
  const tile = item()
  const ready = sprite('dot', { picture: 'kit/dot', x: 38, y: 50, active: false }).node
  const name = label('rank', { size: 16, bold: true, y: -46 })
  const root = node('reward', { w: 92, h: 116 }, node('item', { y: 14, scale: 0.7 }, tile), ready, name)
  // A touch leads to where rewards are taken.
  return { root, name, ready, item: Object.assign(tile.need(ItemComp), { enableNativeClickTips: false }) }
}

function questSlot(): QuestSlot {
  const head = sprite('hero', { w: 68, h: 68, y: 12 }).node
  const ready = sprite('dot', { picture: 'kit/dot', x: 27, y: 39, active: false }).node
  const done = sprite('done', { picture: 'kit/done', w: 34, h: 34, x: 22, y: -8, active: false }).node
  const name = label('name', { size: 16, w: 86, align: 'center', anchorY: 1, y: -31 })
  const ring = sprite('ring', { picture: 'base/baseui/head_rare_1', w: 74, h: 74, y: 12 })
  // Later children lie over earlier ones: the ring frames the head, and the done mark and the dot
  // stay visible above both.
  const root = node('quest', { w: 72, h: 100 }, head, ring, done, ready, name)
  return { root, name, ready, done, head: head.add(RuntimeImg) }
}

function protection() {
  const icon = sprite('icon', { w: 48, h: 48, x: -122 }).node
  const itemCount = label('count', { size: 18, bold: true, color: color.good, anchorX: 0 })
  const box = checkBox('box', { w: 60, x: 122 })
  const root = well(
    'protection',
    { w: 320, h: 76 },
    icon,
    sprite('frame', { picture: 'kit/quality_3', w: 48, h: 48, x: -122 }),
    layout(
      'name',
      { gapX: 8, anchorX: 0, x: -86, y: 13 },
      label('text', { text: '段位保护卡', size: 18, bold: true }),
      itemCount,
    ),
    label('effect', { text: '失败不掉星', size: 15, color: color.label, anchorX: 0, x: -86, y: -13 }),
    box,
  ).node
  // Gives back the component and not the node: season puts it into the column as a child and also
  // hands it on as ladderProtect.
  return root.add(LadderProtectComp, { chectBox: box, itemIcon: icon.add(RuntimeImg), itemCount })
}

function season() {
  const { plate, words } = titlePlate('', { w: 250, y: 252 })
  const rewards = [rewardSlot(), rewardSlot(), rewardSlot()]
  const quests = [questSlot(), questSlot(), questSlot(), questSlot()]
  // Slots are only asked for a root, so both kinds fit. The gaps keep each row within the 340:
  // three rewards take 3 * 92 + 2 * 14 = 304, four quests 4 * 72 + 3 * 16 = 336.
  const group = (name: string, y: number, text: string, slots: { root: Node }[], gapX: number) =>
    node(
      name,
      { w: 340, h: 160, y },
      section('headline', text, { x: -152, y: 63, w: 392 }),
      layout('slots', { gapX, y: -15 }, ...slots.map(({ root }) => root)),
    )
  const rankRewards = group('rankRewards', 95, '段位奖励', rewards, 14)
  // rankRewards lies inside tasks, and both become buttons, as each has a press handler of its
  // own.
  const tasks = spreadDown(node('tasks', { w: 340, h: 350 }, rankRewards, group('heroes', -76, '每日奖励', quests, 16)))
  for (const each of [tasks, rankRewards]) each.add(Button, { zoom: 1 })
  // At the end of its headline, which moves in higher windows.
  const warning = rankRewards.add(WarningComponent, { offsetx: 158, offsety: 63 })
  const protect = protection()
  const column = layout('column', { dir: 'column', gapY: 23, y: -10 }, tasks, protect)
  // Pins the plate to the panel's upper edge, standing out by 28, so that it stays there when the
  // panel's height changes.
  plate.node.add(Align, { top: -28 })
  const root = reachDown(panel('season', { w: 360, h: 504, x: right, y: 68 }, column, plate)).node
  const parts = {
    ladderHeroNode: root,
    ladderTaskNode: tasks,
    ladderTaskWarning: warning,
    ladderProtect: protect,
    seasonPreview: root.add(SeasonPreview, { seasonName: words, rewards, quests }),
  }
  return { root, rankRewards, parts }
}

// The start

/** Above the button: what keeps the player from the start, or what he should know before it. */
function condition() {
  const look = { size: 16.5, align: 'center', w: 336, fit: 'shrink' } as const
  // Inactive until there is something to say. The start row is 104 high with its upper edge at 52,
  // so a tip 42 high and centred on 75 begins at 54, just above the row.
  const place = { w: 364, y: 75, active: false }
  if (!GameCore.isNative) {
    const conditionText = richText('text', look)
    return {
      conditionNode: sprite('condition', { picture: 'kit/tip', h: 42, ...place }, conditionText).node,
      conditionText,
    }
  }
  // Long ones take two lines, for which the plate grows up to the panel above.
  const conditionText = richText('text', { ...look, maxWidth: 0 })
  // Anchored at its foot and growing upwards: 75 - 22 = 53 keeps the foot just above the row's
  // edge at 52, however many lines the text takes.
  const plate = layout(
    'plate',
    { picture: 'kit/tip', dir: 'column', w: 364, pad: 3, anchorY: 0, y: -22 },
    conditionText,
  )
  return { conditionNode: node('condition', place, plate), conditionText }
}

/** In place of the button, for whoever has not reached the mode's level. */
function levelLock() {
  const levelReqLabel = label('text', { size: 24, bold: true, color: color.text, w: 300, align: 'center', x: 16 })
  const lock = sprite('lock', { picture: 'kit/hint_padlock', w: 36, h: 36, x: -146 })
  // Takes the same place as the start row, which it stands in for: both are at -329 under a parent
  // at the same x.
  const levelReqNode = well('closed', { w: 360, h: 104, y: -329, active: false }, lock, levelReqLabel).node
  return { levelReqNode, levelReqLabel }
}

function startArea() {
  const { startBtn: startMatchBtn, punish } = startButton('开始匹配')
  startMatchBtn.isPlayClick = false
  const cancelBtn = commonButton('cancel', { text: '取消匹配', kind: 'second', w: 360, h: 104, size: 38 })
  cancelBtn.isPlayClick = false
  // It has no offset, so once it is switched on the cancel button fills the start row of 360 by
  // 104.
  const matchMask = node('matching', { active: false }, cancelBtn)
  const says = condition()
  const row = [startMatchBtn, punish.punishTip, matchMask, says.conditionNode]
  const startNode = node('startRow', { w: 360, h: 104, y: -329 }, ...row)
  const gotoTeamBtn = commonButton('team', { text: '前往组队', kind: 'second', w: 360, h: 64, y: -384 })
  const warning = { size: 18, bold: true, color: color.bad, outline: 2, y: -261, active: false }
  const noCommonDeck = label('noCommonDeck', { text: words_ch.common_deck_short, ...warning }).node
  const lock = levelLock()
  // closed is kept out of root: root goes into matchContent, while the lock hangs straight on the
  // window and can show when matchContent is hidden.
  return {
    root: node('startArea', { x: right }, startNode, gotoTeamBtn, noCommonDeck),
    closed: node('closedArea', { x: right }, lock.levelReqNode),
    cancel: cancelBtn.node,
    parts: { startNode, startMatchBtn, gotoTeamBtn, matchMask, noCommonDeck, ...says, ...lock, ...punish },
  }
}

// The page that changes with the mode

/** Beginners find their lessons here. */
function challenge(): Node {
  const made = sprite(
    'challenge',
    { picture: 'mode/mode_13', w: 324, h: 410 },
    label('name', { text: '新手试炼', ...gilded, size: 34, outline: 3, y: -128 }),
    label('words', { text: '跟着导师学会每一种玩法', size: 17, color: color.ice, outline: 2, y: -166 }),
  ).node
  made.add(Button, { zoom: 0.98 })
  return made
}

/** What the player fights with: ranks have decks of their own. */
function decks() {
  // Both strips take their position from deckPlace, so two active ones would cover each other. The
  // common one's edit button is returned apart, since it needs a listener but no field.
  const ladder = deckStrip('ladderDecks', '天梯卡组', '更换', deckPlace())
  const common = deckStrip('commonDeck', '通用卡组', '构筑', deckPlace())
  const parts = {
    ladderDeckNode: ladder.root,
    ladderDeckBtn: ladder.edit,
    deckStrip: ladder.strip,
    ladderDeckErrorNode: ladder.error,
    normalDeckNode: common.root,
    commonDeckStrip: common.strip,
    deckErrorNode: common.error,
  }
  return { ladder: ladder.root, common: common.root, edit: common.edit, parts }
}

function sky(): Node {
  const clouds = sprite('clouds', { picture: 'bg/clouds_1' })
  clouds.node.add(Cover, { w: Number.POSITIVE_INFINITY })
  return node('sky', { y: -406 }, clouds)
}

function matchPage() {
  const rank = rankPanel()
  const casual = casualPanel()
  const deck = decks()
  const seasonPanel = season()
  const lessons = challenge()
  const poster = Object.assign(modeSelectItem(), { y: 16, scale: 1.04 })
  const start = startArea()
  // The order is the drawing order: the clouds pass over the casual player's picture but behind
  // the rank, and the start area comes last, over the decks.
  const root = node(
    'matchContent',
    {},
    casual.root,
    sky(),
    rank.root,
    hold('right', seasonPanel.root),
    middle(hold('right', node('poster', { x: right, y: 64 }, lessons, poster)), 1.1),
    deck.ladder,
    deck.common,
    hold('right', start.root, atFoot),
  )
  // All the spreads land in one flat object, so a name used by two regions would silently keep
  // only the later one.
  const parts = {
    matchContent: root,
    xsslNode: lessons,
    modePoster: poster.need(ModeSelectComp),
    ...rank.parts,
    ...casual.parts,
    ...deck.parts,
    ...seasonPanel.parts,
    ...start.parts,
  }
  const { rankRewards } = seasonPanel
  return { root, closed: start.closed, cancel: start.cancel, editDeck: deck.edit, rankRewards, parts }
}

// Around the page

/** At the mouse the chat lies in the lower corner, so that these go into the bar. */
function shortcuts() {
  // In the bar the buttons shrink from 64 to 50 and are held at the upper right, at 412; on native
  // they stand at the lower left, at -292.
  const isInBar = !GameCore.isNative
  const round = { w: isInBar ? 50 : 64 }
  const bossBook = namedButton('bossBook', '首领', 'dragon-head', round)
  const build = namedButton('build', '构筑', 'anvil', round)
  const cards = namedButton('cards', '公共牌', 'poker-hand', round)
  const records = namedButton('records', '战绩', 'video-camera', round)
  const place = isInBar ? { gapX: 30, x: 330, y: 412 } : { gapX: 36 }
  const row = layout('functions', place, build, cards, records, bossBook).node
  const root = isInBar ? hold('right', row) : hold('left', node('shortcuts', { x: left, y: -292 }, row))
  return { root, row, bossBook, build, cards, records }
}

/** Waves behind the rank. */
function flag() {
  const cloth = node('flag')
  cloth.add(Skeleton)
  const flag_bg = cloth.add(RuntimeSpine, {
    prefabPath: 'UI/ladder/flag/flag',
    prefabAnimateName: 'animation',
    prefabIsLoop: true,
    autoPlay: false,
  })
  return { root: middle(node('flagPlace', { x: centre, y: 92 }, cloth)), flag_bg }
}

export default () => {
  const bg = backdrop('background')
  const { root: behind, flag_bg } = flag()
  const match = matchPage()
  // Anchored at its top, it grows downwards from 356. Tabs overlap by 16, so three of 212 take 604
  // and end at -248, above the native shortcuts at -292.
  const tabContainer = layout('modes', { dir: 'column', gapY: -16, anchorY: 1, y: 356 }).node
  const ways = shortcuts()
  const help = roundButton('help', 'help', { w: 46, x: 340, y: -43 }).node
  const frame = fullScreen(
    'ladderWin',
    '',
    match.root,
    hold('right', match.closed, atFoot),
    hold('left', node('left', { x: left }, tabContainer)),
    ways.root,
  )
  // Placed beside the close button, so its x and y count from that button's parent; fullScreen
  // must have attached the button before.
  frame.close.node.parent!.addChild(help)
  // The index fixes the depth: the background goes to 0, then the flag to 1, under everything
  // fullScreen has put there.
  for (const [i, part] of [bg, behind].entries()) frame.root.addChild(part, i)
  // ladderUser lies within matchContent and is still listed by itself, so cover and hang get both
  // levels.
  const pages = [match.root, match.parts.ladderUserInfoNode]
  cover(frame, ...pages)
  const root = framed(hang(hang(frame), ...pages), LadderWin, {
    title: frame.title,
    bgImg: bg.add(RuntimeImg),
    flag_bg,
    tabContainer,
    rightNode: ways.row,
    help,
    bossBookNode: ways.bossBook,
    ...match.parts,
  })
  const window = root.need(LadderWin)
  // The methods are stored unbound; only the window passed to on below gives them their this.
  // showBuild stands twice, for the common deck's button and for the shortcut.
  const presses: [Node, () => void][] = [
    [window.startMatchBtn.node, window.startMatch],
    [match.cancel, window.cancelMath],
    [window.gotoTeamBtn.node, window.clickGotoTeam],
    [window.ladderDeckBtn, window.showLadderDeck],
    [match.editDeck, window.showBuild],
    [window.ladderTaskNode, window.onClickTaskView],
    [match.rankRewards, window.showRankRewards],
    [window.xsslNode, window.clickXSSL],
    [ways.build, window.showBuild],
    [ways.cards, window.showPubcardBook],
    [ways.records, window.showGameRecord],
    [ways.bossBook, window.showBossBook],
    [help, window.onClickHelp],
  ]
  for (const [button, press] of presses) button.on('click', press, window)
  return root
}
