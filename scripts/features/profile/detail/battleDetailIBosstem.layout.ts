/*
 * Builds the boss's row in the same size as a participant's, so both fit the fixed step between
 * rows; BattleDetailBossComp fills it later.
 */
import { node, sprite } from '#engine'
import { tileName } from '#ui/look/look'
import { BattleDetailBossComp } from './BattleDetailBossComp'
import { detailSize } from './battleDetailItemView.layout'

export default () => {
  const picture = sprite('picture', detailSize)
  const heroName = tileName('heroName', { w: 300, size: 40, align: 'left', anchorX: 0, x: -330 })
  return node('battleDetailIBosstem', detailSize, picture, heroName).add(BattleDetailBossComp, { picture, heroName })
    .node
}
