import { type gamedef, logicmsg } from '#schema/messages'
import type { Choice, Steps } from '../rules/asks'
import { type Fighter, setHero, tellHero } from '../rules/setup'
import type { Battle } from '../state/Battle'
import { conf } from '../state/conf'
import type { Role } from '../state/Role'
import type { Seat } from './Seat'

export const PICK_SECONDS = 30

/** Heroes that anybody may play when a seat brings none. */
const everyHero = () => [...conf.heroes.values()].filter(row => !row.HideInBook).map(row => row.Id)

const deckFor = (decks: readonly gamedef.Deck[], hero: number, deck_id = 0) => {
  const fitting = decks.filter(deck => deck.is_common || deck.hero_id === hero)
  return fitting.find(deck => deck.id === deck_id) ?? fitting.find(deck => !deck.is_common) ?? fitting[0]
}

const recommended = (hero: number) => conf.decks.find(row => row.HeroId === hero)?.CardIds ?? []

/** What the seat fights with if it takes this hero. */
export function fighterOf(seat: Seat, hero: number, deck_id?: number): Fighter {
  const cards = deckFor(seat.decks ?? [], hero, deck_id)?.cards ?? recommended(hero)
  return { cards, ...seat.trained?.(hero), hero }
}

/** Everybody without a hero chooses one at the same time; foes learn of it when all have chosen. */
export function* pickHeroes(battle: Battle, seats: ReadonlyMap<Role, Seat>): Steps {
  for (const [role, { fighter }] of seats) if (fighter) setHero(battle, role, fighter)
  const roles = battle.roles.filter(role => !role.hero)
  if (roles.length) yield askHeroes(battle, roles, seats)
  for (const role of battle.roles) {
    const isKnown = (other: Role) => roles.includes(role) && battle.mode.areFriends(role, other)
    tellHero(
      battle,
      role,
      battle.roles.filter(other => !isKnown(other)),
    )
  }
}

function askHeroes(battle: Battle, roles: readonly Role[], seats: ReadonlyMap<Role, Seat>) {
  const offered = new Map(roles.map(role => [role, seats.get(role)?.heroes ?? everyHero()]))
  return {
    roles,
    seconds: PICK_SECONDS,
    read(role: Role, choice: Choice | null): Fighter | undefined {
      const hero = choice?.hero ?? 0
      return offered.get(role)!.includes(hero) ? fighterOf(seats.get(role)!, hero, choice?.deck) : undefined
    },
    idea: (role: Role) => ({ hero: battle.chance.anyOf(offered.get(role)!) }),
    answered(role: Role, fighter: unknown) {
      setHero(battle, role, fighter as Fighter)
      tellHero(battle, role, battle.friends(role))
    },
    tell(to: readonly Role[] = battle.roles) {
      for (const role of roles) {
        const { decks = [] } = seats.get(role)!
        const message = { role_id: role.id, wait_time: PICK_SECONDS }
        const lists = { heroes: offered.get(role)!.map(id => ({ id })), decks }
        for (const seat of to) {
          const isFriend = battle.mode.areFriends(role, seat)
          battle.tell(logicmsg.CAskSelectHero, isFriend ? { ...message, ...lists } : message, [seat])
        }
      }
    },
  }
}
