import { gzipSync } from 'node:zlib'
import type { Browser, Request } from 'playwright-core'

interface Launch {
  scene: string
  /** until none of its pictures is missing */
  seconds: number
  /** of them the page stood still until the graphics had answered: long where the processor draws */
  waiting: number
  /** of all files that had come until then, by name */
  kilobytes: Map<string, number>
}

interface Complete {
  scene: string
  at: number
  seconds: number
  waiting: number
}

const done = 'complete '
const weightOf = (url: string, body: Buffer) => (url.endsWith('.woff2') ? body.length : gzipSync(body).length) / 1024

/** Tells when the first scene is complete, by the page's own clock; asking for it again and again would slow the page. */
const watch = `
  let waiting = 0
  const measure = (type, name) => {
    const call = type.prototype[name]
    type.prototype[name] = function (...values) {
      const start = performance.now()
      try {
        return call.apply(this, values)
      } finally {
        waiting += (performance.now() - start) / 1000
      }
    }
  }
  measure(HTMLCanvasElement, 'getContext')
  for (const name of ['getExtension', 'getProgramParameter', 'texSubImage2D']) measure(WebGL2RenderingContext, name)
  new MutationObserver((_, observer) => {
    const { scene, painted } = document.querySelector('canvas')?.dataset ?? {}
    if (!scene || painted !== 'true') return
    observer.disconnect()
    console.log('${done}' + JSON.stringify({ scene, at: performance.timeOrigin + performance.now(), seconds: performance.now() / 1000, waiting }))
  }).observe(document, { subtree: true, childList: true, attributes: true })
`

/** So slow that what comes after the first scene comes after it. The files travel here as they are, not compressed. */
const slowLine = { offline: false, latency: 50, downloadThroughput: 200_000, uploadThroughput: 200_000 }

/** One visit of a browser that was never here. */
async function launch(browser: Browser, address: string, isSlow = false): Promise<Launch> {
  const context = await browser.newContext({ viewport: { width: 1600, height: 900 } })
  const requests = new Map<string, Request>()
  context.on('requestfinished', request => {
    // A worker that asks again for what the page has is told that it did not change.
    if (!requests.has(request.url())) requests.set(request.url(), request)
  })
  const page = await context.newPage()
  if (isSlow) {
    const session = await context.newCDPSession(page)
    await session.send('Network.enable')
    await session.send('Network.emulateNetworkConditions', slowLine)
  }
  await page.addInitScript(watch)
  const complete = page.waitForEvent('console', { predicate: line => line.text().startsWith(done), timeout: 60_000 })
  await page.goto(address, { waitUntil: 'commit' })
  const { scene, at, seconds, waiting } = JSON.parse((await complete).text().slice(done.length)) as Complete
  const kilobytes = new Map<string, number>()
  for (const [url, request] of requests) {
    const { startTime, responseEnd } = request.timing()
    if (startTime + responseEnd > at) continue
    const response = await request.response()
    if (response?.ok()) kilobytes.set(new URL(url).pathname, weightOf(url, await response.body()))
  }
  await context.close()
  return { scene, seconds, waiting, kilobytes }
}

/** How soon the first complete scene stands, whichever it is, and what has to be loaded for it. */
export async function benchFirstScene(browser: Browser, address: string, times = 5): Promise<void> {
  const launches: Launch[] = []
  for (let i = 0; i < times; i++) launches.push(await launch(browser, address))
  launches.sort((a, b) => a.seconds - b.seconds)
  const { scene, seconds, waiting } = launches[times >> 1]!
  const { kilobytes } = await launch(browser, address, true)
  const sum = (ending: string) => {
    let total = 0
    for (const [name, size] of kilobytes) if (name.endsWith(ending)) total += size
    return Math.round(total)
  }
  console.log(`first complete scene: ${scene}, ${seconds.toFixed(2)} s (fastest ${launches[0]!.seconds.toFixed(2)} s)`)
  console.log(`of that the page waited for the graphics: ${waiting.toFixed(2)} s`)
  console.log(`first load, compressed: ${sum('')} KB, of that scripts ${sum('.js')} KB, fonts ${sum('.woff2')} KB`)
}
