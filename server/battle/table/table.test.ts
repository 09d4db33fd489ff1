/*
 * Runs real battles at a table and checks its handling of time, absence, pauses, lessons, late
 * answers and failing rules. A helper seats one listener or more, collects the messages they are
 * shown and starts the table at once. Tests then bring the battle to a chosen moment by answering
 * with the computers' ideas, and let fake time pass to see whether the question is still the same
 * object. Those that move time must install the fake timers before they sit down, because the
 * table may set timers as soon as it starts.
 */
import { expect, test, vi } from 'vitest'
import { PhaseType } from '#common/GameEnum'
import { gameconf, logicmsg, type Message } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import type { Exchange } from '#server/battle/rules/exchange'
import { take } from '#server/battle/rules/moves'
import type { Role } from '#server/battle/state/Role'
import { gods } from '#test/battles/gods'
import type { Guest } from './Audience'
import { PlaybackEstimate } from './PlaybackEstimate'
import { handOfPartner, wish } from './partners'
import { Table } from './Table'

/**
 * Serves as a hero number in one test and as the argument for a new card in another.
 */
const healing = 13
const wound = 185
const { GRTDraw, GRTWin, GRTLose } = gameconf.GameResultType
const { PLAYER_STATE_AFK, PLAYER_STATE_NORMAL, PLAYER_STATE_TRUSTEESHIP } = logicmsg.PlayerState

/** A table in fast motion, with a person in the first seat who only listens, or with computers alone. */
function sit(mode: number, seats: number, exchange?: Exchange, people = 1, rests = false) {
  // He has seen everything at once.
  vi.spyOn(PlaybackEstimate.prototype, 'seconds', 'get').mockReturnValue(0)
  const heard: Message[] = []
  // Built as an instance of its type, so that messages can be picked out by class later.
  const guest: Guest = { show: (type, message) => heard.push(new type(message)) }
  const game = createGame({
    mode,
    seats: Array.from({ length: seats }, (_, i) => ({
      user_id: i + 1,
      heroes: gods,
      exchange: i ? undefined : exchange,
    })),
    seed: 2,
    // The table is created further down and needs the game first. This works as long as nothing is
    // told before the table exists.
    hear: (...told) => table.hear(...told),
  })
  // Reads the date and sets timers at the moment of each call, so fake timers drive both. It
  // counts in whole seconds, while delays are in milliseconds.
  const clock = {
    get now() {
      return Math.floor(Date.now() / 1000)
    },
    later(milliseconds: number, run: () => void) {
      const timer = setTimeout(run, milliseconds)
      return () => clearTimeout(timer)
    },
  }
  const over = vi.fn()
  const [role] = game.battle.roles
  // The first seats share one guest: with two people, the messages of both end up in the same
  // list, and with none the map is empty.
  const table = new Table(
    game,
    new Map(game.battle.roles.slice(0, people).map(each => [each, guest])),
    clock,
    over,
    rests,
  )
  // When the helper returns, the first question is already open.
  table.start()
  // Asking for Object gives the whole list, since each message is an object.
  const hear = <T extends Message>(type: abstract new (...args: never) => T) =>
    heard.filter((each): each is T => each instanceof type)
  return { game, table, role: role!, hear, over }
}

/** Plays as a computer would until it is the seat's turn. */
function untilTurn({ game, table, role }: ReturnType<typeof sit>): void {
  // Moves the battle by answers alone, so no fake time passes. It stops at once if the seat
  // already has its turn and is being asked.
  while (game.battle.turn !== role || !game.waiting.includes(role)) {
    const [next] = game.waiting
    table.answer(next!, game.ask!.idea(next!))
  }
}

test('an answer that comes late does not count for the next question', () => {
  const seat = sit(11, 2)
  const { game, table, role, hear } = seat
  untilTurn(seat)
  const number = () => hear(logicmsg.CNotifyPhaseWait).at(-1)!.question
  const before = number()
  // Decided on the game itself instead of by an answer to the table; the empty change then goes
  // through the table.
  game.decide(role, null)
  table.change(() => {})
  untilTurn(seat)
  const { ask } = game
  // The late answer is accepted with true, yet the question stays. The return value does not tell
  // whether an answer counted; the question object does.
  expect([table.answer(role, null, before), game.ask === ask]).toEqual([true, true])
  // The same answer with the current number moves the battle on.
  expect([table.answer(role, null, number()), game.ask === ask]).toEqual([true, false])
})

