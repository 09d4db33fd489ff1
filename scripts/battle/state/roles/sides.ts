import { BattleState } from '#battle/state/BattleState'
import { TargetSide, ZszbFigureType } from '#common/GameEnum'
import { TableDataMgr } from '#core/TableDataMgr'
import type { RoleData } from './RoleData'

const { ShenWang, ShenWei, MoWang, MoWei, Abandon } = ZszbFigureType

/** Kings stand with their guards. Who is forsaken, or not known yet, stands alone. */
const campOf = (figure: number) =>
  figure === ShenWang || figure === ShenWei ? 'gods' : figure === MoWang || figure === MoWei ? 'demons' : null

function isTeam(self: RoleData, role: RoleData): boolean {
  if (TableDataMgr.isBattleBoss) return role === self || (!self.isFaceDown && self.force === role.force)
  if (TableDataMgr.is2v2) return self.seat < 3 === role.seat < 3
  if (!TableDataMgr.isZSZB || self.figure === Abandon) return role === self
  const camp = campOf(self.figure)
  return camp !== null && camp === campOf(role.figure)
}

/** Not just the opposite of `isTeam`: a hidden hero has only foes, and whoever does not know his own identity has none. */
function isFoe(self: RoleData, role: RoleData): boolean {
  if (TableDataMgr.isBattleBoss) return self.isFaceDown || self.force !== role.force
  if (TableDataMgr.isZSZB && !self.figure) return false
  return !isTeam(self, role)
}

/** As the player sees it. */
export function isTargetSide(side: TargetSide, roleId: number): boolean {
  const self = BattleState.selfRole
  const role = BattleState.getRoleById(roleId)
  if (!self || !role) return false
  if (side === TargetSide.self) return role === self
  return side === TargetSide.team ? isTeam(self, role) : isFoe(self, role)
}

export function isEnemy(roleId: number): boolean {
  return !isTargetSide(TargetSide.team, roleId)
}

/** A series has its next game when a side has fallen, without an end of the battle. */
export function goesOnWithout(fallen: RoleData): boolean {
  const living = BattleState.roles.filter(role => role !== fallen && !role.isDead)
  return TableDataMgr.is2v2 ? living.some(role => !isEnemy(role.id)) : living.length > 1
}

/** What unites its members. Where nobody has a force or an identity, teams have their seats, and others are alone. */
function unionOf(role: RoleData): number {
  if (TableDataMgr.isBattleBoss) return role.force
  if (TableDataMgr.isZSZB) return role.figure
  return TableDataMgr.is2v2 ? Math.ceil(role.seat / 2) : role.seat
}

/** Forces, identities or teams of the others who still live; those that are unknown or stand alone count each by themselves. */
export function getRoleCamps(): number[] {
  const camps: number[] = []
  for (const role of BattleState.roles) {
    if (BattleState.isSelf(role.id) || role.isDead || !role.userId) continue
    const camp = unionOf(role)
    const standsAlone = camp === (TableDataMgr.isBattleBoss ? 0 : Abandon)
    if (standsAlone || !camps.includes(camp)) camps.push(camp)
  }
  return camps
}

export function getTeamerCount(camps: readonly number[]): number {
  const self = BattleState.selfRole
  if (!self || (!TableDataMgr.isBattleBoss && self.figure === Abandon)) return 0
  const own = unionOf(self)
  return camps.filter(camp => camp === own).length
}
