import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { hub } from '#test/browser/stops/adventureStops'
import type { Check } from './login'

/** What may be on the screen, the topmost first, and the tap that goes on from there. */
const ways: readonly (readonly [shown: string, tap: string])[] = [
  ['confirmWin', 'confirmWin/ok'],
  ['getItem', 'getItem/ok'],
  ['storyWin', 'storyWin/close'],
  ['wsqzCardPromptWin', 'wsqzCardPromptWin/cancel'],
  ['mvpWin', 'mvpWin/continue'],
  ['gameResult', 'gameResult/back'],
  ['selectHeroWin', 'selectHeroWin/confirm'],
  ['eventShopWin', 'eventShopWin/close'],
  ['monsterView', 'monsterView/start'],
  ['selectSpiritWin', 'selectSpiritWin/confirm'],
  ['editHeroWin', 'editHeroWin/saveBtn'],
  ['landMapWin', 'landMapWin/gotoBtn'],
  ['landInfo', 'landInfo/enter'],
  ['landWin', 'landItemContainer/landItem'],
  ['adventureWin', 'adventureWin/go'],
  ['modes/adventure', 'modes/adventure'],
]

/** The names of those below a node that can be chosen now: stops, or what may happen at one. */
const choices = ({ page }: Player, name: string) =>
  page.evaluate(name => {
    const { scenes } = (window as unknown as { engine: typeof import('#engine') }).engine
    return (scenes.root.find(name)?.children ?? [])
      .filter(({ components }) =>
        components.some(each => {
          const { stageIsFinish, isInDense, canTouch } = each as unknown as Record<string, boolean | undefined>
          return canTouch ?? (stageIsFinish === false && isInDense === false)
        }),
      )
      .map(node => node.name)
  }, name)

/** Sets out, and goes from stop to stop until something is shown; battles are won at once. */
export async function travel(player: Player, { server }: RunningGame, until: string, log = (_: string) => {}) {
  for (let i = 0; i < 300 && !(await player.shows(until)); i++) {
    const way = (await Promise.all(ways.map(async each => ((await player.shows(each[0])) ? each[1] : '')))).find(
      Boolean,
    )
    if (way) {
      log(way)
      // It may be leaving by now.
      await player.tap(way).catch(() => {})
    } else if (await player.shows('heroSelf')) {
      server.console('win')
      log('win')
      await player.page.waitForTimeout(1500)
    } else if (await player.shows('mapZoneWin')) {
      const isAsked = await player.shows('eventExploerWin')
      const name = isAsked ? 'cards' : 'stops'
      const [choice] = await choices(player, name)
      log(`${choice}`)
      if (choice) await player.tap(`${name}/${choice}`).catch(() => {})
      else if (isAsked) await player.tap('eventExploerWin/close').catch(() => {})
    }
    await player.page.waitForTimeout(400)
  }
}

/** A trader, something that happens, and a battle. */
const places = ['eventShopWin', 'eventExploerWin', 'heroSelf']

export const travels: Record<string, Check> = {
  async 'a party travels a map to its end, wherever the page is lost on the way'(player, game) {
    await player.open()
    await player.reaches('loginscene', 60_000)
    await hub(player)
    for (const place of places) {
      await travel(player, game, place)
      await player.open()
      await player.reaches('loginscene', 60_000)
      await player.tap('homeWin/entry')
    }
    await travel(player, game, 'finishedIcon/ribbon')
    await player.sees('finishedIcon/ribbon')
  },
}
