/*
 * Runs deviceSealer against a small imitation of the browser's database, with real cryptography,
 * to show that tabs racing for the first key end up sharing one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { deviceSealer } from './Sealer'

afterEach(() => {
  vi.unstubAllGlobals()
})

/** Answers later, as the browser's database does. */
function ask(work: () => unknown) {
  const request: Record<string, unknown> & { onsuccess?(): void; onerror?(): void } = {}
  // The caller attaches its handlers only after it has the request, so the answer must not come
  // before.
  setTimeout(() => {
    try {
      request.result = work()
      request.onsuccess?.()
    } catch (error) {
      request.error = error
      request.onerror?.()
    }
  })
  return request
}

test('tabs that open at the same time seal with one key: each login can be read on the next visit', async () => {
  const kept = new Map<string, unknown>()
  const store = {
    get: (name: string) => ask(() => kept.get(name)),
    put: (value: unknown, name: string) => ask(() => kept.set(name, value)),
    add: (value: unknown, name: string) =>
      ask(() => {
        // Refuses a second key under the same name, as the real store does; the slower tab then
        // reads the first one.
        if (kept.has(name)) throw new Error('ConstraintError')
        kept.set(name, value)
      }),
  }
  const database = { transaction: () => ({ objectStore: () => store }), close() {} }
  vi.stubGlobal('indexedDB', { open: () => ask(() => database) })
  const tabs = await Promise.all([deviceSealer(), deviceSealer()])
  const sealed = await Promise.all(tabs.map(tab => tab!.seal('secret')))
  const later = await deviceSealer()
  // Had the tabs kept different keys, one of the texts would fail to decrypt with the stored key.
  expect(await Promise.all(sealed.map(text => later!.open(text)))).toEqual(['secret', 'secret'])
})
