/*
 * Builds the layouts under scripts and checks what can be told from their trees and the sources:
 * wired fields, letters in fonts, overlaps, names, and what is loaded together. Tests that need a
 * tree build their own and destroy it after reading. Names are compared through nameOf, so a
 * layout, a window's key and a path in code can meet although their folders differ. Several checks
 * read sources as text, through written or neededBy.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { expect, test } from 'vitest'
import { fontFiles } from '#assets/fontFiles'
import { words_ch } from '#common/texts/words_ch'
import { EditBox, type Node } from '#engine'
import { lettersOf } from '#test/letters'
import { BaseWindow } from '#ui/windows/BaseWindow'
import battle from '../../bundles/battle'
import { byName, nameOf } from '../../bundles/byName'
import { tiles, windows } from '../../bundles/lobby'
import login from '../../bundles/login'
import { neededBy, root } from './sources'

/**
 * Eager loading gives the build functions themselves, keyed by path; layouts of the battle and
 * guide scenes are kept out.
 */
const layouts = import.meta.glob<() => Node>(['../../scripts/**/*.layout.ts', '!**/*{battle,guide}scene*'], {
  eager: true,
  import: 'default',
})
const scripts = fileURLToPath(new URL('../../scripts', import.meta.url))
/** What the pattern catches in the sources of the game. */
const written = (pattern: RegExp): string[] =>
  readdirSync(scripts, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts'))
    .flatMap(file => [...readFileSync(join(scripts, file), 'utf8').matchAll(pattern)].map(([, caught]) => caught!))

/** Fields declared with `!` that nobody wired, by node and class. */
function missing(node: Node): string[] {
  // A field counts as unwired only while it is undefined; null passes.
  const own = node.components.flatMap(component =>
    Object.entries(component)
      .filter(([, value]) => value === undefined)
      .map(([field]) => `${node.path}: ${component.constructor.name}.${field}`),
  )
  return [...own, ...node.children.flatMap(missing)]
}

test('there are prefabs', () => {
  expect(layouts).not.toEqual({})
})

test('every prefab builds and wires all fields of its components', () => {
  const broken: string[] = []
  for (const [file, build] of Object.entries(layouts)) {
    try {
      const root = build()
      broken.push(...missing(root).map(line => `${file}: ${line}`))
      root.destroy()
    } catch (error) {
      // An error becomes a line of the report, and the remaining layouts are still built.
      broken.push(`${file}: ${error}`)
    }
  }
  expect(broken).toEqual([])
})

const isWindow = (build: () => Node) => {
  const root = build()
  const found = root.get(BaseWindow) !== null
  root.destroy()
  return found
}

test('what is written with the brush has its letters', () => {
  const { first, later } = fontFiles.find(({ file }) => file.startsWith('brush'))!
  const texts = Object.values(layouts).map(build => {
    const root = build()
    const text = lettersOf(root)['brush-400']
    root.destroy()
    return text
  })
  // A deck's window gets its name when it opens.
  const letters = [...texts, words_ch.mrfl_deck_name].join('')
  // Letters in either part of the font will do here; the next test wants them in the first part.
  expect([...letters].filter(letter => !`${first}${later}`.includes(letter))).toEqual([])
})

test('launch and login have all their letters at once', () => {
  const { loading, reconnecting, confirm, cancel, not_logged_in, loadResDesc } = words_ch
  const { hotNotUpdate, hotUpdateFaild, hotUpdateLab, hotUpdateProgress, hotUpdateSuccess } = words_ch
  const updates = [hotNotUpdate, hotUpdateFaild, hotUpdateLab, hotUpdateProgress, hotUpdateSuccess]
  // Labels that get their words later.
  const written: Record<string, string> = {
    'sans-700': [loading, reconnecting, confirm, cancel, not_logged_in, loadResDesc, ...updates].join(''),
    'serif-900': '0123456789%',
  }
  const screens = Object.entries(layouts).filter(([file]) => /hotUpdate|features.login/.test(file) || file in login)
  for (const [, build] of screens) {
    const root = build()
    // Adds this screen's letters to written, by font; the next screens go on filling the same
    // record.
    lettersOf(root, written)
    root.destroy()
  }
  // Fonts without a first part are skipped. The set keeps a letter from being reported more than
  // once per font.
  const missing = fontFiles.flatMap(({ file, first }) =>
    first
      ? [...new Set(written[file])].filter(letter => !first.includes(letter)).map(letter => `${file} ${letter}`)
      : [],
  )
  expect(missing).toEqual([])
})

/** Here a single prompt line is read, above the middle of the screen. */
const prompt = { lower: 154, upper: 186 }

test('what is refused is not written over the headline of a dialog with a field', () => {
  const covered = Object.entries(layouts).flatMap(([file, build]) => {
    const root = build()
    const plate = root.find('title')
    const takesText = root.getDeep(EditBox) !== null
    let y = 0
    // Offsets are summed up to the root, whose own y does not count; scales are ignored.
    for (let part = plate; part && part !== root; part = part.parent) y += part.y
    const half = (plate?.height ?? 0) / 2
    root.destroy()
    // The headline reaches half its height to either side of y. A title 40 high at y 170 covers
    // 150 to 190 and meets the prompt at 154 to 186; at y 210 it starts at 190 and is clear of it.
    return plate && takesText && y - half < prompt.upper && y + half > prompt.lower ? [nameOf(file)] : []
  })
  expect(covered).toEqual([])
})

test('every window says what it is opened with', () => {
  const declared = written(/^ {4}'([^']*prefabs\/[^']+)': /gm).map(nameOf)
  const known = [...declared, 'confirmWin', 'privacysWin']
  const unknown = Object.entries(layouts).filter(([file, build]) => isWindow(build) && !known.includes(nameOf(file)))
  expect(unknown.map(([file]) => file)).toEqual([])
})

test('the last part of a key finds one layout', () => {
  const names = Object.keys(layouts).map(file => nameOf(file).toLowerCase())
  // indexOf gives the first place of a name, so only repeats remain. Lower case makes names clash
  // that differ in nothing else.
  expect(names.filter((name, i) => names.indexOf(name) !== i)).toEqual([])
})

test('every prefab that is made by its path is there', () => {
  const names = new Set(Object.keys(layouts).map(nameOf))
  const asked = written(/(?:createPrefabNode|getNode|loadPrefabNode)\('([^']*prefabs\/[^']+)'/g)
  expect(asked.length).toBeGreaterThan(100)
  expect(asked.map(nameOf).filter(name => !names.has(name))).toEqual([])
})

test('what a window is made of comes with it, or with the lobby', () => {
  const come = Object.keys(byName({ ...login, ...tiles }))
  const pieces = Object.entries(layouts).flatMap(([file, build]) => (isWindow(build) ? [] : [nameOf(file)]))
  // Late pieces are layouts that are no windows and come with neither login nor the tiles, so
  // whoever uses one must bring it along.
  const late = new Set(pieces.filter(name => !come.includes(name)))
  expect(late.size).toBeGreaterThan(100)
  const missing = (folder: string, layouts: RegExp, there: readonly string[]) =>
    neededBy(layouts)
      .filter(file => /^scripts\/(battle|features)\//.test(file))
      .flatMap(file => {
        // 'battle/prefabs/a/b' yields a/b, and nameOf reduces that for comparison with the names
        // in late.
        const paths = readFileSync(join(root, file), 'utf8').matchAll(/'(?:\w+\/)?prefabs\/([^']+)'/g)
        const made = [...paths].map(([, path]) => nameOf(path!))
        return made.filter(name => late.has(name) && !there.includes(name)).map(name => `${folder}: ${name} in ${file}`)
      })
  const ofWindows = Object.entries(windows).flatMap(([folder, { names }]) => {
    // Windows of battles may also count on the pieces in the battle bundle.
    const there = folder === 'battle' ? [...names, ...Object.keys(byName(battle))] : names
    return missing(folder, new RegExp(`/scripts/(features/)?${folder}/.*(?<!scene\\w*)\\.layout\\.ts$`), there)
  })
  // The lobby gets an empty list to lean on, so a late piece named in code that its tiles need is
  // a failure.
  const ofLobby = missing('lobby', new RegExp(`/(${Object.keys(byName(tiles)).join('|')})\\.layout\\.ts$`), [])
  expect([...ofWindows, ...ofLobby]).toEqual([])
})
