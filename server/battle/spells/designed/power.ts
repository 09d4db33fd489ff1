import { canGive, canPay, needsEvent } from '#common/designedSkills/designedSpell'
import { HeroSpellType } from '#common/GameEnum'
import type { client, gamedef } from '#schema/messages'
import { choosableCards, needsCards } from '#server/battle/rules/filters'
import { drop } from '#server/battle/rules/moves'
import type { Steps } from '#server/battle/state/asks'
import type { Card } from '#server/battle/state/Card'
import type { Moments } from '#server/battle/state/Moments'
import type { Power, Reaction, Use } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { choosable, type DesignedUse, type Effect } from './aims'
import { chainOf } from './chains'
import { aCard, type Cost, costOf } from './costs'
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
function working(cost: Cost, price: gamedef.WorkshopHeroInfo.Price, effect: Effect) {
  const busy = new WeakSet<Role>()
  return {
    isAble: (role: Role) => !busy.has(role) && canPay(price, role.hp, role.base),
    *run(use: DesignedUse): Steps {
      const { battle, by, spell } = use
      busy.add(by)
      try {
        if (effect.turns) {
          // It goes first, so that nobody pays with it.
          yield* drop(battle, use.cards, { spell, caster: by })
          use.cards = []
        }
        yield* cost.pay(use) ?? []
        if (!by.isDead) yield* effect.do(use) ?? []
      } finally {
        busy.delete(by)
      }
    },
    worth: (use: Use) => effect.worth(use) - cost.worth - (effect.turns ? aCard : 0),
  }
}

/** Makes the sentence of a designer a skill of the rules. */
export function powerOf({ type, rule }: DesignedSkill, price: gamedef.WorkshopHeroInfo.Price): Power {
  const effect = effectOfRule(rule)
  if (!effect || !rule.condition) return {}
  const { isAble, run, worth } = working(costOf(rule.condition), price, effect)
  const takes = (card: Card, by: Role) =>
    canGive(
      price,
      card.spell,
      by.publicCards.map(each => each.spell),
    )
  if (!needsEvent(type)) {
    const limit = type === Active ? { perTurn: 1 } : { perBattle: 1 }
    return { ...limit, takes, if: isAble, act: { do: use => run({ ...use, event: null, moment: null }), worth } }
  }
  // Nobody has to turn a card.
  const isForced = (type === Lock || type === LockLimit) && !effect.turns
  const hasCards = ({ by, spell }: Use) => choosableCards(by, spell).length >= needsCards(by.battle, spell)
  const { picks } = effect
  const findsAnybody = (use: Use) => !picks || choosable(use, picks).length > 0
  type Happened = NonNullable<DesignedUse['event']>
  const reaction = (moment: keyof Moments, isMeant: (event: Happened) => boolean): Reaction<Happened> => ({
    may: !isForced,
    aimsItself: true,
    perBattle: type === LockLimit || type === TriggerLimit ? 1 : undefined,
    // Whoever may decide is asked even if he lacks the cards: others must not learn what he holds.
    if: (use, event) => isMeant(event) && isAble(use.by) && findsAnybody(use) && (!isForced || hasCards(use)),
    worth,
    *act(use, event) {
      yield* run({ ...use, event, moment })
    },
  })
  const moments = Object.entries(events[rule.event?.optionId ?? 0] ?? {}) as [
    keyof Moments,
    (event: Happened) => boolean,
  ][]
  return { takes, when: Object.fromEntries(moments.map(([moment, isMeant]) => [moment, reaction(moment, isMeant)])) }
}
