import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { SpellRow, StatReq } from '#common/tables/rows'
import { Spell } from './Spell'
import { because, lacksAttributes } from './texts/refusals'
import { attriIsEnough } from './texts/requirements'

export type SpellClass = new (row: SpellRow | null | undefined, roleId?: number, cardId?: number) => Spell

/** The classes of a family by spell id. */
export type SpellTable = Readonly<Record<number, SpellClass>>

/** A spell that can be used only while something holds for the player's own seat; `reason` tells him what. */
export function usableWhen(holds: (self: RoleData, spell: Spell) => boolean, reason: string): SpellClass {
  return class extends Spell {
    override get refusal(): string {
      const self = BattleMgr.selfRole
      return super.refusal || (self && holds(self, this) ? '' : because(reason, this))
    }
  }
}

/** It costs attributes that the player must have, with what he began with. */
export function usableWith(...needs: readonly StatReq[]): SpellClass {
  return class extends Spell {
    override get refusal(): string {
      return super.refusal || (attriIsEnough(this, needs) ? '' : lacksAttributes(needs))
    }
  }
}
