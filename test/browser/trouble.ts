// What keeps a page from starting, and how the player gets on.
import type { Check } from './login'
import type { Player } from './Player'

async function readsPage({ page }: Player, text: string): Promise<void> {
  // Both must come within 15 seconds: the text in the notice, and the notice visible.
  await page.locator('#trouble', { hasText: text }).waitFor({ state: 'visible', timeout: 15_000 })
}

export const troubles: Record<string, Check> = {
  async 'a game that does not load says so and can be tried again'(player) {
    await player.page.route(/\/launch-/, route => route.abort())
    await player.open()
    await readsPage(player, '重试')
    // Lifted before the button is clicked, or the second try would be stopped like the first.
    await player.page.unroute(/\/launch-/)
    await player.page.locator('#trouble button').click()
    await player.reaches('loginscene')
    // The errors provoked here are dropped once the page has recovered.
    player.errors.length = 0
  },
  async 'a browser without WebGL 2 hears what is missing'(player) {
    // An init script runs ahead of the page's own, so it has to be added before the page is
    // opened.
    await player.page.addInitScript('HTMLCanvasElement.prototype.getContext = () => null')
    await player.open()
    await readsPage(player, 'WebGL')
    player.errors.length = 0
  },
  async 'where painters do not start, the page paints for itself'(player) {
    await player.page.route(/\/painter-/, route => route.abort())
    await player.open()
    await player.reaches('loginscene', 40_000)
    player.errors.length = 0
  },
}
