import { StringUtils } from '#common/StringUtils'
import type { BattlePassLevelConfRow, ItemPair } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import type { ItemComp } from '#ui/tiles/ItemComp'

/** One of the two rewards of a level. */
export interface LevelReward {
  ground: Sprite
  item: ItemComp
  /** Light and dot of a reward that waits. */
  due: readonly Node[]
}

function fill({ item }: LevelReward, [first]: readonly ItemPair[] = []): void {
  item.enableTips = true
  item.item = first ? { item_id: first.Id, count: first.Count > 1 ? first.Count : 0 } : null
}

function mark({ item, due }: LevelReward, isDue: boolean, isTaken: boolean): void {
  if (item.isRewarded !== isTaken) item.isRewarded = isTaken
  // A touch takes what waits, and tells of everything else.
  item.enableNativeClickTips = !isDue
  for (const part of due) part.active = isDue
}

/** A level of the season, with what everybody gets and what the advanced pass adds. */
export class BattlepassLevelItem extends Component {
  common!: LevelReward
  advanced!: LevelReward
  great!: Node
  advanceLockNode!: Node
  way!: Node
  tabBg!: Sprite
  levelLabel!: Label
  private row!: BattlePassLevelConfRow

  get levelData(): BattlePassLevelConfRow {
    return this.row
  }
  set levelData(row: BattlePassLevelConfRow) {
    this.row = row
    const kind = row.Level % 2 ? '02' : '01'
    this.common.ground.picture = `popup/battlepass/bg_db_d_${kind}`
    this.advanced.ground.picture = `popup/battlepass/bg_db_g_${kind}`
    this.great.active = !!row.ClientRewardType
    this.levelLabel.text = StringUtils.Format(words_ch.bp_level_desc, row.Level)
    fill(this.common, row.Reward)
    fill(this.advanced, row.AdvanceReward)
    this.updateView()
  }

  updateView(): void {
    const { bpData } = UserDataMgr
    const { Level } = this.row
    const isReached = Level <= bpData.currentLevel
    const isCurrent = Level === bpData.currentLevel
    const taken = bpData.getLevelRewardData(Level)
    const due = bpData.rewardsDue(Level)
    mark(this.common, due.common, !!taken?.reward_time)
    mark(this.advanced, due.advanced, !!taken?.advance_reward_time)
    this.advanceLockNode.active = !bpData.hasAdvanced
    this.way.active = isReached
    const isDone = !!taken?.reward_time && !!taken.advance_reward_time
    this.tabBg.picture = `popup/battlepass/bg_qh_${isReached ? (isDone ? 'c' : 'a') : 'b'}`
    Object.assign(this.tabBg.node, isCurrent ? { width: 108, height: 48 } : { width: 84, height: 40 })
    this.levelLabel.color = isReached && !isDone ? 0xffffff : 0xa4b3db
    this.levelLabel.size = isCurrent ? 28 : 22
  }

  onClick(): void {
    const { common, advanced } = UserDataMgr.bpData.rewardsDue(this.row.Level)
    const { COMMON } = cmsg.CReqBattlePassGetReward.GetType
    if (common || advanced) WebSocketMgr.instance.ReqGetBattlePassReward(this.row.Level, COMMON)
  }
}
