// Pictures of the gallery's pages in shots/: npm run gallery -- [--phone] <name> ...
import { mkdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { runGame } from '#test/browser/runningGame'

const folder = fileURLToPath(new URL('../shots/', import.meta.url))
mkdirSync(folder, { recursive: true })
const names = process.argv.slice(2).filter(name => name !== '--phone')
const phone = process.argv.includes('--phone')
/**
 * Serves only the gallery page; one browser page is reused for all names, so each picture replaces
 * the last scene.
 */
const game = await runGame(['gallery/index.html'])
const page = await game.browser.newPage(
  phone
    ? { viewport: { width: 900, height: 405 }, deviceScaleFactor: 20 / 9, hasTouch: true, isMobile: true }
    : { viewport: { width: 1600, height: 900 } },
)
page.on('pageerror', error => console.error(`  ${error.stack ?? error}`))
page.on('console', message => {
  if (message.type() === 'error') console.error(`  ${message.text()}`)
})
for (const name of names) {
  // Until the page comes, the canvas still tells of the empty scene before it.
  const painted = `canvas[data-scene="gallery ${name}"][data-painted=true]`
  const file = `${name.replaceAll('/', '_')}${phone ? '_phone' : ''}.png`
  console.log(`shots/${file}`)
  try {
    await page.goto(
      new URL(`gallery/index.html?bare&native=${Number(phone)}&page=${encodeURIComponent(name)}`, game.address).href,
    )
    await page.waitForSelector('body[data-is-built]', { timeout: 120_000 })
    await page.waitForSelector(painted, { timeout: 60_000 })
    // The canvas may count as painted and then change again, so after a second's rest it must be
    // painted still, or become so once more.
    await page.waitForTimeout(1000)
    await page.waitForSelector(painted, { timeout: 60_000 })
  } catch (error) {
    // A page that fails does not stop the others. Its picture is taken all the same and shows how
    // far it came.
    console.error(`  ${error}`)
    process.exitCode = 1
  }
  await page.screenshot({ path: folder + file })
}
await game.close()
// Called without a code, this keeps the exit code 1 that a failed page has set.
process.exit()
