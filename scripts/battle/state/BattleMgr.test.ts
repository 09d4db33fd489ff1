/*
 * Checks what `BattleMgr` answers about seats, neighbours, sides, bans and card counts, and what
 * is left after a battle ends. `BattleMgr` is one shared object, so each test that needs roles
 * starts a battle of its own, changes roles or buffs directly and compares the answers. The player
 * is role 1 until a test moves `selfRoleId`.
 */
import { expect, test } from 'vitest'
import { takeSeat } from '#battle/scripted/scriptedBattle'
import { SpellIds } from '#battle/spells/SpellIds'
import { TargetSide, ZszbFigureType } from '#common/GameEnum'
import { clientState } from '#network/clientState'
import { modes, startBattle } from '#test/battles/battle'
import { BattleHub } from './BattleHub'
import { BattleMgr } from './BattleMgr'

const { ShenWang, ShenWei, MoWang, MoWei, Abandon } = ZszbFigureType
const team = (id: number) => BattleMgr.isTargetSide(TargetSide.team, id)
const enemy = (id: number) => BattleMgr.isTargetSide(TargetSide.enemy, id)

test('the next seat is found round the table, over empty ones unless they count', async () => {
  await startBattle({ mode: modes.boss, seats: 2 })
  BattleMgr.deleteRole(1)
  // Only role 2 is left at a table of eight: from 8 the search passes the end and the empty seat
  // 1, and from 2 it comes back to 2. Once empty seats count, the last call stops at 8.
  expect([
    BattleMgr.getNextSeat(8),
    BattleMgr.getNextSeat(2),
    BattleMgr.getNextSeat(1, true),
    BattleMgr.getNextSeat(1, true, true),
  ]).toEqual([2, 2, 2, 8])
  // With both roles gone the search must still come to an end; which seat it gives is left open.
  BattleMgr.deleteRole(2)
  expect(BattleMgr.getNextSeat(3)).toBeGreaterThan(0)
})

test('only the living separate neighbours, and one free way is enough', async () => {
  const { role } = await startBattle({ mode: modes.identity, seats: 8 })
  expect([BattleMgr.isNeighbor(1, 2), BattleMgr.isNeighbor(1, 8), BattleMgr.isNeighbor(1, 3)]).toEqual([
    true,
    true,
    false,
  ])
  // One side is enough: the way from 1 to 3 over 4 to 8 is still full of living roles.
  role(2).isDead = true
  expect(BattleMgr.isNeighbor(1, 3)).toBe(true)
})

test('a role that is told twice sits once', async () => {
  const { role } = await startBattle({ mode: modes.identity, seats: 3 })
  BattleMgr.addRole(role(2))
  BattleMgr.deleteRole(2)
  expect(BattleMgr.roles.map(({ id }) => id)).toEqual([1, 3])
})

test('nobody waits for ever for a role that sits at no seat of the table', async () => {
  await startBattle({ mode: modes.identity, seats: 2 })
  takeSeat(3, 11, 9)
  // Seat 11 lies outside the round. A search from there comes to 1, so role 3 has a neighbour in
  // role 1, but not the other way about.
  expect([BattleMgr.isNeighbor(1, 3), BattleMgr.isNeighbor(3, 1), BattleMgr.getNextSeat(11)]).toEqual([false, true, 1])
  expect(BattleMgr.getRolesAfter(11).map(({ id }) => id)).toEqual([1, 2])
})

test('in two against two the seats decide; in a duel everybody is alone', async () => {
  await startBattle({ mode: modes.twoAgainstTwo, seats: 4 })
  BattleMgr.selfRoleId = 2
  expect(BattleMgr.roleIds.filter(team)).toEqual([1, 2])
  expect(BattleMgr.roleIds.filter(enemy)).toEqual([3, 4])
  BattleMgr.selfRoleId = 4
  expect(BattleMgr.roleIds.filter(team)).toEqual([3, 4])
})

