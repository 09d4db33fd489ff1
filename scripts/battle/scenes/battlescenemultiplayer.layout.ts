import { Align, node } from '#engine'
import { BattleSceneMultiplayer } from './BattleSceneMultiplayer'
import { battleTable } from './battleScene.pieces'

export default () => {
  const roleArea = node('roleArea')
  roleArea.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  const { root, parts } = battleTable(roleArea, null, false)
  root.add(BattleSceneMultiplayer, parts)
  return root
}
