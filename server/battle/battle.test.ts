/*
 * Plays battles between computer players from fixed seeds and checks what must hold: cards stay in
 * one place, duels last a fair time, skill pays off, hidden cards stay hidden and bad choices
 * change nothing. A game is started and then driven by its own questions: whoever stands first in
 * waiting gets an answer, often the one that ask.idea proposes, until the situation to be tested
 * has come. Some tests put steps of their own in between with interject, others listen to the
 * messages through hear. A failing seed can be played again by its number.
 */
import { expect, test } from 'vitest'
import { PhaseType, ZszbFigureType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import { gods } from '#test/battles/gods'
import { playOut, simulate } from '#test/battles/simulate'
import { winsAsOften } from '#test/battles/winsAsOften'
import { strengths } from './computer/player'
import { createGame } from './createGame'
import { chooseTheirs } from './rules/choose'
import { drop } from './rules/moves'
import { attackRuleId, stealId, stoneSweepId } from './rules/spellIds'
import type { Battle } from './state/Battle'

/**
 * Goes zone by zone, so a card that lies in two zones turns up twice.
 */
const cardsOf = ({ zones }: Battle) => [...zones.values()].flatMap(({ cards }) => cards)
const seats = [1, 2].map(user_id => ({ user_id, heroes: gods }))

/** A mode of each rule, and how many battles of it are played. */
const modes = { 1: 20, 3: 100, 7: 25, 8: 20, 5: 20, 11: 15, 16: 10 }

test.each(Object.entries(modes))('computers play mode %s to its end without losing a card', (mode, count) => {
  for (let seed = 1; seed <= count; seed++) {
    const { battle, winners } = simulate(Number(mode), seed)
    const cards = cardsOf(battle)
    const where = `seed ${seed}`
    // The set drops repeats: the sizes differ as soon as one card object lies in two places.
    expect(new Set(cards).size, where).toBe(cards.length)
    // A card and its zone point at each other, and both sides must agree after any number of
    // moves.
    expect(
      cards.filter(card => !card.zone.cards.includes(card)),
      where,
    ).toEqual([])
    expect(
      battle.living.filter(role => !role.isBoss && !winners!.includes(role)),
      where,
    ).toEqual([])
  }
})

test('duels are neither over at once nor drag on', () => {
  // Sorted by length, so index 50 is about the median. That index 95 stays below 15 means that at
  // least 96 of the 100 duels end before round 15.
  const rounds = Array.from({ length: 100 }, (_, seed) => simulate(3, seed).battle.round).sort((a, b) => a - b)
  expect(rounds[50]).toBeGreaterThan(5)
  expect(rounds[50]).toBeLessThan(10)
  expect(rounds[95]).toBeLessThan(15)
})

test('in a battle of stones, whoever has no card left to lay is struck', () => {
  const thor = 13
  const game = createGame({ mode: 1, seats: [1, 2].map(user_id => ({ user_id, heroes: [thor] })), seed: 3 })
  game.start()
  const loser = game.battle.roles[1]!
  while (!game.winners && game.battle.round < 30) {
    // Without drawing, and with the public cards dropped whenever somebody is in the play phase,
    // this seat has nothing to lay when a stone is asked for.
    loser.base.draw = 0
    if (game.battle.phase === PhaseType.PhaseTypePlay) game.interject(drop(game.battle, loser.publicCards))
    game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  }
  expect(game.winners!.map(({ seat }) => seat)).toEqual([1])
})

test('who wins a duel of stones may use the card that the other one gave away', () => {
  const asked: number[] = []
  const used: number[] = []
  const game = createGame({
    mode: 1,
    seats,
    seed: 3,
    hear({ seat }, type, message) {
      if (seat !== 1) return
      if (type === logicmsg.CAskChooseUseCard) asked.push((message as logicmsg.CAskChooseUseCard).cards[0]!.id)
      if (type === logicmsg.CNotifyUseCard) used.push((message as logicmsg.CNotifyUseCard).cards[0]!.id)
    },
  })
  game.start()
  const careless = game.battle.roles[1]!
  while (!game.winners && !asked.length) {
    const role = game.waiting[0]!
    const sweep = careless.publicCards.find(({ spell }) => spell === stoneSweepId)
    // The sweep is laid only if the question now open accepts it: read gives back the very card
    // when the answer fits. At any other question the computer's own idea is used.
    const isLaid = role === careless && sweep && game.ask!.read(role, { numbers: [sweep.id] }) === sweep
    game.answer(role, isLaid ? { numbers: [sweep.id] } : game.ask!.idea(role))
  }
  const [winner] = game.waiting
  expect(winner!.seat).toBe(1)
  // The card offered to seat 1 is chosen, and the notice of its use must then name the same id.
  game.answer(winner!, { card: asked[0]! })
  expect(used).toContain(asked[0])
})

/** One after the other: whether the second one wins. */
function duels(...seats: { user_id: number; skill?: number }[]): () => boolean {
  // Kept between calls, so each call plays the next seed: 0, 1, 2 and so on. Each new call of
  // duels begins at 0 again.
  let seed = 0
  return () => playOut(createGame({ mode: 3, seats, seed: seed++ })).winners![0]!.user_id === seats[1]!.user_id
}

test('newcomers meet computers that can be beaten', () => {
  const [novice, expert] = [{ user_id: 1, skill: 0.1 }, { user_id: 2 }]
  expect(winsAsOften(0.75, 0.5, duels(novice, expert))).toBe(true)
})

// One call of foresee can play 50 imagined battles, five choices with ten deals each, so the limit
// is ten minutes.
test('who looks ahead wins more', { timeout: 600_000 }, () => {
  const [novice, expert] = [
    { user_id: 1, skill: strengths.mild },
    { user_id: 2, skill: strengths.hard },
  ]
  expect(winsAsOften(0.9, 0.5, duels(novice, expert))).toBe(true)
})

test('even a beginner does something with a full hand', () => {
  const hand = [55, 49, 71, 44, 50, 64, 280, 1007]
  const seat = { skill: 0, fighter: { hero: 13, hand } }
  for (let seed = 1; seed <= 20; seed++) {
    const game = createGame({ mode: 3, seats: [1, 2].map(user_id => ({ user_id, ...seat })), seed })
    game.start()
    while (game.battle.phase !== PhaseType.PhaseTypePlay)
      game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
    // Null would mean ending the turn with the whole hand unused.
    expect(game.ask!.idea(game.waiting[0]!)).not.toBeNull()
  }
})

const axe = { hero: 13, skills: [100_326] }
// The last column holds the hit points of the others: [20, 1, 20] makes four fighters, of whom the
// third can be killed with one point of damage.
test.each([
  ['changing a card', 200_098, { hero: 52 }, 3, [20]],
  ['hitting with an axe', attackRuleId, axe, 3, [20]],
  ['killing one of two with an axe', attackRuleId, axe, 7, [20, 1, 20]],
])('nobody pays for %s with the last hit point', (_, spell, fighter, mode, others) => {
  const payer = { ...fighter, hand: [55, 49, 71, 44, 50, 64], hp: 1 }
  for (const skill of Object.values(strengths)) {
    for (let seed = 1; seed <= 20; seed++) {
      const fighters = [payer, ...others.map(hp => ({ hero: 4, hp }))]
      const seats = fighters.map((each, i) => ({ user_id: i + 1, skill, fighter: each }))
      const game = createGame({ mode, seats, seed })
      game.start()
      const next = () => game.waiting[0]!
      // Null declines each question, so nobody spends cards or hit points by choice before the
      // first seat may play.
      while (game.battle.phase !== PhaseType.PhaseTypePlay || next().seat !== 1) game.answer(next(), null)
      // Only the spell is compared; whichever cards or targets come with it, the idea counts as a
      // failure.
      expect(game.ask!.idea(next())).not.toMatchObject({ spell })
    }
  }
})

test('the same seed and choices are the same battle', () => {
  const play = (seed: number) => {
    const told: unknown[] = []
    playOut(createGame({ mode: 3, seats, seed, hear: (role, type, message) => told.push([role.id, type, message]) }))
    return told
  }
  expect(play(5)).toEqual(play(5))
  // Without this, a game that ignored its seed would pass as well.
  expect(play(5)).not.toEqual(play(6))
})

test('nobody hears of cards that lie hidden from him', () => {
  const known = new Map<number, Set<number>>()
  const game = createGame({
    mode: 3,
    seats,
    seed: 3,
    hear(role, type, message) {
      const seen = known.get(role.id) ?? new Set()
      known.set(role.id, seen)
      if (type.typeName === 'logicmsg.CAskSelectHero') return
      // JSON.stringify throws on a bigint, so these become plain numbers first.
      const text = JSON.stringify(message, (_, value) => (typeof value === 'bigint' ? Number(value) : value))
      // An id counts as seen where template_id follows it directly, as in
      // "id":12,"template_id":49, which adds 12. The order of the fields in the message matters
      // here.
      for (const [, id] of text.matchAll(/"id":(\d+),"template_id"/g)) seen.add(Number(id))
    },
  })
  game.start()
  // Who lost a card to the other still knows it.
  const held = new Map(game.battle.roles.map(role => [role, new Set<number>()]))
  while (!game.winners) {
    const role = game.waiting[0]!
    // Noted before the answer, because the answer may move a card to the other hand.
    for (const each of game.battle.roles) for (const card of each.hand.cards) held.get(each)!.add(card.id)
    game.answer(role, game.ask!.idea(role))
    const [one, other] = game.battle.roles
    if (game.battle.round > 1) break
    for (const [own, foe] of [
      [one!, other!],
      [other!, one!],
    ] as const) {
      // A leak is a card in one hand whose face the other was told, though he never held it
      // himself.
      const leaked = own.hand.cards.filter(({ id }) => known.get(foe.id)?.has(id) && !held.get(foe)!.has(id))
      expect(leaked).toEqual([])
    }
  }
})

test('impossible, foreign and doubled choices change nothing', () => {
  const game = createGame({ mode: 3, seats, seed: 1 })
  game.start()
  while (!game.battle.turn || !game.ask) game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  const [role] = game.waiting
  const other = game.battle.roles.find(each => each !== role)!
  // Card ids with their zones, in the order in which they lie: a move to another zone shows in the
  // text, and so does a change of order.
  const before = JSON.stringify(cardsOf(game.battle).map(card => [card.id, card.zone.id]))
  const nonsense = [
    { card: other.hand.cards[0]!.id },
    { card: 99999, targets: [0, 7] },
    { spell: 900002, cards: [other.hand.cards[0]!.id], targets: [other.id] },
    { spell: 900002, cards: [], targets: [role!.id] },
    { spell: 401111 },
    { numbers: [-1] },
  ]
  for (const choice of nonsense) expect(game.answer(role!, choice)).toBe(false)
  // He is not the one being asked, so even declining is refused.
  expect(game.answer(other, null)).toBe(false)
  expect(JSON.stringify(cardsOf(game.battle).map(card => [card.id, card.zone.id]))).toBe(before)
  // The refusals above have left the question open, and the right role can still decline it.
  expect(game.answer(role!, null)).toBe(true)
})

test('of hidden cards each is taken once, and a refused choice leaves the chance of the battle alone', () => {
  const steal = (seed: number, refused: number) => {
    const game = createGame({ mode: 3, seats, seed })
    game.start()
    while (!game.battle.turn || !game.ask) game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
    const [role] = game.waiting
    const { hand } = game.battle.foes(role!)[0]!
    const taken: number[] = []
    // The generator stops at the question of chooseTheirs, so taken stays empty until an answer is
    // accepted.
    game.interject(
      (function* () {
        for (const card of yield* chooseTheirs(role!.use(stealId), hand.cards, 2)) taken.push(card.id)
      })(),
    )
    // Hidden cards are named by zone and number, not by id. Two are wanted: [one] covers one and
    // is refused, [one, one] adds up to two.
    const one = { zone: hand.id, count: 1 }
    for (let i = 0; i < refused; i++) expect(game.answer(role!, { hidden: [one] })).toBe(false)
    expect(game.answer(role!, { hidden: [one, one] })).toBe(true)
    return taken
  }
  for (let seed = 1; seed <= 20; seed++) {
    const taken = steal(seed, 0)
    expect(new Set(taken).size).toBe(2)
    // If a refused answer drew from the chance of the battle, the cards taken afterwards would
    // differ from those of the run without refusal.
    expect(steal(seed, 1)).toEqual(taken)
  }
})

test('nobody waits for whoever gave up, whenever that was', () => {
  const four = Array.from({ length: 4 }, (_, i) => ({ user_id: i + 1, heroes: gods }))
  for (let seed = 1; seed <= 60; seed++) {
    const game = createGame({ mode: 16, seats: four, seed })
    game.start()
    // Moves the moment of giving up: seed 1 gives up after 2 answers, seed 60 after 120, unless
    // the battle ends earlier.
    for (let i = 0; i < seed * 2 && !game.winners; i++) game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
    if (game.winners) continue
    game.surrender(game.waiting[0]!)
    playOut(game)
    expect(game.winners, `seed ${seed}`).not.toEqual([])
  }
})

test('whoever is about to take a card takes another one when its owner gives up, and the others fight on', () => {
  const five = Array.from({ length: 5 }, (_, i) => ({ user_id: i + 1, heroes: gods }))
  const game = createGame({ mode: 5, seats: five, seed: 1 })
  game.start()
  while (!game.battle.turn || !game.ask) game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  const role = game.battle.turn
  // With him no side has lost.
  const owner = game.battle.roles.find(each => each !== role && each.figure === ZszbFigureType.Abandon)!
  game.interject(
    (function* () {
      // A copy of the list, so the offer still names these cards when the hand itself changes.
      yield* chooseTheirs(role.use(stealId), [...owner.hand.cards], 1)
    })(),
  )
  // Formed while the owner still has his cards and handed in after he gave up, so it may name a
  // card that can no longer be taken.
  const idea = game.ideaOf(role)
  game.surrender(owner)
  game.decide(role, idea)
  expect(game.winners).toBeNull()
})

test('the countdown ends with a battle that was given up', () => {
  const told: unknown[] = []
  const game = createGame({ mode: 3, seats, seed: 1, hear: (_, type) => told.push(type) })
  game.start()
  while (!game.battle.turn || !game.ask) game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  // Emptied in place, since hear goes on pushing to this same array; what it holds afterwards came
  // with the surrender.
  told.length = 0
  game.surrender(game.waiting[0]!)
  expect(game.winners).toHaveLength(1)
  expect(told).toContain(logicmsg.CNotifyRemoveTimeBar)
})
