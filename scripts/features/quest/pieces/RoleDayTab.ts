import { Component, type Node } from '#engine'
import { roleDay } from './roleDay'

/** Chooses a day of the player's role. It is locked until that day has come. */
export abstract class RoleDayTab extends Component {
  /** Marks the chosen one. */
  selectNode!: Node
  curDay = 0

  get isLock(): boolean {
    return roleDay() < this.curDay
  }

  get selected(): boolean {
    return this.selectNode.active
  }
  set selected(isSelected: boolean) {
    this.selectNode.active = isSelected
    this.updateView()
  }

  abstract updateView(): void
}
