/*
 * Checks the saving of guide steps and the guide command against a started server. Each test gets
 * a fresh server and login, so no progress carries over. The console puts the player at a lesson,
 * save sends the client's request, and results are read from the reply and the player's state.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { cmsg } from '#schema/messages'
import type { RunningServer } from '#server/index'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

let server: RunningServer
let client: TestClient

beforeEach(async () => {
  server = await startTestServer({ seed: 1 })
  client = await TestClient.login(server.port)
})
afterEach(() => server.close())

const save = (step: number, finished_option_step: number[] = []) =>
  client.ask(cmsg.CReqSaveGuideStep, cmsg.CRespSaveGuideStep, { step, finished_option_step })

test('each guide gives its reward once', async () => {
  server.console('guide 2')
  const { state } = server.game.online[0]!
  const gained = async (step: number) => {
    const before = state.user.exp
    const { client_step } = await save(step)
    return [client_step, state.user.exp - before]
  }
  // 'guide 2' stores step 1, so saving 2 pays 150 once; 99 is cut to the last step, 3, and pays
  // 200.
  expect([await gained(2), await gained(2), await gained(99)]).toEqual([
    [2, 150],
    [2, 0],
    [3, 200],
  ])
  // Step 0 takes no progress back, and 9999 is dropped because the table has no such guide.
  expect((await save(0, [101, 9999])).client_step).toBe(3)
  expect(state.user.finished_option_guild_step).toEqual([101])
})

test('the lesson on decks finds a card that the deck for all heroes lacks', async () => {
  // Finishing the option first lets the empty list at the end prove that the command reopened it.
  await save(0, [101])
  server.console('guide 101')
  const { state } = server.game.online[0]!
  const common = Object.values(state.decks).find(({ is_common }) => is_common)!
  expect([1128 in state.buildCards, common.cards.includes(1128), state.user.finished_option_guild_step]).toEqual([
    true,
    false,
    [],
  ])
})
