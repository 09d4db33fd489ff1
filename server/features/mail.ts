/*
 * Holds each player's mailbox and lets players write to a friend or to their guild. A written mail
 * is checked, then paid for, then put into the box of each receiver through sendMail, which also
 * delivers the welcome and the mails of the test commands. The client is told at greeting that the
 * box is loaded and asks for the list itself; later requests mark, empty or delete single mails by
 * their id. Expired mails stay stored until the daily reset, so reading the list and taking items
 * test the time themselves.
 */
import { daySeconds, hourSeconds } from '#common/time/seconds'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { monday } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { diamondId, firstItemOfType, goldId, take } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { sendMail } from '#server/inventory/sendMail'
import type { Player } from '#server/Player'
import { hears, type Person } from '#server/people/people'
import { robot, robots } from '#server/people/robots'
import { oneLine, sanitized } from '#server/sanitized'
import { rows } from '#server/tables'
import { writeBack } from './chat/replies'
import { governed, conf as guildConf } from './guild/guilds'

declare module '#server/accounts/Account' {
  interface PlayerState {
    mails: Record<number, gamedef.Mail>
    isWelcomed: boolean
    /** Free mails to the guild in the week that began at this midnight. */
    guildMails: { week: number; sent: number }
  }
}

const { MailType, ItemChangeReason } = gamedef
const { LOAD_OK } = cmsg.CNotifyMailNew.NtfType
const { FRIEND, GUILD } = cmsg.CReqMailSend.SendType
const { GuildRoleRightsSendMail } = gameconf.GuildRoleRightsType

const conf = () => rows('global_conf', 'GlobalConf')[0]

/**
 * An expire_time of 0 or none means that the mail stays. One that expires at second 100 is already
 * over at 100.
 */
const isOver = ({ expire_time }: gamedef.Mail, now: number) => !!expire_time && expire_time <= now

/**
 * Packs without an id are dropped, so a table that lacks the hero ticket still gives a welcome
 * mail with the diamonds.
 */
const items = (...packs: [id: number | undefined, count: number][]) =>
  packs.flatMap(([Id, Count]) => (Id ? [{ Id, Count }] : []))

function welcome(player: Player): void {
  const ticket = firstItemOfType(gameconf.ItemType.ITHeroTicket)?.Id
  sendMail(player, {
    subject: '欢迎来到四域',
    content:
      '诸神的纷争再起，奥林匹斯、阿斯加德、昆仑与尼罗河畔的神灵都在等待您的召唤。\n\n请收下这份见面礼，愿您旗开得胜！',
    items: items([diamondId, 500], [ticket, 1]),
  })
}

/** Mails of the last days. */
function fillTestAccount(player: Player): void {
  const { now } = player.server
  sendMail(player, {
    subject: '赛季开启公告',
    content: '新的天梯赛季已经开启，赛季奖励将在结算后通过邮件发放。',
    send_time: now - 5 * hourSeconds,
    items: items([goldId, 5000]),
  })
  // Already read and emptied, so a request for its items is answered with noAttachment.
  sendMail(player, {
    subject: '维护补偿',
    content: '感谢您在服务器维护期间的耐心等待，补偿已随信附上。',
    send_time: now - daySeconds,
    is_read: true,
    is_get_item: true,
    items: items([goldId, 1000]),
  })
  sendMail(player, {
    ...mailBy(MailType.MAIL_TYPE_USER, robots()[3]!, '昨天那局太精彩了，改天再来两把！'),
    send_time: now - 7200,
  })
}

/**
 * Gives only the fields of a written mail; callers spread it first and put their own subject or
 * send_time after it, where the later value wins.
 */
const mailBy = (mail_type: gamedef.MailType, sender: Person, content: string): Init<gamedef.Mail> => ({
  mail_type,
  subject: conf()?.FriendMailTitle,
  content,
  sender: senderOf(sender),
})

