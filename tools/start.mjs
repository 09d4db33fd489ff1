// One command to play: installs what is missing, then runs the game server and the page.
import { installPackages } from './prepared.mjs'

const parent = process.ppid
installPackages()
const { register } = await import('tsx/esm/api')
register()
const { end } = await import('./play.ts')
// A shell in between does not pass on every signal.
setInterval(() => {
  if (process.ppid !== parent) end()
}, 1000).unref()
