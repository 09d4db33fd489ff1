// Pictures of the named screens in shots/: npm run tour [-- --phone, --tablet or --740x300, parts of names ...]
import { mkdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { BrowserContext, BrowserContextOptions, Page } from 'playwright-core'
import { Player } from '#test/browser/Player'
import { playAll, type RunningGame } from '#test/browser/runningGame'
import { findStops, type Stop } from '#test/browser/stops/stops'

const stopTimeoutSeconds = 60
const pictureTimeoutSeconds = 20

/** A window of the design's own shape, a long phone as small as it is, and a tablet. */
const shapes: Record<string, BrowserContextOptions> = {
  desktop: { viewport: { width: 1600, height: 900 } },
  phone: { viewport: { width: 900, height: 405 }, deviceScaleFactor: 20 / 9, hasTouch: true, isMobile: true },
  tablet: { viewport: { width: 1200, height: 900 } },
}
/** Any other touch screen: its small pictures are taken large enough to judge them. */
const size = process.argv.map(word => /^--(\d+)x(\d+)$/.exec(word)).find(found => found)
if (size) {
  const [width, height] = [Number(size[1]), Number(size[2])]
  const deviceScaleFactor = Math.max(1, 900 / height)
  shapes[size[0].slice(2)] = { viewport: { width, height }, deviceScaleFactor, hasTouch: true, isMobile: true }
}
/** Shows every stop as one of them does. */
const device = Object.keys(shapes).find(name => process.argv.includes(`--${name}`))
const folder = fileURLToPath(new URL('../shots/', import.meta.url))

/** What hangs is given up, so that the tour always ends. */
function within<T>(seconds: number, work: Promise<T>): Promise<T> {
  let timer: NodeJS.Timeout
  const late = new Promise<never>((_, fail) => {
    timer = setTimeout(() => fail(new Error(`took longer than ${seconds} s`)), seconds * 1000)
  })
  return Promise.race([work, late]).finally(() => clearTimeout(timer))
}

const contexts = new Map<string, BrowserContext>()

/** Pictures that one stop had painted are there for the next; all else is as on a new device. */
async function newPage({ browser, address }: RunningGame, shape: string): Promise<Page> {
  const key = `${shape} ${address}`
  const context = contexts.get(key) ?? (await browser.newContext(shapes[shape]))
  contexts.set(key, context)
  const page = await context.newPage()
  await page.addInitScript(() => {
    if (!sessionStorage.length) localStorage.clear()
    sessionStorage.setItem('visited', 'true')
  })
  return page
}

async function photograph({ name, prepare, visit, ...stop }: Stop, game: RunningGame): Promise<boolean> {
  const shape = device ?? (stop.phone ? 'phone' : 'desktop')
  const file = `${name}${device ? `_${device}` : ''}.png`
  const page = await newPage(game, shape)
  const player = new Player(page, game.address)
  const faults: unknown[] = []
  const attempt = (seconds: number, work: () => Promise<unknown>) =>
    within(seconds, work()).catch(error => faults.push(error))
  await attempt(stopTimeoutSeconds, async () => {
    await prepare?.(player)
    await player.open(`?native=${shape === 'desktop' ? 0 : 1}`)
    await visit(player, game)
    await player.page.waitForTimeout(700)
    await player.page.waitForSelector('canvas[data-painted=true]')
  })
  await attempt(pictureTimeoutSeconds, () => player.page.screenshot({ path: folder + file }))
  console.log(`shots/${file}`)
  for (const fault of [...faults, ...player.errors]) console.error(`  ${fault}`)
  await attempt(pictureTimeoutSeconds, () => page.close())
  return faults.length === 0
}

mkdirSync(folder, { recursive: true })
const stops = await findStops()
const wanted = process.argv.slice(2).filter(word => !word.startsWith('--'))
const chosen = stops.filter(({ name }) => wanted.length === 0 || wanted.some(part => name.includes(part)))
if (chosen.length === 0) console.error(`There is no such stop among: ${stops.map(({ name }) => name).join(', ')}`)
let missed = chosen.length === 0 ? 1 : 0
await playAll(chosen, async (stop, game) => {
  if (!(await photograph(stop, game))) missed++
})
process.exit(missed > 0 ? 1 : 0)
