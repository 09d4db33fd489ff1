import { ClientSpellType } from '#common/enums'
import { SpellDataMgr } from '#common/SpellDataMgr'
import type { SpellRow } from '#common/tables'
import * as buffs from './buffs'
import { EquipSpell } from './EquipSpell'
import { Spell } from './Spell'
import { SpellIds } from './SpellIds'
import { createCardFilter, createRoleFilter } from './targetFilters'

export type SpellClass = new (row: SpellRow | null | undefined, roleId?: number, cardId?: number) => Spell

/** Finds the class of a spell and what is special about a buff. */
export class SpellMaps extends SpellIds {
  static readonly maps = new Map<number, SpellClass>()

  static get(spellId: number): SpellClass | undefined {
    return SpellMaps.maps.get(spellId)
  }

  static createSpell(spellId: number, roleId = 0, cardId = 0): Spell {
    const row = SpellDataMgr.getSpellData(spellId)
    const plain = row?.SpellType === ClientSpellType.SpellTypeEquip ? EquipSpell : Spell
    return new (SpellMaps.maps.get(spellId) ?? plain)(row, roleId, cardId)
  }

  static readonly createCardFilter = createCardFilter
  static readonly createRoleFilter = createRoleFilter

  static readonly getBuffDescFunc = buffs.getBuffDescFunc
  static readonly getBuffIsEffectFunc = buffs.getBuffIsEffectFunc
  static readonly buffIsEffectTarget = buffs.buffIsEffectTarget
  static readonly handleAddBuff = buffs.handleAddBuff
  static readonly handleRemoveBuff = buffs.handleRemoveBuff
}
