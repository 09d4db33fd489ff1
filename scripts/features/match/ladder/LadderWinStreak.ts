/*
 * Shows a winning streak as digit pictures from two wins upwards; a ladder without a record leaves
 * the display as it was.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, sprite } from '#engine'

const showDefault = 2
const maxStreak = 99

/** How often the player has won without a loss. */
export class LadderWinStreak extends Component {
  /** Lines the digits up before what it already holds. */
  layout!: Node
  digitHeight = 44
  private numNode: Node[] = []

  setLadderStreakData(seasonId: number, ladderType: number): void {
    const record = UserDataMgr.ladderData.getLadderData(seasonId, ladderType)
    if (record) this.setWinStreakData(record.winning_streak)
  }

  setWinStreakData(streak: number): void {
    this.node.active = streak >= showDefault
    // Digits of an earlier streak stay while hidden and are cleared at the next visible one.
    if (!this.node.active) return
    for (const digit of this.numNode) digit.destroy()
    // A streak of 12 puts two digits at places 0 and 1; 100 gives none, leaving what the layout
    // held itself.
    const digits = streak > maxStreak ? [] : [...String(streak)]
    this.numNode = digits.map((digit, i) => {
      const { node } = sprite('digit', {
        picture: `popup/match/${digit}`,
        h: this.digitHeight,
        w: this.digitHeight * 0.66,
      })
      return this.layout.addChild(node, i)
    })
  }
}
