/*
 * Plays whole battles through the `versus` mode and checks who wins and which heroes appear.
 * `fight` seats one hero on side 1 and the others on side 2, lets `playOut` run the game to its
 * end, and hands back the winning seats, the heroes announced to seat 1 and the final battle. The
 * fixed seed keeps the battles repeatable.
 */
import { expect, test } from 'vitest'
import { logicmsg } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { playOut } from '#test/battles/simulate'
import type { Seat } from './Seat'

const adventure = 9
const [limit, hold, leader] = [320004, 320005, 320006]
const strong = { hero: 13, attack: 9, hp: 400 }
const weak = { hero: 100003, hp: 6, attack: 1 }
const wall = { hero: 100002, hp: 400, attack: 1 }

/** One hero against the others; heroes that come later are told as `id hero`. */
function fight(own: Partial<Seat>, ...foes: Partial<Seat>[]) {
  const came: string[] = []
  // The defaults come first in each spread, so a seat that names its own side keeps it.
  const seats = [{ side: 1, ...own }, ...foes.map(foe => ({ side: 2, ...foe }))]
  const game = createGame({
    mode: adventure,
    seats: seats.map((seat, i) => ({ user_id: i + 1, ...seat })),
    seed: 4,
    hear(role, type, message) {
      if (role.seat !== 1 || type !== logicmsg.CNotifySetHero) return
      const { id, hero_conf_id } = message as logicmsg.CNotifySetHero
      came.push(`${id} ${hero_conf_id}`)
    },
  })
  playOut(game)
  return { winners: game.winners!.map(({ seat }) => seat), came, battle: game.battle }
}

test('a fallen foe is followed by the next, and only the last one decides', () => {
  const { winners, came } = fight({ fighter: strong }, { fighter: weak, reserves: [{ ...weak, hero: 100004 }] })
  expect(winners).toEqual([1])
  // Both foes carry the id 12: the reserve takes over the fallen hero's role instead of getting a
  // new one.
  expect(came).toEqual(['11 13', '12 100003', '12 100004'])
})

// The last column lists winning seats: the own hero has seat 1, the first foe seat 2.
test.each<[string, Partial<Seat>, Partial<Seat>[], number[]]>([
  [
    'with their leader all are beaten',
    { fighter: strong },
    [{ fighter: { ...weak, skills: [leader] } }, { fighter: wall }],
    [1],
  ],
  ['who holds out long enough has won', { fighter: { ...wall, skills: [hold] } }, [{ fighter: wall }], [1]],
  ['who takes too long has lost', { fighter: { ...wall, skills: [limit] } }, [{ fighter: wall }], [2]],
])('%s', (_, own, foes, expected) => {
  expect(fight(own, ...foes).winners).toEqual(expected)
})

test('a designed hero has the skills of its design alone, and comes as hurt as it is', () => {
  const { battle } = fight({ fighter: { ...strong, hp: 7, maxHp: 9, ownSkills: [200046] } }, { fighter: weak })
  const [{ skills, maxHp, hp }] = battle.roles as [(typeof battle.roles)[0] & object]
  // The hit points are read after the battle, so they may lie below the 7 it came with.
  expect([skills, maxHp, hp <= 7]).toEqual([[200046], 9, true])
})
