/*
 * Lets somebody at the console upset a client on purpose, with an error, a logout, a lost
 * connection or late messages. The set and the delay are kept per server, so several in one
 * process do not disturb each other.
 */
import { cmsg } from '#schema/messages'
import type { Feature } from '#server/Feature'
import type { GameServer } from '#server/GameServer'
import { logOut } from '#server/lines/logOut'
import { slowness } from '#server/lines/SlowLine'

/** Servers whose report desk is closed. */
export const refusesReports = new WeakSet<GameServer>()

/** Ways to see how the client takes trouble. */
export default {
  commands: {
    error: {
      usage: '<错误码>',
      help: '返回一个错误',
      run(player, [code]) {
        player.tell(cmsg.CRespSellItem, { error_code: Number(code) || 0 })
      },
    },
    kick: {
      usage: '[错误码]',
      help: '让玩家登出，默认 4050（在其他地方登录）',
      run(player, [code = '4050']) {
        // A player who is not connected has no session, and nothing happens.
        if (player.session) logOut(player.session, Number(code))
      },
    },
    reports: {
      help: '停止或恢复接收举报',
      run({ server }) {
        if (!refusesReports.delete(server)) refusesReports.add(server)
      },
    },
    drop: {
      help: '断开连接',
      run(player) {
        player.session?.drop()
      },
    },
  },
  serverCommands: {
    slow: {
      usage: '[秒]',
      help: '每条消息晚几秒到达玩家，默认 0',
      run(server, [seconds = '0']) {
        // Text that is no number counts as 0 and so ends the delay.
        slowness.set(server, 1000 * (Number(seconds) || 0))
        return '完成。'
      },
    },
  },
} satisfies Feature
