/*
 * Fills the panel for one level: its number, the name of its first advanced reward, and one tile
 * each from the advanced and the common rewards. If that first advanced reward is a ring or
 * border, the portrait is switched on as well and wears it.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { BattlePassLevelConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label } from '#engine'
import type { Look } from '#features/profile/cosmetics/Look'
import type { RewardTiles } from '#features/quest/pieces/RewardTiles'
import { gameconf } from '#schema/messages'

const { ITAvatarBorder, ITGameBorder } = gameconf.ItemType
const worn: readonly number[] = [ITAvatarBorder, ITGameBorder]

/** The next level that is worth looking forward to. */
export class FeaturedLevel extends Component {
  levelLabel!: Label
  itemName!: Label
  advancedItem!: RewardTiles
  baseItem!: RewardTiles
  /** The player himself, in the ring or border that he can win. */
  portrait!: Look

  show({ Level, Reward = [], AdvanceReward = [] }: BattlePassLevelConfRow): void {
    this.levelLabel.text = StringUtils.Format(words_ch.level_n, Level)
    // Without an advanced reward the id looked up is 0. A prize that is not found leaves the name
    // empty and the portrait hidden.
    const prize = ItemDataMgr.getItemDataById(AdvanceReward[0]?.Id ?? 0)
    this.itemName.text = prize?.Name ?? ''
    this.advancedItem.show(AdvanceReward.slice(0, 1))
    this.baseItem.show(Reward.slice(0, 1))
    const isWorn = !!prize && worn.includes(prize.ItemType)
    this.portrait.node.active = isWorn
    // A hidden portrait keeps what it wore last, which the next wearable prize replaces.
    if (!isWorn) return
    this.portrait.only(prize.ItemType)
    this.portrait.wear(new Map([[prize.ItemType, prize.EffectId ?? 0]]))
  }
}
