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
  const session = await context.newCDPSession(player.page)
  // The browser's tools would keep every message that is logged.
  await player.page.addInitScript('console.log = () => {}')
  const seconds = async (reach: () => Promise<void>) => {
    const start = performance.now()
    await reach()
    return ((performance.now() - start) / 1000).toFixed(2)
  }
  const memory = async () => {
    await session.send('HeapProfiler.collectGarbage')
    return (await session.send('Runtime.getHeapUsage')).usedSize / 1024 / 1024
  }

  await player.open('bench/game.html?native=0')
  await enterByPhone(player, '13900000001')
  const toLobby = await seconds(() => player.reaches('lobbyscene'))
  console.log(`login answer to complete lobby: ${toLobby} s`)

  const frame = await player.page.evaluate<number>('scrollHeroes(1000, 60)')
  console.log(`frame while 1,000 heroes scroll by: ${frame.toFixed(2)} ms`)
  const table = await player.page.evaluate<number>('fillTable(60)')
  console.log(`frame of a table of eight: ${table.toFixed(2)} ms`)

  const fight = async () => {
    server.console('battle')
    await player.reaches('battlescene1v1')
    await player.page.waitForTimeout(1000)
    server.console('win')
    await player.page.waitForTimeout(500)
    await player.page.evaluate('toLobby()')
    await player.reaches('lobbyscene')
  }
  await fight()
  const peace = await memory()
  for (let i = 0; i < battleCount; i++) await fight()
  console.log(`memory after ${battleCount} battles: ${(await memory()).toFixed(1)} MB, before ${peace.toFixed(1)} MB`)

  const again = async () => {
    await player.page.waitForTimeout(500)
    server.console('kick')
    await player.reaches('loginscene')
    await player.tap('confirmWin/ok')
    await player.tap('homeWin/entry')
    await player.reaches('lobbyscene')
  }
  await again()
  const before = await memory()
  for (let i = 0; i < loginCount; i++) await again()
  const after = await memory()
  console.log(`memory after ${loginCount} logins: ${after.toFixed(1)} MB, before ${before.toFixed(1)} MB`)
  await context.close()
}
