import { GameCore } from '#core/GameCore'
import { view } from '#engine'
import { readable } from '#ui/look/phones'
import { FitsScreen } from '#ui/screen/FitsScreen'
import { usualMargin } from '#ui/screen/NotchScreenAdapter'

/** Each has a name of four letters, which small windows show larger. */
const stepNow = () => Math.max(90, 4 * readable() + 10)
const rowHeight = 102
/** What the currencies and the system buttons take of the upper edge; on phones they are larger. */
const taken = () => (GameCore.isNative ? 880 : 690)

/** Wide cameras push both of its neighbours inwards. */
const pushed = () => Math.max(0, view.coveredLeft - usualMargin) + Math.max(0, view.coveredRight - usualMargin)

/** Below the player's plate there is room up to the column at the left edge. */
const columnEnd = 106

/**
 * The icons of what is on for a while, which come and go: one row up to the currencies, and the others to the left of its
 * beginning, below the player's plate. So none of them lies over the god.
 */
export class ActivityIcons extends FitsScreen {
  override onChildren(): void {
    this.fit()
  }

  protected override fit(): void {
    const { node } = this
    const shown = node.children.filter(({ active }) => active)
    const step = stepNow()
    const belowPlate = Math.max(1, Math.floor((node.x - columnEnd) / step))
    const room = (view.width - pushed()) / (node.parent?.scale ?? 1) - node.x - taken()
    const inRow = Math.max(1, Math.floor(room / step))
    shown.forEach((icon, i) => {
      const below = i - inRow
      icon.x = (below < 0 ? i + 0.5 : -0.5 - (below % belowPlate)) * step
      icon.y = below < 0 ? 0 : -rowHeight * (1 + Math.floor(below / belowPlate))
    })
  }
}
