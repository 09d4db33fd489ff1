/*
 * Shows where diamonds are bought, the VIP page, the daily cards and the rise to a new VIP level.
 * The first three are tabs of one window, opened by the plus beside the diamonds in the lobby.
 * Buying goes on from the first tab to the choice of payment and then to a web view. The rise does
 * not need that window, as a console command brings it up.
 */
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/**
 * Tabs count from 1, and 1 is already open, so only 2 (VIP) and 3 (daily cards) are tapped. Stops
 * call this through an arrow function: given directly, it would take the visit's second argument,
 * the game, for `tab`.
 */
async function recharge(player: Player, tab = 1): Promise<void> {
  await lobby(player)
  await player.tap('currencyview/diamonds/add')
  await player.sees('rechargeWin')
  if (tab > 1) await player.tap(`rechargeWin/tab_${tab}`)
  await painted(player)
}

async function choosePayment(player: Player): Promise<void> {
  await recharge(player)
  // Any visit beyond this point depends on this offer being on the first tab.
  await player.tap('rechargeWin/recharge_190')
  await player.sees('rechargeChannelWin')
  await painted(player)
}

async function risen(player: Player, game: RunningGame): Promise<void> {
  await lobby(player)
  game.server.console('vip 6')
  await player.sees('vipUpgradeWin')
  // The window is seen early in its showing; the long pause lets the rise play on before the
  // picture.
  await player.page.waitForTimeout(4500)
}

/** Where money turns into diamonds, VIP levels and daily cards. */
export const rechargeStops: Stop[] = [
  { name: 'recharge', visit: player => recharge(player) },
  { name: 'recharge_phone', phone: true, visit: player => recharge(player) },
  { name: 'recharge_pay', visit: choosePayment },
  {
    name: 'recharge_checkout',
    async visit(player) {
      await choosePayment(player)
      await player.tap('rechargeChannelWin/pay')
      // The checkout is a web view laid over the game, so its content is given a fixed time to
      // load instead of painted.
      await player.sees('webView')
      await player.page.waitForTimeout(1500)
    },
  },
  { name: 'vip', visit: player => recharge(player, 2) },
  { name: 'vip_phone', phone: true, visit: player => recharge(player, 2) },
  {
    name: 'vip_ways',
    async visit(player) {
      await recharge(player, 2)
      // The guide button is on the VIP page, hence tab 2 first.
      await player.tap('rechargeWin/guide')
      await player.sees('vipGuildView')
      await painted(player)
    },
  },
  { name: 'vip_rise', visit: risen },
  { name: 'vip_rise_phone', phone: true, visit: risen },
  { name: 'daily_cards', visit: player => recharge(player, 3) },
  { name: 'daily_cards_phone', phone: true, visit: player => recharge(player, 3) },
]
