/*
 * Builds the rules of a battle between two sides: who belongs together, how a battle runs and when
 * it is decided. `play` is the main path, from the first seat through the choice of heroes and the
 * opening hands to the turns. The reserves and the draft live in the closure, so each call of
 * `versus` serves one battle. `relieve` uses up the reserves that `winners` consults, which keeps
 * a side in the battle while a replacement is waiting.
 */
import type { ModeConfRow } from '#common/tables/rows'
import { exchangeHands } from '#server/battle/rules/exchange'
import { unmask } from '#server/battle/rules/figures'
import { fillPile, layOut, open, takeOver } from '#server/battle/rules/setup'
import { turns } from '#server/battle/rules/turn'
import type { Battle } from '#server/battle/state/Battle'
import type { Mode } from '#server/battle/state/Mode'
import type { Role } from '#server/battle/state/Role'
import { Draft } from './bans'
import { exchangesOf, pickHeroes } from './pick'
import type { Seat } from './Seat'

/** Two sides, turn by turn: one against one, or the seats 1 and 2 against 3 and 4. */
export function versus(conf: ModeConfRow, seats: readonly Seat[]): Mode {
  // Without a given side the first half is 0 and the rest 1: of four seats, 1 and 2 against 3 and
  // 4; of two, 1 against 2.
  const side = ({ seat }: Role) => seats[seat - 1]!.side ?? Number(seat > Math.max(1, seats.length / 2))
  // Copied because `relieve` takes heroes out of these lists, and the seats must stay as they
  // were.
  const reserves = seats.map(seat => [...(seat.reserves ?? [])])
  const stands = ({ isDead, seat }: Role) => !isDead || reserves[seat - 1]!.length > 0
  let draft: Draft | null = null
  return {
    conf,
    areFriends: (one, other) => side(one) === side(other),
    life: (_, usual) => usual * (seats.length > 2 ? 1.1 : 1),
    *play(battle: Battle) {
      // Of two pairs, one moves between the turns of the other.
      const beginner = battle.roles.find((_, i) => seats[i]!.begins)?.seat
      const beginners = beginner ? [beginner] : battle.roles.map(({ seat }) => seat)
      // With four seats `begins` has no effect: seat 2 or 4 starts by chance.
      battle.firstSeat = battle.random.anyOf(seats.length === 4 ? [2, 4] : beginners)
      fillPile(battle)
      layOut(battle)
      tellSides(battle, side)
      const bySeat = new Map(battle.roles.map((role, i) => [role, seats[i]!]))
      const bans = conf.LadderHeroBanParam?.BanCount
      if (bans && seats.length === 4) {
        draft = new Draft(battle, bySeat)
        yield* draft.run(bans)
      } else yield* pickHeroes(battle, bySeat)
      open(battle, new Map(battle.roles.map((role, i) => [role, seats[i]!.fighter?.hand ?? []])))
      yield* exchangeHands(battle, exchangesOf(bySeat))
      yield* turns(battle)
    },
    // Before the battle opens, somebody who comes back is told the draft, if there is one.
    replay: (battle, to) => (battle.isOpen ? undefined : draft?.tell(to)),
    *relieve(battle) {
      for (const role of battle.roles) {
        // A living role stops at `isDead`, so no reserve is taken from the list for it.
        const next = role.isDead && reserves[role.seat - 1]!.shift()
        if (next) yield* takeOver(battle, role, next)
      }
    },
    // An empty list means that nobody won, and undefined that the battle goes on.
    winners({ roles, book }) {
      const leads = ({ skills }: Role) => skills.some(id => book.spells[id]?.leads)
      // One leader down without a reserve beats the whole side, even if teammates still stand.
      const beaten = roles.filter(role => !stands(role) && leads(role)).map(side)
      const [first, ...others] = roles.filter(role => stands(role) && !beaten.includes(side(role)))
      if (!first) return []
      return others.every(role => side(role) === side(first))
        ? roles.filter(role => side(role) === side(first))
        : undefined
    },
  }
}

/** Teammates have the same figure: the client looks for the partner by it, and counts sides before somebody gives up. */
export function tellSides(battle: Battle, side: (role: Role) => number): void {
  for (const role of battle.roles) {
    // The sides 0 and 1 become the figures 1 and 2.
    role.firstFigure = role.figure = side(role) + 1
    unmask(battle, role)
  }
}
