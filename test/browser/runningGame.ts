import type { Browser } from 'playwright-core'
import { createServer } from 'vite'
import { type RunningServer, startServer } from '../../server/index'
import { startChromium } from '../../tools/chromium'

export interface RunningGame {
  address: string
  server: RunningServer
  browser: Browser
  close(): Promise<void>
}

/** Page, game server and browser on free ports, beside whatever else runs. */
export async function runGame(): Promise<RunningGame> {
  const server = await startServer({ port: 0, quiet: true })
  process.env.VITE_SERVER_PORT = String(server.port)
  const vite = await createServer({
    logLevel: 'error',
    server: { port: 0, host: '127.0.0.1', hmr: false, watch: null },
  })
  await vite.listen()
  const browser = await startChromium()
  return {
    address: vite.resolvedUrls!.local[0]!,
    server,
    browser,
    async close() {
      await browser.close()
      await vite.close()
      await server.close()
    },
  }
}