test('a hero that is chosen as the time runs out counts, also on a slow connection', () => {
  vi.useFakeTimers()
  const { game, table, role } = sit(3, 2)
  // Four seconds beyond the time of the question, an answer must still count.
  vi.advanceTimersByTime((game.ask!.seconds! + 4) * 1000)
  table.answer(role, { hero: healing })
  expect(role.hero).toBe(healing)
  vi.useRealTimers()
})

test('whoever does not answer is played by the computer until he is back', () => {
  vi.useFakeTimers()
  const { game, table, role, hear, over } = sit(11, 2)
  // Nobody answers while heroes are chosen, and that alone does not make the player count as away.
  while (!game.battle.isOpen) vi.advanceTimersByTime(1000)
  expect(hear(logicmsg.CNotifyPlayerState)).toEqual([])
  while (table.state(role) !== PLAYER_STATE_AFK) vi.advanceTimersByTime(1000)
  expect(hear(logicmsg.CNotifyPlayerState).at(-1)).toMatchObject({ role_id: role.id, state: PLAYER_STATE_AFK })
  table.setState(role, PLAYER_STATE_NORMAL)
  expect(table.state(role)).toBe(PLAYER_STATE_NORMAL)
  // Runs until no timer is left, so the table has to bring the battle to its end by itself.
  vi.runAllTimers()
  expect(over).toHaveBeenCalledOnce()
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
})

test('whoever only ends his own turns, and lets all offers pass, is there: the computer plays no card of his', () => {
  vi.useFakeTimers()
  const { game, table, role, hear, over } = sit(3, 2)
  const { battle } = game
  while (!over.mock.calls.length) {
    vi.advanceTimersByTime(1000)
    const isFree = battle.turn === role && battle.phase === PhaseType.PhaseTypePlay
    // The one answer this player gives: he ends his play phase. Other questions run out of time.
    if (isFree && game.waiting.includes(role)) table.answer(role, null)
  }
  expect(hear(logicmsg.CNotifyPlayerState)).toEqual([])
  expect(hear(logicmsg.CNotifyUseCard).filter(({ src_role_id }) => src_role_id === role.id)).toEqual([])
  vi.useRealTimers()
})

test('whoever does nothing in a whole turn is away', () => {
  vi.useFakeTimers()
  const seat = sit(3, 2)
  const { table, role, hear } = seat
  untilTurn(seat)
  // Acts in this turn, so that the idleness under test begins with the next one.
  table.answer(role, null)
  untilTurn(seat)
  const before = hear(logicmsg.CNotifyTurn).length
  while (table.state(role) === PLAYER_STATE_NORMAL) vi.advanceTimersByTime(1000)
  // No new turn was announced in between, so he became away within the very turn in which he did
  // nothing.
  expect([table.state(role), hear(logicmsg.CNotifyTurn).length]).toEqual([PLAYER_STATE_AFK, before])
  table.close()
  vi.useRealTimers()
})

test('who is cut off is waited for once; then the battle goes on sooner', () => {
  vi.useFakeTimers()
  const seat = sit(3, 2)
  const { game, table, role } = seat
  const secondsWaited = () => {
    // Finds a question outside his own turn, and passes over those for which lacks gives true.
    const isAsked = () => game.waiting.includes(role) && game.battle.turn !== role && !game.ask!.lacks?.(role)
    while (!isAsked()) {
      const [next] = game.waiting
      table.answer(next!, game.ask!.idea(next!))
    }
    const { ask } = game
    let seconds = 0
    // Counts steps of one second until the question is replaced: if it goes during the ninth step,
    // the result is 9.
    for (; game.ask === ask; seconds++) vi.advanceTimersByTime(1000)
    return seconds
  }
  untilTurn(seat)
  // Enough for nobody to fall while three questions are measured.
  for (const each of game.battle.roles) each.maxHp = each.hp = 1000
  table.away(role)
  // The order matters: the first question after the break gets the long wait, at least nine steps,
  // the second at most four.
  const [first, next] = [secondsWaited(), secondsWaited()]
  expect(first).toBeGreaterThan(8)
  expect(next).toBeLessThanOrEqual(4)
  // Coming back restores the long wait.
  table.back(role)
  expect(secondsWaited()).toBeGreaterThan(8)
  table.close()
  vi.useRealTimers()
})

