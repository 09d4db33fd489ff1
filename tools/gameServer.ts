// What the commands that run a game server share: where its accounts are, its console, and its end.
import { createInterface } from 'node:readline'
import { setTimeout as pause } from 'node:timers/promises'
import { isatty } from 'node:tty'
import { playing } from '#server/features/maintenance'
import { type RunningServer, startServer } from '#server/index'
import { isShared, isVerbose } from './options.mjs'

/** Other machines may join only if they are asked to. */
export const host = isShared ? '0.0.0.0' : '127.0.0.1'

const usualPort = 8010
const maxLastBattlesMs = 30 * 60_000
/** Between npm and a service manager one signal can come twice. */
const sameSignalMs = 3000
/** With `nohup` nothing of the process belongs to a terminal, and it shall outlive the one where it was started. */
const hasTerminal = [0, 1, 2].some(isatty)

/** Two servers cannot have one port, so they never write into one file. */
const fileOf = (port: number) => `server/data/accounts${port === usualPort ? '' : `-${port}`}.mdb`

export function openServer(port: number): Promise<RunningServer> {
  return startServer({
    port,
    host,
    dataFile: fileOf(port),
    quiet: !isVerbose,
  })
}

/** Whoever has moved the accounts, or chosen another port, sees whether they have come along. */
export const greeting = ({ port, game }: RunningServer): string =>
  `The game server runs on port ${port}. Accounts in ${fileOf(port)}: ${[...game.store.accounts].length}. Type help for its commands.`

/**
 * Takes lines of the console, and ends the server with the process: at once when somebody in the terminal wants that, or
 * after the last battles when a service manager does. Answers with what to do when its parent process is gone.
 */
export function attend(server: RunningServer, closeOthers = async () => {}): () => Promise<void> {
  const input = createInterface({ input: process.stdin })
  input.on('line', line => {
    if (line.trim()) console.log(server.console(line))
  })
  // With `nohup` there is an input that cannot be read.
  input.on('error', () => {})
  let isClosing = false
  async function end(): Promise<void> {
    if (isClosing) return
    isClosing = true
    input.close()
    await Promise.allSettled([closeOthers(), server.close()])
    process.exit()
  }
  let isAsked = false
  async function endAfterBattles(): Promise<void> {
    if (isAsked) return
    isAsked = true
    console.log(server.console('maintenance'))
    for (const limit = performance.now() + maxLastBattlesMs; playing(server.game) && performance.now() < limit; )
      await pause(500)
    await end()
  }
  let outlivesTerminal = false
  let heardAt = -sameSignalMs
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
    process.on(signal, () => {
      if (signal === 'SIGHUP' && !hasTerminal) {
        outlivesTerminal = true
        return
      }
      if (performance.now() - heardAt < sameSignalMs) return
      heardAt = performance.now()
      if (isClosing) process.exit(1)
      if (signal === 'SIGTERM' && !isAsked) endAfterBattles()
      else end()
    })
  }
  return async () => {
    if (!outlivesTerminal) await endAfterBattles()
  }
}
