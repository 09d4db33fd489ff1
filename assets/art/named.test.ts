import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { expect, test } from 'vitest'
import { paintedPicture } from '#engine/pictures'
import first from '#generated/glyphs/first.json'
import others from '#generated/glyphs/others.json'

// All painters but the one that has a picture for any name.
import.meta.glob(['./**/*.ts', '!./**/*.test.ts', '!./index.ts', '!./things/anything.ts'], { eager: true })

const glyphs = new Set([...Object.keys(first), ...Object.keys(others), 'close'])

function exists(path: string): boolean {
  const glyph = path.match(/^kit\/(?:glyph|hint|round)_(.+)$/)?.[1]
  return glyph ? glyphs.has(glyph) : paintedPicture(path) !== null
}

test('every picture that a window names exists', () => {
  const scripts = fileURLToPath(new URL('../../scripts/', import.meta.url))
  const files = readdirSync(scripts, { recursive: true, encoding: 'utf8' }).filter(file => file.endsWith('.ts'))
  const named = files.flatMap(file => {
    const lines =
      readFileSync(scripts + file, 'utf8').match(/.*\b(?:picture|sign|icon|ground|\w+Url)(?::| =) .*/g) ?? []
    const paths = lines.flatMap(line => [...line.matchAll(/'(?!prefabs)([\w-]+\/[\w/-]+)'/g)])
    return paths.map(([, path]) => ({ file, path: path! }))
  })
  expect(named.length).toBeGreaterThan(1000)
  expect(named.filter(({ path }) => !exists(path))).toEqual([])
})
