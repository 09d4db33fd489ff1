import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import type { BattlePassLevelConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { Component, type Label } from '#engine'
import type { RewardTiles } from '#features/quest/pieces/RewardTiles'

/** The next level that is worth looking forward to. */
export class FeaturedLevel extends Component {
  levelLabel!: Label
  itemName!: Label
  advancedItem!: RewardTiles
  baseItem!: RewardTiles

  show({ Level, Reward = [], AdvanceReward = [] }: BattlePassLevelConfRow): void {
    this.levelLabel.text = `${StringUtils.Format(words_ch.bp_level_desc, Level)}级`
    this.itemName.text = ItemDataMgr.getItemDataById(AdvanceReward[0]?.Id ?? 0)?.Name ?? ''
    this.advancedItem.show(AdvanceReward.slice(0, 1))
    this.baseItem.show(Reward.slice(0, 1))
  }
}
