import type { Browser } from 'playwright-core'
import { ModeFilterType } from '#common/GameEnum'
import { newPhone } from '#test/browser/checks/login'
import { Player } from '#test/browser/Player'
import { slowDown } from '#test/browser/slowDevice'
import { lobbyOf } from '#test/browser/visits'
import { type WindowKey, WindowKeys } from '#ui/windows/WindowKeys'

/** Seconds after the tap. */
interface Times {
  /** The player sees the window instead of what was there before. */
  seen: number
  /** None of its pictures is missing. */
  whole: number
}

interface Opening extends Times {
  name: string
}

/** What the lobby's buttons open, and with what. */
const windows: readonly [key: WindowKey, ...args: unknown[]][] = [
  [WindowKeys.LADDERWIN, 0, 0, ModeFilterType.LADDER],
  [WindowKeys.MODESELECTWIN, ModeFilterType.ACTIVITY],
  [WindowKeys.SHOP],
  [WindowKeys.shopCardPrefab],
  [WindowKeys.RECRUIT],
  [WindowKeys.RECHARGE, 2],
  [WindowKeys.USER],
  [WindowKeys.MAIL],
  [WindowKeys.SETTING],
  [WindowKeys.CHAT],
  [WindowKeys.BAG],
  [WindowKeys.BUILDWIN],
  [WindowKeys.ILLUSTRATEDBOOK],
  [WindowKeys.HEROBOOKWIN],
  [WindowKeys.QUEST],
  [WindowKeys.SIGNIN],
  [WindowKeys.BATTLEPASS],
  [WindowKeys.RANK],
  [WindowKeys.GuildWin],
  [WindowKeys.GUIDEBOOK],
  [WindowKeys.AnnounceWin],
  [WindowKeys.ACTIVITYCENTER],
  [WindowKeys.ACTIVITYFIRSTCHARGE],
  [WindowKeys.ACTIVITYSEVENSHOP],
  [WindowKeys.ZSLWin],
]

/** How many times slower than this machine the player's device is. */
const slowness = 4
/** Slow painters take long, and a third of the windows tells enough of them. */
const share = 3

/** Each by a player whose browser was never here. */
async function openAll(browser: Browser, address: string, slowPainters: boolean): Promise<Opening[]> {
  const openings: Opening[] = []
  for (const window of slowPainters ? windows.filter((_, i) => i % share === 0) : windows) {
    const context = await browser.newContext({ viewport: { width: 1600, height: 900 } })
    const player = new Player(await context.newPage(), address)
    if (slowPainters) await slowDown(player.page, slowness)
    const devtools = await context.newCDPSession(player.page)
    const slowPage = (rate: number) => devtools.send('Emulation.setCPUThrottlingRate', { rate })
    // The way to the lobby does not count.
    await slowPage(1)
    await player.open('bench/game.html?native=0')
    await lobbyOf(player, newPhone('137'))
    await slowPage(slowness)
    const name = window[0].slice(window[0].lastIndexOf('/') + 1)
    openings.push({ name, ...(await player.page.evaluate<Times>(`openWindow(...${JSON.stringify(window)})`)) })
    await context.close()
  }
  return openings
}

function tell(openings: readonly Opening[], what: keyof Times): string {
  const slowestFirst = openings.toSorted((a, b) => b[what] - a[what])
  const slowest = slowestFirst.slice(0, 3).map(each => `${each.name} ${each[what].toFixed(2)}`)
  return `${what} after ${slowestFirst[slowestFirst.length >> 1]![what].toFixed(2)} s (slowest: ${slowest.join(', ')})`
}

/** How soon the window of a tap is there, for half of them and for the slowest. */
export async function benchWindows(browser: Browser, address: string): Promise<void> {
  for (const slowPainters of [false, true]) {
    const openings = await openAll(browser, address, slowPainters)
    const slow = slowPainters ? 'page and painters' : 'page'
    console.log(`windows, ${slow} ${slowness} times slower: ${tell(openings, 'seen')}; ${tell(openings, 'whole')}`)
  }
}
