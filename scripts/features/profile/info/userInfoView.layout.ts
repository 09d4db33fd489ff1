// The god whom a player shows with his deck, and his record beside them.

import { WarningEvent } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import {
  Align,
  Button,
  type Label,
  label,
  layout,
  type Node,
  type NodeProps,
  node,
  opacity,
  richText,
  Sprite,
  sprite,
} from '#engine'
import { anyVipLevel } from '#features/shop/data/UserVipData'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { coverLater, hangPage, hold, middle, section, spreadDown } from '#ui/look/frames'
import { across } from '#ui/look/higher'
import { backdrop, color, commonButton, panel, tileName } from '#ui/look/look'
import { readable, thumbed, vipSign } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeNode } from '#ui/runtime/RuntimeNode'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { Cover } from '#ui/screen/Cover'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { CollectionTip } from './CollectionTip'
import { DeckFan } from './DeckFan'
import { Favourite } from './Favourite'
import { RecordCell } from './RecordCell'
import { type LadderCell, UserInfoView } from './UserInfoView'

/** The middle of the god; what belongs to him has its places from there. */
const godX = -350
/** Of the record. */
const page = { w: 712, h: 772, x: 420, y: -40 }

/**
 * The places are 145 apart around the middle of the god. Chips 136 wide leave 9 between them. The
 * order matters, for the three are taken apart by position below.
 */
const collections: [glyph: string, text: string, x: number][] = [
  ['spartan-helmet', '神灵', -495],
  ['ample-dress', '皮肤', -350],
  ['poker-hand', '构筑', -205],
]
/**
 * Where the tip opens for each kind. They are passed on with the click, as the view does not know
 * where the counters stand.
 */
const tipPlaces = { heroes: -495, skins: -353, buildCards: -205 }
/**
 * In the order of the rules in UserInfoView's `updateView`, which finds the cells by index; moving
 * one here puts another mode's numbers under its title.
 */
const battles: [title: string, glyph: string][] = [
  ['单人匹配', 'crossed-swords'],
  ['双人匹配', 'duality'],
  ['势力战', 'dragon-head'],
  ['身份战', 'duality-mask'],
]

function fan() {
  const cards = node('cards')
  // Hidden until DeckFan gets a deck with cards. The picture is the one that DeckFan draws for a
  // closed fan.
  const button = sprite('fanButton', { picture: 'base/userinfo/bg_tishi_02', x: 156, y: -16, active: false })
  thumbed(button.node).add(Button)
  const view = node('fan', { x: -64, y: 70 }, cards, button).add(DeckFan, { button, cards })
  button.node.on('click', view.buildCardBtnClick, view)
  return view
}

interface Counter {
  button: Node
  count: Label
}

/**
 * Makes a chip that can be pressed and hands out its number apart, since UserInfoView writes the
 * number and the click is connected at the end of the file.
 */
function counter(glyph: string, text: string, x: number): Counter {
  const count = label('count', { size: 26, bold: true, x: 24, y: 12 })
  const icon = sprite('icon', { picture: `kit/glyph_${glyph}`, w: 46, h: 46, x: -38 })
  const words = label('text', { text, size: 15, color: color.label, x: 24, y: -17 })
  const button = sprite('counter', { picture: 'kit/chip', w: 136, h: 70, x, y: -366 }, icon, count, words).node
  button.add(Button, { zoom: 0.98 })
  return { button, count }
}

/**
 * Builds the tip so that it grows upwards: ground and lines are anchored at their lower edge, and
 * CollectionTip sets the height by the text. The lines begin 18 above the edge, so the title comes
 * to stand 26 above their top.
 */
function tip(): CollectionTip {
  const titleLabel = label('title', { font: 'serif', bold: true, size: 20, color: color.gold })
  const lines = richText('lines', { size: 17, lineHeight: 26, align: 'center', anchorY: 0, y: 18 })
  const ground = sprite('ground', { picture: 'kit/tip', w: 220, anchorY: 0 })
  // The lower edge lies at -279 - 43 = -322, just above the counters, whose top is at -366 + 35 =
  // -331.
  const box = node('box', { y: -43 }, ground, titleLabel, lines)
  // CollectionTip sits on the node with the opacity because it fades its own node in.
  const body = opacity('collectionTip', { y: -279, active: false }, box).node
  return body.add(CollectionTip, { ground, titleLabel, lines })
}

