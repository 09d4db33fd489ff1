/*
 * Console commands that bring about errors, logouts, broken connections and delays on purpose.
 * Most act on one player at once, while closed report desks and delays are remembered per server.
 */
import { cmsg } from '#schema/messages'
import { logOut } from '#server/connections/logOut'
import { slowness } from '#server/connections/SimulatedLatency'
import type { Feature } from '#server/Feature'
import type { GameServer } from '#server/GameServer'

/** Servers whose report desk is closed. */
export const refusesReports = new WeakSet<GameServer>()

/** Ways to see how the client takes trouble. */
export default {
  commands: {
    error: {
      usage: '<code>',
      help: 'answers the client with an error',
      run(player, [code]) {
        // Sends the answer to a sale although none was asked for; a code that is no number becomes
        // 0.
        player.tell(cmsg.CRespSellItem, { error_code: Number(code) || 0 })
      },
    },
    kick: {
      usage: '[code]',
      help: 'logs the player out, as if he had logged in elsewhere (4050)',
      run(player, [code = '4050']) {
        if (player.session) logOut(player.session, Number(code))
      },
    },
    reports: {
      help: 'takes no more reports of players, or takes them again',
      run({ server }) {
        // delete tells whether the server was in the set, so one call switches back and forth.
        if (!refusesReports.delete(server)) refusesReports.add(server)
      },
    },
    drop: {
      help: 'breaks the connection',
      run(player) {
        player.session?.drop()
      },
    },
  },
  serverCommands: {
    slow: {
      usage: '[seconds]',
      help: 'every message reaches the players so much later, by default 0',
      run(server, [seconds = '0']) {
        // Takes seconds and stores milliseconds: 1.5 becomes 1500.
        slowness.set(server, 1000 * (Number(seconds) || 0))
        return 'Done.'
      },
    },
  },
} satisfies Feature
