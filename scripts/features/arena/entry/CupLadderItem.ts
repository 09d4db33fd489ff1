import { GameStyles } from '#common/GameStyles'
import type { ArenaRewardConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Sprite } from '#engine'
import type { LayoutComp } from '#ui/lists/LayoutComp'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/items/ItemComp'

/** On phones fewer are larger, so that their numbers leave something of the pictures, and keep off the words. */
const itemsShown = () => (GameCore.isNative ? 2 : 3)
const phoneScales = [0.6, 0.48]

/** A cup in short: its name, how it is won and what comes with it. */
export class CupLadderItem extends Component {
  bg!: Sprite
  cupImg!: RuntimeImg
  cupName!: Label
  conditionLabel!: Label
  rewards!: LayoutComp

  setData({ TotalWin, Name, Reward = [] }: ArenaRewardConfRow, isReached: boolean): void {
    this.bg.picture = isReached ? 'kit/row_ready' : 'kit/row'
    this.cupImg.load(`arena_cup/${TotalWin}`)
    this.cupName.text = Name
    this.conditionLabel.text = StringUtils.Format(words_ch.arena_reward_conditon, TotalWin)
    if (isReached) this.conditionLabel.color = GameStyles.color_yellow
    // The best come last.
    this.rewards.initLayout(Reward.slice(-itemsShown()).map(({ Id, Count }) => ({ item_id: Id, count: Count })))
    const row = this.rewards.node
    if (GameCore.isNative) row.scale = phoneScales[row.children.length - 1] ?? row.scale
    // A touch leads to all cups, which tell more of their rewards.
    for (const item of row.children) {
      Object.assign(item.need(ItemComp), { seenAt: row.scale, enableNativeClickTips: false })
    }
  }
}
