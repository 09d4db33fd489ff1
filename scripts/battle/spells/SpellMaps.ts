import { ClientSpellType } from '#common/GameEnum'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { attackSpells } from './attack'
import * as buffs from './buffs'
import { cardSpells } from './cards'
import { DesignedSpell } from './DesignedSpell'
import { duelSpells } from './duel'
import { EquipSpell } from './EquipSpell'
import { equipmentSpells } from './equipment'
import { heroAnswers } from './heroAnswers'
import { heroSpells } from './heroes'
import { phaseSpells } from './phases'
import { buffEffectTargetFunc, buffIsEffectTarget } from './protection'
import { Spell } from './Spell'
import { SpellIds } from './SpellIds'
import { cardFilterMap, roleFilterMap } from './specialFilters'
import type { SpellClass, SpellTable } from './spellClass'
import { createCardFilter, createRoleFilter } from './targetFilters'

const families = [attackSpells, duelSpells, phaseSpells, cardSpells, equipmentSpells, heroSpells, heroAnswers]

/** Finds the class of a spell and what is special about a buff. */
export class SpellMaps extends SpellIds {
  /** Spells without a class of their own go by the tables alone. */
  static readonly maps: SpellTable = Object.assign({}, ...families)
  static readonly cardFilterMap = cardFilterMap
  static readonly roleFilterMap = roleFilterMap
  static readonly buffDescFunc = buffs.buffDescFunc
  static readonly buffIsEffectedFunc = buffs.buffIsEffectedFunc
  static readonly buffEffectTargetFunc = buffEffectTargetFunc

  static get(spellId: number): SpellClass | undefined {
    return SpellMaps.maps[spellId]
  }

  static createSpell(spellId: number, roleId = 0, cardId = 0): Spell {
    const row = SpellDataMgr.getSpellData(spellId)
    const plain = row?.Price ? DesignedSpell : row?.SpellType === ClientSpellType.SpellTypeEquip ? EquipSpell : Spell
    return new (SpellMaps.maps[spellId] ?? plain)(row, roleId, cardId)
  }

  static readonly createCardFilter = createCardFilter
  static readonly createRoleFilter = createRoleFilter

  static readonly getBuffDescFunc = buffs.getBuffDescFunc
  static readonly getBuffIsEffectFunc = buffs.getBuffIsEffectFunc
  static readonly buffIsEffectTarget = buffIsEffectTarget
}
