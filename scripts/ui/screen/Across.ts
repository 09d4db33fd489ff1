import { view } from '#engine'
import { FitsScreen } from './FitsScreen'

/** What lies across a screen is drawn for phones of this length. */
const drawnWidth = 2000

/** On still longer screens it reaches both edges as well. */
export class Across extends FitsScreen {
  protected override fit(): void {
    this.node.scaleX = Math.max(1, view.width / drawnWidth)
  }
}
