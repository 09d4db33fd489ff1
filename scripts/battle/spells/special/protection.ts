import { SpellIds } from '#battle/spells/SpellIds'
import type { Card } from '#battle/state/cards/Card'

const buff_LSZC_effected = (card: Card) => card.spellId === SpellIds.LEISHENZHICHUI
const buff_swly_effected = (card: Card) => card.isEquip

/** Which cards of its carrier a buff protects. */
export const buffEffectTargetFunc: Readonly<Partial<Record<number, (card: Card) => boolean>>> = {
  [SpellIds.BUFF_LSZC]: buff_LSZC_effected,
  [SpellIds.BUFF_SWLY]: buff_swly_effected,
}

/** The buff keeps others from taking or breaking the card. */
export function buffIsEffectTarget(buffId: number, card: Card): boolean {
  return buffEffectTargetFunc[buffId]?.(card) ?? false
}
