/*
 * Checks the beginner lessons from start to reward through a client, how well a newcomer fares in
 * them, and how a test account finds its battle. The server runs at a very fast pace with a fixed
 * seed, so whole battles fit into a test. The lesson rates come from lessonRate and involve no
 * client.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { cmsg, gamedef, logicmsg } from '#schema/messages'
import { battleOf } from '#server/contests/runningBattles'
import type { RunningServer } from '#server/index'
import { rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { lessonRate } from '#test/battles/lessonRate'

let server: RunningServer
beforeEach(async () => {
  server = await startTestServer({ pace: 0.005, seed: 5 })
})
afterEach(() => server.close())

test('a lesson is fought with its heroes, rewards once and opens the next', async () => {
  const client = await TestClient.login(server.port)
  const start = (stage_id: number) =>
    client.ask(cmsg.CReqBeginnerChallengeStart, cmsg.CRespBeginnerChallengeStart, { stage_id })
  // The second lesson stays closed until the first is won; the last line of this test asks for it
  // again.
  expect((await start(2)).error_code).toBe(10352)
  // The battle is really fought and may be lost, so it is repeated until a win.
  for (let won = false; !won; ) {
    expect((await start(1)).error_code).toBe(0)
    expect((await client.next(cmsg.CNotifyTableInfo)).stage_id).toBe(1)
    // The notices come in the order of the seats: the player's given hero, then the enemy's.
    const heroes = [await client.next(logicmsg.CNotifySetHero), await client.next(logicmsg.CNotifySetHero)]
    expect(heroes.map(each => each.hero_conf_id)).toEqual([52, 100_005])
    // The lesson gives the first turn to seat 1, without drawing lots.
    expect(client.all(logicmsg.CNotifyFirstTurn).map(each => each.seat_id)).toEqual([1])
    const [role, foe] = battleOf(server.game.online[0]!)!.table.battle.roles
    const held = (by: typeof role, name: string) => by!.hand.cards.filter(card => card.template.Name === name).length
    // Cards arrive while the server goes on, so the hand is polled. More than one attack is
    // needed, because the enemy holds a single defence.
    await expect.poll(() => held(role, '进攻')).toBeGreaterThan(1)
    // Two blows at once get through, as the lesson says.
    await expect.poll(() => [foe!.hand.cards.length, held(foe, '防守')]).toEqual([4, 1])
    const state = logicmsg.PlayerState.PLAYER_STATE_TRUSTEESHIP
    // From here the server plays for him, so the test needs no moves of its own.
    await client.ask(logicmsg.CReqChangePlayerState, logicmsg.CRespChangePlayerState, { state })
    const { results } = await client.next(cmsg.CNotifyGameOver, 20_000)
    won = results[0]!.result === 1
    // Mode 13 is that of the lessons. Waiting for this notice also makes sure that the table is
    // left before the next attempt starts.
    expect(await client.next(cmsg.CNotifyTableLeave)).toMatchObject({ mode_id: 13, is_match_table: false })
  }
  const reason = gamedef.ItemChangeReason.ICR_BEGINNER_CHALLENGE_REWARD
  expect(client.all(cmsg.CNotifyGetItems).some(each => each.change_reason === reason)).toBe(true)
  expect((await start(2)).error_code).toBe(0)
})

test('a lesson that is known brings no more than a lost battle', async () => {
  const client = await TestClient.login(server.port)
  const win = async () => {
    await client.ask(cmsg.CReqBeginnerChallengeStart, cmsg.CRespBeginnerChallengeStart, { stage_id: 1 })
    await client.next(logicmsg.CNotifyFirstTurn)
    // Ends the battle at once, but only after the first turn has been announced, when it is truly
    // under way.
    server.console('win')
    const { gold_detail } = await client.next(cmsg.CNotifyUserPersonalGameReward)
    await client.next(cmsg.CNotifyTableLeave)
    return gold_detail[gamedef.GameOver.DetailType.DT_BASE]?.gold
  }
  // The first win brings 80 as base gold. By the second the lesson is marked as passed, so it
  // counts as practice and brings 30.
  expect([await win(), await win()]).toEqual([80, 30])
})

test('whoever does useful things wins the first lessons, and soon the last, even if he lets every blow pass', {
  timeout: 60_000,
}, () => {
  const lessons = rows('mode', 'BeginnerChallengeStageConf')
  for (const lesson of lessons.slice(0, 3)) {
    // The name of the stage is the message of the check, so a failure tells which lesson became
    // too hard.
    expect(lessonRate(lesson, 'new', 40)[0], lesson.StageName).toBeGreaterThan(70)
  }
  // Three of four pass the last one in their second try.
  expect(lessonRate(lessons.at(-1)!, 'new', 60)[0]).toBeGreaterThan(55)
})

test('a test account comes back into a running battle', async () => {
  // Connects without the usual login, because the steps below sign in with one particular account.
  const client = await TestClient.connect(server.port)
  const { user_id } = await client.ask(cmsg.CReqAccountAuth, cmsg.CRespAccountAuth, {
    account: '13800000004',
    login_type: gamedef.AccountLoginType.ALT_PHONE_SMS,
    token: '123456',
  })
  await client.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id })
  await client.ask(cmsg.CReqServerTime, cmsg.CRespServerTime)
  // No battle was asked for: the server began one in mode 3 while the account was logging in.
  expect((await client.next(cmsg.CNotifyReconnectInfo)).mode_id).toBe(3)
  expect((await client.ask(cmsg.CReqReconnect, cmsg.CRespReconnect, { reconnect: true })).error_code).toBe(0)
  expect((await client.next(cmsg.CNotifyTableInfo)).game_mode).toBe(3)
  // The roles are expected between the two marks, as the client rebuilds its table from what lies
  // there.
  await client.next(cmsg.CNotifyTableGameDataRecoverStart)
  expect((await client.next(logicmsg.CNotifyRoles)).role).toHaveLength(2)
  await client.next(cmsg.CNotifyTableGameDataRecoverFinished)
})
