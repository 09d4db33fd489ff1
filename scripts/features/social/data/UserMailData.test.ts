/*
 * Plays the server to the mail data: `deliver` hands over letters, item notices answer claims, and
 * `socket.sent` shows what the client asked for. The tests cover the red dot, asking for announced
 * mail, expiry, and claiming many gifts that are shown together. Time moves only where a test sets
 * `serverTimeStamp`, and expiry and timeouts take effect at the next `onTick`.
 */
import { beforeEach, expect, test } from 'vitest'
import { WarningEvent } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { socialNotices } from '#features/social/notices'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init } from '#schema/messages'
import type { GameSocket } from '#test/players/gameSocket'
import { clock, hear, logIn, newDevice } from '#test/players/player'

const { MAIL_TYPE_SYS, MAIL_TYPE_USER } = gamedef.MailType
const { SERVER } = cmsg.CNotifyMailNew.NtfType
/**
 * Handles the server's answer to a claim; called directly, without the socket.
 */
const refuse = socialNotices[ProtoBufId.CMSG_CRESPMAILGETATTACHMENT]!
const gift = [{ Id: 1, Count: 1 }]
let socket: GameSocket
let now = 0

beforeEach(async () => {
  socket = await newDevice()
  now = clock('2026-01-05 12:00')
  logIn()
  // Drops what the login itself sent, so the counts below start at zero.
  socket.sent.length = 0
})

/**
 * The spread comes last, so a test can override the mail type. Called without letters it is an
 * empty answer.
 */
const deliver = (...mails: Init<gamedef.Mail>[]) =>
  UserDataMgr.mailData.addMails(mails.map(mail => new gamedef.Mail({ mail_type: MAIL_TYPE_SYS, ...mail })))

test('the red dot shows for unread mail and gifts, not for letters of players', () => {
  const { mailData } = UserDataMgr
  const dot = () => UserDataMgr.instance.userDataNeedwarning(WarningEvent.mail)
  deliver({ mail_id: 1, mail_type: MAIL_TYPE_USER })
  expect([mailData.unUserReadCount, dot()]).toEqual([1, false])
  deliver({ mail_id: 2, items: gift })
  expect(dot()).toBe(true)
  mailData.updateMailState(new cmsg.CNotifyMailUpdateState({ mail_id: 2, is_read: true }))
  // Reading takes the letter out of the unread count, but its unclaimed gift keeps the dot. The
  // player's letter, still unread, is not in `unReadCount`.
  expect([mailData.unReadCount, mailData.unRewardCount, dot()]).toEqual([0, 1, true])
  mailData.updateMailState(new cmsg.CNotifyMailUpdateState({ mail_id: 2, is_read: true, is_get_item: true }))
  expect(dot()).toBe(false)
  // The same letter again, without its flags, must not bring back a gift already claimed.
  deliver({ mail_id: 2, items: gift })
  expect(dot()).toBe(false)
})

test('announced mail is asked for after the last one known', () => {
  const { mailData } = UserDataMgr
  deliver({ mail_id: 5 })
  mailData.handleMailNew(6, SERVER)
  expect(mailData.hasNewMail).toBe(true)
  mailData.reqMailList()
  // Letter 6 is announced but not here yet, so the request names 5.
  expect(socket.sent).toMatchObject([{ name: 'CReqMailGetList', message: { client_max_mail_id: 5 } }])
  deliver({ mail_id: 6 })
  expect(mailData.hasNewMail).toBe(false)
})

test('mail that expired before it was asked for leaves no red dot', () => {
  const { mailData } = UserDataMgr
  mailData.handleMailNew(6, SERVER)
  mailData.reqMailList()
  // Announced while the answer to the first request is still out; that answer must not settle
  // letter 7 as well.
  mailData.handleMailNew(7, SERVER)
  deliver({ mail_id: 6, expire_time: now })
  expect(mailData.hasNewMail).toBe(true)
  mailData.reqMailList()
  // Nothing came, yet the question was answered, so the announcement of 7 is settled.
  deliver()
  expect(mailData.needWarning).toBe(false)
})