test('identities draw the sides once the own one is known', async () => {
  const { role, self } = await startBattle({ mode: modes.identity, seats: 5 })
  ;[0, ShenWei, MoWang, Abandon, 0].forEach((figure, i) => {
    role(i + 1).figure = figure
  })
  const sides = () => [BattleMgr.roleIds.filter(team), BattleMgr.roleIds.filter(enemy)]
  // Without a figure of his own the player has neither friends nor enemies, not even himself.
  expect(sides()).toEqual([[], []])
  self.figure = ShenWang
  // Role 5, whose figure is still 0, counts as an enemy as soon as the player has a side.
  expect(sides()).toEqual([
    [1, 2],
    [3, 4, 5],
  ])
  self.figure = MoWei
  expect(sides()[0]).toEqual([1, 3])
  // Role 4 has the same figure and is an enemy all the same: `Abandon` plays alone.
  self.figure = Abandon
  expect(sides()).toEqual([[1], [2, 3, 4, 5]])
})

test('who hides in a boss battle has only enemies', async () => {
  const { role, self } = await startBattle({ mode: modes.boss, seats: 3 })
  self.force = role(2).force = 1
  role(3).force = 2
  expect(BattleMgr.roleIds.filter(team)).toEqual([1, 2])
  self.isFaceDown = true
  // While he hides, the player is on both lists: his own team, and among the enemies as well.
  expect([BattleMgr.roleIds.filter(team), BattleMgr.roleIds.filter(enemy)]).toEqual([[1], [1, 2, 3]])
})

test('camps of the others: hidden forces count each, known ones once', async () => {
  const { role } = await startBattle({ mode: modes.boss, seats: 4 })
  ;[1, 0, 0, 1].forEach((force, i) => {
    role(i + 1).force = force
  })
  // The player's own force is left out: roles 2 and 3 give a 0 each, role 4 gives the 1.
  expect(BattleMgr.getRoleCamps()).toEqual([0, 0, 1])
  expect(BattleMgr.getTeamerCount([0, 0, 1])).toBe(1)
})

test('a card is banned for as long as its longest ban', async () => {
  const { buff } = await startBattle()
  ;[1, 3, 2].forEach((duration, i) => {
    buff(SpellIds.BUFF_JINZHI, { id: i + 1, data: i < 2 ? [5] : [6], duration })
  })
  // Card 5 has bans of 1 and 3, so 3 counts. `map` calls the function without `this` and adds an
  // index, so it may depend on neither.
  expect([5, 6, 7].map(BattleMgr.getCardJinZhiBuffRemain)).toEqual([3, 2, 0])
})

test('moved cards are counted by kind', () => {
  const move = { category_card_count: { 1: 2, 2: 1 } }
  expect(BattleMgr.getCardCountDesc(move)).toBe('2张公共牌1张构筑牌')
  expect(BattleMgr.getCardCountDesc(move, false)).toBe('')
})

test('after the end nothing of the battle answers', async () => {
  const { deal } = await startBattle()
  const card = deal(78)
  expect(clientState.selfRoleId()).toBe(1)
  BattleMgr.currentBest1v1BattleSeq = 2
  BattleMgr.clear()
  // Clearing twice must do no harm.
  BattleMgr.clear()
  expect([BattleMgr.getGamecardById(card.id), clientState.selfRoleId(), BattleMgr.TurnType]).toEqual([undefined, 0, 0])
  expect(BattleMgr.currentBest1v1BattleSeq).toBe(2)
  // Passes if it does not throw: without a battle the hub drops the event.
  BattleMgr.emitAttriChanged(1)
})

test('the first battle keeps its roles where the end of a battle clears them', () => {
  // A map in a static field would outlive `end`, which clears and drops only the `Battle`; maps of
  // a battle belong in there.
  expect(Object.values(BattleHub).filter(each => each instanceof Map)).toEqual([])
})
