/*
 * Runs seeded two-seat games and checks the messages that the seats hear: first what is retold of
 * a duel in progress, then the combo data of a whole game played to its end.
 */
import { expect, test } from 'vitest'
import { logicmsg } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { scenes } from '#server/battle/table/scenes'
import { playOut } from '#test/battles/simulate'

test('who comes back to a duel sees who has laid his card, and lays none twice', () => {
  const heard: object[] = []
  const game = createGame({
    mode: 3,
    seats: [{ user_id: 1 }, { user_id: 2 }],
    seed: 1,
    hear: (_, type, message) => {
      if (type === logicmsg.CAskOperate || type === logicmsg.CNotifyOperateResult) heard.push(message)
    },
  })
  game.start()
  while (!game.battle.isOpen) for (const role of game.waiting) game.answer(role, game.ask!.idea(role))
  const [self, foe] = game.battle.roles
  game.interject(scenes.duel!.play!(game.battle, self!, foe!)!)
  game.answer(foe!, game.ask!.idea(foe!))
  // Forgets what was heard while the foe laid his card, so that the check covers just what tell
  // repeats to self.
  heard.length = 0
  game.ask!.tell([self!])
  // The foe's card is retold with id 0, since self does not own it.
  expect(heard).toMatchObject([{ wait_role: [self!.id] }, { opt_role_id: foe!.id, datas: [foe!.id, 0] }])
})

test('stones have no numbers: every card goes on with their combo', () => {
  const heard: logicmsg.RoleComboData[] = []
  const hear = (_: unknown, type: unknown, message: object) => {
    const { data } = message as logicmsg.CNotifyUpdateRoleTag
    if (type === logicmsg.CNotifyUpdateRoleTag && data?.combo_data?.is_open) heard.push(data.combo_data)
  }
  playOut(createGame({ mode: 1, seats: [{ user_id: 1 }, { user_id: 2 }], seed: 1, hear }))
  // An empty set would fail too, so at least one open combo must have been heard.
  expect(new Set(heard.map(each => each.no_limit || each.card_num > 0))).toEqual(new Set([true]))
})
