import { gameconf } from '#schema/messages'
import { attack } from '../../rules/attack'
import { ATTACK, BAN, DEFENCE, LIGHTNING } from '../../rules/spellIds'
import { conf } from '../../state/conf'
import type { Act } from '../../state/Power'
import { judged, self, special, target } from '../acts'
import { burn, shield } from '../deeds'

const { CSTSpade } = gameconf.CardSuitType
/** The designers' table has a number of its own for it. */
const BAN_OPTION = 167

export const cardSpell = (template: number): number =>
  template === BAN_OPTION ? BAN : (conf.templates.get(template)?.SpellId ?? 0)

/** The effect of a card that nobody holds. What only answers others protects its user. */
export function virtualCard(template: number): Act {
  const spell = cardSpell(template)
  if (spell === ATTACK) {
    return special(function* ({ battle, by, targets: [foe] }) {
      if (foe && foe !== by && !foe.isDead) yield* attack(battle, by, [], foe)
    }, 1.5)
  }
  if (spell === DEFENCE || spell === BAN) return self(shield(1))
  if (spell === LIGHTNING) return judged(({ suit }) => suit === CSTSpade, target(burn(3)))
  // The card's own power is looked up when it is needed: the book is still being written now.
  const actOf = (use: Parameters<Act['do']>[0]) => use.battle.book.spells[spell]?.act
  return { do: use => actOf(use)?.do(use), worth: use => actOf(use)?.worth(use) ?? 0 }
}
