/*
 * Shows the pictures of the force and a card for each of the winners after a battle against a
 * boss. The force number picks three pictures, and the cards are added last.
 */
import type { RoleData } from '#battle/state/roles/RoleData'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node, Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createCampNode } from './createCampNode'

/** The force whose heroes won the battle against a boss, or lost it to him. */
export class CampWin extends BaseWindow {
  override leadsOn = true
  override isBlur = true
  titleIcon!: RuntimeImg
  userContent!: Node
  forceAni!: Sprite
  forceBg!: Sprite

  override show(winners: readonly RoleData[], force: number): void {
    super.show()
    this.titleIcon.load(`winforce/${force}`, true)
    this.forceAni.picture = `base/baseui/force_${force}`
    this.forceBg.picture = `popup/illustratedbook/mainwin/force_${force}`
    // Without table info the window closes itself before a card is made, so no card is built for a
    // table that is gone.
    if (!TableDataMgr.instance.tableInfo) {
      this.handleClose()
      return
    }
    for (const role of winners) this.userContent.addChild(createCampNode(role))
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/campWin': Parameters<CampWin['show']>
  }
}