/** Number of games and share of wins, one below the other. */
function record({ most, ...place }: NodeProps & { most: number }): { root: Node; games: Label; rate: Label } {
  // `most` limits the width of both labels, while the remaining properties place the column that
  // holds them.
  const look = { size: 16, lineHeight: 23, most, lines: 1, anchorX: 0 }
  const games = label('games', { ...look, color: color.label })
  const rate = label('rate', { ...look, color: color.text })
  return { root: layout('record', { dir: 'column', ...place }, games, rate).node, games, rate }
}

/** Of what stands below a rank. */
const linesY = -28
/**
 * Shared by the ranks and the arena's name, so that the three cells in the row look alike.
 */
const rankLook = { font: 'serif', bold: true, size: 28, outline: 2, anchorX: 0, y: 22, lines: 1 } as const
/** Letters are larger on phones: signs leave them more room. */
const cellLook = () =>
  GameCore.isNative
    ? { sign: { w: 62, h: 62, x: -78, y: -16 }, wordsX: -45 }
    : { sign: { w: 106, h: 106, x: -54, y: -16 }, wordsX: 3 }
const heading = (text: string) =>
  label('title', { text, font: 'serif', bold: true, size: 20, color: color.gold, y: 60 })

/**
 * Builds a ladder's cell and returns its root for the page, with the parts that `showLadder`
 * fills. Sign and words take their places from `cellLook`, which differs on phones.
 */
function ladderCell(title: string, x: number): { root: Node; cell: LadderCell } {
  const { sign, wordsX: x0 } = cellLook()
  const icon = sprite('rankIcon', sign)
  // The width always ends at 105, inside the row's half of 111: from 3 that leaves 102, from -45
  // on phones 150. Longer names shrink.
  const rank = label('rank', { ...rankLook, x: x0, w: 105 - x0, fit: 'shrink', align: 'left' })
  // Round four letters.
  const plateW = 4 * readable(1, 22) + 16
  // Starts 8 left of the words and ends 8 after four letters. With letters 22 wide the plate would
  // be 4 × 22 + 16 = 104.
  const unranked = sprite('unranked', { picture: 'kit/silver', w: plateW, h: 36, x: x0 + plateW / 2 - 8, y: 22 }).node
  const { root: lines, games, rate } = record({ x: x0, y: linesY, most: 106 - x0 })
  // The plate comes before the rank among the children, so that the words are drawn over it.
  const root = sprite(
    'ladder',
    { picture: 'kit/row', w: 222, h: 170, x, y: 118 },
    icon,
    heading(title),
    unranked,
    rank,
    lines,
  ).node
  // Gets no ring, so RecordCell keeps the name before the rate on phones too.
  return { root, cell: { icon, rank, unranked, record: lines.add(RecordCell, { games, rate }) } }
}

/**
 * Looks like a ladder's cell but has no RecordCell: UserInfoView writes the best result and the
 * name itself.
 */
function arenaCell(x: number) {
  const { sign, wordsX: x0 } = cellLook()
  const cup = sprite('cup', sign)
  const name = label('name', { ...rankLook, x: x0, w: 105 - x0, fit: 'shrink', align: 'left', color: 0xffd88c })
  const bestLook = { size: 16, lineHeight: 23, color: color.text, align: 'left' } as const
  // Has no limit of one line, unlike the labels in `record`, because on phones the text contains a
  // line break.
  const best = label('best', { ...bestLook, most: 106 - x0, anchorX: 0, x: x0, y: linesY })
  const parts = [cup, heading('竞技场'), name, best]
  const root = sprite('arena', { picture: 'kit/row', w: 222, h: 170, x, y: 118 }, ...parts).node
  return { root, cup, name, best }
}

/** On phones the lines need the whole width, below the sign. */
const battleLook = () =>
  GameCore.isNative
    ? { sign: { w: 36, h: 36, x: -54, y: 28 }, titleX: -30, lines: { x: -72, y: -19, most: 150 } }
    : { sign: { w: 52, h: 52, x: -49 }, titleX: -16, lines: { x: -17, y: -10, most: 105, scale: 0.92 } }

