/*
 * Builds the prefabs of the login, lobby, features and battle bundles as node trees and inspects
 * them. The first test walks each tree for component fields left undefined, and collects thrown
 * errors beside them so that one bad prefab does not hide the rest. The second compares the
 * windows among the prefabs with quoted keys in the sources under scripts. A tree is destroyed
 * once it has been read.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { expect, test } from 'vitest'
import type { Node } from '#engine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import battle from '../bundles/battle'
import features from '../bundles/features'
import lobby from '../bundles/lobby'
import login from '../bundles/login'

const prefabs = { ...login, ...lobby, ...features, ...battle }

/** Fields declared with `!` that nobody wired, by node and class. */
function missing(node: Node): string[] {
  const own = node.components.flatMap(component =>
    Object.entries(component)
      .filter(([, value]) => value === undefined)
      .map(([field]) => `${node.path}: ${component.constructor.name}.${field}`),
  )
  return [...own, ...node.children.flatMap(missing)]
}

test('every prefab builds and wires all fields of its components', () => {
  const broken: string[] = []
  for (const [file, build] of Object.entries(prefabs)) {
    try {
      const root = (build as () => Node)()
      broken.push(...missing(root).map(line => `${file}: ${line}`))
      root.destroy()
    } catch (error) {
      broken.push(`${file}: ${error}`)
    }
  }
  expect(broken).toEqual([])
})

test('every window says what it is opened with', () => {
  const scripts = fileURLToPath(new URL('../scripts', import.meta.url))
  // Four leading spaces, a quoted path with prefabs/ in it and a colon mark a key; keys at another
  // depth do not count.
  const declared = readdirSync(scripts, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts'))
    .flatMap(file => [...readFileSync(join(scripts, file), 'utf8').matchAll(/^ {4}'([^']*prefabs\/[^']+)': /gm)])
    .map(([, path]) => path)
  const windows = Object.entries(prefabs).flatMap(([file, build]) => {
    const root = (build as () => Node)()
    const isWindow = root.get(BaseWindow) !== null
    root.destroy()
    // '../assets/prefabs/win/confirmWin.ts' becomes 'prefabs/win/confirmWin', the form in which
    // the keys are written.
    return isWindow ? [file.replace(/^\.\.\/assets\/|\.ts$/g, '')] : []
  })
  const dialogs = ['prefabs/win/confirmWin', 'prefabs/win/login/privacysWin']
  expect(windows.filter(path => !declared.includes(path) && !dialogs.includes(path))).toEqual([])
})
