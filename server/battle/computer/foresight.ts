import { Game } from '#server/battle/Game'
import { attackId, banId, defenceId } from '#server/battle/rules/spellIds'
import { regard } from '#server/battle/rules/trust'
import { playOn, takeTurn } from '#server/battle/rules/turn'
import type { Choice, Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import { type Role, stats } from '#server/battle/state/Role'
import { Random } from '#server/Random'
import { copyFor } from './copy'
import { bestOf, type Idea, ideasOf } from './ideas'

/** So many turns after the own one are played in the mind. */
const turnsAhead = 1
/** So often each idea is tried, with other cards where they lie hidden. */
const dealsTried = 10
/** So many of the best ideas are tried. What seems to cost a little may pay off. */
const ideasTried = 4
const minWorth = -0.5
const maxAnswers = 500

/** Everybody goes on as a good computer would. */
const play = (battle: Battle, role: Role) => bestOf(battle, ideasOf(battle, role))

/**
 * How much of what a seat has at the end of a turn speaks for its victory, as thousands of duels between good computers
 * tell: the first hit points count little and the last ones much, and cards that save are worth more in each round.
 */
const hpWeight = 10
const hpOffset = 4
const plain: Readonly<Record<number, number>> = { [attackId]: 2, [defenceId]: 2.7, [banId]: 4.4 }
const saver = { first: 2, last: 7.5 }
const lastRound = 9
const other = { public: 0.7, build: 1.4 }
const equipmentWorth = 3.7
const points = { strength: 0.2, intellect: 0.7, speed: 1.4 }

function prospect({ spell, isPublic }: Card, { round, book }: Battle): number {
  const isLate = Math.min(1, (round - 1) / (lastRound - 1))
  if (book.spells[spell]?.saves) return saver.first + (saver.last - saver.first) * isLate
  return plain[spell] ?? (isPublic ? other.public : other.build)
}

function value(role: Role): number {
  if (role.isDead) return 0
  const { hp, hand, equip, battle } = role
  const held = hand.cards.reduce((sum, card) => sum + prospect(card, battle), equip.cards.length * equipmentWorth)
  const grown = stats.reduce((sum, stat) => sum + role.value(stat) * points[stat], 0)
  return hpWeight * Math.log(Math.max(0, hp) + hpOffset) + held + grown
}

/** A lead of so much is almost a victory, and more of it does not help. */
const victoryLead = 20

function* future(battle: Battle): Steps {
  const own = battle.turn!
  yield* playOn(battle, own)
  for (const role of [...battle.others(own), own].slice(0, turnsAhead)) yield* takeTurn(battle, role)
}

/** How likely the side of the role wins, as it stands some turns later: from defeat to victory. */
function outcome(role: Role, choice: Choice | null, seed: number): number {
  const battle = copyFor(role, new Random(seed), play, future)
  const self = battle.roles[role.seat - 1]!
  const game = new Game(battle)
  game.start()
  game.answer(self, choice)
  for (let i = 0; !game.winners && i < maxAnswers; i++) game.decide(game.waiting[0]!)
  const decided = battle.mode.winners(battle)
  if (decided) return decided.includes(self) ? victoryLead : -victoryLead
  const lead = battle.roles.reduce((sum, each) => sum + regard(self, each) * value(each), 0)
  return victoryLead * Math.tanh(lead / victoryLead)
}

/** A few tries leave much to chance: what an idea seems worth at once counts as well, but less. */
const firstImpression = 0.4

/** Tries the best ideas, and ending the turn, in its mind, and takes what leads furthest. */
export function foresee(battle: Battle, role: Role, ideas: readonly Idea[]): Choice | null {
  const likely = ideas.filter(({ worth }) => worth > minWorth).sort((a, b) => b.worth - a.worth)
  if (!likely.length) return null
  const seed = battle.whim.between(1, 2 ** 30)
  const seeds = Array.from({ length: dealsTried }, (_, i) => seed + i)
  const tried = [...likely.slice(0, ideasTried), { choice: null, worth: 0 }].map(({ choice, worth }) => ({
    choice,
    sum: seeds.reduce((sum, each) => sum + outcome(role, choice, each), worth * dealsTried * firstImpression),
  }))
  return tried.reduce((best, each) => (each.sum > best.sum ? each : best)).choice
}
