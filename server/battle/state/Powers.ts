import { append } from '#common/tables/indexing'
import type { Moments } from './Moments'
import type { Gift, Power, Reaction, Use } from './Power'

export interface Working {
  power: Power
  use: Use
}

export interface Reacting<E> {
  use: Use
  reaction: Reaction<E>
}

export function given({ power, use }: Working, gift: Gift): number {
  const amount = power.gives?.[gift] ?? 0
  return typeof amount === 'function' ? amount(use) : amount
}

/** What acts for a role without being played, sorted by what it does: battles ask for it all the time. */
export class Powers {
  readonly auras: Working[] = []
  readonly shunning: Working[] = []
  /** Everybody hears when their gifts change. */
  readonly openGivers: Working[] = []
  private readonly gifts = new Map<Gift, Working[]>()
  private readonly moments = new Map<keyof Moments, Reacting<never>[]>()

  add(power: Power | undefined, use: Use): void {
    if (!power) return
    const working = { power, use }
    if (power.aura) this.auras.push(working)
    if (power.shuns) this.shunning.push(working)
    if (power.isTold && power.gives) this.openGivers.push(working)
    for (const gift in power.gives) append(this.gifts, gift as Gift, working)
    for (const moment in power.when) {
      append(this.moments, moment as keyof Moments, { use, reaction: power.when[moment as 'dealt'] as Reaction<never> })
    }
  }

  /** What they add to a number. */
  sum(gift: Gift): number {
    let sum = 0
    for (const working of this.gifts.get(gift) ?? []) sum += given(working, gift)
    return sum
  }

  at<M extends keyof Moments>(moment: M): readonly Reacting<Moments[M]>[] | undefined {
    return this.moments.get(moment) as Reacting<Moments[M]>[] | undefined
  }
}
