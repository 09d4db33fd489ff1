// One command to play: installs what is missing, then runs the game server and the page.
import { spawn } from 'node:child_process'
import { installPackages, root } from './prepared.mjs'

installPackages()

const options = { cwd: root, stdio: 'inherit', shell: process.platform === 'win32' }
const children = [
  spawn('npx', ['tsx', 'server/main.ts'], options),
  spawn('npx', ['vite', ...process.argv.slice(2)], options),
]
const stop = () => children.forEach(child => child.kill())
for (const child of children) {
  child.on('exit', code => {
    stop()
    process.exitCode ||= code ?? 0
  })
}
process.on('SIGINT', stop)
process.on('SIGTERM', stop)
