import { gameconf } from '#schema/messages'
import type { Player } from '#server/accounts/Player'
import { battleOf } from '#server/battle/index'
import type { Feature } from '#server/Feature'
import type { GameServer } from '#server/GameServer'
import { closing } from '#server/lines/closing'
import { say } from '#server/say'
import { checkOf } from './match/ReadyCheck'
import { isSearching } from './match/searches'

const quiet = '没有人在对局中，可以停止服务器。'
/** Servers whose console still has to hear that the last battle is over. */
const awaited = new WeakSet<GameServer>()

/** The computer may play on for somebody who has gone; but a battle that waits for him may do so for days. */
function isInBattle(player: Player): boolean {
  const table = battleOf(player)?.table
  return !!table && (!table.isWaiting || player.server.isAwaited(player))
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
      usage: '[内容]',
      help: '停服播报，不再开始新的对局；最后一场对局结束时会告知',
      run(server, words) {
        announce(server, words.join(' ') || '服务器即将维护：进行中的对局可以打完，新的对局请在维护后开始。')
        closing.add(server)
        const count = playing(server)
        if (!count) return quiet
        awaited.add(server)
        return `还有 ${count} 人在对局中，现在停止会中断他们的对局。`
      },
    },
    reopen: {
      help: '取消维护，可以重新开始对局',
      run(server) {
        awaited.delete(server)
        if (!closing.delete(server)) return '服务器没有在等待维护。'
        announce(server, '维护已取消，可以继续开始对局。')
        return '可以重新开始对局。'
      },
    },
  },
} satisfies Feature
