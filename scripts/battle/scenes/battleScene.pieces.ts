// What the tables of two and of more players share.

import { lightsInReserve } from '#assets/art/rigs/reserve'
import type { ButtonbarArea } from '#battle/hand/ButtonbarArea'
import { ownHand, promptWidth } from '#battle/hand/cards/ownHand.pieces'
import { BesideSkills } from '#battle/hand/choices/BesideSkills'
import { ReadingClock } from '#battle/hand/ReadingClock'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { BuffArea } from '#battle/seats/icons/BuffArea'
import { seat } from '#battle/seats/seat.pieces'
import type { DiscardPile } from '#battle/table/DiscardPile'
import { GameInfoView } from '#battle/table/GameInfoView'
import { battleInfo, skillsButton } from '#battle/table/info/battleInfo.pieces'
import { gameInfo } from '#battle/table/info/gameInfo.pieces'
import { StackCardArea } from '#battle/table/StackCardArea'
import { TurnLine } from '#battle/table/TurnLine'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Align, editBox, type Kid, type Label, label, layout, type Node, node, richText, Sprite, sprite } from '#engine'
import { guide } from '#ui/guide/overlay.pieces'
import { sink } from '#ui/look/higher'
import { color, commonButton, namedButton, panel, reserve } from '#ui/look/look'
import { apart, minThumbSize } from '#ui/look/phones'
import { canvas } from '#ui/look/scene'
import { marquee } from '#ui/marquee/marquee.pieces'
import { Nearer } from '#ui/screen/Nearer'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'
import type { BattleSceneBase } from './BattleSceneBase'
import { GameDebugTool } from './GameDebugTool'
import { guidePrompt } from './guide/guidePrompt.pieces'
import { besideOpponent } from './seatPlaces'
import { board, pileWidth } from './table.pieces'

/** The cards in play lie over the middle, so that what the player is asked stands free below them. */
export const middleHeight = 14
/** By how much of their room higher windows have the cards in play lower, below the seats. */
const intoRoom = 0.2
/** Two players have room for large seats. */
export const duelScale = 1.15

const battle = () => GameCore.currentScene as BattleSceneBase

function ownSeat(isDuel: boolean) {
  const hero = seat('heroSelf', { side: -1, scale: isDuel ? duelScale : 1 })
  hero.add(Align, { left: isDuel ? 24 : 42, bottom: 13 })
  hero.need(HeroCardComp).enableTips = true
  const buffs = layout('buffSelf', { dir: 'grid', gapX: 3, gapY: 3, pad: 5, anchorX: 0, anchorY: 0 }).node
  buffs.add(Sprite, { picture: 'kit/chip', enabled: false })
  buffs.add(Align, { left: 200, bottom: 215, byPoint: true })
  return { hero, buffs: buffs.add(BuffArea) }
}

/** Between the buttons in the corner, beside which eight players sit. */
const cornerStep = (isDuel: boolean) => apart(64, isDuel ? undefined : minThumbSize)

/**
 * The stickers open a little to the right of the node that holds their button. On phones there is no room for a fourth
 * one beside eight players: it stands below the last.
 */
function stickersButton(step: number, isDuel: boolean): Node {
  const fromRight = 878
  const isBelow = GameCore.isNative && !isDuel
  const place = isBelow ? { x: fromRight - 50, y: -96 } : { x: fromRight - 50 - 3 * step }
  const button = namedButton('stickers', '表情', 'drama-masks', place)
  button.on('click', () => battle().onClickEmojiDynamic(button))
  const corner = node('emoji', {}, button)
  corner.add(Align, { right: fromRight, top: 44 })
  return corner
}

/** In the corner, for everything that is not the game itself. */
function buttons(step: number): Node {
  const row = node(
    'buttons',
    {},
    namedButton('record', '记录', 'scroll-unfurled', {
      x: -50 - 2 * step,
      click: () => battle().clickShowRecord(),
    }),
    namedButton('chat', '聊天', 'chat-bubble', { x: -50 - step, click: () => battle().updateChatView() }),
    namedButton('setting', '设置', 'cog', { x: -50, click: () => battle().showSetting() }),
  )
  row.add(Align, { right: 0, top: 44 })
  return row
}

function cornerButtons(isDuel: boolean): Node[] {
  const step = cornerStep(isDuel)
  return [stickersButton(step, isDuel), buttons(step)]
}

function debugTool(): Node {
  const field = (name: string, hint: string, y: number) =>
    editBox(name, { picture: 'kit/edit', hint, size: 20, w: 220, h: 44, x: -60, y })
  const cardIdput = field('card', '卡牌', 52)
  const heroIdinput = field('hero', '英雄', 0)
  const root = panel('gameDebugTool', { w: 400, h: 180, active: false }, cardIdput.node, heroIdinput.node).node
  root.add(Align, { left: 20, centerY: 60 })
  const tool = root.add(GameDebugTool, { cardIdput, heroIdinput })
  const button = (name: string, text: string, y: number, click: () => void) =>
    root.addChild(commonButton(name, { text, w: 100, h: 44, x: 120, y, click }).node)
  button('getCard', '取牌', 52, () => tool.onClick())
  button('setHero', '换将', 0, () => tool.onClick2())
  button('restart', words_ch.restart, -52, () => tool.onRestart())
  return root
}

