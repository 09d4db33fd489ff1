import type { Steps } from '../../rules/asks'
import type { Event, Harm } from '../../state/Moments'
import type { Act, Use } from '../../state/Power'
import type { Role } from '../../state/Role'

/** Whom a designer lets a skill reach. */
export enum Scope {
  random = 1,
  any = 2,
  other = 3,
}

/** What a designed skill is at work with. */
export interface DesignedUse extends Use {
  /** What it reacts to; nothing when its user chose the moment. */
  event: (Event & { harm?: Harm; attack?: { damage: number } }) | null
}

export interface Effect {
  /** Whom its user chooses, where he is asked. */
  picks?: { most: number; notSelf: boolean }
  do(use: DesignedUse): Steps | undefined
  worth(use: Use): number
}

/** The best choice for a user who is not asked: friends for what is good, foes for the rest. */
function best(use: Use, act: Effect, notSelf: boolean): Role[] {
  const { battle, by } = use
  return battle
    .from(by)
    .filter(role => (role === by ? !notSelf : !role.is('untouchable')))
    .map(role => ({ role, worth: act.worth({ ...use, targets: [role] }) }))
    .filter(({ worth }) => worth > 0)
    .sort((a, b) => b.worth - a.worth)
    .map(({ role }) => role)
}

/** The act happens to a number of roles: whom chance finds, or whom its user has chosen. */
export function aimAt(most: number, scope: Scope, act: Effect): Effect {
  const notSelf = scope === Scope.other
  const reached = (use: Use): Role[] => {
    const { battle, by, targets } = use
    if (scope === Scope.random) return battle.chance.some(battle.others(by), most)
    const allowed = targets.filter(role => !role.isDead && !(notSelf && role === by))
    return (allowed.length ? allowed : best(use, act, notSelf)).slice(0, most)
  }
  return {
    picks: scope === Scope.random ? undefined : { most, notSelf },
    *do(use) {
      const targets = reached(use)
      if (targets.length) yield* act.do({ ...use, targets }) ?? []
    },
    worth(use) {
      const isChosen = use.targets.length > 0 && scope !== Scope.random
      return act.worth({ ...use, targets: isChosen ? use.targets : use.battle.foes(use.by).slice(0, most) })
    },
  }
}

/** Reaches whom it reaches by itself. */
export function toAll(act: Act): Effect {
  const all = <U extends Use>(use: U): U => ({ ...use, targets: act.reach?.(use) ?? [] })
  return { do: use => act.do(all(use)), worth: use => act.worth(all(use)) }
}
