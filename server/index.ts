import { createServer, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import { Store } from './accounts/Store'
import { clientIpOf } from './connections/clientIp'
import { publicUrlOf } from './connections/forwarded'
import { features } from './features/index'
import { type Conditions, GameServer } from './GameServer'
import { runCommand } from './runCommand'
import { serveWeb, TooLarge } from './web/web'

export interface Options extends Partial<Omit<Conditions, 'isVerbose'>> {
  /** 0 takes any free port. */
  port: number
  /** All interfaces when left out. */
  host?: string
  /** Where accounts outlive the process. */
  dataFile?: string
  /** No line for each message. */
  quiet?: boolean
}

export interface RunningServer {
  port: number
  game: GameServer
  /** Runs a line of the console for a player, by default the one who came last, and returns what it says. */
  console(line: string, user_id?: number): string
  close(): Promise<void>
}

/** Other pages that a player has open may not speak to the server for him. Native hosts name no page. */
function isGame(request: IncomingMessage): boolean {
  const { origin = '' } = request.headers
  if (!/^https?:/.test(origin)) return true
  const own = publicUrlOf(request)
  return URL.canParse(origin) && URL.canParse(own) && new URL(origin).hostname === new URL(own).hostname
}

export async function startServer(options: Options): Promise<RunningServer> {
  const { port, host, dataFile, quiet = false, clock = Date.now, seed = clock(), pace = 1 } = options
  const web = createServer((request, response) => {
    serveWeb(game, request, response).catch(error => {
      if (error instanceof TooLarge) {
        response.writeHead(413).end('too large')
        return
      }
      // Whoever went away before the end of what he sent is no fault.
      if (!request.destroyed) console.error(`${request.method} ${request.url} failed:`, error)
      if (response.headersSent) response.destroy()
      else response.writeHead(500).end('failed')
    })
  })
  // Nobody needs longer to say what he wants.
  web.requestTimeout = 30_000
  web.on('upgrade', (request, socket, head) => {
    // From here on nobody else hears of its errors, and one that nobody hears ends the process.
    socket.on('error', () => socket.destroy())
    const refusal = !isGame(request)
      ? '403 Forbidden'
      : !game.connections.makeRoom(clientIpOf(request)) && '429 Too Many Requests'
    if (refusal) {
      // Whoever never hangs up himself would keep it open.
      socket.end(`HTTP/1.1 ${refusal}\r\n\r\n`, () => socket.destroy())
      return
    }
    game.sockets.handleUpgrade(request, socket, head, client => game.sockets.emit('connection', client, request))
  })
  await new Promise<void>((done, failed) => {
    web.once('error', failed)
    web.listen(port, host, done)
  })
  // Only whoever has the port may touch the accounts. Nobody is answered before this is done.
  const game = new GameServer(new Store(dataFile, features), features, { clock, seed, pace, isVerbose: !quiet })
  return {
    port: (web.address() as AddressInfo).port,
    game,
    console: (line, user_id) => runCommand(game, line, user_id),
    async close() {
      const closed = game.close()
      web.closeAllConnections()
      await Promise.all([closed, new Promise(done => web.close(done))])
    },
  }
}
