/*
 * Plays battles on a running test server through a real client connection, and looks into the
 * server's own state where the notices do not tell enough. Before each test a new server starts
 * and a client logs in, with the clock in the shared variable now, which stands still until a test
 * moves it. Most tests start a battle by console command and then wait for the player's turn,
 * since a move made earlier would meet another question.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { daySeconds } from '#common/time/seconds'
import { cmsg, gamedef, logicmsg } from '#schema/messages'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import type { RunningServer } from '#server/index'
import { TestClient } from '#server/testClient'
import { startTestServer, testClock } from '#server/testServer'

const { PLAY_CARD } = logicmsg.CNotifyPhaseWait.Type
const attackCard = 78
const attackId = 900002

let server: RunningServer
let client: TestClient
let now: number

beforeEach(async () => {
  now = testClock()
  // The clock is a function that reads now on each call, so raising the variable moves the time of
  // the running server.
  server = await startTestServer({ pace: 0.1, seed: 3, clock: () => now })
  client = await TestClient.login(server.port)
})
afterEach(() => server.close())

/**
 * Works only while the player has a battle. The battle command seats him first, so roles[0] is his
 * and roles[1] the computer's.
 */
const place = () => {
  const { battle } = battleOf(server.game.player(client.id)!)!.table
  return { battle, role: battle.roles[0]!, foe: battle.roles[1]! }
}

async function untilAsked(): Promise<void> {
  const { role } = place()
  for (;;) {
    // Notices for the other seat or another phase are skipped; the limit of 10,000 holds for each
    // notice, not for the whole wait.
    const { role_id, type } = await client.next(logicmsg.CNotifyPhaseWait, 10_000)
    if (role_id === role.id && type === PLAY_CARD) return
  }
}

test('a player attacks, and is asked again after a move that is not possible', async () => {
  // Mode 3, with hero 12 for the player and hero 2 for the computer.
  server.console('battle 3 12 2')
  await untilAsked()
  const { role, foe } = place()
  const attack = (cardIds: number[]) =>
    client.ask(logicmsg.CReqUseSpell, logicmsg.CRespUseSpell, {
      spell_id: attackId,
      cardIds,
      targets: [{ target_id: foe.id }],
    })
  // No card has this id. Waiting for the question once more after each refusal proves that the
  // battle did not get stuck.
  expect((await attack([99_999])).error_code).toBe(errors.badMove)
  await untilAsked()
  // A choice in the name of the other seat must be refused, even though cancelling would be
  // possible for his own.
  const forFoe = { src_role_id: foe.id }
  expect((await client.ask(logicmsg.CReqCancel, logicmsg.CRespCancel, forFoe)).error_code).toBe(errors.badMove)
  await untilAsked()
  const ofNobody = { user_id: 1, hero_id: 1 }
  expect((await client.ask(logicmsg.CReqBanHero, logicmsg.CRespBanHero, ofNobody)).error_code).toBe(errors.badMove)
  await untilAsked()

  const { GET_CARD } = logicmsg.CReqDebugCommand.CMDType
  // The dealt hand may lack an attack, so the card is put there by a debug command, which works
  // because console battles are trials.
  const command = { id: GET_CARD, dest_id: role.id, params: [attackCard] }
  await client.ask(logicmsg.CReqDebugCommand, logicmsg.CRespDebugCommand, command)
  const card = role.hand.cards.find(({ template }) => template.Id === attackCard)!
  // Clears earlier notices of this kind, so that the next one must come from this attack.
  await client.forget(logicmsg.CNotifyUseSpell)
  expect((await attack([card.id])).error_code).toBe(0)
  expect(await client.next(logicmsg.CNotifyUseSpell)).toMatchObject({
    src_role_id: role.id,
    targets: [{ target_id: foe.id }],
  })
  expect(role.hand.cards).not.toContain(card)
})

test('whoever was given a god by a newer server can fight on an older one', async () => {
  const { heroes } = server.game.player(client.id)!.state
  const [known] = Object.values(heroes)
  // A copy of a god he owns under an id that the server's tables do not know.
  heroes[9999] = new gamedef.HeroCard({ ...known, hero_id: 9999 })
  server.console('battle 3')
  const offered = (await client.heardOf(logicmsg.CAskSelectHero)).flatMap(ask => ask.heroes.map(each => each.id))
  // The known god has to be among those offered, or an empty offer would pass as well.
  expect([known!.hero_id, 9999].map(id => offered.includes(id))).toEqual([true, false])
})

test('nobody gives up in the first minute', async () => {
  server.console('battle 3 12 2')
  await untilAsked()
  const giveUp = () => client.ask(logicmsg.CReqSurrender, logicmsg.CRespSurrender)
  expect((await giveUp()).error_code).toBe(errors.badMove)
  // The clock has stood still since the battle began, so this alone puts it 61 seconds past the
  // start.
  now += 61_000
  expect((await giveUp()).error_code).toBe(0)
  expect((await client.next(cmsg.CNotifyGameOver)).results).toHaveLength(2)
})

test('a battle against computers waits for whoever lost the connection, and he has not run away', async () => {
  server.console('battle 3 12 2')
  await untilAsked()
  const player = server.game.player(client.id)!
  const { table } = battleOf(player)!
  client.socket.terminate()
  // For longer than a place among people is kept.
  await expect.poll(() => player.isOnline || server.game.isAwaited(player)).toBe(false)
  client = await TestClient.login(server.port)
  await client.ask(cmsg.CReqReconnect, cmsg.CRespReconnect, { reconnect: true })
  await untilAsked()
  // It must be the very same table, not a new battle, and nobody may be listed as escaped.
  expect([battleOf(player)!.table, table.escaped.size]).toEqual([table, 0])
})

test('nothing that is put off for days happens at once, however slow the server’s time goes', async () => {
  const slow = await startTestServer({ pace: 1000 })
  const run = vi.fn()
  // A day is 86,400,000 ms, and a thousand times that is far above 2,147,483,647, the longest
  // delay a Node timer takes. Node runs a longer one after 1 ms, so a wait of 20 ms is enough to
  // notice.
  slow.game.later(daySeconds * 1000, run)
  await new Promise(done => setTimeout(done, 20))
  expect(run).not.toHaveBeenCalled()
  await slow.close()
})
