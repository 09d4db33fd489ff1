// The most that a battle ever shows: eight seats with all that can hang on them, and cards everywhere.

import { board } from '#battle/scenes/table.pieces'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { seat } from '#battle/seats/seat.pieces'
import { BattleMgr } from '#battle/state/BattleMgr'
import { GameInfoView } from '#battle/table/GameInfoView'
import { gameInfo } from '#battle/table/info/gameInfo.pieces'
import { GameCore } from '#core/GameCore'
import { layout, type Node, node, sprite, tween } from '#engine'
import { gameconf } from '#schema/messages'
import { publicCard } from './battleTable'
import { buff, lay, modes, sampleBattle } from './sampleBattle'

/**
 * Heroes, places and roles go together by index, so a table of more than eight roles needs longer
 * lists here.
 */
const heroes = [62, 33, 13, 10, 16, 21, 24, 28]
const places: [x: number, y: number][] = [
  [-683, -297],
  [695, 40],
  [444, 252],
  [233, 300],
  [22, 300],
  [-189, 300],
  [-400, 252],
  [-695, 40],
]
const { CZTEquip, CZTJudge } = gameconf.CardZoneType

export function fullTable(): Node {
  const root = node('table', { w: 1600, h: 900 }, sprite('ground', { picture: 'popup/battle_bg_4' }), board(false).root)
  const roles = sampleBattle(8, modes.identity)
  // BattleMgr is shared: the table built last is the one that moving cards belong to.
  BattleMgr.cardMoveNode = root
  for (const [i, role] of roles.entries()) {
    const [x, y] = places[i]!
    const card = root.addChild(seat(`seat ${role.seat}`, { x, y })).need(HeroCardComp)
    card.roleId = role.id
    role.hero_id = heroes[i]!
    Object.assign(role, { maxHp: 30, strength: 6, intellect: 8, speed: 5, pubCardCount: 4, buildCardCount: 2 })
    // Runs through 0, 1 and 2, so the eight seats get 0, 1, 2, 0, 1, 2, 0, 1.
    role.mainStat = i % 3
    // The own seat keeps its hero and numbers but gets no equipment, judgement cards, buffs or
    // guide.
    if (role.isSelf) continue
    // Of the places, those at x -683 and -695 are left of -600.
    if (x < -600) card.buffIsRight = true
    lay(role, CZTEquip, 16, 23, 28)
    lay(role, CZTJudge, 10)
    for (const id of [2, 40, 90]) buff(role, id, { duration: 2 })
    // Object.assign returns the card itself, so both flags are set before the update is called on
    // it.
    Object.assign(card, { isGuide: true, activate: true }).updateActiveAndSelect()
  }
  BattleMgr.getRoleById(3)!.isActioning = true
  const hud = gameInfo({ x: -650, y: 382 })
  Object.assign(hud.need(GameInfoView), { startTime: GameCore.serverTimeStamp - 372, pileCount: 86, turn: 5 })
  // Templates alternate between 78 and 79 and suits run from 1 to 4: the fifth card (i = 4) is
  // template 78, suit 1, number 5.
  const cards = (count: number) => Array.from({ length: count }, (_, i) => publicCard(78 + (i % 2), 1 + (i % 4), 1 + i))
  root.addChild(hud)
  root.addChild(layout('stack', { gapX: -20, scale: 0.73, y: 10 }, ...cards(7)).node)
  root.addChild(layout('hand', { gapX: -38, x: 10, y: -343 }, ...cards(8)).node)
  return root
}

/** Cards for everybody, again and again. */
export function deal(root: Node): void {
  // Adds one card for each place, so a second call on the same root adds eight more. The step of 0
  // seconds puts a card back in the middle, from where the next round starts.
  for (const [x, y] of places) {
    const card = root.addChild(publicCard(0))
    card.scale = 0.73
    tween(card).to(0.6, { x, y }, 'smooth').to(0, { x: 0, y: 0 }).repeat().start()
  }
}
