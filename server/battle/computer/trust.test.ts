/*
 * Plays a seeded game up to its first turn, then feeds invented deeds to `witness` and reads how
 * hostile a king is towards one of his own guards. `table` prepares that state and wipes the deeds
 * of the opening, so that a test starts from a clean measure. Lower hostility means more trust,
 * and -1 is a certain friend.
 */
import { expect, test } from 'vitest'
import { createGame } from '#server/battle/createGame'
import { campOf, isGuard, isKing, kingOf } from '#server/battle/modes/figures'
import { gods } from '#test/battles/gods'
import { strengths } from './player'
import { witness } from './trust'

const identity = 5

/** A table of eight after the first deal, with a king and one of his guards. */
function table(skill: number) {
  const seats = Array.from({ length: 8 }, (_, i) => ({ user_id: i + 1, heroes: gods, skill }))
  const game = createGame({ mode: identity, seats, seed: 1 })
  const { battle } = game
  game.start()
  // The computer decides for whoever is waiting until a turn exists, which means that the opening
  // is through.
  while (!battle.turn) game.decide(game.waiting[0]!)
  const guard = battle.roles.find(isGuard)!
  const king = battle.roles.find(role => isKing(role) && campOf(role) === campOf(guard))!
  const foe = battle.roles.find(role => isKing(role) && role !== king)!
  for (const { deeds } of battle.roles) deeds.clear()
  // Computed anew at each call, so a test can compare the values before and after a deed.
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
    witness(guard, king, -20)
    expect(hostility()).toBeGreaterThan(before)
    return own
  })
  // `strengths` runs from weakest to strongest, so hostility must fall, or at least not rise, from
  // one skill to the next.
  expect(after).toEqual(after.toSorted((a, b) => b - a))
})

test('who hides is judged by his deeds alone', () => {
  const { battle, king, guard, hostility } = table(strengths.good)
  const before = hostility()
  const other = battle.roles.find(role => !role.isKnown && kingOf(role.figure) !== king.figure)!
  ;[guard.figure, other.figure] = [other.figure, guard.figure]
  expect(hostility()).toBe(before)
})

test('when only friends still hide, everybody can count that, whatever they did', () => {
  const { battle, king, guard, hostility } = table(strengths.good)
  // Uncovers the other camp and leaves friends as they were, so whoever is still hidden must be a
  // friend.
  for (const role of battle.roles) role.isKnown ||= campOf(role) !== campOf(king)
  witness(guard, king, -500)
  expect(hostility()).toBe(-1)
})
