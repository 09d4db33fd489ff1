/*
 * Gathers quoted event names from engine, scripts and assets as text and checks that a name passed
 * to on or once is also passed to emit or deliver somewhere. Names are matched across files,
 * without regard to which node is meant.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { expect, test } from 'vitest'

const sources = ['engine', 'scripts', 'assets'].flatMap(name => {
  const folder = fileURLToPath(new URL(`../../${name}/`, import.meta.url))
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map(file => readFileSync(folder + file, 'utf8'))
})
const namesIn = (calls: RegExp) =>
  new Set(sources.flatMap(source => [...source.matchAll(calls)].map(([, name]) => name!)))

// The hubs of the game and of battles have typed names; nodes and controls take any.
test('whatever somebody waits for on a node is told by somebody', () => {
  const awaited = namesIn(/(?<!BattleMgr)\.(?:on|once)\(\s*'([^']+)'/g)
  const told = namesIn(/\b(?:emit|deliver)\(\s*'([^']+)'/g)
  // Touch and wheel names are excused from having a teller in the sources.
  const byTouch = /^(capture:)?touch-(start|move|end|cancel)$|^wheel$/
  expect(awaited).not.toEqual(new Set())
  expect([...awaited].filter(name => !told.has(name) && !byTouch.test(name))).toEqual([])
})
