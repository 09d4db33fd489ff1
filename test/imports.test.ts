/*
 * Builds a graph of which source files load which from the text of their static imports, then
 * looks for a class whose base comes from a file that needs, directly or through others, the
 * extending file itself. Specifiers become absolute paths first, so that the graph's keys and
 * edges can be compared as strings.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { expect, test } from 'vitest'
import packageJson from '../package.json'

const root = fileURLToPath(new URL('..', import.meta.url))
const folders = ['engine', 'scripts', 'assets', 'schema']
const aliases = Object.entries(packageJson.imports).map(([from, to]) => ({
  from: from.split('*')[0]!,
  to: to.split('*')[0]!,
}))

function fileOf(specifier: string, importer: string): string | null {
  // Only an alias that ends in a slash matches by prefix; without this '#engine' would also take
  // '#engineX'.
  const alias = aliases.find(({ from }) => specifier.startsWith(from) && (from.endsWith('/') || specifier === from))
  const path = alias ? join(root, alias.to + specifier.slice(alias.from.length)) : resolve(dirname(importer), specifier)
  if (!alias && !specifier.startsWith('.')) return null
  // A folder exists too, but only a .ts path counts, so 'x' goes on to 'x.ts' and 'x/index.ts'.
  return [path, `${path}.ts`, `${path}/index.ts`].find(one => one.endsWith('.ts') && existsSync(one)) ?? null
}

/** What a file needs when it is loaded; types and lazy imports are not among it. */
function importsOf(file: string): { from: string; names: string[] }[] {
  const source = readFileSync(file, 'utf8')
  return [...source.matchAll(/^(?:import|export) (?!type )([^;'"]*?)(?:from )?'([^']+)'/gm)].flatMap(
    ([, what, specifier]) => {
      const names = what!
        .replace(/[{}*]/g, ' ')
        .split(',')
        .map(name => name.trim())
      const from = fileOf(specifier!, file)
      // '{ type A, B }' stays for B, '{ type A }' goes. A bare import has no brace and stays,
      // since it still loads its file.
      if (!from || (what!.includes('{') && names.every(name => name.startsWith('type ') || name === ''))) return []
      return [{ from, names }]
    },
  )
}

const files = folders.flatMap(folder =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map(file => join(root, folder, file)),
)
const graph = new Map(files.map(file => [file, importsOf(file)]))

function reaches(from: string, to: string, seen = new Set<string>()): boolean {
  if (from === to) return true
  // Ends the search in import cycles.
  if (seen.has(from)) return false
  seen.add(from)
  return (graph.get(from) ?? []).some(({ from: next }) => reaches(next, to, seen))
}

test('no base class waits for its own subclass to load', () => {
  const knots = files.flatMap(file => {
    const bases = [...readFileSync(file, 'utf8').matchAll(/class \w+(?:<[^>]*>)?\s+extends (\w+)/g)].map(
      match => match[1],
    )
    // If a extends Base of b, b imports c and c imports a, then loading b first runs a while Base
    // is still uninitialised.
    return (graph.get(file) ?? [])
      .filter(({ from, names }) => names.some(name => bases.includes(name)) && reaches(from, file))
      .map(
        ({ from }) => `${file.slice(root.length)} extends a class of ${from.slice(root.length)}, which needs it first`,
      )
  })
  expect(knots).toEqual([])
})
