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

const seconds = began => `${Math.round((Date.now() - began) / 1000)} s`

/** A line at once for each step that begins or ends; what it says is told at its end, in one piece. */
const run = ([name, command]) =>
  new Promise(resolve => {
    const began = Date.now()
    console.log(`${name} ...`)
    const child = spawn('npx', command, { cwd: root, shell: process.platform === 'win32' })
    const said = []
    for (const stream of [child.stdout, child.stderr]) stream.on('data', piece => said.push(piece))
    child.on('error', error => said.push(Buffer.from(String(error))))
    child.on('close', status => {
      console.log(`\n== ${name}: ${status === 0 ? 'passed' : 'failed'} after ${seconds(began)}\n${Buffer.concat(said)}`)
      resolve(status === 0 ? [] : [name])
    })
  })

const start = Date.now()
const failed = (await Promise.all(steps.map(run))).flat()
console.log(`\nsteps: ${steps.length - failed.length} passed, ${failed.length} failed, after ${seconds(start)}`)
if (failed.length > 0) {
  console.log(`failed: ${failed.join(', ')}`)
  process.exit(1)
}
