/*
 * Plays whole series and drafts with fixed seeds and checks the messages that seats hear, as well
 * as the state left behind. Series are watched through `hear` while they run. The tests about
 * coming back stop a game midway and collect with `toldAgain` what `replay` sends to the first
 * seat. Answers come from the `idea` of the open question, so the bans and picks are valid without
 * being spelt out.
 */
import { expect, test } from 'vitest'
import { logicmsg, type Message } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import type { Game } from '#server/battle/Game'
import type { Role } from '#server/battle/state/Role'
import { replay } from '#server/battle/table/replay'
import { resultsOf } from '#server/battle/table/results'
import { playOut } from '#test/battles/simulate'

const { SubPhase } = logicmsg.CNotifySubPhase
const bestOf = 11
const heroes = [1, 2, 3, 4, 5]

test.each([1, 2, 3, 4, 5])('a series bans, and sends new heroes into every game until one has won two (%i)', seed => {
  const told: Message[] = []
  const kept: number[] = []
  const seats = [1, 2].map(user_id => ({ user_id, heroes }))
  const hear = (role: Role, type: new (init: object) => Message, message: object) => {
    // Keeps what the first seat hears, whose role id is 11, so that a message to both players is
    // not counted twice.
    if (role.id === 11) told.push(new type(message))
    // Buffs that a role still has when heroes are asked for would have leaked out of the game
    // before.
    if (type === logicmsg.CAskSelectHero) kept.push(...role.buffs.map(buff => buff.conf))
  }
  const { winners, battle } = playOut(createGame({ mode: bestOf, seats, seed, hear: hear as never }))
  const of = <T extends Message>(type: abstract new (...args: never) => T) =>
    told.flatMap(each => (each instanceof type ? [each] : []))

  expect(kept).toEqual([])

  // Whoever wins in the middle of a combo begins the next game without it.
  const combos = of(logicmsg.CNotifySubPhase).filter(each => each.sub_phase === SubPhase.COMBO)
  // Beginnings and ends of combos must alternate; two messages of one type in a row would mean
  // that a combo was never closed.
  expect(combos.filter(({ type }, i) => type === combos[i + 1]?.type)).toEqual([])

  const bans = of(logicmsg.CNotifyBanHeroResult).map(each => each.data!)
  expect(bans.map(each => [each.op_user_id, each.user_id])).toEqual([
    [1, 2],
    [2, 1],
  ])
  // The state is told several times in a game, but it carries `battle_data` just once, when the
  // game is decided.
  const games = of(logicmsg.CNotifyBestOfN1v1BattleState).flatMap(each => each.battle_data ?? [])
  expect(games.filter(each => each.win_user_id === winners![0]!.user_id)).toHaveLength(2)
  expect(games.map(each => each.battle_seq)).toEqual(games.map((_, i) => i + 1))
  for (const user_id of [1, 2]) {
    const used = games.map(each => each.user_data.find(one => one.user_id === user_id)!.hero_id)
    // Five heroes less one ban leave four, enough for the three games that a series can last, so
    // no hero has to return.
    expect(new Set(used).size).toBe(used.length)
    expect(used).not.toContain(bans.find(each => each.user_id === user_id)!.hero_id)
  }
  const first = of(logicmsg.CNotifyFirstTurn).map(each => each.seat_id)
  // With seats 1 and 2, `3 - seat` is the other one: after 1 comes 2, after 2 comes 1.
  expect(first.slice(1)).toEqual(first.slice(0, -1).map(seat => 3 - seat))

  const cards = [...battle.zones.values()].flatMap(zone => zone.cards)
  // A card found in two zones would show that clearing up between games had left it behind
  // somewhere.
  expect(new Set(cards).size).toBe(cards.length)
})

test('nobody loses his only hero to a ban', () => {
  // Pools of a single hero leave nothing to ban, so both modes must get through the bans without a
  // question and still find winners.
  const seats = [1, 2, 3, 4].map(user_id => ({ user_id, heroes: [user_id] }))
  for (const size of [2, 4]) {
    const mode = size === 2 ? bestOf : 16
    expect(playOut(createGame({ mode, seats: seats.slice(0, size), seed: 1 })).winners).not.toEqual([])
  }
})

