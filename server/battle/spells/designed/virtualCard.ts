import { MoveCardType } from '#common/GameEnum'
import { attack } from '#server/battle/rules/attack'
import { inPile, move } from '#server/battle/rules/moves'
import { parryBuff, wardBuff } from '#server/battle/rules/readied'
import { attackId, attackRuleId, banId, defenceId, drawTwoId, lightningId } from '#server/battle/rules/spellIds'
import { hostile, target } from '#server/battle/spells/acts'
import { type Deed, draw } from '#server/battle/spells/deeds'
import { addBuff } from '#server/battle/state/buffs'
import { conf } from '#server/battle/state/conf'
import type { Act, Use } from '#server/battle/state/Power'
import { aimAt, type DesignedUse, type Effect, Scope } from './aims'

/** The designers' table has a number of its own for it. */
const banOption = 167
const lightningCard = 10

export const cardSpell = (template: number): number =>
  template === banOption ? banId : (conf.templates.get(template)?.SpellId ?? 0)

/** What only answers others is kept ready, or stops the attack that is hitting home. */
const answer = (conf: number): Deed => ({
  do({ battle, by, spell, event }: DesignedUse, role) {
    const { harm } = event ?? {}
    if (conf === parryBuff && harm?.kind === 'attack' && harm.target === role) harm.amount = 0
    else addBuff(battle, { conf, role, caster: by, spell })
    return undefined
  },
  good: () => 1.2,
})

/** One lies before the target until it strikes or goes on. */
const cast: Deed = {
  do({ battle, by, spell }, role) {
    if (role.judge.cards.some(card => card.spell === lightningId)) return undefined
    const [card = battle.newCard(lightningCard)] = inPile(battle, each => each.spell === lightningId)
    move(battle, [card], role.judge, MoveCardType.MoveCardTypeUseCard, { spell, caster: by })
    return undefined
  },
  good: () => -0.4,
}

const strike = hostile(function* ({ battle, by, targets }) {
  for (const foe of targets) if (!foe.isDead && !by.isDead) yield* attack(battle, by, [], foe)
}, 1.5)

/** What the card does by its own power, which is looked up late: the book is still being written now. */
const own = (spell: number): Act => {
  const actOf = ({ battle }: Use) => battle.book.spells[spell]?.act
  /** Attributes rise for friends and fall for foes. */
  const meant = <U extends Use>(use: U): U => ({
    ...use,
    index: use.targets.every(role => use.battle.mode.areFriends(use.by, role)) ? 0 : 1,
  })
  return { do: use => actOf(use)?.do(meant(use)), worth: use => actOf(use)?.worth(meant(use)) ?? 0 }
}

const acts: Readonly<Record<number, Act>> = {
  [attackId]: strike,
  [defenceId]: target(answer(parryBuff)),
  [banId]: target(answer(wardBuff)),
  [lightningId]: target(cast),
  [drawTwoId]: target(draw(2)),
}

/** The effect of a card that nobody holds. Questions and texts speak of that card. */
const actOf = (spell: number): Act => {
  const act = acts[spell] ?? own(spell)
  return { do: use => act.do({ ...use, spell }), worth: use => act.worth({ ...use, spell }) }
}

const onSelf = (act: Act): Effect => {
  const turned = <U extends Use>(use: U): U => ({ ...use, targets: [use.by] })
  return { do: use => act.do(turned(use)), worth: use => act.worth(turned(use)) }
}

export const cardOnSelf = (template: number): Effect => onSelf(actOf(cardSpell(template)))

const reaching = (spell: number, scope: Scope): Effect =>
  aimAt({ scope, like: spell === attackId ? attackRuleId : spell in acts ? undefined : spell }, actOf(spell))

export const cardOnOther = (template: number): Effect => reaching(cardSpell(template), Scope.other)

/** As if its user had played it: on whom the card itself could choose, or on himself. */
export function cardPlayed(template: number): Effect {
  const spell = cardSpell(template)
  return spell in acts && spell !== attackId ? onSelf(actOf(spell)) : reaching(spell, Scope.any)
}
