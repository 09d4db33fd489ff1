import { randomUUID } from 'node:crypto'
import { cmsg, gameconf, type gamedef, type Init } from '#schema/messages'
import type { Player } from '#server/Player'
import { hears, person, personOf } from '#server/people/people'

/** A private line as one of the two remembers it. Who they are is looked up when it is told again. */
interface KeptLine extends Pick<gamedef.ChatMessage, 'msg' | 'content_type' | 'send_time' | 'chat_bubble_item_id'> {
  partner: number
  isOwn: boolean
  /** No page of his has answered since it was told: he was away, or his line is dead and nobody has noticed yet. */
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

function kept({ id }: Player, line: gamedef.ChatMessage): KeptLine {
  const { sender, receiver, msg, content_type, send_time, chat_bubble_item_id } = line
  const isOwn = sender?.user_id === id
  const partner = (isOwn ? receiver : sender)?.user_id ?? 0
  return { partner, isOwn, isNews: true, msg, content_type, send_time, chat_bubble_item_id }
}

/** They were told just now, and are no news any more once the page has answered. */
function awaitReceipt({ session }: Player, lines: readonly KeptLine[]): void {
  // During a login nothing is told before the greeting.
  if (!session?.synced || !lines.length) return
  session.whenThere(randomUUID(), () => {
    for (const line of lines) line.isNews = false
  })
}

/** After it was told: somebody who is away finds it at the next login. */
export function keepLine(hearer: Player, line: gamedef.ChatMessage): void {
  const { state, account, server } = hearer
  const said = kept(hearer, line)
  if (!said.partner || !hears(hearer, said.partner)) return
  state.talks = [...state.talks, said].slice(-maxKeptLines)
  server.store.save(account)
  awaitReceipt(hearer, [said])
}

export function forgetTalk({ state }: Player, partner: number): void {
  state.talks = state.talks.filter(each => each.partner !== partner)
}

function takeMissedLines(player: Player): void {
  const { state } = player
  const missed = state.missedLines?.map(line => kept(player, line)) ?? []
  delete state.missedLines
  state.talks = [...state.talks, ...missed].sort((a, b) => a.send_time - b.send_time)
}

/** A page that was opened anew knows nothing of what was said; what the player has missed is news to him. */
export function tellTalks(player: Player): void {
  if (player.state.missedLines) takeMissedLines(player)
  const { talks } = player.state
  if (!talks.length) return
  const own = personOf(player)
  // Once for all of his lines: looking somebody up takes long.
  const partners = new Map([...new Set(talks.map(each => each.partner))].map(id => [id, person(player, id)]))
  for (const { partner, isOwn, isNews: is_news, ...said } of talks) {
    const other = partners.get(partner)
    if (!other || !hears(player, partner)) continue
    const chat_message: Init<gamedef.ChatMessage> = {
      ...said,
      channel: gameconf.ChatChannelType.ChatChannelPrivate,
      msg_type: gameconf.ChatMsgType.ChatMsgChat,
      sender: isOwn ? own : other,
      receiver: isOwn ? other : own,
    }
    player.show(cmsg.CNotifyChatMessage, { chat_message, is_known: !is_news, is_news })
  }
  awaitReceipt(
    player,
    talks.filter(each => each.isNews),
  )
}
