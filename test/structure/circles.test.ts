/*
 * Groups the imports between files by the folders they cross and looks for folders that can reach
 * each other. The folder pattern decides how finely paths are grouped; files it does not match,
 * and imports within one folder, are left out. A failure shows the shortest list of imports from
 * one folder to another within a circle.
 */
import { expect, test } from 'vitest'
import { named, root } from './sources'

/** The fewest imports from one folder to another that leads back to it: without them the circle would not be. */
function closing(folder: RegExp): string[] {
  const ways = new Map<string, Map<string, string[]>>()
  for (const [file, needs] of named) {
    const from = file.slice(root.length).match(folder)?.[0]
    for (const need of needs) {
      const to = need.slice(root.length).match(folder)?.[0]
      if (!from || !to || from === to) continue
      const next = ways.get(from) ?? new Map<string, string[]>()
      ways.set(from, next.set(to, [...(next.get(to) ?? []), `${file} -> ${need}`.replaceAll(root, '')]))
    }
  }
  const leads = (from: string, to: string) => {
    const reached = new Set([from])
    // The set grows while it is walked, and the loop also visits what was added, so this follows
    // ways of any length and ends when nothing new turns up.
    for (const one of reached) for (const next of ways.get(one)?.keys() ?? []) reached.add(next)
    return reached.has(to)
  }
  const circular = [...ways].flatMap(([from, next]) => [...next].filter(([to]) => leads(to, from)))
  return circular.map(([, imports]) => imports).sort((a, b) => a.length - b.length)[0] ?? []
}

test.each([
  ['of the client: the core, the widgets, battles, each feature', /^scripts\/(features\/)?\w+/],
  ['of a battle on the screen; what it shows, state and spells, is one model', /^scripts\/battle\/(?!state|spells)\w+/],
  ['of the rules of battles', /^server\/battle\/\w+/],
  ['of the server', /^server\/(accounts|battle|connections|contests|features\/\w+|inventory|ladders|people|web)\b/],
])('no parts need each other, not even by types, %s', (_, folder) => {
  expect(closing(folder)).toEqual([])
})
