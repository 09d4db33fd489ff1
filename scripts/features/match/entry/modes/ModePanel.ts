import { Component, type Node } from '#engine'

/** What some modes put into the middle of the match window; its prefab carries a subclass. */
export abstract class ModePanel extends Component {
  /** Set once the panel is in the window; it draws itself then. */
  abstract modeId: number

  /** The mode was selected again. */
  updateView(): void {}

  /** Every second while the panel is shown. */
  onTick(): void {}

  updatePunishView(): void {}

  /** A search that has lost its own window is ended here. */
  set isMatching(_isMatching: boolean) {}

  /** Whether the mode can be played at this time of the day. */
  get isInActiveTime(): boolean {
    return true
  }
}

/** The tournament's panel leaves the start button to the window. */
export abstract class CompetitionPanel extends ModePanel {
  abstract competitionId: number
  /** The window's start row, which goes when the tournament is over. */
  abstract startNode: Node | null
  abstract ticketLabel: { node: Node }
}
