// The game server with its console, and the page, in one process: whatever ends it ends both.
import { watch } from 'node:fs'
import { createServer as createSocket } from 'node:net'
import { createServer, type Plugin } from 'vite'
import { testAccountsHelp } from '#server/accounts/testAccounts'
import settings from '#settings'
import { attend, greeting, host, openServer } from './gameServer'
import { isShared, pagePort } from './options.mjs'

function isFree(port: number): Promise<boolean> {
  return new Promise(resolve => {
    const probe = createSocket()
    probe.once('error', () => resolve(false))
    probe.listen(port, host, () => probe.close(() => resolve(true)))
  })
}

async function portFrom(wanted: number): Promise<number> {
  for (let port = wanted; port < wanted + 100; port++) {
    if (!(await isFree(port))) continue
    if (port !== wanted) console.log(`Port ${wanted} is taken: using ${port}.`)
    return port
  }
  throw new Error(`The ports ${wanted} to ${wanted + 99} are all taken`)
}

const port = await portFrom(settings.listenPort)
// The page finds the server here.
process.env.VITE_SERVER_PORT = String(port)
const server = await openServer(port)
/** Other machines get the page, not the tools that open files here. */
const keepTools: Plugin = {
  name: 'keep-tools',
  configureServer({ middlewares }) {
    middlewares.use('/__open-in-editor', (_, response) => response.writeHead(403).end())
  },
}
const freePort = await portFrom(pagePort)
const page = await createServer({
  server: { host, port: freePort, strictPort: true },
  plugins: isShared ? [keepTools] : [],
  // A few large files instead of a thousand small ones: the game starts as fast as it does for players.
  experimental: { bundledDev: true },
  build: { rolldownOptions: { input: ['index.html', 'gallery/index.html'], checks: { filenameConflict: false } } },
})
await page.listen()
const isBuilt = async () => (await (await fetch(`http://127.0.0.1:${freePort}`)).text()).includes('id="game"')
for (let i = 0; i < 300 && !(await isBuilt()); i++) await new Promise(resolve => setTimeout(resolve, 100))
page.printUrls()
console.log(`${greeting(server)}\n${testAccountsHelp}`)

// The page follows its sources by itself.
const watchers = ['server', 'schema', 'assets/config'].map(folder => {
  const watcher = watch(folder, { recursive: true }, (_, file) => {
    if (!file || !/(?<!\.test)\.(ts|proto|json)$/.test(file)) return
    for (const each of watchers) each.close()
    console.log(`${folder}/${file} has changed: press Ctrl+C and start again for the game server to follow.`)
  })
  // Some systems watch only so many files.
  return watcher.on('error', () => {})
})

// The page's server ends with its input, which is over at once where no terminal is.
process.stdin.removeAllListeners('end')
export const end = attend(server, () => page.close())
