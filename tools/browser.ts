// The game in a real browser: what the engine draws, and the ways in, played against the game server.
import { battles } from '../test/browser/battle'
import { type Check, logins } from '../test/browser/login'
import { matches } from '../test/browser/match'
import { Player } from '../test/browser/Player'
import { picks } from '../test/browser/picks'
import { rooms } from '../test/browser/rooms'
import { runGame } from '../test/browser/runningGame'
import { sessions } from '../test/browser/session'
import { checkStage } from '../test/browser/stage'
import { troubles } from '../test/browser/trouble'

const game = await runGame(['index.html', 'test/browser/stage.html'])
const checks: Record<string, Check> = {
  'the stage draws what it should': ({ page }) => checkStage(page, game.address),
  ...logins,
  ...sessions,
  ...picks,
  ...battles,
  ...matches,
  ...rooms,
  ...troubles,
}
const only = process.argv[2] ?? ''
let failures = 0
for (const [name, check] of Object.entries(checks)) {
  if (!name.includes(only)) continue
  const context = await game.browser.newContext({ viewport: { width: 1600, height: 900 } })
  const player = new Player(await context.newPage(), game.address)
  try {
    await check(player, game)
    if (player.errors.length > 0) throw new Error(`errors in the console:\n${player.errors.join('\n')}`)
    console.log(`ok      ${name}`)
  } catch (error) {
    failures++
    console.log(`FAILED  ${name}\n${error instanceof Error ? error.message : error}\n${player.errors.join('\n')}`)
  }
  await context.close()
}
await game.close()
process.exit(failures > 0 ? 1 : 0)
