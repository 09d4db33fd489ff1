// What the tables of two and of more players share.
import type { BattleSceneBase } from '#battle/scenes/BattleSceneBase'
import { GameDebugTool } from '#battle/scenes/GameDebugTool'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { BuffArea } from '#battle/seats/icons/BuffArea'
import { GameInfoView } from '#battle/table/GameInfoView'
import { BattleInfo } from '#battle/table/info/BattleInfo'
import { StackCardArea } from '#battle/table/StackCardArea'
import { GameCore } from '#core/GameCore'
import { Align, editBox, type Kid, layout, type Node, node } from '#engine'
import { NotchScreenAdapter } from '#ui/scene/NotchScreenAdapter'
import { lightsInReserve } from '../art/rigs/reserve'
import { commonButton, namedButton, panel } from '../prefabs/common/_look'
import { battleInfo } from '../prefabs/game/_battleInfo'
import { gameInfo } from '../prefabs/game/_gameInfo'
import { guidePrompt } from '../prefabs/game/_guidePrompt'
import { ownHand } from '../prefabs/game/_ownHand'
import { seat } from '../prefabs/game/_seat'
import { guide } from '../prefabs/win/guide/_overlay'
import { canvas, marquee } from './_scene'

/** The cards in play lie over the middle, so that what the player is asked stands free below them. */
export const middleHeight = 30

const battle = () => GameCore.currentScene as BattleSceneBase

function ownSeat() {
  const hero = seat('heroSelf', { side: -1 })
  hero.add(Align, { left: 40, bottom: 13 })
  const buffs = layout('buffSelf', { gapX: 4, anchorX: 0, w: 320, h: 32, fit: false }).node
  buffs.add(Align, { left: 206, bottom: 226 })
  return { hero, buffs }
}

/** In the corner, for everything that is not the game itself. */
function buttons(): Node {
  const stickers = namedButton('stickers', '表情', 'drama-masks', { x: -242 })
  stickers.on('click', () => battle().onClickEmojiDynamic(stickers))
  const row = node(
    'buttons',
    {},
    stickers,
    namedButton('record', '记录', 'scroll-unfurled', { x: -178, click: () => battle().clickShowRecord() }),
    namedButton('chat', '聊天', 'chat-bubble', { x: -114, click: () => battle().updateChatView() }),
    namedButton('setting', '设置', 'cog', { x: -50, click: () => battle().showSetting() }),
  )
  row.add(Align, { right: 0, top: 44 })
  return row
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
  button('restart', '重启', -52, () => tool.onRestart())
  return root
}

/**
 * `others` is where the other players sit, `middle` what a table has between them and the cards in play. Cards fly
 * between both in one space: these layers and the stack have the same origin.
 */
export function battleTable(others: Node, middle: Kid | null, explains: boolean) {
  const { nodes: handNodes, operateArea } = ownHand()
  const { hero, buffs } = ownSeat()
  const cardMove = node('cardMove', { h: 900, y: middleHeight })
  cardMove.add(Align, { left: 0, right: 0 })
  // Seats reach into its corner when many play.
  const hud = gameInfo({ scale: explains ? 1 : 0.88 })
  hud.add(Align, { left: 16, top: 16 })
  const info = battleInfo({ explains })
  const stack = node('stackCardArea', { w: 760, h: 210, y: middleHeight })
  const gameDebugTool = debugTool()
  const root = canvas(
    [
      lightsInReserve(),
      others,
      hud,
      middle,
      stack,
      ...handNodes,
      hero,
      buffs,
      cardMove,
      info,
      buttons(),
      gameDebugTool,
    ],
    { marqueeinfo: marquee(), guidePrompt: guidePrompt(), guide: guide() },
  )
  // The record covers the notch.
  root.need(NotchScreenAdapter).notChangeNode.push(info, info.need(BattleInfo).recordView.node)
  const parts = {
    cardMove,
    gameInfo: hud.need(GameInfoView),
    battleInfo: info.need(BattleInfo),
    stackCardArea: stack.add(StackCardArea),
    operateArea,
    heroSelf: hero.need(HeroCardComp),
    buffSelf: buffs.add(BuffArea),
    seatNodes: [others, operateArea.equipSelf.node, operateArea.spellArea.node],
    gameDebugTool,
  }
  return { root, parts }
}
