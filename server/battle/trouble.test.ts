/*
 * Plays whole battles in several modes with senseless answers and early surrenders, and expects
 * each to end with a winner. For every step one waiting role is drawn: it surrenders, gives a
 * distorted version of the suggested answer, or lets the game decide. The counts of questions seen
 * so far are shared by all battles of a mode, so surrenders happen mostly at questions that are
 * still rare.
 */
import { expect, test } from 'vitest'
import { Random } from '#server/Random'
import { gods } from '#test/battles/gods'
import { createGame } from './createGame'
import type { Game } from './Game'
import { bossSeat } from './modes/boss'
import type { Choice } from './state/asks'
import type { Role } from './state/Role'

/** Seats of each mode. */
const tables = { 1: 2, 3: 2, 5: 8, 7: 4, 8: 4, 9: 4, 11: 2, 16: 4 }
const boss = 8
const battles = 30

/** Nearly what a computer would choose: doubled, aimed at the wrong one, or with numbers that make no sense. */
function distort(random: Random, { battle }: Game, role: Role, idea: Choice | null): Choice {
  const { cards = [], targets = [] } = idea ?? {}
  const everywhere = [...battle.zones.values()].flatMap(zone => zone.cards.slice(0, 3).map(({ id }) => id))
  // The inner draw gives 0 or the id of a card that exists, so some numbers get past a check that
  // merely asks whether there is such a card.
  const number = () => random.anyOf([0, -1, 1, 99, Number.NaN, 2 ** 32 - 1, random.anyOf([0, ...everywhere])])
  const odd: readonly Choice[] = [
    { cards: [...cards, ...cards] },
    { targets: [...targets, ...targets] },
    { targets: battle.roles.map(({ id }) => id) },
    { targets: [role.id] },
    { cards: [number(), number()], card: number() },
    { spell: random.anyOf([0, ...role.skills]) },
    { index: number(), numbers: [number(), number()] },
    { hidden: [{ zone: random.anyOf([...battle.zones.keys()]), count: number() }] },
    { hero: number(), deck: number() },
  ]
  // Where both draws set the same field the later one wins: two different targets leave just the
  // second, while targets and index are both kept.
  return { ...idea, ...random.anyOf(odd), ...random.anyOf(odd) }
}

/** Whether a question of this kind has come up often enough by now. */
function isCommon({ ask }: Game, known: Map<string, number>): boolean {
  // The source text of the idea function serves as the key, so questions with the same text count
  // as one kind.
  const kind = String(ask!.idea)
  known.set(kind, (known.get(kind) ?? 0) + 1)
  // False for the first three times and true from the fourth on. The caller asks only while the
  // battle is open, so other questions are not counted.
  return known.get(kind)! > 3
}

const cases = Object.entries(tables)

test.each(cases)('odd answers and surrenders leave the others a battle that somebody wins (mode %s)', (mode, count) => {
  const random = new Random(Number(mode))
  const known = new Map<string, number>()
  for (let seed = 1; seed <= battles; seed++) {
    const players = Array.from({ length: count }, (_, i) => ({ user_id: i + 1, heroes: gods }))
    const seats = Number(mode) === boss ? [...players, bossSeat(10002)] : players
    const game = createGame({ mode: Number(mode), seats, seed, hear: () => {} })
    game.start()
    for (let answers = 0; !game.winners; answers++) {
      const role = random.anyOf(game.waiting)
      const idea = game.ask!.idea(role)
      // The order matters: a refused odd answer makes answer() falsy, and decide() then moves the
      // battle on instead of leaving the role waiting.
      if (game.battle.isOpen && !isCommon(game, known)) game.surrender(role)
      else if (!random.happens(50) || !game.answer(role, distort(random, game, role, idea))) game.decide(role)
      // Turns a battle that never ends into a failure that names its seed.
      expect(answers, `seed ${seed}`).toBeLessThan(5000)
    }
    expect(game.winners.length, `seed ${seed}`).toBeGreaterThan(0)
  }
})
