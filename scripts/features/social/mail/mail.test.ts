/*
 * Plays the mail window against a test world and a fake game socket. open() puts mails into the
 * shared mail data, shows the window and hands back helpers that read the rows and the requests
 * sent. The tests then tap, or call the window's handlers, let the server answer through
 * GameSocket.last.tell or change the mail data directly, and step the world before they look at
 * the rows again. Requests are compared with their order, so one too many fails a test as surely
 * as one missing.
 */
import { expect, test, vi } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { scenes } from '#engine'
import shop from '#features/shop/feature'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import { WinMgr } from '#ui/windows/WinMgr'
import { MailItemComp } from './MailItemComp'
import { MailTabType } from './MailTabType'
import { MailWin } from './MailWin'
import mailWin from './mailWin.layout'

const { MAIL_TYPE_SYS, MAIL_TYPE_USER, MAIL_TYPE_GUILD, MAIL_TYPE_WRITE } = MailTabType
const gift = [{ Id: 10017, Count: 1 }]
/**
 * The item a letter costs. open() puts a single one into the bag, enough for the sending tests to
 * get past the price check.
 */
const stamp = 10019
const friend = 900

async function open(...mails: Init<gamedef.Mail>[]) {
  const world = await startWidgets({ items: [{ item_id: stamp, count: 1 }] })
  const { mailData } = UserDataMgr
  const deliver = (...some: Init<gamedef.Mail>[]) =>
    mailData.addMails(some.map(mail => new gamedef.Mail({ mail_type: MAIL_TYPE_SYS, ...mail })))
  deliver(...mails)
  SocialDataMgr.instance.updateSocialDataByID(friend, { nickname: '云' }, 1)
  const window = scenes.root.addChild(mailWin()).need(MailWin)
  const { sent } = GameSocket.last
  // Emptied in place, since the socket keeps writing to this same array. What was sent while
  // starting up is dropped, and what show() sends is kept.
  sent.length = 0
  window.show()
  world.steps(2)
  const rows = () => window.ctrl.items.map(row => row.need(MailItemComp).data.mail_id)
  // Takes the requests out as it reads them, so each call gives only what was sent since the last
  // one.
  const requests = () => sent.splice(0).map(({ name, message }) => [name, (message as { mail_id?: number }).mail_id])
  return { world, window, deliver, rows, requests, sent }
}

// Mail 2 was sent at 20 and lies above mail 1 from 10. It is unread, so opening it sends the mark;
// when it goes, the choice moves to the new top, mail 3, which is marked in turn.
test('the newest mail lies on top and is read; a letter that comes or goes moves the choice', async () => {
  const { world, window, deliver, rows, requests } = await open(
    { mail_id: 1, send_time: 10, is_read: true },
    { mail_id: 2, send_time: 20 },
  )
  expect([rows(), requests()]).toEqual([[2, 1], [['CReqMailMarkAsRead', 2]]])
  // Mail 4 belongs to the guild tab and must not turn up among the rows of the first one.
  deliver({ mail_id: 3, send_time: 30 }, { mail_id: 4, mail_type: MAIL_TYPE_GUILD })
  UserDataMgr.mailData.deleteMail(2)
  world.steps(2)
  expect([rows(), requests()]).toEqual([[3, 1], [['CReqMailMarkAsRead', 3]]])
  for (const id of [1, 3]) UserDataMgr.mailData.deleteMail(id)
  world.steps(2)
  expect([window.contentNode.active, window.noneNode.active]).toEqual([false, true])
})

// Ids run one ahead of the send times, so 1200 lies at the top and 1 at the bottom. All are read,
// which is why no request may be sent at all.
test('a full box makes only the letters that are seen, and stays where it is when one goes', async () => {
  const letters = Array.from({ length: 1200 }, (_, i) => ({ mail_id: i + 1, send_time: i, is_read: true }))
  const { world, window, rows, requests } = await open(...letters)
  expect(rows().length).toBeLessThan(20)
  const { scrollView } = window.ctrl
  scrollView.offset = { x: 0, y: 60_000 }
  world.steps(2)
  const awake = window.ctrl.items.filter(({ active }) => active)
  world.tap(awake[2]!)
  const chosen = awake[2]!.need(MailItemComp).data
  // One goes near the top and one near the bottom, both far from the chosen row. Neither may shift
  // the offset or hand the selection to a neighbour.
  for (const id of [1199, 3]) UserDataMgr.mailData.deleteMail(id)
  world.steps(2)
  const selected = window.ctrl.items.map(row => row.need(MailItemComp)).filter(row => row.selected)
  expect([scrollView.offset.y, selected.map(row => row.data), requests()]).toEqual([60_000, [chosen], []])
})

