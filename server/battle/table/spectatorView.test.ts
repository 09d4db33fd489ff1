/*
 * Plays battles on the computers' own ideas and compares what a spectator of the first seat is
 * shown with what the last player hears. A helper notes heroes and figures as short strings for
 * both, so the two lists can be compared after each answer. The other tests build a spectator by
 * hand, for a battle already under way and for two single messages, and check exactly what gets
 * through.
 */
import { expect, test } from 'vitest'
import { logicmsg, type MessageType } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { bossSeat } from '#server/battle/modes/boss'
import type { Role } from '#server/battle/state/Role'
import { gods } from '#test/battles/gods'
import { playOut } from '#test/battles/simulate'
import { replay } from './replay'
import { spectatorView } from './spectatorView'

const [bossBattle, pairs, identity] = [8, 7, 5]
const { CNotifySetHero, CNotifyRoleFigure } = logicmsg

/** What a spectator hears who watches the first seat and may not see its hand, beside what the last player hears. */
function watch(mode: number, players: number, seed: number) {
  const seats = Array.from({ length: players }, (_, i) => ({ user_id: i + 1, heroes: gods }))
  const heard = { spectator: [] as string[], foe: [] as string[] }
  const note = (to: string[]) => (type: MessageType, message: object) => {
    const { id, role_id, hero_conf_id, figure } = message as Record<string, number>
    // A notice without a hero number is not noted: it names nobody.
    if ((type as unknown) === CNotifySetHero && hero_conf_id) to.push(`${id} is ${hero_conf_id}`)
    if ((type as unknown) === CNotifyRoleFigure) to.push(`${role_id} stands for ${figure}`)
  }
  const game = createGame({
    mode,
    seats: mode === bossBattle ? [...seats, bossSeat(10002)] : seats,
    seed,
    // The guest is set after createGame returns, so nothing may be told to the first seat before
    // that: reading the constant too early would throw.
    hear(role: Role, type, message) {
      if (role.seat === 1) guest.show(type, message)
      else if (role.seat === players) note(heard.foe)(type, message)
    },
  })
  const [watched] = game.battle.roles
  const guest = spectatorView({ show: note(heard.spectator) }, watched!, () => game.ask?.isSecret ?? false)
  return { game, guest, watched: watched!, heard }
}

test.each([
  [bossBattle, 4],
  [pairs, 4],
  [identity, 8],
])('a spectator learns who a seat is when its foes do (mode %i)', (mode, players) => {
  for (let seed = 1; seed <= 5; seed++) {
    const { game, watched, heard } = watch(mode, players, seed)
    game.start()
    while (!game.winners) {
      const [role] = game.waiting
      game.answer(role!, game.ask!.idea(role!))
      const ownSecrets = new RegExp(`^${watched.id} `)
      // Compared after each answer and in one direction: the foe may know more, but a line that
      // the foe lacks fails at once, even if he would hear it a moment later.
      const known = heard.foe.filter(each => ownSecrets.test(each))
      expect(heard.spectator.filter(each => ownSecrets.test(each) && !known.includes(each))).toEqual([])
    }
    // A hero who is face up must have been named exactly once, so both a missed and a repeated
    // reveal fail.
    expect(heard.spectator.filter(each => each.startsWith(`${watched.id} is ${watched.hero}`))).toHaveLength(
      watched.isFaceDown ? 0 : 1,
    )
  }
})

test('who comes to watch sees that hidden heroes are hurt, not how they are', () => {
  const { game, watched } = watch(bossBattle, 4, 1)
  game.start()
  while (!game.battle.isOpen) game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
  const foe = game.battle.foes(watched).find(({ isFaceDown }) => isFaceDown)!
  // Set directly, not by a rule, so that the losses of 3 and 2 have to reach the new spectator
  // through the replay.
  watched.hp -= 3
  foe.hp -= 2
  const told: object[] = []
  const guest = spectatorView({ show: (_, message) => void told.push(message) }, watched, () => false)
  replay(game, watched, (type, message) => guest.show(type, message))
  for (const [role, uValue] of [[watched, 3] as const, [foe, 2] as const]) {
    const tags = told.filter(each => 'tag' in each && (each as logicmsg.CNotifyUpdateRoleTag).role_id === role.id)
    expect(tags).toMatchObject([{ tag: logicmsg.RoleTag.ROLE_TAG_LOST_HP, data: { uValue } }])
  }
  playOut(game)
})

test('the cards that partners ask each other for, and the decks that they choose from, are hidden with the hands', () => {
  const { watched } = watch(pairs, 4, 1)
  const told: object[] = []
  const guest = spectatorView({ show: (_, message) => void told.push(message) }, watched, () => false)
  const wish = { role_id: watched.id, cards: [{ id: 44 }] }
  const pool = { role_id: watched.id, heroes: [51], decks: [{ id: 1, cards: [44] }] }
  guest.show(logicmsg.CNotifyUpdateNeedCard as unknown as MessageType, wish)
  guest.show(logicmsg.CNotifyRoleSelectHeroList as unknown as MessageType, { role_hero_list: [pool] })
  // One message is left of two: the wish is gone, and the pool keeps hero 51 but loses the deck
  // with card 44.
  expect(told).toEqual([{ role_hero_list: [{ ...pool, decks: [] }] }])
})
