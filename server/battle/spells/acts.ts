import { judge } from '#server/battle/rules/judge'
import { regard, witness } from '#server/battle/rules/trust'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import type { Act, Use } from '#server/battle/state/Power'
import type { Role, Stat } from '#server/battle/state/Role'
import type { Deed } from './deeds'

/** A friend who is hit by mistake remembers it. */
const friendlyFireWeight = 2

const on = (whom: (use: Use) => readonly Role[], deeds: readonly Deed[], reach?: (use: Use) => Role[]): Act => ({
  reach,
  *do(use) {
    for (const target of [...whom(use)]) {
      for (const deed of deeds) {
        if (target.isDead) break
        // Who reaches many has not chosen them.
        if (!reach) witness(use.by, target, deed.good(use, target))
        const steps = deed.do(use, target)
        if (steps) yield* steps
      }
    }
  },
  isVain: use => whom(use).every(target => deeds.every(deed => deed.isVain?.(use, target))),
  worth(use) {
    const { by, judge = by } = use
    return whom(use).reduce((sum, target) => {
      const good = deeds.reduce((all, deed) => all + deed.good(use, target), 0)
      const felt = regard(judge, target) * good
      return sum + (felt < 0 && good < 0 && judge === by && target !== by ? felt * friendlyFireWeight : felt)
    }, 0)
  },
})

const reaching =
  (reach: (battle: Battle, by: Role) => Role[], choose = (roles: Role[]) => roles) =>
  (...deeds: Deed[]) =>
    on(
      use => use.targets,
      deeds,
      use => choose(reach(use.battle, use.by).filter(role => role === use.by || !role.is('untouchable'))),
    )

const least = (value: (role: Role) => number) => (roles: Role[]) =>
  roles.sort((a, b) => value(a) - value(b)).slice(0, 1)

/** The deeds happen to whoever was chosen, or whom the moment concerns. */
export const target = (...deeds: Deed[]): Act => ({ ...on(use => use.targets, deeds), isAimed: true })
export const self = (...deeds: Deed[]): Act => on(use => [use.by], deeds)
export const others = reaching((battle, by) => battle.others(by))
export const everybody = reaching((battle, by) => battle.from(by))
export const friends = reaching((battle, by) => battle.friends(by))

const foes = (battle: Battle, by: Role) => battle.foes(by)
/** The foe with the fewest hit points. */
export const weakestFoe = reaching(
  foes,
  least(role => role.hp),
)
export const strongestFoe = reaching(
  foes,
  least(role => -role.hp),
)

/** The foe with least of an attribute. */
export const lowest = (stat: Stat, ...deeds: Deed[]): Act =>
  reaching(
    foes,
    least(role => role.value(stat)),
  )(...deeds)

/** One after the other; those that reach many come with their own targets. */
export const both = (...acts: Act[]): Act => ({
  reach: acts.find(act => act.reach)?.reach,
  isAimed: acts.some(act => act.isAimed),
  isVain: use => acts.every(act => act.isVain?.(use)),
  *do(use) {
    for (const act of acts) {
      if (use.by.isDead) return
      const steps = act.do(use)
      if (steps) yield* steps
    }
  },
  worth: use => acts.reduce((sum, act) => sum + act.worth(use), 0),
})

/** One of two acts, by what holds when it is used. */
export const either = (holds: (use: Use) => boolean, yes: Act, no?: Act): Act => ({
  reach: yes.reach ?? no?.reach,
  do: use => (holds(use) ? yes : no)?.do(use),
  worth: use => (holds(use) ? yes : no)?.worth(use) ?? 0,
})

/** Turns a card and acts if it suits. */
export const judged = (suits: (card: Card) => boolean, yes: Act, no?: Act): Act => ({
  do: use => (judge(use, suits) ? yes : no)?.do(use),
  worth: use => (yes.worth(use) + (no?.worth(use) ?? 0)) / 2,
})

/** What no word of this vocabulary tells. */
export const special = (
  steps: (use: Use) => Steps | undefined,
  worth: number | ((use: Use) => number) = 1,
  reach?: Act['reach'],
): Act => ({
  reach,
  do: steps,
  worth: typeof worth === 'function' ? worth : () => worth,
})

/** The same against somebody else: worth nothing when a friend is the target. */
export const hostile = (steps: (use: Use) => Steps | undefined, worth: number | ((use: Use) => number) = 1): Act => {
  const act = special(steps, worth)
  return {
    ...act,
    do(use) {
      for (const target of use.targets) witness(use.by, target, -act.worth(use))
      return steps(use)
    },
    worth(use) {
      const felt = use.targets.length ? Math.max(...use.targets.map(each => regard(use.judge ?? use.by, each))) : -1
      return felt > 0 ? -1 : -felt * act.worth(use)
    },
  }
}
