// The game server with its console, and the page, in one process: whatever ends it ends both.
import { createServer as createSocket } from 'node:net'
import { createInterface } from 'node:readline'
import { fileURLToPath } from 'node:url'
import { createServer, type Plugin } from 'vite'
import { preparedHelp } from '#server/accounts/prepared'
import { startServer } from '#server/index'
import settings from '#settings'

const usualServerPort = 8010
const usualPagePort = 5173

/** Phones of the same network may join with this flag; else only this machine. */
const shared = process.argv.includes('--lan')
const host = shared ? '0.0.0.0' : '127.0.0.1'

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
    if (port !== wanted) console.log(`端口 ${wanted} 已被占用，改用 ${port}。`)
    return port
  }
  throw new Error(`端口 ${wanted} 至 ${wanted + 99} 都已被占用`)
}

const port = await portFrom(settings.serverPort)
// The page finds the server here. Two servers do not write into one file.
process.env.VITE_SERVER_PORT = String(port)
const accounts = port === usualServerPort ? 'accounts' : `accounts-${port}`
const server = await startServer({
  port,
  host,
  dataFile: fileURLToPath(new URL(`../server/data/${accounts}.mdb`, import.meta.url)),
  quiet: !process.argv.includes('--verbose'),
})
/** Other machines get the page, not the tools that open files here. */
const keepTools: Plugin = {
  name: 'keep-tools',
  configureServer({ middlewares }) {
    middlewares.use('/__open-in-editor', (_, response) => response.writeHead(403).end())
  },
}
const pagePort = await portFrom(usualPagePort)
const page = await createServer({
  server: { host, port: pagePort, strictPort: true },
  plugins: shared ? [keepTools] : [],
  // A few large files instead of a thousand small ones: the game starts as fast as it does for players.
  experimental: { bundledDev: true },
  build: { rolldownOptions: { input: ['index.html', 'gallery/index.html'], checks: { filenameConflict: false } } },
})
await page.listen()
const isBuilt = async () => (await (await fetch(`http://127.0.0.1:${pagePort}`)).text()).includes('id="game"')
for (let i = 0; i < 300 && !(await isBuilt()); i++) await new Promise(resolve => setTimeout(resolve, 100))
page.printUrls()
console.log(`游戏服务器已启动，端口 ${port}。输入 help 查看命令。\n${preparedHelp}`)

// The page's server ends with its input, which is over at once where no terminal is.
process.stdin.removeAllListeners('end')
const input = createInterface({ input: process.stdin })
input.on('line', line => {
  if (line.trim()) console.log(server.console(line))
})

let isEnding = false
export async function end(): Promise<void> {
  if (isEnding) process.exit(1)
  isEnding = true
  input.close()
  await Promise.allSettled([page.close(), server.close()])
  process.exit()
}
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, end)
