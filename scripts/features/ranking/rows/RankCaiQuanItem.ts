/*
 * Adds wins and win rate to the common row. rankData serves the rows of the list and also tells
 * the unfolding part whose places to ask for; showOwn and setEmptyDataView serve the player's own
 * row.
 */
import type { Label, Node } from '#engine'
import type { gamedef } from '#schema/messages'
import type { MoreRanks } from './MoreRanks'
import { RankRow } from './RankRow'

/** A player in the ranking of the game of stones. */
export class RankCaiQuanItem extends RankRow {
  winCount!: Label
  winRate!: Label
  more!: MoreRanks
  moreBtn!: Node

  set rankData(entry: gamedef.UserRankData) {
    this.fill(entry)
    this.more.userId = entry.user_id
    this.showRecord(entry)
  }

  set isShowMore(shown: boolean) {
    this.moreBtn.active = shown
  }

  showOwn(entry: gamedef.UserRankData): void {
    this.fill(entry, true)
    this.showRecord(entry)
  }

  /** The player himself has no place. */
  setEmptyDataView(): void {
    this.fill(null, true)
    this.showRecord(null)
  }

  private showRecord(entry: gamedef.UserRankData | null): void {
    const record = entry?.rps1v1_record
    const wins = Number(record?.win_count ?? 0)
    this.winCount.text = record ? String(wins) : ''
    // 2 wins of 3 give 66%, rounded down. With no games the division is by 1 and gives 0%, while a
    // missing record leaves the text empty.
    this.winRate.text = record ? `${Math.floor((wins * 100) / (Number(record.total_count) || 1))}%` : ''
  }
}