/** One of each kind. */
function samples(player: Player): undefined {
  const people = robots()
  sendMail(player, {
    subject: '活动奖励',
    content: '感谢参与本周活动。',
    items: items([diamondId, 50], [goldId, 3000]),
  })
  sendMail(player, { subject: '更新公告', content: '本次更新调整了部分神灵与卡牌。' })
  sendMail(player, {
    subject: '限时补给',
    content: '请尽快领取，过期作废。',
    items: items([goldId, 888]),
    expire_time: player.server.now + 90,
  })
  sendMail(player, mailBy(MailType.MAIL_TYPE_USER, people[0]!, '今晚一起打双人吗？'))
  sendMail(player, mailBy(MailType.MAIL_TYPE_USER, people.at(-1)!, '刚才那局打得真好，交个朋友吧。'))
  sendMail(player, {
    ...mailBy(MailType.MAIL_TYPE_GUILD, people[1]!, '各位，本周公会任务记得完成。'),
    subject: '公会通知',
  })
}

/**
 * Name and avatar are written into the mail itself, so it shows the sender as he was when he
 * wrote. Without avatar data both picture fields stay undefined.
 */
const senderOf = (one: { user_id: number; nickname: string; avatar_data: gamedef.AvatarData | null }) =>
  new gamedef.MailSender({
    user_id: one.user_id,
    nickname: one.nickname,
    head: one.avatar_data?.head_item_id,
    border: one.avatar_data?.head_border_item_id,
  })

/** Pays for a mail, or tells why it cannot be sent. Officers write to their guild, at first for nothing. */
function pay(player: Player, send_type: cmsg.CReqMailSend.SendType): number {
  const { state, server } = player
  if (send_type !== GUILD) return take(player, conf() ? [conf()!.SendMailConsumeItem] : [])
  const guild = governed(player, GuildRoleRightsSendMail)
  if (typeof guild === 'number') return guild
  const { SendMailFreeTimes = 0, SendMailConsumeItem } = guildConf()!
  const week = monday(server.now)
  // A count from another week is read as 0, so nothing has to reset it on Monday.
  const sent = state.guildMails.week === week ? state.guildMails.sent : 0
  // The price is taken only once the free mails are used up: with 3 free ones, a count of 2 passes
  // for nothing and a count of 3 has to pay. Whatever code take returns, the player is told
  // noFreeMail.
  if (sent >= SendMailFreeTimes && take(player, [SendMailConsumeItem])) return errors.noFreeMail
  // Paid mails are counted too, which keeps the count above the free limit until the week changes.
  state.guildMails = { week, sent: sent + 1 }
  return 0
}

const isFriend = ({ state }: Player, user_id: number) =>
  state.friends[user_id] === gamedef.FriendGroupType.FRIEND_GROUP_TYPE_MY_FRIEND

/** A friend whom the server plays writes back, if he still is one by then. */
function awaitAnswer(player: Player, friendId: number, text: string): void {
  // Nothing comes back for a friend who is not a robot, and no answer is arranged.
  const friend = robot(friendId, player.server.now)
  if (!friend) return
  writeBack(player, friendId, text, answer => {
    if (isFriend(player, friendId)) sendMail(player, mailBy(MailType.MAIL_TYPE_USER, friend, answer))
  })
}

/**
 * The sender is among them, as he shares the guild id.
 */
const fellowsOf = ({ state, server }: Player) =>
  [...server.store.accounts].filter(each => each.state.guildId === state.guildId).map(each => each.user_id)

