// Two players who get to know each other: one with a phone, one at a desk.

import { Player } from '#test/browser/Player'
import { openQuietWindow } from '#test/browser/quietWindow'
import { type Check, enterByPhone, newPhone } from './login'

/**
 * Only a text that is 神使 and digits from end to end counts, and the first one found is taken.
 */
const nameOf = async (player: Player) => (await player.texts()).find(text => /^神使\d+$/.test(text))!

/**
 * The window has to be gone before the next step, or it could catch a tap meant for what lies
 * beneath.
 */
async function close(player: Player, window: string): Promise<void> {
  await player.tap(`${window}/close`)
  await player.misses(window)
}

export const people: Record<string, Check> = {
  async 'two players talk, are friends, write, and team up; who is blocked is silent'(desk, game) {
    await desk.open('?native=0')
    await enterByPhone(desk, newPhone())
    await desk.reaches('lobbyscene')
    const context = await openQuietWindow(game.browser, { viewport: { width: 2000, height: 900 } })
    const phone = new Player(await context.newPage(), game.address)
    await phone.open('?native=1')
    await enterByPhone(phone, newPhone())
    await phone.reaches('lobbyscene')
    // Both names are read before the two have met. Later each sees the other's name as well, and
    // the first match might be the wrong one.
    const [atDesk, onPhone] = [await nameOf(desk), await nameOf(phone)]

    await desk.write('chatPanel/message', '大家好', 'Enter')
    // The field empties when the line has gone out, so the desk waits for that before the phone
    // looks for the text.
    await desk.page.waitForFunction(() => document.querySelector<HTMLInputElement>('input.overlay')?.value === '')
    await phone.reads('大家好')

    await phone.tap('showSocial')
    await phone.write('friendWin/nameOrId', atDesk)
    await phone.tap('friendWin/search')
    await phone.tap('searchWin/add')
    await close(phone, 'searchWin')
    await desk.tap('chatPanel/people')
    await desk.tap('friendWinPC/requests')
    // The request is found by the sender's name, so that the button in his own entry is tapped.
    await desk.tap(`friendWinPC/main/"${onPhone}"/^socialUserInfoItemPC/agree`)
    await desk.reads('好友添加成功')
    // The friend window on the phone has stayed open since the search, so the new friend has to
    // appear in it without its being opened again.
    await phone.sees(`friendWin/"${atDesk}"`)
    await close(phone, 'friendWin')

    // The server's players come and go: where he stands is chance.
    await desk.scrollTo(`friendWinPC/list/"${onPhone}"`, 'friendWinPC/list/people')
    // The talk is opened by name, so the message goes to this friend and not to another one in the
    // list.
    await desk.tap(`friendWinPC/list/"${onPhone}"`)
    await desk.write('friendWinPC/talk/message', '在吗', 'Enter')
    await phone.tap('social/chat', 0.2)
    await phone.tap('chatWin/views/SelectContrlItem1')
    // His name stands over what he wrote, too, and opens his card there.
    await phone.scrollTo(`chatWin/partners/"${atDesk}"`, 'chatWin/partners')
    await phone.tap(`chatWin/partners/"${atDesk}"`)
    await phone.reads('在吗')
    await close(phone, 'chatWin')
    await close(desk, 'friendWinPC')

    await phone.tap('mail')
    await phone.tap('mailWin/tab_999999')
    // The list may be longer than its window, so the friend is scrolled into view before he is
    // tapped.
    await phone.scrollTo(`mailWin/"${atDesk}"`, 'mailWin/friends')
    await phone.tap(`mailWin/"${atDesk}"`)
    await phone.write('mailWin/write/text', '明天见')
    await phone.tap('mailWin/write/send')
    await phone.reads('邮件发送成功')
    await close(phone, 'mailWin')
    await desk.tap('mail')
    await desk.tap('mailWin/tab_2')
    // The letter is read in the desk's own mail window, which shows that it has come through the
    // server and not only that sending was reported.
    await desk.reads('明天见')
    await close(desk, 'mailWin')

    await phone.tap('modes/match')
    await phone.tap('ladderWin/startArea/team')
    await phone.tap('team2V2MatchView/member')
    await phone.scrollTo(`ladderInviteWin/"${atDesk}"`, 'ladderInviteWin/friends')
    // After some idle minutes one of the server's players has invited him, too.
    await desk.misses('tableInviteWin')
    // The invitation is tied to the friend's name, because others may stand in the same list.
    await phone.tap(`ladderInviteWin/"${atDesk}"/^ladderInviteItem/invite`)
    await desk.tap('tableInviteWin/accept')
    await desk.sees(`team2V2MatchView/"${onPhone}"`)
    await close(phone, 'ladderInviteWin')
    // The desk has already seen the phone's name in the team; now the phone must see the desk's,
    // so both sides agree on who is in it.
    await phone.sees(`team2V2MatchView/"${atDesk}"`)
    await phone.tap('ladderWin/close')
    // Leaving the ladder window with a team asks for a confirmation. Only when the window is gone
    // can the lobby be tapped again.
    await phone.tap('confirmWin/ok')
    await phone.misses('ladderWin')

    await phone.tap('showSocial')
    await phone.tap(`friendWin/"${atDesk}"/^socialItem/userHead`)
    await phone.tap('userSimpleInfoView/block')
    await phone.tap('confirmWin/ok')
    await phone.reads('已将对方添加至黑名单')
    await close(phone, 'friendWin')
    await desk.tap('chatPanel/channel')
    // The desk picks the channel 世界 before it writes, since the line has to go where the phone
    // would otherwise hear it.
    await desk.tap('chatPanel/channel/list/"世界"')
    await desk.write('chatPanel/message', '听得见吗', 'Enter')
    // The desk sees its own line, so it was really said and its absence on the phone means
    // something.
    await desk.reads('听得见吗')
    // This line is said after the blocked one. Once the phone shows it, the earlier line would
    // have had its chance to arrive, and no fixed wait is needed.
    game.server.console('say 安静')
    // The lobby shows only the last lines, and somebody always answers.
    await phone.tap('social/chat', 0.2)
    await phone.tap('chatWin/views/SelectContrlItem0')
    await phone.reads('安静')
    const heard = (await phone.texts()).some(text => text.includes('听得见吗'))
    // One error serves both cases: being heard is named first, and otherwise the phone's own
    // errors are given.
    if (heard || phone.errors.length) throw new Error(`${heard ? 'the blocked player is heard' : phone.errors}`)
    await context.close()
  },
}
