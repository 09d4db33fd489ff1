/*
 * Checks with a served folder that a file waits for its bundle, is held once loaded, and is let go
 * when the bundles are released.
 */
import { expect, test } from 'vitest'
import { assets, node } from '#engine'
import { start } from '#test/harness'
import { ABMgr } from './ABMgr'

test('what lies in a bundle comes after it, is held, and goes with it', async () => {
  const world = await start()
  const order: string[] = []
  assets.serve({
    folders: {
      isle: async () => {
        order.push('bundle')
        return { 'isle/palm': () => node('palm') }
      },
    },
  })
  const bundles = ABMgr.getInstance()
  const load = (path: string) =>
    new Promise<boolean>(done => {
      bundles.loadRes('isle', path, ok => {
        order.push(path)
        done(ok)
      })
      // Moves the world on until this path's callback has run; `setImmediate` lets pending
      // promises settle between the steps.
      const step = () => {
        world.steps(1)
        if (order.at(-1) !== path) setImmediate(step)
      }
      step()
    })
  expect([await load('palm'), order, bundles.getBundle('isle')]).toEqual([true, ['bundle', 'palm'], 'isle'])
  // A file that the bundle lacks reports false and must not be held.
  expect(await load('rock')).toBe(false)
  expect([assets.held('isle/palm'), assets.held('isle/rock')]).toEqual([true, false])
  bundles.relaseAllBundle()
  expect([assets.held('isle/palm'), bundles.getBundle('isle')]).toEqual([false, null])
})
