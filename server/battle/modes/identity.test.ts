/*
 * Plays battles of mode 5 from fixed seeds and checks what the seats are told, which heroes they
 * may take and who dies. The tests on messages collect them through the hear callback, which gets
 * the receiving role, the type and the message, and compare the list with what should have come. A
 * battle moves on as roles in game.waiting answer game.ask. Heroes are chosen in two rounds, the
 * kings first and then the rest, so some tests stop between the rounds or within one.
 */
import { expect, test } from 'vitest'
import { logicmsg, type MessageType } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { die } from '#server/battle/rules/dying'
import { campOf, isGuard, isKing, kingOf } from '#server/battle/rules/figures'
import { heal, lose } from '#server/battle/rules/harm'
import type { Steps } from '#server/battle/state/asks'
import type { Role } from '#server/battle/state/Role'
import { replay } from '#server/battle/table/replay'
import { gods } from '#test/battles/gods'
import { playOut } from '#test/battles/simulate'

const identity = 5
/**
 * Card numbers for the last test: the first king who is asked gets a 1, which cannot save anybody,
 * the second a 13, which can.
 */
const [stone, healing] = [1, 13]

test('who takes the place of a king is announced once', () => {
  for (let seed = 1; seed <= 10; seed++) {
    const heirs: number[] = []
    const hear = ({ seat }: Role, type: MessageType, message: object) => {
      const { role_id, figure, original_figure } = message as logicmsg.CNotifyRoleFigure
      // An announcement goes to the whole table, so one seat listens, or a single heir would be
      // counted once per seat. A figure that differs from the original one marks a succession.
      if (seat === 1 && type === logicmsg.CNotifyRoleFigure && figure !== original_figure) heirs.push(role_id)
    }
    playOut(
      createGame({
        mode: identity,
        seats: Array.from({ length: 8 }, (_, i) => ({ user_id: i + 1, heroes: gods })),
        seed,
        hear,
      }),
    )
    // A set drops repeats: heirs of 3, 5, 3 would shrink to 3, 5 and fail.
    expect(heirs).toEqual([...new Set(heirs)])
  }
})

test('a king who comes back while the others choose is asked once more, and waits for them', () => {
  const asked: number[] = []
  const game = createGame({
    mode: identity,
    seats: Array.from({ length: 5 }, (_, i) => ({ user_id: i + 1, heroes: gods })),
    seed: 1,
    hear: (_, type, message) => {
      if (type === logicmsg.CAskSelectHero) asked.push((message as logicmsg.CAskSelectHero).role_id)
    },
  })
  game.start()
  const kings = game.waiting
  // The answer of the last king ends the first round, so the roles waiting afterwards are those of
  // the second.
  for (const king of kings) game.answer(king, game.ask!.idea(king))
  const others = game.waiting.map(({ id }) => id)
  const cameBack = (role: Role) => {
    // Emptied in place, because hear pushes to this same array; the questions from the start of
    // the game must not count.
    asked.length = 0
    game.ask!.tell([role])
    return asked
  }
  // The king is no longer among the roles of the open question, yet his own id comes last: that
  // keeps his window open while the others choose. The second king has chosen too and is not
  // listed.
  expect(cameBack(kings[0]!)).toEqual([...others, kings[0]!.id])
})

test('whoever hides may take any hero that he is offered: a refusal would tell him what his friends have', () => {
  const seats = Array.from({ length: 8 }, (_, i) => ({ user_id: i + 1, heroes: gods }))
  const game = createGame({ mode: identity, seats, seed: 1 })
  game.start()
  // The filter serves as a counter: it runs once per role, but whoever waits first gives the
  // answer, and all ask for the same hero. A refused answer would leave its role in the list.
  const refused = game.battle.roles.filter(() => !game.answer(game.waiting[0]!, { hero: gods[0] }))
  expect(refused).toEqual([])
})

