// How the sources of the game need each other.
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import packageJson from '../../package.json'

export const root = fileURLToPath(new URL('../..', import.meta.url))
const folders = ['engine', 'scripts', 'assets', 'schema', 'server']
const aliases = Object.entries(packageJson.imports).map(([from, to]) => ({
  from: from.split('*')[0]!,
  to: to.split('*')[0]!,
}))

function fileOf(specifier: string, importer: string): string | null {
  const alias = aliases.find(({ from }) => specifier.startsWith(from) && (from.endsWith('/') || specifier === from))
  const path = alias ? join(root, alias.to + specifier.slice(alias.from.length)) : resolve(dirname(importer), specifier)
  if (!alias && !specifier.startsWith('.')) return null
  return [path, `${path}.ts`, `${path}/index.ts`].find(one => one.endsWith('.ts') && existsSync(one)) ?? null
}

/** What a file needs when it is loaded; types and lazy imports are not among it. */
function importsOf(file: string): string[] {
  const source = readFileSync(file, 'utf8')
  return [...source.matchAll(/^(?:import|export) (?!type )([^;'"]*?)(?:from )?'([^']+)'/gm)].flatMap(
    ([, what, specifier]) => {
      const names = what!
        .replace(/[{}*]/g, ' ')
        .split(',')
        .map(name => name.trim())
      const from = fileOf(specifier!, file)
      if (!from || (what!.includes('{') && names.every(name => name.startsWith('type ') || name === ''))) return []
      return [from]
    },
  )
}

export const files = folders.flatMap(folder =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map(file => join(root, folder, file)),
)
export const graph = new Map(files.map(file => [file, importsOf(file)]))

export function filesLike(pattern: RegExp): string[] {
  const found = files.filter(file => pattern.test(file))
  if (found.length === 0) throw new Error(`There are no files like ${pattern}`)
  return found
}

/** All that loads with the files of that pattern. */
export function neededBy(pattern: RegExp): string[] {
  const needed = new Set(filesLike(pattern))
  for (const file of needed) for (const next of graph.get(file) ?? []) needed.add(next)
  return [...needed].map(file => file.slice(root.length))
}
