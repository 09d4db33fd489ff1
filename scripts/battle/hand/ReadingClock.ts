import { Component, type Label, type Node } from '#engine'
import { WinMgr } from '#ui/windows/WinMgr'
import type { TimeBar } from './TimeBar'

/** Whoever reads something amid his turn still sees how long he has: the window covers the bar itself. */
export class ReadingClock extends Component {
  timebar!: TimeBar
  plate!: Node
  seconds!: Label

  override update(): void {
    const { timebar, plate, seconds } = this
    plate.active = timebar.node.shown && (WinMgr.lastPopupWindow?.isAside ?? false)
    if (plate.active) seconds.text = timebar.seconds?.text ?? ''
  }
}
