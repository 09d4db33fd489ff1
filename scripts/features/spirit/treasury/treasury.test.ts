/*
 * Plays the treasury window in a simulated lobby and checks both what it shows and which guard
 * requests it sends. `open` sets the clock, starts the lobby with three spirits and a treasury
 * record, opens the window and hands back the running world together with `guards`. The tests then
 * tap nodes by their path, and the last one also pushes server updates to move the treasury
 * through its stages.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'

const gold = 100_099
const hero_spirits = [
  { id: 71, hero_spirit_id: 1, level: 60, status: 2 },
  { id: 72, hero_spirit_id: 3, level: 30 },
  { id: 73, hero_spirit_id: 7, level: 1 },
]

async function open(hero_spirit_treasury = {}) {
  clock('2026-01-05 12:00:00')
  const now = GameCore.serverTimeStamp
  // The overrides are spread last, so a test changes single fields, as `spirit_id: 0` does for a
  // treasury without a guard.
  const treasury = { spirit_id: 71, last_get_reward_time: now, max_reward_accum_time: 28_800, ...hero_spirit_treasury }
  const running = await startLobby({ hero_spirits, hero_spirit_treasury: treasury })
  WinMgr.showWin(WinMgr.TreasuryWin, WinMgr.Hide)
  running.world.advance(0.4)
  // Reads everything sent so far anew on each call. Other messages give an empty array, which
  // `flatMap` drops, while a spirit id of 0 stays in the list.
  const guards = () =>
    running.server.sent.flatMap(({ message }) =>
      message instanceof cmsg.CReqHeroSpiritTreasuryGuard ? message.spirit_id : [],
    )
  return { ...running, guards, treasury }
}

test('the second tap on the guard calls him back; the first one only shows who could follow', async () => {
  const { world, guards } = await open()
  world.tap('guard/heroSpiritHead')
  expect([guards(), world.find('treasuryWin/picker') !== null]).toEqual([[], true])
  world.tap('guard/heroSpiritHead')
  // Calling the guard back is the same request with spirit id 0.
  expect(guards()).toEqual([0])
})

test('the words that ask for a guard lead to the spirits', async () => {
  const { world } = await open({ spirit_id: 0 })
  world.tap('treasuryWin/nobody')
  expect(world.find('treasuryWin/picker')).not.toBeNull()
})

test('only who knows the treasury can guard it', async () => {
  const { world, guards } = await open()
  world.tap('guard/heroSpiritHead')
  world.tap('picker/head_2')
  expect(world.texts('treasuryWin/spells')).toEqual(['当前英灵等级较低，未激活宝库技能'])
  expect(() => world.tap('treasuryWin/confirm')).toThrow('is off')
  world.tap('picker/head_1')
  world.tap('treasuryWin/confirm')
  expect(guards()).toEqual([72])
})

test('what is to come gives way to what has come; the last three promises stay', async () => {
  const { world, server, treasury } = await open({ spirit_id: 72 })
  const promises = () => world.texts('treasuryWin/previews').filter(text => text.includes('分钟'))
  expect(promises()).toHaveLength(4)
  const seconds = (since: number, more = {}) => {
    const last_get_reward_time = GameCore.serverTimeStamp - since
    server.tell(ProtoBufId.CMSG_CNOTIFYHEROSPIRITTREASURYUPDATE, {
      treasury: { ...treasury, last_get_reward_time, ...more },
    })
    world.advance(0.1)
  }
  expect(world.texts('treasuryWin/status')).toEqual(['当前没有收益可领取'])
  seconds(1000, { rewards: [{ Id: gold, Count: 60 }] })
  // After 1000 seconds the first of four promises has gone; the next one, at 30 minutes or 1800
  // seconds, is still ahead.
  expect(promises()).toEqual(['生产收益30分钟', '生产收益60分钟', '生产收益120分钟'])
  expect(world.texts('treasuryWin/drops')).toEqual(['60'])
  seconds(30_000, { is_reach_reward_accum_time: true })
  // By 30,000 seconds even the 120 minutes are over, yet three rows stay. The time stops at the
  // limit of 28,800 seconds, which is 08:00:00.
  expect([promises().length, world.texts('since/time')]).toEqual([3, ['08:00:00']])
})
