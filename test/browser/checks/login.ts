// The ways into the game, and out of it, as players meet them.
import { Player } from '#test/browser/Player'
import { openQuietWindow } from '#test/browser/quietWindow'
import type { RunningGame } from '#test/browser/runningGame'

/**
 * A check passes when its promise resolves and fails when it rejects. The record key beside it is
 * the sentence that says what is being checked.
 */
export type Check = (player: Player, game: RunningGame) => Promise<void>

/**
 * The count is shared by all checks that import newPhone in the same process: the first call gives
 * 13900000001, the second 13900000002. It starts over with a new process.
 */
let phones = 0

/** Nobody has played with this number yet. */
export const newPhone = (beginning = '139') => `${beginning}${String(++phones).padStart(8, '0')}`

/**
 * The page must have been opened before. What follows the login is left to the caller, because the
 * number may lead to the lobby, to a refusal or to another question.
 */
export async function enterByPhone(player: Player, phone: string): Promise<void> {
  await player.reaches('loginscene')
  await player.tap('homeWin/entry')
  await fillIn(player, phone)
}

/** Who agreed on this device before is not asked again. */
export async function fillIn(player: Player, phone: string, agrees = true): Promise<void> {
  await player.sees('loginPhoneWin')
  await player.write('loginPhoneWin/phone', phone)
  await player.write('loginPhoneWin/code', '123456')
  // Left out where consent was given on this device before, as after the log-out in session.ts.
  if (agrees) await player.tap('loginPhoneWin/consent')
  await player.tap('loginPhoneWin/byPhone/login')
}

/** A newcomer who taps twice sees no more of how it all began. */
export async function skipOpening(player: Player): Promise<void> {
  await player.reaches('guidescene', 60_000)
  // The button is looked for before each round of taps. A hundred rounds wait at least 30 seconds
  // in all; when they run out nothing is thrown, so the caller has to look for the button himself.
  for (let i = 0; i < 100 && !(await player.shows('createroleWin/create')); i++) {
    for (const _ of ['once', 'twice']) await player.tapFoot(0.1)
    await player.page.waitForTimeout(300)
  }
}

/**
 * The default is worked out anew at each call, so every call without a number brings a new player.
 */
export async function enterLobby(player: Player, phone = newPhone()): Promise<void> {
  await player.open()
  await enterByPhone(player, phone)
  await player.reaches('lobbyscene')
}

export const logins: Record<string, Check> = {
  // Number and code are not written here, unlike in fillIn: the taps alone have to be enough.
  async 'three taps lead a newcomer to how it all began, and two more to his name'(player) {
    await player.open()
    await player.reaches('loginscene')
    await player.tap('homeWin/entry')
    await player.tap('loginPhoneWin/consent')
    await player.tap('loginPhoneWin/byPhone/login')
    await skipOpening(player)
    await player.sees('createroleWin/create')
  },
  async 'on a phone held upright the game lies on its side, and taps and fields with it'(
    { errors },
    { browser, address },
  ) {
    // The player handed in has a window of another shape, so only his error list is used, and the
    // phone's errors are added to it at the end.
    const context = await openQuietWindow(browser, {
      viewport: { width: 390, height: 844 },
      hasTouch: true,
      isMobile: true,
    })
    // The phone's layout, also when letters come after the game.
    await context.route('**/*.woff2', async route => {
      // Three seconds hold back every font file, so that the game has to lay itself out before its
      // letters are there.
      await new Promise(resolve => setTimeout(resolve, 3000))
      await route.continue()
    })
    const player = new Player(await context.newPage(), address)
    await enterLobby(player)
    await player.sees('social/strip')
    const [match, mail] = [await player.sees('modes/match'), await player.sees('mail')]
    // 422 is half the height of 844. On the turned game the match button lies in the upper half of
    // the upright screen and not left of the mail button; at y = 500 the check would fail.
    if (match.x < mail.x || match.y > 422) throw new Error('the game is not turned')
    errors.push(...player.errors)
    await context.close()
  },
  async 'the second time one tap is enough'(player) {
    await enterLobby(player)
    // The same window is loaded again and keeps what the first login stored, so the entry leads to
    // the lobby without the form.
    await player.open()
    await player.reaches('loginscene')
    await player.tap('homeWin/entry')
    await player.reaches('lobbyscene')
  },
  async 'a refused login says why'(player) {
    await player.open()
    // The number decides the answer, so the message is awaited here in place of the lobby.
    await enterByPhone(player, '13800003005')
    await player.reads('锁定')
  },
  async 'a minor hears when he may play'(player) {
    await player.open()
    await enterByPhone(player, '13800004015')
    await player.reads('现在不在可以游戏的时间内')
  },
  async 'an unregistered player is asked for his name'(player) {
    await player.open()
    await enterByPhone(player, '13800000002')
    await player.tap('authLoginWin/why/next')
    await player.write('authLoginWin/name', '张三')
    await player.write('authLoginWin/id', '11010519491231002X')
    await player.tap('authLoginWin/submit')
    await player.reaches('lobbyscene')
  },
  async 'an account without a phone number gets one'(player) {
    await player.open()
    await enterByPhone(player, '13800000001')
    await player.reads('绑定手机号后')
    // The last eight digits of the clock follow the prefix: 1700000012345 gives +8613900012345.
    // The form is the same one as at the login, now used to bind a number.
    await player.write('loginPhoneWin/phone', `+86139${String(Date.now()).slice(-8)}`)
    await player.tap('loginPhoneWin/send')
    await player.reads('验证码发送成功')
    await player.write('loginPhoneWin/code', '123456')
    await player.tap('loginPhoneWin/byPhone/login')
    await player.tap('bindInfoWin/confirm')
    await player.reaches('lobbyscene')
  },
}
