import { cmsg, gameconf, type gamedef, type Init } from '#schema/messages'
import type { Player } from '#server/Player'
import { hears, person, personOf } from '#server/people/people'

/** A private line as one of the two remembers it. Who they are is looked up when it is told again. */
interface KeptLine extends Pick<gamedef.ChatMessage, 'msg' | 'content_type' | 'send_time' | 'chat_bubble_item_id'> {
  partner: number
  isOwn: boolean
}

declare module '#server/accounts/Account' {
  interface PlayerState {
    /** What others wrote while he was away. */
    missedLines: gamedef.ChatMessage[]
    /** What he has said and heard in private. */
    talks: KeptLine[]
  }
}

/** Older ones make room. */
const maxMissedLines = 50
const maxKeptLines = 100

function remember({ id, state }: Player, line: gamedef.ChatMessage): void {
  const { sender, receiver, msg, content_type, send_time, chat_bubble_item_id } = line
  const isOwn = sender?.user_id === id
  const partner = (isOwn ? receiver : sender)?.user_id
  if (!partner) return
  const kept = { partner, isOwn, msg, content_type, send_time, chat_bubble_item_id }
  state.talks = [...state.talks, kept].slice(-maxKeptLines)
}

/** A private line to somebody who is away waits for him. */
export function keepLine(hearer: Player, line: gamedef.ChatMessage): void {
  const { state, account, server } = hearer
  if (!hears(hearer, line.sender?.user_id ?? 0)) return
  if (hearer.isOnline) remember(hearer, line)
  else state.missedLines = [...state.missedLines, line].slice(-maxMissedLines)
  server.store.save(account)
}

export function forgetTalk({ state }: Player, partner: number): void {
  state.talks = state.talks.filter(each => each.partner !== partner)
}

/** A page that was opened anew knows nothing of what was said; what the player has missed is news to him. */
export function tellTalks(player: Player): void {
  const { state } = player
  for (const { partner, isOwn, ...said } of state.talks) {
    const other = person(player, partner)
    if (!other || !hears(player, partner)) continue
    const own = personOf(player)
    const line: Init<gamedef.ChatMessage> = {
      ...said,
      channel: gameconf.ChatChannelType.ChatChannelPrivate,
      msg_type: gameconf.ChatMsgType.ChatMsgChat,
      sender: isOwn ? own : other,
      receiver: isOwn ? other : own,
    }
    player.tell(cmsg.CNotifyChatMessage, { chat_message: line, is_known: true })
  }
  const { missedLines } = state
  if (missedLines.length) state.missedLines = []
  for (const chat_message of missedLines) {
    remember(player, chat_message)
    player.tell(cmsg.CNotifyChatMessage, { chat_message })
  }
}
