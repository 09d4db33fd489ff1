// Rooms that players open, and runs of the arena: from the lobby to the battle and back.

import { Player } from '#test/browser/Player'
import { openQuietWindow } from '#test/browser/quietWindow'
import { type Check, enterByPhone, enterLobby, newPhone } from './login'

export const rooms: Record<string, Check> = {
  async 'two players meet in a room, play, and are there again afterwards'(host, game) {
    await enterLobby(host)
    await host.tap('modes/activity')
    await host.tap('modeSelectWin/create')
    await host.tap('createTableWin/"单人对决"')
    await host.tap('createTableWin/confirm')
    await host.sees('tableWin/seat1')
    // The room number is cut out of its label: ID:4821 gives 4821, which the guest types in below.
    const room = (await host.texts()).find(text => /^ID:\d+$/.test(text))!.slice('ID:'.length)

    const context = await openQuietWindow(game.browser)
    const guest = new Player(await context.newPage(), game.address)
    await guest.open()
    await enterByPhone(guest, newPhone())
    await guest.reaches('lobbyscene')
    await guest.tap('modes/activity')
    await guest.tap('modeSelectWin/find')
    await guest.write('tableSearchWin/roomId', room)
    await guest.tap('tableSearchWin/join')
    // The guest's tap alone does not begin the battle: the host has to confirm it in his own
    // window.
    await guest.tap('tableWin/start')
    await host.tap('confirmWin/ok')
    // Both must be in the battle before it is ended, or one of them would have no result to leave.
    for (const player of [host, guest]) await player.reaches('battlescene1v1')
    game.server.console('win')
    for (const player of [host, guest]) {
      await player.tap('gameResult/back')
      await player.reaches('lobbyscene')
      // Each player goes back by his own button, and the room with its second seat must be there
      // without a new search.
      await player.sees('tableWin/seat2')
    }
    await context.close()
  },
  async 'a seat in a room outlives a reload and a lost connection'(host, { server }) {
    await enterLobby(host)
    await host.tap('modes/activity')
    await host.tap('modeSelectWin/create')
    await host.tap('createTableWin/"单人对决"')
    await host.tap('createTableWin/confirm')
    await host.sees('tableWin/seat1')
    await host.open()
    // The device knows the player, so one tap logs him in; the room has to open without being
    // looked for.
    await host.tap('homeWin/entry')
    await host.sees('tableWin/seat1')
    server.console('drop')
    // The loading view is awaited before its absence, so that the check does not pass while the
    // old connection still seems to stand.
    await host.sees('loadingView')
    await host.misses('loadingView')
    // A window that left the room as it closed would have done so by now.
    await host.page.waitForTimeout(1000)
    await host.sees('tableWin/seat1')
  },
  async 'who joined a team finds it again after a reload'(player, { server }) {
    await enterLobby(player)
    // The server plays the friend who invites, so no second window is needed.
    server.console('teaminvite')
    await player.tap('tableInviteWin/accept')
    // The words for leaving a team stand on the screen only while there is one, so they serve as
    // its sign before and after the reload.
    await player.reads('离开组队')
    await player.open()
    await player.tap('homeWin/entry')
    await player.reads('离开组队')
  },
  async 'who has opened a team finds it again after a reload'(player) {
    await enterLobby(player)
    await player.tap('modes/match')
    await player.tap('ladderWin/startArea/team')
    await player.reads('离开组队')
    await player.open()
    await player.tap('homeWin/entry')
    await player.reads('离开组队')
  },
  async 'a run of the arena is picked and played'(player, { server }) {
    await enterLobby(player)
    await player.tap('modes/activity')
    await player.tap('modeSelectWin/"竞技场"')
    await player.tap('arenaMatchView/start/start')
    await player.tap('confirmWin/ok')
    await player.tap('arenaBuildWin/heroOffer')
    await player.tap('arenaBuildWin/confirm')
    // Eight cards complete the deck, after the hero chosen above. Each round taps an offer,
    // confirms it, and waits until that offer is gone.
    for (let card = 1; card <= 8; card++) {
      await player.tap('arenaBuildWin/cardOffer')
      // The handle holds this very object and not the name. After the confirmation new offers bear
      // the same name, so a search by name could not tell whether the old one has gone.
      const offer = await player.page.evaluateHandle<{ alive: boolean }>("engine.scenes.root.find('cardOffer')")
      await player.tap('arenaBuildWin/confirm')
      // The old offers burn first.
      await player.page.waitForFunction(({ alive }) => !alive, offer)
    }
    // With the eighth card the building window closes by itself, and the same start button now
    // leads to a battle.
    await player.misses('arenaBuildWin')
    await player.tap('arenaMatchView/start/start')
    await player.tap('matchReadyWin/ready/confirm')
    await player.reaches('battlescene1v1')
    server.console('win')
    await player.reads('石杯')
  },
}
