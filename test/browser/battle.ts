import type { Player } from './Player'

interface Eyes {
  battlePage(): Promise<typeof import('./battlePage')>
}

/** Plays with real taps as long as it is asked to, and answers what it tapped. */
export async function playBattle({ page }: Player, isOver: () => Promise<boolean>): Promise<string[]> {
  const taps: string[] = []
  let tried: string[] = []
  while (!(await isOver())) {
    const tap = await page.evaluate(
      async tried => (await (window as unknown as Eyes).battlePage()).nextTap(tried),
      tried,
    )
    if (tap) {
      await page.mouse.click(tap.x, tap.y)
      taps.push(tap.what)
      tried = /card|seat/.test(tap.what) ? [...tried, tap.what] : []
    } else tried = []
    await page.waitForTimeout(250)
  }
  return taps
}
