import type { Player } from './Player'

type Page = typeof import('./battlePage')

/** Plays with real taps as long as it is asked to, and answers what it tapped. */
export async function playBattle({ page }: Player, isOver: () => Promise<boolean>): Promise<string[]> {
  const taps: string[] = []
  let tried: string[] = []
  while (!(await isOver())) {
    const tap = await page.evaluate(async tried => {
      const source = '/test/browser/battlePage.ts'
      return ((await import(/* @vite-ignore */ source)) as Page).nextTap(tried)
    }, tried)
    if (tap) {
      await page.mouse.click(tap.x, tap.y)
      taps.push(tap.what)
      tried = /card|seat/.test(tap.what) ? [...tried, tap.what] : []
    }
    await page.waitForTimeout(250)
  }
  return taps
}
