import { BattleSceneMultiplayer } from '#battle/scenes/BattleSceneMultiplayer'
import { Align, node } from '#engine'
import { battleTable } from './_battle'

export default () => {
  // As high as the design on every screen: seats have their places from its middle.
  const roleArea = node('roleArea', { h: 900 })
  roleArea.add(Align, { left: 0, right: 0, top: 0 })
  const { root, parts } = battleTable(roleArea, null, false)
  root.add(BattleSceneMultiplayer, { ...parts, roleArea })
  return root
}
