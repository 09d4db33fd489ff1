// Moments of a battle, every tenth of a second, in shots/: npm run film -- [--phone] [--taps] [--from=2] [--seconds=4] 'scene attacked' 'battle 3 13 31, win' ...
import { mkdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { enterByPhone, newPhone } from '#test/browser/checks/login'
import { Player } from '#test/browser/Player'
import { type RunningGame, runGame } from '#test/browser/runningGame'

interface Eyes {
  battlePage(): Promise<typeof import('#test/browser/battlePage')>
}

const folder = fileURLToPath(new URL('../shots/', import.meta.url))
const option = (name: string, usual: number) =>
  Number(process.argv.find(word => word.startsWith(`--${name}=`))?.split('=')[1] ?? usual)
/** Other work may keep the machine busy. */
const timeoutMs = 90_000
/** Of one picture; five stand beside each other, or two large ones. */
const small = option('width', 400)
const columns = small > 400 ? 2 : 5
const isPhone = process.argv.includes('--phone')
const tapsAlong = process.argv.includes('--taps')

/** What the server's console is told: at first, and when the film begins. */
async function film(scenario: string, { address, browser, server }: RunningGame): Promise<void> {
  const context = await browser.newContext({ viewport: { width: isPhone ? 1000 : 800, height: 450 } })
  const player = new Player(await context.newPage(), address)
  const { page } = player
  await page.clock.install()
  // Nothing is explained any more.
  await page.addInitScript(() => localStorage.setItem('GuidePrompt_Buff', '1'))
  await player.open(`?native=${Number(isPhone)}`)
  await player.reaches('loginscene', timeoutMs)
  await enterByPhone(player, newPhone())
  await player.reaches('lobbyscene', timeoutMs)
  const [state = '', ...later] = scenario.split(/, */)
  server.console(state)
  await player.sees('heroSelf', timeoutMs)

  // The page's time runs only here, so that a slow picture costs the film nothing.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000)
  const run = async () => {
    await page.clock.runFor(100)
    await new Promise(resolve => setTimeout(resolve, 30))
  }
  for (let i = 0; i < option('from', 2) * 10; i++) await run()

  for (const command of later) server.console(command)
  let tried: string[] = []
  const pictures: string[] = []
  for (let i = 0; i < option('seconds', 4) * 10; i++) {
    let note = `${(i / 10).toFixed(1)} s`
    if (tapsAlong && i % 4 === 0) {
      const look = async (done: string[]) => (await (window as unknown as Eyes).battlePage()).nextTap(done)
      const tap = await page.evaluate(look, tried)
      if (tap) await page.mouse.click(tap.x, tap.y)
      if (tap) note += ` ${tap.what}`
      tried = tap && /card|seat|skill|cancel/.test(tap.what) ? [...tried, tap.what] : []
    }
    await run()
    const data = (await page.screenshot({ type: 'jpeg', quality: 80 })).toString('base64')
    pictures.push(`<figure><img width="${small}" src="data:image/jpeg;base64,${data}">${note}</figure>`)
  }
  const sheet = await browser.newPage({ viewport: { width: small * columns, height: 100 } })
  const style = `body{margin:0;display:flex;flex-wrap:wrap;background:#222;color:#fff}figure{margin:0;width:${small}px}`
  await sheet.setContent(`<style>${style}</style>${pictures.join('')}`)
  const file = `film_${scenario.replaceAll(/\W+/g, '_')}${isPhone ? '_phone' : ''}.png`
  await sheet.screenshot({ path: folder + file, fullPage: true })
  console.log(`shots/${file}`)
  for (const error of player.errors) console.error(`  ${error}`)
  await context.close()
}

mkdirSync(folder, { recursive: true })
const game = await runGame()
for (const state of process.argv.slice(2).filter(word => !word.startsWith('--'))) await film(state, game)
process.exit()
