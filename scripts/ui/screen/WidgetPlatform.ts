/*
 * An Align that settles its margins on loading, before Align's own onLoad runs: native builds add
 * 30 at the left, others switch to the Pc values. Later changes of the left or right margin go
 * through one method that also applies them.
 */
import { GameCore } from '#core/GameCore'
import { Align } from '#engine'
import { convertionNotchScreen, isNotchScreen } from '#ui/motion/geometry'

const sides = ['left', 'right', 'top', 'bottom'] as const
/** Phones are held there. */
const phoneLeft = 30

/** Keeps distances to the edges, other ones on desktops. */
export class WidgetPlatform extends Align {
  leftPc = 0
  rightPc = 0
  topPc = 0
  bottomPc = 0

  override onLoad(): void {
    if (GameCore.isNative) {
      if (this.left !== null) this.left += phoneLeft
    } else {
      // A side that is null isn't held and stays so, whatever its Pc value.
      for (const side of sides) if (this[side] !== null) this[side] = this[`${side}Pc`]
    }
    super.onLoad()
  }

  updateLeft(margin: number): void {
    this.keep('left', margin)
  }

  updateRight(margin: number): void {
    this.keep('right', margin)
  }

  private keep(side: 'left' | 'right', margin: number): void {
    if (this[side] === null) return
    // Replaces the margin instead of adding to it, so repeated calls don't pile up.
    this[side] = margin + (isNotchScreen() ? convertionNotchScreen(GameCore.iphoneWidth) : 0)
    this.apply()
  }
}