test('each tab counts its own letters', async () => {
  const { world, window } = await open(
    { mail_id: 1, is_read: true },
    { mail_id: 2, mail_type: MAIL_TYPE_GUILD },
    { mail_id: 3, mail_type: MAIL_TYPE_GUILD },
  )
  // Strips everything but the digits, so the wording around the numbers does not matter.
  const counts = () => [window.mailCountLabel.text, window.unreadLabel.text].map(text => text.replace(/\D/g, ''))
  expect(counts()).toEqual(['1', '0'])
  // A tab without a warning node counts as one without a dot.
  const dots = ['tab_1', 'tab_2', 'tab_3'].map(tab => !!world.find(`${tab}/warning`)?.shown)
  expect(dots).toEqual([true, false, true])
  window.tabGroup.selectTabByIndex(2)
  // The one that is opened has been read as soon as the server says so.
  expect(counts()).toEqual(['2', '2'])
})

test('letters that come in a burst are fetched together', async () => {
  const { world, sent } = await open()
  // Each notice brings only an id; the letters themselves have to be fetched, and 200 notices may
  // cost just one list request.
  for (let id = 1; id <= 200; id++) UserDataMgr.mailData.handleMailNew(id, cmsg.CNotifyMailNew.NtfType.SERVER)
  world.advance(1)
  expect(sent.map(({ name }) => name)).toEqual(['CReqMailGetList'])
})

test('a gift is asked for before it is thrown away', async () => {
  // No window opens. The test takes the callback from the recorded call and runs it itself, which
  // stands for the player's yes.
  const asked = vi.spyOn(WinMgr, 'showConfirm').mockReturnValue(null)
  const { window, requests } = await open(
    { mail_id: 1, send_time: 30, is_read: true, items: gift },
    { mail_id: 2, mail_type: MAIL_TYPE_GUILD, is_read: true },
  )
  window.clickDelete()
  expect([asked.mock.calls.length, requests()]).toEqual([1, []])
  window.tabGroup.selectTabByIndex(2)
  window.clickDeleteAll()
  expect(asked.mock.lastCall![0]).toContain('未领取奖励')
  asked.mock.lastCall![1]!.callback!()
  // Only mail 2 lies in the guild tab; mail 1 in the first tab is left alone.
  expect(requests()).toEqual([['CReqMailDelete', 2]])
  asked.mockRestore()
})

test('a double tap takes and deletes one mail only', async () => {
  const { world, requests } = await open(
    { mail_id: 1, send_time: 1, is_read: true },
    { mail_id: 2, send_time: 2, is_read: true, items: gift },
  )
  world.tap('get')
  // The first tap has turned the button off, and the test world throws when such a button is
  // tapped.
  expect(() => world.tap('get')).toThrow('off')
  UserDataMgr.mailData.updateMailState(
    new cmsg.CNotifyMailUpdateState({ mail_id: 2, is_read: true, is_get_item: true }),
  )
  world.tap('delete')
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPMAILDELETE, { mail_id: 2 })
  world.steps(1)
  // Mail 1 has just moved up under the finger. This second tap must not delete it, so the list
  // below holds one delete request.
  world.tap('delete')
  expect(requests()).toEqual([
    ['CReqMailGetAttachment', 2],
    ['CReqMailDelete', 2],
  ])
})

test('a letter whose gift was refused can be claimed again', async () => {
  const { world, requests } = await open({ mail_id: 1, send_time: 1, is_read: true, items: gift })
  world.tap('get')
  // The refusal alone is not the whole path: the claim is ended and a second passes before the
  // button is tapped again. The two requests are the refused one and its repetition.
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPMAILGETATTACHMENT, { error_code: 1 })
  UserDataMgr.mailData.claims.end()
  world.advance(1)
  world.tap('get')
  expect(requests()).toHaveLength(2)
})

test('all mails of a tab go; none of them is opened meanwhile, and what came after the question stays', async () => {
  const asked = vi.spyOn(WinMgr, 'showConfirm').mockReturnValue(null)
  const { world, window, deliver, rows, requests } = await open(
    { mail_id: 2, send_time: 2 },
    { mail_id: 1, send_time: 1 },
  )
  world.tap(window.ctrl.items[1]!)
  // Throws away the marks sent by opening mails 2 and 1, so that only what follows the question is
  // compared.
  requests()
  window.clickDeleteAll()
  // Arrives between the question and the yes. The yes covers the mails that were there when it was
  // asked, 1 and 2, so mail 3 stays.
  deliver({ mail_id: 3, send_time: 3, is_read: true })
  asked.mock.lastCall![1]!.callback!()
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPMAILDELETE, { mail_id: 1 })
  world.steps(2)
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPMAILDELETE, { mail_id: 2 })
  world.steps(2)
  expect([rows(), requests()]).toEqual([
    [3],
    [
      ['CReqMailDelete', 1],
      ['CReqMailDelete', 2],
    ],
  ])
  asked.mockRestore()
})

