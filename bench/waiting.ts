/*
 * Measures two kinds of waiting: between a player's own turns, in simulated battles, and from the
 * match button to the first card, against a real server. The battles share a QuickClock with the
 * player's answers, and its time jumps from one due callback to the next. untilFirstCard goes by
 * real time instead.
 */
import { cmsg, logicmsg } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { bossSeat } from '#server/battle/modes/boss'
import type { Clock } from '#server/battle/table/AnswerTimers'
import { Table } from '#server/battle/table/Table'
import { startServer } from '#server/index'
import { Random } from '#server/Random'
import { TestClient } from '#server/testClient'

const { PLAY_CARD } = logicmsg.CNotifyPhaseWait.Type
const bossMode = 8
/** What a player needs for an answer. */
const answerMs = 1500
const battlesPerMode = 12

/** Time that passes as soon as nothing else happens. */
class QuickClock implements Clock {
  private time = 0
  private readonly due: { at: number; run: () => void }[] = []

  get now(): number {
    return Math.floor(this.time / 1000)
  }

  get milliseconds(): number {
    return this.time
  }

  /**
   * The returned function cancels the callback; once that has run, it is no longer in the list and
   * cancelling does nothing.
   */
  later(milliseconds: number, run: () => void): () => void {
    const one = { at: this.time + milliseconds, run }
    this.due.push(one)
    return () => {
      const at = this.due.indexOf(one)
      if (at >= 0) this.due.splice(at, 1)
    }
  }

  /**
   * Runs the earliest callback, and of equal ones the one added first. It is taken out and the
   * time set before it runs, so what it schedules counts from its own due time: at 400, a
   * later(100) is due at 500. False means that nothing is left.
   */
  next(): boolean {
    const first = this.due.reduce((a, b) => (b.at < a.at ? b : a), this.due[0]!)
    if (!first) return false
    this.due.splice(this.due.indexOf(first), 1)
    this.time = first.at
    first.run()
    return true
  }
}

/** Seconds that a player waits from the end of each turn to the start of the next one. */
function waitsBetweenTurns(mode: number, seats: number, seed: number): number[] {
  const clock = new QuickClock()
  const waits: number[] = []
  const pace = new Random(seed)
  let endedAt = 0
  const players = Array.from({ length: seats }, (_, i) => ({ user_id: i + 1 }))
  const game = createGame({
    mode,
    seats: mode === bossMode ? [...players, bossSeat(10002)] : players,
    seed,
    // table is declared further down; this works because the name is looked up only when something
    // is told, which must not happen before the Table exists.
    hear: (...told) => table.hear(...told),
  })
  const own = game.battle.roles[0]!
  const guest = {
    show(type: unknown, message: object) {
      const { role_id, type: kind } = message as logicmsg.CNotifyPhaseWait
      if (type !== logicmsg.CNotifyPhaseWait || role_id !== own.id || kind !== PLAY_CARD) return
      // Zero means that no turn has ended yet, so the first turn adds no wait. An end at 12,000
      // and a start at 30,000 give 18 seconds.
      if (endedAt) waits.push((clock.milliseconds - endedAt) / 1000)
      endedAt = 0
    },
  }
  const table: Table = new Table(game, new Map([[own, guest]]), clock, () => {})
  table.start()
  let asked: unknown = null
  while (!game.winners && !own.isDead) {
    // Remembering the ask keeps a second answer from being scheduled for it while other callbacks
    // run.
    if (game.ask !== asked && game.waiting.includes(own)) {
      const ask = (asked = game.ask)
      clock.later(pace.between(answerMs / 2, answerMs * 1.5), () => {
        // By the time the answer is due, the game may have moved on or no longer wait for this
        // player.
        if (game.ask !== ask || !game.waiting.includes(own)) return
        // Read before table.answer, which may pass the turn on.
        const isTurn = game.battle.turn === own && ask!.seconds === 40
        const idea = ask!.idea(own)
        table.answer(own, idea)
        if (isTurn && !idea && !own.combo) endedAt ||= clock.milliseconds
      })
    }
    // With nothing due, no time can pass, and the loop would never end.
    if (!clock.next()) break
  }
  return waits
}

/**
 * No numbers give 0 instead of NaN.
 */
const average = (numbers: readonly number[]) => numbers.reduce((a, b) => a + b, 0) / Math.max(1, numbers.length)

/** From the button to the first card, for a player who accepts and chooses at once. */
async function untilFirstCard(): Promise<number> {
  // Port 0 lets the system choose a free one, which the client then reads from server.port.
  const server = await startServer({ port: 0, host: '127.0.0.1', quiet: true, seed: 7 })
  const client = await TestClient.login(server.port)
  const begin = performance.now()
  await client.ask(cmsg.CReqStartMatch, cmsg.CRespStartMatch, { mode_id: 3 })
  await client.next(cmsg.CNotifyMatchSuccess, 20_000)
  await client.ask(cmsg.CReqMatchConfirm, cmsg.CRespMatchConfirm, { is_ready: true })
  let heroes: logicmsg.CAskSelectHero['heroes'] = []
  while (!heroes.length) heroes = (await client.next(logicmsg.CAskSelectHero, 20_000)).heroes
  await client.ask(logicmsg.CReqSelectHero, logicmsg.CRespSelectHero, { hero_id: heroes[0]!.id })
  await client.next(logicmsg.CNotifyMoveCard, 20_000)
  const seconds = (performance.now() - begin) / 1000
  await server.close()
  return seconds
}

export async function benchWaiting(): Promise<void> {
  for (const [mode, seats] of [
    [3, 2],
    [7, 4],
    [5, 8],
  ] as const) {
    // Seeds 1 to 12. The waits are joined before averaging, so a battle with more turns weighs
    // more.
    const waits = Array.from({ length: battlesPerMode }, (_, i) => waitsBetweenTurns(mode, seats, i + 1)).flat()
    console.log(`${seats} seats: ${average(waits).toFixed(1)} s between one's own turns`)
  }
  console.log(`from the match button to the first card: ${(await untilFirstCard()).toFixed(1)} s`)
}