test.each([
  [
    'loses the connection',
    (table: Table, role: Role) => table.away(role),
    (table: Table, role: Role) => table.back(role),
  ],
  ['does nothing', () => {}, (table: Table, role: Role) => table.setState(role, PLAYER_STATE_NORMAL)],
])('where only computers wait for him, whoever %s finds the battle as it was hours later', (_, leave, comeBack) => {
  vi.useFakeTimers()
  // The last argument lets the table rest, which the two leaving cases rely on.
  const seat = sit(3, 2, undefined, 1, true)
  const { game, table, role, hear, over } = seat
  untilTurn(seat)
  const { ask } = game
  const shown = () => hear(logicmsg.CNotifyPhaseWait).at(-1)!.wait_time
  const time = shown()
  // Ten seconds are used up before he leaves, which makes the full time on his return worth
  // checking.
  vi.advanceTimersByTime(10_000)
  leave(table, role)
  // Nearly three hours, in which the question must not change.
  vi.advanceTimersByTime(10_000_000)
  expect([game.ask === ask, table.hasWaited()]).toEqual([true, true])
  comeBack(table, role)
  // He gets the whole time again, not what was left when he went.
  expect(shown()).toBe(time)
  vi.advanceTimersByTime((time - 5) * 1000)
  expect([game.ask === ask, table.hasWaited()]).toEqual([true, false])
  // Without him there is nobody to wait for, and the battle runs to its end.
  table.leave(role)
  vi.runAllTimers()
  expect(over).toHaveBeenCalledOnce()
  vi.useRealTimers()
})

test('where only computers wait, nobody is hit because he looked away; who then lets the time run out means it', () => {
  vi.useFakeTimers()
  const { game, table, role } = sit(3, 2, undefined, 1, true)
  const isAttacked = () => game.waiting.includes(role) && game.battle.turn !== role && !game.ask!.lacks?.(role)
  while (!game.battle.isOpen || !isAttacked()) {
    const [next] = game.waiting
    table.answer(next!, game.ask!.idea(next!))
  }
  const { ask } = game
  const { hp } = role
  // An hour passes without the question being replaced or any hp lost.
  const expectPatience = () => {
    vi.advanceTimersByTime(3_600_000)
    expect([game.ask === ask, table.hasWaited(), role.hp]).toEqual([true, true, hp])
  }
  // Holds both for a player who is connected but silent and, further down, for one who was cut off
  // and came back.
  expectPatience()
  table.away(role)
  table.back(role)
  expectPatience()
  // Now he has shown that he is there, so the time counts: two seconds after it the question is
  // gone, and he is still not taken for away.
  table.setState(role, PLAYER_STATE_NORMAL)
  vi.advanceTimersByTime((ask!.seconds! + 2) * 1000)
  expect([game.ask === ask, table.state(role)]).toEqual([false, PLAYER_STATE_NORMAL])
  table.close()
  vi.useRealTimers()
})

test('a battle that waits goes on with an answer, and to its end without a player who never comes back', () => {
  vi.useFakeTimers()
  const seat = sit(3, 2, undefined, 1, true)
  const { table, role, hear, over } = seat
  untilTurn(seat)
  const isPaused = () => hear(logicmsg.CNotifyPauseOrContinueGame).at(-1)?.is_pause
  // Goes in steps of a second, so the pause may have begun up to a second before it is noticed.
  while (!table.hasWaited()) vi.advanceTimersByTime(1000)
  expect([table.state(role), isPaused()]).toEqual([PLAYER_STATE_AFK, true])
  vi.advanceTimersByTime(60_000)
  // An answer is enough to end the pause and to make him present again; no separate change of
  // state is needed.
  table.answer(role, null)
  expect([table.state(role), isPaused()]).toEqual([PLAYER_STATE_NORMAL, false])
  // Whoever opens the page anew reads the same time as before.
  table.back(role)
  // One notice comes from the start and one from coming back. The start moves forward by the
  // length of the pause, which keeps the time played so far the same.
  const [first, anew] = hear(logicmsg.CNotifyGameData).map(({ start_time }) => start_time)
  expect(first).toBe(0)
  // The battle had waited for up to a second when that was seen.
  expect([60, 61]).toContain(anew)
  untilTurn(seat)
  table.away(role)
  // After a whole day the battle still waits and he does not yet count as escaped. That comes when
  // the remaining timers have run.
  vi.advanceTimersByTime(86_400_000)
  expect([table.hasWaited(), table.escaped.size]).toEqual([true, 0])
  vi.runAllTimers()
  expect([over.mock.calls.length, table.escaped.size]).toEqual([1, 1])
  vi.useRealTimers()
})

