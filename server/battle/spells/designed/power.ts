import { canPay, needsEvent } from '#common/designedSpell'
import { HeroSpellType } from '#common/GameEnum'
import type { client, gamedef } from '#schema/messages'
import type { Steps } from '../../rules/asks'
import { choosableCards } from '../../rules/filters'
import { announce } from '../../rules/happens'
import type { Card } from '../../state/Card'
import type { Power, Reaction, Use } from '../../state/Power'
import type { Role } from '../../state/Role'
import { choosable, type DesignedUse, type Effect } from './aims'
import { chainOf } from './chains'
import { type Cost, costOf } from './costs'
import { effectOf } from './effects'
import { events } from './events'

const { Active, Lock, LockLimit, TriggerLimit } = HeroSpellType

export interface DesignedSkill {
  type: HeroSpellType
  rule: client.WorkShopECAData
}

/** What the sentence says that the skill does; nothing when it says nothing that the rules know. */
export function effectOfRule({ action, child_action }: client.WorkShopECAData): Effect | undefined {
  if (!action) return undefined
  const next = child_action && effectOf(child_action)
  return next ? chainOf(action, next) : effectOf(action)
}

/** Pays and acts. What it causes cannot set it off again, or two skills could answer each other for ever. */
function working(cost: Cost, price: gamedef.WorkshopPrice, effect: Effect) {
  const busy = new WeakSet<Role>()
  return {
    isAble: (role: Role) => !busy.has(role) && canPay(price, role.hp, role.base),
    *run(use: DesignedUse): Steps {
      const { by } = use
      busy.add(by)
      try {
        yield* cost.pay(use) ?? []
        if (!by.isDead) yield* effect.do(use) ?? []
      } finally {
        busy.delete(by)
      }
    },
    worth: (use: Use) => effect.worth(use) - cost.worth,
  }
}

/** Makes the sentence of a designer a skill of the rules. */
export function powerOf({ type, rule }: DesignedSkill, price: gamedef.WorkshopPrice): Power {
  const effect = effectOfRule(rule)
  if (!effect || !rule.condition) return {}
  const { isAble, run, worth } = working(costOf(rule.condition), price, effect)
  const { card_spell } = price
  const takes = (card: Card) => !card_spell || card.spell === card_spell
  if (!needsEvent(type)) {
    const limit = type === Active ? { perTurn: 1 } : { perBattle: 1 }
    return { ...limit, takes, if: isAble, act: { do: use => run({ ...use, event: null, moment: null }), worth } }
  }
  const moment = events[rule.event?.optionId ?? 0]
  if (!moment) return {}
  const isForced = type === Lock || type === LockLimit
  const hasCards = ({ by, spell }: Use) => choosableCards(by, spell).length >= price.cards
  const { picks } = effect
  const findsAnybody = (use: Use) => !picks || choosable(use, picks).length > 0
  const reaction: Reaction<NonNullable<DesignedUse['event']>> = {
    may: !isForced,
    aimsItself: true,
    perBattle: type === LockLimit || type === TriggerLimit ? 1 : undefined,
    // Whoever may decide is asked even if he lacks the cards: others must not learn what he holds.
    if: use => isAble(use.by) && findsAnybody(use) && (!isForced || hasCards(use)),
    worth,
    *act(use, event) {
      if (isForced) announce(use)
      yield* run({ ...use, event, moment })
    },
  }
  return { takes, when: { [moment]: reaction } }
}