test('expired mail disappears, all of it in the same second', () => {
  const { mailData } = UserDataMgr
  // A letter expires at the very second given, so the first is dropped on arrival; 0 means that it
  // does not expire.
  const expires = [now, now + 1, now + 1, 0]
  deliver(...expires.map((expire_time, i) => ({ mail_id: i + 1, expire_time })))
  expect(mailData.mailList.map(mail => mail.mail_id)).toEqual([2, 3, 4])
  const gone = hear(GameCore.NOTIFY_DELETEMAIL)
  GameCore.serverTimeStamp += 2
  mailData.onTick()
  // Both go in a single tick; a loop that skipped an entry after removing one would miss letter 3.
  expect(gone).toEqual([[2], [3]])
})

test('a tab shows the oldest first; its gifts come letter by letter, some asked for ahead, and are shown as one', () => {
  const { mailData } = UserDataMgr
  deliver(
    { mail_id: 1, send_time: 30, items: gift },
    { mail_id: 2, send_time: 10, items: gift },
    { mail_id: 3, send_time: 20, items: gift },
    { mail_id: 4, send_time: 5 },
    { mail_id: 5, mail_type: MAIL_TYPE_USER, items: gift },
  )
  expect(mailData.getMailByType(MAIL_TYPE_SYS).map(mail => mail.mail_id)).toEqual([4, 2, 3, 1])
  // Letter 5 has items too, but those of players do not count as gifts to claim.
  expect([MAIL_TYPE_SYS, MAIL_TYPE_USER].map(type => mailData.hasRewardByType(type))).toEqual([true, false])
  const shown = hear(GameCore.GET_ITEM)
  expect(mailData.getAllRewardByType(MAIL_TYPE_SYS)).toBe(true)
  const asked = () => socket.sent.map(({ message }) => (message as cmsg.CReqMailGetAttachment).mail_id)
  const claimed = new cmsg.CNotifyGetItems({ change_reason: gamedef.ItemChangeReason.ICR_MAIL, get_items: gift })
  for (let i = 0; i < 3; i++) {
    // All three requests are out before the first answer, in the order of the tab, and nothing is
    // shown until the third gift is in. The notice names no letter, so each one counts for one
    // claim.
    expect([asked(), shown.length]).toEqual([[2, 3, 1], 0])
    UserDataMgr.itemData.getItems(claimed)
  }
  expect([asked().length, shown.length, mailData.claims.isRunning]).toEqual([3, 1, false])
})

test('of a full box no more is asked for at a time than the server takes', () => {
  const { mailData, itemData } = UserDataMgr
  deliver(...Array.from({ length: 30 }, (_, i) => ({ mail_id: i + 1, items: gift })))
  mailData.getAllRewardByType(MAIL_TYPE_SYS)
  expect(socket.sent).toHaveLength(20)
  itemData.getItems(new cmsg.CNotifyGetItems({ change_reason: gamedef.ItemChangeReason.ICR_MAIL, get_items: gift }))
  // One answer frees one place among the 20, and the next letter is asked for.
  expect(socket.sent).toHaveLength(21)
})

test.each(['refused', 'unanswered'])('what came before a letter that is %s is shown', how => {
  const { mailData, itemData } = UserDataMgr
  deliver({ mail_id: 1, items: gift }, { mail_id: 2, items: gift })
  const shown = hear(GameCore.GET_ITEM)
  mailData.getAllRewardByType(MAIL_TYPE_SYS)
  // Answers the first letter; its gift is held back while the second is open.
  itemData.getItems(new cmsg.CNotifyGetItems({ change_reason: gamedef.ItemChangeReason.ICR_MAIL, get_items: gift }))
  if (how === 'refused') refuse(new cmsg.CRespMailGetAttachment({ error_code: 1 }))
  else {
    // 16 seconds are long enough for the tick to give up waiting.
    GameCore.serverTimeStamp = now + 16
    mailData.onTick()
  }
  // Either way the run ends and shows the one gift that came.
  expect([socket.sent.length, shown.length, mailData.claims.isRunning]).toEqual([2, 1, false])
})
