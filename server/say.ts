import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import type { GameServer } from './GameServer'
import type { Player } from './Player'
import { hears, type Person } from './people/people'

/** A line of chat, to everybody unless others are named. System lines have no sender. Answers with what is sent. */
export function say(
  server: GameServer,
  sender: Person | null,
  line: Init<gamedef.ChatMessage>,
  to: readonly Player[] = server.online,
): gamedef.ChatMessage {
  const { ChatMsgChat } = gameconf.ChatMsgType
  const chat_message = new gamedef.ChatMessage({ msg_type: ChatMsgChat, send_time: server.now, ...line, sender })
  for (const player of to) {
    server.guard(`a line for ${player.id}`, () => {
      if (!sender || hears(player, sender.user_id)) player.show(cmsg.CNotifyChatMessage, { chat_message })
    })
  }
  return chat_message
}
