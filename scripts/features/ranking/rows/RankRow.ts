import { Component, type Sprite } from '#engine'
import { ownEntry, type PlayerCell } from '#features/ranking/cells/PlayerCell'
import type { RankCell } from '#features/ranking/cells/RankCell'
import type { gamedef } from '#schema/messages'

/** How high a row is while nothing is unfolded below it. */
export const rowHeight = 114

/** Somebody in a ranking; without an entry it is the player himself, who has no place in it. */
export abstract class RankRow extends Component {
  ground!: Sprite
  place!: RankCell
  person!: PlayerCell

  /** The first three shine, each in his metal; the player's own row below the list always does. */
  protected fill(entry: gamedef.UserRankData | null, isOwn = false): void {
    const rank = entry?.rank ?? 0
    this.place.rank = rank
    this.person.player = entry ?? ownEntry()
    const metal = rank > 0 && rank <= 3 ? `base/rank/bg_db_0${rank}` : 'kit/row'
    this.ground.picture = isOwn ? 'kit/row_selected' : metal
  }
}
