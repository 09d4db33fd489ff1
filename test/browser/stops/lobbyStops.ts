/*
 * Covers the way into the game, from an app update and the consent question through login to the
 * lobby, and the windows that open over the lobby. Stops before login prepare the page with
 * scripts that play the part of a surrounding app. Lobby stops send a console command or tap a
 * button, then wait for the window that results. Windows that animate get a fixed pause after they
 * are seen, and its length decides which moment is shown.
 */
import { UpdateEvent } from '#hotUpdate/HotUpdatePlatform'
import { tapAway } from '#test/browser/checks/draws'
import { enterByPhone, skipOpening } from '#test/browser/checks/login'
import { newcomer } from '#test/browser/checks/tutorial'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/** Taps from the god that was received to the card. */
async function revealCard(player: Player): Promise<void> {
  await player.sees('newGet')
  // At most 40 taps with 300 ms after each, so at least 12 seconds pass before this gives up with
  // an error rather than leaving the visit at the wrong picture.
  for (let taps = 0; taps < 40; taps++) {
    // Asked before each tap, so that no further tap goes out once the card is there.
    if (await player.shows('newGet/card')) return
    await player.tapFoot()
    await player.page.waitForTimeout(300)
  }
  throw new Error('The card did not appear')
}

/** Much of it is still locked. */
async function firstLobby(player: Player, { server }: RunningGame): Promise<void> {
  // Creates a role on a new phone and meets the tutorial's start.
  await enterByPhone(player, newcomer())
  await skipOpening(player)
  await player.tap('createroleWin/create')
  await player.sees('guideInfoWin/start')
  // Sent only after the start window is there. The lobby scene is awaited next, so this command
  // takes the place of playing the tutorial.
  server.console('guide 4')
  await player.reaches('lobbyscene')
  await painted(player)
}

/**
 * The event codes are written into the script's text as values, because a script added to the page
 * cannot reach this module's imports. The update reports 9e6 of 24e6 bytes, which agrees with its
 * percent of 0.375, and sends no further event, so the progress stays there.
 */
const { NEW_VERSION_FOUND, UPDATE_PROGRESSION } = UpdateEvent
/** An app around the page that has found a new version, and stays amid its download. */
const updatingApp = `
  let tell
  const manager = {
    isInited: () => true,
    localManifest: () => ({ isLoaded: () => true }),
    onVerify() {},
    onEvent(handler) { tell = handler },
    checkUpdate() { tell({ code: ${NEW_VERSION_FOUND} }) },
    update() { tell({ code: ${UPDATE_PROGRESSION}, downloadedBytes: 9e6, totalBytes: 24e6, percent: 0.375 }) },
  }
  window.updateHost = { manifest: 'project.manifest', writablePath: () => '', createManager: () => manager }`

/** The ways in, and what the lobby shows by itself. */
export const lobbyStops: Stop[] = [
  {
    name: 'launch',
    async prepare({ page }) {
      // Only an app that brings new files shows the launch: elsewhere the login comes at once.
      await page.addInitScript(updatingApp)
    },
    // Waits for main, not for loginscene as the login stop does, since the update holds the game
    // at its launch.
    visit: player => player.reaches('main'),
  },
  {
    name: 'consent',
    async prepare({ page }) {
      // Has to be in place before the page's own scripts run, which addInitScript ensures for
      // pages loaded afterwards. The host answers 6 to getChannelType and 0 to every other call.
      await page.addInitScript('window.phoneHost = { call: method => (method === "getChannelType" ? 6 : 0) }')
    },
    visit: async player => {
      await player.sees('consent/agree')
    },
  },
  { name: 'login', visit: player => player.reaches('loginscene') },
  { name: 'login_phone', phone: true, visit: player => player.reaches('loginscene') },
  {
    name: 'login_by_phone',
    async visit(player) {
      await player.reaches('loginscene')
      await player.tap('homeWin/entry')
      await player.sees('loginPhoneWin')
    },
  },
  {
    name: 'agreement',
    async visit(player) {
      await player.reaches('loginscene')
      await player.tap('homeWin/entry')
      await player.sees('loginPhoneWin/links')
      // The links have been seen but get half a second more before the tap that opens the web
      // view.
      await player.page.waitForTimeout(500)
      await player.tap('loginPhoneWin/links', 0.5)
      await player.sees('loginPhoneWin/webView')
      await player.page.waitForTimeout(500)
    },
  },
  { name: 'lobby', visit: lobby },
  { name: 'lobby_phone', phone: true, visit: lobby },
  { name: 'lobby_locked_phone', phone: true, visit: firstLobby },
  {
    name: 'announcements',
    async visit(player) {
      await lobby(player)
      await player.tap('left/function3')
      await player.sees('announceWin')
    },
  },
  {
    name: 'confirm',
    async visit(player) {
      await lobby(player)
      // The confirmation is reached by the Escape key; no button is tapped.
      await player.page.keyboard.press('Escape')
      await player.sees('confirmWin')
    },
  },
  {
    name: 'new_hero',
    async visit(player, game) {
      await lobby(player)
      game.server.console('reveal')
      await player.sees('newGet')
      // He comes out of the dark first.
      await player.page.waitForTimeout(2500)
    },
  },
  {
    name: 'new_card',
    async visit(player, game) {
      await lobby(player)
      game.server.console('reveal')
      // Starts from the same reveal command as new_hero, but taps on until the card shows.
      await revealCard(player)
    },
  },
  {
    name: 'reward',
    async visit(player, game) {
      await lobby(player)
      game.server.console('grant 10017 3')
      await player.sees('getItem')
    },
  },
  {
    name: 'level_up',
    async visit(player, game) {
      await lobby(player)
      game.server.console('level 20')
      await player.sees('levelUpgradeWin')
    },
  },
  {
    name: 'prompt',
    async visit(player) {
      await lobby(player)
      await player.tap('modes/adventure')
      // Waits for the text meaning "unlock" instead of a window: tapping this mode answers with a
      // message.
      await player.reads('解锁')
      await player.page.waitForTimeout(800)
    },
  },
  {
    name: 'vip_active',
    async visit(player, game) {
      await lobby(player)
      game.server.console('vip 10')
      await player.sees('vipUpgradeWin')
      // Goes on once the VIP window has been seen, whereas vip_rise among the recharge stops stays
      // with it.
      await tapAway(player, 'levelUpgradeWin')
    },
  },
  {
    name: 'marquee',
    async visit(player, game) {
      await lobby(player)
      game.server.console('marquee')
      await player.sees('marqueeSystem')
      // Seeing the marquee says only that it is there; these three seconds decide how far it has
      // run.
      await player.page.waitForTimeout(3000)
    },
  },
  {
    name: 'reward_list',
    phone: true,
    async visit(player, game) {
      await lobby(player)
      // Three grants go out without a wait in between, and a single getItem is awaited for them.
      // The reward stop sends only the first of these items.
      for (const item of [10017, 10061, 10014]) game.server.console(`grant ${item} 3`)
      await player.sees('getItem')
    },
  },
]
