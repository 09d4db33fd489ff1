/*
 * Draws one level of the battle pass track and claims it on touch. Setting levelData fills in what
 * depends on the table row and then calls updateView, which reads the player's progress from
 * bpData and can be called again by itself when that changes. The click handler relies on the
 * nodes that updateView switched, so what can be taken matches what is seen.
 */
import type { BattlePassLevelConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { showFirst } from '#features/quest/pieces/showFirst'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import type { ItemComp } from '#ui/tiles/items/ItemComp'

/** A level of the season, with what everybody gets and what the advanced pass adds. */
export class BattlepassLevelItem extends Component {
  baseBg!: Sprite
  baseItem!: ItemComp
  advanceBg!: Sprite
  advancedItem!: ItemComp
  /** Light round a reward that waits. */
  getBaseNode!: Node
  getAdvanceNode!: Node
  warningBaseNode!: Node
  warningAdvancedNode!: Node
  /** Lie over the ground of what was taken. */
  baseMask!: Node
  advanceMask!: Node
  great!: Node
  advanceLockNode!: Node
  way!: Node
  tabBg!: Sprite
  levelLabel!: Label
  private row: BattlePassLevelConfRow | null = null

  get levelData(): BattlePassLevelConfRow | null {
    return this.row
  }
  /**
   * Null forgets the row without touching the picture; updateView and onClick then do nothing.
   */
  set levelData(row: BattlePassLevelConfRow | null) {
    this.row = row
    if (!row) return
    // The ground alternates between odd and even levels, so neighbouring columns can be told
    // apart.
    const kind = row.Level % 2 ? '02' : '01'
    this.baseBg.picture = `popup/battlepass/bg_db_d_${kind}`
    this.advanceBg.picture = `popup/battlepass/bg_db_g_${kind}`
    this.great.active = !!row.ClientRewardType
    this.levelLabel.text = StringUtils.Format(words_ch.bp_level_desc, row.Level)
    showFirst(this.baseItem, row.Reward)
    showFirst(this.advancedItem, row.AdvanceReward)
    // Comes last because it builds on the stored row and the tiles filled just above.
    this.updateView()
  }

  updateView(): void {
    if (!this.row) return
    const { bpData } = UserDataMgr
    const { Level } = this.row
    const isReached = Level <= bpData.currentLevel
    const isCurrent = Level === bpData.currentLevel
    const taken = bpData.getLevelRewardData(Level)
    const due = bpData.rewardsDue(Level)
    this.baseItem.isRewarded = !!taken?.reward_time
    this.advancedItem.isRewarded = !!taken?.advance_reward_time
    // A touch takes what waits at a level. Where nothing does, it tells of the reward.
    for (const tile of [this.baseItem, this.advancedItem]) {
      // Both tiles go by both rewards. If just the common one waits, the advanced tile must keep
      // its tip back too, or a touch there would claim and open a tip at once.
      tile.enableNativeClickTips = !due.common && !due.advanced
    }
    // The light and the red dot of a reward switch together; the getters below read the dot.
    this.getBaseNode.active = this.warningBaseNode.active = due.common
    this.getAdvanceNode.active = this.warningAdvancedNode.active = due.advanced
    this.baseMask.active = !!taken?.reward_time
    this.advanceMask.active = !!taken?.advance_reward_time
    this.advanceLockNode.active = !bpData.hasAdvanced
    this.way.active = isReached
    // Done means both rewards taken. A level with just the common one taken keeps the look of a
    // reached level.
    const isDone = !!taken?.reward_time && !!taken.advance_reward_time
    // The tab has three looks: b for levels not reached, a for reached ones, c for those that are
    // done.
    this.tabBg.picture = `popup/battlepass/bg_qh_${isReached ? (isDone ? 'c' : 'a') : 'b'}`
    // The current level stands out by a larger tab and, below, a larger number.
    Object.assign(this.tabBg.node, isCurrent ? { width: 108, height: 48 } : { width: 84, height: 40 })
    this.levelLabel.color = isReached && !isDone ? 0xffffff : 0xa4b3db
    this.levelLabel.size = isCurrent ? 28 : 22
  }

  /**
   * Hides the grounds and the tab but leaves items, masks and lights alone.
   */
  setBgActive(isShown: boolean): void {
    for (const { node } of [this.baseBg, this.advanceBg, this.tabBg]) node.active = isShown
  }

  /**
   * Lasts until the next updateView, which sets the masks from the claims again.
   */
  setNotMask(): void {
    for (const mask of [this.baseMask, this.advanceMask]) mask.active = false
  }

  /**
   * Tells the state as of the last updateView, not that of bpData at this moment.
   */
  get baseCanReward(): boolean {
    return this.warningBaseNode.active
  }

  get advancedCanReward(): boolean {
    return this.warningAdvancedNode.active
  }

  onClick(): void {
    const { COMMON } = cmsg.CReqBattlePassGetReward.GetType
    // Without this check a touch on a level with nothing due would still send a request.
    if (!this.row || (!this.baseCanReward && !this.advancedCanReward)) return
    // Nothing is marked as taken here; the look changes once the answer has reached bpData and
    // updateView runs.
    WebSocketMgr.instance.ReqGetBattlePassReward(this.row.Level, COMMON)
  }
}
