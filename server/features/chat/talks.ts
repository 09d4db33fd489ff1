import { cmsg, gameconf, type gamedef, type Init } from '#schema/messages'
import type { Player } from '#server/Player'
import { hears, person, personOf } from '#server/people/people'

/** A private line as one of the two remembers it. Who they are is looked up when it is told again. */
interface KeptLine extends Pick<gamedef.ChatMessage, 'msg' | 'content_type' | 'send_time' | 'chat_bubble_item_id'> {
  partner: number
  isOwn: boolean
  /** It was written while he was away: once it is news to him. */
  isNews: boolean
}

declare module '#server/accounts/Account' {
  interface PlayerState {
    /** What he has said and heard in private, and what waits for him. */
    talks: KeptLine[]
    /** Older servers kept apart what waits for him. */
    missedLines?: gamedef.ChatMessage[]
  }
}

/** Older ones make room. */
const maxKeptLines = 100

function kept({ id }: Player, line: gamedef.ChatMessage, isNews: boolean): KeptLine {
  const { sender, receiver, msg, content_type, send_time, chat_bubble_item_id } = line
  const isOwn = sender?.user_id === id
  const partner = (isOwn ? receiver : sender)?.user_id ?? 0
  return { partner, isOwn, isNews, msg, content_type, send_time, chat_bubble_item_id }
}

function talksOf(player: Player): KeptLine[] {
  const { talks, missedLines = [] } = player.state
  delete player.state.missedLines
  return [...talks, ...missedLines.map(line => kept(player, line, true))]
}

/** A private line to somebody who is away waits for him. */
export function keepLine(hearer: Player, line: gamedef.ChatMessage): void {
  const { state, account, server } = hearer
  const said = kept(hearer, line, !hearer.isOnline)
  if (!said.partner || !hears(hearer, said.partner)) return
  state.talks = [...talksOf(hearer), said].slice(-maxKeptLines)
  server.store.save(account)
}

export function forgetTalk(player: Player, partner: number): void {
  player.state.talks = talksOf(player).filter(each => each.partner !== partner)
}

/** A page that was opened anew knows nothing of what was said; what the player has missed is news to him. */
export function tellTalks(player: Player): void {
  const talks = talksOf(player)
  if (!talks.length) return
  const own = personOf(player)
  // Once for all of his lines: looking somebody up takes long.
  const partners = new Map([...new Set(talks.map(each => each.partner))].map(id => [id, person(player, id)]))
  player.state.talks = talks.map(each => ({ ...each, isNews: false }))
  for (const { partner, isOwn, isNews, ...said } of talks) {
    const other = partners.get(partner)
    if (!other || !hears(player, partner)) continue
    const chat_message: Init<gamedef.ChatMessage> = {
      ...said,
      channel: gameconf.ChatChannelType.ChatChannelPrivate,
      msg_type: gameconf.ChatMsgType.ChatMsgChat,
      sender: isOwn ? own : other,
      receiver: isOwn ? other : own,
    }
    player.tell(cmsg.CNotifyChatMessage, { chat_message, is_known: !isNews })
  }
}