function battleCell([title, glyph]: (typeof battles)[number], i: number): { root: Node; cell: RecordCell } {
  const { sign, titleX, lines: place } = battleLook()
  // The sign lies within the ring at half its size, 26 in a ring of 52. RecordCell changes the
  // ring's picture and leaves the sign alone.
  const ring = sprite('ring', sign, sprite('sign', { picture: `kit/hint_${glyph}`, w: sign.w / 2, h: sign.h / 2 }))
  const words = label('title', { text: title, size: 17, bold: true, color: color.gold, anchorX: 0, x: titleX, y: 29 })
  const { root: lines, games, rate } = record(place)
  // Four cells around the middle, at -259.5, -86.5, 86.5 and 259.5; at a width of 163 there are 10
  // between them.
  const look = { picture: 'kit/row', w: 163, h: 98, x: (i - 1.5) * 173, y: -29 }
  const root = sprite('battles', look, ring, words, lines).node
  return { root, cell: lines.add(RecordCell, { games, rate, ring }) }
}

/** On phones one below the other. */
const favouriteRecord = () => (GameCore.isNative ? ({ dir: 'column', y: -124 } as const) : { gapX: 8, y: -108 })

/**
 * Builds one of the tiles. They start hidden, and Favourite shows them once it has a hero to tell
 * of.
 */
function favourite(i: number): Favourite {
  const picture = sprite('picture', { w: 129, h: 180 }).node
  const heroName = tileName('name', { w: 112, size: 21, y: -70, fit: 'shrink' })
  const games = label('games', { size: 16, lineHeight: 23, color: color.label })
  const rate = label('rate', { size: 16, lineHeight: 23, bold: true, color: color.gold })
  const frame = sprite('frame', { picture: 'kit/quality_4', w: 129, h: 180 })
  // Five tiles from -274 to 274, with 137 - 129 = 8 between neighbours.
  const place = { x: (i - 2) * 137, active: false }
  const root = node('favourite', place, picture, frame, heroName, layout('record', favouriteRecord(), games, rate))
  return root.add(Favourite, { picture: picture.add(RuntimeImg), heroName, games, rate })
}

function identity() {
  const head = Object.assign(userHead(), { x: -262 })
  // In other profiles the head is switched off as a button, but the picture must not turn grey for
  // that.
  head.add(Button, { greyWhenOff: false })
  const level = label('text', { size: 18, bold: true })
  const nickname = label('name', { size: 34, bold: true, color: 0xffcb5b, outline: 2 })
  const vip = vipSign({ w: 72, h: 34 })
  vip.add(Button)
  const warning = { warningType: WarningEvent.vipReward, param: anyVipLevel, offsetx: 36, offsety: 15 }
  // UserInfoView mutes this dot in profiles other than the player's own.
  const vipWarning = vip.add(WarningComponent, warning)
  const userId = label('id', { size: 17, color: color.label, anchorX: 0, x: -176, y: 4 })
  // Anchored at its left end, so that a new width fills it to the right. At the full 268 it runs
  // from -134 to 134, which leaves 3 at both ends of the bar.
  const expBar = sprite('fill', { picture: 'kit/bar_gold', h: 14, anchorX: 0, x: -134 })
  const exp = richText('text', { size: 17 })
  const title = node('title', { w: 194, h: 64, x: 226, y: 30 })
  const root = node(
    'identity',
    { y: 292 },
    head,
    sprite('level', { picture: 'kit/chip', w: 54, h: 28, x: -262, y: -60 }, level),
    layout('nickname', { gapX: 12, anchorX: 0, x: -176, y: 42 }, nickname, vip),
    userId,
    layout(
      'exp',
      { gapX: 14, anchorX: 0, x: -176, y: -34 },
      sprite('bar', { picture: 'kit/bar', w: 274, h: 20 }, expBar),
      exp,
    ),
    title,
  )
  // The names are those of UserInfoView's fields, for the object is spread into the component at
  // the end. A field renamed there must be renamed here.
  const parts = {
    userHead: head.need(UserHeadComp),
    level,
    nickname,
    userId,
    vip: vip.add(RuntimeImg),
    vipWarning,
    expBar,
    exp,
    titleIcon: title.add(RuntimeNode),
  }
  return { root, parts }
}

/** The gods he has played most, or a promise to whoever has not begun. */
function mostPlayed() {
  // Their number is also how many heroes UserInfoView asks for.
  const favourites = [0, 1, 2, 3, 4].map(favourite)
  const promise = label('promise', {
    text: '每一段传说，都从第一场战斗开始',
    font: 'serif',
    bold: true,
    size: 23,
    color: color.gold,
    outline: 2,
    y: -94,
  })
  // Takes the place of the tiles; shown when the records yield no hero at all.
  const noRecords = sprite('none', { picture: 'profile/dawn', w: 688, h: 240, y: -26, active: false }, promise).node
  const headline = section('headline', '常用神灵', { x: -336, y: 119, w: 760 })
  const root = node('favourites', { y: -218 }, headline, ...favourites, noRecords)
  return { root, parts: { favourites, noRecords } }
}

