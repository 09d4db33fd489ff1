import { expect, test, vi } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { app, scenes } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { startGame } from '#test/battles/tableGame'
import { falsehoods } from '#test/battles/tableTruth'

/** No other question leaves as much time as a move. */
const playSeconds = 40

// A hidden page hears the server and has timers, but draws no frame.
test.each([
  [3, 2],
  [7, 4],
  [5, 8],
])('who comes back to the page sees the battle of mode %i with %i players as it is, at once', async (mode, seats) => {
  const { server, world, game, self, pickHeroes } = await startGame(mode, seats)
  pickHeroes()
  world.advance(8)
  app.emit('hide')
  const isHisMove = () => game.waiting.includes(self) && game.ask!.seconds === playSeconds
  for (let answers = 0; answers < 40 || !isHisMove(); answers++) {
    const [next] = game.waiting
    game.answer(next!, game.ask!.idea(next!))
    vi.advanceTimersByTime(500)
  }
  server.sent.length = 0
  app.emit('show')
  world.steps(1)
  expect([WebSocketMgr.instance.queue.isBehind, BattleMgr.isActive]).toEqual([false, true])
  expect(scenes.root.find('cardMove')!.children.length).toBeLessThan(3)
  // Nothing that was overdue is refused now: that would end his turn.
  expect(server.sent.filter(({ name }) => name === 'CReqCancel')).toEqual([])
  world.advance(3)
  expect(falsehoods(game, self)).toEqual([])
})