test.each([
  ['falls and loses the connection', false],
  ['does nothing and then gives up', true],
])('where only computers wait for him, the others fight on when a player %s', (_, isIdle) => {
  vi.useFakeTimers()
  const seat = sit(7, 4, undefined, 1, true)
  const { table, role, over } = seat
  untilTurn(seat)
  // The idle player has already made the table wait when he gives up, so this case also shows that
  // surrender ends a wait. In the other case the table has not waited.
  if (isIdle) vi.advanceTimersByTime(600_000)
  expect(table.hasWaited()).toBe(isIdle)
  // Once he has given up, the rest must finish within an hour instead of waiting for him.
  table.surrender(role)
  if (!isIdle) table.away(role)
  vi.advanceTimersByTime(3_600_000)
  expect(over).toHaveBeenCalledOnce()
  vi.useRealTimers()
})

test('against computers nobody runs away who has the computer play and loses the connection', () => {
  vi.useFakeTimers()
  const seat = sit(3, 2, undefined, 1, true)
  const { table, role, over } = seat
  untilTurn(seat)
  // Handing over comes before the break. That order makes the difference: the battle ends without
  // him and he is not counted as escaped.
  table.setState(role, PLAYER_STATE_TRUSTEESHIP)
  table.away(role)
  table.giveUpOn(role)
  vi.advanceTimersByTime(3_600_000)
  expect([over.mock.calls.length, table.escaped.size]).toEqual([1, 0])
  vi.useRealTimers()
})

test('the computer plays on when the connection of a player breaks who had it play, and nobody hears it meanwhile', () => {
  vi.useFakeTimers()
  const seat = sit(3, 2)
  const { game, table, role, hear } = seat
  untilTurn(seat)
  table.setState(role, PLAYER_STATE_TRUSTEESHIP)
  table.away(role)
  // Counted after the break, so that any message during the absence would show as a longer list.
  const heard = hear(Object).length
  const { ask } = game
  // Two and a half seconds are enough for the computer to answer in his place.
  vi.advanceTimersByTime(2500)
  expect(game.ask).not.toBe(ask)
  expect(hear(Object)).toHaveLength(heard)
  // Coming back also takes the seat back from the computer.
  table.back(role)
  expect(hear(logicmsg.CNotifyPlayerState).at(-1)).toMatchObject({ role_id: role.id, state: PLAYER_STATE_NORMAL })
  table.leave(role)
  // From here the battle plays to its end, and nothing more may reach the listener who left.
  const before = hear(Object).length
  vi.runAllTimers()
  expect(hear(Object)).toHaveLength(before)
  vi.useRealTimers()
})

test('neither impossible answers nor going away and coming back give more time', () => {
  vi.useFakeTimers()
  const seat = sit(3, 2)
  const { game, table, role, hear } = seat
  untilTurn(seat)
  const { ask } = game
  const shown = () => hear(logicmsg.CNotifyPhaseWait).at(-1)!.wait_time
  const total = shown()
  // Follows the clock down in steps of ten. With a total of 30 it would check 20 and 10, then stop
  // with ten seconds still to go.
  for (let left = total - 10; left > 0; left -= 10) {
    vi.advanceTimersByTime(10_000)
    // No such card is in play, so the answer is refused and the time shown has to go on falling.
    table.answer(role, { card: 99_999 })
    expect(shown()).toBe(left)
    table.away(role)
    table.back(role)
    expect(shown()).toBe(left)
  }
  expect(game.ask).toBe(ask)
  // At most ten seconds are left after the loop, so twelve are sure to pass the end.
  vi.advanceTimersByTime(12_000)
  expect(game.ask).not.toBe(ask)
  table.close()
  vi.useRealTimers()
})

test('whoever keeps handing his seat to the computer and back cannot stop the battle', () => {
  vi.useFakeTimers()
  const seat = sit(3, 2)
  const { game, table, role } = seat
  untilTurn(seat)
  const { ask } = game
  // Each second he hands over, takes back, breaks off and returns. If any of these started the
  // time afresh, the question would still stand after 45 seconds.
  for (let second = 0; second < 45; second++) {
    for (const state of [PLAYER_STATE_TRUSTEESHIP, PLAYER_STATE_NORMAL]) table.setState(role, state)
    table.away(role)
    table.back(role)
    vi.advanceTimersByTime(1000)
  }
  expect(game.ask).not.toBe(ask)
  table.close()
  vi.useRealTimers()
})

