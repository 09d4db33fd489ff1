import { type gamedef, logicmsg } from '#schema/messages'
import { type Fighter, setHero, tellHero, usualLife } from '#server/battle/rules/heroes'
import type { Ask, Choice, Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import type { Seat } from './Seat'

const pickSeconds = 30

/** Heroes that each seat may still take. */
export type Pools = ReadonlyMap<Role, readonly number[]>
export type Seats = ReadonlyMap<Role, Seat>
/** What seats have chosen, or thought of. */
export type Wishes = Map<Role, Choice>

/** Heroes that anybody may play when a seat brings none. */
export const everyHero = () => [...conf.heroes.values()].filter(row => !row.HideInBook).map(row => row.Id)

export const poolsOf = (seats: Seats): Pools =>
  new Map([...seats].map(([role, { heroes }]) => [role, heroes?.length ? heroes : everyHero()]))

export const exchangesOf = (seats: Seats) =>
  new Map([...seats].flatMap(([role, { exchange }]) => (exchange ? [[role, exchange] as const] : [])))

const deckFor = (decks: readonly gamedef.Deck[], hero: number, deck_id = 0) => {
  const fitting = decks.filter(deck => deck.is_common || deck.hero_id === hero)
  return fitting.find(deck => deck.id === deck_id) ?? fitting.find(deck => !deck.is_common) ?? fitting[0]
}

const recommended = (hero: number) => conf.decks.find(row => row.HeroId === hero)?.CardIds ?? []

/** What the seat fights with if it takes this hero. */
function fighterOf(seat: Seat, hero: number, deck_id?: number): Fighter {
  const cards = deckFor(seat.decks ?? [], hero, deck_id)?.cards ?? recommended(hero)
  return { cards, ...seat.trained?.(hero), hero }
}

/** Everybody without a hero chooses one at the same time; foes learn of it when all have chosen. */
export function* pickHeroes(battle: Battle, seats: Seats, pools = poolsOf(seats), isOpen = false): Steps {
  for (const [role, { fighter }] of seats) if (fighter) setHero(battle, role, fighter)
  const roles = [...seats.keys()].filter(role => !role.hero)
  if (roles.length) yield new HeroPick(battle, roles, seats, pools, isOpen)
  revealHeroes(battle, roles, [...seats.keys()])
}

/** Shows every hero to those who have not seen it while it was chosen. */
export function revealHeroes(battle: Battle, chosen: readonly Role[], shown: readonly Role[] = battle.roles): void {
  for (const role of chosen) role.isSecret = false
  for (const role of shown) {
    const isKnown = (other: Role) => chosen.includes(role) && battle.seesPick(other, role)
    tellHero(
      battle,
      role,
      battle.roles.filter(other => !isKnown(other)),
    )
  }
}

/** Teammates see what the other is about to choose, advise each other, and never take the same hero. */
export class HeroPick implements Ask {
  readonly seconds = pickSeconds

  constructor(
    private readonly battle: Battle,
    readonly roles: readonly Role[],
    private readonly seats: Seats,
    private readonly pools: Pools,
    /** Foes see the heroes on offer too, and what is thought of. */
    private readonly isOpen: boolean,
    private readonly wishes: Wishes = new Map(),
  ) {}

  read(role: Role, choice: Choice | null): Choice | undefined {
    return choice && this.free(role).includes(choice.hero ?? 0) ? choice : undefined
  }

  idea(role: Role): Choice {
    const wish = this.wishes.get(role)
    return this.read(role, wish ?? null) ?? { hero: this.battle.whim.anyOf(this.free(role)) }
  }

  answered(role: Role, answer: unknown): void {
    const { hero = 0, deck } = answer as Choice
    setHero(this.battle, role, fighterOf(this.seats.get(role)!, hero, deck))
    role.isSecret = true
    this.wishes.set(role, answer as Choice)
    this.show(role)
    const { battle } = this
    const witnesses = battle.roles.filter(other => battle.seesPick(other, role))
    tellHero(battle, role, witnesses)
  }

  /** The seat is about to choose this. */
  lean(role: Role, choice: Choice): void {
    if (role.hero || !this.read(role, choice)) return
    this.wishes.set(role, choice)
    this.show(role)
  }

  advise(role: Role, other: Role, hero_id: number): void {
    const partners = this.partners(role)
    if (!partners.includes(other) || !this.pools.get(other)?.includes(hero_id)) return
    const notice = { src_role_id: role.id, dest_role_id: other.id, hero_id }
    this.battle.tell(logicmsg.CNotifySelectHeroRecommend, notice, partners)
  }

  /** A computer lets its teammates see what it thinks of. */
  muse(role: Role): void {
    this.lean(role, this.idea(role))
    const other = this.partners(role).find(each => each !== role && !each.hero)
    if (!other) return
    const built = (this.seats.get(other)!.decks ?? []).map(deck => deck.hero_id)
    const free = this.free(other)
    const best = free.filter(hero => built.includes(hero))
    this.advise(role, other, this.battle.whim.anyOf(best.length ? best : free))
  }

  /** Who is told alone has come back, and hears first how far the others are. */
  tell(to?: readonly Role[]): void {
    for (const role of to ? this.wishes.keys() : []) this.show(role, to)
    for (const seat of to ?? this.battle.roles) {
      // The own question opens the window, which then knows the others'.
      const others = this.roles.filter(role => role !== seat)
      // Kings who come back wait there for the others.
      const waits = !!to && seat.hero > 0 && !this.isOpen
      for (const role of waits || this.roles.includes(seat) ? [...others, seat] : others) this.tellOne(role, seat)
    }
  }

  private tellOne(role: Role, to: Role): void {
    const isFriend = this.partners(role).includes(to)
    const seat = this.seats.get(role)
    const pool = isFriend || this.isOpen ? (this.pools.get(role) ?? []) : []
    const heroes = pool.map(id => ({ id, hp: seat?.trained?.(id).hp ?? usualLife(this.battle, role, id) }))
    const decks = isFriend ? (seat?.decks ?? []) : []
    this.battle.tell(logicmsg.CAskSelectHero, { role_id: role.id, wait_time: pickSeconds, heroes, decks }, [to])
  }

  /** Friends who know each other, he himself included: a king must not learn who guards him. */
  private partners(role: Role): Role[] {
    return this.battle.friends(role).filter(each => this.battle.mode.areFriends(each, role))
  }

  /** Not taken by a teammate, unless nothing else is left. Of friends who hide, a refusal would tell. */
  private free(role: Role): readonly number[] {
    const pool = this.pools.get(role) ?? []
    const taken = this.partners(role).map(each => each.hero)
    const free = pool.filter(hero => !taken.includes(hero))
    return free.length ? free : pool
  }

  /** Whoever may not know the hero yet sees that the seat has one. */
  private tellDone(role: Role, to: readonly Role[]): void {
    if (this.isOpen || !role.hero) return
    const others = to.filter(each => !this.battle.seesPick(each, role))
    this.battle.tell(logicmsg.CNotifyPreSelectHero, { src_role_id: role.id, is_confirmed: true }, others)
  }

  private show(role: Role, to: readonly Role[] = this.battle.roles): void {
    this.tellDone(role, to)
    const friends = this.partners(role)
    if (friends.length < 2) return
    const { hero: hero_id = 0, deck } = this.wishes.get(role)!
    const deck_id = deckFor(this.seats.get(role)!.decks ?? [], hero_id, deck)?.id
    const notice = { src_role_id: role.id, hero_id, deck_id, is_confirmed: role.hero > 0 }
    const shown = to.filter(each => this.isOpen || friends.includes(each))
    this.battle.tell(logicmsg.CNotifyPreSelectHero, notice, shown)
  }
}
