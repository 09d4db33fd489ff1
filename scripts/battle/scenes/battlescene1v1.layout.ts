/*
 * Builds the scene of a one against one battle: the enemy's seat and held cards hang at the top in
 * a role layer of their own, the duel area lies at middle height, and both go into the shared
 * battle table. The finished parts are then handed to the scene component.
 */
import { HeldCards } from '#battle/seats/attachments/HeldCards'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { seat } from '#battle/seats/seat.pieces'
import { Align, node } from '#engine'
import { Nearer } from '#ui/screen/Nearer'
import { BattleScene1V1 } from './BattleScene1V1'
import { battleTable, duelScale, middleHeight } from './battleScene.pieces'
import { DuelCardArea } from './duel/DuelCardArea'
import { duelArea } from './duel/duelArea.pieces'

export default () => {
  const enemy = seat('heroEnemy', { scale: duelScale })
  enemy.add(Align, { top: 12 })
  const heroEnemy = enemy.need(HeroCardComp)
  const held = node('held')
  held.add(Align, { centerX: -212, top: 78 })
  const roleArea = node('roleArea', {}, held, enemy)
  roleArea.add(Nearer)
  const duel = duelArea({ y: middleHeight })
  const { root, parts } = battleTable(roleArea, duel, true)
  // HeldCards joins its node here, and the enemy's hero card needs that reference to reach cards
  // that lie outside its own seat.
  Object.assign(heroEnemy, { enableTips: true, isTopDir: true, held: held.add(HeldCards) })
  root.add(BattleScene1V1, {
    ...parts,
    heroEnemy,
    duelArea: duel.need(DuelCardArea),
    stackPlace: parts.stackCardArea.node.need(Align),
    myAttriView: parts.battleInfo.attriView,
  })
  return root
}
