/*
 * Shows what the places of the chosen ladder earn, one row for each reward group of the current
 * season. Choosing a tab asks GameRankMgr for the list and the player's own place, then draws at
 * once with what is known. When GameRankMgr reports a change, everything is built anew, which is
 * how champions and the player's head get in later. The reward table itself is local, so the rows
 * do not wait for the server.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { RankingRewardConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { GameRankMgr } from '#features/ranking/GameRankMgr'
import { godOf } from '#features/ranking/window/Champions'
import { gameconf } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { RankRewardItemComp } from './RankRewardItemComp'

const { RLTLadder } = gameconf.RankingListType
const { LT1V1, LT2V2 } = gameconf.LadderType
const ladders = [
  { label: words_ch.ladderType_1, value: LT1V1 },
  { label: words_ch.ladderType_2, value: LT2V2 },
]

/** What the places of a ladder earn when its season ends. The ranking stays in sight beside it. */
export class RankRewardWin extends BaseWindow {
  override hideBanner = true
  override openingSound = ''
  tabGroup!: TabGroup
  ctrl!: ListViewCtrl

  override show(ladderType: number = LT1V1): void {
    super.show()
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    this.tabGroup.init(
      ladders,
      ladders.findIndex(({ value }) => value === ladderType),
    )
    this.redrawOn(GameRankMgr.CHANGED)
    // Requests under way may be lost with the connection, so those of the chosen ladder are made
    // again.
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, () => this.onTabChanged(this.tabGroup.selectedValue), this)
  }

  private onTabChanged(ladderType: number): void {
    GameRankMgr.instance.request(RLTLadder, ladderType)
    GameRankMgr.instance.requestOwn(RLTLadder, ladderType)
    this.redraw()
  }

  protected override redraw(): void {
    const ladder = this.tabGroup.selectedValue
    this.ctrl.removeAllItems(false)
    const season = ModeDataMgr.getCurrentLadderSeason(ladder)
    // Without a current season, or without a table for it, the list stays empty.
    const rows = season ? (ModeDataMgr.getRankRewardById(season.RankingRewardId ?? 0) ?? []) : []
    // Keeps the first row of each group, and drops rows without one. Groups 1, 2, 3, 4, 4, 4, 5
    // leave five rows. This relies on the rows of a group standing next to each other.
    const groups = rows.filter(({ ClientRewardIndex: group }, i) => group && group !== rows[i - 1]?.ClientRewardIndex)
    for (const group of groups) {
      const row = this.createRow(group, rows, ladder)
      if (row) this.ctrl.addItem(row, null, true)
    }
    this.ctrl.resizeContent()
  }

  private createRow(group: RankingRewardConfRow, rows: readonly RankingRewardConfRow[], ladder: number): Node | null {
    const row = createPrefabNode('prefabs/win/rank/rankRewardItem')
    if (!row) return null
    const view = row.need(RankRewardItemComp)
    view.data = group
    const ranks = GameRankMgr.instance
    // The list is in order of places, so place 1 is entry 0. Before the list has arrived there is
    // no champion, and the row is drawn without him.
    const first = ranks.getRankData(RLTLadder, ladder)?.rank_datas[group.Rank - 1]
    if (first && group.ClientRewardIndex <= 3) view.championHero = godOf(first)
    const own = ranks.ownPlace(RLTLadder, ladder)?.rank
    // Searches all rows and not just the first of each group: with places 4 to 6 in group 4,
    // somebody in place 5 is found there. Without a place, or with one beyond the table, no row is
    // marked.
    const ownGroup = rows.find(({ Rank }) => Rank === own)?.ClientRewardIndex
    if (ownGroup === group.ClientRewardIndex) view.own = GameCore.myUserData.baseInfo?.avatar_data
    return row
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/rank/rankRewardWin': Parameters<RankRewardWin['show']>
  }
}
