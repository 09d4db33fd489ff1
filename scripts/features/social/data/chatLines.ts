// Chat lines in words: the one-line form with its links, and the lines that the client writes itself.
import { GameStyles } from '#common/GameStyles'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { playerText } from '#common/texts/playerText'
import { recruitText } from '#common/texts/recruitText'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { isOver } from '#core/invitations'
import { cmsg, gameconf, gamedef } from '#schema/messages'

const { ChatChannelPrivate, ChatChannelSystem } = gameconf.ChatChannelType
const { ChatMsgGuildInvite } = gameconf.ChatMsgType
const linkColor = '#E4B97D'

/**
 * A channel without a word of its own gets an empty name, so that no "undefined" lands in the
 * text.
 */
const channelName = (channel: number) => word(`channel_${channel}`) ?? ''
const link = (click: string, parameter: string) =>
  `<color=${linkColor} click="${click}" param="${parameter}"><u>${words_ch.chat_go}</u></color>`

const isOwn = (user: gamedef.ChatMessage.User | null) => !!user && user.user_id === GameCore.myUserData.userId

const notice = (channel: number) =>
  StringUtils.Format(words_ch.defalutChat, GameStyles.hex_text_red, channelName(channel))

/** `label` is markup. */
const nameLink = (gender: number, userId: number, label: string) =>
  `<color=${GameStyles.colourText('hex_text_gender_', gender)} click="nickHandler" param="${userId}">${label}</color>`

const nickname = (gender: number, user: gamedef.ChatMessage.User) =>
  nameLink(gender, user.user_id, `<u>${playerText(user.nickname)}</u>：`)

/**
 * The three ids travel in one string in this fixed order: mode 3, team 71 and table 0 give
 * "3|71|0". An invitation that is over gets plain words and nothing to click.
 */
const joinLink = (param: gamedef.ChatMessage.Param) =>
  isOver(param) ? words_ch.chat_over : link('joinHander', `${param.mode_id}|${param.team_id}|${param.table_id}`)

/**
 * A param alone is enough to say something, which lets invitations go without msg. Without param
 * both channel and msg are needed: channel 2 with an empty msg counts as saying nothing, and so
 * does a text on channel 0.
 */
const saysNothing = ({ channel, msg, param }: gamedef.ChatMessage) => !(channel && msg) && !param

function speaker({ channel, sender, receiver }: gamedef.ChatMessage): string {
  if (!sender) return ''
  // The system speaks of somebody, not he himself.
  if (channel === ChatChannelSystem) return nameLink(sender.gender, sender.user_id, '')
  // Holds the receiver himself rather than true, since && yields its last operand. The player's
  // own private lines thus name whom he wrote to, behind a prefix; other lines name the sender.
  const toOther = channel === ChatChannelPrivate && isOwn(sender) && receiver
  return toOther ? words_ch.SocialDataMgr3 + nickname(sender.gender, toOther) : nickname(sender.gender, sender)
}

function invitation({ msg_type, param, sender }: gamedef.ChatMessage): string {
  if (!param) return ''
  const own = isOwn(sender)
  // A guild line that carries no guild falls through to the mode below, and yields nothing if that
  // mode is unknown.
  if (msg_type === ChatMsgGuildInvite && param.guild) {
    const words = StringUtils.Format(words_ch.chat_guild, playerText(param.guild.name))
    // Whoever sent the invitation sees the words without the link, here and for matches below.
    return own ? words : words + link('guildJoinHander', String(param.guild.id))
  }
  const mode = ModeDataMgr.getModeByid(param.mode_id)
  if (!mode) return ''
  const words = StringUtils.Format(words_ch.chat_match, mode.Name)
  return own ? words : words + joinLink(param)
}

/** `text` takes the place of the message. System lines bring their own markup; what players wrote shows as written. */
export function chatString(line: gamedef.ChatMessage, text = ''): string {
  // Judged by the line itself, before text is looked at: a replacement text does not rescue a line
  // that says nothing.
  if (saysNothing(line)) return notice(line.channel)
  const tag = `<color=${GameStyles.colourText('hex_channel_', line.channel)}>【${channelName(line.channel)}】</color>`
  // An empty text counts as not given, so the line's own msg is used.
  const said = text || line.msg
  const words = line.channel === ChatChannelSystem ? said : playerText(said)
  return tag + speaker(line) + invitation(line) + words
}

/** The words on the banner of a trumpet. */
export function trumpetString(line: gamedef.ChatMessage): string {
  if (saysNothing(line)) return notice(line.channel)
  const { sender, param, msg } = line
  const name = sender ? nameLink(sender.gender, sender.user_id, `[${playerText(sender.nickname)}]：`) : ''
  // Without param, or with a mode that the tables do not know, the banner ends after the message.
  const mode = param && ModeDataMgr.getModeByid(param.mode_id)
  const room = mode ? StringUtils.Format(words_ch.chat_room, mode.Name) + (isOwn(sender) ? '' : joinLink(param)) : ''
  return name + playerText(msg) + room
}

/** What somebody drew, told to everybody. */
export function recruitLine({ chat_message }: cmsg.CNotifyChatMessage, id: number): cmsg.CNotifyChatMessage {
  // Builds a new message instead of changing the received one. The system channel makes chatString
  // take msg as markup and leave the nickname out of the sender's link, so msg has to name him.
  // The param is left out, so no invitation is added to the line.
  return new cmsg.CNotifyChatMessage({
    chat_message: {
      channel: ChatChannelSystem,
      sender: chat_message?.sender,
      send_time: chat_message?.send_time,
      msg_type: chat_message?.msg_type,
      msg: recruitText(chat_message?.sender?.nickname, id),
    },
  })
}

export type Invitation = cmsg.CNotifyTeamInvite | cmsg.CNotifyTableInvite | cmsg.CNotifyGuildInvite

/** Every invitation is also a private line from who invites. */
export function invitationLine(invitation: Invitation, sender: gamedef.ChatMessage.User): cmsg.CNotifyChatMessage {
  // The player is the receiver and the inviter the sender, so unless the two are the same the line
  // names the inviter and keeps its link. No msg is set: the param given below is what keeps
  // chatString from treating the line as empty.
  const line = new gamedef.ChatMessage({
    channel: ChatChannelPrivate,
    sender,
    send_time: GameCore.serverTimeStamp,
    receiver: { user_id: GameCore.myUserData.userId },
  })
  // The kind is told by class, so the argument must be a real message instance; a plain object
  // with the same fields would end up as a table invitation.
  if (invitation instanceof cmsg.CNotifyGuildInvite) {
    const { invite_data: data } = invitation
    const guild = data && { id: data.guild_id, level: data.guild_level, name: data.guild_name }
    line.param = new gamedef.ChatMessage.Param({ guild })
    line.msg_type = ChatMsgGuildInvite
  } else {
    const { mode_id } = invitation
    // The msg_type is left alone here: invitation() finds these lines by their mode_id. Either the
    // team or the table is filled in, depending on which of the two messages came.
    line.param = new gamedef.ChatMessage.Param(
      invitation instanceof cmsg.CNotifyTeamInvite
        ? { mode_id, team_id: invitation.team_id }
        : { mode_id, table_id: invitation.table_id },
    )
  }
  return new cmsg.CNotifyChatMessage({ chat_message: line })
}
