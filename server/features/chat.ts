/*
 * Turns a chat request into a message on the screens of those who may hear it. A request passes
 * the checks in speak, audience names the hearers, payFor takes the price, and say builds one
 * message and shows it to each of them. audience and payFor report a refusal as an error number,
 * which speak hands back at once. Robots add lines through say directly, from the tick, from the
 * chat commands and as delayed answers, so none of the checks apply to them.
 */
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { amount, take } from '../bag'
import { battleOf } from '../battle'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { GameServer } from '../GameServer'
import type { Player } from '../Player'
import { type Person, person, personOf } from '../people'
import { robots } from '../robots'
import { row, rows } from '../tables'
import { advance } from './quests'
import { roomOf } from './rooms/Room'
import { teamOf } from './teams/Team'

const { ChatChannelType, ChatMsgType, ChatContentType } = gameconf
const { UCT_TODAY_FREE_SPEAKER_USED_TIMES } = gamedef.UserCounterType
const LONGEST = 100
const ROBOTS_TALK_EVERY = 45
const ANSWER_TIME = 2500

const smallTalk = [
  '有人一起打双人吗？',
  '刚抽到一直想要的神灵，今天运气不错！',
  '请问这套牌组怎么配比较好？',
  '天梯又连胜了，感谢队友带飞。',
  '公会收人，每天活跃就行～',
  '新出的皮肤太好看了',
  '北欧这边真的很强，大家可以试试。',
  '今天的签到奖励领了吗？',
  '求一个靠谱的队友，晚上八点开打。',
  '猜拳模式意外地上头……',
]
const answers = ['在的！', '好呀，等我打完这局。', '哈哈，改天一起组队。', '收到～', '我先去做任务啦，回头聊。']

type Line = Init<gamedef.ChatMessage>

export function say(
  server: GameServer,
  sender: Person | null,
  line: Line,
  to: readonly Player[] = server.online,
): void {
  // Defaults stand before the spread, so a line that brings its own msg_type or send_time keeps
  // it; sender stands last and wins over whatever the line holds.
  const chat_message = { msg_type: ChatMsgType.ChatMsgChat, send_time: server.now, ...line, sender }
  for (const player of to) player.show(cmsg.CNotifyChatMessage, { chat_message })
}

/** Everybody in the player's battle or room. */
const tablemates = (player: Player) =>
  roomOf(player)?.everybody ?? battleOf(player)?.contest.contestants.flatMap(each => each.player ?? []) ?? [player]

/** Who hears a line of the channel, or why it cannot be said there. */
function audience(player: Player, { channel, dest_user_id }: cmsg.CReqSendChatMessage): readonly Player[] | number {
  const { server, state } = player
  switch (channel) {
    case ChatChannelType.ChatChannelWorld:
      return server.online
    case ChatChannelType.ChatChannelPrivate: {
      // An unknown partner is refused before anything is paid. One who is known but not online is
      // no error: the line then goes to the writer alone.
      if (!person(player, dest_user_id)) return errors.noPlayer
      const other = server.player(dest_user_id)
      return other && other !== player ? [player, other] : [player]
    }
    case ChatChannelType.ChatChannelGuild:
      return state.guildId ? server.online.filter(each => each.state.guildId === state.guildId) : errors.notInGuild
    case ChatChannelType.ChatChannelTeam:
      // Without a team the line falls back to the battle or room, and without those to the player
      // himself.
      return teamOf(player)?.players ?? tablemates(player)
    case ChatChannelType.ChatChannelTable:
      return tablemates(player)
    default:
      return [player]
  }
}

/** Uses up the item that this kind of line costs. */
export function payFor(player: Player, msg_type: gameconf.ChatMsgType, isFree = false): number {
  const item = row('user', 'ChatMsgTypeConf', 'MsgType', msg_type)?.ItemReq
  if (!item) return 0
  const { counters, vip } = player.state
  const used = counters[UCT_TODAY_FREE_SPEAKER_USED_TIMES] ?? 0
  // The daily allowance counts while active_time is set; otherwise it is 0 and the comparison
  // below can never succeed.
  const free = vip.active_time ? (row('user', 'VipLevelConf', 'Level', vip.level)?.FreeSpeakerTimes ?? 0) : 0
  // With an allowance of 3 and 2 used, the line is free and the counter becomes 3; the next one
  // finds 3 < 3 false and costs an item. A request that does not ask to be free leaves the counter
  // alone.
  if (isFree && used < free) {
    counters[UCT_TODAY_FREE_SPEAKER_USED_TIMES] = used + 1
    player.tell(cmsg.CNotifyUpdateUserCounter, { value: counters })
    return 0
  }
  return amount(player, item) ? take(player, [{ Id: item, Count: 1 }]) : errors.notEnoughItems
}

/**
 * One time per player for all channels together: a line in one channel also delays the next in
 * another, by the Interval of the channel now written to. Entries go when the player object does.
 */
