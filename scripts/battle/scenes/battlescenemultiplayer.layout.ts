/*
 * Builds the multiplayer battle scene from the shared table, with an empty role layer and no duel
 * area.
 */
import { layer } from '#ui/look/look'
import { BattleSceneMultiplayer } from './BattleSceneMultiplayer'
import { battleTable } from './battleScene.pieces'

export default () => {
  const roleArea = layer('roleArea')
  const { root, parts } = battleTable(roleArea, null, false)
  root.add(BattleSceneMultiplayer, parts)
  return root
}
