/*
 * Checks how tables are loaded, kept and completed. The engine's loader is replaced by spies that
 * answer a frame later, so the test has to turn the frame loop by hand before it looks at the
 * callback.
 */
import { afterAll, expect, test, vi } from 'vitest'
import { assets, loop } from '#engine'
import { putTable, shipTables } from '#test/tables'
import { JsonUtil } from './JsonUtil'

afterAll(shipTables)

afterAll(() => vi.restoreAllMocks())

/**
 * Each round lets waiting promises and immediates run before stepping the loop, so work that
 * spreads over several frames gets done.
 */
const steps = async () => {
  for (let i = 0; i < 5; i++) {
    await new Promise(resolve => setImmediate(resolve))
    loop.step()
  }
}

test('a loaded table is handed over before load returns', () => {
  putTable('recruit', { RecruitConf: [] })
  const done = vi.fn()
  JsonUtil.load('recruit', done)
  expect(done).toHaveBeenCalledExactlyOnceWith(JsonUtil.get('recruit'))
})

test('a failed load says so and can be tried again', async () => {
  // Empties the entry; a table already kept would be handed over without any loading.
  JsonUtil.put('workshop', undefined as never)
  const log = vi.spyOn(console, 'warn').mockReturnValue()
  const table = { EcaOption: [] }
  const load = vi.spyOn(assets, 'load').mockImplementation((_path, done) => loop.nextFrame(() => done(false)))
  const done = vi.fn()
  JsonUtil.load('workshop', done)
  await steps()
  expect(done).toHaveBeenLastCalledWith(null)
  expect(log).toHaveBeenCalled()

  // The failure stored nothing, so the same name reaches the loader again.
  load.mockImplementation((_path, ready) => loop.nextFrame(() => ready(true)))
  vi.spyOn(assets, 'table').mockReturnValue(table)
  JsonUtil.load('workshop', done)
  await steps()
  expect(done).toHaveBeenLastCalledWith(table)
  // The very object from the loader is kept, not a copy.
  expect(JsonUtil.get('workshop')).toBe(table)
})

test('a row may leave out a 0; only who has no main attribute stays without one', () => {
  putTable('heroes', { HeroCardConf: [{ Id: 1, DefaultStats: [{ Value: 6 }, { Stat: 1, Value: 2 }] }] })
  const stats = [
    { Stat: 0, Value: 6 },
    { Stat: 1, Value: 2 },
  ]
  // The first stat came without Stat and gets 0.
  expect(JsonUtil.get('heroes')!.HeroCardConf).toStrictEqual([{ Id: 1, DefaultStats: stats }])
})
