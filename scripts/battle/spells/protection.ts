import type { Card } from '../state/Card'
import { SpellIds } from './SpellIds'

const protections: Readonly<Record<number, (card: Card) => boolean>> = {
  [SpellIds.BUFF_LSZC]: card => card.spellId === SpellIds.LEISHENZHICHUI,
  [SpellIds.BUFF_SWLY]: card => card.isEquip,
}

/** The buff keeps others from taking or breaking the card. */
export function buffIsEffectTarget(buffId: number, card: Card): boolean {
  return protections[buffId]?.(card) ?? false
}
