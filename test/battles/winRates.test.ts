import { expect, test } from 'vitest'
import { everyHero } from '#server/battle/modes/pick'
import { conf } from '#server/battle/state/conf'
import { winRates } from './winRates'

const beyond = (far: number, rates: ReadonlyMap<number, number>) =>
  [...rates].filter(([, rate]) => Math.abs(rate - 50) > far)

test('no god is far stronger or weaker than the others', { timeout: 240_000 }, () => {
  // Few duels tell who may be, and more of them who is: luck alone accuses nobody thrice.
  let found = beyond(10, winRates(everyHero(), 2))
  for (const times of [4, 16]) {
    const suspects = found.map(([god]) => god)
    found = beyond(15, winRates(suspects, times))
  }
  expect(found.map(([god, rate]) => `${conf.heroes.get(god)!.Name} wins ${Math.round(rate)} of 100`)).toEqual([])
})
