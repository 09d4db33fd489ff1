import { expect, test } from 'vitest'
import { named, root } from './sources'

/** The folder (or file) right below `parent` in which that file lies. */
function partOf(parent: string, file: string): string | null {
  const path = file.slice(root.length)
  return path.startsWith(parent) ? path.slice(parent.length).split('/')[0]! : null
}

/** The fewest imports between two folders that need each other, be it by way of others: without them it would end. */
function closing(parent: string): string[] {
  const ways = new Map<string, Map<string, string[]>>()
  for (const [file, needs] of named) {
    const from = partOf(parent, file)
    for (const need of needs) {
      const to = partOf(parent, need)
      if (!from || !to || from === to) continue
      const next = ways.get(from) ?? new Map<string, string[]>()
      ways.set(from, next.set(to, [...(next.get(to) ?? []), `${file} -> ${need}`.replaceAll(root, '')]))
    }
  }
  const leads = (from: string, to: string) => {
    const reached = new Set([from])
    for (const one of reached) for (const next of ways.get(one)?.keys() ?? []) reached.add(next)
    return reached.has(to)
  }
  const circular = [...ways].flatMap(([from, next]) => [...next].filter(([to]) => leads(to, from)))
  return circular.map(([, imports]) => imports).sort((a, b) => a.length - b.length)[0] ?? []
}

test.each(['scripts/features/'])('no folders in %s need each other, not even by types', parent => {
  expect(closing(parent)).toEqual([])
})
