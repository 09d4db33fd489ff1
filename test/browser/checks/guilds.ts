// A guild from its founding until its founder goes: one player at a desk, one with a phone.

import { Player } from '#test/browser/Player'
import { openQuietWindow } from '#test/browser/quietWindow'
import { type Check, enterByPhone, newPhone } from './login'

/**
 * The whole text must be 神使 and digits, and the first such text wins. So it has to be asked in the
 * lobby, before other players' names can stand on the screen. If there is none, the result is
 * undefined in spite of the exclamation mark.
 */
const nameOf = async (player: Player) => (await player.texts()).find(text => /^神使\d+$/.test(text))!

/**
 * Waiting until the window is gone keeps the next tap from meeting it.
 */
async function close(player: Player, window: string): Promise<void> {
  await player.tap(`${window}/close`)
  await player.misses(window)
}

/** Gives a member a role. */
async function appoint(player: Player, name: string, role: string): Promise<void> {
  // The member list has to be open already. The role window stays open afterwards, and the caller
  // closes it.
  await player.tap(`memberNode/"${name}"`)
  await player.tap('guildMemberView/"职位任命"')
  await player.tap(`guildRoleRightWin/"${role}"`)
  await player.tap('guildRoleRightWin/btnConfrim')
}

export const guilds: Record<string, Check> = {
  async 'a guild is founded, takes somebody in, and changes hands'(desk, game) {
    await desk.open('?native=0')
    await enterByPhone(desk, newPhone())
    await desk.reaches('lobbyscene')
    const founder = await nameOf(desk)
    await desk.tap('dock/"公会"')
    await desk.tap('guildWin/btnGuildCreate')
    // The last four digits of the clock make the name: 1700000012345 gives 海2345, and
    // 1700000010007 gives 海7.
    const guild = `海${Date.now() % 10_000}`
    await desk.write('guildCreateWin/nameBox', guild)
    await desk.tap('guildCreateWin/createBtn')
    await desk.sees('myGuildWin')

    // A context of its own keeps the second login apart from the first, so both players are online
    // at once.
    const context = await openQuietWindow(game.browser, { viewport: { width: 2000, height: 900 } })
    const phone = new Player(await context.newPage(), game.address)
    await phone.open('?native=1')
    await enterByPhone(phone, newPhone())
    await phone.reaches('lobbyscene')
    const member = await nameOf(phone)
    await phone.tap('dock/"公会"')
    await phone.write('guildWin/editBox', guild, 'Enter')
    // The founder's name shows that the search has found his guild before the phone asks to join.
    await phone.reads(founder)
    await phone.tap('guildInfoComp/btnJoin')
    await phone.reads('已申请成功')

    await desk.tap('myGuildWin/pages/tab_3')
    await desk.tap('guildMemberView/lists/tab_2')
    // The path goes by the applicant's name, so that the button of his entry is tapped and not
    // that of another one.
    await desk.tap(`recommendNode/"${member}"/^guildPlayerItem/btnApply`)
    // The hint appears on the phone after the desk has let the member in; only then is the guild
    // opened from the dock.
    await phone.tap('guildJoinWin/hint')
    await phone.tap('dock/"公会"')
    await phone.sees('myGuildWin')
    await desk.tap('guildMemberView/lists/tab_1')
    await appoint(desk, member, '副会长')
    await close(desk, 'guildRoleRightWin')

    await phone.tap('guildHomeView/mailNode')
    await phone.write('guildWriteMailWin/editMessageTitle', '集合')
    await phone.write('guildWriteMailWin/editMessageContent', '今晚八点')
    await phone.tap('guildWriteMailWin/sendBtn')
    await phone.reads('邮件发送成功')
    await phone.misses('guildWriteMailWin')
    await phone.tap('guildHomeView/signInBtn')
    // The phone signs in and the desk looks for the number, so the change has to reach the other
    // player without a reload.
    await desk.reads('50')
    await phone.tap('getItem/ok')
    await phone.misses('getItem')

    // Handing over the lead needs a confirmation, which the role given before did not. It comes
    // before the founder leaves, so the guild goes on under the member.
    await appoint(desk, member, '会长')
    await desk.tap('confirmWin/ok')
    await close(desk, 'guildRoleRightWin')
    await desk.tap('guildMemberView/btnExitGruop')
    await desk.tap('confirmWin/ok')
    await desk.misses('myGuildWin')
    await phone.tap('myGuildWin/pages/tab_3')
    await phone.misses(`memberNode/"${founder}"`)

    // Two players are online here, so the grant names the one it is meant for by his id, found
    // through the nickname read in the lobby.
    const { id } = game.server.game.online.find(({ state }) => state.user.nickname === member)!
    game.server.console('grant 10032 5000', id)
    await phone.tap('getItem/ok')
    await phone.misses('getItem')
    await phone.tap('myGuildWin/pages/tab_4')
    await phone.tap('guildShopView/buyBtn')
    await phone.tap('confirmWin/ok')
    await phone.reads('限购1/1次')
    // The errors of the second window are not in the desk's list, so they are looked at here.
    if (phone.errors.length) throw new Error(String(phone.errors))
    await context.close()
  },
}