/** On the right: who he is, and how he has fared in every mode and with his gods. */
function story() {
  const plate = panel('record', { w: page.w, h: page.h })
  plate.node.add(Align, { top: 0, bottom: 0 })
  const vipBg = node('vipBg', { active: false }).add(RuntimeSpine)
  const who = identity()
  const [single, pairs] = [ladderCell('单人天梯', -230), ladderCell('双人天梯', 0)]
  const arena = arenaCell(230)
  const modes = battles.map(battleCell)
  const gods = mostPlayed()
  const cells = [single, pairs, arena, ...modes].map(({ root }) => root)
  // Plate and moving VIP ground come first, so that what follows is drawn over them.
  const root = node('story', page, plate, vipBg, who.root, ...cells, gods.root)
  const parts = {
    vipBg,
    ...who.parts,
    ladders: [single.cell, pairs.cell] as [LadderCell, LadderCell],
    arena: arena.best,
    arenaCup: arena.cup,
    arenaName: arena.name,
    battles: modes.map(({ cell }) => cell),
    ...gods.parts,
  }
  return { root: spreadDown(root), parts }
}

/** The land of his god; the name and the record stand at its sides. */
function land(): Node {
  const ground = backdrop('land', 'profile/land_neutral')
  // The picture is centred on the god and not on the middle of the screen.
  ground.need(Cover).focusX = godX
  ground.addChild(sprite('shade', { picture: 'popup/skin_mask', w: 2000, h: 900 }).node)
  return ground
}

function cloudsBelow(): Sprite {
  const clouds = across(sprite('clouds', { picture: 'profile/clouds_neutral', w: 2000, h: 300, y: -330 }))
  clouds.node.add(Align, { bottom: -30 })
  return clouds
}

export default () => {
  const ground = land()
  const god = sprite('god', { w: 570, h: 760 }).node
  const clouds = cloudsBelow()
  const force = sprite('force', { w: 48, h: 48, x: 24 })
  const heroName = tileName('heroName', { w: 240, size: 40, align: 'left', anchorX: 0, x: 58 })
  const heroLine = node('heroLine', { x: -776, y: 314 }, force, heroName)
  // The cast fits because `collections` has three entries, in this same order.
  const [heroes, skins, buildCards] = collections.map(place => counter(...place)) as [Counter, Counter, Counter]
  const setDeck = commonButton('setDeck', { text: '展示卡组', w: 170, h: 70, x: -42, y: -366 })
  const past = story()
  const spread = fan()
  const hint = tip()
  // Later children lie on top: the clouds cover the god's feet, the open fan spreads before him,
  // and the tip comes last so that nothing here hides it.
  const root = node(
    'userInfoView',
    {},
    middle(node('godPlace', { x: godX, y: -10 }, god)),
    clouds,
    hold('left', heroLine),
    heroes.button,
    skins.button,
    buildCards.button,
    setDeck,
    hold('right', past.root),
    node('fanPlace', { y: -260 }, spread),
    hint,
  )
  coverLater(root)
  hangPage(root)
  // The ground is not among the root's children but is handed to the view, together with the
  // sprite on it, whose picture changes with the hero's force.
  const view = root.add(UserInfoView, {
    ground,
    land: ground.need(Sprite),
    clouds,
    god: god.add(RuntimeImg),
    heroLine,
    force,
    heroName,
    fan: spread,
    counters: { heroes: heroes.count, skins: skins.count, buildCards: buildCards.count },
    tip: hint,
    setDeck,
    ...past.parts,
  })
  heroes.button.on('click', () => view.showHeroClick(tipPlaces.heroes))
  skins.button.on('click', () => view.showSkinClick(tipPlaces.skins))
  buildCards.button.on('click', () => view.showBuildCardClick(tipPlaces.buildCards))
  // A touch starts before the click in which it ends, so the old tip goes first and a pressed
  // counter can still open its own.
  root.on('touch-start', view.hideTips, view)
  // Always connected; whether it does anything depends on the profile, which the view checks.
  view.userHead.node.on('click', view.showLevelWin, view)
  view.vip.node.on('click', view.showVipCtrl, view)
  setDeck.node.on('click', view.clickSetDeck, view)
  return root
}
