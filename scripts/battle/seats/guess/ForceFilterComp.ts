/*
 * Paints one mark for each guessed force from the role's notes, and opens the shared filter bar on
 * a tap. The marks are found by child name, so the names here and in the layout must agree.
 */
import { onMarkTap } from '#battle/seats/hero/onTap'
import { seatNode } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import { guessedForces } from '#battle/state/roles/Guess'
import { Component, Sprite } from '#engine'
import { ForceFilterBarComp } from './ForceFilterBarComp'

/** The forces that a hidden hero may still belong to, as the player noted them. */
export class ForceFilterComp extends Component {
  roleId = 0

  updateView(): void {
    const role = BattleMgr.getRoleById(this.roleId)
    for (const force of guessedForces) {
      const mark = this.node.child(`filter_force_${force}`)
      // Without a role each mark gets its `dis_` picture.
      if (mark)
        mark.need(Sprite).picture = `battle/hero/filter_force_${role?.hasGuessForce(force) ? '' : 'dis_'}${force}`
    }
  }

  private openBar(): void {
    const role = BattleMgr.getRoleById(this.roleId)
    const table = seatNode(this.roleId)?.parent
    if (!table || !role || role.isBoss) return
    const bar = ForceFilterBarComp.show(this.roleId)
    if (!bar) return
    // The bar hangs on the table, not on the seat, so the mark's origin is converted first.
    const { x, y } = table.pointFrom(this.node, 0, 0)
    table.addChild(Object.assign(bar, { x: x + 70, y }))
  }

  override start(): void {
    onMarkTap(this.node, () => this.openBar())
  }
}
