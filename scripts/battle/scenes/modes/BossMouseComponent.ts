/*
 * Shows a boss's detail node while the mouse is over him, and opens his info window on request.
 */
import type { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { BattleMgr } from '#battle/state/BattleMgr'
import { GameCore } from '#core/GameCore'
import { Component, type Node } from '#engine'
import { WinMgr } from '#ui/windows/WinMgr'

/** On desktops the boss tells more of himself under the pointer. */
export class BossMouseComponent extends Component {
  hero!: HeroCardComp
  detail!: Node

  override onLoad(): void {
    // Native builds get no mouse listeners, so the detail node is not switched from here.
    if (GameCore.isNative) return
    this.node.on('mouse-enter', this.onEnter, this)
    this.node.on('mouse-leave', this.onLeave, this)
  }

  private onEnter(): void {
    this.detail.active = true
  }

  private onLeave(): void {
    this.detail.active = false
  }

  showBossInfoWin(): void {
    // The role is looked up at the moment of the call; without one no window opens.
    const boss = BattleMgr.getRoleById(this.hero.roleId)
    if (boss) WinMgr.showWin(WinMgr.BOSSINFOWin, WinMgr.None, boss)
  }
}
