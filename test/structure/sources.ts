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
  // An alias that ends with a slash matches as a prefix. Any other must be the whole specifier, or
  // it would also catch longer names that begin alike.
  const alias = aliases.find(({ from }) => specifier.startsWith(from) && (from.endsWith('/') || specifier === from))
  const path = alias ? join(root, alias.to + specifier.slice(alias.from.length)) : resolve(dirname(importer), specifier)
  if (!alias && !specifier.startsWith('.')) return null
  // The bare path counts only if it already ends in .ts, so a folder falls through to its index.ts
  // and a file of another kind gives null.
  return [path, `${path}.ts`, `${path}/index.ts`].find(one => one.endsWith('.ts') && existsSync(one)) ?? null
}

interface Import {
  from: string
  /** It is gone when the file is loaded. */
  isType: boolean
}

/** Lazy ones are not among them. */
function importsOf(file: string): Import[] {
  const source = readFileSync(file, 'utf8')
  // The match must begin at the start of a line, so indented imports and calls of import() are
  // passed over. The names may run over several lines.
  return [...source.matchAll(/^(?:import|export) (type )?([^;'"]*?)(?:from )?'([^']+)'/gm)].flatMap(
    ([, type, what, specifier]) => {
      const names = what!
        .replace(/[{}*]/g, ' ')
        .split(',')
        .map(name => name.trim())
      const from = fileOf(specifier!, file)
      // "{ type A, type B }" is gone at loading, but "{ type A, b }" is not. The empty name after
      // a trailing comma does no harm, and a bare import of a file has no brace, so it counts as
      // loaded.
      const onlyTypes = what!.includes('{') && names.every(name => name.startsWith('type ') || name === '')
      return from ? [{ from, isType: !!type || onlyTypes }] : []
    },
  )
}

export const files = folders.flatMap(folder =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map(file => join(root, folder, file)),
)
const imports = files.map(file => [file, importsOf(file)] as const)
/** What a file needs when it is loaded. */
export const graph = new Map(
  imports.map(([file, all]) => [file, all.filter(({ isType }) => !isType).map(({ from }) => from)]),
)
/** All that a file names, types included. */
export const named = new Map(imports.map(([file, all]) => [file, all.map(({ from }) => from)]))

export function filesLike(pattern: RegExp): string[] {
  const found = files.filter(file => pattern.test(file))
  // A pattern that fits nothing would let a check of its files pass without looking at one.
  if (found.length === 0) throw new Error(`There are no files like ${pattern}`)
  return found
}

/** All that loads with the files of that pattern. */
export function neededBy(pattern: RegExp): string[] {
  const needed = new Set(filesLike(pattern))
  // A Set also visits what is added during the loop, so this follows the imports to any depth.
  // Files that import each other do not keep it going, because adding a known file changes
  // nothing.
  for (const file of needed) for (const next of graph.get(file) ?? []) needed.add(next)
  return [...needed].map(file => file.slice(root.length))
}
