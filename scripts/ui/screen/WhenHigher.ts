import { designHeight, view } from '#engine'
import { FitsScreen } from './FitsScreen'

/** Fills the room that higher windows have: the design has none for it. */
export class WhenHigher extends FitsScreen {
  /** So much higher than the design. */
  by = 0

  protected override fit(): void {
    this.node.active = view.height - designHeight >= this.by
  }
}
