/*
 * Shows one rank of a season as a banner and lets its reward be claimed. `init` draws what depends
 * on the rank reached and ends in `updateItem`, which can be called again alone once a claim is
 * answered. Both read the player's record afresh through `record`, which needs the row stored by
 * `init`. A click only sends the request; the banner changes when `LadderRankRewardView` calls
 * `updateItem` after the answer.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { LadderSeasonRewardConfRow } from '#common/tables/rows'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Progress, type Sprite } from '#engine'
import { starsToFill, starsWithin } from '#features/match/ladder/ranks'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import { getLadderRankIconPath } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { EfeMgr } from '#ui/scene/EfeMgr'
import type { ItemComp } from '#ui/tiles/items/ItemComp'

const lockedColor = 0x7f8cc0

/** A rank of the season as a banner: its reward, and the way to the next one. */
export class LadderRankRewardItem extends Component {
  bg!: RuntimeImg
  cloth!: Sprite
  light!: Node
  rankIcon!: RuntimeImg
  itemComp!: ItemComp
  rankLv!: Sprite
  bar!: Progress
  barNode!: Node
  step!: Sprite
  stars!: Label
  readyNode!: Node
  claimedNode!: Node
  lockNode!: Node
  private m_data: LadderSeasonRewardConfRow | null = null
  /**
   * The glow around a reward that can be taken; it is kept so that the next `updateItem` can
   * destroy it.
   */
  private isRewardNode: Node | null = null

  init(row: LadderSeasonRewardConfRow, isCurrent: boolean, next: LadderSeasonRewardConfRow | undefined): void {
    this.m_data = row
    // A rank without a score row falls back to the first emblem and no stars; the list view leaves
    // such rows out before they get here.
    const { MainRank = 1, TotalStar = 0 } = ModeDataMgr.getLadderScoreByRank(row.Rank) ?? {}
    const own = this.record
    const isReached = !!own && row.Rank <= own.rank
    this.bg.load(`popup/ladder/bg_dw_0${isCurrent ? 1 : 2}`)
    this.cloth.picture = `ladder/banner_${MainRank}`
    this.cloth.color = isReached ? 0xffffff : lockedColor
    this.rankIcon.load(getLadderRankIconPath(MainRank))
    this.rankLv.picture = `popup/ladder/rank_${row.Rank}`
    this.step.picture = `ladder/step${isReached ? '_reached' : ''}`
    this.stars.text = String(TotalStar)
    this.stars.color = isReached ? 0x4a2206 : 0xb9c6e6
    this.lockNode.active = !isReached
    // The bar leads to the following banner, so the last one has none.
    this.barNode.active = !!next
    // Ranks already passed are full, and ranks ahead or a missing record are empty. In the current
    // one the bar shows the share of stars won: if the rank begins at 12 stars and the next at 16,
    // a player with 14 gets (14 - 12) / 4 = 0.5.
    if (own && row.Rank < own.rank) this.bar.value = 1
    else if (own && isCurrent) {
      const span = starsToFill(row.Rank)
      // The span is 0 when the next rank has no score row, and the check keeps that from becoming
      // a division by zero.
      this.bar.value = span > 0 ? starsWithin({ rank: row.Rank, star: own.star }) / span : 0
    } else this.bar.value = 0
    // A banner has room for one item, so only the first reward of the row is shown.
    const prize = row.Reward?.[0]
    if (prize) {
      Object.assign(this.itemComp, {
        enableName: true,
        enableTips: true,
        item: { item_id: prize.Id, count: prize.Count },
      })
    }
    this.updateItem()
  }

  /**
   * Looked up on each use rather than stored, so a record replaced after an answer is seen at
   * once.
   */
  private get record(): gamedef.LadderData | undefined {
    return this.m_data ? UserDataMgr.ladderData.getLadderData(this.m_data.SeasonId, this.m_data.LadderType) : undefined
  }

  updateItem(): void {
    // Claimed wins over ready: a rank counts as ready only if it is reached and its entry in
    // `rank_rewards` is still empty.
    const { record, m_data } = this
    const isClaimed = !!m_data && !!record?.rank_rewards[m_data.Rank]
    const isReady = !!m_data && !!record && m_data.Rank <= record.rank && !isClaimed
    this.light.active = isReady
    this.readyNode.active = isReady
    this.claimedNode.active = isClaimed
    this.itemComp.isRewarded = isClaimed
    // A touch on what can be taken takes it; on phones any other one tells what it is.
    this.itemComp.enableNativeClickTips = !isReady
    // The old glow goes first, since this method runs again on a banner that may already have one.
    this.isRewardNode?.destroy()
    this.isRewardNode = null
    if (!isReady) return
    EfeMgr.playEffLoop(EfeMgr.sign_ani, this.itemComp.node, undefined, undefined, 1.4, effect => {
      effect.index = 0
      this.isRewardNode = effect
    })
  }

  /**
   * The whole banner can be clicked in any state, so the conditions of `isReady` are checked again
   * here and a locked or claimed rank sends nothing.
   */
  onClickGetReward(): void {
    const { record, m_data } = this
    if (!m_data || !record) return
    const { Rank, LadderType, SeasonId } = m_data
    if (Rank > record.rank || record.rank_rewards[Rank]) return
    WebSocketMgr.instance.ReqLadderRankReward(Rank, LadderType, SeasonId)
  }
}
