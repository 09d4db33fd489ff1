/*
 * Holds the borders between parts of the program as tests over the import graph from sources. Some
 * ask neededBy what a set of entry files pulls in, others look at direct imports in graph or at
 * the text of files. The graph and files use full paths, which is why root is cut off for display,
 * while neededBy gives paths relative to root, hence the patterns that start with ^scripts or
 * ^engine.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { files, filesLike, graph, neededBy, root } from './sources'

/** The first way from a file back to itself, if there is one. */
function findKnot(file: string, path: string[] = [], done = new Set<string>()): string[] | null {
  // With path a, b, c and file b the knot is b, c, b; the way in through a is dropped.
  if (path.includes(file)) return [...path.slice(path.indexOf(file)), file]
  if (done.has(file)) return null
  for (const next of graph.get(file) ?? []) {
    const knot = findKnot(next, [...path, file], done)
    if (knot) return knot
  }
  // Marked only after its ways turned up no knot, and shared between starting files, so a finished
  // file is not searched twice.
  done.add(file)
  return null
}

test('no two files need each other while they load', () => {
  const done = new Set<string>()
  const knots = files.map(file => findKnot(file, [], done) ?? []).filter(knot => knot.length > 0)
  // A knot leaves its files unmarked, so it can be found again from other starts; three are enough
  // to show.
  expect(knots.map(knot => knot.map(file => file.slice(root.length)).join(' -> ')).slice(0, 3)).toEqual([])
})

test('nobody waits for battles before the lobby', () => {
  const first = /hotUpdate\/main\.layout\.ts$|features\/login\/\w+\.layout\.ts$|\/feature\.ts$/
  // Paths under scripts/battle that begin with requests may load early.
  expect(neededBy(first).filter(file => /^scripts\/battle\/(?!requests)/.test(file))).toEqual([])
})

test('workers paint without the nodes of the engine', () => {
  expect(
    neededBy(/assets\/art\/(launch|loader|pictures)\.ts$/).filter(file => /^engine\/(?!assets\/)/.test(file)),
  ).toEqual([])
})

test('all words in pictures go through one place: it tells painters to wait for their letters', () => {
  const writers = filesLike(/\/assets\/art\//).filter(file => readFileSync(file, 'utf8').includes('.fillText('))
  expect(writers.map(file => file.slice(root.length))).toEqual(['assets/art/core/lettering.ts'])
})

test('the login waits for no other feature', () => {
  const login = /features\/(first|(announce|login)\/\w+\.layout)\.ts$|hotUpdate\/(main\.layout|startCore)\.ts$/
  const own = /^scripts\/features\/(first\.ts|announce|login|profile\/data\/GameSettingData)/
  expect(neededBy(login).filter(file => file.startsWith('scripts/features/') && !own.test(file))).toEqual([])
})

test('what features keep of the player loads before the lobby, their windows do not', () => {
  const isWindow = (file: string) =>
    /^export class \w+ extends (Base|Side)Window\b/m.test(readFileSync(join(root, file), 'utf8'))
  expect(neededBy(/\/feature\.ts$/).filter(isWindow)).toEqual([])
})

test('another folder is named by its alias', () => {
  // Climbing with '../' is accepted only on the way to a generated folder.
  const upwards = files.filter(file => / from '\.\.\/(?!.*generated\/)/.test(readFileSync(file, 'utf8')))
  expect(upwards).toEqual([])
})

test('the model of a battle knows no views, not even by their types', () => {
  const outside = / from '#battle\/(?!state\/|spells\/)/
  const model = filesLike(/scripts\/battle\/(state|spells)\//)
  expect(model.filter(file => outside.test(readFileSync(file, 'utf8')))).toEqual([])
})

test('the core and the widgets know no feature', () => {
  const arrows = filesLike(/\/scripts\/(common|core|hotUpdate|network|ui)\//).flatMap(file =>
    graph
      .get(file)!
      .filter(need => /\/scripts\/(battle|features)\/(?!index)/.test(need))
      .map(need => `${file} -> ${need}`),
  )
  expect(arrows.map(arrow => arrow.replaceAll(root, ''))).toEqual([])
})

test('of the features a battle knows the data and the questions, but no view', () => {
  // features/x/data/y.ts and features/x/requests.ts pass; other files under features count as
  // views.
  const view = /\/scripts\/features\/(?!.*\/(data\/|requests\.ts))/
  const arrows = filesLike(/\/scripts\/battle\//).flatMap(file =>
    graph
      .get(file)!
      .filter(need => view.test(need))
      .map(need => `${file} -> ${need}`),
  )
  expect(arrows.map(arrow => arrow.replaceAll(root, ''))).toEqual([])
})
