/*
 * Plays the scenes that have a play function on a real table and checks two things: that the
 * expected message reaches the first seat, and that the battle can still be finished from there.
 * The seed is fixed, and both the game's hear and the table report to the same guest, whose
 * message types land in one list.
 */
import { expect, test } from 'vitest'
import { type cmsg, logicmsg, type MessageType } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import { scenes } from './scenes'
import { Table } from './Table'

/** What the player is asked or sees in the end. */
const shown: Record<string, MessageType> = {
  combo: logicmsg.CNotifySubPhase,
  attacked: logicmsg.CAskOperate,
  fury: logicmsg.CAskOperate,
  discard: logicmsg.CNotifyPhaseWait,
  dying: logicmsg.CAskDyingHelp,
  help: logicmsg.CAskDyingHelp,
  steal: logicmsg.CAskChooseCard,
  cancel: logicmsg.CAskCancelCardEffect,
  trigger: logicmsg.CNotifyTriggerSpell,
  triggers: logicmsg.CNotifyTriggerSpell,
  lightning: logicmsg.CNotifyJudgeResult,
  duel: logicmsg.CAskOperate,
  equipped: logicmsg.CNotifyMoveCard,
  buffs: logicmsg.CNotifyRoleBuffEffect,
  spirit: logicmsg.CNotifyRoleHeroSpirit,
  exchange: logicmsg.CAskOperate,
  faceup: logicmsg.CAskOperate,
  reward: logicmsg.CAskOperate,
  heir: logicmsg.CAskOperate,
}

test.each(Object.entries(scenes).filter(([, { play }]) => play))(
  '%s comes, and the battle goes on',
  (name, { mode, play }) => {
    const size = Math.max(2, conf.modes.get(mode)!.MinPlayerCount)
    const told: unknown[] = []
    const guest = { show: (type: unknown) => void told.push(type) }
    const game = createGame({
      mode,
      seed: 3,
      seats: Array.from({ length: size }, (_, i) => ({ user_id: i + 1, fighter: { hero: [13, 31, 16, 21, 24][i]! } })),
      // self is assigned after createGame returns, so this may not be called earlier; reading it
      // then would throw.
      hear: (role, type) => role === self && guest.show(type),
    })
    const { battle } = game
    const self: Role = battle.roles[0]!
    let results: cmsg.CNotifyGameOver.Result[] | null = null
    // The clock stands still and later drops its callback, so no time limit can answer for a seat.
    const clock = { now: 0, later: () => () => {} }
    const table = new Table(game, new Map([[self, guest]]), clock, all => (results = all))
    table.start()
    const before = told.length
    table.stage(self, () => {
      // Clears what the start of the battle told; otherwise an early message of the same type
      // could pass for the scene's.
      told.length = 0
      return play!(battle, self, battle.foes(self)[0]!)
    })
    expect(before).toBeGreaterThan(0)
    expect(told).toContain(shown[name])
    // Whoever is waited for gives the answer that the ask itself suggests, until there are
    // winners.
    while (!game.winners) table.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
    expect(results).not.toBeNull()
  },
)
