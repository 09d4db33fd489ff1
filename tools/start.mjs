// Installs what is missing, then runs the game server, and the page with it unless `server` is all that is asked for.
import { isAlone } from './options.mjs'
import { installPackages } from './prepared.mjs'

const parent = process.ppid
installPackages()
const { register } = await import('tsx/esm/api')
register()
const { end } = await (isAlone ? import('./serve.ts') : import('./play.ts'))
// A shell in between does not pass on every signal.
setInterval(() => {
  if (process.ppid !== parent) end()
}, 1000).unref()
