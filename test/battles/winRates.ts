import { createGame } from '#server/battle/createGame'
import { everyHero } from '#server/battle/modes/pick'
import { playOut } from './simulate'

const duelMode = 3

/** How many of a hundred duels between equal computers these gods win; each meets every other god of the table so often. */
export function winRates(gods: readonly number[], times: number, skill?: number): ReadonlyMap<number, number> {
  const all = everyHero()
  const won = new Map(gods.map(god => [god, 0]))
  for (const god of gods) {
    for (const other of all) {
      // Two of them meet once, for both.
      if (other === god || (other < god && won.has(other))) continue
      for (let time = 0; time < times; time++) {
        const pair = (god + other + time) % 2 ? [god, other] : [other, god]
        const seats = pair.map((hero, i) => ({ user_id: i + 1, heroes: [hero], skill }))
        const [winner] = playOut(createGame({ mode: duelMode, seats, seed: (time * 100 + god) * 100 + other })).winners!
        if (won.has(winner!.hero)) won.set(winner!.hero, won.get(winner!.hero)! + 1)
      }
    }
  }
  return new Map([...won].map(([god, count]) => [god, (count / times / (all.length - 1)) * 100]))
}