test('a king who comes back hears of every hero once, also of those that his guards have chosen', () => {
  for (let seed = 1; seed <= 5; seed++) {
    let king: Role | undefined
    const heroes: number[] = []
    const hear = (type: MessageType, message: object) => {
      if (type === logicmsg.CNotifySetHero) heroes.push((message as logicmsg.CNotifySetHero).id)
    }
    const game = createGame({
      mode: identity,
      seats: Array.from({ length: 6 }, (_, i) => ({ user_id: i + 1, heroes: gods })),
      seed,
      // Until the king is set below, no role equals undefined, so nothing is recorded during the
      // start.
      hear: (role, ...told) => role === king && hear(...told),
    })
    const choose = (role: Role) => game.answer(role, game.ask!.idea(role))
    game.start()
    king = game.waiting[0]!
    game.waiting.forEach(choose)
    // One role is left out so that the second round stays open while the king comes back.
    game.waiting.slice(1).forEach(choose)
    heroes.length = 0
    replay(game, king, hear)
    // The last choice ends the round and reveals the heroes. Those the king has learnt from the
    // replay must not be told again, and those he has not must follow now.
    game.waiting.forEach(choose)
    expect(heroes.toSorted()).toEqual(game.battle.roles.map(({ id }) => id).toSorted())
  }
})

test('everybody but the other king sees at once whom a king takes; of the others all see alike that they have chosen', () => {
  const heard: string[] = []
  const game = createGame({
    mode: identity,
    seats: Array.from({ length: 6 }, (_, i) => ({ user_id: i + 1, heroes: gods })),
    seed: 1,
    hear: ({ id: to }, type, message) => {
      // The notice that somebody has chosen carries no hero_id, so the default turns it into the
      // word chosen. A notice that did name the hero would show its number and fail the
      // comparison.
      const { id, hero_id = 'chosen' } = message as Partial<logicmsg.CNotifySetHero & logicmsg.CNotifyPreSelectHero>
      if (type === logicmsg.CNotifySetHero) heard.push(`${id} to ${to}`)
      else if (type === logicmsg.CNotifyPreSelectHero) heard.push(`${hero_id} to ${to}`)
    },
  })
  game.start()
  const { roles } = game.battle
  const choose = (role: Role) => {
    heard.length = 0
    // Musing comes first so that anything it gave away would add a line; exactly one line per role
    // is expected.
    game.ask!.muse?.(role)
    game.answer(role, game.ask!.idea(role))
    return heard.toSorted()
  }
  const [first, second] = game.waiting as [Role, Role]
  const told = (chosen: Role, sees: (other: Role) => boolean) =>
    roles.map(other => `${sees(other) ? chosen.id : 'chosen'} to ${other.id}`).toSorted()
  // If the first king is 11 and the second 14, role 12 gets "11 to 12" and the second king gets
  // "chosen to 14".
  expect(choose(first)).toEqual(told(first, other => other !== second))
  // Not compared, since this answer ends the round and the revealing of heroes adds further
  // messages. For the same reason the loop below leaves one role waiting.
  choose(second)
  for (const role of game.waiting.slice(1)) expect(choose(role)).toEqual(told(role, other => other === role))
})

test('guards whose king falls in their own turn have the next one to avenge him', () => {
  for (let seed = 1; seed <= 20; seed++) {
    const seats = Array.from({ length: 8 }, (_, i) => ({ user_id: i + 1, heroes: gods }))
    const game = createGame({ mode: identity, seats, seed })
    const { battle } = game
    game.start()
    const decide = () => game.decide(game.waiting[0]!)
    while (!battle.turn || !isGuard(battle.turn)) decide()
    const guard = battle.turn
    // With so much life nobody falls by ordinary blows before the guard's next turn is over.
    for (const role of battle.roles) role.maxHp = role.hp = 1000
    // Those who fight alone leave first, or one of them could take the fallen king's place and the
    // guards would not be called to revenge.
    for (const role of battle.roles.filter(each => !isGuard(each) && !isKing(each))) game.surrender(role)
    const king = battle.living.find(role => isKing(role) && role.figure === kingOf(guard.figure))
    // The king may have fallen already; then the next seed is tried, and the error at the end
    // keeps the test from passing without a check.
    if (!king) continue
    king.hp = 0
    // The death is pushed into the middle of the guard's turn. It has no killer, so nobody is
    // rewarded or inherits the crown by revenge.
    game.interject(
      (function* (): Steps {
        yield* die(battle, king, null)
      })(),
    )
    // The buff is given for 2 turns here, 1 plus 1 for the running one, so the guard must outlive
    // the end of this turn and fall at the end of his next.
    while (battle.turn === guard) decide()
    expect(guard.isDead).toBe(false)
    while (battle.turn !== guard) decide()
    // His death may decide the battle.
    while (battle.turn === guard && !game.winners) decide()
    expect(guard.isDead).toBe(true)
    return
  }
  throw new Error('no guard ever had a turn')
})

