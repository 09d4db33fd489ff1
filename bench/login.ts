/*
 * Takes one player through the built game: log in, reach the lobby, measure frames, then compare
 * the heap before and after many battles and logins. The page is steered by taps and evaluated
 * calls, the server by words to its console. The order matters, as fight and logInAgain both start
 * from the lobby and lead back to it.
 */
import type { Browser } from 'playwright-core'
import type { RunningServer } from '#server/index'
import { enterByPhone } from '#test/browser/checks/login'
import { Player } from '#test/browser/Player'

const loginCount = 10
const battleCount = 20

/** How soon a player gets in, what lists and tables cost, and whether battles and log-outs leave anything behind. */
export async function benchLogin(browser: Browser, address: string, server: RunningServer): Promise<void> {
  const context = await browser.newContext({ viewport: { width: 1600, height: 900 } })
  const player = new Player(await context.newPage(), address)
  // The browser's tools would keep every message that is logged.
  await player.page.addInitScript('console.log = () => {}')
  await player.open('bench/game.html?native=0')
  await enterByPhone(player, '13900000001')
  // The clock starts after enterByPhone has resolved, so opening the page and entering the number
  // are not counted.
  const start = performance.now()
  await player.reaches('lobbyscene')
  console.log(`login answer to complete lobby: ${((performance.now() - start) / 1000).toFixed(2)} s`)
  await benchFrames(player)
  await benchMemory('battles', battleCount, player, () => fight(player, server))
  await benchMemory('logins', loginCount, player, () => logInAgain(player, server))
  await context.close()
}

async function benchFrames({ page }: Player): Promise<void> {
  // Sent as text because scrollHeroes exists only on the page's window. Of its 60 frames, measure
  // averages the middle 36.
  const list = await page.evaluate<number>('scrollHeroes(1000, 60)')
  console.log(`frame while 1,000 heroes scroll by: ${list.toFixed(2)} ms`)
  const table = await page.evaluate<number>('fillTable(60)')
  console.log(`frame of a table of eight: ${table.toFixed(2)} ms`)
}

/** What is still held after something was done so often; the first time loads what stays. */
async function benchMemory(name: string, count: number, { page }: Player, act: () => Promise<void>): Promise<void> {
  const session = await page.context().newCDPSession(page)
  const memory = async () => {
    // Without a collection first, garbage not yet cleared would count as held.
    await session.send('HeapProfiler.collectGarbage')
    return (await session.send('Runtime.getHeapUsage')).usedSize / 1024 / 1024
  }
  // Runs before the first reading, so 20 counted battles are 21 in all.
  await act()
  const before = await memory()
  for (let i = 0; i < count; i++) await act()
  const after = await memory()
  console.log(`memory after ${count} ${name}: ${after.toFixed(1)} MB, before ${before.toFixed(1)} MB`)
}

async function fight(player: Player, server: RunningServer): Promise<void> {
  server.console('battle')
  await player.reaches('battlescene1v1')
  await player.page.waitForTimeout(1000)
  server.console('win')
  await player.page.waitForTimeout(500)
  await player.page.evaluate('toLobby()')
  await player.reaches('lobbyscene')
}

async function logInAgain(player: Player, server: RunningServer): Promise<void> {
  await player.page.waitForTimeout(500)
  server.console('kick')
  await player.reaches('loginscene')
  await player.tap('confirmWin/ok')
  await player.tap('homeWin/entry')
  await player.reaches('lobbyscene')
}