const lastSpoken = new WeakMap<Player, number>()

function speak(player: Player, request: cmsg.CReqSendChatMessage): number {
  const { server } = player
  const { channel, msg, content_type, client_param, dest_user_id } = request
  // A channel without a row still works: 100 characters at most, no level needed and no pause
  // between lines.
  const conf = rows('user', 'ChatChannelConf').find(each => each.ChatChannel === channel)
  const text = msg.trim()
  // Spreading counts code points, so an emoji made of a surrogate pair counts as one character and
  // not two. Text that is blank after trimming is refused with the same error.
  if (!text || [...text].length > (conf?.MaxMessageLen ?? LONGEST)) return errors.chatTooLong
  if ((conf?.Level ?? 0) > player.state.user.level) return errors.levelTooLow
  if (server.now - (lastSpoken.get(player) ?? 0) < (conf?.Interval ?? 0)) return errors.chatTooOften
  const heard = audience(player, request)
  if (typeof heard === 'number') return heard
  // Payment comes after every check that can refuse the line, so a refused line costs nothing.
  // Keep new checks above it.
  const error = payFor(player, request.msg_type, request.is_free)
  if (error) return error

  // Set once the line is paid for; a refused attempt does not start the pause anew.
  lastSpoken.set(player, server.now)
  const receiver = dest_user_id ? person(player, dest_user_id) : null
  const msg_type = request.msg_type || ChatMsgType.ChatMsgChat
  const chat_bubble_item_id = player.state.user.chat_bubble_item_id
  say(
    server,
    personOf(player),
    { channel, msg: text, msg_type, content_type, client_param, receiver, chat_bubble_item_id },
    heard,
  )
  advance(player, gameconf.QuestConditionType.QCTChatMessage)
  // Somebody known who is not online gets an answer written in his name. Its text is picked now,
  // but say runs later, so send_time is that of the answer.
  if (receiver && !server.player(receiver.user_id)) {
    const answer = { channel, msg: server.chance.anyOf(answers), receiver: personOf(player) }
    server.later(ANSWER_TIME, () => say(server, receiver, answer, [player]))
  }
  return 0
}

export const chat: Feature = {
  requests: { CReqSendChatMessage: speak },
  tick(server) {
    if (server.now % ROBOTS_TALK_EVERY || !server.online.length) return
    // person needs a player to look somebody up for; the first one online serves for that, though
    // the line goes to everybody. The check above makes sure that he exists.
    const speaker = person(server.online[0]!, server.chance.anyOf(robots()).user_id)!
    say(server, speaker, { channel: ChatChannelType.ChatChannelWorld, msg: server.chance.anyOf(smallTalk) })
  },
  commands: {
    say: {
      usage: '<内容>',
      help: '让一位机器人在世界频道说话',
      run(player, words) {
        const speaker = person(player, robots()[0]!.user_id)!
        say(player.server, speaker, { channel: ChatChannelType.ChatChannelWorld, msg: words.join(' ') })
      },
    },
    whisper: {
      usage: '<内容>',
      help: '让一位好友发来私聊',
      run(player, words) {
        const speaker = person(player, robots()[1]!.user_id)!
        const line = { channel: ChatChannelType.ChatChannelPrivate, msg: words.join(' '), receiver: personOf(player) }
        say(player.server, speaker, line, [player])
      },
    },
    marquee: {
      usage: '[内容]',
      help: '跑马灯；不带内容时播报一次招募结果',
      run(player, words) {
        const { server } = player
        const channel = ChatChannelType.ChatChannelSystem
        const speaker = person(player, robots()[2]!.user_id)!
        // Given words become a system line without a sender; without them a robot's recruit line
        // carries ids in param instead of text.
        if (words.length) {
          say(server, null, { channel, msg: words.join(' '), is_marquee: true, msg_type: ChatMsgType.ChatMsgSystem })
          return
        }
        const heroes = rows('heroes', 'HeroCardConf').slice(0, 1)
        const build_cards = rows('cards', 'BuildCardConf').slice(0, 1)
        const param = {
          heroes: heroes.map(({ Id }) => ({ id: Id })),
          build_cards: build_cards.map(({ Id }) => ({ id: Id })),
        }
        say(server, speaker, { channel, msg_type: ChatMsgType.ChatMsgRecruitHero, param, is_marquee: true })
      },
    },
    hostile: {
      help: '收到带有恶意标记的聊天内容',
      run(player) {
        // The spread makes a copy, so the robot keeps its real nickname everywhere else.
        const speaker = { ...person(player, robots()[4]!.user_id)!, nickname: '<b>恶</b>{0}' }
        const msg = '<color=#ff0000><on click="nickHandler" param="1">点我</on><img src="x"/>{0}</color>'
        const content_type = ChatContentType.ChatContentTypeText
        say(player.server, speaker, { channel: ChatChannelType.ChatChannelWorld, msg, content_type }, [player])
      },
    },
  },
}
