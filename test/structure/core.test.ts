/*
 * Reads the import paths of the engine's sources as text, leaving out tests and render, and lists
 * those that lead outside.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'

/** Headless tests and a small first download both hang on it. */
test('the core of the engine knows neither the browser part nor the game', () => {
  const engine = join(import.meta.dirname, '../../engine')
  const files = readdirSync(engine, { recursive: true, encoding: 'utf8' }).filter(
    file => /\.ts$/.test(file) && !/\.test\.ts$|^render\b/.test(file),
  )
  const strangers = files.flatMap(file => {
    const imports = readFileSync(join(engine, file), 'utf8').matchAll(/(?:from|import)\s*\(?['"]([^'"]+)['"]/g)
    // Paths must begin with './' or '#engine/': '../' and a bare '#engine' count as strangers, and
    // so does a line with render in it.
    return [...imports]
      .map(([, from]) => `${file}: ${from}`)
      .filter(line => !/: (\.|#engine)\//.test(line) || /render/.test(line))
  })
  expect(strangers).toEqual([])
})
