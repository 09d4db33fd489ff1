import { GameCore } from '#core/GameCore'
import { Component, type Label, type Sprite } from '#engine'
import { gamesLine, rateLine } from './records'

/** How often somebody played something, and how well. */
export class RecordCell extends Component {
  games!: Label
  rate!: Label
  /** Round the sign, as much of it golden as was won. */
  ring: Sprite | null = null

  show(wins = 0, games = 0): void {
    this.games.text = gamesLine(games)
    const rate = rateLine(wins, games)
    // Phones have no room for its name there, and the ring shows what it is.
    this.rate.text = this.ring && GameCore.isNative ? rate.replace(/^.*：/, '') : rate
    if (this.ring) this.ring.picture = `profile/wins_${games ? Math.round((wins / games) * 20) * 5 : 0}`
  }
}
