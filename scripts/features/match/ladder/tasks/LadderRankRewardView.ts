/*
 * Lays the reward banners of a season side by side and scrolls to the next one to claim. `init`
 * finds the player's current rank among the rows, builds a banner for each row with a known rank,
 * then sizes and scrolls the list. When a claim succeeds the banners stay and only refresh their
 * state, and a warning event tells the rest of the interface.
 */
import { WarningEvent } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { LadderRankRewardItem } from './LadderRankRewardItem'

/** A share of the whole way. */
const scrollPerBanner = 0.069
/** A banner as it is drawn; higher lists have larger ones. */
const size = { w: 206, h: 752 }

/** One reward for each rank of the season. */
export class LadderRankRewardView extends Component {
  listCtrl!: ListViewCtrl
  private ladderType = 0

  init(ladderType: number, seasonId: number): void {
    this.ladderType = ladderType
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPLADDERRANKREWARD, this.onReward, this)
    const record = UserDataMgr.ladderData.getLadderData(seasonId, ladderType)
    if (!record) return
    const rows = ModeDataMgr.getLadderReward(seasonId, ladderType)
    // The current row is the last one not above the player's rank, given rows in rising order.
    // With rows for 1, 2 and 4 and a player at 3, the second is taken because 4 > 3. The last row
    // has no successor and matches only its own rank; beyond it the index is -1 and no banner is
    // current.
    const current = rows.findIndex(({ Rank }, i) => {
      const next = rows[i + 1]
      return next ? next.Rank > record.rank : Rank === record.rank
    })
    // Banners fill the height of the list: at 1128 the scale is 1.5 and a banner takes 309 of the
    // width.
    const scale = this.listCtrl.node.height / size.h
    this.listCtrl.initListCtrl(size.w * scale, size.h * scale)
    for (const [i, row] of rows.entries()) {
      if (!ModeDataMgr.getLadderScoreByRank(row.Rank)) {
        console.error('段位reward找不到对应ladderScore的段位')
        continue
      }
      const banner = createPrefabNode('prefabs/win/ladder/ladderRankRewardItem')
      banner?.need(LadderRankRewardItem).init(row, i === current, rows[i + 1])
      if (banner) this.listCtrl.addItem(Object.assign(banner, { scale }))
    }
    // The content must have its final width before `scrollTo` below, which works with a share of
    // it.
    this.listCtrl.resizeContent()
    // The first unclaimed rank, reached or not, is shown with one banner before it: index 5
    // scrolls to 0.069 * 4 = 0.276.
    const unclaimed = rows.findIndex(({ Rank }) => !record.rank_rewards[Rank])
    this.listCtrl.scrollTo(scrollPerBanner * (unclaimed - 1), 0.3)
  }

  private onReward({ error_code }: cmsg.CRespLadderRankReward): void {
    if (error_code) return
    // The banners read the record themselves, so all are refreshed without finding out which one
    // was claimed.
    for (const banner of this.listCtrl.items) banner.need(LadderRankRewardItem).updateItem()
    GameCore.emitWarning(WarningEvent.ladderReward, this.ladderType)
  }
}
