/*
 * Builds the node tree of the guide battle and hands its parts to GuideScene. The helpers
 * opponent, ownSeat and buttonbar each make one piece; the default function arranges these with
 * the hand, the middle of the table and the overlay. GuideScene is added at the end because its
 * data refers to parts that must exist by then. One scene carries all three lessons, keyed 1 to 3,
 * so the same nodes serve one battle after the other.
 */
import { lightsInReserve } from '#assets/art/rigs/reserve'
import { barLook, ownHand, quieten } from '#battle/hand/cards/ownHand.pieces'
import { duelScale, middleHeight } from '#battle/scenes/battleScene.pieces'
import { board } from '#battle/scenes/table.pieces'
import { TimeBarSmall } from '#battle/seats/attachments/TimeBarSmall'
import timebarSmall from '#battle/seats/attachments/timebarSmall.layout'
import { OtherEquipArea } from '#battle/seats/equip/OtherEquipArea'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { seat } from '#battle/seats/seat.pieces'
import { battleInfo } from '#battle/table/info/battleInfo.pieces'
import { StackCardArea } from '#battle/table/StackCardArea'
import { Align, Button, Glass, type Node, node, RevealWhenPainted } from '#engine'
import { GuideComp } from '#ui/guide/GuideComp'
import { GuideView } from '#ui/guide/GuideView'
import { guide } from '#ui/guide/overlay.pieces'
import { commonButton, layer, roundButton } from '#ui/look/look'
import { canvas } from '#ui/look/scene'
import { Nearer } from '#ui/screen/Nearer'
import { WinMgr } from '#ui/windows/WinMgr'
import { battle1 } from './battle1'
import { battle2 } from './battle2'
import { battle3 } from './battle3'
import { GuideScene } from './GuideScene'

/** Steps that wait for the button, and the one that waits for the player's own hero. */
const confirmSteps = [1007, 1010, 2007, 2011, 2015, 2020, 2022, 2025, 3006, 3008, 3011, 3014, 3018, 3023, 3025, 3028]
/**
 * The lessons name actions only. A step that should wait for the hero or for the confirm button
 * has to stand in one of these two lists as well.
 */
const ownHeroSteps = [2017]

function opponent() {
  const enemy = seat('heroEnemy', { scale: duelScale })
  enemy.add(Align, { top: 12 })
  const equipment = node('equipment', { x: 6, y: 8 })
  // The time bar starts hidden, since the enemy has nothing to wait for until guideEnemyDrawCards.
  const time = Object.assign(timebarSmall(), { y: -157, active: false })
  for (const part of [equipment, time]) enemy.addChild(part)
  const enemyEquipArea = equipment.add(OtherEquipArea)
  return {
    enemy,
    parts: { enemyHero: enemy.need(HeroCardComp), enemyEquipArea, enemyTimebar: time.need(TimeBarSmall) },
  }
}

function ownSeat(): Node {
  const self = seat('heroSelf', { side: -1, scale: duelScale })
  self.add(Align, { left: 24, bottom: 13 })
  self.add(GuideComp, { guideIds: ownHeroSteps })
  return self
}

/** What the player can answer. */
function buttonbar() {
  const { button, beside, end } = barLook()
  const cancelBtn = commonButton('cancel', { text: '取消', kind: 'second', x: -beside, ...button })
  const confirmBtn = commonButton('confirm', { text: '确定', x: beside, ...button })
  const endBtn = commonButton('endTurn', { text: '结束回合', kind: 'danger', x: end, ...button })
  for (const { node } of [cancelBtn, confirmBtn, endBtn]) quieten(node.need(Button))
  confirmBtn.node.add(GuideComp, { guideIds: confirmSteps })
  // The keys of this object are spread straight into the data of GuideScene, so they must keep the
  // names of its fields. The bar itself starts hidden until the lesson calls for it, as in steps
  // 2011 and 2015.
  return { btnNode: node('buttonbar', { active: false }, cancelBtn, confirmBtn, endBtn), cancelBtn, confirmBtn, endBtn }
}

export default () => {
  const { enemy, parts } = opponent()
  const self = ownSeat()
  const { operateArea, equipSelf } = ownHand()
  const spellArea = node('spells', { w: 184, h: 0, anchorY: 0 })
  spellArea.add(Align, { right: 16, bottom: 40 })
  const stackNode = node('stackCardArea', { w: 760, h: 210, y: middleHeight })
  // Shares its height on the table with stackNode, so effects played on cardMove appear level with
  // the cards that lie there. No width is given, as the Align below ties both sides to the parent.
  const cardMove = node('cardMove', { h: 900, y: middleHeight })
  cardMove.add(Align, { left: 0, right: 0 })
  const bar = buttonbar()
  const multiNode = node('options', { y: -188 })
  const info = battleInfo({ explains: true })
  const cards = [operateArea, spellArea, bar.btnNode, multiNode, cardMove]
  const near = node('near', {}, enemy, stackNode, self, equipSelf, ...cards, info)
  // Nearer works on the seats, cards and buttons, with 1.2 as its limit; the board is not among
  // the children of near and keeps its size.
  near.add(Nearer, { most: 1.2 })
  const { root: table, pileCountLabel } = board(true)
  // Nobody counts what the lesson deals.
  pileCountLabel.node.parent!.active = false
  const battleNode = layer('battle', table, near)
  battleNode.add(RevealWhenPainted, { isRunning: true })
  const setting = roundButton('setting', 'cog', { click: () => WinMgr.showWin(WinMgr.SETTING) })
  setting.node.add(Align, { right: 24, top: 24 })
  const overlay = guide()
  // The settings button is named as free so that it can be pressed amid a step without moving the
  // lesson on.
  Object.assign(overlay.need(GuideView), { free: setting.node, cards: stackNode })
  // The skills introduce themselves, whatever else is to be touched.
  overlay.add(Glass, { shown: spellArea })
  const root = canvas([lightsInReserve(), battleNode, setting], { guide: overlay })
  // The spread parts and bar bring enemyHero, enemyEquipArea, enemyTimebar and the buttons.
  // Whatever is renamed in a helper above must be renamed in GuideScene too.
  root.add(GuideScene, {
    lessons: { 1: battle1, 2: battle2, 3: battle3 },
    selfHero: self.need(HeroCardComp),
    ...parts,
    battleNode,
    handCardContainer: operateArea,
    selfEquipArea: equipSelf,
    weapon: equipSelf.weapon,
    treasury: equipSelf.tressure,
    stackCardContainer: stackNode.add(StackCardArea),
    cardMove,
    spellArea,
    battleInfo: info,
    ...bar,
    multiNode,
  })
  return root
}
