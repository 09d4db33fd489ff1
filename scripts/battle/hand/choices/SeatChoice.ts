import { BattleMgr } from '#battle/state/BattleMgr'
import { GameCore } from '#core/GameCore'
import { choose } from './chosen'

/** Which seats the running operation lets the player choose, and whom he has chosen. */
export class SeatChoice {
  private roleOperateStatuDirty = false

  /** Answers whether the operation asks for seats at all. */
  offer(): boolean {
    const spell = BattleMgr.lastOperateSpell
    const filter = spell?.roleFilter
    this.roleOperateStatuDirty = true
    if (!spell || !filter?.targetCntMin) {
      this.clearRoleOperateStatu()
      return false
    }
    const allowed = BattleMgr.roles.filter(role => {
      const isAllowed = filter.isAllow(role)
      role.activate = isAllowed
      role.setSelected(false)
      return isAllowed
    })
    if (filter.selfFirst) allowed.find(role => role.isSelf)?.suggest()
    const [only, ...others] = allowed
    if (only && !others.length && spell.enableAutoSelectRole && filter.isMeantFor(only)) only.suggest()
    if (allowed.length === 0 && !spell.filterRoleWhenSelectCard) GameCore.addActionInfo(spell.noTargetsPrompt)
    return true
  }

  private clearRoleOperateStatu(): void {
    for (const role of BattleMgr.roles) role.clearOperateStat()
    BattleMgr.selectedRoleIds.length = 0
  }

  onChanged(roleId: number): void {
    this.roleOperateStatuDirty = true
    const isChosen = !!BattleMgr.getRoleById(roleId)?.selected
    const most = BattleMgr.currentOperateSpellRoleCountMax || Number.POSITIVE_INFINITY
    const oldest = choose(BattleMgr.selectedRoleIds, roleId, isChosen, most)
    if (oldest) BattleMgr.getRoleById(oldest)?.setSelected(false, false)
  }

  /** Once a frame: when enough seats are chosen, the others no longer call for a tap. */
  updateRoleOperateStatu(): void {
    if (!this.roleOperateStatuDirty) return
    this.roleOperateStatuDirty = false
    const most = BattleMgr.currentOperateSpellRoleCountMax
    if (most <= 0) this.clearRoleOperateStatu()
    else {
      const isFull = BattleMgr.selectedRoleIds.length === most
      for (const role of BattleMgr.roles) role.isTarget = !isFull || role.selected
    }
  }
}