test('the time stands still while a lesson is read, as long as only computers wait', () => {
  vi.useFakeTimers()
  const seat = sit(3, 2)
  const { game, table, role, hear } = seat
  untilTurn(seat)
  const { ask } = game
  // Has the question told again, as the time left is read from the newest notice.
  const left = () => {
    table.askAgain(role)
    return hear(logicmsg.CNotifyPhaseWait).at(-1)!.wait_time
  }
  const total = left()
  vi.advanceTimersByTime(10_000)
  table.read(role, true)
  vi.advanceTimersByTime(100_000)
  // Ten seconds ran before the lesson began; the hundred spent reading cost nothing.
  expect([game.ask, left()]).toEqual([ask, total - 10])
  table.read(role, false)
  expect(game.battle.waited).toBe(100)
  expect(hear(logicmsg.CNotifyPauseOrContinueGame).map(({ is_pause }) => is_pause)).toEqual([true, false])
  // With 100 seconds of reading behind him, he gets 20 more below, then the time that was left,
  // and two to spare.
  table.read(role, true)
  // Nobody reads for ever.
  vi.advanceTimersByTime(20_000 + (total - 10) * 1000 + 2000)
  expect(game.ask).not.toBe(ask)
  table.close()
  vi.useRealTimers()
})

test('a lesson does not stop the time of a friend who lets the computer play and looks on', () => {
  const seat = sit(3, 2, undefined, 2)
  const { game, table, role, hear } = seat
  const friend = game.battle.roles[1]!
  // Looks for any pause heard so far, so it stays true once there was one. The case without a
  // pause has to come first.
  const stops = () => {
    table.read(role, true)
    table.read(role, false)
    return hear(logicmsg.CNotifyPauseOrContinueGame).length > 0
  }
  untilTurn(seat)
  // The friend has handed over his seat but still looks on, so the time may not stop for him. When
  // he leaves, it may.
  table.setState(friend, PLAYER_STATE_TRUSTEESHIP)
  expect(stops()).toBe(false)
  table.leave(friend)
  expect(stops()).toBe(true)
  table.close()
})

test('the time goes on for the next question when a reader answers', () => {
  const seat = sit(3, 2)
  const { game, table, role, hear } = seat
  untilTurn(seat)
  table.read(role, true)
  // Nobody closes the lesson here: the answer itself has to end the pause.
  table.answer(role, null)
  expect(game.waiting).not.toContain(role)
  expect(hear(logicmsg.CNotifyPauseOrContinueGame).map(({ is_pause }) => is_pause)).toEqual([true, false])
  table.close()
})

test('who comes back after his answer waits with the others instead of being asked again', () => {
  const { game, table, role, hear } = sit(1, 2)
  // Needs a question that goes to several at once, so that it stays open after one of them has
  // answered.
  const isAskedWithOthers = () => game.battle.isOpen && game.waiting.length > 1 && game.waiting.includes(role)
  while (!isAskedWithOthers()) table.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  table.answer(role, game.ask!.idea(role))
  const { ask } = game
  table.back(role)
  expect(game.ask).toBe(ask)
  // Instead of the question he gets a notice that takes away his time bar.
  expect(hear(Object).at(-1)).toEqual(new logicmsg.CNotifyRemoveTimeBar({ role_id: [role.id] }))
})

test('computers go on when whoever watches them has seen what happened', () => {
  vi.useFakeTimers()
  const { game, table, role, over } = sit(3, 2, undefined, 0)
  // Takes away the zero estimate that the helper put in, so it has to come after sitting down.
  // From here the table reckons with real watching times.
  vi.restoreAllMocks()
  table.watch({ show() {} }, role)
  const begun = Date.now()
  while (!over.mock.calls.length) vi.advanceTimersByTime(1000)
  // Fake seconds for the whole battle, divided by its rounds.
  const secondsOfRound = (Date.now() - begun) / 1000 / game.battle.round
  expect(secondsOfRound).toBeGreaterThan(10)
  vi.useRealTimers()
})

