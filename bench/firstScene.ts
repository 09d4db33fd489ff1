import { gzipSync } from 'node:zlib'
import type { Browser, Request } from 'playwright-core'

interface Launch {
  scene: string
  /** until none of its pictures is missing */
  seconds: number
  /** of all files that were asked for until then, by name */
  kilobytes: Map<string, number>
}

const weightOf = (url: string, body: Buffer) => (url.endsWith('.woff2') ? body.length : gzipSync(body).length) / 1024

/** Notes when the first scene is complete, by the page's own clock. */
const watch = `
  new MutationObserver((_, observer) => {
    const { scene, painted } = document.querySelector('canvas')?.dataset ?? {}
    if (!scene || painted !== 'true') return
    observer.disconnect()
    window.complete = { scene, at: performance.timeOrigin + performance.now(), seconds: performance.now() / 1000 }
  }).observe(document, { subtree: true, childList: true, attributes: true })
`

/** One visit of a browser that was never here. */
async function launch(browser: Browser, address: string): Promise<Launch> {
  const context = await browser.newContext({ viewport: { width: 1600, height: 900 } })
  const requests = new Map<string, Request>()
  context.on('requestfinished', request => requests.set(request.url(), request))
  const page = await context.newPage()
  await page.addInitScript(watch)
  await page.goto(address)
  await page.waitForFunction('window.complete', null, { timeout: 60_000 })
  const { scene, at, seconds } = await page.evaluate<{ scene: string; at: number; seconds: number }>('complete')
  const kilobytes = new Map<string, number>()
  for (const [url, request] of requests) {
    if (request.timing().startTime > at) continue
    const body = await request.response().then(response => response?.body())
    if (body) kilobytes.set(new URL(url).pathname, weightOf(url, body))
  }
  await context.close()
  return { scene, seconds, kilobytes }
}

/** How soon the first complete scene stands, whichever it is, and what has to be loaded for it. */
export async function benchFirstScene(browser: Browser, address: string, times = 5): Promise<void> {
  const launches: Launch[] = []
  for (let i = 0; i < times; i++) launches.push(await launch(browser, address))
  launches.sort((a, b) => a.seconds - b.seconds)
  const { scene, seconds, kilobytes } = launches[times >> 1]!
  const sum = (ending: string) => {
    let total = 0
    for (const [name, size] of kilobytes) if (name.endsWith(ending)) total += size
    return Math.round(total)
  }
  console.log(`first complete scene: ${scene}, ${seconds.toFixed(2)} s (fastest ${launches[0]!.seconds.toFixed(2)} s)`)
  console.log(`first load, compressed: ${sum('')} KB, of that scripts ${sum('.js')} KB, fonts ${sum('.woff2')} KB`)
}
