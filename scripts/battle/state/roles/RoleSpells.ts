/*
 * Keeps a role's skills in two stores: the hero's own list, whose changes are told as 'spells',
 * and a map of others that getSpell makes on demand and tells nobody about. Beside them lie the
 * use data of each skill and the ids marked in preFaceUp. clearSpellState empties all of it
 * without telling 'changed'.
 */
import type { Spell } from '#battle/spells/Spell'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { ClientSpellType } from '#common/GameEnum'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { gameconf, type logicmsg } from '#schema/messages'
import { RoleBuffs } from './RoleBuffs'

const { CardZoneType } = gameconf

/** The hero's skills, and others that the server asks the role about. */
export abstract class RoleSpells extends RoleBuffs {
  private heroSpells: Spell[] = []
  private readonly otherSpells = new Map<number, Spell>()
  private readonly useData = new Map<number, logicmsg.CNotifyUpdateSpellData>()
  /** Skills that will turn the hidden hero face up. */
  private readonly preFaceUp = new Set<number>()

  get spells(): readonly Spell[] {
    return this.heroSpells
  }

  get spellIds(): number[] {
    return this.heroSpells.map(spell => spell.id)
  }

  override initHeroSpell(spellIds: readonly number[]): void {
    this.heroSpells = spellIds.map(id => SpellMaps.createSpell(id, this.id))
    this.changed('spells')
  }

  addSpell(spellId: number): void {
    // A skill id stands at most once in the list when it is added here, and a repeated call tells
    // nothing.
    if (this.hasHeroSpell(spellId)) return
    this.heroSpells.push(SpellMaps.createSpell(spellId, this.id))
    this.changed('spells')
  }

  removeSpell(spellIds: readonly number[]): void {
    for (const spellId of spellIds) {
      const index = this.heroSpells.findIndex(spell => spell.id === spellId)
      // Ids that the hero does not have are passed over, so the caller need not filter them.
      if (index < 0) continue
      this.heroSpells.splice(index, 1)[0]!.clear()
    }
    // Told once after the whole batch, even if none of the ids was found.
    this.changed('spells')
  }

  hasHeroSpell(spellId: number): boolean {
    return this.heroSpells.some(spell => spell.id === spellId)
  }

  /** Of worn equipment, else of the hero; else one is made, so that the role can answer for it. */
  getSpell(spellId: number): Spell | null {
    const row = SpellDataMgr.getSpellData(spellId)
    // An id without a row in the table gives null before anything is made or stored for it.
    if (!row) return null
    const held =
      row.SpellType === ClientSpellType.SpellTypeEquip
        ? this.cardsIn(CardZoneType.CZTEquip).find(card => card.spellId === spellId)?.spell
        : this.heroSpells.find(spell => spell.id === spellId)
    // What is really held comes first, so a skill that the hero gains later takes the place of one
    // made for the same id earlier.
    if (held) return held
    const made = this.otherSpells.get(spellId) ?? SpellMaps.createSpell(spellId, this.id)
    // Kept so that the next call gets the same object, and so that clearSpells can reach it.
    this.otherSpells.set(spellId, made)
    return made
  }

  clearSpells(): void {
    // Each spell is cleared before the stores let go of it. Spells of worn equipment are in
    // neither store and stay with their cards.
    for (const spell of [...this.heroSpells, ...this.otherSpells.values()]) spell.clear()
    this.heroSpells = []
    this.otherSpells.clear()
  }

  setSpellUseData(spellId: number, data: logicmsg.CNotifyUpdateSpellData): void {
    this.useData.set(spellId, data)
  }

  getSpellUseData(spellId: number): logicmsg.CNotifyUpdateSpellData | undefined {
    return this.useData.get(spellId)
  }

  isPreFaceUp(spellId: number): boolean {
    return this.preFaceUp.has(spellId)
  }

  addPreFaceUp(spellId: number): void {
    this.preFaceUp.add(spellId)
    this.changed('preFaceUp')
  }

  removePreFaceUp(spellId: number): void {
    this.preFaceUp.delete(spellId)
    this.changed('preFaceUp')
  }

  protected clearSpellState(): void {
    this.useData.clear()
    this.clearSpells()
    this.preFaceUp.clear()
  }
}
