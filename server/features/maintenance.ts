import { gameconf } from '#schema/messages'
import { closing } from '#server/connections/closing'
import { battleOf } from '#server/contests/runningBattles'
import type { Feature } from '#server/Feature'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { say } from '#server/say'
import { checkOf } from './match/ReadyCheck'
import { isSearching } from './match/searches'

const quiet = 'Nobody is in a battle: the server can be stopped.'
/** Servers whose console still has to hear that the last battle is over. */
const awaited = new WeakSet<GameServer>()

/** Then a player who may still be there is not expected back soon. */
const longAbsenceSeconds = 120

/** The computer may play on for somebody who has gone; but a battle that waits for him may do so for days. */
function isInBattle(player: Player): boolean {
  const table = battleOf(player)?.table
  const mayBeThere = player.isOnline || player.server.isAwaited(player)
  return !!table && !table.hasWaited(mayBeThere ? longAbsenceSeconds : 0)
}

/** Whoever was looking for a battle before still gets it. */
const plays = (player: Player) => isInBattle(player) || !!checkOf(player) || isSearching(player)
/** How many players the server's end would interrupt. */
export const playing = (server: GameServer) => server.everybody.filter(plays).length

function announce(server: GameServer, msg: string): void {
  const { ChatChannelSystem } = gameconf.ChatChannelType
  const { ChatMsgStopServer } = gameconf.ChatMsgType
  say(server, null, { channel: ChatChannelSystem, msg_type: ChatMsgStopServer, msg, is_marquee: true })
}

/** The way to another version: a server that ends takes its battles along. */
export default {
  tick(server) {
    if (!awaited.has(server) || playing(server)) return
    awaited.delete(server)
    console.log(quiet)
  },
  serverCommands: {
    maintenance: {
      usage: '[text]',
      help: 'tells players of it, begins no new battles, and says when the last one is over',
      run(server, words) {
        announce(server, words.join(' ') || '服务器即将维护：进行中的对局可以打完，新的对局请在维护后开始。')
        closing.add(server)
        const count = playing(server)
        if (!count) return quiet
        awaited.add(server)
        return `Players in battles: ${count}. Stopping the server now would end them.`
      },
    },
    reopen: {
      help: 'calls the maintenance off: battles can begin again',
      run(server) {
        awaited.delete(server)
        if (!closing.delete(server)) return 'No maintenance was announced.'
        announce(server, '维护已取消，可以继续开始对局。')
        return 'Battles can begin again.'
      },
    },
  },
} satisfies Feature
