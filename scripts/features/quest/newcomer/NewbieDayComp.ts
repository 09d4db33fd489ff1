/*
 * Shows a day as a star with its number, in one of two looks that depend on the inherited isLock.
 */
import type { Label, Node, Sprite } from '#engine'
import { RoleDayTab } from '#features/quest/pieces/RoleDayTab'

const open = { picture: 'popup/newBie/btn_qh_b', color: 0x5a2408 }
const locked = { picture: 'popup/newBie/btn_qh_c', color: 0xb4b6f0 }

/** A day of the journey, as a star on its way. */
export class NewbieDayComp extends RoleDayTab {
  star!: Sprite
  lb_day!: Label
  completeNode!: Node

  /**
   * Sets the number and clears the marks; the picture and colour are left to updateView.
   */
  init(day: number): void {
    this.curDay = day
    this.lb_day.text = String(day)
    this.selected = false
    this.isComplete = false
  }

  set isComplete(isComplete: boolean) {
    this.completeNode.active = isComplete
  }

  override updateView(): void {
    const { picture, color } = this.isLock ? locked : open
    this.star.picture = picture
    this.lb_day.color = color
  }
}
