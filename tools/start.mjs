// Installs what is missing, then runs the game server and the page from the sources. `server` runs the built game server
// alone, which needs no packages of development.
import { existsSync } from 'node:fs'
import { isAlone } from './options.mjs'
import { installPackages, root } from './prepared.mjs'

const parent = process.ppid
process.chdir(root)
// The settings of this installation, which the build reads by itself.
if (existsSync('.env')) process.loadEnvFile()

function startBuilt() {
  if (existsSync('dist-server')) return import('../dist-server/tools/serve.js')
  console.error('The game server is not built yet: npm run build')
  process.exit(1)
}

async function startSources() {
  installPackages()
  const { register } = await import('tsx/esm/api')
  register()
  return import('./play.ts')
}

const { end } = await (isAlone ? startBuilt() : startSources())
// The shell that npm starts does not pass on every signal. Without npm the server outlives whoever started it.
if (process.env.npm_lifecycle_event) {
  setInterval(() => {
    if (process.ppid !== parent) end()
  }, 1000).unref()
}
