// The server asks when the table has shown what led to the question; both follow `showTimes`. This plays battles at the
// server's pace and measures how long each question takes to reach the player.
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { scenes } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { Ask } from '#server/battle/state/asks'
import { startTimedGame } from '#test/battles/timedTable'

const roundsPlayed = 8
/** In seconds: nobody notices that he could have answered sooner. */
const promptSeconds = 0.5
/** What the player needs to read and to answer. */
const readingSeconds = 1.5
const frameSeconds = 1 / 60
const windows = ['selectCardWindow', 'selectSuitWin', 'duelCardWin', 'buttonbar']

const isSeen = () =>
  !WebSocketMgr.instance.isCaching &&
  (BattleMgr.isActive ||
    !!BattleMgr.lastOperateSpell ||
    !!BattleMgr.lastTriggerSpell ||
    windows.some(name => scenes.root.find(name)?.shown))

/** After how many seconds the player has seen each question of a battle. */
async function delaysOf(mode: number, seats: number, seed: number): Promise<number[]> {
  const { server, world, game, self, table } = await startTimedGame(mode, seats, seed)
  const delays: number[] = []
  let asked: Ask | null = null
  let since = 0
  let seenAt = Number.POSITIVE_INFINITY
  for (let time = 0; !game.winners && game.battle.round < roundsPlayed; time += frameSeconds) {
    const ask = game.waiting.includes(self) && !game.ask!.lacks?.(self) ? game.ask : null
    if (ask !== asked) {
      asked = ask
      since = time
      seenAt = Number.POSITIVE_INFINITY
    }
    if (ask && seenAt > time && (isSeen() || time - since > ask.seconds)) {
      seenAt = time
      delays.push(time - since)
    }
    if (ask && time >= seenAt + readingSeconds) table.answer(self, ask.idea(self))
    world.steps(1)
    server.sent.length = 0
  }
  table.close()
  return delays
}

test.each([
  [3, 2],
  [1, 2],
  [7, 4],
  [8, 4],
  [5, 8],
])('mode %i with %i seats: a question is seen when it is asked', { timeout: 200_000 }, async (mode, seats) => {
  const delays = [...(await delaysOf(mode, seats, 1)), ...(await delaysOf(mode, seats, 2))]
  expect(delays.length).toBeGreaterThan(20)
  expect(delays.filter(delay => delay > promptSeconds)).toEqual([])
})
