import { BattleMgr } from '#battle/state/BattleMgr'
import type { Node, Touch } from '#engine'

/** A tap on something that lies on a seat does not reach the seat, as long as it `leads` anywhere. */
export function onTap(button: Node, tapped: () => void, leads = () => true): void {
  button.on('capture:touch-end', (touch: Touch) => {
    if (!leads()) return
    touch.stop()
    tapped()
  })
}

/** The same for what is a mark rather than a button: whoever chooses a target means the seat. */
export function onMarkTap(mark: Node, tapped: () => void, leads = () => true): void {
  onTap(mark, tapped, () => !BattleMgr.roleSelectable && leads())
}
