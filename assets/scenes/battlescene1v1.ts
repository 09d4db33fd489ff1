/*
 * Builds the table for two: an enemy seat at the top and a duel area in the middle of the shared
 * battle table. BattleScene1V1 gets the shared parts and those only a duel has.
 */
import { BattleScene1V1 } from '#battle/scenes/BattleScene1V1'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { DuelCardArea } from '#battle/table/DuelCardArea'
import { Align } from '#engine'
import { duelArea } from '../prefabs/game/_duelArea'
import { seat } from '../prefabs/game/_seat'
import { battleTable, middleHeight } from './_battle'

export default () => {
  const enemy = seat('heroEnemy')
  enemy.add(Align, { top: 14 })
  // Raised as far as the stack and the layer of moving cards, so their positions agree.
  const duel = duelArea({ y: middleHeight })
  const { root, parts } = battleTable(enemy, duel, true)
  root.add(BattleScene1V1, {
    ...parts,
    heroEnemy: enemy.need(HeroCardComp),
    duelArea: duel.need(DuelCardArea),
    myAttriView: parts.battleInfo.attriView,
  })
  return root
}
