import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { StatReq } from '#common/tables/rows'
import { gameconf } from '#schema/messages'

const { HeroStatType } = gameconf

const attributes: Readonly<Record<number, (role: RoleData, useBase: boolean) => number>> = {
  [HeroStatType.HSTStrength]: (role, useBase) => (useBase ? role.strengthBase : role.strength),
  [HeroStatType.HSTIntellect]: (role, useBase) => (useBase ? role.intellectBase : role.intellect),
  [HeroStatType.HSTSpeed]: (role, useBase) => (useBase ? role.speedBase : role.speed),
}

/** Whether the owner of a card or skill has the attributes that it asks for; without an owner nothing is asked. */
export function attriIsEnough({ roleId }: { roleId: number }, needs: readonly StatReq[]): boolean {
  const role = BattleMgr.getRoleById(roleId)
  if (!role) return true
  return needs.every(({ StatType, Value, UseBaseValue = false }) => {
    const value = attributes[StatType]?.(role, UseBaseValue)
    return value === undefined || value >= Value
  })
}
