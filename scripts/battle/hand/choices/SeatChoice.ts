import { BattleMgr } from '#battle/state/BattleMgr'
import { GameCore } from '#core/GameCore'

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

  /** One too many makes room by giving up the oldest. */
  onChanged(roleId: number): void {
    const { selectedRoleIds } = BattleMgr
    this.roleOperateStatuDirty = true
    if (BattleMgr.getRoleById(roleId)?.selected) {
      selectedRoleIds.push(roleId)
      const most = BattleMgr.currentOperateSpellRoleCountMax
      if (most && selectedRoleIds.length > most)
        BattleMgr.getRoleById(selectedRoleIds.shift()!)?.setSelected(false, false)
    } else {
      const place = selectedRoleIds.indexOf(roleId)
      if (place >= 0) selectedRoleIds.splice(place, 1)
    }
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