test('a series that is given up before the first hero stands has a winner, but nobody was the best', () => {
  const game = createGame({ mode: bestOf, seats: [1, 2].map(user_id => ({ user_id, heroes })), seed: 1 })
  game.start()
  // The bans are still running here, so there is no game to record and no hero to praise.
  game.surrender(game.battle.roles[0]!)
  const results = resultsOf(game.battle, game.winners!)
  expect(results.map(({ result, is_mvp }) => [result, is_mvp])).toEqual([
    [2, false],
    [1, false],
  ])
})

/** What the first seat hears when it comes back. */
function toldAgain(game: Game): Message[] {
  const told: Message[] = []
  const hear = (type: unknown, message: object) => told.push(new (type as new (init: object) => Message)(message))
  replay(game, game.battle.roles[0]!, hear)
  return told
}

test('who comes back before a battle of a series hears which one it will be', () => {
  const game = createGame({ mode: bestOf, seats: [1, 2].map(user_id => ({ user_id, heroes })), seed: 1 })
  const coming = () =>
    toldAgain(game).flatMap(each => (each instanceof logicmsg.CNotifyBestOfN1v1BattleState ? [each.battle_seq] : []))
  game.start()
  expect(coming()).toEqual([])
  // Two answers are the two bans; after them the first choice of heroes is open, and the coming
  // battle is number 1.
  for (let i = 0; i < 2; i++) game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  expect(coming()).toEqual([1])
})

test('two against two with bans: everybody sees each seat choose in its turn', () => {
  const asked: number[][] = []
  const seats = [1, 2, 3, 4].map(user_id => ({ user_id, heroes }))
  const game = createGame({ mode: 16, seats, seed: 1 })
  game.start()
  while (!game.battle.isOpen) {
    asked.push(game.waiting.map(each => each.seat))
    game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  }
  // The first four questions are bans in the order of the seats, the other four are picks in the
  // order 1, 3, 4, 2.
  expect(asked).toEqual([1, 2, 3, 4, 1, 3, 4, 2].map(seat => [seat]))
})

test('who comes back while heroes are chosen hears of bans and choices, but not whom the foes take', () => {
  const seats = [1, 2, 3, 4].map(user_id => ({ user_id, heroes }))
  const game = createGame({ mode: 16, seats, seed: 1 })
  game.start()
  // Six answers are four bans and the picks of seats 1 and 3, so the fourth seat is being asked
  // now.
  for (let i = 0; i < 6; i++) game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  const friend = game.battle.roles[1]!
  // The friend leans towards a hero before his turn; `read` finds the first one that no ban has
  // taken from him.
  game.ask!.lean!(friend, { hero: heroes.find(hero => game.ask!.read(friend, { hero }))! })
  const told = toldAgain(game)
  const names = told.map(each => (each.constructor as typeof Message & { typeName: string }).typeName)
  const wanted = ['CNotifyBanHeroResultList', 'CNotifyRoleSelectHeroList', 'CNotifyPreSelectHero', 'CAskSelectHero']
  // Positions that are already sorted prove that the messages came in the wanted order.
  expect(wanted.map(name => names.indexOf(name)).toSorted((a, b) => a - b)).toEqual(
    wanted.map(name => names.indexOf(name)),
  )
  const chosen = told.flatMap(each => (each instanceof logicmsg.CNotifyPreSelectHero ? [each] : []))
  expect(chosen.map(each => [each.src_role_id, each.is_confirmed])).toEqual([
    [11, true],
    [13, true],
    [12, false],
  ])
  const seen = told.flatMap(each => (each instanceof logicmsg.CNotifySetHero ? [each.id] : []))
  // Seat 3 has confirmed as well, but the hero itself is told for the first seat alone.
  expect(seen).toEqual([11])
})
