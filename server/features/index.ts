import { readdirSync } from 'node:fs'
import { parse } from 'node:path'
import type { Feature } from '#server/Feature'

/**
 * Run before all others, in this order: the first greeting ends a reconnection, decks need cards, a season ends with
 * what was paid for in it, tasks follow from what the player has, the rewards of a battle tell what the ladder noted and
 * whether a lesson was new, and whoever comes back into a battle has to know the skills that players have designed.
 */
const first = [
  'account',
  'profile',
  'collection',
  'decks',
  'payment',
  'vip',
  'quests',
  'ladder',
  'arena',
  'results',
  'workshop',
]

function place(file: string): number {
  const at = first.indexOf(parse(file).name)
  return at < 0 ? first.length : at
}

/** Every file in here whose default export is a feature adds it to the server. */
async function find(): Promise<Feature[]> {
  const files = readdirSync(new URL('.', import.meta.url), { recursive: true, encoding: 'utf8' })
    .filter(file => /(?<!\.test)\.[jt]s$/.test(file) && parse(file).name !== 'index')
    .sort((a, b) => place(a) - place(b) || (a < b ? -1 : 1))
  const modules = await Promise.all(
    files.map(file => import(new URL(file, import.meta.url).href) as Promise<{ default?: Feature }>),
  )
  return modules.flatMap(each => each.default ?? [])
}

export const features: readonly Feature[] = await find()
