import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { expect, test } from 'vitest'
import packageJson from '../../package.json'

const root = fileURLToPath(new URL('../..', import.meta.url))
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

const files = folders.flatMap(folder =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map(file => join(root, folder, file)),
)
const graph = new Map(files.map(file => [file, importsOf(file)]))

/** The first way from a file back to itself, if there is one. */
function findKnot(file: string, path: string[] = [], done = new Set<string>()): string[] | null {
  if (path.includes(file)) return [...path.slice(path.indexOf(file)), file]
  if (done.has(file)) return null
  for (const next of graph.get(file) ?? []) {
    const knot = findKnot(next, [...path, file], done)
    if (knot) return knot
  }
  done.add(file)
  return null
}

test('no two files need each other while they load', () => {
  const done = new Set<string>()
  const knots = files.map(file => findKnot(file, [], done) ?? []).filter(knot => knot.length > 0)
  expect(knots.map(knot => knot.map(file => file.slice(root.length)).join(' -> ')).slice(0, 3)).toEqual([])
})

function filesLike(pattern: RegExp): string[] {
  const found = files.filter(file => pattern.test(file))
  expect(found, `files like ${pattern}`).not.toEqual([])
  return found
}

/** All that loads with the files of that pattern. */
function neededBy(pattern: RegExp): string[] {
  const needed = new Set(filesLike(pattern))
  for (const file of needed) for (const next of graph.get(file) ?? []) needed.add(next)
  return [...needed].map(file => file.slice(root.length))
}

test('nobody waits for battles before the login', () => {
  const first = /hotUpdate\/main\.layout\.ts$|features\/login\/\w+\.layout\.ts$|hotUpdate\/InitRes\.ts$|\/feature\.ts$/
  expect(neededBy(first).filter(file => /^scripts\/battle\/(?!requests)/.test(file))).toEqual([])
})

test('workers paint the first scenes without the nodes of the engine', () => {
  expect(neededBy(/assets\/art\/(launch|lessons)\.ts$/).filter(file => /^engine\/(?!assets\/)/.test(file))).toEqual([])
})

test('what features keep of the player loads before the login, their windows do not', () => {
  const isWindow = (file: string) =>
    /^export class \w+ extends (Base|Side)Window\b/m.test(readFileSync(join(root, file), 'utf8'))
  expect(neededBy(/\/feature\.ts$/).filter(isWindow)).toEqual([])
})

test('another folder is named by its alias', () => {
  const upwards = files.filter(file => / from '\.\.\/(?!.*generated\/)/.test(readFileSync(file, 'utf8')))
  expect(upwards).toEqual([])
})

test('the model of a battle knows no views, not even by their types', () => {
  const outside = / from '#battle\/(?!state\/|spells\/)/
  const model = filesLike(/scripts\/battle\/(state|spells)\//)
  expect(model.filter(file => outside.test(readFileSync(file, 'utf8')))).toEqual([])
})

test('the core and the widgets know no feature, but for what it asks the server', () => {
  const arrows = filesLike(/\/scripts\/(common|core|hotUpdate|network|ui)\//).flatMap(file =>
    graph
      .get(file)!
      .filter(need => /\/scripts\/(battle|features)\/(?!index|requests)/.test(need))
      .map(need => `${file} -> ${need}`),
  )
  expect(arrows.map(arrow => arrow.replaceAll(root, ''))).toEqual([])
})

test('of the features a battle knows the data and the questions, but no view', () => {
  const view = /\/scripts\/features\/(?!.*\/(data\/|requests\.ts))/
  const arrows = filesLike(/\/scripts\/battle\//).flatMap(file =>
    graph
      .get(file)!
      .filter(need => view.test(need))
      .map(need => `${file} -> ${need}`),
  )
  expect(arrows.map(arrow => arrow.replaceAll(root, ''))).toEqual([])
})
