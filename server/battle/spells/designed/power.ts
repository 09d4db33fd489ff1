import { needsEvent } from '#common/designedSpell'
import { HeroSpellType } from '#common/GameEnum'
import type { client } from '#schema/messages'
import type { Steps } from '../../rules/asks'
import { announce } from '../../rules/happens'
import type { Power, Use } from '../../state/Power'
import type { Role } from '../../state/Role'
import type { DesignedUse, Effect } from './aims'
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
function working(cost: Cost, effect: Effect) {
  const busy = new WeakSet<Role>()
  return {
    isAble: (role: Role) => !busy.has(role) && cost.can(role),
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
    worth: (use: Use) => effect.worth(use) - cost.price,
  }
}

/** Makes the sentence of a designer a skill of the rules. */
export function powerOf({ type, rule }: DesignedSkill): Power {
  const effect = effectOfRule(rule)
  if (!effect || !rule.condition) return {}
  const { isAble, run, worth } = working(costOf(rule.condition), effect)
  if (!needsEvent(type)) {
    const limit = type === Active ? { perTurn: 1 } : { perBattle: 1 }
    return { ...limit, if: isAble, act: { do: use => run({ ...use, event: null }), worth } }
  }
  const moment = events[rule.event?.optionId ?? 0]
  if (!moment) return {}
  const isForced = type === Lock || type === LockLimit
  const perBattle = type === LockLimit || type === TriggerLimit ? 1 : undefined
  return {
    when: {
      [moment]: {
        may: !isForced,
        perBattle,
        if: ({ by }: Use) => isAble(by),
        worth,
        *act(use: Use, event: DesignedUse['event']): Steps {
          if (isForced) announce(use)
          yield* run({ ...use, event })
        },
      },
    },
  }
}
