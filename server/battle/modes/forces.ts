import type { Battle } from '#server/battle/state/Battle'
import { conf } from '#server/battle/state/conf'
import { everyHero, type Pools, poolsOf, type Seats } from './pick'

const seatsOfForce = 2

const forceOf = (hero = 0) => conf.heroes.get(hero)?.Force ?? 0

/** Two seats get the same force, and none that of the boss. Who has no hero of his force may take any of it. */
export function dealForces({ random }: Battle, seats: Seats): Pools {
  const taken = [...seats].map(([role, { fighter }]) => role.isBoss && forceOf(fighter?.hero))
  const forces = random.some([...new Set(everyHero().map(forceOf))].filter(force => !taken.includes(force)))
  const players = random.some([...seats.keys()].filter(role => !role.isBoss))
  const count = Math.max(2, Math.ceil(players.length / seatsOfForce))
  const pools = poolsOf(seats)
  return new Map(
    players.map((role, i) => {
      const isOfForce = (hero: number) => forceOf(hero) === forces[i % count]
      const own = pools.get(role)!.filter(isOfForce)
      return [role, own.length ? own : everyHero().filter(isOfForce)]
    }),
  )
}
