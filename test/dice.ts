// Runs before each test file: what is left to chance falls anew in each run, and again as it did where DICE is set.
import { beforeEach } from 'vitest'
import { Chance } from '#server/Chance'

const seed = Number(process.env.DICE ?? Date.now() % 1_000_000)

const throwAnew = () => {
  const chance = new Chance(seed)
  Math.random = () => chance.next()
}

throwAnew()
beforeEach(({ onTestFailed }) => {
  throwAnew()
  onTestFailed(() => console.log(`DICE=${seed} lets chance fall the same way again`))
})
