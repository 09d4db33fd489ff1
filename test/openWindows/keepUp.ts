// A window that stays open while something changes must show what the same window shows when it is opened anew.
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { answered, startClient, steps, uncover } from '#test/players/liveGame'
import { enter } from '#test/players/liveServer'
import { TabGroup } from '#ui/controls/choices/TabGroup'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'
import { looksOf, without } from './looks'
import { type Game, type News, ofLine, ofTime, own } from './news'

/** A window that can be open while something changes, with what it is opened with. */
export type Opened = [key: WindowKey, ...args: unknown[]] | [key: WindowKey, args: () => unknown[]]

const start = new Date('2026-06-15 12:00')

const tabsOf = (node: Node) => node.getDeep(TabGroup)?.container.children.filter(({ name }) => /^tab_/.test(name)) ?? []

async function openAnew([key, ...args]: Opened, tab: number): Promise<Node> {
  WinMgr.clear()
  await steps(5)
  const window = WinMgr.showWin(key, WinMgr.None, ...((typeof args[0] === 'function' ? args[0]() : args) as never))
  if (!window) throw new Error(`${key} does not open`)
  await answered()
  if (tab > 0) window.node.getDeep(TabGroup)!.selectTabByIndex(tab)
  await answered()
  await steps(25)
  return window.node
}

/** What each of them shows on any of its tabs, or lacks, after news that it has heard while it was open. */
async function staleWindows(windows: readonly Opened[], news: News, before?: News[string]): Promise<string[]> {
  // Nobody else does anything meanwhile.
  let now = +start
  const server = await startClient({ pace: 0.2, seed: 3, clock: () => now })
  let phone = 13_912_340_000

  async function follow(entry: Opened, tab: number): Promise<{ tabs: number; stale: string[] }> {
    now = +start
    GameCore.clearWhenLogout()
    const id = await enter(String(++phone))
    GameCore.gotoLobby()
    for (let tries = 0; tries < 300 && !GameCore.currentSceneIsLobby; tries++) await steps(1)
    const game: Game = {
      server,
      player: server.game.player(id)!,
      turnClock(to) {
        now = +to(new Date(now))
      },
    }
    const [key, ...args] = entry
    server.console('level 30', id)
    await before?.(game)
    await steps(30)
    const stale: string[] = []
    let node = await openAnew(entry, tab)
    const tabs = tabsOf(node).length
    for (const [what, happen] of Object.entries(news)) {
      await happen(game)
      await answered()
      await steps(30)
      await uncover(node)
      GameCore.emit(GameCore.SECOND_TICK)
      await answered()
      await steps(10)
      const held = node.alive ? looksOf(node) : ['gone']
      node = await openAnew(entry, tab)
      const fresh = looksOf(node)
      // A dot on what is new goes with the first look.
      const old = without(held, fresh).filter(each => !/icon_warning/.test(each))
      const missing = without(fresh, held)
      if (old.length + missing.length > 0) {
        stale.push(`${key} ${args}, tab ${tab}, after ${what}: shows ${old.slice(0, 5)}, lacks ${missing.slice(0, 5)}`)
      }
    }
    return { tabs, stale }
  }

  const all: string[] = []
  for (const entry of windows) {
    const { tabs, stale } = await follow(entry, 0)
    all.push(...stale)
    for (let tab = 1; tab < tabs; tab++) all.push(...(await follow(entry, tab)).stale)
  }
  return all
}

/** A test of windows, each on all of its tabs, for somebody to whom something happened `before`. */
export function keepUp(
  what: string,
  windows: readonly Opened[],
  news: News = { ...own, ...ofLine, ...ofTime },
  before?: News[string],
) {
  test(`an open window shows what a new one shows: ${what}`, { timeout: 1_200_000 }, async () => {
    const stale = await staleWindows(windows, news, before)
    expect(stale, stale.join('\n')).toEqual([])
  })
}
