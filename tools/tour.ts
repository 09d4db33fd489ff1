// Pictures of the named screens in shots/: npm run tour [-- part of a name]
import { mkdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { Player } from '../test/browser/Player'
import { runGame } from '../test/browser/runningGame'
import { stops } from '../test/browser/stops'

const folder = fileURLToPath(new URL('../shots/', import.meta.url))
mkdirSync(folder, { recursive: true })
const wanted = process.argv[2] ?? ''
const game = await runGame()
for (const { name, phone = false, prepare, visit } of stops) {
  if (!name.includes(wanted)) continue
  // A long phone, or a window of the design's own shape.
  const context = await game.browser.newContext({ viewport: { width: phone ? 2000 : 1600, height: 900 } })
  const player = new Player(await context.newPage(), game.address)
  try {
    await prepare?.(player)
    await player.open(`?native=${phone ? 1 : 0}`)
    await visit(player, game)
    await player.page.waitForTimeout(700)
  } catch (error) {
    console.error(`${name}: ${error}`)
    process.exitCode = 1
  }
  await player.page.screenshot({ path: `${folder}${name}.png` })
  console.log(`shots/${name}.png`)
  for (const error of player.errors) console.error(`  ${error}`)
  await context.close()
}
await game.close()
process.exit()
