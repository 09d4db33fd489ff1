/*
 * Tests the launch as a whole: loading and retrying, the two dialogs, an unknown channel, the
 * remembered login and the error reports. Most cases start a test world, replace the slow or
 * outward steps with spies and then move time or tap by hand. The last one calls `reportError`
 * directly and needs no world.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ChannelType } from '#common/GameEnum'
import { JsonUtil } from '#common/tables/JsonUtil'
import type { GlobalConfRow, TableName } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { restOfGame } from '#core/restOfGame'
import { assets, scenes } from '#engine'
import { HttpMgr } from '#network/HttpMgr'
import { gamedef } from '#schema/messages'
import { start } from '#test/harness'
import { TestPhone } from '#test/players/hosts'
import { shipTables } from '#test/tables'
import { reportError } from './errorReports'
import { HotUpdateView } from './HotUpdateView'
import { InitRes } from './InitRes'

const { ALT_PHONE_SMS } = gamedef.AccountLoginType
const { PAY_CT_NONE } = gamedef.PayChannelType

// Several tests replace `InitRes.prototype.start` or `HotUpdateView.prototype.init`; without this,
// the replacement would leak into the next test.
afterEach(() => {
  vi.restoreAllMocks()
})

test('a table that fails to load is asked for again: when the player says so, and behind the login by itself', async () => {
  const world = await start()
  shipTables()
  const opened = vi.spyOn(GameCore, 'loadScene').mockReturnValue()
  vi.spyOn(assets, 'loadDir').mockImplementation((_dir, done) => done(true))
  // One table from each stage: `global_conf` is needed for the login, `mode` is loaded behind it.
  const missing = new Set<string>(['global_conf', 'mode'])
  // Answers at once, with null for a missing table, which `InitRes` takes as a failure.
  vi.spyOn(JsonUtil, 'load').mockImplementation((name, done) => {
    done?.(missing.has(name) ? null : (JsonUtil.get(name as TableName) as never))
  })
  const shares: number[] = []
  const retries: [string, () => void][] = []
  // Only the two methods that `InitRes` calls on its view.
  const view = {
    loadResProgress: (share: number) => shares.push(share),
    askRetry: (name: string, retry: () => void) => retries.push([name, retry]),
  }
  restOfGame.begin()
  const entered = vi.fn()
  restOfGame.when(entered)
  new InitRes(view as unknown as HotUpdateView).start()
  // All login jobs have answered by now, so the failed one is named in a single question and the
  // login is still closed.
  expect([opened.mock.calls.length, retries.map(([name]) => name)]).toEqual([0, ['global_conf']])
  missing.delete('global_conf')
  // Plays the player's confirmation, which loads only the failed job again.
  retries[0]![1]()
  expect(opened).toHaveBeenCalledWith('loginscene')
  // Comparing with a sorted copy proves that the bar never falls. Of seven login jobs six succeed
  // first, so the shares run 0, 1/7 up to 6/7, and the retry adds 7/7.
  expect([shares[0], shares.at(-1), [...shares].sort((a, b) => a - b)]).toEqual([0, 1, shares])
  // Long enough for several retries at a pause of one second, yet `mode` is still missing, so the
  // rest of the game must not count as loaded.
  world.advance(3)
  expect(entered).not.toHaveBeenCalled()
  missing.clear()
  world.advance(3)
  expect(entered).toHaveBeenCalledOnce()
})

test('whoever does not leave after all can still try again what failed to load', async () => {
  // Keeps the real preload from running, so the only retry question is the one asked below.
  vi.spyOn(InitRes.prototype, 'start').mockReturnValue()
  GameCore.currentSceneName = 'main'
  const world = await start({ scene: 'main' })
  const retry = vi.fn()
  scenes.root.getDeep(HotUpdateView)!.askRetry('mode', retry)
  // Opens the exit question while the retry question is still waiting; cancelling the first must
  // not use up the second.
  GameCore.emit(GameCore.APP_EXIT)
  world.tap('exit/cancel')
  world.tap('tips/ok')
  expect(retry).toHaveBeenCalledOnce()
})

test('the game also starts in an app of a channel that it does not know', async () => {
  // A number that stands for no known channel; the login and pay types checked at the end are the
  // fallbacks.
  new TestPhone(ChannelType.official).answers.getChannelType = 77
  const started = vi.spyOn(HotUpdateView.prototype, 'init').mockReturnValue()
  GameCore.currentSceneName = 'main'
  const world = await start({ scene: 'main' })
  world.advance(0.1)
  expect(started).toHaveBeenCalledOnce()
  expect([GameCore.getAccountLoginType(), GameCore.getPayChannel()]).toEqual([ALT_PHONE_SMS, PAY_CT_NONE])
})

test('what the device remembers of the last login is read once: no scene of the launch forgets it', async () => {
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'secret')
  vi.spyOn(HotUpdateView.prototype, 'init').mockImplementation(next => next())
  // The promise's own `done` replaces `start`, so it resolves once the launch queue reaches the
  // preload.
  const launched = new Promise<void>(done => vi.spyOn(InitRes.prototype, 'start').mockImplementation(done))
  GameCore.currentSceneName = 'main'
  const world = await start({ scene: 'main' })
  world.advance(0.1)
  await launched
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)).toBe('secret')
})

test('each error is reported once, with a short stack, and to nobody before the configuration is there', () => {
  const post = vi.spyOn(HttpMgr, 'post').mockReturnValue()
  // Without a report address `reportError` returns before it remembers the message.
  GameCore.globalData = {} as GlobalConfRow
  reportError('early', 'x')
  GameCore.globalData = { ErrorReportUrl: '/api/bug_report' } as GlobalConfRow
  // Random because the set of reported messages lives as long as the module; a fixed text could
  // already be in it.
  const message = `broken ${Math.random()}`
  for (let i = 0; i < 3; i++) reportError(message, 'x', 's'.repeat(9000))
  expect(post).toHaveBeenCalledTimes(1)
  // Only the path is compared below, since the host comes from the settings.
  const [url, , data] = post.mock.calls[0]! as [string, unknown, { msg: string; errorStack: string }]
  expect([new URL(url).pathname, data.msg, data.errorStack.length]).toEqual(['/api/bug_report', message, 3000])
})
