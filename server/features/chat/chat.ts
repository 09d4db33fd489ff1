/*
 * Answers a player's chat request: it is checked against the tables, limited in pace, paid for,
 * shown to its hearers and, if private, remembered. speak holds the order, and a number from
 * audience or payForLine ends it early as an error. After the line is out, quests advance and
 * reply may let somebody played by the server answer. The feature also gives new players an empty
 * list of talks and has tellTalks greet them.
 */
import { type cmsg, gameconf } from '#schema/messages'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { teamOf } from '#server/features/match/teams/Team'
import { advance } from '#server/features/quests'
import { roomOf } from '#server/features/rooms/Room'
import { payForLine } from '#server/inventory/payForLine'
import type { Player } from '#server/Player'
import { person, personOf } from '#server/people/people'
import { oneLine } from '#server/sanitized'
import { say } from '#server/say'
import { row, rows } from '#server/tables'
import { commands } from './commands'
import { reply } from './replies'
import { keepLine, tellTalks } from './talks'

const { ChatChannelType, ChatMsgType, ChatContentType } = gameconf
const maxMessageLength = 100

/** Everybody in the player's battle or room. */
const tablemates = (player: Player) =>
  roomOf(player)?.everybody ?? battleOf(player)?.contest.contestants.flatMap(each => each.player ?? []) ?? [player]

/** Players may not write the lines that only the server sends, nor use stickers that are locked. */
function isAllowed({ state }: Player, { msg_type, channel, content_type, msg }: cmsg.CReqSendChatMessage): boolean {
  // A request that leaves msg_type at 0 is judged as a plain chat line, the same type it is sent
  // with later.
  const conf = row('user', 'ChatMsgTypeConf', 'MsgType', msg_type || ChatMsgType.ChatMsgChat)
  const content = conf?.ContentLimit?.find(each => each.ContentType === content_type)
  // Ends in the content row itself, so a type without a row, a channel not listed or a kind of
  // content not listed all come out falsy and are refused.
  const isAllowedThere = conf?.ChannelsSendLimit?.includes(channel) && content
  if (!isAllowedThere || !(content.Channel?.includes(channel) ?? true)) return false
  if (content_type !== ChatContentType.ChatContentTypeSticker) return true
  // For a sticker, msg carries its id as text.
  const sticker = row('user', 'ChatStickerConf', 'Id', Number(msg))
  const vip = state.vip.active_time ? state.vip.level : 0
  // Either the VIP level or the item will do. With a VipLevelReq of 5, a level 6 whose active_time
  // is not set counts as 0, so that player needs the sticker's item.
  return !!sticker && (vip >= (sticker.VipLevelReq ?? 0) || (sticker.ItemId ?? 0) in state.items)
}

/** Who hears a line of the channel, or why it cannot be said there. */
function audience(player: Player, { channel, dest_user_id }: cmsg.CReqSendChatMessage): readonly Player[] | number {
  const { server, state } = player
  switch (channel) {
    case ChatChannelType.ChatChannelWorld:
      return server.online
    case ChatChannelType.ChatChannelPrivate: {
      if (!person(player, dest_user_id)) return errors.noPlayer
      const other = server.player(dest_user_id)
      return other && other !== player ? [player, other] : [player]
    }
    case ChatChannelType.ChatChannelGuild:
      return state.guildId ? server.online.filter(each => each.state.guildId === state.guildId) : errors.notInGuild
    case ChatChannelType.ChatChannelTeam:
      return teamOf(player)?.players ?? tablemates(player)
    case ChatChannelType.ChatChannelTable:
      return tablemates(player)
    default:
      return [player]
  }
}

/** When each player last spoke on each channel, whatever is done to the server's clock. */
const lastSpoken = new WeakMap<Player, Map<number, number>>()

function speak(player: Player, request: cmsg.CReqSendChatMessage): number {
  const { server } = player
  const { channel, msg, content_type, client_param, dest_user_id } = request
  const conf = rows('user', 'ChatChannelConf').find(each => each.ChatChannel === channel)
  if (!isAllowed(player, request)) return errors.badRequest
  const text = oneLine(msg)
  // Measured after oneLine, so the limit applies to the text that is really sent.
  if (!text || [...text].length > (conf?.MaxMessageLen ?? maxMessageLength)) return errors.chatTooLong
  if ((conf?.Level ?? 0) > player.state.user.level) return errors.levelTooLow
  const spoken = lastSpoken.get(player) ?? new Map<number, number>()
  const now = performance.now()
  // Whole seconds, rounded: with an Interval of 5, a line after 4.6 seconds passes and one after
  // 4.4 does not. A first line on a channel has an infinite pause and passes.
  const pause = Math.round((now - (spoken.get(channel) ?? -Infinity)) / 1000)
  if (pause < (conf?.Interval ?? 0)) return errors.chatTooOften
  const heard = audience(player, request)
  if (typeof heard === 'number') return heard
  const error = payForLine(player, request.msg_type, request.is_free)
  if (error) return error

  // A new map is attached to the player here and not before, so refused lines leave no trace in
  // the pace.
  lastSpoken.set(player, spoken.set(channel, now))
  const receiver = dest_user_id ? person(player, dest_user_id) : null
  const msg_type = request.msg_type || ChatMsgType.ChatMsgChat
  const chat_bubble_item_id = player.state.user.chat_bubble_item_id
  const line = say(
    server,
    personOf(player),
    { channel, msg: text, msg_type, content_type, client_param, receiver, chat_bubble_item_id },
    heard,
  )
  // heard holds the writer and, if online, the partner; each gets his own record of the same line.
  if (channel === ChatChannelType.ChatChannelPrivate) for (const each of heard) keepLine(each, line)
  advance(player, gameconf.QuestConditionType.QCTChatMessage, 1, channel)
  reply(player, request, heard)
  return 0
}

export default {
  // A function, so that every player gets a list of his own and not a shared one.
  state: () => ({ talks: [] }),
  greet: tellTalks,
  requests: { CReqSendChatMessage: speak },
  commands,
} satisfies Feature
