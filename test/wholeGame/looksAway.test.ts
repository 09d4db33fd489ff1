/*
 * Brings a timed battle to a question where defence cards lie chosen in the client, and then lets
 * its time run out twice. The first time the player has just left in one of three ways, and the
 * battle must wait. The second time his state is set to normal, and the chosen defence must be
 * answered for him.
 */
import { expect, test, vi } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { app } from '#engine'
import { logicmsg } from '#schema/messages'
import type { Role } from '#server/battle/state/Role'
import { choices } from '#server/battle/table/choices'
import type { Table } from '#server/battle/table/Table'
import { startTimedGame } from '#test/battles/timedTable'

const minuteMs = 60_000

test.each<[string, (table: Table, self: Role) => void]>([
  ['looks away', () => {}],
  [
    'has read a lesson',
    (table, self) => {
      table.read(self, true)
      table.read(self, false)
    },
  ],
  [
    'hides the page',
    () => {
      app.emit('hide')
      vi.advanceTimersByTime(minuteMs)
      app.emit('show')
    },
  ],
])(
  'among computers a battle waits for who %s while defences lie chosen; the next time they answer',
  async (_, leave) => {
    const { server, world, game, self, table } = await startTimedGame(3, 2, 1, true)
    const isAsked = () => game.waiting.includes(self) && !game.ask!.lacks?.(self)
    const mayDefend = () => !BattleMgr.isActive && BattleMgr.selectedCardIds.length > 0
    while (!mayDefend()) {
      if (isAsked()) world.advance(1)
      // Gets past other questions with the computer's idea.
      if (isAsked() && !mayDefend()) table.answer(self, game.ask!.idea(self))
      world.advance(0.2)
    }
    const { ask } = game
    const letTimePass = () => {
      for (let second = 0; second < ask!.seconds + 5; second++) {
        // Emptied before each second, so that no message is passed on to the table twice.
        server.sent.length = 0
        world.advance(1)
        for (const { name, message } of server.sent) {
          if (name in choices) table.answer(self, choices[name as keyof typeof choices](message as never))
        }
      }
      // The same ask object means that the question is still open.
      return [game.ask === ask, table.hasWaited()]
    }
    leave(table, self)
    expect(letTimePass()).toEqual([true, true])
    table.setState(self, logicmsg.PlayerState.PLAYER_STATE_NORMAL)
    const { hp } = self
    // The question is over without a wait, and the unchanged hit points show that the defence
    // counted.
    expect([...letTimePass(), self.hp]).toEqual([false, false, hp])
    table.close()
  },
)
