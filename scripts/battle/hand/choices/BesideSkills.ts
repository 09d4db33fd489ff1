/*
 * Shifts the buttons by the difference from the last fit, so that repeated fits do not add up.
 */
import type { ButtonbarArea } from '#battle/hand/ButtonbarArea'
import type { BuffArea } from '#battle/seats/icons/BuffArea'
import type { Node } from '#engine'
import { FitsScreen } from '#ui/screen/FitsScreen'

const gap = 8

/** On narrow screens the buttons stand closer to each other: the last one ends where the skills begin. */
export class BesideSkills extends FitsScreen {
  bar!: ButtonbarArea
  skills!: Node
  effects: BuffArea | null = null
  private moved = 0

  protected override fit(): void {
    const { endTurnNode: last, confirm, cancel } = this.bar
    const { x, anchorX, width } = this.skills
    // Adding the last shift gives the end without any. For x 370, width 150 and anchor 0.5 that is
    // 445; with skills from 400 the shift is 445 + 8 - 400 = 53. The next fit finds x 317, again
    // gets 445, and the step is 0.
    const end = last.x + this.moved + (1 - last.anchorX) * last.width
    const moved = Math.max(0, end + gap - (x - anchorX * width))
    const step = moved - this.moved
    this.moved = moved
    last.x -= step
    confirm.node.x -= step / 2
    cancel.node.x += step / 2
    if (this.effects) this.effects.endBefore(cancel.node.x - cancel.node.anchorX * cancel.node.width - gap)
  }
}
