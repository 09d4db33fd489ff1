// The game in a real browser: what the engine draws, and the ways in, played against the game server.
import { mkdirSync, writeFileSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { battles } from '#test/browser/battle'
import { deliveries } from '#test/browser/checks/delivered'
import { draws } from '#test/browser/checks/draws'
import { frames, slowFrames } from '#test/browser/checks/frames'
import { guilds } from '#test/browser/checks/guilds'
import { type Check, logins } from '#test/browser/checks/login'
import { matches } from '#test/browser/checks/match'
import { payments } from '#test/browser/checks/payments'
import { people } from '#test/browser/checks/people'
import { picks } from '#test/browser/checks/picks'
import { purchases } from '#test/browser/checks/purchases'
import { rooms } from '#test/browser/checks/rooms'
import { sessions } from '#test/browser/checks/session'
import { checkStage } from '#test/browser/checks/stage'
import { travels } from '#test/browser/checks/travels'
import { troubles } from '#test/browser/checks/trouble'
import { tutorials } from '#test/browser/checks/tutorial'
import { webkits } from '#test/browser/checks/webkit'
import { lessons } from '#test/browser/lesson'
import { Player } from '#test/browser/Player'
import { openQuietWindow } from '#test/browser/quietWindow'
import { playAll, type RunningGame } from '#test/browser/runningGame'
import { expectNoFaults } from '#test/faults'

const stage = 'the stage draws what it should'
/** Battles take longest: begun last, one would hold up the end. */
const checks: Record<string, Check> = {
  ...battles,
  ...frames,
  ...picks,
  [stage]: ({ page, address }) => checkStage(page, address),
  ...logins,
  ...sessions,
  ...matches,
  ...rooms,
  ...lessons,
  ...payments,
  ...purchases,
  ...draws,
  ...people,
  ...guilds,
  ...troubles,
  ...deliveries,
  ...webkits,
}
/** They take minutes, and are played when they are asked for by name. */
const journeys: Record<string, Check> = { ...tutorials, ...travels, ...slowFrames }
const only = process.argv[2]
const chosen = only
  ? Object.entries({ ...checks, ...journeys }).filter(([name]) => name.includes(only))
  : Object.entries(checks)
const failed: [string, Check][] = []

/** What stood on the screen often tells why, in a size that can be read. */
async function keepPicture(page: Page, name: string): Promise<void> {
  const path = `shots/failed/${name.replace(/\W+/g, '_')}.png`
  try {
    const devtools = await page.context().newCDPSession(page)
    const screen = { width: 1600, height: 900, deviceScaleFactor: 1, mobile: false }
    await devtools.send('Emulation.setDeviceMetricsOverride', screen)
    await page.waitForTimeout(2000)
    const { data } = await devtools.send('Page.captureScreenshot')
    mkdirSync('shots/failed', { recursive: true })
    writeFileSync(path, data, 'base64')
    console.log(path)
  } catch {}
}

async function run([name, check]: [string, Check], game: RunningGame): Promise<void> {
  const context = await (name === stage ? game.browser.newContext() : openQuietWindow(game.browser))
  const player = new Player(await context.newPage(), game.address)
  const began = Date.now()
  const took = () => `${Math.round((Date.now() - began) / 1000)} s`.padStart(6)
  try {
    await check(player, game)
    if (player.errors.length > 0) throw new Error(`errors in the console:\n${player.errors.join('\n')}`)
    console.log(`ok     ${took()}  ${name}`)
  } catch (error) {
    failed.push([name, check])
    console.log(
      `FAILED ${took()}  ${name}\n${error instanceof Error ? error.message : error}\n${player.errors.join('\n')}`,
    )
    await keepPicture(player.page, name)
  }
  // A check that failed leaves its second player behind.
  await Promise.all(game.browser.contexts().map(each => each.close()))
}

const pages = ['index.html', 'test/browser/checks/stage.html']
await playAll(chosen, run, pages)
// Many games side by side can keep one of them waiting too long: what failed is played once more by itself.
const again = failed.splice(0)
if (again.length > 0) {
  console.log('\nonce more:')
  await playAll(again, run, pages)
}
// However a check that was played once more has ended.
expectNoFaults()
process.exit(failed.length > 0 || chosen.length === 0 ? 1 : 0)
