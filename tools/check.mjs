// One command to test: types, lint, headless tests, then the game in a real browser.
import { installPackages, run } from './prepared.mjs'

installPackages()

const steps = [
  ['types', ['tsc', '--noEmit']],
  ['lint', ['biome', 'check']],
  ['headless tests', ['vitest', 'run']],
  ['browser', ['tsx', 'tools/browser.ts']],
]
const failed = steps.filter(([name, command]) => {
  console.log(`\n== ${name}`)
  return run('npx', command) !== 0
})
console.log(`\nsteps: ${steps.length - failed.length} passed, ${failed.length} failed`)
if (failed.length > 0) {
  console.log(`failed: ${failed.map(([name]) => name).join(', ')}`)
  process.exit(1)
}
