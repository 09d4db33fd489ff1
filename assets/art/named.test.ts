/*
 * Guards against picture paths that nothing can paint. The paths come from three sources: literals
 * in the scripts, the node trees that layouts build, and names derived from the heroes' forces.
 * All three go through `exists`, which relies on the eager import of the painters below, as
 * loading them is what registers their pictures.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { expect, test } from 'vitest'
import type { Node } from '#engine'
import { paintedPicture } from '#engine/assets/pictures'
import first from '#generated/glyphs/first.json'
import others from '#generated/glyphs/others.json'
import heroes from '../config/heroes.json'

// All painters but the one that has a picture for any name.
import.meta.glob(['./**/*.ts', '!./**/*.test.ts', '!./{index,pictures}.ts', '!./things/anything.ts'], { eager: true })

const layouts = import.meta.glob<() => Node>(['../../scripts/**/*.layout.ts', '!**/*{battle,guide}scene*'], {
  eager: true,
  import: 'default',
})

const glyphs = new Set([...Object.keys(first), ...Object.keys(others), 'close'])

function exists(path: string): boolean {
  // Paths of these three kinds are checked by glyph name against the generated lists; the rest
  // need a painter.
  const glyph = path.match(/^kit\/(?:glyph|hint|round)_(.+)$/)?.[1]
  return glyph ? glyphs.has(glyph) : paintedPicture(path) !== null
}

test('every picture that a window names exists', () => {
  const scripts = fileURLToPath(new URL('../../scripts/', import.meta.url))
  const files = readdirSync(scripts, { recursive: true, encoding: 'utf8' }).filter(file => file.endsWith('.ts'))
  const named = files.flatMap(file => {
    const lines =
      readFileSync(scripts + file, 'utf8').match(/.*\b(?:picture|sign|icon|ground|\w+Url)(?::| =) .*/g) ?? []
    // Takes quoted literals with a slash in them. Template strings do not match; the layouts' test
    // covers such names once they are put together.
    const paths = lines.flatMap(line => [...line.matchAll(/'(?!prefabs)([\w-]+\/[\w/-]+)'/g)])
    return paths.map(([, path]) => ({ file, path: path! }))
  })
  // Without this floor a pattern that no longer matches would leave an empty list, and the next
  // check would pass.
  expect(named.length).toBeGreaterThan(1000)
  expect(named.filter(({ path }) => !exists(path))).toEqual([])
})

function picturesOf(node: Node): string[] {
  const own = node.components.map(component => (component as { picture?: unknown }).picture)
  // Tables complete those that end in a slash.
  const named = own.filter(path => typeof path === 'string' && /[^/]$/.test(path)) as string[]
  return [...named, ...node.children.flatMap(picturesOf)]
}

test('every picture that a window is built with exists, also where its name is put together', () => {
  const missing = Object.entries(layouts).flatMap(([file, build]) => {
    const root = build()
    // The paths are plain strings, collected before the tree is destroyed.
    const unknown = picturesOf(root).filter(path => !exists(path))
    root.destroy()
    return unknown.map(path => `${file}: ${path}`)
  })
  // An empty glob would otherwise pass as nothing missing.
  expect(layouts).not.toEqual({})
  expect(missing).toEqual([])
})

test('every force has its signs, also that of the boss from beyond the lands', () => {
  const forces = [...new Set(heroes.HeroCardConf.map(({ Force }) => Force))]
  const paths = forces.flatMap(force => ['base/baseui/force_', 'battle/hero/force_', 'winforce/'].map(of => of + force))
  expect(paths.filter(path => !exists(path))).toEqual([])
})
