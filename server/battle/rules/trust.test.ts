/*
 * Checks how a king judges a guard whose side is hidden, and what the computer does with that
 * judgement. Each test builds a fresh table, and most book help or harm with witness and read the
 * guard's hostility again: -1 stands for a certain friend and 1 for a certain foe. Swapping the
 * figures of two hidden roles shows whether a result leans on what the judge must not know.
 */
import { expect, test } from 'vitest'
import { play, strengths } from '#server/battle/computer/player'
import { createGame } from '#server/battle/createGame'
import type { Ask } from '#server/battle/state/asks'
import { conf } from '#server/battle/state/conf'
import { gods } from '#test/battles/gods'
import { isCancelled } from './cancel'
import { campOf, isGuard, isKing, kingOf } from './figures'
import { banId, drawTwoId, stealId } from './spellIds'
import { witness } from './trust'

const identity = 5

/** A table of eight after the first deal, with a king and one of his guards. */
function table(skill: number) {
  const seats = Array.from({ length: 8 }, (_, i) => ({ user_id: i + 1, heroes: gods, skill }))
  const game = createGame({ mode: identity, seats, seed: 1 })
  const { battle } = game
  game.start()
  while (!battle.turn) game.decide(game.waiting[0]!)
  const guard = battle.roles.find(isGuard)!
  const king = battle.roles.find(role => isKing(role) && campOf(role) === campOf(guard))!
  const foe = battle.roles.find(role => isKing(role) && role !== king)!
  // Setting up may already have left deeds, which would shift the hostility measured later.
  for (const { deeds } of battle.roles) deeds.clear()
  const hostility = (by = king) => battle.mode.hostility!(by, guard)
  return { battle, king, guard, foe, hostility }
}

test('a king spares a hidden god by what everybody saw him do, the sooner the better he plays', () => {
  const after = Object.values(strengths).map(skill => {
    const { king, guard, foe, hostility } = table(skill)
    const before = hostility()
    witness(guard, foe, -6)
    const [own, other] = [hostility(), hostility(foe)]
    expect(own).toBeLessThan(before)
    expect(other).toBeGreaterThan(own)
    // Now 6 points speak for him and 20 against, so the balance has to turn.
    witness(guard, king, -20)
    expect(hostility()).toBeGreaterThan(before)
    return own
  })
  expect(after).toEqual(after.toSorted((a, b) => b - a))
})

test('who hides is judged by his deeds alone', () => {
  const { battle, king, guard, hostility } = table(strengths.good)
  const before = hostility()
  // One of the two belongs to the king and the other does not, so the swap keeps the number of
  // hidden friends the same.
  const other = battle.roles.find(role => !role.isKnown && kingOf(role.figure) !== king.figure)!
  ;[guard.figure, other.figure] = [other.figure, guard.figure]
  expect(hostility()).toBe(before)
})

test('whom a king proves to be his guard both sides know, whatever else he did, and even beginners aim by it', () => {
  for (const skill of Object.values(strengths)) {
    const { battle, king, guard, foe, hostility } = table(skill)
    const spell = king.skills.at(-1)!
    const use = { ...king.use(spell), targets: [guard] }
    // The empty body runs the act to its end; without the loop a generator would do nothing.
    for (const _ of battle.book.spells[spell]!.act!.do(use) ?? []);
    witness(guard, king, -500)
    expect([hostility(), hostility(foe)]).toEqual([-1, 1])
    battle.turn = king
    // Players below good get 200 tries, in which the skill must be used at least once and on
    // nobody but the guard; for the others both sets are empty.
    const choices = Array.from({ length: skill < strengths.good ? 200 : 0 }, () => play(battle, king))
    const aims = choices.flatMap(choice => (choice?.spell === spell ? (choice.targets ?? []) : []))
    expect(new Set(aims)).toEqual(new Set(choices.length ? [guard.id] : []))
  }
})

test('when only friends still hide, everybody can count that, whatever they did', () => {
  const { battle, king, guard, hostility } = table(strengths.good)
  for (const role of battle.roles) role.isKnown ||= campOf(role) !== campOf(king)
  witness(guard, king, -500)
  expect(hostility()).toBe(-1)
})

test('a king cancels what somebody who hides plays by whom it helps, never by whose guard he is', () => {
  const { battle, king, guard } = table(strengths.good)
  const held = (spell: number) => battle.newCard(conf.templateOf.get(spell)!.Id)
  const ban = held(banId)
  ban.zone = king.hand
  king.hand.cards.push(ban)
  const other = battle.roles.find(role => !role.isKnown && isGuard(role) && campOf(role) !== campOf(king))!
  const cancels = (spell: number, target = guard) => {
    const answers = [0, 1].map(() => {
      ;[guard.figure, other.figure] = [other.figure, guard.figure]
      // The first step yields the question itself, and a truthy idea means the king would cancel.
      const { value } = isCancelled(battle, guard, held(spell), spell, target).next(new Map())
      return !!(value as Ask).idea(king)
    })
    expect(answers[0]).toBe(answers[1])
    return answers[0]
  }
  expect(cancels(stealId, king)).toBe(true)
  witness(guard, king, 50)
  expect(cancels(drawTwoId)).toBe(false)
  // 50 points of help less 100 of harm leave 50 against him.
  witness(guard, king, -100)
  expect(cancels(drawTwoId)).toBe(true)
})
