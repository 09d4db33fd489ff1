import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { battleOf } from '#server/contests/runningBattles'
import { guildMates } from '#server/features/guild/life'
import { teamOf } from '#server/features/match/teams/Team'
import { roomOf } from '#server/features/rooms/Room'
import type { Player } from '#server/Player'
import { type Person, personOf } from '#server/people/people'
import { robot, robots } from '#server/people/robots'
import { perServer } from '#server/perServer'
import { Random } from '#server/Random'
import { say } from '#server/say'
import { rows } from '#server/tables'
import { answerTo } from './smallTalk'
import { keepLine } from './talks'

const { ChatChannelWorld, ChatChannelPrivate, ChatChannelTable, ChatChannelTeam, ChatChannelGuild } =
  gameconf.ChatChannelType
const { ChatContentTypeSticker } = gameconf.ChatContentType
const { USER_GAME_STATUS_OFFLINE, USER_GAME_STATUS_FREE } = gamedef.UserGameStatus
/** How many of a hundred lines somebody answers while nobody but the speaker is there. */
const answered: Record<number, number> = {
  [ChatChannelPrivate]: 100,
  [ChatChannelTeam]: 70,
  [ChatChannelGuild]: 70,
  [ChatChannelTable]: 50,
  [ChatChannelWorld]: 40,
}

/** Until a mail is read and answered, or until it is looked for again. */
const mailDelayMs = 10_000

/** Dice of their own: what is said must not change how battles fall. */
const diceOf = perServer(({ now }) => new Random(now))

interface Mate {
  user: Person
  player?: Player | null
}
const played = (mates: Iterable<Mate> = []) => [...mates].filter(each => !each.player).map(each => each.user)

/** Whom the server plays and who heard the player. */
function company(player: Player, channel: number, partner: number): Person[] {
  const { now } = player.server
  const atTable = () => played(roomOf(player)?.seats.values() ?? battleOf(player)?.contest.contestants)
  switch (channel) {
    case ChatChannelPrivate: {
      const other = robot(partner, now)
      return other && other.user_status !== USER_GAME_STATUS_OFFLINE ? [other] : []
    }
    case ChatChannelWorld:
      return robots().filter(each => robot(each.user_id, now)?.user_status === USER_GAME_STATUS_FREE)
    case ChatChannelGuild:
      return guildMates(player)
    case ChatChannelTeam: {
      const team = teamOf(player)
      return team ? played(team.members) : atTable()
    }
    default:
      return atTable()
  }
}

/** Somebody may answer, to the same people, after the time that it takes to write: the less often, the more hear it. */
export function reply(player: Player, line: cmsg.CReqSendChatMessage, heard: readonly Player[]): void {
  const { server } = player
  const { channel, msg, content_type, dest_user_id } = line
  const dice = diceOf(server)
  const others = company(player, channel, dest_user_id)
  if (!others.length || !dice.happens((answered[channel] ?? 0) / heard.length)) return
  const sender = dice.anyOf(others)
  const isSticker = content_type === ChatContentTypeSticker
  const answer = isSticker ? String(dice.anyOf(rows('user', 'ChatStickerConf')).Id) : answerTo(msg, dice)
  const receiver = channel === ChatChannelPrivate ? personOf(player) : null
  server.later(dice.between(1000, 2000), () => {
    const said = say(server, sender, { channel, msg: answer, content_type, receiver }, heard)
    if (receiver) keepLine(player, said)
  })
}

/** Somebody whom the server plays writes back, once he is there. */
export function writeBack(player: Player, partner: number, mail: string, send: (answer: string) => void): void {
  const { server } = player
  server.later(mailDelayMs, () => {
    const isAway = robot(partner, server.now)?.user_status === USER_GAME_STATUS_OFFLINE
    if (isAway) writeBack(player, partner, mail, send)
    else send(answerTo(mail, diceOf(server)))
  })
}
