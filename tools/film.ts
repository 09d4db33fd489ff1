// What a moment of a battle looks like, every tenth of a second, in shots/: npm run film -- [--phone] <state> [seconds] [from]
import { mkdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { enterByPhone, newPhone } from '../test/browser/login'
import { Player } from '../test/browser/Player'
import { runGame } from '../test/browser/runningGame'

interface Eyes {
  battlePage(): Promise<typeof import('../test/browser/battlePage')>
}

const columns = 5
const small = 400
const folder = fileURLToPath(new URL('../shots/', import.meta.url))
mkdirSync(folder, { recursive: true })
const isPhone = process.argv.includes('--phone')
const [state = 'battle 3 13 31', seconds = '4', from = '0', taps = '0'] = process.argv
  .slice(2)
  .filter(word => !word.startsWith('--'))

const width = isPhone ? 1000 : 800

const game = await runGame()
const context = await game.browser.newContext({ viewport: { width, height: 450 } })
const player = new Player(await context.newPage(), game.address)
const { page } = player
await page.clock.install()
// Nothing is explained any more.
await page.addInitScript(() => localStorage.setItem('GuidePrompt_Buff', '1'))
await player.open(`?native=${Number(isPhone)}`)
await enterByPhone(player, newPhone())
await player.reaches('lobbyscene')
game.server.console(state)
await player.sees('heroSelf', 30_000)

/** The page's time runs only here, so that a slow picture costs the film nothing. */
const run = async (milliseconds: number) => {
  await page.clock.runFor(milliseconds)
  // The server's answers are on their way.
  await new Promise(resolve => setTimeout(resolve, 30))
}
const now = await page.evaluate(() => Date.now())
await page.clock.pauseAt(now + 50)
for (let passed = 0; passed < Number(from) * 10; passed++) await run(100)

let tried: string[] = []
const pictures: string[] = []
for (let i = 0; i < Number(seconds) * 10; i++) {
  let note = `${(i / 10).toFixed(1)} s`
  if (i % 4 === 0 && pictures.length < Number(taps) * 10) {
    const tap = await page.evaluate(async done => (await (window as unknown as Eyes).battlePage()).nextTap(done), tried)
    if (tap) {
      await page.mouse.click(tap.x, tap.y)
      tried = /card|seat|skill|cancel/.test(tap.what) ? [...tried, tap.what] : []
      note += ` ${tap.what}`
    } else tried = []
  }
  await run(100)
  const data = (await page.screenshot({ type: 'jpeg', quality: 80 })).toString('base64')
  pictures.push(
    `<figure><img width="${small}" src="data:image/jpeg;base64,${data}"><figcaption>${note}</figcaption></figure>`,
  )
}
const sheet = await game.browser.newPage({ viewport: { width: small * columns, height: 100 } })
await sheet.setContent(
  `<style>body{margin:0;display:flex;flex-wrap:wrap;background:#222;color:#fff;font:14px sans-serif}figure{margin:0;width:${small}px}</style>${pictures.join('')}`,
)
const file = `${state.replaceAll(' ', '_')}${isPhone ? '_phone' : ''}_film.png`
await sheet.screenshot({ path: folder + file, fullPage: true })
console.log(`shots/${file}`)
for (const error of player.errors) console.error(`  ${error}`)
process.exit()
