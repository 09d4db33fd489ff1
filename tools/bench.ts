// Prints figures: npm run bench [-- battles [GOD | lessons | spirits] | evenings | difficulty [MODE] | messages | crowd | waiting | frames | start | login | windows]
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Browser, Page } from 'playwright-core'
import { build, preview } from 'vite'
import { type RunningServer, startServer } from '#server/index'
import { benchBattles } from '../bench/battles'
import { benchCrowd } from '../bench/crowd'
import { benchDifficulty } from '../bench/difficulty'
import { benchEvenings } from '../bench/evenings'
import { benchFirstScene } from '../bench/firstScene'
import { benchLogin } from '../bench/login'
import { benchMessages } from '../bench/messages'
import { benchWaiting } from '../bench/waiting'
import { benchWindows } from '../bench/windows'
import { startChromium } from './chromium'

interface Site {
  browser: Browser
  address: string
  game: RunningServer
}

const frames = 120
const rounds = 3
const switches = 50

const root = fileURLToPath(new URL('..', import.meta.url))
/**
 * Sorts a copy, since `sort` works in place. The middle of 5, 1, 3 is 3; an even count gives the
 * upper of the two middle values.
 */
const middle = (numbers: number[]) => [...numbers].sort((a, b) => a - b)[numbers.length >> 1]!

async function open(browser: Browser, address: string, slowness = 1): Promise<Page> {
  const page = await browser.newPage({ viewport: { width: 800, height: 450 } })
  page.on('pageerror', error => console.error(error))
  await page.goto(address)
  // Waits for the page to report itself ready before slowing the CPU, so loading runs at full
  // speed and only what follows is throttled.
  await page.waitForFunction('window.ready')
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowness })
  return page
}

/**
 * Engine and bare pages take turns within each round, so that a change in the machine's load
 * touches both alike, and each measurement gets a fresh page. The middle of the three rounds
 * discards a single outlier. With medians of 3 ms and 2 ms the last figure is 1.50: the engine
 * takes half as long again.
 */
async function frameCost(browser: Browser, address: string, slowness: number): Promise<string> {
  const costs = { engine: [] as number[], bare: [] as number[] }
  for (let round = 0; round < rounds; round++) {
    for (const name of ['engine', 'bare'] as const) {
      const page = await open(browser, `${address}bench/${name}.html`, slowness)
      costs[name].push(await page.evaluate(`run(${frames})`))
      await page.close()
    }
  }
  const [ours, theirs] = [middle(costs.engine), middle(costs.bare)]
  return `${ours.toFixed(2)} ms, bare PixiJS ${theirs.toFixed(2)} ms: ${(ours / theirs).toFixed(2)}`
}

async function memory(browser: Browser, address: string): Promise<void> {
  const page = await open(browser, `${address}bench/engine.html`)
  const session = await page.context().newCDPSession(page)
  const used = async () => {
    // Garbage is collected first, so that the figure counts what is still held and not what merely
    // awaits collection.
    await session.send('HeapProfiler.collectGarbage')
    return (await session.send('Runtime.getHeapUsage')).usedSize / 1024 / 1024
  }
  // A few switches before the first reading let one-time allocations happen, so that they do not
  // look like growth over the fifty that follow.
  await page.evaluate('switchScenes(5)')
  const before = await used()
  await page.evaluate(`switchScenes(${switches})`)
  const after = await used()
  console.log(`memory after ${switches} scene switches: ${after.toFixed(1)} MB, before ${before.toFixed(1)} MB`)
  await page.close()
}

function messages(): void {
  const { whole, codec, ratio } = benchMessages()
  // Rounds to whole thousands: 12 345 is printed as `12 000`, and anything below 500 as `0 000`.
  const thousands = (count: number) => `${Math.round(count / 1000)} 000`
  console.log(`messages a second: ${thousands(whole)}, codec alone ${thousands(codec)}: ${ratio.toFixed(2)}`)
}

/**
 * The keys here and in `visits` are the names accepted on the command line. These entries need no
 * browser; those in `visits` are given the built site.
 */
const calculations = {
  messages,
  battles: () => benchBattles(process.argv[3]),
  evenings: benchEvenings,
  difficulty: () => benchDifficulty(process.argv[3]),
  crowd: benchCrowd,
  waiting: benchWaiting,
}
const visits = {
  frames: async ({ browser, address }: Site) => {
    console.log(`busy frame: ${await frameCost(browser, address, 1)}`)
    console.log(`busy frame, CPU 4 times slower: ${await frameCost(browser, address, 4)}`)
    await memory(browser, address)
  },
  start: ({ browser, address }: Site) => benchFirstScene(browser, address),
  login: ({ browser, address, game }: Site) => benchLogin(browser, address, game),
  windows: ({ browser, address }: Site) => benchWindows(browser, address),
}

/** Builds the page and opens a browser. */
async function visit(runs: readonly ((site: Site) => Promise<void>)[]): Promise<void> {
  const outDir = mkdtempSync(join(tmpdir(), 'bench-'))
  // An exit handler can only do synchronous work, hence `rmSync`. It also runs when a bench throws
  // and the process ends with an error.
  process.once('exit', () => rmSync(outDir, { recursive: true, force: true }))
  // Port 0 takes any free port, which is known only once the server listens. So it starts before
  // the builds and the preview, and the variable is set for them.
  const game = await startServer({ port: 0, quiet: true })
  process.env.VITE_SERVER_PORT = String(game.port)
  // The game is built as players get it: pages that share its code would change its files.
  for (const pages of [['index.html'], ['bench/game.html'], ['bench/engine.html', 'bench/bare.html']]) {
    const input = pages.map(file => join(root, file))
    // Three builds write into one folder, so none of them may empty it of what the others left.
    const options = { outDir, emptyOutDir: false, sourcemap: false, rolldownOptions: { input } }
    await build({ root, logLevel: 'error', build: options })
  }
  const server = await preview({ root, logLevel: 'error', build: { outDir }, preview: { port: 0, host: '127.0.0.1' } })
  const browser = await startChromium()
  try {
    // One after another, so that benches do not compete for the processor and distort each other's
    // figures.
    for (const run of runs) await run({ browser, address: server.resolvedUrls!.local[0]!, game })
  } finally {
    // Runs after a failed bench too, since an open browser or server could keep the process from
    // ending.
    await browser.close()
    await server.close()
    await game.close()
  }
}

const wanted = process.argv[2]
const names = Object.keys({ ...calculations, ...visits })
// A misspelt name stops here, before anything is built or measured.
if (wanted && !names.includes(wanted)) throw new Error(`There is no bench "${wanted}", but ${names.join(', ')}`)
/**
 * Without a name every part is kept. With `login`, the calculations yield an empty list and the
 * visits a single entry.
 */
const chosen = <T>(parts: Readonly<Record<string, T>>): T[] =>
  Object.entries(parts).flatMap(([name, run]) => (!wanted || name === wanted ? run : []))

// Calculations finish before the browser and servers start, so these do not take processor time
// from them.
for (const calculate of chosen<() => void | Promise<void>>(calculations)) await calculate()
const runs = chosen(visits)
// Skips the builds and the browser when only a calculation was asked for.
if (runs.length) await visit(runs)
