import { BattleSceneMultiplayer } from '#battle/scenes/BattleSceneMultiplayer'
import { battleTable } from './_battle'
import { layer } from './_scene'

export default () => {
  const roleArea = layer('roleArea')
  const { root, parts } = battleTable(roleArea, null, false)
  root.add(BattleSceneMultiplayer, { ...parts, roleArea })
  return root
}