test('after a lost connection each mail is there once, as it is now, and none that went meanwhile', async () => {
  const mail = { mail_id: 2, send_time: 2, is_read: true, items: gift }
  const { world, window, deliver, rows } = await open({ mail_id: 1, send_time: 1, is_read: true }, mail)
  expect(window.getRewardBtn.interactable).toBe(true)
  // Stands for the reconnect: everything is dropped and the server's present list delivered. Mail
  // 1 is not in it and goes, mail 2 returns with its gift taken, and mail 3 is new.
  UserDataMgr.mailData.clear()
  deliver({ ...mail, is_get_item: true }, { mail_id: 3, send_time: 3, is_read: true })
  world.steps(2)
  expect([rows(), window.getRewardBtn.interactable]).toEqual([[3, 2], false])
})

test('what a player wrote is shown as he wrote it', async () => {
  // Holds both a markup tag and a format placeholder, either of which would change the letter if
  // it were taken for more than text.
  const evil = '<color=#ff0000 click="joinHander">{0}</color>'
  const { window } = await open({ mail_id: 1, mail_type: MAIL_TYPE_USER, content: evil, is_read: true })
  window.tabGroup.selectTabByIndex(1)
  expect(window.contentText.text).not.toContain('<color=#ff0000')
})

test('a long letter opens at its beginning', async () => {
  const { window } = await open({ mail_id: 1, is_read: true, content: '很长的信。'.repeat(300) })
  const { offset, max } = window.mailContentScrollView
  // The 1500 characters must really overflow the view; without max.y above 0, an offset of 0 would
  // prove nothing.
  expect([max.y > 0, offset.y]).toEqual([true, 0])
})

test('a letter names its writer though nothing else is known of him', async () => {
  const stranger = 66
  // Known by id only, with no data. The name first comes from the mail's own sender, and later
  // from the user info.
  SocialDataMgr.instance.updateSocialDataByID(stranger, null, undefined, SocialDataType.Stranger)
  const sender = { user_id: stranger, nickname: '远' }
  const { world, window } = await open({ mail_id: 1, mail_type: MAIL_TYPE_USER, is_read: true, sender })
  window.tabGroup.selectTabByIndex(1)
  expect(world.texts('mailPlayerItemView')).toContain('远')
  const info = { user_id: stranger, nickname: '近' }
  SocialDataMgr.instance.updateStrangerInfo(new cmsg.CRespUserSimpleInfo({ info }))
  world.steps(2)
  expect(world.texts('mailPlayerItemView')).toContain('近')
})

test('an answer goes to the writer, and stays written until it was sent', async () => {
  const { world, window, sent } = await open({
    mail_id: 1,
    mail_type: MAIL_TYPE_USER,
    is_read: true,
    sender: { user_id: friend },
  })
  window.tabGroup.selectTabByIndex(1)
  window.clickRecive()
  const sheet = window.mailWriteContent
  world.tap('tab_2')
  world.steps(1)
  expect([sheet.node.active, window.contentNode.active]).toEqual([false, true])
  window.clickRecive()
  // The sheet lies over the tab of the players' letters, which stays selected while an answer is
  // written.
  expect([sheet.node.active, window.tabGroup.selectedValue]).toEqual([true, MAIL_TYPE_USER])
  sheet.editMessage.text = ' 你好 '
  sheet.onTextChange()
  world.tap(sheet.btnSend.node)
  expect(sent.at(-1)).toMatchObject({ name: 'CReqMailSend', message: { receiver_id: friend, content: '你好' } })
  // Until the server answers, the text stands untrimmed and the button takes no second tap.
  expect([sheet.editMessage.text, sheet.btnSend.takesTaps]).toEqual([' 你好 ', false])
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPMAILSEND, { error_code: 1 })
  expect([sheet.editMessage.text, sheet.btnSend.takesTaps]).toEqual([' 你好 ', true])
  world.advance(0.5)
  world.tap(sheet.btnSend.node)
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPMAILSEND)
  world.steps(2)
  expect([sheet.editMessage.text, sheet.btnSend.interactable]).toEqual(['', false])
  GameCore.emit(GameCore.SECOND_TICK)
  window.tabGroup.selectTabByIndex(3)
  expect(window.tabGroup.selectedValue).toBe(MAIL_TYPE_WRITE)
})

test('whoever loses the line amid sending reads that the letter is gone, and pays for no second one', async () => {
  const { world, window } = await open()
  window.tabGroup.selectTabByIndex(3)
  const sheet = window.mailWriteContent
  sheet.editMessage.text = '你好'
  sheet.onTextChange()
  world.steps(1)
  world.tap(sheet.btnSend.node)
  // The item is gone, so the letter has been paid for, but the line drops before any answer. After
  // the reconnect the player must be told with the text that was handed to payWith.
  UserDataMgr.itemData.updateItem([new gamedef.Item({ item_id: stamp, count: 0 })])
  GameSocket.last.drop()
  const told = vi.spyOn(GameCore, 'tellOnArrival')
  shop.ready()
  expect(told).toHaveBeenCalledWith(words_ch.mail_unseen)
})
