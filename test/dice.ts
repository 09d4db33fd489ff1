// Runs before each test file: what is left to chance falls anew in each run, and again as it did where DICE is set.
import { beforeEach } from 'vitest'
import { Random } from '#server/Random'

const seed = Number(process.env.DICE ?? Date.now() % 1_000_000)

const throwAnew = () => {
  const random = new Random(seed)
  Math.random = () => random.next()
}

throwAnew()
beforeEach(({ onTestFailed }) => {
  throwAnew()
  onTestFailed(() => console.log(`DICE=${seed} lets chance fall the same way again`))
})
