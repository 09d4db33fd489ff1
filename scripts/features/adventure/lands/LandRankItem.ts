/*
 * Fills one row of a land's ranking, with a picture instead of a number for the first three.
 */
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import { color } from '#ui/look/look'

const crownedPlaces = 3

/** One of those who got furthest in a land. */
export class LandRankItem extends Component {
  topRankSp!: Sprite
  rankLabel!: Label
  nicknameLabel!: Label
  timeLabel!: Label

  updateView({ rank, nickname, score }: gamedef.UserRankData): void {
    const isCrowned = rank <= crownedPlaces
    // Rank 3 shows its picture and no number, rank 4 the number alone.
    this.topRankSp.picture = isCrowned ? `base/rank/rank_${rank}` : ''
    this.rankLabel.text = isCrowned ? '' : String(rank)
    this.nicknameLabel.text = nickname
    this.nicknameLabel.color = this.timeLabel.color = isCrowned ? color.gold : color.text
    // The score is read as a map id; an unknown one leaves the text empty.
    this.timeLabel.text = WSQZDataMgr.getMapData(score)?.Name ?? ''
  }
}
