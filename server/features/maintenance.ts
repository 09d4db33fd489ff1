import { gameconf } from '#schema/messages'
import { battleOf } from '#server/battle/index'
import type { Feature } from '#server/Feature'
import { say } from '#server/say'

/** The way to another version: a server that ends takes its battles along. */
export default {
  serverCommands: {
    maintenance: {
      usage: '[内容]',
      help: '停服播报，对局中也会显示；并告知还有多少人在对局',
      run(server, words) {
        const msg = words.join(' ') || '服务器将在十分钟后维护，请及时结束对局。'
        const { ChatChannelSystem } = gameconf.ChatChannelType
        const { ChatMsgStopServer } = gameconf.ChatMsgType
        say(server, null, { channel: ChatChannelSystem, msg_type: ChatMsgStopServer, msg, is_marquee: true })
        const count = server.present.filter(battleOf).length
        return count ? `还有 ${count} 人在对局中，现在停止会中断他们的对局。` : '没有人在对局中，可以停止服务器。'
      },
    },
  },
} satisfies Feature
