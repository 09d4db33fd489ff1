import type { Spell } from '#battle/spells/Spell'
import { SpellMaps } from '#battle/spells/SpellMaps'

/** The skills of a role: its hero's, and others that the server asks it about. */
export class RoleSkills {
  /** In the order in which they came. */
  ofHero: Spell[] = []
  private readonly others = new Map<number, Spell>()

  constructor(private readonly roleId: number) {}

  setHero(spellIds: readonly number[]): void {
    this.ofHero = spellIds.map(id => SpellMaps.createSpell(id, this.roleId))
  }

  add(spellId: number): void {
    this.ofHero.push(SpellMaps.createSpell(spellId, this.roleId))
  }

  remove(spellId: number): void {
    const index = this.ofHero.findIndex(spell => spell.id === spellId)
    if (index >= 0) this.ofHero.splice(index, 1)[0]!.clear()
  }

  find(spellId: number): Spell | undefined {
    return this.ofHero.find(spell => spell.id === spellId)
  }

  /** Made when it is first asked for, so that the role can answer for it. */
  other(spellId: number): Spell {
    const made = this.others.get(spellId) ?? SpellMaps.createSpell(spellId, this.roleId)
    this.others.set(spellId, made)
    return made
  }

  clear(): void {
    for (const spell of [...this.ofHero, ...this.others.values()]) spell.clear()
    this.ofHero = []
    this.others.clear()
  }
}
