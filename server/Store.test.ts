/*
 * Saves to a real file in a temporary folder, then reads it with a second store, as a server
 * started after a kill would.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { Store } from './Store'

test('a cancelled account whose last battle ends stays away after the server was killed', () => {
  const folder = mkdtempSync(join(tmpdir(), 'accounts-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const file = join(folder, 'accounts.json')
  const store = new Store(file)
  const staying = store.create('a')
  const going = store.create('b')
  store.remove(going)
  for (const account of [staying, going]) store.keep(account)
  store.settle()
  // Read before `close`, which would save everything and delete the lines that `settle` appended.
  const logins = [...new Store(file).accounts].flatMap(account => account.logins)
  store.close()
  expect(logins).toEqual(['a'])
})