test('partners see each other’s hand and may wish for cards', () => {
  const seat = sit(7, 4)
  const { game, table, role, hear } = seat
  untilTurn(seat)
  const { battle } = game
  const [, partner, foe] = battle.roles
  // The very array of the partner's hand, not a copy.
  expect(handOfPartner(battle, role, partner!.id)).toBe(partner!.hand.cards)
  expect(handOfPartner(battle, role, foe!.id)).toBeUndefined()
  const [wanted, other] = [battle.newCard(healing), battle.newCard(wound)]
  take(battle, partner!, [wanted, other])
  // The same partner and both cards in his hand: one may be wished for and the other not, and the
  // refused wish is not told.
  expect(wish(battle, role, partner!.id, other.id, true)).toBe(false)
  expect(wish(battle, role, partner!.id, wanted.id, true)).toBe(true)
  expect(hear(logicmsg.CNotifyUpdateNeedCard)).toMatchObject([{ role_id: role.id, cards: [{ id: wanted.id }] }])
  table.close()
})

test('an item buys new first cards, three times at most', () => {
  const pay = vi.fn(() => true)
  const { game, table, role, hear } = sit(3, 2, { item: 5, free: () => 0, pay })
  while (!game.battle.isOpen) table.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  // True if none of the former first cards is left in the hand. The number of cards must stay the
  // same either way.
  const swap = () => {
    const before = role.publicCards
    game.answer(role, { numbers: [5] })
    expect(role.publicCards).toHaveLength(before.length)
    return before.every(card => !role.hand.cards.includes(card))
  }
  expect([swap(), swap()]).toEqual([true, true])
  table.back(role)
  // The second value of the question goes from 3 to 1 after two swaps, and is told when he comes
  // back.
  expect(hear(logicmsg.CAskOperate).map(({ datas }) => datas[1])).toEqual([3, 1])
  // The third swap is the last one that works; the fourth leaves the cards alone and is not paid
  // for.
  expect([swap(), swap()]).toEqual([true, false])
  // Another number than that of the item is refused, and the question stays open.
  expect(game.answer(role, { numbers: [6] })).toBe(false)
  expect(pay).toHaveBeenCalledTimes(3)
  expect(game.waiting).toEqual([role])
  const { ask } = game
  const before = hear(logicmsg.CAskOperate).length
  game.answer(role, null)
  // The old question is told once more after it was answered, and he must hear nothing of it.
  ask!.tell([role])
  expect(hear(logicmsg.CAskOperate)).toHaveLength(before)
  table.close()
})

test('in the end everybody learns who the others were', () => {
  vi.useFakeTimers()
  const { game, table, role, hear, over } = sit(5, 8)
  while (!game.battle.isOpen) vi.advanceTimersByTime(1000)
  for (const foe of game.battle.foes(role)) table.surrender(foe)
  expect(over).toHaveBeenCalledOnce()
  // A set, since a figure may be told more than once. All 8 seats must be in it, his own included.
  const known = new Set(hear(logicmsg.CNotifyRoleFigure).map(each => each.role_id))
  expect(known.size).toBe(8)
  vi.useRealTimers()
})

const fail = () => {
  throw new Error('a fault')
}

test.each([
  [0, GRTDraw, GRTDraw],
  [1, GRTLose, GRTWin],
])('a rule that fails ends the battle; who was %i behind gets %i, the other one %i', (harm, own, others) => {
  const seat = sit(3, 2)
  untilTurn(seat)
  // Evens out the battle first, so that the harm alone decides who is behind.
  for (const role of seat.game.battle.roles) role.hp = role.maxHp
  seat.role.hp -= harm
  // Fails a single time, so that the table can still tell things while it closes the battle.
  vi.spyOn(seat.game.battle, 'tell').mockImplementationOnce(fail)
  // The error reaches the caller, and the battle is ended all the same, with one result for each
  // seat.
  expect(() => seat.table.answer(seat.role, null)).toThrow('a fault')
  expect(seat.over.mock.calls).toMatchObject([[[{ result: own }, { result: others }]]])
})

test('a computer that fails to think does anything that is allowed', () => {
  const reported = vi.spyOn(console, 'error').mockImplementation(() => {})
  const seat = sit(3, 2)
  untilTurn(seat)
  for (let i = 0; i < 20; i++) {
    const { ask } = seat.game
    // Has to be replaced in each pass, because each question is a new object with its own idea.
    vi.spyOn(ask!, 'idea').mockImplementation(fail)
    seat.game.decide(seat.game.waiting[0]!)
    seat.game.raise()
    expect(seat.game.ask).not.toBe(ask)
  }
  // One report for each failed thought; none is swallowed.
  expect(reported).toHaveBeenCalledTimes(20)
  seat.table.close()
})
