import { mkdtempSync, rmSync } from 'node:fs'
import { availableParallelism, tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Browser } from 'playwright-core'
import { build, type Plugin, preview } from 'vite'
import { type RunningServer, startServer } from '#server/index'
import { testClock } from '#server/testServer'
import { startChromium } from '../../tools/chromium'

export interface RunningGame {
  address: string
  server: RunningServer
  browser: Browser
  close(): Promise<void>
}

const root = fileURLToPath(new URL('../..', import.meta.url))

/** Lets checks find the buttons, and what can be played in a battle. */
const eyes: Plugin = {
  name: 'eyes',
  transformIndexHtml: {
    order: 'pre',
    handler: () => [
      {
        tag: 'script',
        attrs: { type: 'module' },
        children: `import * as engine from '#engine'
window.engine = engine
// What runs the checks puts this round each named function that they send here.
window.__name = made => made
window.battlePage = () => import('/test/browser/battlePage.ts')
window.windows = () => import('#ui/windows/WinMgr')`,
        injectTo: 'head-prepend',
      },
    ],
  },
}

/** The page asks where it came from for the port of its game server: all games share what was built. */
const portFile = '/server-port.js'
const port: Plugin = {
  name: 'port',
  transformIndexHtml: { order: 'post', handler: () => [{ tag: 'script', attrs: { src: portFile } }] },
}

/** Built first: a browser loads that far sooner. */
async function buildPages(pages: readonly string[]): Promise<string> {
  const outDir = mkdtempSync(join(tmpdir(), 'game-'))
  process.once('exit', () => rmSync(outDir, { recursive: true, force: true }))
  process.env.NODE_ENV = 'development'
  await build({
    root,
    mode: 'development',
    logLevel: 'error',
    plugins: [eyes, port],
    define: { 'import.meta.env.VITE_SERVER_PORT': 'globalThis.serverPort' },
    build: {
      outDir,
      minify: false,
      sourcemap: false,
      rolldownOptions: { input: pages.map(page => join(root, page)) },
    },
  })
  return outDir
}

/** Page, game server and browser on free ports, beside whatever else runs. */
async function open(outDir: string): Promise<RunningGame> {
  const server = await startServer({ port: 0, quiet: true, clock: testClock })
  const tellPort: Plugin = {
    name: 'tell-port',
    configurePreviewServer: ({ middlewares }) => {
      middlewares.use(portFile, (_, response) => {
        response.setHeader('Content-Type', 'text/javascript')
        response.end(`serverPort = ${server.port}`)
      })
    },
  }
  const web = await preview({
    root,
    logLevel: 'error',
    plugins: [tellPort],
    build: { outDir },
    preview: { port: 0, host: '127.0.0.1' },
  })
  const browser = await startChromium()
  return {
    address: web.resolvedUrls!.local[0]!,
    server,
    browser,
    async close() {
      await browser.close()
      await web.close()
      await server.close()
    },
  }
}

export const runGame = async (pages = ['index.html']): Promise<RunningGame> => open(await buildPages(pages))

/** Plays the whole list, in a few games side by side where the machine can draw them. */
export async function playAll<T>(
  list: readonly T[],
  play: (item: T, game: RunningGame) => Promise<unknown>,
  pages: readonly string[] = ['index.html'],
): Promise<void> {
  const count = Math.max(1, Math.min(Math.floor(availableParallelism() / 2), Math.ceil(list.length / 4)))
  const built = await buildPages(pages)
  const games = await Promise.all(Array.from({ length: count }, () => open(built)))
  const rest = [...list]
  await Promise.all(
    games.map(async game => {
      for (let item = rest.shift(); item !== undefined; item = rest.shift()) await play(item, game)
    }),
  )
  // A browser that hangs does not hold up the end.
  const patience = new Promise(resolve => setTimeout(resolve, 20_000))
  await Promise.race([Promise.all(games.map(game => game.close())), patience])
}
