import { Component, type Label, type Node, type Sprite } from '#engine'
import { roleDay } from '#features/activity/roleDay'

const open = { picture: 'popup/newBie/btn_qh_b', color: 0x5a2408 }
const locked = { picture: 'popup/newBie/btn_qh_c', color: 0xb4b6f0 }

/** A day of the journey, as a star on its way. */
export class NewbieDayComp extends Component {
  star!: Sprite
  lb_day!: Label
  /** Shines behind the chosen one. */
  selectNode!: Node
  completeNode!: Node
  curDay = 0

  init(day: number): void {
    this.curDay = day
    this.lb_day.text = String(day)
    this.selected = false
    this.isComplete = false
    this.updateView()
  }

  /** The day is still to come. */
  get isLock(): boolean {
    return roleDay() < this.curDay
  }

  get selected(): boolean {
    return this.selectNode.active
  }
  set selected(isSelected: boolean) {
    this.selectNode.active = isSelected
  }

  set isComplete(isComplete: boolean) {
    this.completeNode.active = isComplete
  }

  updateView(): void {
    const { picture, color } = this.isLock ? locked : open
    this.star.picture = picture
    this.lb_day.color = color
  }
}
