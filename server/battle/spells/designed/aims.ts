import type { gameconf } from '#schema/messages'
import { reaches } from '#server/battle/rules/filters'
import type { Steps } from '#server/battle/state/asks'
import type { Event, Harm, Moments } from '#server/battle/state/Moments'
import type { Act, Use } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { chooseRoles } from './questions'

/** Whom a designer lets a skill reach. */
export enum Scope {
  random = 1,
  any = 2,
  other = 3,
}

/** What a designed skill is at work with. Its targets are those that were chosen with it. */
export interface DesignedUse extends Use {
  /** What it reacts to; nothing when its user chose the moment. */
  event: (Event & { harm?: Harm; attack?: { damage: number } }) | null
  moment: keyof Moments | null
}

export interface Picks {
  most: number
  notSelf: boolean
  /** Only whom this spell could choose as well. */
  like?: number
}

export interface Effect {
  /** Whom its user chooses together with the skill. */
  picks?: Picks
  /** One of his public cards turns into another for it: of these types, if any are named. */
  turns?: readonly gameconf.CardType[]
  do(use: DesignedUse): Steps | undefined
  worth(use: Use): number
}

/** Everybody whom the user of a skill may choose. */
export const choosable = ({ battle, by }: Use, { notSelf, like }: Omit<Picks, 'most'>): Role[] =>
  battle
    .from(by)
    .filter(role => (role === by ? !notSelf : !role.is('untouchable')) && (!like || reaches(battle, by, like, role)))

interface Aim {
  most?: number
  scope: Scope
  like?: number
  /** Chance may find the user of a gift as well. */
  isGift?: boolean
}

/** The act happens to a number of roles: whom chance finds, or whom its user chooses. */
export function aimAt({ most = 1, scope, like, isGift = false }: Aim, act: Pick<Effect, 'do' | 'worth'>): Effect {
  const isRandom = scope === Scope.random
  const picks = { most, notSelf: isRandom ? !isGift : scope === Scope.other, ...(like && { like }) }
  const worthOf = (use: Use) => (role: Role) => act.worth({ ...use, targets: [role] })
  return {
    picks: isRandom ? undefined : picks,
    *do(use) {
      const chosen = use.targets.filter(role => !role.isDead)
      const targets = isRandom
        ? use.battle.random.some(choosable(use, picks), most)
        : chosen.length
          ? chosen
          : yield* chooseRoles(use, choosable(use, picks), { most, worth: worthOf(use) })
      if (targets.length) yield* act.do({ ...use, targets }) ?? []
    },
    worth(use) {
      if (use.targets.length && !isRandom) return act.worth(use)
      const worths = choosable(use, picks).map(worthOf(use))
      if (isRandom) return (worths.reduce((sum, each) => sum + each, 0) / Math.max(1, worths.length)) * most
      const [best = 0, ...rest] = worths.sort((a, b) => b - a)
      return rest.slice(0, most - 1).reduce((sum, each) => sum + Math.max(0, each), best)
    },
  }
}

/** Reaches whom it reaches by itself. */
export function toAll(act: Act): Effect {
  const all = <U extends Use>(use: U): U => ({ ...use, targets: act.reach?.(use) ?? [] })
  return { do: use => act.do(all(use)), worth: use => act.worth(all(use)) }
}
