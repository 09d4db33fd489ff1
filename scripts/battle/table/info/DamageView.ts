/*
 * Shows the damage as a number that fades in whenever it changes, and hides itself at 0.
 */
import { Component, Opacity } from '#engine'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { fadeIn } from '#ui/motion/tweens'

/** What the player did to others in this round. */
export class DamageView extends Component {
  numLabel!: NumLabel
  private amount = 0

  set damage(damage: number) {
    // Setting the same amount twice returns here, so the fade does not run again.
    if (damage === this.amount) return
    this.amount = damage
    this.updateView()
  }

  updateView(): void {
    this.node.active = this.amount !== 0
    if (this.amount === 0) return
    this.numLabel.num = this.amount
    if (!this.node.get(Opacity)) this.node.add(Opacity)
    fadeIn(this.node, 0, 0.15, 1.5, 1)
  }
}