/** To a friend, or to the whole guild. */
function write(player: Player, { receiver_id, subject, content, send_type }: cmsg.CReqMailSend): number {
  const text = sanitized(content).trim()
  // The text is measured after cleaning and trimming, the subject as it was sent. A text that is
  // empty by then gets the same error as one that is too long.
  if (!text || text.length > (conf()?.MailContentMaxLength ?? 300) || subject.length > 20) return errors.chatTooLong
  const isToFriend = send_type === FRIEND
  if (isToFriend && !isFriend(player, receiver_id)) return errors.notFriend
  // Paying comes after the checks, because it already takes the items or counts the mail, and no
  // later step refuses the request.
  const error = pay(player, send_type)
  if (error) return error
  if (isToFriend) awaitAnswer(player, receiver_id, text)
  for (const id of isToFriend ? [receiver_id] : fellowsOf(player)) {
    const receiver = player.server.player(id)
    // Receivers who are missing or do not hear the sender are skipped silently: the request still
    // returns 0 and the payment stands.
    if (!receiver || !hears(receiver, player.id)) continue
    sendMail(receiver, {
      mail_type: isToFriend ? MailType.MAIL_TYPE_USER : MailType.MAIL_TYPE_GUILD,
      subject: oneLine(subject) || conf()?.FriendMailTitle,
      content: text,
      sender: senderOf(player.state.user),
    })
  }
  return 0
}

export default {
  state: () => ({ mails: {}, isWelcomed: false, guildMails: { week: 0, sent: 0 } }),
  prepare(player) {
    // The stored flag limits the welcome to one for each account, however often this runs.
    if (!player.state.isWelcomed) welcome(player)
    player.state.isWelcomed = true
  },
  fillTestAccount,
  greet(player) {
    player.tell(cmsg.CNotifyMailNew, { ntf_type: LOAD_OK })
  },
  dailyReset({ state, server }) {
    // Object.values has made its own list, so deleting from the record does not disturb the loop.
    for (const each of Object.values(state.mails)) if (isOver(each, server.now)) delete state.mails[each.mail_id]
  },
  noticesFirst: ['CReqMailMarkAsRead', 'CReqMailGetAttachment'],
  limits: {
    CReqMailSend: { atOnce: 5, seconds: 5 },
    // A full box is emptied mail by mail, and each of them only once.
    CReqMailGetAttachment: { atOnce: Number.POSITIVE_INFINITY },
    CReqMailDelete: { atOnce: Number.POSITIVE_INFINITY },
  },
  requests: {
    // The client names the highest id it has: with mails 3, 7 and 9 and a value of 7, only 9 is
    // sent, and 0 brings all that have not expired.
    CReqMailGetList: ({ state, server }, { client_max_mail_id }) => ({
      mails: Object.values(state.mails).filter(each => each.mail_id > client_max_mail_id && !isOver(each, server.now)),
    }),
    CReqMailSend: write,
    CReqMailMarkAsRead(player, { mail_id }) {
      const known = player.state.mails[mail_id]
      if (!known) return errors.noMail
      known.is_read = true
      player.tell(cmsg.CNotifyMailUpdateState, known)
    },
    CReqMailGetAttachment(player, { mail_id }) {
      const known = player.state.mails[mail_id]
      if (!known || isOver(known, player.server.now)) return errors.noMail
      if (known.is_get_item || !known.items.length) return errors.noAttachment
      // The items stay in the mail after they are given, so this flag alone keeps them from being
      // taken twice. It is set before give runs.
      known.is_get_item = true
      known.is_read = true
      player.tell(cmsg.CNotifyMailUpdateState, known)
      give(player, known.items, ItemChangeReason.ICR_MAIL)
    },
    CReqMailDelete({ state }, { mail_id }) {
      // Neither expiry nor items still enclosed prevent deletion; items not yet taken go with the
      // mail.
      if (!state.mails[mail_id]) return errors.noMail
      delete state.mails[mail_id]
      return { mail_id }
    },
  },
  commands: {
    mails: {
      help: 'a mail of each kind: with and without items, gone after 90 seconds, of friend, stranger and guild',
      run: samples,
    },
    mail: {
      usage: '[subject] [text] [item] [count]',
      help: 'sends a mail of the system, with an item if one is named',
      // A lone subject also serves as the text, and without an item id the count is ignored and
      // nothing is enclosed.
      run(player, [subject = '系统邮件', content = subject, id, count = '1']) {
        sendMail(player, { subject, content, items: id ? [{ Id: Number(id), Count: Number(count) }] : [] })
      },
    },
  },
} satisfies Feature
