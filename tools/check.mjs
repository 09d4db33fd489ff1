// One command to test: types, lint, headless tests, and the game in a real browser, side by side.
import { spawn } from 'node:child_process'
import { installPackages, root } from './prepared.mjs'

installPackages()

const steps = [
  ['types', ['tsc', '--noEmit']],
  ['lint', ['biome', 'check']],
  ['headless tests', ['vitest', 'run']],
  ['browser', ['tsx', 'tools/browser.ts']],
]

/** What a step says is told at its end, in one piece. */
const run = ([name, command]) =>
  new Promise(resolve => {
    const began = Date.now()
    const child = spawn('npx', command, { cwd: root, shell: process.platform === 'win32' })
    const said = []
    for (const stream of [child.stdout, child.stderr]) stream.on('data', piece => said.push(piece))
    child.on('error', error => said.push(Buffer.from(String(error))))
    child.on('close', status => {
      console.log(`\n== ${name}, ${Math.round((Date.now() - began) / 1000)} s\n${Buffer.concat(said)}`)
      resolve(status === 0 ? [] : [name])
    })
  })

const failed = (await Promise.all(steps.map(run))).flat()
console.log(`\nsteps: ${steps.length - failed.length} passed, ${failed.length} failed`)
if (failed.length > 0) {
  console.log(`failed: ${failed.join(', ')}`)
  process.exit(1)
}
