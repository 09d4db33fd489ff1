// What `npm start` and `npm run server` can be told. Plain JavaScript: it is read before anything is installed.
import { parseArgs } from 'node:util'

const [first, ...rest] = process.argv.slice(2)
/** The game server without the page. */
export const isAlone = first === 'server'
const known = isAlone ? '--lan, --verbose' : '--lan, --port N (of the page), --verbose'

function read() {
  const { lan, verbose, port } = parseArgs({
    args: isAlone ? rest : process.argv.slice(2),
    options: { lan: { type: 'boolean' }, verbose: { type: 'boolean' }, port: { type: 'string' } },
  }).values
  if (isAlone && port) throw new Error('There is no page here: PORT=N sets the port of the game server')
  const pagePort = Number(port ?? 5173)
  if (!Number.isInteger(pagePort) || pagePort < 1 || pagePort > 65_535) throw new Error(`--port ${port} is no port`)
  return { isShared: !!lan, isVerbose: !!verbose, pagePort }
}

function readOrRefuse() {
  try {
    return read()
  } catch (error) {
    console.error(`${error.message.split('\n')[0]}. Options: ${known}`)
    process.exit(1)
  }
}

export const { isShared, isVerbose, pagePort } = readOrRefuse()