/** Where a single line of the player's own prompt stands, on any screen. */
function turnLine({ promptPlate: ownPrompt, spare }: ButtonbarArea): Node {
  const { y, width, height } = ownPrompt
  const text = richText('words', { size: 24, w: promptWidth(), align: 'center', outline: 2, color: color.text })
  const size = { w: width, h: height - spare }
  const plate = sprite('plate', { picture: 'kit/toast', ...size, active: false }, text).node
  const root = node('turnLine', {}, plate)
  root.add(Align, { bottom: 450 + y - spare / 2 })
  root.add(TurnLine, { text, plate, ownPrompt })
  return root
}

function readingClock({ timebar }: ButtonbarArea): Node {
  const seconds = label('seconds', { size: 26, bold: true, x: 18 })
  const glass = sprite('glass', { picture: 'kit/glyph_hourglass', w: 30, h: 30, x: -24 })
  const plate = sprite('plate', { picture: 'kit/chip', w: 116, h: 50, active: false }, glass, seconds).node
  const root = node('readingClock', {}, plate)
  root.layer = GameCore.WIN_LAYER
  root.add(Align, { top: 34 })
  root.add(ReadingClock, { timebar, plate, seconds })
  return root
}

/** In the upper left corner, into which seats reach when many play. */
function gameHud(isDuel: boolean, pileCountLabel: Label): Node {
  const hud = gameInfo({ scale: isDuel ? 1 : 0.88 }, pileCountLabel)
  hud.add(Align, { left: 16, top: 16 })
  return hud
}

/** The cards in play, between the piles. */
function stack(isDuel: boolean, discarded: DiscardPile): StackCardArea {
  const made = node('stackCardArea', { h: 210, y: middleHeight })
  const besidePiles = pileWidth(isDuel) + 10
  made.add(Align, { left: besidePiles, right: besidePiles })
  return sink(made, intoRoom).add(StackCardArea, { discarded })
}

/** Where cards fly. */
function flight(): Node {
  const made = node('cardMove', { h: 900, y: middleHeight })
  made.add(Align, { left: 0, right: 0 })
  return sink(made, intoRoom)
}

function cardsInReserve(): Node {
  const made = reserve(...CardDataMgr.publicTemplates.map(id => `card/${id}`)).node
  made.active = false
  return made
}

/**
 * `roleArea` is where the other players sit, `middle` what a table has between them and the cards in play. Cards fly
 * between both in one space: these layers and the stack have the same origin.
 */
export function battleTable(roleArea: Node, middle: Kid | null, isDuel: boolean) {
  const { nodes: handNodes, operateArea } = ownHand()
  const { hero, buffs } = ownSeat(isDuel)
  operateArea.buttonbarArea.node.need(BesideSkills).effects = buffs
  const { root: table, pileCountLabel, discarded } = board(isDuel)
  const hud = gameHud(isDuel, pileCountLabel)
  const info = battleInfo({ explains: isDuel })
  if (isDuel) info.node.addChild(skillsButton(info), 0)
  const stackCardArea = stack(isDuel, discarded)
  const cardMove = flight()
  const corner = cornerButtons(isDuel)
  const gameDebugTool = debugTool()
  const near = node(
    'near',
    {},
    hud,
    middle,
    stackCardArea,
    turnLine(operateArea.buttonbarArea),
    hero,
    buffs,
    ...handNodes,
    cardMove,
    info.node,
    ...corner,
    gameDebugTool,
  )
  const ground = node('ground', {}, table)
  // Eight seats leave less room.
  for (const part of [near, ground]) part.add(Nearer, { most: isDuel ? 1.2 : 1.15 })
  const cards = cardsInReserve()
  const overlays = { marqueeinfo: marquee(), guidePrompt: guidePrompt(), guide: guide() }
  const root = canvas([lightsInReserve(), cards, ground, roleArea, near], overlays)
  root.addChild(readingClock(operateArea.buttonbarArea))
  if (isDuel) sink(Object.assign(root.child('actionInfo')!, besideOpponent), -0.16)
  // The record covers the notch.
  const edges = root.need(NotchScreenAdapter)
  edges.notChangeNode.push(info.node, info.recordView.node)
  edges.cornerNodes.push(hud, ...corner)
  const parts = {
    cardMove,
    cardsInReserve: cards,
    gameInfo: hud.need(GameInfoView),
    battleInfo: info,
    stackCardArea,
    operateArea,
    heroSelf: hero.need(HeroCardComp),
    buffSelf: buffs,
    roleArea,
    equipArea: operateArea.equipSelf,
    spellArea: operateArea.spellArea,
    gameDebugTool,
  }
  return { root, parts }
}
