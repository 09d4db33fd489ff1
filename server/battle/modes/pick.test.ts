/*
 * Steps by hand through the hero choice of two against two and checks who hears of a wish, an
 * advice and a final choice. Every role's messages land in one list, which is emptied as it is
 * read.
 */
import { expect, test } from 'vitest'
import { logicmsg, type Message } from '#schema/messages'
import { createGame } from '#server/battle/createGame'

const heroes = [1, 2, 3]
const seats = [1, 2, 3, 4].map(user_id => ({ user_id, heroes }))

test('teammates see what the other is about to choose, and never take the same hero', () => {
  const heard: { role: number; message: Message }[] = []
  const game = createGame({
    mode: 7,
    seats,
    seed: 1,
    // The copy is an instance of its type, by which hear filters, and a hero_id left out reads as
    // 0 in it.
    hear: (role, type, message) => heard.push({ role: role.id, message: new type(message) }),
  })
  const hear = <T extends Message>(type: abstract new (...args: never) => T) =>
    heard.splice(0).flatMap(({ role, message }) => (message instanceof type ? [{ role, ...message }] : []))
  game.start()
  const [own, friend, foe] = game.battle.roles as [never, never, never]
  const sides = new Map(hear(logicmsg.CNotifyRoleFigure).map(each => [each.role_id, each.figure]))
  expect([...sides.values()]).toEqual([1, 1, 2, 2])

  const { ask } = game
  ask!.lean!(own, { hero: 2 })
  expect(hear(logicmsg.CNotifyPreSelectHero)).toMatchObject([
    { role: 11, hero_id: 2, is_confirmed: false },
    { role: 12, hero_id: 2, is_confirmed: false },
  ])
  ask!.advise!(own, friend, 3)
  // Dropped without a message, as a foe is no partner.
  ask!.advise!(own, foe, 3)
  expect(hear(logicmsg.CNotifySelectHeroRecommend).map(each => each.role)).toEqual([11, 12])
  expect(game.answer(own, ask!.idea(own))).toBe(true)
  expect(hear(logicmsg.CNotifyPreSelectHero)).toMatchObject([
    { role: 13, hero_id: 0, is_confirmed: true },
    { role: 14, hero_id: 0, is_confirmed: true },
    { role: 11, hero_id: 2, is_confirmed: true },
    { role: 12, hero_id: 2, is_confirmed: true },
  ])
  // The hero is taken within the team, not for the foe.
  expect(game.answer(friend, { hero: 2 })).toBe(false)
  expect(game.answer(foe, { hero: 2 })).toBe(true)
})
