// What can come between a player and the game, and how he gets back.
import { goOut } from '#test/browser/visits'
import { type Check, enterLobby, fillIn } from './login'

/**
 * The opening lies in the past and the version is low, so with these values neither check below
 * would be stopped. Each of them changes one of the two.
 */
const status = { AndroidVersion: '1.0.0.0', SeverStartTime: '2000-01-01 01:01:01' }

/** The status file of the resource host says this instead. */
async function announced(player: Parameters<Check>[0], said: Partial<typeof status>): Promise<void> {
  // This has to be set before the page is opened, as the file is read at the start. What is said
  // replaces the usual value and the rest stays: with only a new opening time, the version is
  // still 1.0.0.0.
  await player.page.route('**/gameinfo/statu.json', route => route.fulfill({ json: { ...status, ...said } }))
}

export const sessions: Record<string, Check> = {
  async 'before the server opens nobody gets in, and everybody hears when'(player) {
    await announced(player, { SeverStartTime: '2999-01-01 08:00:00' })
    await player.open()
    await player.reads('2999-01-01')
    await player.tap('confirmWin/ok')
    await player.tap('homeWin/entry')
    // The message was closed by the confirmation, so it must come a second time when the player
    // tries to enter.
    await player.reads('2999-01-01')
  },
  async 'an outdated client is asked to restart'(player) {
    await announced(player, { AndroidVersion: '99.0.0.0' })
    await player.open()
    await player.sees('confirmWin')
    // The listener is set up before the tap, without being awaited yet; set up after it, it could
    // miss a quick reload.
    const restarted = player.page.waitForEvent('load')
    await player.tap('confirmWin/ok')
    await restarted
  },
  async 'a channel that has to asks for consent first, once'(player) {
    // The script runs before the page's own at every load. A call gives 6 for getChannelType, 1
    // for agree and 0 for anything else.
    await player.page.addInitScript(
      'window.phoneHost = { call: method => ({ getChannelType: 6, agree: 1 })[method] ?? 0 }',
    )
    await player.open()
    await player.tap('agree')
    await player.reaches('loginscene')
    // The consent is not tapped this time: the login has to come without it.
    await player.open()
    await player.reaches('loginscene')
  },
  async 'who is logged in elsewhere is out here, and can come back'(player, { server }) {
    await enterLobby(player)
    server.console('kick')
    await player.reaches('loginscene')
    await player.tap('confirmWin/ok')
    await player.misses('confirmWin')
    // Being put out does not make the device forget the player, so the entry needs no form.
    await player.tap('homeWin/entry')
    await player.reaches('lobbyscene')
  },
  async 'a lost connection mends itself behind the lobby'(player, { server }) {
    await enterLobby(player)
    server.console('level 19')
    await player.reads('19')
    server.console('drop')
    await player.sees('loadingView')
    await player.misses('loadingView')
    // The level changes only after the connection is back. The 20 can therefore not be left over
    // from before, and shows that news reaches the lobby again.
    server.console('level 20')
    await player.reads('20')
  },
  async 'the way back of the browser closes windows, and leads out of the game only who wants that'(player) {
    await enterLobby(player)
    await player.tap('left/function3')
    await player.sees('announceWin')
    // The first step back may only close the window; leaving is tried separately, once it is gone.
    await player.page.goBack()
    await player.misses('announceWin')
    await goOut(player)
  },
  async 'who cannot be reconnected hears so at the login'(player, { server }) {
    await enterLobby(player)
    // The class is replaced after the login, so the connection in use goes on until it is dropped.
    // Every attempt to open a new one then throws.
    await player.page.evaluate(() => {
      window.WebSocket = class {
        constructor() {
          throw new Error('no network')
        }
      } as never
    })
    server.console('drop')
    await player.reaches('loginscene')
    await player.reads('重连出现错误')
  },
  async 'somebody else can log in after a log-out'(player, { server }) {
    await enterLobby(player, '13911111111')
    server.console('kick')
    await player.reaches('loginscene')
    await player.tap('confirmWin/ok')
    await player.misses('confirmWin')
    // The switch button asks for another account, where the entry would bring back the one before.
    // Consent was already given on this device, hence the false below.
    await player.tap('homeWin/switch')
    await fillIn(player, '13922222222', false)
    await player.reaches('lobbyscene')
  },
}
