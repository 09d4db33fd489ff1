import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/RoleData'
import type { SpellRow } from '#common/tables'
import { Spell } from './Spell'

export type SpellClass = new (row: SpellRow | null | undefined, roleId?: number, cardId?: number) => Spell

/** The classes of a family by spell id. */
export type SpellTable = Readonly<Record<number, SpellClass>>

/** A spell that can be used only while something holds for the player's own seat. */
export function usableWhen(holds: (self: RoleData, spell: Spell) => boolean): SpellClass {
  return class extends Spell {
    override get activated(): boolean {
      const self = BattleMgr.selfRole
      return super.activated && !!self && holds(self, this)
    }
  }
}
