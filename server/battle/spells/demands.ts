import type { gameconf } from '#schema/messages'
import { demand } from '#server/battle/rules/choose'
import { hurt } from '#server/battle/rules/harm'
import { drop } from '#server/battle/rules/moves'
import type { Steps } from '#server/battle/state/asks'
import type { Amount, Use } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { count, type Deed, type Held, publicCards } from './deeds'

interface Price {
  /** Cards that the target may give up. */
  held: Held
  /** Among which cards the others believe them to be. */
  among?: Held
  cards?: number
  /** It may give up more than that. */
  most?: number
  datas?: readonly number[]
}

/** Asks the target to give up cards, and tells whether it did. */
export function* givesUp(use: Use, role: Role, price: Price, stake: number): Steps<boolean> {
  const { held, among = publicCards, cards = 1, most = cards, datas } = price
  const wanted = { from: held(role), among: among(role), min: cards, max: most, orElse: stake }
  const given = yield* demand(use, role, wanted, datas)
  yield* drop(use.battle, given, { spell: use.spell, caster: role })
  return given.length > 0
}

/** The target gives up cards, or something else happens to it. */
export const giveUpOr = (price: Price, instead: Deed, stake = 2): Deed => ({
  *do(use, role) {
    if (!(yield* givesUp(use, role, price, stake))) yield* instead.do(use, role) ?? []
  },
  good: (use, role) => instead.good(use, role) * 0.7,
})

/** The target gives up cards or takes damage, and is told how much. */
export const giveUpOrTake = (price: Price, type: gameconf.DamageType, number: Amount): Deed => ({
  *do(use, target) {
    const { battle, by, spell, card } = use
    const amount = count(number, use, target)
    const harm = { target, by, amount, type, kind: 'spell', spell, card } as const
    const instead: Deed = { do: () => hurtSteps(), good: () => -amount }
    function* hurtSteps() {
      yield* hurt(battle, { ...harm })
    }
    const steps = giveUpOr({ datas: [Math.floor(amount)], ...price }, instead, amount + 0.3).do(use, target)
    if (steps) yield* steps
  },
  good: (use, target) => -count(number, use, target) * 0.7,
})
