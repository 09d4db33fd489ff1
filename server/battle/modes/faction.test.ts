/*
 * Plays battles of four people and a boss to the end and compares what the first seat hears with
 * the state of the game. One test matches won duels against the boss with the cards taken from it,
 * over twenty seeds. The other compares the last list told of the boss's deck with its real order.
 */
import { expect, test } from 'vitest'
import { MoveCardType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { gods } from '#test/battles/gods'
import { playOut } from '#test/battles/simulate'
import { bossSeat } from './boss'

const [mode, bossId] = [8, 10002]
const hit = 900000
const people = [1, 2, 3, 4].map(user_id => ({ user_id, heroes: gods }))

test('two forces fight until one is left; the boss outlives them, and loses a card to whoever hits it', () => {
  for (let seed = 1; seed <= 20; seed++) {
    const hits: number[] = []
    const gains: number[] = []
    const game = createGame({
      mode,
      seats: [...people, bossSeat(bossId)],
      seed,
      hear(role, type, message) {
        // Listening to one seat counts an event once, however many players hear of it.
        if (role.seat !== 1) return
        if (type === logicmsg.CNotifyUpdatePKResultData) {
          const { is_win, dest_role_id, role_id } = message as logicmsg.CNotifyUpdatePKResultData
          if (is_win && dest_role_id === boss!.id) hits.push(role_id)
        }
        if (type === logicmsg.CNotifyMoveCard) {
          const { data, spell_caster, from_spell } = message as logicmsg.CNotifyMoveCard
          const isFromBoss = [boss!.build.id, boss!.hand.id].includes(data!.from_zone_id)
          const isGain = data!.type === MoveCardType.MoveCardTypeGetCard && from_spell === hit
          if (isFromBoss && isGain) gains.push(spell_caster)
        }
      },
    })
    // `hear` uses this before it is declared, which works because no message arrives until
    // `playOut` starts the game.
    const boss = game.battle.roles.at(-1)
    const winners = playOut(game).winners!
    const players = game.battle.roles.slice(0, -1)
    expect(new Set(players.map(({ force }) => force)).size).toBe(2)
    expect(players.map(({ force }) => force)).not.toContain(boss!.force)
    // The fallen of the winning force win too, so the expected list is taken from all players, not
    // from the living.
    expect(winners).toEqual(players.filter(({ force }) => force === winners[0]!.force))
    expect(winners).toHaveLength(2)
    expect(boss!.isDead).toBe(false)
    // Compares in order: each hit must have brought a card to the one who struck, and no card came
    // without a hit.
    expect(gains, `seed ${seed}`).toEqual(hits)
  }
})

test('everybody reads what a boss can still draw, but not which card comes next', () => {
  let told: number[] = []
  const game = createGame({
    mode,
    seats: [...people, bossSeat(bossId)],
    seed: 1,
    hear({ seat }, type, message) {
      if (seat !== 1 || type !== logicmsg.CNotifyCardZoneInfo) return
      const { zone_id, cards } = message as logicmsg.CNotifyCardZoneInfo
      // Later lists replace earlier ones, so the last one told is what counts.
      if (zone_id === build.id) told = cards.map(({ id }) => id)
    },
  })
  const { build } = game.battle.roles.at(-1)!
  playOut(game)
  const left = build.cards.map(({ id }) => id)
  // With very few cards the sorted and the real order could easily agree, and the last check would
  // mean nothing.
  expect(left.length).toBeGreaterThan(2)
  expect(told.toSorted((a, b) => a - b)).toEqual(left.toSorted((a, b) => a - b))
  // Neither the told list nor a sorted one may match the real order, else the next card could be
  // read off.
  expect([told, left.toSorted((a, b) => a - b)]).not.toContainEqual(left)
})
