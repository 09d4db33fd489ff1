/*
 * Merges the spell families into one table from spell id to class, and builds spells from it.
 * `createSpell` joins a spell's row with its class, falling back on a general class when the table
 * has none. The id constants are inherited, and the filter and buff helpers are passed on as they
 * are, so callers can reach them all through one class.
 */
import { ClientSpellType } from '#common/GameEnum'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { cardFilterMap, roleFilterMap } from './filters/specialFilters'
import { createCardFilter, createRoleFilter } from './filters/targetFilters'
import { Spell } from './Spell'
import { SpellIds } from './SpellIds'
import { attackSpells } from './special/attack'
import * as buffs from './special/buffs'
import { cardSpells } from './special/cards'
import { DesignedSpell } from './special/DesignedSpell'
import { duelSpells } from './special/duel'
import { EquipSpell } from './special/EquipSpell'
import { equipmentSpells } from './special/equipment'
import { heroAnswers } from './special/heroAnswers'
import { heroSpells } from './special/heroes'
import { phaseSpells } from './special/phases'
import { buffEffectTargetFunc, buffIsEffectTarget } from './special/protection'
import type { SpellClass, SpellTable } from './spellClass'

/**
 * Order matters: they are merged from left to right, so if two families list the same id, the
 * later one wins.
 */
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

  /** The launch may ask for it; the maps are complete as soon as this file is loaded. */
  static init(): void {}

  /**
   * Undefined means only that the spell has no class of its own; `createSpell` still builds such a
   * spell.
   */
  static get(spellId: number): SpellClass | undefined {
    return SpellMaps.maps[spellId]
  }

  static createSpell(spellId: number, roleId = 0, cardId = 0): Spell {
    const row = SpellDataMgr.getSpellData(spellId)
    // Price is tested first, so a priced equipment row gives DesignedSpell, not EquipSpell. A
    // price of 0 counts as none, and a missing row gives Spell.
    const plain = row?.Price ? DesignedSpell : row?.SpellType === ClientSpellType.SpellTypeEquip ? EquipSpell : Spell
    // An entry in the table beats this fallback, whatever the row says.
    return new (SpellMaps.maps[spellId] ?? plain)(row, roleId, cardId)
  }

  static readonly createCardFilter = createCardFilter
  static readonly createRoleFilter = createRoleFilter

  static readonly getBuffDescFunc = buffs.getBuffDescFunc
  static readonly getBuffIsEffectFunc = buffs.getBuffIsEffectFunc
  static readonly buffIsEffectTarget = buffIsEffectTarget
  static readonly handleAddBuff = buffs.handleAddBuff
  static readonly handleRemoveBuff = buffs.handleRemoveBuff
}
