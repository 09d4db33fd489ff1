// One picture of one address: tsx tools/shot.ts <url> <file.png> [width] [height] [seconds]
import { startChromium } from './chromium'

/**
 * Loads the address in Chromium, lets it run for the given seconds and saves what the window
 * shows, printing errors on the way without stopping.
 */
const [url, file, width = '1600', height = '900', seconds = '2'] = process.argv.slice(2)
const browser = await startChromium()
const page = await browser.newPage({ viewport: { width: Number(width), height: Number(height) } })
// The listeners are set before goto, or errors during loading would be missed.
page.on('console', message => {
  if (message.type() === 'error') console.error(message.text())
})
page.on('response', response => {
  if (response.status() >= 400) console.error(response.status(), response.url())
})
page.on('pageerror', error => console.error(error))
await page.goto(url!)
await page.waitForTimeout(Number(seconds) * 1000)
await page.screenshot({ path: file })
await browser.close()
