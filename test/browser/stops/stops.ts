import { readdirSync } from 'node:fs'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'

export interface Stop {
  name: string
  /** Phone layout on a long screen. */
  phone?: boolean
  /** Before the page opens. */
  prepare?(player: Player): Promise<void>
  /** From the opened page to what is to be seen. */
  visit(player: Player, game: RunningGame): Promise<void>
}

/** A stop for each of the two layouts. */
export const both = (name: string, visit: Stop['visit']): Stop[] => [
  { name, visit },
  { name: `${name}_phone`, phone: true, visit },
]

/** What `npm run tour` looks at: the lists of all files beside this one whose names end in "Stops". */
export async function findStops(): Promise<Stop[]> {
  const files = readdirSync(new URL('.', import.meta.url)).filter(file => file.endsWith('Stops.ts'))
  const modules: Record<string, unknown>[] = await Promise.all(files.map(file => import(`./${file}`)))
  // Some also export the way to a screen.
  const lists = modules.flatMap(each => Object.values(each).filter((value): value is Stop[] => Array.isArray(value)))
  return lists.flat()
}
