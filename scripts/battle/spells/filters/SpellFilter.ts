import type { Spell } from '#battle/spells/Spell'
import type { FilterType } from '#common/GameEnum'

/** How many cards or roles a spell takes. */
export abstract class SpellFilter {
  abstract readonly filterType: FilterType
  /** 0: nothing of this kind is selected at all. */
  targetCntMin = 0
  /** Who selects more loses the oldest. */
  targetCntMax = 0

  constructor(protected readonly spell: Spell) {}

  protected setCounts({ targetCntMin = 0, targetCntMax = 0 }: { targetCntMin?: number; targetCntMax?: number }): void {
    this.targetCntMin = targetCntMin
    this.targetCntMax = targetCntMax
  }

  selectComplete(selectedCount: number): boolean {
    return selectedCount >= this.targetCntMin
  }
}
