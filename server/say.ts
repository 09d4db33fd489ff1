import { cmsg, gameconf, type gamedef, type Init } from '#schema/messages'
import type { Player } from './accounts/Player'
import type { GameServer } from './GameServer'
import { hears, type Person } from './people/people'

/** A line of chat, to everybody unless others are named. System lines have no sender. */
export function say(
  server: GameServer,
  sender: Person | null,
  line: Init<gamedef.ChatMessage>,
  to: readonly Player[] = server.online,
): void {
  const { ChatMsgChat } = gameconf.ChatMsgType
  const chat_message = { msg_type: ChatMsgChat, send_time: server.now, ...line, sender }
  for (const player of to) {
    if (!sender || hears(player, sender.user_id)) player.show(cmsg.CNotifyChatMessage, { chat_message })
  }
}
