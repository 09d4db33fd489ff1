// What keeps a page from starting, how the player gets on, and what makes the next start easier.

import type { Player } from '#test/browser/Player'
import { type Check, enterByPhone, enterLobby, newPhone } from './login'

/**
 * The message is looked for in the page's own element, not in the scene that the engine draws, so
 * it can be read even when the game never started. A text that does not show within 15 seconds
 * fails the check.
 */
async function readsPage({ page }: Player, text: string): Promise<void> {
  await page.locator('#trouble', { hasText: text }).waitFor({ state: 'visible', timeout: 15_000 })
}

export const troubles: Record<string, Check> = {
  async 'a game that does not load says so and can be tried again'(player) {
    await player.page.route(/\/launch-/, route => route.abort())
    await player.open()
    await readsPage(player, '重试')
    // Must go before the click, or the second try would lose the same files as the first.
    await player.page.unroute(/\/launch-/)
    await player.page.locator('#trouble button').click()
    await player.reaches('loginscene')
    player.errors.length = 0
  },
  async 'a slow line is not taken for a dead one'({ page, address }) {
    // Has to come before the page is opened, so that the page's own timers run on the clock that
    // is moved by hand.
    await page.clock.install()
    // A handler that neither continues nor aborts leaves the request open: the files are neither
    // there nor refused, which is what a slow line looks like.
    await page.route(/\/launch-|sans-700\.first/, () => {})
    // Waiting for the load event could take forever with files held back, so the first sign of the
    // document is enough.
    await page.goto(address, { waitUntil: 'commit' })
    const waiting = page.locator('#waiting')
    await waiting.waitFor({ state: 'visible' })
    await page.clock.fastForward(60_000)
    await waiting.filter({ hasText: '仍在加载' }).waitFor()
    // Some files have come, and not all.
    await page.locator('#progress[style*="--come: 0."]').waitFor()
    if (await page.locator('#trouble').isVisible()) throw new Error('what is on its way counts as failed')
    const trouble = page.locator('#trouble', { hasText: '重试' })
    // On a busy machine the other files come late, and each of them begins the time anew.
    for (let tries = 0; tries < 20 && !(await trouble.isVisible()); tries++) {
      // This is the page's time, while the half second below is real and lets files arrive. Twenty
      // rounds give the page up to 30 minutes in about ten seconds.
      await page.clock.fastForward(90_000)
      await page.waitForTimeout(500)
    }
    await trouble.waitFor()
  },
  async 'a browser without WebGL 2 hears what is missing'(player) {
    await player.page.addInitScript('HTMLCanvasElement.prototype.getContext = () => null')
    await player.open()
    await readsPage(player, '此浏览器')
    player.errors.length = 0
  },
  async 'a page whose graphics do not come back says so'(player) {
    await player.open()
    await player.reaches('loginscene')
    await player.page.evaluate(() => {
      // A canvas hands out the context it already has, so this takes away the one the game draws
      // with. Without a call of restoreContext it does not come back.
      document.querySelector('canvas')!.getContext('webgl2')!.getExtension('WEBGL_lose_context')!.loseContext()
    })
    await readsPage(player, '画面没有恢复')
    player.errors.length = 0
  },
  async 'where painters do not start, the page paints for itself'(player) {
    await player.page.route(/\/painter-/, route => route.abort())
    await player.open()
    await player.reaches('loginscene', 40_000)
    player.errors.length = 0
  },
  async 'a window that is still on its way opens when it has come'(player) {
    // The function given to a promise runs at once, so this empty one is already replaced when the
    // route below is set.
    let arrive = () => {}
    const arrival = new Promise<void>(resolve => (arrive = resolve))
    await player.page.route(/\/match-/, async route => {
      await arrival
      await route.continue()
    })
    await enterLobby(player)
    await player.tap('modes/match')
    // Seen while the file is still held back; only then may it arrive, or there might be nothing
    // to wait for on the screen.
    await player.sees('loadingView')
    arrive()
    await player.sees('ladderWin')
    await player.misses('loadingView')
  },
  async 'whoever misses files of an old version gets the new one with one tap'(player) {
    const { page } = player
    await page.route(/\/lobby-/, route => route.abort())
    await player.open()
    await player.reaches('loginscene')
    const isPage = (url: URL) => url.href === player.address
    await page.route(isPage, async route => {
      const response = await route.fetch()
      // Only the first match is changed: src="/a/index-1.js" becomes src="/a/index-newer-1.js".
      // The page then looks as if it came from another build than the one that is running.
      await route.fulfill({ response, body: (await response.text()).replace(/(src=".*?index-)/, '$1newer-') })
    })
    await enterByPhone(player, newPhone())
    await player.reads('检测到游戏内容更新')
    // Both routes go before the tap, so that the page that comes next is the real one and finds
    // its files.
    await page.unroute(isPage)
    await page.unroute(/\/lobby-/)
    await player.tap('confirmWin/ok')
    await player.reaches('loginscene')
    player.errors.length = 0
  },
  async 'what was painted is kept for the next visit, unless its letters did not come'(player) {
    const { page } = player
    // Counts the entries of all the page's caches together. Zero counts as false, so the same text
    // serves as a question below.
    const kept = `(async () => {
      const pages = await Promise.all((await caches.keys()).map(name => caches.open(name)))
      return (await Promise.all(pages.map(page => page.keys()))).flat().length
    })()`
    const letters = /\.woff2$/
    await page.route(letters, route => route.abort())
    await player.open()
    await player.reaches('loginscene')
    // That nothing is kept cannot be waited for, so the page gets a fixed time in which it could
    // have done it.
    await page.waitForTimeout(4000)
    if (await page.evaluate(kept)) throw new Error('pictures with the wrong letters are kept')
    await page.unroute(letters)
    player.errors.length = 0
    await player.open()
    await player.reaches('loginscene')
    await page.waitForFunction(kept, null, { polling: 500 })
    // Opened once more with the caches filled, since a start from kept pictures has to work as
    // well.
    await player.open()
    await player.reaches('loginscene')
  },
}