test('who may cancel the card of a hidden guard does not tell whose guard he is', () => {
  const seats = Array.from({ length: 8 }, (_, i) => ({ user_id: i + 1, heroes: gods }))
  let questions = 0
  const hear = ({ seat, battle }: Role, type: MessageType, message: object) => {
    if (seat !== 1 || type !== logicmsg.CAskCancelCardEffect) return
    const { caster_id, waits } = message as logicmsg.CAskCancelCardEffect
    const by = battle.role(caster_id)!
    const king = battle.living.find(role => isKing(role) && campOf(role) === campOf(by))
    // A caster who is known gives nothing away, and a king without public cards need not be waited
    // for. Casters whose camp has no living king drop out here too.
    if (by.isKnown || !king?.publicCards.length) return
    questions++
    expect(waits.map(({ role_id }) => role_id)).toContain(king.id)
  }
  for (let seed = 1; seed <= 3; seed++) playOut(createGame({ mode: identity, seats, seed, hear }))
  // Without this the test would pass even if no such question ever came up.
  expect(questions).toBeGreaterThan(0)
})

test('in the end it counts whom somebody has healed, not whom he knew', () => {
  const seats = Array.from({ length: 8 }, (_, i) => ({ user_id: i + 1, heroes: gods }))
  const { battle } = playOut(createGame({ mode: identity, seats, seed: 1 }))
  const king = battle.roles.find(isKing)!
  const guards = battle.roles.filter(isGuard)
  const praised = guards.map(guard => {
    // The battle is over, so guards may be dead or unmasked. They are put back as living, hidden
    // and wounded, which leaves room to heal 1.
    Object.assign(guard, { isDead: false, isKnown: false, hp: 1 })
    const before = king.tally.healed
    const healing = heal(battle, guard, 1, { by: king })
    // Runs the steps by hand and meets any question with an empty set of answers.
    while (!healing.next(new Map()).done);
    return king.tally.healed > before
  })
  expect(praised).toEqual(guards.map(guard => campOf(guard) === campOf(king)))
  // Both true and false must occur, so guards of both camps have been healed.
  expect(new Set(praised).size).toBe(2)
})

test.each([-50, 50])('whoever hides calls both kings for help, who judge him by his deeds: %i', deeds => {
  const asked = new Set<number>()
  const game = createGame({
    mode: identity,
    // None of them can save himself.
    seats: Array.from({ length: 8 }, (_, i) => ({ user_id: i + 1, heroes: gods.slice(0, 1) })),
    seed: 1,
    hear: (_, type, message) => {
      if (type === logicmsg.CAskDyingHelp) asked.add((message as logicmsg.CAskDyingHelp).wait_role_id)
    },
  })
  const { battle } = game
  game.start()
  while (!battle.turn) game.decide(game.waiting[0]!)
  const guard = battle.roles.find(isGuard)!
  for (const { hand } of battle.roles) hand.cards.length = 0
  // The last one who is asked could save him.
  const kings = battle.others(guard).filter(isKing)
  // With deeds of 50 the second king, who holds the healing card, sees a friend and saves him.
  // With -50 he sees a foe, while the first king would help but holds the wrong card, so the guard
  // dies.
  for (const [i, king] of kings.entries()) {
    const card = battle.card(i ? healing : stone)
    card.zone = king.hand
    king.hand.cards.push(card)
    king.deeds.clear()
    guard.deeds.set(king, campOf(king) === campOf(kings[1]!) ? deeds : -deeds)
  }
  game.interject(lose(battle, guard, guard.hp))
  // The kings are asked one after the other, so just one question is out before anybody decides.
  expect(asked.size).toBe(1)
  while (guard.isDying) game.decide(game.waiting[0]!)
  expect([...asked]).toEqual(kings.map(({ id }) => id))
  expect(guard.isDead).toBe(deeds < 0)
})
