import { Game } from '#server/battle/Game'
import type { Choice, Steps } from '#server/battle/rules/asks'
import { playOn, takeTurn } from '#server/battle/rules/turn'
import { regard } from '#server/battle/spells/acts'
import type { Battle } from '#server/battle/state/Battle'
import { type Role, stats } from '#server/battle/state/Role'
import { Chance } from '#server/Chance'
import { copyFor } from './copy'
import { bestOf, type Idea, ideasOf } from './ideas'
import { total } from './price'

/** So many turns after the own one are played in the mind, */
const turns = 1
/** so often with other cards where they lie hidden, */
const tries = 10
/** for so many of the best ideas. What seems to cost a little may pay off. */
const ideasTried = 4
const least = -0.5
/** Nobody thinks for ever. */
const answers = 500

/** Everybody goes on as a good computer would. */
const play = (battle: Battle, role: Role) => bestOf(battle, ideasOf(battle, role))

/** From this round on a blow takes so much that hit points count for half as much as the cards against it. */
const heavyBlows = 5
const piece = 8

/** What a seat has, in hit points. */
function value(role: Role): number {
  if (role.isDead) return 0
  const { hp, hand, equip, battle } = role
  const held = total(hand.cards) + equip.cards.length * piece
  return 10 + hp + held * (battle.round < heavyBlows ? 1 : 2) + stats.reduce((sum, stat) => sum + role.value(stat), 0)
}

function* future(battle: Battle): Steps {
  const own = battle.turn!
  yield* playOn(battle, own)
  for (const role of [...battle.others(own), own].slice(0, turns)) yield* takeTurn(battle, role)
}

/** How much better off the side of the role is some turns later. */
function outcome(role: Role, choice: Choice | null, seed: number): number {
  const battle = copyFor(role, new Chance(seed), play, future)
  const self = battle.roles[role.seat - 1]!
  const game = new Game(battle)
  game.start()
  game.answer(self, choice)
  for (let i = 0; !game.winners && i < answers; i++) game.decide(game.waiting[0]!)
  const decided = battle.mode.winners(battle)
  if (decided) return decided.includes(self) ? 100 : -100
  return battle.roles.reduce((sum, each) => sum + regard(self, each) * value(each), 0)
}

/**
 * Tries the best ideas, and ending the turn, in its mind, and takes what leads furthest. What they seem worth counts as
 * well: a few tries leave much to chance.
 */
export function foresee(battle: Battle, role: Role, ideas: readonly Idea[]): Choice | null {
  const likely = ideas.filter(({ worth }) => worth > least).sort((a, b) => b.worth - a.worth)
  if (!likely.length) return null
  const seed = battle.whim.between(1, 2 ** 30)
  const seeds = Array.from({ length: tries }, (_, i) => seed + i)
  const tried = [...likely.slice(0, ideasTried), { choice: null, worth: 0 }].map(({ choice, worth }) => ({
    choice,
    sum: seeds.reduce((sum, each) => sum + outcome(role, choice, each), worth * tries),
  }))
  return tried.reduce((best, each) => (each.sum > best.sum ? each : best)).choice
}
