// What the commands that run a game server share: where its accounts are, its console, and its end.
import { createInterface } from 'node:readline'
import { fileURLToPath } from 'node:url'
import { type RunningServer, startServer } from '#server/index'

/** Other machines may join with this flag; else only this one. */
export const isShared = process.argv.includes('--lan')
export const host = isShared ? '0.0.0.0' : '127.0.0.1'

const usualPort = 8010

/** Two servers cannot have one port, so they never write into one file. */
export function openServer(port: number): Promise<RunningServer> {
  const accounts = port === usualPort ? 'accounts' : `accounts-${port}`
  return startServer({
    port,
    host,
    dataFile: fileURLToPath(new URL(`../server/data/${accounts}.mdb`, import.meta.url)),
    quiet: !process.argv.includes('--verbose'),
  })
}

/** Takes lines of the console, and ends the server with the process. Answers with how to end both. */
export function attend(server: RunningServer, closeOthers = async () => {}): () => Promise<void> {
  const input = createInterface({ input: process.stdin })
  input.on('line', line => {
    if (line.trim()) console.log(server.console(line))
  })
  let isEnding = false
  async function end(): Promise<void> {
    if (isEnding) process.exit(1)
    isEnding = true
    input.close()
    await Promise.allSettled([closeOthers(), server.close()])
    process.exit()
  }
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, end)
  return end
}
